// Controls the lamps, light maps, set pieces and effects of a stage, as the song's direction demands. Init finds them below
// the object "Ts_Controll", in groups with fixed names: lt_spot_01 to 03, lt_search, lt_gobo, ltmap_center, ltmap_floor, stage_obj,
// eff_pfall, eff_lazer, eff_canon, eff_burst and eff_savon. The names that begin with "eff" may have "_01" added at the end.
#pragma once
#include <array>
#include <map>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"
#include "live/stage/InterpolateColor.h"

class Particles;
class Shape;
class StateController;

namespace Ovra::Live {

class LEDScreen;
class VisualManager3d;
struct DanceIdolInfo;
struct EventScenarioData;

// A copy of a stage material, and the first shape that uses it.
struct RenMat {
    Ref<Shape> ren;
    Asset<Material> mat;
};

// A moving part. Trigger numbers are those of the direction (EventScenarioData::trig); a trigger without a state does nothing.
struct anim_set {
    Ref<StateController> anim;
    std::vector<NameId> trig_id, state_name_hash;

    anim_set(StateController* anim0, std::span<const std::string_view> state_names, std::span<const std::string_view> triggerNames);
    void SetAnimState(int trig) const;  // jumps to the state
    void SetTrigger(int trig) const;    // goes to the state through the controller's transitions
};

class StageMgr : public SceneBehaviour {
    COMPONENT(StageMgr, SceneBehaviour)
public:
    using Lamps = std::vector<RenMat>;
    using Movers = std::vector<anim_set>;
    using Effects = std::vector<Ref<Particles>>;

    static inline Ref<StageMgr> stageMgr;

    bool particleOFF = false;  // true: events for particle effects are ignored
    float flareMag = 5, BloomThres = 0.2f;

    SceneObject* stageObj() const { return Host(); }
    SceneObject* ctrlObj();

    void Init();  // call it when the stage and the dancers are loaded; in a live it turns off all lights
    void StageTargetControl(const EventScenarioData& ev, bool onSeek);
    void SetColor(const EventScenarioData& ev);  // sets the event's colours at once, without a fade
    void UpdateColor();                          // sets the present colours of all fades; called once a frame
    void RestEffects();                          // stops the particle effects
    void ClearInterPolateColor() { ipColor_.clear(); }
    void SetAnimationSpeedAllByTempo(double tempo);  // a second of a clip lasts one beat; for light maps on the floor, events set the speed

    const Lamps* LampsOf(StageTarget target) const;
    const std::vector<InterpolateColor>& Fades() const { return ipColor_; }

    static void SetMaterials(const Lamps& renmats, const Color& col);
    static void SetMaterialsTexture(const Lamps& renmats, const Asset<Texture>& tex);
    static void TrigAnimation(const Movers& anims, int trig, bool useZero);
    static void SetAnimStateEach(const Movers& anims, int trig);
    static void SetAnimationSpeed(const Movers& anims, float speed);

    void OnWake() override;
    void OnDestroyed() override;

private:
    using Copies = std::vector<std::pair<Asset<Material>, RenMat>>;  // each original with its copy

    Lamps MakeLocalMaterialSet(std::string_view group, std::initializer_list<std::string_view> keys);
    void SearchAndSetMaterialRecursive(SceneObject& trans, std::string_view objName, Copies& copies);
    Movers TakeMovers(std::string_view group, std::span<const std::string_view> states, std::span<const std::string_view> triggers);
    Effects GetChildrenParticleSystem(std::string_view group);
    void CollectIdolPools();
    void DarkenLights();
    void SetInterpolateMaterials(const EventScenarioData& ev, const Color& curCol, const Color& newCol, bool ext = false);
    void LightIdol(const EventScenarioData& ev, const Color& col, const Color& col2);
    void ControlScreen(const EventScenarioData& ev, const Color& col);
    void ControlEffect(const EventScenarioData& ev);
    void Apply(const InterpolateColor& fade, float now);

    Ref<SceneObject> ctrlObj_;
    std::array<Lamps, 3> spots_;
    Lamps search_, gobo_, floor_, center_;
    Movers searchMovers_, goboMovers_, floorMovers_, pieces_;
    Effects pfall_, laser_, cannon_, burst_, savon_;
    std::vector<Ref<Shape>> ltIdolRends_;  // the patch of light on the floor around each dancer
    Ref<Material> ledScreenMat_;
    std::vector<InterpolateColor> ipColor_;
    int nMat_ = 0;
};

}  // namespace Ovra::Live
