/*
 * Loads the events of a live's direction, prepares them and hands them out in time with the music.
 * Text or a stored list fills sobj->scenario, which stays sorted by absTime; the look-ups and the
 * playing rely on that order. ScenarioLoadFinish must follow the loading: it moves camera cuts and
 * formations into lists of their own and sets aside what the gorgeous appeal needs at its start
 * and end. Then Step walks through the list with the cursor inx_, and Seek moves that cursor.
 */
#include "live/direction/ScenarioMgr.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/JsonValue.h"
#include "engine/device/System.h"
#include "engine/draw/Texture.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveParams.h"
#include "live/core/NoteMgr.h"
#include "live/direction/ScenarioText.h"
#include "live/direction/VisualManager3d.h"

namespace Ovra::Live {

namespace {

using Ev = EventScenarioData;

constexpr double ProvisionalEnd = 200;  // time of the finale, in seconds, until an event sets it
constexpr double FramesPerSecond = 60;

// These tracks have separate events for a gorgeous appeal. While it runs, only those apply.
bool IsSplitByAppeal(const Ev& ev) {
    return ev.track == Ev::FACE_TRACK || ev.track == Ev::CAMERA_TRACK || ev.track == Ev::EYE_TRACK || ev.track == Ev::STAGE_TRACK;
}

void Report(const char* what) { System::Report("Scenario Data Check Error.", {{"type", what}}); }

// Empty if the text isn't a JSON object.
JsonValue Parse(std::string_view txt) {
    try {
        // Text that is empty, broken or not an object gives an empty value, in which ReadText
        // finds no list and adds nothing.
        const JsonValue text = txt.empty() ? JsonValue() : JsonValue::Parse(txt);
        return text.IsObject() ? text : JsonValue();
    } catch (const JsonError& error) {
        Log::Error(std::string("A live's direction can't be read: ") + error.what());
        return {};
    }
}

}  // namespace

// ---- loading ----

void ScenarioMgr::Begin() {
    // The new list must exist before Clear, which puts the provisional finale into it.
    sobj = MakeAsset<ScenarioScrObj>();
    Clear();
}

// Copies the events, as the loaded list may be used again.
void ScenarioMgr::SetScenarioObj(const ScenarioScrObj& stored) {
    sobj = MakeAsset<ScenarioScrObj>();
    // The events refer to textures by their index in texs, so this list has to be taken over in
    // the same order.
    sobj->texs = stored.texs;
    AppendScenarioObj(stored);
}

void ScenarioMgr::AppendScenarioObj(const ScenarioScrObj& stored) {
    size_t from = 0;
    // Each event is copied into a new object, since later steps change events, for example their
    // camCut or delay.
    for (const ScenarioEvent& ev : stored.scenario) AddEventFast(std::make_shared<Ev>(*ev), from);
    for (const ScenarioEvent& ev : sobj->scenario) sobj->Mark(ev);
    MeasureAppeal();
}

void ScenarioMgr::MeasureAppeal() {
    // Needs both ends, so it runs after all events of a text or list are in. From tick 9600 to
    // 11520 the duration is 1920.
    if (sobj->ap_st && sobj->ap_end) sobj->ap_st->duration = sobj->ap_end->tick - sobj->ap_st->tick;
}

void ScenarioMgr::Clear() {
    if (sobj) {
        sobj->scenario.clear();
        sobj->ap_st = sobj->ap_end = sobj->ap_pose = nullptr;
        sobj->fine_ev = std::make_shared<Ev>();
        sobj->fine_ev->absTime = ProvisionalEnd;
    }
    appealInEvts.clear();
    inx_ = 0;
}

void ScenarioMgr::LoadScenario(std::string_view txt, int defaultTrack) {
    Begin();
    GetEventTextures(txt);
    AppendScenario(txt, defaultTrack);
}

void ScenarioMgr::AppendScenario(std::string_view txt, int idol, int defaultTrack) { ReadText(Parse(txt), idol, defaultTrack); }

// Takes the text by value, as the routine goes on in later frames, when a view of the caller's
// string might no longer be valid.
Routine ScenarioMgr::LoadScenarioAsync(std::string txt, int defaultTrack) {
    Begin();
    // Must come before the events are read, because ReadEvent gets texs to work with.
    GetEventTextures(txt);
    co_await AppendScenarioAsync(std::move(txt), 0, defaultTrack);
}

Routine ScenarioMgr::AppendScenarioAsync(std::string txt, int idol, int defaultTrack) {
    if (txt.empty()) co_return;
    const JsonValue text = Parse(txt);
    // Parsing and building the events fall into different frames, which spreads the work.
    co_await NextFrame();
    ReadText(text, idol, defaultTrack);
}

void ScenarioMgr::ReadText(const JsonValue& text, int idol, int defaultTrack) {
    const JsonValue scenario = text["scenario"];
    if (!scenario.IsList() || scenario.Size() == 0) return;
    for (const JsonValue& element : scenario) try {
            // ReadTimes needs the appeal's start, so that must be marked before the appeal's cuts
            // and formations are read. This is why each event is marked at once, and before
            // AddEvent, which takes the pointer away.
            ScenarioEvent ev = ReadTimes(element, ScenarioText::ReadEvent(element, defaultTrack, idol, sobj->texs));
            ev->tex = LoadTex(ev->texInx);
            sobj->Mark(ev);
            AddEvent(std::move(ev));
        } catch (const std::invalid_argument& fault) {
            Log::Error("A live's direction, line " + std::to_string(element.Line()) + ": " + fault.what());
            // The first faulty element ends the reading, but the events before it stay.
            break;
        }
    MeasureAppeal();
}

// For the time in seconds, absTime goes before frame, and frame before tick: frame 90 gives 1.5 s.
// A given tick is kept even beside a time in seconds; otherwise it is calculated. noteMgr_ must be
// set wherever seconds and ticks are converted.
ScenarioEvent ScenarioMgr::ReadTimes(const JsonValue& element, EventScenarioData read) const {
    const auto ev = std::make_shared<Ev>(std::move(read));
    const auto seconds = ScenarioText::Number(element["absTime"]);
    const auto frame = ScenarioText::Int(element["frame"]), tick = ScenarioText::Int(element["tick"]);
    if (seconds) ev->absTime = *seconds;
    else if (frame) ev->absTime = double(*frame) / FramesPerSecond;
    else if (tick) ev->absTime = noteMgr_->TicksToSec(*tick);
    if (tick) ev->tick = *tick;
    else if (seconds || frame) ev->tick = noteMgr_->SecToTicks(ev->absTime);

    // The times of an appeal's cuts and formations count from its start.
    if (ev->appeal && (ev->type == Ev::CAMERA_RANGE || ev->type == Ev::SET_FORMATION) && sobj->ap_st) {
        // With an appeal at 80 s, a cut at 2.5 becomes 82.5. The tick is then calculated anew, as
        // the one read counted from the appeal too.
        ev->absTime += sobj->ap_st->absTime;
        ev->tick = noteMgr_->SecToTicks(ev->absTime);
    }
    return ev;
}

void ScenarioMgr::AddEvent(ScenarioEvent ev) {
    size_t from = 0;
    AddEventFast(std::move(ev), from);
}

// Searches for the event's place only from index `from` on, which is faster when sorted events are added.
void ScenarioMgr::AddEventFast(ScenarioEvent ev, size_t& from) {
    auto& events = sobj->scenario;
    if (events.empty() || events.back()->absTime <= ev->absTime) return events.push_back(std::move(ev));
    // Finds the first event that is strictly later, so events of the same time keep the order in
    // which they were added. In 1, 2, 2, 3 a new 2 goes before the 3. Reusing `from` demands that
    // no event be earlier than the one inserted before it; otherwise it would land too late in the
    // list.
    const auto place = std::find_if(events.begin() + std::ptrdiff_t(from), events.end(), [&](auto& other) { return other->absTime > ev->absTime; });
    from = size_t(place - events.begin());
    events.insert(place, std::move(ev));
}

void ScenarioMgr::Remove(const std::function<bool(const EventScenarioData&)>& which) {
    // The cursor inx_ isn't adapted, so a removal during play calls for a Seek.
    if (sobj) std::erase_if(sobj->scenario, [&](const ScenarioEvent& ev) { return which(*ev); });
}

// ---- textures of the stage ----

void ScenarioMgr::GetEventTextures(std::string_view txt) {
    if (!sobj) sobj = MakeAsset<ScenarioScrObj>();
    for (const JsonValue& element : Parse(txt)["scenario"]) {
        // A missing or unknown target counts as GLOBAL_COLOR, so its texture is registered all the
        // same.
        const StageTarget target = ScenarioText::FindTarget(element["target"].Text()).value_or(StageTarget::GLOBAL_COLOR);
        for (const char* key : {"texture", "texture2"})
            if (const std::string_view name = element[key].Text(); !name.empty()) ResistStageTex(name, target);
    }
}

void ScenarioMgr::ResistStageTex(std::string_view name, StageTarget target) {
    // Each name is entered once, with the target that came first. New ones go to the end, so an
    // index already kept in an event stays right.
    if (GetStageTexInx(name) < 0) sobj->texs.push_back({target, std::string(name)});
}

int ScenarioMgr::GetStageTexInx(std::string_view name) const {
    const auto found = std::ranges::find(sobj->texs, name, &TexTargetName::name);
    return found == sobj->texs.end() ? -1 : int(found - sobj->texs.begin());
}

Asset<Texture> ScenarioMgr::LoadTex(int inx) {
    const auto& sets = AssetBundleLoader::inst().ABSets;
    // texInx counts in texs but is used here in ABSets, so both lists must have the same order. An
    // index outside gives null.
    return inx >= 0 && size_t(inx) < sets.size() ? sets[size_t(inx)].texture : nullptr;
}

// ---- after loading ----

void ScenarioMgr::ScenarioLoadFinish() {
    if (!sobj) sobj = MakeAsset<ScenarioScrObj>();
    // Looks these textures up again, because LoadTex gave null while reading if their set wasn't
    // there yet.
    for (const ScenarioEvent& ev : sobj->scenario)
        if ((ev->target == StageTarget::LTMAP_FLOOR || ev->target == StageTarget::LED_SCREEN) && ev->texInx >= 0) ev->tex = LoadTex(ev->texInx);
    // The order of the steps matters. The cut lists come first, as KeepForAppealEnd fills gaps in
    // them. MAYA_LOOK_IDOL can go once its dancer is entered in the cuts.
    SetCamCut(cameraCutNo, false);
    SetCamCut(cameraCutNoAP, true);
    Remove([](const Ev& ev) { return ev.type == Ev::MAYA_LOOK_IDOL; });

    // GetAppealInEvts reads the time of ap_st and therefore must not run without an appeal.
    if (GetEventByType(Ev::APPEAL_START)) GetAppealInEvts();
    else Report("no APPEAL_START");
    if (const Ev* end = GetEventByType(Ev::APPEAL_END)) KeepForAppealEnd(end->absTime);
    else Report("no APPEAL_END");
    const auto settings = LiveSettings::inst;
    if (noteMgr_ && !noteMgr_->GetNoteByType(EventNoteData::SPECIAL) && settings && settings->live.setupparam &&
        settings->live.setupparam->playMode == PlayMode::Normal)
        Report("no Special Note");
    // Comes last, since KeepForAppealEnd still searches the scenario for cuts and formations.
    // Those entered in the cut lists live on there through their shared pointers.
    Remove([](const Ev& ev) { return ev.type == Ev::SET_FORMATION || ev.type == Ev::CAMERA_RANGE; });
}

// Collects the cuts in order of time and then attaches formations and dancers to them. It has to
// run once for the normal live and once for the appeal, whose events it keeps apart.
void ScenarioMgr::SetCamCut(std::vector<CameraCutData>& cuts, bool appeal) {
    const auto each = [&](int type, auto&& visit) {
        for (const ScenarioEvent& ev : sobj->scenario)
            if (ev->type == type && ev->appeal == appeal) visit(ev);
    };
    const auto cutAt = [&](int64_t tick) { return std::ranges::find(cuts, tick, [](const CameraCutData& cut) { return cut.range->tick; }); };

    int count = 0;
    each(Ev::CAMERA_RANGE, [&](const ScenarioEvent& ev) {
        // A cut without a number gets its position, counting numbered cuts too: the third one gets
        // 2.
        if (ev->camCut == -1) ev->camCut = count;
        ++count;
        cuts.push_back({ev, nullptr});
    });
    if (!cuts.empty())
        each(Ev::SET_FORMATION, [&](const ScenarioEvent& ev) {
            const bool isNumbered = ev->camCut >= 0;
            // A numbered formation goes to the cut of that number, an unnumbered one to the cut
            // that starts at exactly its tick. Without such a cut it is dropped. If several fit
            // one cut, the latest stays.
            const auto cut =
                isNumbered ? std::ranges::find(cuts, ev->camCut, [](const CameraCutData& one) { return one.range->camCut; }) : cutAt(ev->tick);
            if (cut == cuts.end()) return;
            if (!isNumbered) ev->camCut = GetCamCut(ev->tick, appeal);
            cut->formation = ev;
        });
    each(Ev::MAYA_LOOK_IDOL, [&](const ScenarioEvent& ev) {
        if (const auto cut = cutAt(ev->tick); cut != cuts.end()) cut->range->idol = ev->param;
    });
}

void ScenarioMgr::GetAppealInEvts() {
    appealInEvts.clear();
    for (const ScenarioEvent& ev : sobj->scenario)
        if (ev->appeal && ev->absTime == sobj->ap_st->absTime && ev->type != Ev::SET_FORMATION && ev->type != Ev::CAMERA_RANGE) {
            // On the tracks that are split by appeal, Step passes over these events from now on;
            // they are started from appealInEvts instead. With an appeal at 80 s this concerns
            // events at exactly 80, while one at 80.1 still comes from Step.
            ev->delay = true;
            appealInEvts.push_back(ev);
        }
}

void ScenarioMgr::KeepForAppealEnd(double time) {
    const int cut = noteMgr_ ? GetCamCut(noteMgr_->SecToTicks(time), false) : -1;
    // A cut without a formation leaves the dancers where they are, which after an appeal could be
    // its places. So the cut running at the end and the next one get the last normal formation,
    // unless they have their own. If the appeal ends in cut 6, that means cuts 6 and 7. The cut
    // numbers serve as positions in cameraCutNo here.
    for (const int k : {cut, cut + 1})
        if (k >= 0 && size_t(k) < cameraCutNo.size() && !cameraCutNo[size_t(k)].formation)
            cameraCutNo[size_t(k)].formation = GetPreFormationEvent(time, false);
    const bool isPortrait = LiveSettings::inst && LiveSettings::inst->live.CheckTate();
    for (int k = 0; k < int(face_back.size()); ++k) {
        // Dancers count from 1 in these look-ups, so face_back[0] belongs to idol 1. In portrait,
        // eye_back isn't filled.
        face_back[size_t(k)] = GetPreNormalIdolEvent(time, k + 1, Ev::FACE_CHANGE);
        if (!isPortrait) eye_back[size_t(k)] = GetPreNormalIdolEvent(time, k + 1, Ev::EYE_DIR_CHANGE);
    }
}

// ---- playing ----

const EventScenarioData* ScenarioMgr::Step(double now) {
    // Gives one event per call, so the caller repeats it until null to catch up. With events at
    // 9.9, 10 and 10.1, calls at 10 give the first two and then null. Events that don't apply now
    // are skipped for good, because the cursor has already passed them.
    while (sobj && inx_ < sobj->scenario.size() && sobj->scenario[inx_]->absTime <= now) {
        const Ev& ev = *sobj->scenario[inx_++];
        if (!IsSplitByAppeal(ev)) return &ev;
        if (ev.delay) continue;
        const VisualManager3d* stage = VisualManager3d::instance;
        // Without a stage, events of both kinds are given out.
        if (!stage || ev.appeal == stage->IsOnSpecialAppealGorgeous()) return &ev;
    }
    return nullptr;
}

void ScenarioMgr::Seek(double sec) {
    const auto& events = Events();
    // Events before `sec` are skipped without being run, while one at exactly `sec` is still given
    // by Step.
    inx_ = size_t(std::ranges::find_if(events, [&](auto& ev) { return ev->absTime >= sec; }) - events.begin());
}

// ---- look-ups ----

const std::vector<ScenarioEvent>& ScenarioMgr::Events() const {
    // Stands in while nothing is loaded, so the loops over the events need no check for null.
    static const std::vector<ScenarioEvent> none;
    return sobj ? sobj->scenario : none;
}

const EventScenarioData* ScenarioMgr::GetEventByType(int type) const {
    // As the list is sorted, this is the earliest event of the type.
    for (const ScenarioEvent& ev : Events())
        if (ev->type == type) return ev.get();
    return nullptr;
}

int ScenarioMgr::GetCamCut(int64_t tick, bool appeal) const {
    int cut = -1;
    for (const ScenarioEvent& ev : Events())
        if (ev->type == Ev::CAMERA_RANGE && ev->appeal == appeal && ev->tick <= tick) cut = ev->camCut;
    return cut;
}

ScenarioEvent ScenarioMgr::GetPreFormationEvent(double sec, bool appeal) const {
    // The shared pointer keeps the event alive after its removal from the scenario, on which
    // KeepForAppealEnd relies.
    ScenarioEvent last;
    for (const ScenarioEvent& ev : Events())
        if (ev->type == Ev::SET_FORMATION && ev->appeal == appeal && ev->absTime <= sec) last = ev;
    return last;
}

ScenarioEvent ScenarioMgr::GetPreNormalIdolEvent(double sec, int idol, int type) const {
    ScenarioEvent last;
    for (const ScenarioEvent& ev : Events())
        if (ev->type == type && ev->idol == idol && !ev->appeal && ev->absTime <= sec) last = ev;
    return last;
}

// ---- for editors ----

void ScenarioMgr::ShiftStage(int64_t shift) {
    // Moves the ticks alone; absTime, by which the list is sorted and played, stays.
    for (const ScenarioEvent& ev : Events())
        if (ev->type == Ev::STAGE_CONTROL) ev->tick += shift;
}

void ScenarioMgr::ClearEventTrack(int track) {
    Remove([&](const Ev& ev) { return ev.track == track; });
}

void ScenarioMgr::ClearSelect() {
    for (const ScenarioEvent& ev : Events()) ev->selected = false;
}

void ScenarioMgr::ClearSpecifyEvent(int type) {
    constexpr int LastChartTrack = 4;
    // Direction tracks begin with EVENT_TRACK at 5, so events of this type on tracks 0 to 4 are
    // kept.
    Remove([&](const Ev& ev) { return ev.type == type && ev.track > LastChartTrack; });
}

}  // namespace Ovra::Live
