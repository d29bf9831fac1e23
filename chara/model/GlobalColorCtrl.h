// The colour of a scene and the light on its idols. The materials of registered objects follow the colour: they are updated at the end of
// each frame in which ApplyColor was called. Idols take it themselves (see CharacterMaterials).
#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "chara/model/PassiveProperty.h"
#include "engine/core/Event.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class Camera;

namespace Ovra {
class GlobalColorSub;
}

namespace Ovra::Live {

class GlobalColorCtrl : public SceneBehaviour {
    COMPONENT(GlobalColorCtrl, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 9000;  // after the code that sets colours, before the figures use them
    static constexpr Color defaultLastSkin{1, 231 / 255.0f, 223 / 255.0f};
    static constexpr Color Grey{0.5f, 0.5f, 0.5f};  // neutral: materials keep their own colours

    enum ObjectKind { PlainObject, StageControl };  // StageControl: what StageMgr moves; it sets the colours of transparent parts

    struct IdolLightVector {
        bool is_dirty = true;
        Vector3 direction{-0.3f, -0.4f, 1};  // direction in which the light shines, in the camera's axes: x right, y up, z forward
        bool from_left = false;
    };
    struct IdolOverrideColor {
        bool is_dirty = true, is_enable = false;
        Color color{1, 1, 1};
    };

    static inline Ref<GlobalColorCtrl> gcol;

    Color fadeColor = Grey, lumethColor = Grey;
    PassiveProperty<Color> _lumethColor{Grey};

    Ref<SceneObject> LED_Screen_obj;
    Ref<Material> LED_Screen_mat;       // the material that all LED screens share
    std::vector<Ref<Material>> cyaMats;  // the materials of the glow sticks

    ~GlobalColorCtrl() override;
    static inline Event<> onLumethColor;  // called when lumethColor has been set
    void SetLumethColor(const Color& col);
    const Color& GetLumethColor() const { return lumethColor; }
    void SetIdolLightVector(Vector3 direction, bool from_left) { idolLightVector_ = {true, direction, from_left}; }
    IdolLightVector& GetIdolLightVector() { return idolLightVector_; }
    // What shaders of idols need: the direction, and as w whether light comes from behind, too. Without a scene's colours, the usual light.
    static Vector4 IdolLight();
    static Color SkinBias(const Color& skin);  // how a skin's colour differs from the usual one; Grey: not at all
    void SetIdolOverrideColor(bool is_enable, const Color& color) { idolOverrideColor_ = {true, is_enable, color}; }
    IdolOverrideColor& GetIdolOverrideColor() { return idolOverrideColor_; }
    void ClearDirtyToAllProperties();

    void SetupObj(SceneObject* obj, ObjectKind kind = PlainObject, bool copyMaterialForce = false);  // registers an object
    void RemoveObj(SceneObject* obj);

    void ApplyColor() { ++applyColorReq_; }  // updates the registered materials at the end of the frame
    void ApplyColorReal();

    static void setRenderQueue(std::string_view oname, Material& mat);  // sets the queue of light beams so that they cover their lamps
    static void resetGlobalProps();
    void OrderSticks(const Camera& camera);  // sets the queue of the glow sticks according to the camera's direction

    void OnWake() override;
    void OnStart() override { resetGlobalProps(); }
    void OnLateStep() override;
    void OnDestroyed() override;

private:
    std::vector<std::unique_ptr<GlobalColorSub>> subs_;
    int applyColorReq_ = 0;
    bool ready_ = false, isLiveScene_ = false;
    IdolLightVector idolLightVector_;
    IdolOverrideColor idolOverrideColor_;
};

}  // namespace Ovra::Live
