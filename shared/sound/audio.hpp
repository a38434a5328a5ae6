// Sounds by name on the game's channels: "sfx", "env", "mus", "voc", and "mus_env" for music that takes turns.
#pragma once
#include <string>
#include <string_view>
#include <vector>

// "use_scythe_shore" stands for common/audio/aud_use_scythe_shore; a name with a '/' is a path.
void PlayAudio(std::string_view channel, std::string_view name, bool loop = false, double fade = 0);
void StopAudio(std::string_view channel, std::string_view name, double fade = 0);
void StopSound(std::string_view name, double fade = 0);       // on the channel that its name ends in
std::vector<std::string> GetAudio(std::string_view channel);  // what was started there, as paths for PauseSound

void EnvPlay(const std::vector<std::string>& names, double fade = 0);  // the only ambience from now on
void StopAllEnv(std::string keep = "");
void StopAllMus(std::string keep = "");  // the rotation too
void StopAllVoc(std::string keep = "");

// Without a track, a random one of the chapter. At its end the next one follows, or the same again with `loop`.
void PlayMusEnv(std::string_view track = "", bool loop = false);
void StopMusEnv();

// While people speak, music and ambience are quieter. The player's settings stay what they are.
void VolumeFadingOn();
void VolumeFadingOff();
