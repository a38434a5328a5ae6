#!/bin/bash
# Lays out the drawings: a thing a line, its attributes in one order, long outlines wrapped. What is baked stays the same.
#   art/format.sh [FILE.svg ...]    without a name, all
#   art/format.sh --check           only tells which aren't laid out
set -euo pipefail
cd "$(dirname "$0")/.."
tool=${TOOLS:-build/art/.work/tool}/format-$(cksum < art/format/format.cpp | tr ' ' -)
if [ ! -x "$tool" ]; then
    mkdir -p "$(dirname "$tool")"
    ${CXX:-c++} -std=c++20 -O1 art/format/format.cpp -o "$tool.$$" $(pkg-config --cflags --libs pugixml)
    mv "$tool.$$" "$tool"
fi
[ "${1:-}" = --check ] && check=--check && shift
[ $# -gt 0 ] && exec "$tool" ${check:-} "$@"
find art cursors interface levels shared -name '*.svg' | xargs "$tool" ${check:-}
