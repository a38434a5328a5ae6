// Reads a text two letters at a time, and shapes the mouth for them.
#include "levels/common/talk/lips.hpp"

#include "platform/platform.hpp"

namespace {
constexpr double STEP = 0.1, CHANGE = 0.04;  // the pace of the voices
enum Mouth { own, closed, half, open };      // own: that of the mood. Each of the others lies over the one before
constexpr std::pair<Mouth, const char*> PICTURES[] = {{closed, "_closed"}, {half, "_half"}, {open, "_open"}};

std::vector<Mouth> Mouths(std::string_view words) {
  std::vector<Mouth> mouths;
  for (size_t at = 0; at < words.size(); at += 2) {
    auto has = [&](const char* letters) { return words.substr(at, 2).find_first_of(letters) != words.npos; };
    if (has(".!?")) mouths.insert(mouths.end(), 3, closed);
    else mouths.push_back(has("aoAOI") ? open : has("mbpfMBPF ,;:") ? closed : half);
  }
  mouths.push_back(own);
  return mouths;
}
}  // namespace

void MoveLips(const std::string& speaker, std::string_view text) {
  if (!Exists("spr_" + speaker + "_open")) return;
  std::vector<Mouth> mouths = Mouths(String(text));
  for (auto [shape, picture] : PICTURES) {
    std::vector<At> keys;
    for (double time = 0; Mouth mouth : mouths) {
      double shown = mouth >= shape;
      keys.push_back({time + CHANGE, shown});
      keys.push_back({time += STEP, shown});
    }
    Animate("spr_" + speaker + picture, Key::alp, std::move(keys));
  }
}

void RestLips(const std::string& speaker) { MoveLips(speaker, ""); }
