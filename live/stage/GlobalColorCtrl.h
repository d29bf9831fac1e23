// The colours of a scene: its own, those that idols and spotlights have in it, and where the light on idols comes from.
// This much serves idols, who keep their materials themselves; other things of the scene don't follow it yet.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "chara/model/PassiveProperty.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

namespace Ovra::Live {

class GlobalColorCtrl : public SceneBehaviour {
    COMPONENT(GlobalColorCtrl, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 9000;  // after all who set colours, before idols take them
    static constexpr size_t Slots = 5;
    static constexpr Color defaultLastSkin{1, 231 / 255.0f, 223 / 255.0f};
    static constexpr Color Grey{0.5f, 0.5f, 0.5f};  // changes nothing

    struct IdolLightVector {
        bool is_dirty = true;
        Vector3 direction{-0.3f, -0.4f, 1};  // as the eye sees it: x right, y up, z ahead
        bool from_left = false;
    };
    struct IdolOverrideColor {
        bool is_dirty = true, is_enable = false;
        Color color{1, 1, 1};
    };

    static inline Ref<GlobalColorCtrl> gcol;

    Color fadeColor = Grey, lumethColor = Grey;
    PassiveProperty<Color> _lumethColor{Grey};
    bool useIdolColors = false;
    std::array<Color, Slots> idolColors{Grey, Grey, Grey, Grey, Grey}, idolRimColors{Grey, Grey, Grey, Grey, Grey}, spotLightColors{};
    std::array<bool, Slots> idolRimFlags{};
    float _Outline = 0.0004f, _OutlineZadj = 1;
    int _OutlineFov = 25;

    void SetLumethColor(const Color& col);
    const Color& GetLumethColor() const { return lumethColor; }
    void SetIdolLightVector(Vector3 direction, bool from_left) { idol_light_vector = {true, direction, from_left}; }
    IdolLightVector& GetIdolLightVector() { return idol_light_vector; }
    void SetIdolOverrideColor(bool is_enable, const Color& color) { idol_override_color = {true, is_enable, color}; }
    IdolOverrideColor& GetIdolOverrideColor() { return idol_override_color; }
    void ClearDirtyToAllProperties();

    void SetupObj(SceneObject* obj, int idolInx, const std::string& idolName, bool copyMaterialForce) {}
    void RemoveObj(SceneObject* obj) {}
    void appendMaterials(SceneObject* obj, const std::vector<Material*>& mats) {}
    void removeMaterials(SceneObject* obj, const std::vector<Material*>& mats) {}
    Material* SharedMaterial(SceneObject* obj, Material* copy) const { return nullptr; }  // that a copy was made of
    void ApplyColor() {}

    void OnWake() override;
    void OnLateStep() override;
    void OnDestroyed() override;

private:
    IdolLightVector idol_light_vector;
    IdolOverrideColor idol_override_color;
};

}  // namespace Ovra::Live
