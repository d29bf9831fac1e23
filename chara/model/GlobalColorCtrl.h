// The colours of a scene, of its idols and spotlights, and the direction of the light on idols. Registered objects follow them:
// their materials are updated at the end of each frame in which ApplyColor was called.
#pragma once
#include <array>
#include <memory>
#include <string>
#include <unordered_map>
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
    static constexpr size_t Slots = 5;          // length of idolColors and the like; an idol's slot is her index there
    static constexpr Color defaultLastSkin{1, 231 / 255.0f, 223 / 255.0f}, defaultReddish{170 / 255.0f, 128 / 255.0f, 128 / 255.0f};
    static constexpr Color Grey{0.5f, 0.5f, 0.5f};  // neutral: materials keep their own colours

    // Values of idolInx for objects that aren't idols. For idols it is the slot.
    static constexpr int PlainObject = -1, StageControl = -2;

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
    bool useIdolColors = false;  // whether idols have colours of their own outside lives, too
    std::array<Color, Slots> idolColors{Grey, Grey, Grey, Grey, Grey}, idolRimColors{Grey, Grey, Grey, Grey, Grey}, spotLightColors{};
    std::array<bool, Slots> idolRimFlags{};
    float _Outline = 0.0004f, _OutlineZadj = 1;
    int _OutlineFov = 25;
    Asset<Material> spotLightMat;

    Ref<SceneObject> LED_Screen_obj;
    Ref<Material> LED_Screen_mat;        // the material that all LED screens share
    std::vector<Ref<Material>> cyaMats;  // the materials of the glow sticks

    ~GlobalColorCtrl() override;
    bool IsLiveScene() const { return isLiveScene_; }
    bool IsReady() const { return ready_; }

    static inline Event<> onLumethColor;  // called when lumethColor has been set
    void SetLumethColor(const Color& col);
    const Color& GetLumethColor() const { return lumethColor; }
    void SetIdolLightVector(Vector3 direction, bool from_left) { idolLightVector_ = {true, direction, from_left}; }
    IdolLightVector& GetIdolLightVector() { return idolLightVector_; }
    // What shaders of idols need: the direction, and as w whether light comes from behind, too. Without a scene's colours, the usual light.
    static Vector4 IdolLight();
    static Color SkinBias(const Color& skin);  // how a skin's colour differs from the usual one; Grey: not at all
    static Vector2 OutlineView();              // _OutlineZadj and _OutlineFov, or the usual ones without a scene's colours
    static void SetOutline(Material& mat, float width);
    void SetIdolOverrideColor(bool is_enable, const Color& color) { idolOverrideColor_ = {true, is_enable, color}; }
    IdolOverrideColor& GetIdolOverrideColor() { return idolOverrideColor_; }
    void ClearDirtyToAllProperties();

    // Register an object. The second form spreads the work over several frames.
    void SetupObj(SceneObject* obj, int idolInx, const std::string& idolName, bool copyMaterialForce);
    Routine SetupObjAsync(Ref<SceneObject> obj, int idolInx, std::string idolName, bool copyMaterialForce);
    void RemoveObj(SceneObject* obj);
    // Adds materials that a registered idol got later.
    void appendMaterials(SceneObject* obj, const std::vector<Material*>& mats);
    void removeMaterials(SceneObject* obj, const std::vector<Material*>& mats);
    // Each material's original; null for unknown objects.
    const std::unordered_map<const Material*, Asset<Material>>* GetMat2Smat(SceneObject* obj) const;
    Material* SharedMaterial(SceneObject* obj, Material* copy) const;  // the original of a copied material

    void ApplyColor() { ++applyColorReq_; }  // updates the registered materials at the end of the frame
    void ApplyColorReal();
    void ApplyOutline();
    void calcSkinBiasAll();

    static void setRenderQueue(std::string_view oname, Material& mat);  // sets the queue of light beams so that they cover their lamps
    static void resetGlobalProps();
    void OrderSticks(const Camera& camera);  // sets the queue of the glow sticks according to the camera's direction

    void OnWake() override;
    void OnStart() override { resetGlobalProps(); }
    void OnLateStep() override;
    void OnDestroyed() override;

private:
    int TakeSlot(int idolInx);
    GlobalColorSub* Find(SceneObject* obj) const;
    GlobalColorSub* FindIdol(SceneObject* obj) const;

    std::vector<std::unique_ptr<GlobalColorSub>> subs_;
    std::vector<Ref<Material>> appendedMats_;
    int idolInxCounter_ = 0, applyColorReq_ = 0;
    bool ready_ = false, isLiveScene_ = false;
    IdolLightVector idolLightVector_;
    IdolOverrideColor idolOverrideColor_;
};

}  // namespace Ovra::Live
