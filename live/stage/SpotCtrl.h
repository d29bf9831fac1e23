// Beams of light are flat cards. Each is turned about its long axis to face the camera. When the camera looks along a beam, the beam is
// dark, so its thin edge doesn't show. Tables say how bright beams and lamps are at each viewing angle.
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
    static constexpr int LateStepOrder = 400;  // after the cameras have been placed

    static inline Ref<SpotCtrl> spotCtrl;

    using Table = std::array<Vector2, 6>;  // x: viewing angle in degrees; y: brightness
    Table stageBeamTable{{{0, 0}, {1, 0}, {2, 1}, {178, 1}, {179, 0}, {180, 0}}};
    Table ctrlBeamTable{{{0, 0}, {10, 0}, {35, 1}, {160, 1}, {175, 0}, {180, 0}}};
    Table frontTable{{{0, 1}, {0.1f, 1}, {1, 1}, {40, 1}, {90, 0}, {180, 0}}};
    Vector3 lightVec{-1, 0, 0};  // the long axis of a beam's card

    void start(std::span<SceneObject* const> objs);  // the first one is the stage
    void startRens(std::span<Shape* const> rens, bool isStage);
    void uploadTables();
    static float ang2inten(float ang, const Table& tbl, int start, int end);
    // The angle in degrees by which a card must turn about its long axis to face p, a point in the card's own space.
    static float TurnToward(Vector3 p, Vector3 lightVec);

    void OnWake() override { spotCtrl = this; }
    void OnStart() override;
    void OnLateStep() override;

private:
    struct Beam {
        Ref<SceneObject> card;
        Quaternion rotation;  // the card's original rotation
    };
    using Materials = std::vector<Ref<Material>>;

    Camera* FindCamera();

    std::vector<Beam> beams_;
    Materials stageBeamMatList_, ctrlBeamMatList_, frontMatList_;
    Ref<Camera> camTra_;
};

}  // namespace Ovra::Live
