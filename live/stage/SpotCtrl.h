// Beams of light are flat quads. Each is turned about its long axis to face the camera, and gets a table of brightness by viewing
// angle, so that its edge is never visible.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class Camera;
class Shape;

namespace Ovra::Live {

class SpotCtrl : public SceneBehaviour {
    COMPONENT(SpotCtrl, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 400;  // when the cameras stand

    static inline Ref<SpotCtrl> spotCtrl;

    using Table = std::array<Vector2, 6>;  // degrees, brightness
    Table stageBeamTable{{{0, 0}, {1, 0}, {2, 1}, {178, 1}, {179, 0}, {180, 0}}};
    Table ctrlBeamTable{{{0, 0}, {10, 0}, {35, 1}, {160, 1}, {175, 0}, {180, 0}}};
    Table frontTable{{{0, 1}, {0.1f, 1}, {1, 1}, {40, 1}, {90, 0}, {180, 0}}};
    Vector3 lightVec{-1, 0, 0};  // along a card

    void start(std::span<SceneObject* const> objs);  // the first one is the stage
    void startRens(std::span<Shape* const> rens, bool isStage);
    void uploadTables();
    static float ang2inten(float ang, const Table& tbl, int start, int end);
    // How far a card turns about its length to face a point of its own space.
    static float TurnToward(Vector3 p, Vector3 lightVec);

    void OnWake() override { spotCtrl = this; }
    void OnStart() override;
    void OnLateStep() override;

private:
    struct Beam {
        Ref<SceneObject> card;
        Quaternion rotation;  // that it was found with
    };
    using Materials = std::vector<Ref<Material>>;

    Camera* FindCamera();

    std::vector<Beam> beams_;
    Materials stageBeamMatList_, ctrlBeamMatList_, frontMatList_;
    Ref<Camera> camTra_;
};

}  // namespace Ovra::Live
