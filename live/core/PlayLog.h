// The play record: the settings and the events of a live, so that an interrupted live can be resumed and a finished one
// replayed. While a live runs, its events pass through here to the rules. In the mode Record, a thread also writes them to the file.
#pragma once
#include <atomic>
#include <functional>
#include <limits>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/Vector.h"
#include "frame/data/LockfreeQueue.h"

namespace Ovra::Live {

class LiveSceneParameterData;
class RhythmGameResultData;

class PlayLog {
public:
    enum class EventType : uint8_t {
        Nop,
        TouchDown,
        TouchUp,
        TouchMove,
        TouchHold,
        BeginHoldCheck,
        EndHoldCheck,
        Bomb,
        SkillOn,
        SkillOff,
        LifeRecover,
        End,
        ShortOfLife,
        NullState,
    };
    struct EventData {
        EventType type = EventType::Nop;
        double time = 0;
        Vector2 pos;
        int touchId = 0;
        int idolIndex = 0, skillIndex = 0, skillId = 0;
    };
    enum class Mode {
        Stop,     // events are dropped
        Record,   // events go to the rules and into the file
        Resume,   // the file is read; its events go to the rules up to the requested time
        Append,   // continues the record after a resume
        Play,     // the file is read; its events go to the rules at their times
        Through,  // events go to the rules only
    };

    // ---- the file; can be used without a live ----

    static std::string path();                                     // each account on this device has its own
    static void TakeOver();                                        // older versions had one file for all accounts: renames it if this account made it
    static void SaveSetting(const LiveSceneParameterData& param);  // starts a new file
    static bool GetSetting(LiveSceneParameterData& param);         // false if the file is missing or invalid; an invalid one is deleted
    static bool IsExist();
    static void Delete();
    // The result of a live that was played to its end, and the report as it was sent. Both are kept until the server has answered.
    static void SaveEnd(const RhythmGameResultData& result, const std::string& report);
    static std::string GetReport();                    // empty if there is none
    static bool GetEnd(RhythmGameResultData& result);  // false if the result or its play record is missing or invalid
    static void DeleteEnd();
    // A player who has lost all life can pay to go on. Until the server answers, the payment's number in this live is kept; 0: no payment waits.
    static void SetRecovery(int number);
    static int GetRecovery();
    // The whole file as it is stored, to examine lives that went wrong.
    static std::string GetPlayLog();  // empty if there is no file
    static void SetPlayLog(std::string_view bytes);
    static void RotateLog();  // adds the time of its last change to the file's name

    // ---- a running live; main thread ----

    PlayLog();
    ~PlayLog();

    void SetReplayCallback(std::function<void(const EventData&)> callback) { callback_ = std::move(callback); }
    void SetMode(Mode mode);
    Mode mode() const { return mode_; }
    bool errorOccurred() const { return errorOccurred_; }  // the file couldn't be written; the live goes on without a record

    void OnEvent(EventType type, double time) { Add({.type = type, .time = time}); }
    void OnTouchEvent(EventType type, double time, Vector2 pos, int touchId) { Add({.type = type, .time = time, .pos = pos, .touchId = touchId}); }
    void OnSkillEvent(EventType type, double time, int idolIndex, int skillIndex, int skillId) {
        Add({.type = type, .time = time, .idolIndex = idolIndex, .skillIndex = skillIndex, .skillId = skillId});
    }
    void OnUpdate(double time);  // call it once a frame, after the functions above

    void UpdateForResume(double time);
    std::optional<double> NextTime() const;  // the time of the next event that is to be handed out
    double GetLastRecordTime() const;        // the time of the last event; the lowest number if there is none
    int GetMaxTouchId() const;
    void EditEventList(const std::function<void(std::vector<EventData>&)>& edit) { edit(events_); }

    void WaitQueueEmpty();  // returns when the thread has handled all queued events
    void FlushWriteBuffer(double time) {
        OnUpdate(time);
        WaitQueueEmpty();
    }

private:
    class File;

    void Add(const EventData& event);
    void HandOut(double until);
    void ReadAll();
    void OpenFile();
    void AbortRecord();
    void Enqueue(const EventData& event);
    void Send();        // wakes the thread for the queued events
    void WriteQueue();  // runs on the thread

    Mode mode_ = Mode::Stop;
    bool errorOccurred_ = false;
    std::function<void(const EventData&)> callback_;
    std::vector<EventData> events_;
    size_t next_ = 0;
    double prevTime_ = 0;

    // Shared by the threads, except enqueued_. The file may be used only while fileLock_ is locked.
    std::mutex fileLock_;
    std::unique_ptr<File> file_;
    std::atomic<bool> hasWriteFailed_{false}, isEnding_{false};
    JobQueueSystem::LockfreeQueue<EventData> queue_;
    uint64_t enqueued_ = 0;  // number of events queued so far; for the main thread only
    std::atomic<uint64_t> sent_{0}, written_{0};
    std::thread thread_;
};

}  // namespace Ovra::Live
