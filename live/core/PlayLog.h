// The play record: the settings of a live and all that the player did, so that an interrupted live can go on and a played
// one be seen again. While a live runs, every event passes through here to the rules, and a thread of its own writes it down.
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
        Nop, TouchDown, TouchUp, TouchMove, TouchHold, BeginHoldCheck, EndHoldCheck, Bomb, SkillOn, SkillOff, LifeRecover, End,
        ShortOfLife, NullState,
    };
    struct EventData {
        EventType type = EventType::Nop;
        double time = 0;
        Vector2 pos;
        int touchId = 0;
        int idolIndex = 0, skillIndex = 0, skillId = 0;
    };
    enum class Mode {
        Stop,     // nothing passes
        Record,   // passes and is written
        Resume,   // the file is read, to be handed out as far as asked
        Append,   // records on after a resume
        Play,     // the file is read and handed out in time
        Through,  // passes only
    };

    // ---- the file; without a live, too ----

    static std::string path();  // each account on this device has its own
    static void TakeOver();  // one from the times when there was one file for all, for the account that was here then
    static void SaveSetting(const LiveSceneParameterData& param);  // starts a new one
    static bool GetSetting(LiveSceneParameterData& param);         // one that makes no sense is deleted
    static bool IsExist();
    static void Delete();
    // Of a live that was played to its end: how it went, and the report as it was sent. They stay until the server has answered.
    static void SaveEnd(const RhythmGameResultData& result, const std::string& report);
    static std::string GetReport();                       // empty without one
    static bool GetEnd(RhythmGameResultData& result);     // whether there is one, with its record
    static void DeleteEnd();
    // Which new life the player wants to pay for, until the server has answered; 0: none.
    static void SetRecovery(int number);
    static int GetRecovery();
    // As it is stored, for looking into lives that went wrong.
    static std::string GetPlayLog();  // empty without one
    static void SetPlayLog(std::string_view bytes);
    static void RotateLog();  // puts it aside under the time of its last change

    // ---- a running live; main thread ----

    PlayLog();
    ~PlayLog();

    void SetReplayCallback(std::function<void(const EventData&)> callback) { callback_ = std::move(callback); }
    void SetMode(Mode mode);
    Mode mode() const { return mode_; }
    bool errorOccurred() const { return errorOccurred_; }  // the record had to be given up; the live goes on

    void OnEvent(EventType type, double time) { Add({.type = type, .time = time}); }
    void OnTouchEvent(EventType type, double time, Vector2 pos, int touchId) {
        Add({.type = type, .time = time, .pos = pos, .touchId = touchId});
    }
    void OnSkillEvent(EventType type, double time, int idolIndex, int skillIndex, int skillId) {
        Add({.type = type, .time = time, .idolIndex = idolIndex, .skillIndex = skillIndex, .skillId = skillId});
    }
    void OnUpdate(double time);  // once a frame, after its events

    void UpdateForResume(double time);
    std::optional<double> NextTime() const;  // of the next event that is to be handed out
    double GetLastRecordTime() const;        // the lowest number when there is none
    int GetMaxTouchId() const;
    void EditEventList(const std::function<void(std::vector<EventData>&)>& edit) { edit(events_); }

    void WaitQueueEmpty();  // until all is on the disk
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
    void Send();  // what was enqueued, to the thread
    void WriteQueue();  // the thread

    Mode mode_ = Mode::Stop;
    bool errorOccurred_ = false;
    std::function<void(const EventData&)> callback_;
    std::vector<EventData> events_;
    size_t next_ = 0;
    double prevTime_ = 0;

    // Between the threads. The file belongs to whoever holds the lock.
    std::mutex fileLock_;
    std::unique_ptr<File> file_;
    std::atomic<bool> hasWriteFailed_{false}, isEnding_{false};
    JobQueueSystem::LockfreeQueue<EventData> queue_;
    uint64_t enqueued_ = 0;                       // how many events
    std::atomic<uint64_t> sent_{0}, written_{0};
    std::thread thread_;
};

}  // namespace Ovra::Live
