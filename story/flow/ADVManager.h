// Holds the parts of the story's scene, prepares them for a story, and sets which are drawn in front.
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
    Ref<SceneObject> LookAt;     // what the camera looks at
    Asset<SceneObject> Curtain;  // the background of the loading page

    Ref<UINowLoading> UINowloading;
    std::vector<Ref<Camera>> cameraList;  // the main camera and those below it

    SceneObject* advRoot() const { return Host(); }
    SceneObject* Find(std::string_view path) const;   // by its path below the canvas: "Message/Name"
    Camera* FindCamera(std::string_view name) const;  // null if there is none with that name

    void Initialize();        // prepares the scene for a story, and shows the loading page
    void WatchSoundOutput();  // pauses the story while the sound output is interrupted; call it after SoundManager::initialize
    void BindResource();      // call it when the pictures are loaded
    void End();

    void SetUIAtStart();
    void SetUIAtMainBeforeStart();  // like SetUIAtStart, but with the title in front
    void SetUIAtTutorial();
    void SetUIAtEnd() { sorting_->SetUIAtEnd(); }
    void SetUIAsIncludeMessageFade() { sorting_->SetUIAsIncludeMessageFade(); }
    void SetUIAsExcludeMessageFade() { sorting_->SetUIAsExcludeMessageFade(); }

    // Tells the player that something couldn't be loaded. One button retries, the other one leads to the title.
    void AskToRetry(const char* titleButton, std::function<void()> onRetry) const;
    void TellBroken() const;  // tells the player that the story can't be played, and leads to the title

    void SetLookatFromCamera(float distance);  // puts LookAt straight ahead of the camera
    void UpdateLookat();                       // the same, without changing the distance

    void OnStep() override;

private:
    void ShowLoading();
    void TakeCameras();

    std::optional<ADVUISortLogic> sorting_;
    Ref<Sonex::TavicInterruptWatcher> watcher_;
    int defaultVSyncCount_ = 0;
};

}  // namespace Ovra
