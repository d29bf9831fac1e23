/*
 * Holds the program's state in plain variables that the frame loop and others ask for. Changes
 * from the window go through MainQueue, so that a flag changes and its notice is sent in one step,
 * between other work of the main thread. Only the exit code is atomic.
 */
#include "engine/core/Application.h"

#include <malloc.h>

#include <atomic>
#include <climits>

#include "engine/core/MainQueue.h"

namespace {
bool focus = true, paused = false;
constexpr int Running = INT_MIN;
std::atomic<int> exitCode = Running;  // a signal may set it on any thread
constexpr int FullRate = 60, LoadingRate = 240, UnseenRate = 10;
int frameRate = FullRate, fullSpeeds = 0;
void (*listener)(Application::Notice) = nullptr;

void Change(bool& state, bool value, Application::Notice notice) {
    MainQueue::Post([&state, value, notice] {
        // Compared when the call runs, not when it is posted: a pause and a resume posted in a row
        // are both reported, while a repeated value is dropped.
        if (state == value) return;
        state = value;
        if (listener) listener(notice);
    });
}
}  // namespace

namespace Application {

bool HasFocus() { return focus; }
bool IsPaused() { return paused; }
bool IsQuitting() { return exitCode != Running; }

void Quit(int code) {
    int expected = Running;  // later calls change nothing
    // Succeeds only while the value is still Running, so the first exit code wins even if two
    // threads quit at once.
    exitCode.compare_exchange_strong(expected, code);
}
int ExitCode() { return IsQuitting() ? exitCode.load() : 0; }

int TargetFrameRate() { return frameRate; }
void SetTargetFrameRate(int rate) { frameRate = rate >= 1 && rate <= FullRate ? rate : FullRate; }

// A count, not a flag, so that overlapping loads keep the speed up until the last one ends.
FullSpeed::FullSpeed() { ++fullSpeeds; }
FullSpeed::~FullSpeed() { --fullSpeeds; }
// Loading comes first: a paused program that loads still gets 240, not 10.
int FrameRate() { return fullSpeeds ? LoadingRate : paused ? UnseenRate : frameRate; }

int64_t MemoryInUse() {
    const auto heap = mallinfo2();
    return static_cast<int64_t>(heap.uordblks + heap.hblkhd);  // small blocks and large ones
}

void GiveBackMemory() {
    constexpr size_t worthIt = 100 << 20;
    if (mallinfo2().fordblks > worthIt) malloc_trim(0);
}

void SetFocus(bool value) { Change(focus, value, value ? Notice::FocusGained : Notice::FocusLost); }
void SetPaused(bool value) { Change(paused, value, value ? Notice::Paused : Notice::Resumed); }
void PauseBriefly() {
    MainQueue::Post([] {
        // Checked when the call runs, since the state may have changed after posting. `paused`
        // itself stays false throughout both notices.
        if (paused || !focus || !listener) return;
        listener(Notice::Paused);
        listener(Notice::Resumed);
    });
}
void SetListener(void (*value)(Notice)) { listener = value; }

}  // namespace Application
