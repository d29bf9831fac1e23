// Covers the 3D home with a picture while a room is being built, and plays the wipe that opens a talk.
#pragma once
#include <functional>
#include <memory>

#include "ui/core/SceneBehaviourSingleton.h"
#include "ui/effects/SceneChangeEffect.h"

class Group;

namespace Ovra::Lumeth::Home {

class LumethBgMask : public Vyxo::SceneBehaviourSingleton<LumethBgMask> {
    COMPONENT(LumethBgMask, SceneBehaviour)
public:
    enum class ImageType { None, Normal, Entrance };
    using StepCall = std::function<void(SceneChangeEffect::enSTEP)>;

    Asset<SceneObject> loadingAnimBlueprint;

    static Routine Init();
    void FadeOut(float time, ImageType image_type, bool anim);  // to the picture
    void FadeIn(float time);                                    // back to the home
    void LoadingAnim(bool enable);
    static bool IsClosed();  // and nobody sees what happens below

    static void StartSceneChange(StepCall callback);  // called with each new step

    void OnWake() override;
    void OnDestroyed() override;

private:
    Routine LoadEffectBlueprints();
    Routine StartSceneChangeRoutine(StepCall callback);

    Ref<Group> panel;
    Ref<SceneObject> image_001, image_002, loadingAnimAnchor, textField;
    Asset<SceneObject> sceneChangeBlueprint;
    std::shared_ptr<SceneChangeEffect> sceneChangeEffect;
};

}  // namespace Ovra::Lumeth::Home
