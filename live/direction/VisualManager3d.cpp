/*
 * Plays a 3D live: follows the song's clock with the dancers' animation, carries out the
 * direction's events and rebuilds the scene after a jump. Events come in through OnScenarioEvent
 * and are sorted out by Execute, while formations take their own way through SetFormation and
 * GoOn. In OnPostUpdate the dancers are first moved, then timed by DanceUpdate, then given their
 * faces. Seek collects the latest events up to the new time in LastEvents and applies those that
 * still matter. onAppeal and appealType decide whether the first dancer follows the normal dance
 * or the appeal. DanceInitialize must have filled idolAppendices_ before DanceUpdate runs.
 */
#include "live/direction/VisualManager3d.h"

#include <algorithm>

#include "chara/model/CalcBone.h"
#include "chara/model/CharacterDrawer.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/SwayFileIO.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Numbers.h"
#include "engine/motion/StateController.h"
#include "live/core/LiveParams.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/SceneTervel.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/CamLookAt.h"
#include "live/direction/CameraCtrl.h"
#include "live/stage/LightColors.h"
#include "live/stage/StageMgr.h"

namespace Ovra::Live {

namespace {

using Ev = EventScenarioData;
using BoneLib::JointBodyHead;

// States in the dancers' animation: the dance for the whole song, and the first dancer's part in a
// Gorgeous appeal.
const NameId NormalCut("Normal"), AppealCut("Appeal");

constexpr double MusicStart = 0.1;  // seconds after the music has begun or gone on; from then on, the live's clock runs evenly

bool IsFree() { return MainLoop::instance->param().gameMode == GameMode::MVExtra; }  // in this mode, Execute ignores events for the cameras
FaceCtrl* FaceOf(const DanceIdolInfo& dancer) { return dancer.model ? dancer.model->face.get() : nullptr; }
EyeTracking* EyesOf(const DanceIdolInfo& dancer) { return dancer.model ? dancer.model->EyeTarget.Get() : nullptr; }

}  // namespace

// The place isn't checked here, so a number that comes from an event must be compared with idolNum
// first, as ShowFace and LookBy do.
DanceIdolInfo& VisualManager3d::Dancer(int place) const { return *LiveSettings::inst->live.idols[size_t(place)]; }

// ---- every frame ----

void VisualManager3d::Prepare() {
    for (int place = 0; place < idolNum; ++place) BoneLib::SwayFileIO::ResetRot(*Dancer(place).model);
    // Dancers are delayed only while this is above 0, so a live starts without delay until a
    // LAG_CHANGE event comes.
    lastLag_ = -1;
}

void VisualManager3d::SetColorFilter(float colorFactor, float sec) {
    const float way = colorFactor - filterColorFactor_;
    filterColorFactorTarget_ = colorFactor;
    filterColorFactorSpeed_ = sec > 0 ? way / sec : way * 60;
}

void VisualManager3d::OnUpdate(double) {
    if (filterColorFactor_ == filterColorFactorTarget_) return;
    filterColorFactor_ += filterColorFactorSpeed_ * FrameTime::Delta();
    const float left = filterColorFactorTarget_ - filterColorFactor_;
    // What is left and the speed have the same sign until the target is reached or passed. With
    // target 0.4 and speed -0.3, a frame of 0.02 seconds leads from 0.402 to 0.396; 0.004 is left,
    // the product is negative, and the factor is set to exactly 0.4. Without this, the test for
    // equality above might not stop the fade.
    if (left * filterColorFactorSpeed_ <= 0) {
        filterColorFactor_ = filterColorFactorTarget_;
        filterColorFactorSpeed_ = 0;
    }
    if (GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->fadeColor = Color(0.5f, 0.5f, 0.5f, 1) * filterColorFactor_;
}

void VisualManager3d::OnPostUpdate(double) {
    // Formations without a duration have already been put in place by SetFormation. One with a
    // duration is applied in each frame even after its end, with the dancers held at its second
    // half.
    if (way_.seconds > 0) GoOn();
    DanceUpdate();
    if (stageMgr_) stageMgr_->UpdateColor();
    for (int place = 0; place < idolNum; ++place)
        if (FaceCtrl* face = FaceOf(Dancer(place))) face->Action();
}

void VisualManager3d::OnTempoChangeEvent(double, double tempo) {
    if (stageMgr_) stageMgr_->SetAnimationSpeedAllByTempo(tempo);
}

// ---- events of the direction ----

void VisualManager3d::OnScenarioEvent(const EventScenarioData& ev) {
    // The events in appealInEvts don't pass here: RequestSpecialAppeal gives them straight to
    // Execute, so this test can't hold them back.
    if (!ev.delay) Execute(ev);
}

void VisualManager3d::Execute(const EventScenarioData& ev) {
    const auto audience = CyaGen::cyagen;
    switch (ev.type) {
        case Ev::CLIGHT_COLOR: return SetClightColor(ev.param);
        case Ev::CLIGHT_RGB: return SetClightColor2(ev.str);
        case Ev::CLIGHT_COLORS: return SetClightColors(ev.clcols);
        case Ev::CLIGHT:
            if (!CyaGen::isOnTrial) cyMotion_->setChemicalLightEvent(ev.param, -1);
            return;
        case Ev::CLIGHT_NUM100:
            if (audience) audience->silRatio = float(ev.param) / 100;
            return;
        case Ev::CLIGHT_UO_RATIO:
            if (audience) audience->uoRatio = float(ev.param) / 100;
            return;
        case Ev::CLIGHT_NUM_RATIO:
            if (audience) audience->SetHonsuu(ev.clratio);
            return;
        case Ev::LIP_CHANGE:
            // A negative number leaves the lips as they are.
            for (int place = 0; ev.param >= 0 && place < idolNum; ++place)
                if (FaceCtrl* face = FaceOf(Dancer(place))) face->SetLip(ev.param);
            return;
        case Ev::FACE_CHANGE: return ShowFace(ev);
        case Ev::EYE_DIR_CHANGE: return LookBy(ev);
        case Ev::SONG_SWITCH: return Sing(ev);
        case Ev::CAMERA_CHANGE:
            if (!IsFree() && camCtrl) camCtrl->changeCameraByScript(ev.param);
            return;
        case Ev::UP_CAMERA_SET:
            if (!IsFree() && camCtrl) camCtrl->changeCameraParamByScript(ev);
            return;
        case Ev::STAGE_CONTROL:
            if (stageMgr_) stageMgr_->StageTargetControl(ev, false);
            return;
        case Ev::APPEAL_POSE:
            // The pose ends the waiting part of the appeal: the looping effect gives way to the
            // closing one. Without an appeal, the event means nothing.
            if (!onAppeal) return;
            ShowEffect(effApLoopObj_, false);
            return ShowEffect(effApEndObj_, true);
        case Ev::APPEAL_END: return EndAppeal();
        case Ev::LAG_CHANGE:
            // During an appeal of either kind the old value is kept, also when Seek replays the
            // event.
            if (!onAppeal) lastLag_ = ev.param;
            return;
        default: return;
    }
}

void VisualManager3d::ShowFace(const EventScenarioData& ev) {
    FaceCtrl* face = ev.idol >= 0 && ev.idol < idolNum ? FaceOf(Dancer(ev.idol)) : nullptr;
    if (!face) return;
    face->SetFace(ev.param);
    face->SetEyeClose(ev.eyeclose);
    face->SetCheek(ev.cheeklv);
}

void VisualManager3d::LookBy(const EventScenarioData& ev) {
    EyeTracking* eyes = ev.idol >= 0 && ev.idol < idolNum ? EyesOf(Dancer(ev.idol)) : nullptr;
    if (eyes) eyes->SetTarget(EyeTracking::eyedirtype(ev.param), ev.eye_x, ev.eye_y);
}

// In portrait only the first dancer is shown, so she alone sings. In landscape, a true entry in
// mute makes the dancer at that place sing, whatever the name suggests; without the list nobody
// sings.
void VisualManager3d::Sing(const EventScenarioData& ev) {
    const bool isPortrait = screenMode == ScreenMode::Portrait;
    for (int place = 0; place < idolNum; ++place)
        if (FaceCtrl* face = FaceOf(Dancer(place))) face->SetSinging(isPortrait ? place == 0 : ev.mute && (*ev.mute)[size_t(place)]);
}

void VisualManager3d::SetPalette(std::span<const Color> palette) {
    if (CyaGen::cyagen) CyaGen::cyagen->SetPalette(palette);
}

void VisualManager3d::SetClightColor(int c) {
    constexpr int LastColor = 50;
    const auto table = LightColors::lightColors;
    // The number must be from 0 to 50 and also lie within the loaded table. Otherwise the sticks
    // keep their colours.
    if (c < 0 || c > LastColor || !table || size_t(c) >= table->idleColors.size()) return;
    SetPalette({&table->idleColors[size_t(c)], 1});
}

// Takes six hexadecimal digits, two each for red, green and blue, and ignores what follows them.
// "FF8000" gives 255, 128 and 0, thus about 1, 0.5 and 0. A shorter or unreadable text changes
// nothing.
void VisualManager3d::SetClightColor2(std::string_view col) {
    if (col.size() < 6) return;
    const auto rgb = Numbers::ParseHex(col.substr(0, 6));
    if (!rgb) return;
    const Color color{float(*rgb >> 16) / 255, float(*rgb >> 8 & 255) / 255, float(*rgb & 255) / 255, 1};
    SetPalette({&color, 1});
}

// Numbers outside the table are left out, and the others keep their order. If none remains, the
// empty palette is still passed on, unlike in SetClightColor, which then does nothing.
void VisualManager3d::SetClightColors(std::span<const int> c) {
    const auto table = LightColors::lightColors;
    std::vector<Color> palette;
    for (const int number : c)
        if (table && number >= 0 && size_t(number) < table->idleColors.size()) palette.push_back(table->idleColors[size_t(number)]);
    SetPalette(palette);
}

// ---- who stands where ----

void VisualManager3d::SetVisible(int place, bool show) {
    DanceIdolInfo& dancer = Dancer(place);
    // With a drawer in use, both it and the model must be switched, so that the two agree.
    if (isUseCharacterDrawer_ && dancer.drawer) dancer.drawer->SetVisible(show);
    dancer.model->SetVisible(show);
}

// Concerns all dancers but the first. In portrait they stay hidden even if show is true, and their
// bodies are switched off altogether. The eyes have their own visibility and must be switched
// along with the model.
void VisualManager3d::SetVisibleIdols2toX(bool show) {
    const bool isPortrait = screenMode == ScreenMode::Portrait;
    for (int place = 1; place < idolNum; ++place) {
        SetVisible(place, show && !isPortrait);
        if (isPortrait) Dancer(place).model->body->SetActive(false);
        if (EyeTracking* eyes = EyesOf(Dancer(place))) eyes->SetVisible(show && !isPortrait);
    }
}

void VisualManager3d::SetFormation(const EventScenarioData& ev) {
    const bool isPortrait = screenMode == ScreenMode::Portrait;
    // In portrait and in the free mode the dancers keep their starting formation: only one at time
    // 0 or one that belongs to an appeal is accepted.
    if ((IsFree() || isPortrait) && !ev.appeal && ev.absTime != 0) return;
    // Moving needs two full formations in the list: with five dancers, entries 0 to 4 are the
    // start and 5 to 9 the goal. With fewer entries or no duration, the dancers are put at the
    // first entries at once.
    const bool goes = ev.duration > 0 && ev.formation.size() >= size_t(idolNum) * 2;
    way_ = {ev.formation, ev.absTime, goes ? MainLoop::player->noteMgr.DurationToSec(ev.absTime, int(ev.duration)) : 0};
    // Applied now and not in the next OnPostUpdate, which would skip a formation without duration.
    GoOn();
    if (isPortrait && camCtrl) camCtrl->CamHistClear();
}

// Places the dancers by the song's time, not by adding up steps, so it also gives the right place
// after a jump. With ten entries, begin 20 and 4 seconds, time 21 gives a share of 0.25: the first
// dancer is a quarter of the way from entry 0 to entry 5. Without movement half is 0, so from and
// to are the same entry.
void VisualManager3d::GoOn() {
    const auto& places = way_.places;
    const size_t half = way_.seconds > 0 ? places.size() / 2 : 0;
    const float share = half ? float(std::clamp((MainLoop::player->GetCurrentTime() - way_.begin) / way_.seconds, 0.0, 1.0)) : 0;
    // The event may list fewer places than there are dancers; those left over stay where they are.
    for (size_t place = 0; place < std::min(size_t(idolNum), places.size()); ++place) {
        const Vector4 &from = places[place], &to = places[place + half];
        const auto mix = [share](float a, float b) { return a + (b - a) * share; };
        JointBodyHead::MovePosition(*Dancer(int(place)).model, {mix(from.x, to.x), mix(from.y, to.y), mix(from.z, to.z), mix(from.w, to.w)});
    }
}

// Prefers the formation that holds at the current time of the song. If there is none, or no player
// yet, the dancers go back to where their models first stood.
void VisualManager3d::ResetIdolsPosition() {
    if (const SequencePlayer* player = MainLoop::player)
        if (const ScenarioEvent last = player->scenarioMgr.GetPreFormationEvent(player->GetCurrentTime(), IsOnSpecialAppealGorgeous()))
            return SetFormation(*last);
    // Forgets a movement under way, or OnPostUpdate would pull the dancers back onto it.
    way_ = {};
    for (int place = 0; place < idolNum; ++place) {
        const JointBodyHead& model = *Dancer(place).model;
        model.body->place.SetPosition(model.initPos);
        model.body->place.SetRotation({});
    }
}

void VisualManager3d::SetLastRangeAndFormation(const std::vector<CameraCutData>& cuts, double sec) {
    // Searches from the end for the latest cut that has this part and isn't after sec; the cuts
    // must be in order of time. Range and formation may come from different cuts: with a formation
    // at 10, a cut at 14 that has only a range, and sec 15, the range is that of 14 and the
    // formation that of 10.
    const auto last = [&](ScenarioEvent CameraCutData::* part) -> const Ev* {
        for (auto cut = cuts.rbegin(); cut != cuts.rend(); ++cut)
            if (const ScenarioEvent& ev = (*cut).*part; ev && ev->absTime <= sec) return ev.get();
        return nullptr;
    };
    const Ev* range = last(&CameraCutData::range);
    if (range && !IsFree() && screenMode == ScreenMode::Landscape && camCtrl && camCtrl->isMayaCam())
        camCtrl->SetCameraEffectByEvent(range->param, CameraCtrl::evtCam, false);
    if (const Ev* formation = last(&CameraCutData::formation)) SetFormation(*formation);
}

// ---- the special appeal ----

void VisualManager3d::ShowEffect(SceneObject* effect, bool show) {
    if (!effect) return;
    effect->SetActive(show);
    // Showing an effect also starts its particles, so a call for an effect already on show starts
    // them again.
    if (show) UtilTervel::StartChildParticles(*effect);
}

bool VisualManager3d::RequestSpecialAppeal(SpecialAppealType type) {
    // A second request during an appeal succeeds but changes nothing, not even the type.
    if (onAppeal) return true;
    onAppeal = isAppealRequested_ = true;
    appealType = type;
    // Only this type changes the dance, the stage and the cast; for others, just the effects below
    // are shown.
    if (type == SpecialAppealType::Gorgeous) {
        // Tells the next DanceUpdate that the first dancer jumps to another dance, so that her
        // hair and cloth are settled there.
        rePositionReq_ = true;
        // Must come before the events, so that it can't clear what they set on the stage.
        if (stageMgr_) stageMgr_->ClearInterPolateColor();
        for (const ScenarioEvent& ev : MainLoop::player->scenarioMgr.appealInEvts) Execute(*ev);
        SetVisibleIdols2toX(false);
        if (screenMode == ScreenMode::Portrait && camCtrl) camCtrl->changeCameraByScript(1);
    }
    if (effectCameraObj_) effectCameraObj_->SetActive(true);
    ShowEffect(effApLoopObj_, true);
    return true;
}

void VisualManager3d::EndAppeal() {
    if (!onAppeal) return;
    // Must be read before onAppeal is cleared, since the answer depends on it.
    const bool wasGorgeous = IsOnSpecialAppealGorgeous(), isPortrait = screenMode == ScreenMode::Portrait;
    onAppeal = false;
    if (wasGorgeous) {
        rePositionReq_ = true;
        const ScenarioMgr& scenario = MainLoop::player->scenarioMgr;
        // The appeal's events have changed faces and eyes, so the ones prepared for the return are
        // applied. Both lists use the same index, and either may have a gap. In portrait the
        // stored directions of the eyes aren't used: the first dancer looks to the front instead.
        for (size_t k = 0; k < scenario.face_back.size(); ++k) {
            if (scenario.face_back[k]) ShowFace(*scenario.face_back[k]);
            if (scenario.eye_back[k] && !isPortrait) LookBy(*scenario.eye_back[k]);
        }
        if (isPortrait) {
            if (EyeTracking* eyes = EyesOf(Dancer(0))) eyes->SetTarget(EyeTracking::eyedirtype::Front);
            if (camCtrl) camCtrl->SetTateMode(int(MainLoop::instance->param().portraitCameraMode));
        } else {
            SetVisibleIdols2toX(true);
        }
    }
    ShowEffect(effApEndObj_, false);
    if (effectCameraObj_) effectCameraObj_->SetActive(false);
}

// ---- jumps through the song ----

// For each kind of event, the latest one up to the place in the song to which the live has jumped.
struct VisualManager3d::LastEvents {
    std::array<const Ev*, Ev::names.size()> byType{};
    std::array<const Ev*, 5> faces{};                              // one for each dancer
    std::array<const Ev*, size_t(StageTarget::Count)> byTarget{};  // those that control the stage

    // Later events overwrite earlier ones, and the loop stops at the first one after sec, so the
    // list must be in order of time. In a second call for the appeal, its events replace those of
    // the song even if they are older: with a face at 62 in the song and one at 60 in the appeal,
    // a jump to 65 shows the appeal's.
    void Take(const ScenarioMgr& scenario, double sec, bool ofAppeal) {
        for (const ScenarioEvent& ev : scenario.Events()) {
            if (ev->appeal != ofAppeal) continue;
            if (ev->absTime > sec) break;
            if (ev->type >= 0) byType[size_t(ev->type)] = ev.get();
            if (ev->type == Ev::FACE_CHANGE && ev->idol >= 0 && size_t(ev->idol) < faces.size()) faces[size_t(ev->idol)] = ev.get();
            if (ev->type == Ev::STAGE_CONTROL && size_t(ev->target) < byTarget.size()) byTarget[size_t(ev->target)] = ev.get();
        }
    }
};

void VisualManager3d::Seek(double sec, ScenarioMgr& scenarioMgr) {
    // Comes first, because everything below asks whether an appeal is on, and must see the state
    // that holds at the new time.
    if (onAppeal && scenarioMgr.IsAppealOverAt(sec)) {
        EndAppeal();
        if (stageMgr_) stageMgr_->RestEffects();  // the appeal may have started some effects
    }
    LastEvents last;
    last.Take(scenarioMgr, sec, false);
    if (IsOnSpecialAppealGorgeous()) last.Take(scenarioMgr, sec, true);
    const auto replay = [&](Ev::Type type) {
        // Goes the usual way through OnScenarioEvent, so the same conditions hold as in normal
        // play.
        if (last.byType[type]) OnScenarioEvent(*last.byType[type]);
    };

    SeekSticks(last);
    SeekCamera(last);
    replay(Ev::SONG_SWITCH);
    // The replay above reaches only the dancers' faces; the sound must be told of the same event
    // separately.
    if (last.byType[Ev::SONG_SWITCH] && LiveSoundDirector::instance) LiveSoundDirector::instance->OnScenarioEvent(*last.byType[Ev::SONG_SWITCH]);
    replay(Ev::LAG_CHANGE);
    SetLastRangeAndFormation(scenarioMgr.cameraCutNo, sec);
    // After the song's own cuts, so that the appeal's range and formation win.
    if (IsOnSpecialAppealGorgeous()) SetLastRangeAndFormation(scenarioMgr.cameraCutNoAP, sec);
    const double songStart = LiveSoundDirector::instance ? LiveSoundDirector::instance->SongStart() : 0;
    // Counts from the jump or from the start of the song, whichever is later. With a song that
    // starts at 2, a jump to 30 gives 30.1, and a jump to 0 gives 2.1.
    CamLookAt::steadyFrom = std::max({sec, 0.0, songStart}) + MusicStart;
    // Needs the lag and the formation set above: it computes the dancers' time from the one and
    // settles the first dancer's hair at the other.
    DanceUpdate();
    replay(Ev::LIP_CHANGE);  // one event moves the lips of all dancers who sing
    for (const Ev* ev : last.faces)
        if (ev) ShowFace(*ev);
    SeekStage(last);

    const bool showsAppeal = onAppeal && isAppealRequested_;
    if (effectCameraObj_) effectCameraObj_->SetActive(showsAppeal);
    const auto* pose = scenarioMgr.sobj ? scenarioMgr.sobj->ap_pose.get() : nullptr;  // from this event on, the loop effect is off
    // Matches what APPEAL_POSE does in normal play. With the pose at 64, a jump to 63 shows the
    // loop effect and a jump to 64 doesn't.
    ShowEffect(effApLoopObj_, showsAppeal && !(pose && sec >= pose->absTime));
    if (CamLookAt::inst) CamLookAt::inst->lastCamCut = -1;
}

void VisualManager3d::SeekSticks(const LastEvents& last) {
    // These three set different things, so the latest event of each type is needed.
    for (const Ev::Type type : {Ev::CLIGHT_NUM100, Ev::CLIGHT_UO_RATIO, Ev::CLIGHT_NUM_RATIO})
        if (last.byType[type]) OnScenarioEvent(*last.byType[type]);
    const Ev* palette = nullptr;  // the latest event of the three types that set colours
    // The colour types overwrite one another, so only the latest may be replayed; going through
    // all in a fixed order could let an old one win. With COLOR at 10, RGB at 25 and COLORS at 18,
    // RGB is taken. At equal times the type further back in this list wins.
    for (const Ev::Type type : {Ev::CLIGHT_COLOR, Ev::CLIGHT_RGB, Ev::CLIGHT_COLORS})
        if (const Ev* told = last.byType[type]; told && (!palette || told->absTime >= palette->absTime)) palette = told;
    if (palette) OnScenarioEvent(*palette);
}

// Calls camCtrl directly and not through Execute, so the conditions differ: in the free mode the
// last CAMERA_CHANGE is applied here, though Execute ignores it. During an appeal it is left out,
// so that the appeal keeps its camera.
void VisualManager3d::SeekCamera(const LastEvents& last) {
    if (!camCtrl) return;
    if (const Ev* change = last.byType[Ev::CAMERA_CHANGE]; change && !onAppeal) camCtrl->changeCameraByScript(change->param);
    if (const Ev* up = last.byType[Ev::UP_CAMERA_SET]; up && !IsFree()) camCtrl->changeCameraParamByScript(*up);
}

void VisualManager3d::SeekStage(const LastEvents& last) {
    if (!stageMgr_) return;
    // Old colour changes are dropped first; then the latest event for each listed target is
    // applied, in this fixed order. Targets missing from the list aren't restored by a jump.
    stageMgr_->ClearInterPolateColor();
    using enum StageTarget;
    for (const StageTarget target : {GLOBAL_COLOR, IDOL_LIGHT0, IDOL_LIGHT1, IDOL_LIGHT2, IDOL_LIGHT3, IDOL_LIGHT4, LT_SPOT_01, LT_SPOT_02,
                                     LT_SPOT_03, LT_SEARCH, LT_GOBO, LTMAP_FLOOR, LTMAP_CENTER, EFF_LAZER, EFF_SAVON, LED_SCREEN})
        if (const Ev* ev = last.byTarget[size_t(target)]) stageMgr_->StageTargetControl(*ev, target == LTMAP_FLOOR);
}

// Treats the end of a pause as a jump to the same place, which sets events and dancers right again
// and also moves CamLookAt::steadyFrom to shortly after the music goes on.
void VisualManager3d::Resume() {
    const CameraCtrl::Histories histories = camCtrl ? camCtrl->histories : CameraCtrl::Histories();
    Seek(MainLoop::player->GetCurrentHighPrecisionTime(), MainLoop::player->scenarioMgr);
    if (camCtrl) camCtrl->histories = histories;  // Seek clears them, but nothing has moved, so the camera mustn't jump
}

void VisualManager3d::Reset() {
    // Before the positions, so that the formation looked up next is that of the song and not of
    // the appeal.
    EndAppeal();
    ResetIdolsPosition();
    if (!mayaCameraAnim_) return;
    // A trigger still waiting could take the camera out of Idle again.
    mayaCameraAnim_->ClearTrigger("Start");
    mayaCameraAnim_->Play("Idle");
}

// ---- dance and music ----

void VisualManager3d::DanceInitialize() {
    idolAppendices_.assign(size_t(idolNum), {});
    // A state's length can be read only while it is the current one, so it is played and evaluated
    // at once, at normal speed. The second measurement leaves the dancers in the Appeal state;
    // DanceUpdate notices this and brings them back to Normal.
    const auto measure = [](StateController& anim, NameId state) {
        anim.speed = 1;
        anim.Play(state);
        anim.Evaluate();
        return anim.Current().length;
    };
    for (int place = 0; place < idolNum; ++place) {
        StateController& anim = *Dancer(place).anim;
        idolAppendices_[size_t(place)].normalLength = measure(anim, NormalCut);
        idolAppendices_[size_t(place)].appealLength = measure(anim, AppealCut);
    }
}

void VisualManager3d::DanceUpdate() {
    for (int place = 0; place < idolNum; ++place) DanceUpdate(place);
    // Reading the request also clears it, so this happens once for each change. It must follow the
    // loop above, in which the first dancer takes up her new state.
    if (std::exchange(rePositionReq_, false)) {
        // After the first dancer has jumped to another place, her hair and cloth mustn't swing.
        const DanceIdolInfo& first = Dancer(0);
        first.anim->Evaluate();
        if (first.model->calcBone) first.model->calcBone->ExplictUpdate();
        JointBodyHead::RePosition(*first.model);
        ResetIdolRotation(0);
    }
    CamLookAt::CameraAnimUpdate(IsOnSpecialAppealGorgeous(), danceLagMode_ == DanceLagMode::Seek ? lastLag_ : -1);
}

// Compares where the animation is with where the song wants it, counted in passes through the
// state. With a length of 120 seconds and song time 30, the goal is 0.25 passes; an animation at
// 0.251 is 0.12 seconds ahead. Follow turns this drift into a speed, or asks for a jump by
// returning true.
void VisualManager3d::DanceUpdate(int place) {
    const DanceIdolInfo& dancer = Dancer(place);
    StateController* anim = dancer.anim;
    if (!anim || !anim->IsRunning()) return;
    DanceIdolInfoAppendix& timing = idolAppendices_[size_t(place)];
    const SequencePlayer& player = *MainLoop::player;

    const bool isAppealing = place == 0 && IsOnSpecialAppealGorgeous();
    const NameId state = isAppealing ? AppealCut : NormalCut;
    const float length = isAppealing ? timing.appealLength : timing.normalLength;
    double time = player.GetCurrentTime();
    float delay = 0;
    if (isAppealing) {
        // The appeal's dance counts from its own start: if that is at 60, song time 63.5 is 3.5 in
        // the dance.
        if (const auto& start = player.scenarioMgr.sobj->ap_st) time -= start->absTime;
    } else if (lastLag_ > 0 && danceLagMode_ != DanceLagMode::None) {
        // A delayed dancer shows an earlier moment: with a delay of 0.05, at song time 30 she
        // dances as at 29.95.
        delay = dancer.danceDelay;
        time -= delay;
    }
    // Called with 0 too, so that the timing learns when a delay has ended.
    timing.TakeDelay(delay);

    const auto playFrom = [&](double passes, bool showsAtOnce) {
        // The stored speed must be reset along with the animation's, because it is written back at
        // the end of DanceUpdate.
        anim->speed = timing.currentSpeed = 1;
        anim->PlayAtPass(state, passes);
        // Needed where Current() is read afterwards: without it, the checks below would still see
        // the old state.
        if (showsAtOnce) anim->Evaluate();
    };
    double passes = 0;
    // Before the song starts, within a dancer's own delay, or while loading isn't finished, she is
    // held at the first moment of the dance.
    if (time > 0 && MainLoop::instance->IsInitOK()) passes = time / length;
    else playFrom(0, true);
    // This is where an appeal begins or ends for the first dancer: her state no longer fits, so
    // she enters the other one at the right moment instead of at its beginning.
    if (!anim->Current().Is(state)) playFrom(passes, true);

    // Above 0 the animation is ahead of the song, below 0 it is behind.
    const auto drift = float((anim->Current().Passes() - passes) * length);
    if (timing.Follow(drift, FrameTime::Delta(), danceLagMode_)) playFrom(passes, false);
    anim->speed = timing.currentSpeed;
}

void VisualManager3d::ResetIdolRotation(int place) {
    JointBodyHead& model = *Dancer(place).model;
    model.body->place.SetLocalRotation({});
    BoneLib::SwayFileIO::ResetRot(model);
}

// ---- quality ----

void VisualManager3d::SetDetail(int lod) {
    for (int place = 0; place < idolNum; ++place)
        if (auto* drawer = Dancer(place).drawer.Get()) drawer->SetLODLevel(lod);
}

void VisualManager3d::SetMeshesMerged(bool merged) {
    for (int place = 0; place < idolNum; ++place)
        if (auto* drawer = Dancer(place).drawer.Get()) {
            merged ? drawer->OptimizeHead() : drawer->DeOptimizeHead();
            merged ? drawer->OptimizeBody() : drawer->DeOptimizeBody();
        }
}

void VisualManager3d::SetMotionsCloned(bool cloned) {
    const auto manager = CharacterManager::Instance();
    // Old registrations go first, so that repeated calls don't add up; with cloned false, nothing
    // more happens. The first dancer is the source of the motion and the others are its targets.
    manager->DeRegisterMotionClone();
    for (int place = 0; cloned && place < idolNum; ++place) {
        SceneObject* body = Dancer(place).model->body;
        place == 0 ? manager->RegisterMotionCloneSource(body) : manager->RegisterMotionCloneTarget(body);
    }
}

}  // namespace Ovra::Live
