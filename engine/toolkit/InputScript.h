// Plays touches and keys frame by frame, in place of a player. Places are in logical units from the lower left, not from the
// upper left as in screenshots. Line ends or semicolons separate commands. Only wait, tap, hold, drag and key take time:
//
//   press 0 640 360      a finger, or `mouse`        tap 640 360            pressed for two frames
//   move 0 700 360                                   hold 640 360 40        pressed for 40 frames
//   lift 0   cancel 0                                drag 640 500 640 200 8 moved within 8 frames, then lifted
//   hover 640 360   leave   wheel -1                 wait 30                for 30 frames
//   key Escape   keydown D   keyup D                 edit Backspace   type some text   compose 4 some text (caret at byte 4)
#pragma once
#include <string_view>

namespace InputScript {

void Play(std::string_view commands);  // adds commands to those still to be played; throws at an invalid one
bool IsPlaying();
void Update();  // plays the commands of one frame
void Reset();

}  // namespace InputScript
