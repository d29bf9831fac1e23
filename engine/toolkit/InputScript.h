// Plays touches and keys frame by frame, in place of a player. Places are in logical units from the lower left: y counts up, in
// pictures it counts down. Commands stand on lines or between semicolons; all up to a `wait` belong to one frame:
//
//   press 0 640 360      a finger, or `mouse`        tap 640 360            pressed for two frames
//   move 0 700 360                                   hold 640 360 40        pressed for so many frames
//   lift 0   cancel 0                                drag 640 500 640 200 8 pulled in so many frames, then let go
//   hover 640 360   leave   wheel -1                 wait 30                frames
//   key Escape   keydown D   keyup D                 edit Backspace   type some text   compose 20 some text
#pragma once
#include <string_view>

namespace InputScript {

void Play(std::string_view commands);  // after what is still to be played; raises when it has a line that isn't known
bool IsPlaying();
void Update();  // one frame's worth
void Reset();

}  // namespace InputScript
