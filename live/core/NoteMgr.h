// The chart of the running live: hands out the notes of the chosen course when they come into view, and converts between ticks
// and seconds by the changes of tempo.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"
#include "live/core/NoteScrObj.h"

class JsonValue;

namespace Ovra::Live {

struct RhythmGameParameterData;
class LiveSceneParameterData;

class NoteMgr {
public:
    static constexpr int TicksPerBeat = 480;
    static constexpr int laneNum[] = {2, 4, 6};
    static constexpr char difficultyChar[] = {'A', 'B', 'C', 'D'};

    std::function<void(double time, double tempo)> onTempoChangedCallback;  // called when the clock passes a change of tempo
    float speedMul = 1;  // factor of the scroll speed, chosen by the player; call CalcAbsoluteTime after a change
    float delay = 0;     // seconds by which notes appear later

    // These take the course from `param` unless it is null. If the chart can't be played, the result is false and `nobj` null.
    bool SetNoteObj(Asset<NoteScrObj> obj, const LiveSceneParameterData& param);
    bool loadScore(std::string_view txt, const LiveSceneParameterData* param);
    Routine loadScoreAsync(std::string txt, const LiveSceneParameterData* param);  // spread over two frames; check `nobj` afterwards

    // Replaces |~ and four hexadecimal digits by the character of that code. Throws if digits are missing.
    static std::string UnicodeEscape(std::string str);
    // Returns JSON as readable text: a line for each value, deeper levels indented.
    static std::string Dump(const JsonValue& obj, int level = 0);

    const Asset<NoteScrObj>& nobj() const { return nobj_; }
    double curTempo() const { return curTempo_; }

    void clear();
    void Reset() { inx_ = ctinx_ = 0; }
    void SwitchCourse(int laneIndex, int difficulty);
    void SetSpeedMultipleAndDelay(float speedMul, float delay);  // delay: seconds
    void CalcAbsoluteTime();                                     // computes the times of all events; call it after a change of speedMul

    // Hands out the notes that have come into view, in the order of the chart.
    template <class F> void OnUpdate(double now, F&& action) {
        CtStep(now);
        while (const EventNoteData* note = Step(now)) action(*note);
    }
    void Seek(double sec);

    // ---- the course's notes ----

    bool CheckGroup(int track) const;
    std::vector<const EventNoteData*> GetNoteAll() const;
    const EventNoteData* GetFirstNote() const;
    const EventNoteData* GetNextNote(double now) const;
    const EventNoteData* GetLastNote() const;
    const EventNoteData* GetNoteByType(int type) const;
    std::array<float, 4> GetJudgeRange() const;  // frames: perfect, great, good, bad

    // ---- time, tempo and measures ----

    static double FrameToSec(int frame) { return frame / 60.0; }
    static int SecToFrame(double sec);
    double TicksToSec(int64_t tick) const;
    int64_t SecToTicks(double sec) const;
    double DurationToSec(double sec, int duration) const;

    const EventConductorData* GetFirstTempo() const;
    const EventConductorData* GetPreTempo(int64_t tick) const;
    const EventConductorData* GetPreTempoBySec(double sec) const;
    const EventConductorData* GetPreMeterBySec(double sec) const;
    const EventNoteData* GetPreMeasureBySec(double sec) const;
    const EventNoteData* GetNextMeasureBySec(double sec) const;
    const EventNoteData* GetPreGridBySec(double sec) const;
    const EventNoteData* GetNextGridBySec(double sec) const;

private:
    void TakeCourse(const RhythmGameParameterData& game);
    bool Accept(Asset<NoteScrObj> chart);
    void CtStep(double now);
    const EventNoteData* Step(double now);
    double AppearanceOf(const EventNoteData& note) const { return delay + (note.absTime - note.VisibleTime()); }

    Asset<NoteScrObj> nobj_;
    size_t inx_ = 0, ctinx_ = 0;  // the next entries of nobj_->evts and nobj_->ct to check
    double curTempo_ = 60;
    int laneIndex_ = 0, difficulty_ = 0;
};

}  // namespace Ovra::Live
