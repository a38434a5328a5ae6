// Sounds by path on four channels. Loops, fades, pauses; a missing file or device is no error.
#pragma once
#include <string_view>

enum class Channel { sfx, env, soundtrack, voice };

void OpenSound(bool device);  // without a device every call below does nothing
void CloseSound();
bool NoSoundDevice();    // one was asked for, and there is none
void LoseSoundDevice();  // it has gone; from now on it is looked for
void UpdateSound();      // once a tick of the window: starts what has been loaded, clears away what has ended

void PlaySound(Channel channel, std::string_view path, bool loop = false, double fade_in = 0);
void EndSound(std::string_view path, double fade_out = 0);  // every running one of that path
void PauseSound(std::string_view path);
void ResumeSound(std::string_view path);
void PauseAllSounds();  // those playing now
void ResumeAllSounds();
void HoldSound(bool hold);                              // all of it stands still while the window is minimised
void FadeOutForLevelSwitch();                           // everything but effects without a loop, in half a second
void SetChannelVolume(Channel channel, double volume);  // what is playing glides there; follows the settings
double ChannelVolume(Channel channel);                  // also without a device
