// Components that developers add to stages and test scenes to inspect them. The game doesn't need them.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"

class Toggle;

namespace Ovra::Live {

class BloomStencilWithDof;
class DofLx;

// A panel whose toggles switch the cameras' effects, by the toggles' names.
class PostEffDebug : public SceneBehaviour {
    COMPONENT(PostEffDebug, SceneBehaviour)
public:
    void OnToggle(Ref<SceneObject> tglObj);
    void on_click();  // shows or hides the panel

    void OnStart() override;

private:
    void SwitchBloom(Toggle& toggle);

    std::vector<Ref<DofLx>> dofScrs_;  // those there at the start
    std::vector<Ref<BloomStencilWithDof>> bloomScrs_;
    Ref<SceneObject> flareTglTra_;
};

// A line for each of its mesh's normals, or for the soft ones that outlines go by.
class NormalViewer : public SceneBehaviour {
    COMPONENT(NormalViewer, SceneBehaviour)
public:
    Asset<SceneObject> LineObjBlueprint;
    bool useSoftNorm = true;
    float normLength = 0.1f;

    void OnStart() override;
    void OnDestroyed() override;

private:
    Ref<SceneObject> lineObjs_;
};

// Outlines that thicken at once and shrink again.
class OutlineTester : public SceneBehaviour {
    COMPONENT(OutlineTester, SceneBehaviour)
public:
    float OutlineThick = 0.02f, period = 1;  // seconds

    void OnStart() override;
    void OnStep() override;

private:
    std::vector<Ref<Material>> mats_;
};

// Moves by the arrow keys, ten units a frame.
class WaveTest : public SceneBehaviour {
    COMPONENT(WaveTest, SceneBehaviour)
public:
    void OnStep() override;
};

// Makes everything below it that is called "light" larger, once.
class TestLightScaling : public SceneBehaviour {
    COMPONENT(TestLightScaling, SceneBehaviour)
public:
    Vector3 lightScale{2, 4, 1};

    void OnStart() override;
};

}  // namespace Ovra::Live
