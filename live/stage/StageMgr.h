// The lamps, light maps, set pieces and effects of a stage, as the song's direction switches and colours them. They hang below
// "Ts_Controll", in groups of fixed names: lt_spot_01 to 03, lt_search, lt_gobo, ltmap_center, ltmap_floor, eff_pfall,
// eff_lazer, eff_canon, eff_burst, eff_savon, stage_obj.
#pragma once
#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"
#include "live/direction/EventScenarioData.h"

class Particles;
class Shape;
class StateController;

namespace Ovra::Live {

// A stage material's own copy, and the first thing drawn with it.
struct RenMat {
    Ref<Shape> ren;
    Asset<Material> mat;
};

// A part that moves: what its triggers lead to.
struct anim_set {
    Ref<StateController> anim;
    std::vector<NameId> trig_id, state_name;  // by the number of the trigger; 0 where it moves nothing

    anim_set(StateController* anim0, std::span<const std::string_view> states, std::span<const std::string_view> triggers);
    void SetAnimState(int trig) const;  // at once
    void SetTrigger(int trig) const;    // by the way that the controller has for it
};

// A colour on its way.
struct InterpolateColor {
    float startTime, endTime;  // of the song
    StageTarget target;
    Color startColor, endColor;
    bool ext = false;  // the target's second colour

    Color GetColorRGBA(float curTime) const;
    Color GetColorRGB(float curTime) const;  // opaque
};

class StageMgr : public SceneBehaviour {
    COMPONENT(StageMgr, SceneBehaviour)
public:
    static inline Ref<StageMgr> stageMgr;

    SceneObject* stageObj() const { return Host(); }
    SceneObject* ctrlObj();
    bool particleOFF = false;

    void Init();  // once the stage and the dancers are there; all lights are dark then
    void StageTargetControl(const EventScenarioData& ev, bool onSeek);
    void UpdateColor();  // once a frame
    void ClearInterPolateColor() { IPColor.clear(); }
    void SetAnimationSpeedAllByTempo(double tempo);  // a second of theirs is a beat

    void OnWake() override;
    void OnDestroyed() override;

private:
    using Lamps = std::vector<RenMat>;
    using Movers = std::vector<anim_set>;

    Lamps TakeMaterials(std::string_view group, std::initializer_list<std::string_view> names);
    Movers TakeMovers(std::string_view group, std::span<const std::string_view> states, std::span<const std::string_view> triggers);
    std::vector<Ref<Particles>> TakeParticles(std::string_view group);
    void Darken();
    Lamps* LampsOf(StageTarget target);
    static void SetMaterials(const Lamps& lamps, const Color& col);
    void SetInterpolate(const EventScenarioData& ev, const Color& from, const Color& to, bool ext = false);
    void LightIdol(const EventScenarioData& ev, const Color& col, const Color& col2);
    void Apply(const InterpolateColor& fade, float now);
    void ControlEffect(const EventScenarioData& ev);

    Ref<SceneObject> ctrlObj_;
    std::array<Lamps, 3> spots;
    Lamps search, gobo, floor, centre, screen;
    Movers searchMovers, goboMovers, floorMovers, pieces;
    std::vector<Ref<Particles>> pfall, lazer, canon, burst, savon;
    std::vector<Ref<Shape>> idolPools;  // of light, by dancer
    std::vector<InterpolateColor> IPColor;
};

}  // namespace Ovra::Live
