// Plays baked sounds. All are mixer chunks, because music overlaps where one piece fades into the next.
#include "platform/screen/sound.hpp"

#include <SDL.h>
#include <SDL_mixer.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <future>
#include <list>
#include <map>
#include <memory>
#include <string>
#include <utility>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/data/settings.hpp"
#include "platform/scene/missing.hpp"

namespace {
constexpr int RATE = 44100;
constexpr int MIXER_CHANNELS = 64;
constexpr Uint32 SMALL = 10 * RATE * 4;  // bytes of 10 seconds: what is not longer stays in memory
constexpr float LEVEL_FADE = 0.5F;
constexpr float GLIDE = 0.1F;  // seconds to two thirds of the way to another volume; it is there after 0.4

using Chunk = std::shared_ptr<Mix_Chunk>;
using Loading = std::shared_future<Chunk>;

// How loud a sound is, shared with the mixer's thread, which does the fades: they stay even while a level loads.
struct Loudness {
  std::atomic<float> volume = 1;
  std::atomic<float> fade_per_second = 0;  // below 0: fading out
  std::atomic<bool> silent = false;        // faded out
  float fade = 1, glided = -1, last = -1;  // the mixer's thread only
};

enum PausedBy { PATH = 1, ALL = 2 };

struct Voice {
  std::string path;
  Channel channel;
  bool loop;
  Loading sound;
  int mixer_channel = -1;  // none while it is loading
  int paused = 0;
  std::unique_ptr<Loudness> loudness = std::make_unique<Loudness>();
};

struct Mixer {
  std::list<Voice> voices;
  std::map<std::string, Loading, std::less<>> loaded;  // small ones, and those on their way
  bool held = false;
  bool lost = false;    // the device has gone, and with it all channels
  Uint64 next_try = 0;  // to open it again
};

std::unique_ptr<Mixer> mixer;  // only with a device
bool missing = false;          // one was asked for and could not be opened
std::array<double, 4> volumes = {1, 1, 1, 1};

double& VolumeOf(Channel channel) { return volumes[static_cast<size_t>(channel)]; }

void ApplyLoudness(int, void* samples, int bytes, void* loudness) {
  auto& is = *static_cast<Loudness*>(loudness);
  int frames = bytes / 4;
  auto speed = is.fade_per_second.load();
  is.fade = std::clamp(is.fade + speed * static_cast<float>(frames) / RATE, 0.F, 1.F);
  float volume = is.volume, share = 1 - std::exp(static_cast<float>(-frames) / (GLIDE * RATE));
  is.glided = is.glided < 0 ? volume : std::lerp(is.glided, volume, share);
  float to = is.glided * is.fade;
  float from = is.last < 0 ? to : is.last;
  auto* sample = static_cast<Sint16*>(samples);
  for (int i = 0; i < frames * 2; ++i) {
    float now = from + (to - from) * static_cast<float>(i) / static_cast<float>(frames * 2);
    sample[i] = static_cast<Sint16>(static_cast<float>(sample[i]) * now);
  }
  is.last = to;
  if (speed < 0 && is.fade == 0) is.silent = true;
}

// The mixer's own loader holds its lock all the while: for a piece of music, sound and frames would stand still.
Chunk Decode(const std::string& file) {
  OggVorbis_File ogg;
  if (ov_fopen(file.c_str(), &ogg) != 0) return nullptr;
  const vorbis_info& info = *ov_info(&ogg, -1);
  SDL_AudioCVT conversion{};
  SDL_BuildAudioCVT(&conversion, AUDIO_S16LSB, Uint8(info.channels), int(info.rate), AUDIO_S16SYS, 2, RATE);
  int bytes = int(ov_pcm_total(&ogg, -1)) * info.channels * 2, done = 0;
  conversion.buf = static_cast<Uint8*>(SDL_malloc(size_t(std::max(0, bytes * conversion.len_mult))));
  for (long more = 1; more > 0 && done < bytes && conversion.buf; done += int(std::max(0L, more)))
    more = ov_read(&ogg, reinterpret_cast<char*>(conversion.buf) + done, bytes - done, 0, 2, 1, nullptr);
  ov_clear(&ogg);
  conversion.len = done;
  if (done == 0 || SDL_ConvertAudio(&conversion) != 0) return SDL_free(conversion.buf), nullptr;
  auto* samples = static_cast<Uint8*>(SDL_realloc(conversion.buf, size_t(conversion.len_cvt)));
  // The mixer's own function makes none while the device is lost.
  return {new Mix_Chunk{0, samples, Uint32(conversion.len_cvt), MIX_MAX_VOLUME}, [](Mix_Chunk* chunk) {
            SDL_free(chunk->abuf);
            delete chunk;
          }};
}

Chunk LoadChunk(const std::string& path) {
  auto file = FindFile(path, ".ogg");
  Chunk chunk = file.empty() ? nullptr : Decode(file);
  if (!chunk) Log(file.empty() ? "No sound for " + path : file + " can't be read");
  return chunk;
}

bool IsLoaded(const Loading& sound) { return sound.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

// The baker goes on while one plays the first time, so a missing sound is worth a second look.
bool HasComeSince(std::string_view path, const Loading& sound) {
  return IsLoaded(sound) && !sound.get() && !FindFile(path, ".ogg").empty();
}

Loading Load(std::string_view path) {
  auto found = mixer->loaded.find(path);
  if (found != mixer->loaded.end() && !HasComeSince(path, found->second)) return found->second;
  std::string name(path);
  return mixer->loaded[name] = std::async(std::launch::async, LoadChunk, name).share();
}

void Pause(Voice& voice) {
  if (voice.mixer_channel < 0) return;
  if (voice.paused || mixer->held) Mix_Pause(voice.mixer_channel);
  else Mix_Resume(voice.mixer_channel);
}

// One whose sound has ended stays its voice's until that goes.
int FreeChannel() {
  for (int channel = 0; channel < MIXER_CHANNELS; ++channel)
    if (!std::ranges::count(mixer->voices, channel, &Voice::mixer_channel)) return channel;
  return -1;
}

// False when it can't be played.
bool Begin(Voice& voice) {
  auto chunk = voice.sound.get();
  voice.mixer_channel = chunk ? FreeChannel() : -1;
  if (voice.mixer_channel < 0) return false;
  voice.loudness->volume = static_cast<float>(VolumeOf(voice.channel));
  Mix_RegisterEffect(voice.mixer_channel, ApplyLoudness, nullptr, voice.loudness.get());
  Mix_PlayChannel(voice.mixer_channel, chunk.get(), voice.loop ? -1 : 0);
  Pause(voice);
  return true;
}

void End(Voice& voice) {
  if (voice.mixer_channel >= 0) Mix_HaltChannel(voice.mixer_channel);  // also waits for the mixer's thread
}

// True when the voice is over.
bool FadeOut(Voice& voice, double seconds) {
  if (seconds <= 0 || voice.mixer_channel < 0 || voice.paused || mixer->held) {
    End(voice);
    return true;
  }
  voice.loudness->fade_per_second = static_cast<float>(-1 / seconds);
  return false;
}

void PauseIf(auto chosen, int paused_by, bool pause) {
  if (!mixer) return;
  for (auto& voice : mixer->voices) {
    if (!chosen(voice)) continue;
    voice.paused = pause ? voice.paused | paused_by : voice.paused & ~paused_by;
    Pause(voice);
  }
}

// Those that are longer than this many bytes. Missing ones are remembered, so that each is reported once.
void ForgetUnused(Uint32 longer_than) {
  std::erase_if(mixer->loaded, [&](auto& sound) {
    auto& [path, loading] = sound;
    if (!IsLoaded(loading) || !loading.get() || loading.get()->alen <= longer_than) return false;
    return std::ranges::none_of(mixer->voices, [&](auto& voice) { return voice.path == path; });
  });
}

bool OpenDevice() {
  // No changes allowed: converted loops would get a gap.
  return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudioDevice(RATE, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0 &&
         Mix_AllocateChannels(MIXER_CHANNELS) == MIXER_CHANNELS;
}

void CloseDevice() {
  Mix_CloseAudio();
  if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);  // once too often, and no event is heard any more
}

// A sound server that has ended may come back. Loops and music then begin anew.
bool HasDevice() {
  constexpr int PAUSE = 2000;  // milliseconds
  if (!mixer->lost) return true;
  std::erase_if(mixer->voices, [](Voice& voice) { return !voice.loop && voice.channel != Channel::soundtrack; });
  if (SDL_GetTicks64() < mixer->next_try) return false;
  mixer->next_try = SDL_GetTicks64() + PAUSE;
  CloseDevice();  // what the last try has left
  mixer->lost = !OpenDevice();
  return !mixer->lost;
}

void FollowVolumes() {
  auto apply = [](const Settings&) {
    auto& now = GetSettings();
    SetChannelVolume(Channel::sfx, now.volume_sfx);
    SetChannelVolume(Channel::env, now.volume_env);
    SetChannelVolume(Channel::soundtrack, now.volume_soundtrack);
    SetChannelVolume(Channel::voice, now.volume_voice);
  };
  static bool following = false;
  if (!std::exchange(following, true)) FollowSettings(apply);
  apply({});
}
}  // namespace

void OpenSound(bool device) {
  CloseSound();
  FollowVolumes();
  missing = false;
  if (!device) return;
  if (!OpenDevice()) {
    Log(std::string("No sound: ") + SDL_GetError());
    missing = true;
    return;
  }
  mixer = std::make_unique<Mixer>();
}

void CloseSound() {
  if (!mixer) return;
  CloseDevice();
  mixer.reset();
}

void LoseSoundDevice() {
  if (!mixer || std::exchange(mixer->lost, true)) return;
  SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());  // others would take its card
  CloseDevice();                                                   // else the mixer's thread goes on without it
  for (auto& voice : mixer->voices) voice.mixer_channel = -1;
}

bool NoSoundDevice() { return missing; }

void UpdateSound() {
  if (!mixer || !HasDevice()) return;
  std::erase_if(mixer->voices, [](Voice& voice) {
    if (voice.mixer_channel < 0) return IsLoaded(voice.sound) && !Begin(voice);
    bool over = voice.loudness->silent || !Mix_Playing(voice.mixer_channel);
    if (over) End(voice);
    return over;
  });
  ForgetUnused(SMALL);
}

void PlaySound(Channel channel, std::string_view path, bool loop, double fade_in) {
  if (path.empty()) return;
  if (FindFile(path, ".ogg").empty()) NoteMissing("sound", path);
  if (!mixer) return;
  auto& voice = mixer->voices.emplace_back(Voice{std::string(path), channel, loop, Load(path)});
  if (fade_in > 0) {
    voice.loudness->fade = voice.loudness->last = 0;
    voice.loudness->fade_per_second = static_cast<float>(1 / fade_in);
  }
  if (!mixer->lost && IsLoaded(voice.sound) && !Begin(voice)) mixer->voices.pop_back();
}

void EndSound(std::string_view path, double fade_out) {
  if (!mixer) return;
  std::erase_if(mixer->voices, [&](Voice& voice) { return voice.path == path && FadeOut(voice, fade_out); });
}

void PauseSound(std::string_view path) {
  PauseIf([&](Voice& voice) { return voice.path == path; }, PATH, true);
}

void ResumeSound(std::string_view path) {
  PauseIf([&](Voice& voice) { return voice.path == path; }, PATH, false);
}

void PauseAllSounds() {
  PauseIf([](Voice&) { return true; }, ALL, true);
}

void ResumeAllSounds() {
  PauseIf([](Voice&) { return true; }, ALL, false);
}

void HoldSound(bool hold) {
  if (!mixer) return;
  mixer->held = hold;
  for (auto& voice : mixer->voices) Pause(voice);
}

void FadeOutForLevelSwitch() {
  if (!mixer) return;
  std::erase_if(mixer->voices, [](Voice& voice) {
    bool plays_on = voice.channel == Channel::sfx && !voice.loop && !voice.paused;
    return !plays_on && FadeOut(voice, LEVEL_FADE);
  });
  ForgetUnused(0);
}

void SetChannelVolume(Channel channel, double volume) {
  VolumeOf(channel) = std::clamp(volume, 0.0, 1.0);
  if (!mixer) return;
  for (auto& voice : mixer->voices)
    if (voice.channel == channel) voice.loudness->volume = static_cast<float>(VolumeOf(channel));
}

double ChannelVolume(Channel channel) { return VolumeOf(channel); }
