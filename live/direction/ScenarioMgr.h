// Hands out the events of the running live's direction when they are due. It also keeps what the stage and the cameras look up: the
// cuts of the animated camera, and what is needed for the gorgeous appeal, which is the first dancer's solo.
#pragma once
#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"
#include "live/direction/ScenarioScrObj.h"

class JsonValue;

namespace Ovra::Live {

class NoteMgr;

class ScenarioMgr {
public:
    // `noteMgr` holds the chart, which converts between ticks and seconds. The chart must be loaded before any text is read.
    explicit ScenarioMgr(const NoteMgr* noteMgr = nullptr) : noteMgr_(noteMgr) {}

    Asset<ScenarioScrObj> sobj;                             // null until something is loaded
    std::vector<ScenarioEvent> appealInEvts;                // held back until a gorgeous appeal starts
    std::vector<CameraCutData> cameraCutNo, cameraCutNoAP;  // the cuts of the song, and those of the appeal
    // For the second to fifth dancer: the events that apply again when the appeal is over.
    std::array<ScenarioEvent, 4> face_back, eye_back;

    // ---- loading: Set and Load replace all events, Append adds some. ScenarioLoadFinish comes last ----

    void SetScenarioObj(const ScenarioScrObj& stored);
    void AppendScenarioObj(const ScenarioScrObj& stored);
    // Texts in the format of ScenarioText.h. At an invalid event, reading stops with a log entry; the events read so far stay.
    void LoadScenario(std::string_view txt, int defaultTrack);
    void AppendScenario(std::string_view txt, int idol, int defaultTrack);
    void AppendScenario(std::string_view txt, int defaultTrack) { AppendScenario(txt, 0, defaultTrack); }
    Routine LoadScenarioAsync(std::string txt, int defaultTrack);
    Routine AppendScenarioAsync(std::string txt, int idol, int defaultTrack);
    Routine AppendScenarioAsync(std::string txt, int defaultTrack) { return AppendScenarioAsync(std::move(txt), 0, defaultTrack); }
    void ScenarioLoadFinish();
    void Clear();

    void AddEvent(ScenarioEvent ev);              // inserts it after all events of the same time
    void GetEventTextures(std::string_view txt);  // adds the text's textures to sobj->texs
    void ResistStageTex(std::string_view name, StageTarget target);
    int GetStageTexInx(std::string_view name) const;  // -1 if it isn't listed
    static Asset<Texture> LoadTex(int inx);

    // ---- playing ----

    template <class F> void OnUpdate(double now, F&& action) {
        if (now < EarliestTime) return;
        while (const EventScenarioData* ev = Step(now)) action(*ev);
    }
    const EventScenarioData* Step(double now);  // the next one due, or null
    void Seek(double sec);                      // continues with the first event at or after that time
    void Reset() { inx_ = 0; }

    // ---- look-ups; GetCamCut and GetPreFormationEvent find nothing after ScenarioLoadFinish ----

    const std::vector<ScenarioEvent>& Events() const;
    const EventScenarioData* GetEventByType(int type) const;  // the first one, or null
    bool IsAppealOverAt(double sec) const { return sobj && sobj->ap_end && sec >= sobj->ap_end->absTime; }
    int GetCamCut(int64_t tick, bool appeal) const;  // -1: none yet
    ScenarioEvent GetPreFormationEvent(double sec, bool appeal) const;
    ScenarioEvent GetPreNormalIdolEvent(double sec, int idol, int type) const;

    // ---- for editors ----

    std::vector<ScenarioEvent> ClipBoard;
    // Single tracks as text. For cameras, mode 0 writes CAMERA_CHANGE and UP_CAMERA_SET, 1 the song's cuts, 2 the appeal's. tate: for portrait.
    std::string MakeCameraJson(int mode, bool tate);
    std::string MakeLagJson() const;
    std::string MakeLipJson() const;
    std::string MakeFacialJson(int idol) const;
    std::string MakeEyeDirJson(int idol) const;
    std::string MakeSongMuteJson() const;
    std::string MakeStageJson() const { return {}; }  // the stage's track can't be written
    void ShiftStage(int64_t shift);                   // shift: ticks; absTime isn't changed
    void ClearEventTrack(int track);
    void ClearSelect();
    void ClearSpecifyEvent(int type);

private:
    static constexpr double EarliestTime = -2;  // seconds

    void Begin();
    void ReadText(const JsonValue& text, int idol, int defaultTrack);
    ScenarioEvent ReadTimes(const JsonValue& element, EventScenarioData ev) const;
    void MeasureAppeal();
    void AddEventFast(ScenarioEvent ev, size_t& from);
    void SetCamCut(std::vector<CameraCutData>& cuts, bool appeal);
    void GetAppealInEvts();
    void KeepForAppealEnd(double time);
    void Remove(const std::function<bool(const EventScenarioData&)>& which);

    const NoteMgr* noteMgr_;
    size_t inx_ = 0;  // index of the next event to hand out
};

}  // namespace Ovra::Live
