// Components that developers add to stages and test scenes to inspect them. The game doesn't need them.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"

class Toggle;

namespace Ovra::Live {

class BloomStencilWithDof;
class DofLx;

// A panel whose toggles switch effects of the cameras. A toggle's name says which effect.
class PostEffDebug : public SceneBehaviour {
    COMPONENT(PostEffDebug, SceneBehaviour)
public:
    void OnToggle(Ref<SceneObject> tglObj);
    void on_click();  // shows or hides the panel

    void OnStart() override;

private:
    void SwitchBloom(Toggle& toggle);

    std::vector<Ref<DofLx>> dofScrs_;  // dofScrs_ and bloomScrs_: the components of these classes that run at the start
    std::vector<Ref<BloomStencilWithDof>> bloomScrs_;
    Ref<SceneObject> flareTglTra_;
};

// Draws a line for each normal of its mesh, or for each smoothed normal, which outlines use.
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

// Makes the outlines of the objects below it thick, lets them shrink, and repeats this in each period.
class OutlineTester : public SceneBehaviour {
    COMPONENT(OutlineTester, SceneBehaviour)
public:
    float OutlineThick = 0.02f, period = 1;  // the period in seconds

    void OnStart() override;
    void OnStep() override;

private:
    std::vector<Ref<Material>> mats_;
};

// The arrow keys move its object by ten units a frame.
class WaveTest : public SceneBehaviour {
    COMPONENT(WaveTest, SceneBehaviour)
public:
    void OnStep() override;
};

// Scales the objects below it that are called "light", once at the start.
class TestLightScaling : public SceneBehaviour {
    COMPONENT(TestLightScaling, SceneBehaviour)
public:
    Vector3 lightScale{2, 4, 1};

    void OnStart() override;
};

}  // namespace Ovra::Live
