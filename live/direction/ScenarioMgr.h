// The direction of the running live: hands out each order when it is due, and keeps what stage and cameras look up: the cuts of
// the animated camera, and what a special appeal needs.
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
    // Converts between ticks and seconds by the chart, so the chart must be loaded before any text is read.
    explicit ScenarioMgr(const NoteMgr* noteMgr = nullptr) : noteMgr_(noteMgr) {}

    Asset<ScenarioScrObj> sobj;  // none until something is loaded
    std::vector<ScenarioEvent> appealInEvts;  // held back until a gorgeous appeal starts
    std::vector<CameraCutData> cameraCutNo, cameraCutNoAP;  // the song's, and the appeal's
    // The orders that apply to the dancers behind the first one once the appeal is over.
    std::array<ScenarioEvent, 4> face_back, eye_back;

    // ---- loading: a scenario takes the place of what was there, the others add to it. ScenarioLoadFinish comes last ----

    void SetScenarioObj(const ScenarioScrObj& stored);
    void AppendScenarioObj(const ScenarioScrObj& stored);
    // Texts, as ScenarioText.h tells. Reading stops at an order that can't be read, which is logged; those before it stay.
    void LoadScenario(std::string_view txt, int defaultTrack);
    void AppendScenario(std::string_view txt, int idol, int defaultTrack);
    void AppendScenario(std::string_view txt, int defaultTrack) { AppendScenario(txt, 0, defaultTrack); }
    Routine LoadScenarioAsync(std::string txt, int defaultTrack);
    Routine AppendScenarioAsync(std::string txt, int idol, int defaultTrack);
    Routine AppendScenarioAsync(std::string txt, int defaultTrack) { return AppendScenarioAsync(std::move(txt), 0, defaultTrack); }
    void ScenarioLoadFinish();
    void Clear();

    void AddEvent(ScenarioEvent ev);  // after others of the same time
    void GetEventTextures(std::string_view txt);  // lists the textures that a text names
    void ResistStageTex(std::string_view name, StageTarget target);
    int GetStageTexInx(std::string_view name) const;  // -1 when it isn't listed
    static Asset<Texture> LoadTex(int inx);

    // ---- playing ----

    template <class F> void OnUpdate(double now, F&& action) {
        if (now < EarliestTime) return;
        while (const EventScenarioData* ev = Step(now)) action(*ev);
    }
    const EventScenarioData* Step(double now);  // the next one due, or none
    void Seek(double sec);  // continues with the first order at or after that time
    void Reset() { inx_ = 0; }

    // ---- look-ups; the last three return nothing once loading has finished ----

    const std::vector<ScenarioEvent>& Events() const;
    const EventScenarioData* GetEventByType(int type) const;  // the first one, or none
    bool IsAppealOverAt(double sec) const { return sobj && sobj->ap_end && sec >= sobj->ap_end->absTime; }
    int GetCamCut(int64_t tick, bool appeal) const;           // -1: none yet
    ScenarioEvent GetPreFormationEvent(double sec, bool appeal) const;
    ScenarioEvent GetPreNormalIdolEvent(double sec, int idol, int type) const;

    // ---- for editors ----

    std::vector<ScenarioEvent> ClipBoard;
    // Single tracks as text. Modes: 0 which camera is on, 1 the animated camera's cuts, 2 those of the appeal.
    std::string MakeCameraJson(int mode, bool tate);
    std::string MakeLagJson() const;
    std::string MakeLipJson() const;
    std::string MakeFacialJson(int idol) const;
    std::string MakeEyeDirJson(int idol) const;
    std::string MakeSongMuteJson() const;
    std::string MakeStageJson() const { return {}; }  // stages are written elsewhere
    void ShiftStage(int64_t shift);  // by ticks; the seconds stay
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
    size_t inx_ = 0;  // the next one to hand out
};

}  // namespace Ovra::Live
