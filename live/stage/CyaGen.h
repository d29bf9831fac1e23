// The audience of a 3D live: people on chairs, with glow sticks that swing to the music. Only one person with sticks,
// the template, is animated (ChemicalLightMotion). AnimWatcher records its vertices. FloorMesh passes them to the shaders of a few large
// meshes, which draw a copy at each taken seat. At most seats, the sticks follow a little later.
#pragma once
#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"
#include "live/stage/ChemicalLightMotion.h"
#include "live/stage/MeshNR.h"

class Toggle;

namespace Ovra::Live {

class AnimWatcher;
class FloorMesh;
class SeatPlan;

class CyaGen : public SceneBehaviour {
    COMPONENT(CyaGen, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 600;  // after the cameras have been placed
    static constexpr int nCyaPattern = 5, nFloor = 2;
    static constexpr std::string_view animBlueprintPath = "3dbg/CLight/Objects/ChemicalLight_Motion";
    static constexpr std::array<std::string_view, 3> funcNames{"REPEAT", "DUAL", "CLEAR"};

    static inline Ref<CyaGen> cyagen;
    static inline bool isOnTrial = false;  // a developer tries out motions: those of the direction are ignored
    static inline Ref<SceneObject> animObj;
    static SceneObject* getAnim();  // the template; created by the first call

    // ---- settings (Audience.blueprint.json) ----

    Asset<Material> cyaSilMaterial, cyaMaterial, silMaterial;  // materials for people and sticks in one mesh, for sticks alone, for people alone
    bool SeparateMesh = true, randomLayout = true;
    float animMag = 4, silMag = 1, cyaMag = 1.2f;  // size factors for the whole template, its person and its sticks
    Vector3 cyaOffset;
    float CyaBriAdd = 0, CyaBriMul = 1;
    std::array<float, 5> honsuus{20, 20, 20, 20, 20};  // relative frequency of 0 to 4 sticks in a hand
    float cyaDelay = 0.1f;  // seconds by which the sticks of the last pattern (Seat::pattern) follow the template; those of the others follow sooner
    std::array<bool, nCyaPattern> enableMovpats{true, true, true, true, true};
    bool quiverOn = true;  // small random movements of the hands
    float quiverSpeedMag = 1, quiverAmpMagT = 0.1f, quiverAmpMagR = 1, quiverMinAmp = 0.6f, quiverMinVelo = 10;
    Asset<SceneObject> MarkerBlueprint;
    bool showMarker = false, cyaAssignTest = false;

    // ---- changed by events of the direction ----

    float silRatio = 1;  // share of seats that are taken
    float uoRatio = 0;   // share of sticks in the special colour, the first one of LightColors
    void SetPalette(std::span<const Color> palette);
    void SetHonsuu(std::span<const int> nums);
    void PlayMotion(int id);
    bool IsPlaying() const;
    void update_afterCam(Vector3 camForward);

    void Start2();  // makes the audience; called when the stage has been loaded

    // ---- for AnimWatcher and FloorMesh ----

    struct Seat {
        Vector3 sil, cya;  // the person and the sticks are drawn relative to these points
        float rnd;
        int pattern;
    };
    const std::vector<Seat>& Seats() const { return seats_; }  // floor by floor, row by row
    const std::array<Ref<SeatPlan>, nFloor>& Plans() const { return sps_; }
    AnimWatcher* Watcher() const { return animWatcher_; }
    const std::vector<Color>& Palette() const { return palette_; }
    Vector4 Cps() const { return cps_; }
    const Asset<Material>& MaterialOf(bool isSticks) const { return !SeparateMesh ? cyaSilMaterial : isSticks ? cyaMaterial : silMaterial; }

    static std::vector<Flag> makeChairs(std::span<const int> blocks);  // an element is true for a chair or a row, false for an aisle

    // ---- for developers: their panel calls these ----

    void TestPalette();
    void TestFillRatio();
    void showAnim();
    void TestAnim();
    void toggleChanged(Toggle& toggle);
    Ref<SceneObject> AnimToggles, ToggleOrg;

    void OnWake() override;
    void OnStart() override;
    void OnLateStep() override;
    void OnDestroyed() override;

private:
    void LayOut(SceneObject& floor, int number);
    void LayOutRow(Vector3 a, Vector3 b, std::span<const Flag> chairs, float rowPitch, float isle, int blocks);
    void SetShares();
    void SendChanges();
    void SweepFillRatio();
    void RepeatMotions();
    void MakeToggles();
    void clearToggles();

    bool ready_ = false;
    std::vector<Seat> seats_;
    std::array<Ref<SeatPlan>, nFloor> sps_;
    std::vector<Color> palette_;
    Vector4 cps_;
    float uoRatio_ = -1, silRatio_ = 0, cyaBriAdd_ = 1, cyaBriMul_ = 0;  // the latest values that SendChanges has sent to the shaders
    Ref<FloorMesh> fm_;
    Ref<AnimWatcher> animWatcher_;
    std::unique_ptr<ChemicalLightMotion> cyaMotion_;

    int fillRatioTestMode_ = 0, animKickID_ = -1;
    bool fillRatioUp_ = false, repeat_ = false, sameCol_ = false, toggleReady_ = false;
    float orgSilRatio_ = 1, testFillRatio_ = 1;
    std::vector<Ref<Toggle>> toggles_;
};

}  // namespace Ovra::Live
