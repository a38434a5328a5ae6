#!/bin/bash
# Bakes some drawings in their true size:  true_art.sh COARSE OUT DRAWING ...
# All else below OUT is as it is below COARSE. It stays for the next time.
set -euo pipefail
coarse=$1 out=$2
shift 2
if [ ! "$out/art/.work/last" -nt "$coarse/art/index.tsv" ]; then
    rm -rf "$out"
    mkdir "$out"
    cp -rs "$coarse"/{art,sound} "$out"
    rm -r "$out/art/.work"
fi
# One at a time, for other tests run beside this one.
JOBS=1 TOOLS=$coarse/art/.work/tool ZOOM=1 "$(dirname "$0")/../art/bake.sh" "$out/art" "$@" > /dev/null
