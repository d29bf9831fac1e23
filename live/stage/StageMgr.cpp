#include "live/stage/StageMgr.h"

#include <algorithm>

#include "chara/model/CharacterDrawer.h"
#include "chara/model/JointBodyHead.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Particles.h"
#include "engine/motion/StateController.h"
#include "live/core/LiveParams.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/stage/GlobalColorCtrl.h"

DESCRIBE(Ovra::Live::StageMgr, FIELDS(particleOFF))

namespace Ovra::Live {

namespace {

using Ev = EventScenarioData;
constexpr Color Black{0, 0, 0, 1}, Grey{0.5f, 0.5f, 0.5f, 1};
constexpr size_t UsualFades = 64;

constexpr std::string_view SearchStates[] = {"", "lt_search_stop", "lt_search_x", "lt_search_y", "lt_search_rot"};
constexpr std::string_view GoboStates[] = {"", "lt_gobo_stop", "lt_gobo_x", "lt_gobo_y", "lt_gobo_rot"};
constexpr std::string_view FloorStates[] = {"", "ltmap_floor_rot", "ltmap_floor_stop"};
constexpr std::string_view PieceStates[] = {"normal", "fever"};

// By place; none beyond the dancers that there are.
DanceIdolInfo* Dancer(int place) {
    const auto settings = LiveSettings::inst;
    if (!settings || place < 0 || place >= settings->live.Get_IdolCount()) return nullptr;
    return settings->live.idols[size_t(place)].get();
}
ModelLib::CharacterDrawer* DrawerOf(StageTarget target) {
    const DanceIdolInfo* dancer = Dancer(int(target) - int(StageTarget::IDOL_LIGHT0));
    return dancer ? dancer->drawer.Get() : nullptr;
}

Color Mixed(const InterpolateColor& fade, float now) {
    const float length = fade.endTime - fade.startTime;
    if (length == 0) return fade.endColor;
    const float t = std::min((now - fade.startTime) / length, 1.0f);
    return fade.startColor * (1 - t) + fade.endColor * t;
}

ParticleColors Gradient(const std::array<Color, 4>& cols) {
    ParticleColors colors;
    colors.steps.assign(cols.begin(), cols.end());
    return colors;
}

}  // namespace

anim_set::anim_set(StateController* anim0, std::span<const std::string_view> states, std::span<const std::string_view> triggers) : anim(anim0) {
    for (size_t i = 0; i < states.size(); ++i) {
        state_name.push_back(states[i].empty() ? NameId() : NameId(states[i]));
        trig_id.push_back(states[i].empty() ? NameId() : NameId(triggers[i]));
    }
}

void anim_set::SetAnimState(int trig) const {
    if (anim && size_t(trig) < state_name.size()) anim->Play(state_name[size_t(trig)]);
}

void anim_set::SetTrigger(int trig) const {
    if (anim && size_t(trig) < trig_id.size() && trig_id[size_t(trig)] && !anim->Current().Is(state_name[size_t(trig)])) anim->SetTrigger(trig_id[size_t(trig)]);
}

Color InterpolateColor::GetColorRGBA(float curTime) const { return Mixed(*this, curTime); }
Color InterpolateColor::GetColorRGB(float curTime) const {
    Color color = Mixed(*this, curTime);
    if (endTime != startTime) color.a = 1;
    return color;
}

// ---- what there is ----

void StageMgr::OnWake() {
    stageMgr = this;
    IPColor.reserve(UsualFades);
}

void StageMgr::OnDestroyed() {
    if (stageMgr == this) stageMgr = nullptr;
}

SceneObject* StageMgr::ctrlObj() {
    if (!ctrlObj_) ctrlObj_ = Scenes::FindObject("/Ts_Controll");
    return ctrlObj_;
}

StageMgr::Lamps StageMgr::TakeMaterials(std::string_view group, std::initializer_list<std::string_view> names) {
    Lamps lamps;
    SceneObject* top = ctrlObj() ? ctrlObj()->Find(group) : nullptr;
    if (!top) return lamps;
    std::vector<Material*> shared;  // by the copies' order
    for (MeshShape* shape : top->GetAllBelow<MeshShape>()) {
        const bool isLamp = std::ranges::any_of(names, [&](std::string_view name) { return shape->Host()->Name().find(name) != std::string::npos; });
        Material* material = shape->FirstMaterial();
        if (!isLamp || !material) continue;
        auto known = std::ranges::find(shared, material);
        if (known == shared.end()) {
            shared.push_back(material);
            lamps.push_back({shape, material->Copy()});
            known = shared.end() - 1;
        }
        shape->SetMaterials({lamps[size_t(known - shared.begin())].mat});
    }
    return lamps;
}

StageMgr::Movers StageMgr::TakeMovers(std::string_view group, std::span<const std::string_view> states, std::span<const std::string_view> triggers) {
    Movers movers;
    if (SceneObject* top = ctrlObj() ? ctrlObj()->Find(group) : nullptr)
        for (SceneObject* child : top->Children()) movers.emplace_back(child->Get<StateController>(), states, triggers);
    return movers;
}

std::vector<Ref<Particles>> StageMgr::TakeParticles(std::string_view group) {
    SceneObject* top = ctrlObj() ? ctrlObj()->Find(group) : nullptr;
    if (!top && ctrlObj()) top = ctrlObj()->Find(std::string(group) + "_01");
    std::vector<Ref<Particles>> found;
    if (top)
        for (Particles* particles : top->GetAllBelow<Particles>(Search::ActiveOnly)) found.push_back(particles);
    return found;
}

void StageMgr::Init() {
    for (size_t i = 0; i < spots.size(); ++i) spots[i] = TakeMaterials("lt_spot_0" + std::to_string(i + 1), {"lt_glow_beam", "lt_glow_center"});
    centre = TakeMaterials("ltmap_center", {"ltmap_center"});
    floor = TakeMaterials("ltmap_floor", {"ltmap_floor"});
    search = TakeMaterials("lt_search", {"lt_glow_beam", "lt_glow_center"});
    gobo = TakeMaterials("lt_gobo", {"lt_glow_gobo", "lt_glow_center"});
    searchMovers = TakeMovers("lt_search", SearchStates, Ev::TrigerNames);
    goboMovers = TakeMovers("lt_gobo", GoboStates, Ev::TrigerNames);
    floorMovers = TakeMovers("ltmap_floor", FloorStates, Ev::TrigerNamesLTM);
    pieces = TakeMovers("stage_obj", PieceStates, Ev::TrigerNamesACT);
    screen.clear();
    for (MeshShape* shape : Host()->GetAllBelow<MeshShape>())
        if (shape->Host()->Name().find("LED_Screen") != std::string::npos && shape->FirstMaterial()) screen.push_back({shape, Asset<Material>(shape->OwnMaterial())});
    pfall = TakeParticles("eff_pfall"), lazer = TakeParticles("eff_lazer"), canon = TakeParticles("eff_canon");
    burst = TakeParticles("eff_burst"), savon = TakeParticles("eff_savon");
    idolPools.clear();
    for (int place = 0; Dancer(place); ++place) {
        const auto& model = Dancer(place)->model;
        SceneObject* pool = model && model->body ? model->body->Find("MODEL_00/BODY_SCALE/ltmap_chara(Clone)") : nullptr;
        idolPools.push_back(pool ? pool->Get<Shape>() : nullptr);
    }
    Darken();
}

void StageMgr::Darken() {
    for (const auto* list : {&pfall, &lazer, &savon})
        for (const Ref<Particles>& particles : *list) particles->emits = false, particles->Clear();
    for (const auto* list : {&canon, &burst})
        for (const Ref<Particles>& particles : *list) particles->Host()->SetActive(false);
    if (!LiveSettings::inst) return;
    for (const Lamps* lamps : {&spots[0], &spots[1], &spots[2], &search, &gobo, &floor, &centre, &screen}) SetMaterials(*lamps, Black);
    if (GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->SetLumethColor(Black);
    for (int place = 0; Dancer(place); ++place)
        if (auto* drawer = Dancer(place)->drawer.Get()) {
            drawer->SetRimLightColor(Black);
            drawer->SetIdolColor(true, Black);
            drawer->SetSpotlightColor(Black);
        }
}

// ---- orders ----

StageMgr::Lamps* StageMgr::LampsOf(StageTarget target) {
    switch (target) {
        case StageTarget::LT_SPOT_01: return &spots[0];
        case StageTarget::LT_SPOT_02: return &spots[1];
        case StageTarget::LT_SPOT_03: return &spots[2];
        case StageTarget::LT_SEARCH: return &search;
        case StageTarget::LT_GOBO: return &gobo;
        case StageTarget::LTMAP_FLOOR: return &floor;
        case StageTarget::LTMAP_CENTER: return &centre;
        case StageTarget::LED_SCREEN: return &screen;
        default: return nullptr;
    }
}

void StageMgr::SetMaterials(const Lamps& lamps, const Color& col) {
    const Color32 shown = Maths::ToColor32(col);
    for (const RenMat& lamp : lamps) {
        lamp.mat->SetMainColor(col);
        if (lamp.ren) lamp.ren->SetEnabled(shown.r || shown.g || shown.b);
    }
}

void StageMgr::SetInterpolate(const EventScenarioData& ev, const Color& from, const Color& to, bool ext) {
    const NoteMgr& chart = MainLoop::player->noteMgr;
    IPColor.push_back({float(ev.absTime), float(ev.absTime + chart.DurationToSec(ev.absTime, int(ev.duration))), ev.target, from, to, ext});
}

void StageMgr::LightIdol(const EventScenarioData& ev, const Color& col, const Color& col2) {
    auto* drawer = DrawerOf(ev.target);
    if (!drawer) return;
    const size_t place = size_t(ev.target) - size_t(StageTarget::IDOL_LIGHT0);
    if (ev.on == 1) SetInterpolate(ev, drawer->GetSpotlightColor(), col);
    if (place < idolPools.size() && idolPools[place]) idolPools[place]->SetEnabled(ev.on == 1);
    if (ev.on2 == 1) SetInterpolate(ev, drawer->GetRimLight().color, col2, true);
    drawer->SetRimLightEnable(ev.on2 == 1);
}

void StageMgr::StageTargetControl(const EventScenarioData& ev, bool onSeek) {
    const bool isIdol = Ev::GetTargetCommand(ev.target) == Ev::IDOL_COLOR2;
    const Color col = ev.on == 0 ? Black : ev.col, col2 = (isIdol ? ev.on2 : ev.on) == 0 ? Black : ev.col2;
    if (isIdol) return LightIdol(ev, col, col2);
    if (const Lamps* lamps = LampsOf(ev.target); lamps && !lamps->empty()) SetInterpolate(ev, lamps->front().mat->MainColor(), col);
    switch (ev.target) {
        case StageTarget::GLOBAL_COLOR:
            if (GlobalColorCtrl::gcol) SetInterpolate(ev, GlobalColorCtrl::gcol->GetLumethColor(), ev.on == 0 ? Grey : ev.col);
            break;
        case StageTarget::LT_SEARCH:
        case StageTarget::LT_GOBO:
            if (ev.trig > 0)
                for (const anim_set& mover : ev.target == StageTarget::LT_SEARCH ? searchMovers : goboMovers) mover.SetTrigger(ev.trig);
            break;
        case StageTarget::LTMAP_FLOOR:
            if (ev.on == 1)
                for (const RenMat& lamp : floor) lamp.mat->SetMainTexture(ev.tex);
            if (onSeek) break;
            for (const anim_set& mover : floorMovers) {
                if (mover.anim) mover.anim->speed = ev.speed;
                if (ev.trig > 0) mover.SetAnimState(ev.trig);
            }
            break;
        case StageTarget::LED_SCREEN:
            if (ev.on == 1 && ev.tex)
                for (const RenMat& part : screen) part.mat->SetMainTexture(ev.tex);
            break;
        case StageTarget::ACT_OBJ:
            for (const anim_set& piece : pieces) piece.SetTrigger(ev.trig);
            break;
        default:
            if (!particleOFF) ControlEffect(ev);
            break;
    }
}

void StageMgr::ControlEffect(const EventScenarioData& ev) {
    const bool on = ev.on == 1;
    const auto each = [&](const std::vector<Ref<Particles>>& list, auto&& change) {
        for (const Ref<Particles>& particles : list) change(*particles);
    };
    const auto play = [](LiveSE se) {
        if (LiveSoundDirector::instance) LiveSoundDirector::instance->PlaySE(se);
    };
    switch (ev.target) {
        case StageTarget::EFF_PFALL:
            each(pfall, [&](Particles& particles) {
                if (on && ev.cols) particles.startColor = Gradient(*ev.cols);
                particles.emits = on;
            });
            break;
        case StageTarget::EFF_LAZER:
            each(lazer, [&](Particles& particles) {
                if (on) particles.startColor = ev.col;
                particles.emits = on;
            });
            break;
        case StageTarget::EFF_SAVON: each(savon, [&](Particles& particles) { particles.emits = on; }); break;
        case StageTarget::EFF_CANON:
            each(canon, [&](Particles& particles) {
                if (on && ev.cols) particles.startColor = Gradient(*ev.cols);
                particles.Host()->SetActive(on);
            });
            if (on && ev.cols && !canon.empty()) play(LiveSE::Cannon);
            break;
        case StageTarget::EFF_BRUST:
            each(burst, [&](Particles& particles) { particles.Host()->SetActive(on); });
            if (on && !burst.empty()) play(LiveSE::FGus);
            break;
        default: break;
    }
}

// ---- every frame ----

void StageMgr::Apply(const InterpolateColor& fade, float now) {
    const Color rgb = fade.GetColorRGB(now);
    if (const Lamps* lamps = LampsOf(fade.target)) return SetMaterials(*lamps, rgb);
    if (fade.target == StageTarget::GLOBAL_COLOR) {
        if (GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->SetLumethColor(rgb), GlobalColorCtrl::gcol->ApplyColor();
        return;
    }
    auto* drawer = DrawerOf(fade.target);
    if (!drawer) return;
    if (fade.ext) return drawer->SetRimLightColor(rgb);
    const Color rgba = fade.GetColorRGBA(now);
    drawer->SetIdolColor(rgb);
    drawer->SetSpotlightColor(rgba);
    const size_t place = size_t(fade.target) - size_t(StageTarget::IDOL_LIGHT0);
    if (rgba.a == 0 && place < idolPools.size() && idolPools[place]) idolPools[place]->SetEnabled(false);
}

void StageMgr::UpdateColor() {
    const auto now = float(MainLoop::player->GetCurrentTime());
    for (size_t i = IPColor.size(); i-- > 0;) {
        Apply(IPColor[i], now);
        if (now > IPColor[i].endTime) IPColor.erase(IPColor.begin() + std::ptrdiff_t(i));
    }
}

void StageMgr::SetAnimationSpeedAllByTempo(double tempo) {
    for (const Movers* movers : {&searchMovers, &goboMovers, &pieces})
        for (const anim_set& mover : *movers)
            if (mover.anim) mover.anim->speed = float(tempo / 60);
}

}  // namespace Ovra::Live
