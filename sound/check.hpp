// Reads the music as a strict teacher would, and tells of faults that a player would hear.
#pragma once
#include "cook.hpp"

// ---- Advice: tempo, melody against chords, leaps, ranges

inline void CheckTone(const string& name, const Theme& theme, const Theme::Tone& tone) {
  for (auto& [at, length, chord] : theme.chords) {
    double shared = min(at + length, tone.at + tone.length) - max(at, tone.at);
    if (shared < 0.01 || chord.Has(tone.key)) continue;
    bool rubs = std::ranges::any_of(chord.tones, [&, root = chord.root](int other) {  // half a tone beside it
      return ((tone.key - root - other) % 12 + 12) % 12 == 1;
    });
    if (shared >= 1.5 || (rubs && shared >= 1))
      printf("  %s bar %d: note %d lies %.1f beats %s the chord\n", name.c_str(), int(tone.at / theme.beats) + 1,
             tone.key, shared, rubs ? "hard against" : "outside");
  }
}

inline void CheckBook(const Book& book) {
  for (auto& [name, theme] : book.themes) {
    int low = 127, high = 0, leaps = 0, before = 0;
    for (auto& tone : theme.melody) {
      low = min(low, tone.key), high = max(high, tone.key);
      leaps += before && std::abs(tone.key - before) > 9;
      before = tone.key;
      CheckTone(name, theme, tone);
    }
    printf("theme %-10s %2.0f bars, melody %d to %d, %d leaps over a sixth\n", name.c_str(), theme.length / theme.beats,
           low, high, leaps);
  }
  for (auto& [name, piece] : book.pieces) {
    double beats = book.BeatsOf(piece);
    printf("piece %-14s %6.1f s, %3.0f beats at %.0f\n", name.c_str(), piece.seconds, beats,
           60 * beats / piece.seconds);
  }
}

// ---- Faults

inline bool AllNotesSound(const Book& book) {
  bool all = true;
  for (auto& [name, piece] : book.pieces)
    for (auto& [part, stem] : StemsOf(book, name, piece)) {
      const Instrument& instrument = InstrumentNamed(stem.instrument);
      long lost = instrument.sustained ? Player::CountLost(instrument, stem.notes) : 0;
      if (lost) printf("FAULT: %s: %ld notes of %s are cut off\n", name.c_str(), lost, part.c_str()), all = false;
    }
  return all;
}

inline bool PeopleSpeakInTune(const Recipes& recipes) {
  double all = 0, outside = 0, rubs = 0;
  for (auto& [name, recipe] : recipes.sounds) {
    if (!name.ends_with("_voc") || !recipes.Partner(name)) continue;
    auto [said, chords] = Cook(recipes, name, recipe).Read();
    for (const Note& note : said) {
      all += Shared(note, chords, [](auto&) { return true; });
      outside += Shared(note, chords, [&](auto& chord) { return !chord.Has(note.key); });
      rubs += Shared(note, chords, [&](auto& chord) { return chord.Rubs(note.key); });
    }
  }
  printf("speaking: %.0f %% in the chord, %.1f %% half a tone beside it\n", 100 - 100 * outside / all,
         100 * rubs / all);
  return outside < 0.2 * all && rubs < 0.005 * all;
}

// How loud the kinds of sounds came out, beside the guide's table
inline bool TheMixIsKept(const Recipes& recipes, const string& sources, const string& out) {
  std::map<string, vector<double>> heard;
  for (auto& [name, recipe] : recipes.sounds) {
    string mark = name;
    std::ranges::replace(mark, '/', '+');
    std::ifstream in(out + "/.keys/" + mark);
    double key, seconds, peak, loudness, loudest;
    if (!(in >> key >> mark >> seconds >> peak >> loudness >> loudest)) continue;
    string kind = KindOf(name, recipe, seconds);
    heard[kind].push_back((kind == "effects" ? loudest : loudness) - recipe.volume);
  }
  std::stringstream guide;
  guide << std::ifstream(sources + "/guide.md").rdbuf();
  bool kept = heard.size() == 5;
  for (auto& [kind, levels] : heard) {
    string row = "| " + kind + " | ";
    double written = atof(guide.str().c_str() + guide.str().find(row) + row.size());
    std::ranges::sort(levels);
    double middle = levels[levels.size() / 2];
    printf("%s: %.1f LUFS, in the guide %.1f\n", kind.c_str(), middle, written);
    kept &= std::fabs(middle - written) <= 1;
  }
  return kept;
}
