// The chart of the running live: the notes of the chosen course, handed out in time to be drawn, and the tempo map that
// leads from ticks to seconds and back.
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

    std::function<void(double time, double tempo)> onTempoChangedCallback;  // as the clock passes it
    float speedMul = 1;  // the player's; CalcAbsoluteTime takes it up
    float delay = 0;     // seconds by which notes appear later

    // Both take the course from the settings. A chart that can't be played is refused: false, and there is none.
    bool SetNoteObj(Asset<NoteScrObj> obj, const LiveSceneParameterData& param);
    bool loadScore(std::string_view txt, const LiveSceneParameterData* param);
    Routine loadScoreAsync(std::string txt, const LiveSceneParameterData* param);  // over two frames; look at nobj then

    // |~ and four hexadecimal digits stand for a character. Raises where the digits are missing.
    static std::string UnicodeEscape(std::string str);
    // A text's tree, a line for each value; deeper levels further in.
    static std::string Dump(const JsonValue& obj, int level = 0);

    const Asset<NoteScrObj>& nobj() const { return nobj_; }
    double curTempo() const { return curTempo_; }

    void clear();
    void Reset() { inx_ = ctinx_ = 0; }
    void SwitchCourse(int laneIndex, int difficulty);
    void SetSpeedMultipleAndDelay(float speedMul, float delay);  // seconds
    void CalcAbsoluteTime();  // of all events, after a change of speed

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

    // ---- the tempo map ----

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
    size_t inx_ = 0, ctinx_ = 0;  // the next ones to look at
    double curTempo_ = 60;
    int laneIndex_ = 0, difficulty_ = 0;
};

}  // namespace Ovra::Live
