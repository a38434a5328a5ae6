// Smooths, tints and blends as a graphics card does, in whole numbers.
#include "platform/screen/draw/span.hpp"

#include <cstring>

#ifdef __x86_64__
bool CanLaySpans() { return __builtin_cpu_supports("avx2"); }
#pragma GCC target("avx2")
#else
bool CanLaySpans() { return true; }
#pragma GCC diagnostic ignored "-Wpsabi"
#endif

namespace {
// LANE, Gather and AllClear are written out for eight lanes and would have to change along with
// this number.
constexpr int LANES = SPAN_SLACK;
using Ints = int32_t __attribute__((vector_size(4 * LANES)));
using Floats = float __attribute__((vector_size(4 * LANES)));
using Halves = uint16_t __attribute__((vector_size(4 * LANES)));
using Pairs = uint64_t __attribute__((vector_size(4 * LANES)));
constexpr Ints LANE{0, 1, 2, 3, 4, 5, 6, 7};

// Eight pixels with room to be multiplied by shares from 0 to 256: red beside blue, green beside opacity.
struct Wide {
  Halves rb, ga;
};
inline Wide Widen(Ints pixels) { return {Halves(pixels) & 255, Halves(pixels) >> 8}; }
inline Ints Narrow(Wide w) { return Ints(w.rb | w.ga << 8); }
inline Halves Twice(Ints share) { return Halves(share | share << 16); }
// A share of 256 leaves a value as it is: 255 * 256 >> 8 is 255 again.
inline Wide Times(Wide w, Wide shares) { return {w.rb * shares.rb >> 8, w.ga * shares.ga >> 8}; }
inline Wide Mix(Wide a, Wide b, Halves of_b) {
  // The two weights make 256 together, so the most that can arise is 255 * 256 + 128 = 65408,
  // which still fits into 16 bits. 100 and 200 with a share of 64 give 125.
  return {(a.rb * (256 - of_b) + b.rb * of_b + 128) >> 8, (a.ga * (256 - of_b) + b.ga * of_b + 128) >> 8};
}
inline Wide Sum(Wide a, Wide b) {
  Halves rb = a.rb + b.rb, ga = a.ga + b.ga;
  return {rb > 255 ? 255 : rb, ga > 255 ? 255 : ga};
}
inline Ints Within(Ints values, int most) {
  values = values < 0 ? 0 : values;
  return values > most ? most : values;
}
inline bool AllClear(Ints pixels) {
  // Only the opacity is left after the shift; from 128 up its sign is drawn out, which is still
  // not 0. Each pair tests two pixels at once.
  Pairs pairs = Pairs(pixels >> 24);
  return !(pairs[0] | pairs[1] | pairs[2] | pairs[3]);
}

inline Ints Load(const uint32_t* from) {
  Ints pixels;
  // Copied, because the address need not be a multiple of the vector's size.
  std::memcpy(&pixels, from, sizeof pixels);
  return pixels;
}
inline Ints Gather(const uint32_t* from, Ints at) {
  auto one = [&](int lane) { return int32_t(from[at[lane]]); };
  return Ints{one(0), one(1), one(2), one(3), one(4), one(5), one(6), one(7)};
}

inline Floats Along(float first, float step, Ints at) { return first + step * __builtin_convertvector(at, Floats); }
inline Ints Whole(Floats values) { return __builtin_convertvector(values, Ints); }

inline Wide TintAt(const Shade& first, const Shade& step, Ints at) {
  // Rounded to whole shares, 0.5 to 128 and 1 to 256, and held in that range, as a tint reckoned
  // along the row may run slightly beyond it.
  auto share = [&](int of) { return Within(Whole(Along(first[of], step[of], at) * 256 + 0.5f), 256); };
  return {Halves(share(RED) | share(BLUE) << 16), Halves(share(GREEN) | share(OPACITY) << 16)};
}

inline Wide Blended(Wide behind, Wide over, Blend blend) {
  if (blend == Blend::lights) return Sum(behind, Times(behind, over));
  Ints opacity = Ints(over.ga) >> 16;
  // Stretches 0 to 255 into 0 to 256, so that full opacity covers completely: 255 becomes 256, 128
  // becomes 129, and 127 stays.
  Halves share = Twice(opacity + (opacity >> 7));
  return blend == Blend::covers ? Mix(behind, over, share) : Sum(behind, Times(over, {share, share}));
}
}  // namespace

[[gnu::flatten]] void LaySpan(uint32_t* to, int count, const Source& source, const Shade& first, const Shade& step) {
  const auto [pixels, width, height, blend] = source;
  // Places have 256 steps to a pixel.
  const float x0 = first[ON_X] * 256 + 0.5f, y0 = first[ON_Y] * 256 + 0.5f, dx = step[ON_X] * 256,
              dy = step[ON_Y] * 256;
  // The furthest place still has a neighbour to the right and below for smoothing. A width of 10
  // gives 2303, which is column 8 with 255 steps towards column 9.
  const int most_x = (width - 1) * 256 - 1, most_y = (height - 1) * 256 - 1;
  const int left = int(x0), top = int(y0);
  // True if the row starts on a whole pixel, moves exactly one pixel per step, stays in its line
  // and lies inside the picture. Then no smoothing is needed and pixels are taken as they are.
  const bool pixel_for_pixel = ((left | top) & 255) == 0 && int(x0 + dx * float(count)) == left + 256 * count &&
                               int(y0 + dy * float(count)) == top && left >= 0 && top >= 0 && top <= most_y &&
                               left / 256 + count <= width;
  const bool even = step[RED] == 0 && step[GREEN] == 0 && step[BLUE] == 0 && step[OPACITY] == 0;
  // Blend::lights reckons with colour alone, so a pixel of opacity 0 can still brighten what is
  // behind it and must not be skipped.
  const bool clear_is_nothing = blend != Blend::lights;
  const Wide even_tint = TintAt(first, step, LANE);

  for (int done = 0; done < count; done += LANES) {
    Ints at = LANE + done;
    Wide over;
    if (pixel_for_pixel) {
      Ints same = Load(pixels + top / 256 * width + left / 256 + done);
      if (clear_is_nothing && AllClear(same)) continue;
      over = Widen(same);
    } else {
      Ints x = Within(Whole(Along(x0, dx, at)), most_x), y = Within(Whole(Along(y0, dy, at)), most_y);
      Ints place = (y >> 8) * width + (x >> 8), a, b, c, d;
      // Places run evenly, so if the first and last are in one line and fewer than eight apart,
      // one load holds them all. Drawn at double width, the order may be 0, 0, 1, 1, 2, 2, 3, 3. A
      // row running backwards gives a huge unsigned difference and is gathered one by one.
      if (y[0] >> 8 == y[LANES - 1] >> 8 && unsigned(place[LANES - 1] - place[0]) < LANES) {  // they lie side by side
        const uint32_t* near = pixels + place[0];
        Ints order = place - place[0];
        a = __builtin_shuffle(Load(near), order), b = __builtin_shuffle(Load(near + 1), order);
        c = __builtin_shuffle(Load(near + width), order), d = __builtin_shuffle(Load(near + width + 1), order);
      } else {
        a = Gather(pixels, place), b = Gather(pixels + 1, place);
        c = Gather(pixels + width, place), d = Gather(pixels + width + 1, place);
      }
      if (clear_is_nothing && AllClear(a | b | c | d)) continue;
      Halves across = Twice(x & 255);
      // First across in the upper and the lower line, then down between the two results.
      over = Mix(Mix(Widen(a), Widen(b), across), Mix(Widen(c), Widen(d), across), Twice(y & 255));
    }
    Ints behind = Load(to + done);
    Ints laid = Narrow(Blended(Widen(behind), Times(over, even ? even_tint : TintAt(first, step, at)), blend));
    // Lanes past the end get back what was there: with a count of 10 the second block changes two
    // pixels and restores six.
    laid = at < count ? laid : behind;
    std::memcpy(to + done, &laid, sizeof laid);
  }
}

void MixSpan(uint32_t* to, const uint32_t* from, int count, float share) {
  // One share for all channels, from 0 to 256. No lane is held back at the end, so a count that
  // isn't a multiple of eight would mix pixels behind it too.
  Halves of_from = Halves() + uint16_t(share * 256 + 0.5f);
  for (int done = 0; done < count; done += LANES) {
    Ints mixed = Narrow(Mix(Widen(Load(to + done)), Widen(Load(from + done)), of_from));
    std::memcpy(to + done, &mixed, sizeof mixed);
  }
}

void ShowSpan(void* to, const uint32_t* from, int count) {
  for (int done = 0; done < count; done += LANES) {
    Ints pixels = Load(from + done);
    // Red and blue change places and the top byte becomes 0: 0xFF332211 turns into 0x00112233.
    pixels = (pixels & 0xFF) << 16 | (pixels & 0xFF00) | (pixels >> 16 & 0xFF);
    auto* place = static_cast<uint32_t*>(to) + done;
    if (done + LANES <= count) std::memcpy(place, &pixels, sizeof pixels);
    else std::memcpy(place, &pixels, size_t(count - done) * sizeof *from);
  }
}
