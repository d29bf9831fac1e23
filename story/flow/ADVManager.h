// The story's stage and screen: its parts, and how they look at the start, in fades and at the end.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/core/SceneObject.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"
#include "story/flow/ADVUISortLogic.h"

class Camera;
class Canvas;
class StateMachine;
class Text;

namespace Sonex {
class TavicInterruptWatcher;
}

namespace Ovra {

class FadeImage;
class UINowLoading;

class ADVManager : public ADVSingletonSceneBehaviour<ADVManager> {
    COMPONENT(ADVManager, SceneBehaviour)
public:
    // ---- parts of the scene, named in its template ----
    Ref<Canvas> canvas, bgCanvas;
    Ref<Text> messageText, nameText;
    Ref<SceneObject> Menu, PopupGroup;
    Ref<FadeImage> MaskImage;
    Ref<StateMachine> scenarioFSM, MenuFSM;
    Ref<Camera> mainCamera;
    Ref<SceneObject> LookAt;           // what the camera looks at
    Asset<SceneObject> Curtain;        // the background while a story is loaded

    Ref<UINowLoading> UINowloading;
    std::vector<Ref<Camera>> cameraList;  // the main camera and those below it

    SceneObject* advRoot() const { return Host(); }
    SceneObject* Find(std::string_view path) const;  // below the screen: "Message/Name"
    Camera* FindCamera(std::string_view name) const;  // none when there is none of that name

    void Initialize();    // resets everything for a new story
    void WatchSoundOutput();  // pauses the story while the sound output is interrupted; needs a sound manager
    void BindResource();  // call it when the pictures are loaded
    void End();

    void SetUIAtStart();
    void SetUIAtMainBeforeStart();  // with the title in front
    void SetUIAtTutorial();
    void SetUIAtEnd() { sorting_->SetUIAtEnd(); }
    void SetUIAsIncludeMessageFade() { sorting_->SetUIAsIncludeMessageFade(); }
    void SetUIAsExcludeMessageFade() { sorting_->SetUIAsExcludeMessageFade(); }

    // Tells that something couldn't be loaded. One button retries, the other one leads to the title.
    void AskToRetry(const char* titleButton, std::function<void()> onRetry) const;
    void TellBroken() const;  // tells that the story can't be played, and leads to the title

    void SetLookatFromCamera(float distance);  // puts the target straight ahead
    void UpdateLookat();                       // the same at its present distance

    void OnStep() override;

private:
    void ShowLoading();
    void TakeCameras();

    std::optional<ADVUISortLogic> sorting_;
    Ref<Sonex::TavicInterruptWatcher> watcher_;
    int defaultVSyncCount_ = 0;
};

}  // namespace Ovra
