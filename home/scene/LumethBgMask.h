// Covers the 3D home with a picture while a room is loaded, and plays the wipes before and after a talk.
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
    void FadeOut(float time, ImageType image_type, bool anim);  // shows the picture
    void FadeIn(float time);                                    // shows the home again
    void LoadingAnim(bool enable);
    static bool IsClosed();  // true from FadeOut to FadeIn

    static void StartSceneChange(StepCall callback);  // the callback gets the steps of the wipe; a long frame can skip some

    void OnWake() override;
    void OnDestroyed() override;

private:
    Routine LoadEffectBlueprints();
    Routine StartSceneChangeRoutine(StepCall callback);

    Ref<Group> panel_;
    Ref<SceneObject> image001_, image002_, loadingAnimAnchor_, textField_;
    Asset<SceneObject> sceneChangeBlueprint_;
    std::shared_ptr<SceneChangeEffect> sceneChangeEffect_;
};

}  // namespace Ovra::Lumeth::Home
