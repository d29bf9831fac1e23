/*
 * Turns the events of a song into changes of lamps, moving parts, dancers' lights, the screen and
 * particles. Init gathers the parts, gives the lamps their own material copies and puts the
 * effects at rest, so it has to run before events arrive. StageTargetControl then switches parts
 * at once and stores colour changes as fades in ipColor_, which UpdateColor carries out frame by
 * frame through Apply. SetColor takes the direct way and stores no fade. LampsOf links event
 * targets to lamp groups for these paths.
 */
#include "live/stage/StageMgr.h"

#include <algorithm>

#include "chara/model/CharacterDrawer.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/JointBodyHead.h"
#include "engine/core/Scenes.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Particles.h"
#include "engine/motion/StateController.h"
#include "frame/data/PerformanceController.h"
#include "live/core/LiveParams.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/EventScenarioData.h"
#include "live/direction/VisualManager3d.h"
#include "live/stage/DofLx.h"
#include "live/stage/LEDScreen.h"
#include "live/stage/SpotCtrl.h"

DESCRIBE(Ovra::Live::StageMgr, FIELDS(flareMag, BloomThres))

namespace Ovra::Live {

namespace {

using Ev = EventScenarioData;
using enum StageTarget;

constexpr Color Black{0, 0, 0}, Grey{0.5f, 0.5f, 0.5f};

// The index is the trigger number of an event. An empty name marks a number without a state.
constexpr std::string_view lt_search_state_names[] = {
    "", "Base Layer.lt_search_stop", "Base Layer.lt_search_x", "Base Layer.lt_search_y", "Base Layer.lt_search_rot",
};
constexpr std::string_view lt_gobo_state_names[] = {
    "", "Base Layer.lt_gobo_stop", "Base Layer.lt_gobo_x", "Base Layer.lt_gobo_y", "Base Layer.lt_gobo_rot",
};
constexpr std::string_view lt_floor_state_names[] = {"", "Base Layer.ltmap_floor_rot", "Base Layer.ltmap_floor_stop"};
// Here 0 is a real state, so StageTargetControl passes useZero for these parts.
constexpr std::string_view stage_obj_state_names[] = {"Base Layer.normal", "Base Layer.fever"};

const NameId id_Irogae("_Irogae");
constexpr int OpaqueQueue = 2500;  // the highest queue of opaque materials

// Returns null if `target` isn't the light of a dancer in this live.
const DanceIdolInfo* Dancer(StageTarget target) {
    // Place 0 gets through even without a VisualManager3d or when it counts no dancers, because of
    // max(count, 1); the size of the idols list still limits it.
    const int place = int(target) - int(IDOL_LIGHT0);
    const int count = VisualManager3d::instance ? VisualManager3d::instance->idolNum : 0;
    const auto settings = LiveSettings::inst;
    if (!settings || place < 0 || place >= std::max(count, 1) || size_t(place) >= settings->live.idols.size()) return nullptr;
    return settings->live.idols[size_t(place)].get();
}
ModelLib::CharacterDrawer* DrawerOf(StageTarget target) {
    const DanceIdolInfo* dancer = Dancer(target);
    return dancer ? dancer->drawer.Get() : nullptr;
}
bool IsIdolLight(StageTarget target) { return target >= IDOL_LIGHT0 && target <= IDOL_LIGHT4; }

// Each new particle takes one of the four colours.
ParticleColors GetGradient(const std::array<Color, 4>& cols) {
    ParticleColors colors;
    colors.steps.assign(cols.begin(), cols.end());
    colors.ends = {0.25f, 0.5f, 0.75f, 1};
    return colors;
}

void Play(LiveSE sound) {
    if (LiveSoundDirector::instance) LiveSoundDirector::instance->PlaySE(sound);
}

template <class F>
void Each(const StageMgr::Effects& effects, F&& change) {
    for (const Ref<Particles>& particles : effects)
        if (particles) change(*particles);
}

// Some quality profiles hide "Ts_Controll". Hidden effects make no sound.
bool IsAnySeen(const StageMgr::Effects& effects) {
    return std::ranges::any_of(effects, [](const Ref<Particles>& particles) { return particles && particles->Host()->IsActiveInTree(); });
}

// The initialiser registers the handler once, at program start. The handler looks up stageMgr when
// it is called, so it serves whichever stage is current, and a change that comes without a stage
// isn't kept.
const bool followsProfiles = [] {
    PerformanceController::onParticleEffectEnable.Add([](bool on) {
        if (StageMgr::stageMgr) StageMgr::stageMgr->particleOFF = !on;
    });
    return true;
}();

}  // namespace

// ---- parts that move ----

anim_set::anim_set(StateController* anim0, std::span<const std::string_view> state_names, std::span<const std::string_view> triggerNames)
    : anim(anim0) {
    // A part without a controller keeps empty lists, and the setters below do nothing with it.
    if (!anim) return;
    trig_id.resize(state_names.size());
    state_name_hash.resize(state_names.size());
    for (size_t i = 0; i < state_names.size(); ++i) {
        // A number without a state keeps default ids. For the others, triggerNames must have an
        // entry at the same index.
        if (state_names[i].empty()) continue;
        state_name_hash[i] = NameId(state_names[i]);
        trig_id[i] = NameId(triggerNames[i]);
        anim->ClearTrigger(trig_id[i]);
    }
}

void anim_set::SetAnimState(int trig) const {
    if (anim && trig >= 0 && size_t(trig) < state_name_hash.size()) anim->Play(state_name_hash[size_t(trig)]);
}

void anim_set::SetTrigger(int trig) const {
    // A part that has already entered the wanted state gets no trigger, so a repeated event
    // changes nothing.
    if (!anim || trig < 0 || size_t(trig) >= trig_id.size() || anim->Entered().Is(state_name_hash[size_t(trig)])) return;
    anim->SetTrigger(trig_id[size_t(trig)]);
}

// Number 0 means no change for the search and gobo lights but the normal state for set pieces;
// useZero tells which. Negative numbers are dropped in SetTrigger.
void StageMgr::TrigAnimation(const Movers& anims, int trig, bool useZero) {
    if (trig > 0 || useZero)
        for (const anim_set& set : anims) set.SetTrigger(trig);
}

void StageMgr::SetAnimStateEach(const Movers& anims, int trig) {
    if (trig > 0)
        for (const anim_set& set : anims) set.SetAnimState(trig);
}

void StageMgr::SetAnimationSpeed(const Movers& anims, float speed) {
    for (const anim_set& set : anims)
        if (set.anim) set.anim->speed = speed;
}

void StageMgr::SetAnimationSpeedAllByTempo(double tempo) {
    // A tempo of 120 gives speed 2, so a clip of one second lasts half a second.
    for (const Movers* movers : {&searchMovers_, &goboMovers_, &pieces_}) SetAnimationSpeed(*movers, float(tempo / 60));
}

// ---- finding the parts ----

void StageMgr::OnWake() { stageMgr = this; }

void StageMgr::OnDestroyed() {
    // Another stage may have woken before this one is destroyed, and its entry must stay.
    if (stageMgr == this) stageMgr = nullptr;
}

SceneObject* StageMgr::ctrlObj() {
    if (!ctrlObj_) ctrlObj_ = Scenes::FindObject("/Ts_Controll");
    return ctrlObj_;
}

// Walks the tree below trans and gives matching shapes a copy of their first material. Below a
// matching shape the walk goes no deeper, but an object that matches by name and has no MeshShape
// is searched further.
void StageMgr::SearchAndSetMaterialRecursive(SceneObject& trans, std::string_view objName, Copies& copies) {
    for (SceneObject* child : trans.Children()) {
        MeshShape* shape = child->Name().find(objName) != std::string::npos ? child->Get<MeshShape>() : nullptr;
        if (!shape) {
            SearchAndSetMaterialRecursive(*child, objName, copies);
            continue;
        }
        if (!shape->FirstMaterial()) continue;
        const Asset<Material> source = shape->Materials()[0];
        // Shapes that share an original share its copy too, so one colour change reaches them
        // together.
        auto known = std::ranges::find(copies, source, &Copies::value_type::first);
        if (known == copies.end()) {
            Asset<Material> copy = source->Copy();
            copy->SetName(source->Name() + "(StageMgr:" + std::to_string(nMat_++) + ")");
            if (copy->Queue() > OpaqueQueue && copy->Has(id_Irogae)) copy->SetInt(id_Irogae, 0);  // the global colour doesn't apply to it
            GlobalColorCtrl::setRenderQueue(objName, *copy);
            copies.push_back({source, {shape, copy}});
            // The iterator is taken anew, since push_back may move the elements.
            known = copies.end() - 1;
        }
        shape->SetMaterial(known->second.mat);
    }
}

// The list of copies is shared by the keys of one group but not between groups, so two spots with
// the same original still get separate copies and can be coloured apart. A missing group gives an
// empty list.
StageMgr::Lamps StageMgr::MakeLocalMaterialSet(std::string_view group, std::initializer_list<std::string_view> keys) {
    Lamps lamps;
    SceneObject* top = ctrlObj() ? ctrlObj()->Find(group) : nullptr;
    if (!top) return lamps;
    Copies copies;
    for (const std::string_view key : keys) SearchAndSetMaterialRecursive(*top, key, copies);
    for (auto& [source, lamp] : copies) lamps.push_back(std::move(lamp));
    return lamps;
}

StageMgr::Movers StageMgr::TakeMovers(std::string_view group, std::span<const std::string_view> states, std::span<const std::string_view> triggers) {
    Movers movers;
    // Takes direct children alone. One without a StateController stays in the list with an empty
    // anim, which the setters skip.
    if (SceneObject* top = ctrlObj() ? ctrlObj()->Find(group) : nullptr)
        for (SceneObject* child : top->Children()) movers.emplace_back(child->Get<StateController>(), states, triggers);
    return movers;
}

StageMgr::Effects StageMgr::GetChildrenParticleSystem(std::string_view group) {
    Effects effects;
    if (!ctrlObj()) return effects;
    SceneObject* top = ctrlObj()->Find(group);
    if (!top) top = ctrlObj()->Find(std::string(group) + "_01");
    // Inactive effects are passed over, so this must run before RestEffects, which deactivates the
    // cannon and burst objects.
    if (top)
        for (Particles* particles : top->GetAllBelow<Particles>(Search::ActiveOnly)) effects.emplace_back(particles);
    return effects;
}

// Needs a VisualManager3d, which Init checks. A dancer without a pool gets an empty entry, so that
// the index stays the dancer's place.
void StageMgr::CollectIdolPools() {
    ltIdolRends_.clear();
    for (int place = 0; place < VisualManager3d::instance->idolNum; ++place) {
        const DanceIdolInfo* dancer = Dancer(StageTarget(int(IDOL_LIGHT0) + place));
        const auto& model = dancer ? dancer->model : nullptr;
        SceneObject* pool = model && model->body ? model->body->Find("MODEL_00/BODY_SCALE/ltmap_chara(Clone)") : nullptr;
        ltIdolRends_.emplace_back(pool ? pool->Get<Shape>() : nullptr);
    }
}

void StageMgr::Init() {
    const auto gcol = GlobalColorCtrl::gcol;
    ledScreenMat_ = gcol ? gcol->LED_Screen_mat : nullptr;
    SceneObject* const objects[] = {ctrlObj(), stageObj()};
    if (LEDScreen::ledScreen) LEDScreen::ledScreen->start(objects);

    const std::initializer_list<std::string_view> lamp{"lt_glow_beam", "lt_glow_center"};
    for (size_t i = 0; i < spots_.size(); ++i) spots_[i] = MakeLocalMaterialSet("lt_spot_0" + std::to_string(i + 1), lamp);
    center_ = MakeLocalMaterialSet("ltmap_center", {"ltmap_center"});
    floor_ = MakeLocalMaterialSet("ltmap_floor", {"ltmap_floor"});
    floorMovers_ = TakeMovers("ltmap_floor", lt_floor_state_names, Ev::TrigerNamesLTM);
    search_ = MakeLocalMaterialSet("lt_search", lamp);
    searchMovers_ = TakeMovers("lt_search", lt_search_state_names, Ev::TrigerNames);
    gobo_ = MakeLocalMaterialSet("lt_gobo", {"lt_glow_gobo", "lt_glow_center"});
    goboMovers_ = TakeMovers("lt_gobo", lt_gobo_state_names, Ev::TrigerNames);
    pfall_ = GetChildrenParticleSystem("eff_pfall");
    laser_ = GetChildrenParticleSystem("eff_lazer");
    cannon_ = GetChildrenParticleSystem("eff_canon");
    burst_ = GetChildrenParticleSystem("eff_burst");
    savon_ = GetChildrenParticleSystem("eff_savon");
    pieces_ = TakeMovers("stage_obj", stage_obj_state_names, Ev::TrigerNamesACT);

    if (LiveSettings::inst) {
        if (VisualManager3d::instance) CollectIdolPools();
        DarkenLights();
    }
    DofLx::SetFlareMag(flareMag);
    DofLx::SetBloomThreshold(BloomThres);
    RestEffects();
    // The order matters, as SpotCtrl treats the first object as the stage. This step comes last
    // because SpotCtrl keeps references to the materials it finds, and by now the lamps have their
    // copies.
    SceneObject* const beams[] = {stageObj(), ctrlObj()};
    if (SpotCtrl::spotCtrl) SpotCtrl::spotCtrl->start(beams);
}

void StageMgr::DarkenLights() {
    // LampsOf has a list for each of these targets, so the result isn't checked; a target added
    // here needs a case there.
    for (const StageTarget target : {LT_SPOT_01, LT_SPOT_02, LT_SPOT_03, LT_SEARCH, LT_GOBO, LTMAP_FLOOR, LTMAP_CENTER})
        SetMaterials(*LampsOf(target), Black);
    if (ledScreenMat_) ledScreenMat_->SetMainColor(Black);
    if (const auto gcol = GlobalColorCtrl::gcol) gcol->SetLumethColor(Black), gcol->ApplyColor();
    for (int target = int(IDOL_LIGHT0); target <= int(IDOL_LIGHT4); ++target)
        if (auto* drawer = DrawerOf(StageTarget(target))) {
            drawer->SetRimLightColor(Black);
            drawer->SetIdolColor(true, Black);
            drawer->SetSpotlightColor(Black);
        }
}

void StageMgr::RestEffects() {
    for (const Effects* effects : {&pfall_, &laser_, &savon_})
        Each(*effects, [](Particles& particles) {
            // Emission goes off first, so that the effect doesn't start again when its object is
            // switched back on.
            particles.emits = false;
            particles.Host()->SetActive(false);  // removes the particles that are in the air
            particles.Host()->SetActive(true);
        });
    // These stay inactive until ControlEffect activates them; for them the object is the switch,
    // not emits.
    for (const Effects* effects : {&cannon_, &burst_}) Each(*effects, [](Particles& particles) { particles.Host()->SetActive(false); });
}

// ---- events of the direction ----

const StageMgr::Lamps* StageMgr::LampsOf(StageTarget target) const {
    // Null says that the target isn't a lamp group, and callers then try other kinds. A group that
    // wasn't found in the scene still gives a list, though an empty one.
    switch (target) {
        case LT_SPOT_01: return &spots_[0];
        case LT_SPOT_02: return &spots_[1];
        case LT_SPOT_03: return &spots_[2];
        case LT_SEARCH: return &search_;
        case LT_GOBO: return &gobo_;
        case LTMAP_FLOOR: return &floor_;
        case LTMAP_CENTER: return &center_;
        default: return nullptr;
    }
}

void StageMgr::SetMaterials(const Lamps& renmats, const Color& col) {
    // The brightest channel must reach 1/255: 0.004 gives 1.02 and counts as lit, 0.003 gives
    // 0.765 and counts as dark. Alpha plays no part.
    const bool isLit = std::max({col.r, col.g, col.b}) * 255 >= 1;
    for (const RenMat& lamp : renmats) {
        lamp.mat->SetMainColor(col);
        if (lamp.ren && lamp.ren->IsEnabled() != isLit) lamp.ren->SetEnabled(isLit);
    }
}

void StageMgr::SetMaterialsTexture(const Lamps& renmats, const Asset<Texture>& tex) {
    for (const RenMat& lamp : renmats) lamp.mat->SetMainTexture(tex);
}

void StageMgr::SetInterpolateMaterials(const EventScenarioData& ev, const Color& curCol, const Color& newCol, bool ext) {
    // The end is worked out from the event's own time, not the present, so a fade that is handled
    // late doesn't end later.
    const auto end = float(ev.absTime + MainLoop::player->noteMgr.DurationToSec(ev.absTime, int(ev.duration)));
    // The flag ext marks the second colour of a target: a dancer's rim light or the screen's
    // vj_color.
    ipColor_.emplace_back(float(ev.absTime), end, ev.target, curCol, newCol, ext);
}

void StageMgr::SetColor(const EventScenarioData& ev) {
    if (const Lamps* lamps = LampsOf(ev.target)) return SetMaterials(*lamps, ev.col);
    if (ev.target == LED_SCREEN && ledScreenMat_) ledScreenMat_->SetMainColor(ev.col);
    if (const auto gcol = GlobalColorCtrl::gcol; ev.target == GLOBAL_COLOR && gcol) gcol->SetLumethColor(ev.col), gcol->ApplyColor();
    auto* drawer = IsIdolLight(ev.target) ? DrawerOf(ev.target) : nullptr;
    if (!drawer) return;
    // Unless on is 1, the dancer's own colours stay as they are; the rim light is set either way.
    if (ev.on == 1) drawer->SetIdolColor(ev.col), drawer->SetSpotlightColor(ev.col);
    drawer->SetRimLight(ev.on2 == 1, ev.col2);
}

void StageMgr::LightIdol(const EventScenarioData& ev, const Color& col, const Color& col2) {
    if (!Dancer(ev.target)) return;
    const size_t place = size_t(ev.target) - size_t(IDOL_LIGHT0);
    auto* drawer = DrawerOf(ev.target);
    // Fades begin just for the lights that the event switches on. The pool and the rim light are
    // switched at once, and the pool even when the dancer has no drawer.
    if (ev.on == 1 && drawer) SetInterpolateMaterials(ev, drawer->GetSpotlightColor(), col);
    if (place < ltIdolRends_.size() && ltIdolRends_[place]) ltIdolRends_[place]->SetEnabled(ev.on == 1);
    if (!drawer) return;
    if (ev.on2 == 1) SetInterpolateMaterials(ev, drawer->GetRimLight().color, col2, true);
    drawer->SetRimLightEnable(ev.on2 == 1);
}

void StageMgr::ControlScreen(const EventScenarioData& ev, const Color& col) {
    if (!ledScreenMat_) return;
    // An event that turns the screen off still fades it, to black, and leaves the texture in
    // place.
    SetInterpolateMaterials(ev, ledScreenMat_->MainColor(), col);
    const auto screen = LEDScreen::ledScreen;
    if (ev.vjparam && screen) SetInterpolateMaterials(ev, screen->vj_color, ev.vjparam->color, true);
    if (ev.on != 1) return;
    if (ev.tex) ledScreenMat_->SetMainTexture(ev.tex);
    // The time since the event lets a late start join in at the right point: an event at 10 s that
    // is handled at 12.5 s passes 2.5.
    if (ev.vjparam && screen) screen->SetVJParam(*ev.vjparam, ev.tex, float(MainLoop::player->GetCurrentTime() - ev.absTime));
}

void StageMgr::StageTargetControl(const EventScenarioData& ev, bool onSeek) {
    const bool isIdol = IsIdolLight(ev.target);
    const Color col = ev.on == 0 ? Black : ev.col, col2 = (isIdol ? ev.on2 : ev.on) == 0 ? Black : ev.col2;
    if (isIdol) return LightIdol(ev, col, col2);
    // The lamps of a group are coloured together, so the colour of the first one serves as the
    // start for the group.
    if (const Lamps* lamps = LampsOf(ev.target); lamps && !lamps->empty()) SetInterpolateMaterials(ev, lamps->front().mat->MainColor(), col);
    switch (ev.target) {
        case GLOBAL_COLOR:
            // When switched off, the global colour fades to Grey, not to Black as the lamps do.
            if (GlobalColorCtrl::gcol) SetInterpolateMaterials(ev, GlobalColorCtrl::gcol->GetLumethColor(), ev.on == 0 ? Grey : ev.col);
            return;
        case LIGHT_BLOOM:
            if (GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->ApplyColor();
            return;
        case LT_SEARCH: return TrigAnimation(searchMovers_, ev.trig, false);
        case LT_GOBO: return TrigAnimation(goboMovers_, ev.trig, false);
        case LTMAP_FLOOR:
            if (ev.on == 1) SetMaterialsTexture(floor_, ev.tex);
            // On a seek the floor gets its fade and texture, but speed and state stay as they are.
            if (onSeek) return;
            SetAnimationSpeed(floorMovers_, ev.speed);
            return SetAnimStateEach(floorMovers_, ev.trig);
        case LED_SCREEN: return ControlScreen(ev, col);
        case ACT_OBJ: return TrigAnimation(pieces_, ev.trig, true);
        // The spots and ltmap_center come here too; their fade is stored above, and ControlEffect
        // does nothing for them.
        default:
            if (!particleOFF) ControlEffect(ev);
            return;
    }
}

void StageMgr::ControlEffect(const EventScenarioData& ev) {
    const bool on = ev.on == 1, hasColors = on && ev.cols;
    switch (ev.target) {
        case EFF_PFALL:
            return Each(pfall_, [&](Particles& particles) {
                // An event without colours leaves those of an earlier one in place.
                if (hasColors) particles.startColor = GetGradient(*ev.cols);
                particles.emits = on;
            });
        case EFF_LAZER:
            return Each(laser_, [&](Particles& particles) {
                if (on) particles.startColor = ev.col;
                particles.emits = on;
            });
        case EFF_SAVON: return Each(savon_, [&](Particles& particles) { particles.emits = on; });
        case EFF_CANON:
            Each(cannon_, [&](Particles& particles) {
                if (hasColors) particles.startColor = GetGradient(*ev.cols);
                particles.Host()->SetActive(on);
            });
            // This must follow the loop: IsAnySeen asks whether the objects are active, and the
            // loop is what activates them.
            if (hasColors && IsAnySeen(cannon_)) Play(LiveSE::Cannon);
            return;
        case EFF_BRUST:
            Each(burst_, [&](Particles& particles) { particles.Host()->SetActive(on); });
            if (on && IsAnySeen(burst_)) Play(LiveSE::FGus);
            return;
        default: return;
    }
}

// ---- every frame ----

void StageMgr::Apply(const InterpolateColor& fade, float now) {
    const Color rgb = fade.GetColorRGB(now), rgba = fade.GetColorRGBA(now);
    if (const Lamps* lamps = LampsOf(fade.target)) return SetMaterials(*lamps, rgb);
    if (fade.target == LED_SCREEN) {
        if (!fade.ext && ledScreenMat_) ledScreenMat_->SetMainColor(rgb);
        if (fade.ext && LEDScreen::ledScreen) LEDScreen::ledScreen->vj_color = rgba;
        return;
    }
    if (fade.target == GLOBAL_COLOR) {
        if (const auto gcol = GlobalColorCtrl::gcol) gcol->SetLumethColor(rgb), gcol->ApplyColor();
        return;
    }
    auto* drawer = DrawerOf(fade.target);
    if (!drawer) return;
    if (fade.ext) return drawer->SetRimLightColor(rgb);
    drawer->SetIdolColor(rgb);
    drawer->SetSpotlightColor(rgba);
    const size_t place = size_t(fade.target) - size_t(IDOL_LIGHT0);
    // An alpha of 0 also switches off the dancer's pool. A drawer was found, so the target is an
    // idol light and place can't wrap round.
    if (rgba.a == 0 && place < ltIdolRends_.size() && ltIdolRends_[place]) ltIdolRends_[place]->SetEnabled(false);
}

void StageMgr::UpdateColor() {
    if (ipColor_.empty()) return;
    const auto now = float(MainLoop::player->GetCurrentTime());
    // Goes backwards, so that erasing a fade doesn't shift those still to come. A fade is applied
    // before it is removed: with an end at 12 s, a frame at 12.02 s still sets its colour.
    for (size_t i = ipColor_.size(); i-- > 0;) {
        Apply(ipColor_[i], now);
        if (now > ipColor_[i].endTime) ipColor_.erase(ipColor_.begin() + std::ptrdiff_t(i));
    }
}

}  // namespace Ovra::Live
