// What the program as a whole is doing: in front, paused, about to end. Main thread only.
#pragma once
#include <cstdint>

namespace Application {

enum class Notice { FocusGained, FocusLost, Paused, Resumed, Quit };

bool HasFocus();   // the player is here, not in another window
bool IsPaused();   // minimised; the frame loop runs on, so downloads do too
bool IsQuitting();

void Quit(int exitCode = 0);  // the running frame is finished first
int ExitCode();

// Frames a second. 1 to 60 is kept, more is capped, anything else means 60.
int TargetFrameRate();
void SetTargetFrameRate(int rate);

// For loading: while one of these exists, more frames run in a second than are drawn. Drawing keeps to the target rate.
struct FullSpeed {
    FullSpeed();
    FullSpeed(const FullSpeed&) = delete;
    ~FullSpeed();
};
int FrameRate();  // that frames come at now

int64_t MemoryInUse();  // bytes
void GiveBackMemory();  // to the system, where much has been freed; takes longer than a frame

// The window tells of its changes here. State and notice follow in the next frame's third phase.
void SetFocus(bool focus);
void SetPaused(bool paused);

// Who passes the notices on to the components: the frame loop.
void SetListener(void (*listener)(Notice));

}  // namespace Application
