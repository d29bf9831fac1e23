// The loading screen: a character with a tip, a rumour or a small comic. It hides the change of views. When it isn't used and
// the page stays empty for half a second, a character appears alone.
#pragma once
#include "engine/core/Application.h"
#include "shell/views/LoadingCharacter.h"
#include "shell/views/UIBase.h"

class Sprite;

namespace Ovra {

namespace Connection {
struct TopicsStatus;
enum class TopicsCategoryType;
}  // namespace Connection

enum class LoadingType {
    Default,  // a tip or a rumour
    Tips,
    Rumor,
    Comic,
    Tutorial,
    Gasha,       // only a spinner
    IntoLumeth,  // the pictures before the day's first greeting
    None         // only the character
};
ENUM_NAMES(LoadingType)

// To choose what it shows next: UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
class UINowLoading : public UIBase {
    COMPONENT(UINowLoading, UIBase)
public:
    // The first entry of each list is the panel. The others are:
    std::vector<Ref<SceneObject>> TipsSceneObjectList;        // title, text
    std::vector<Ref<SceneObject>> RumorSceneObjectList;       // icon, title, text
    std::vector<Ref<SceneObject>> ComicSceneObjectList;       // title, picture
    std::vector<Ref<SceneObject>> TutorialSceneObjectList;    // title, text
    std::vector<Ref<SceneObject>> IntoLumethSceneObjectList;  // two pictures
    Asset<Sprite> ComicDefaultSprite;
    Ref<Ovra::LoadingCharacter> LoadingCharacter;
    Ref<SceneObject> NoneLoadingObject;            // the spinner that Gasha and IntoLumeth show instead of the character
    Ref<Ovra::LoadingCharacter> WaitingCharacter;  // shown on pages that stay empty

    // DisplayLoadingType: what the loading screen shows next time. TutorialType: the number of the tip that LoadingType::Tutorial shows.
    LoadingType DisplayLoadingType = LoadingType::Default;
    int TutorialType = 0;

    static Ref<UINowLoading> Create(SceneObject* iParentObject);

    void Show(float iAnimationTime, bool iReverseFlg = false) override;
    void Hidden(float iAnimationTime, bool iReverseFlg = false) override;
    Routine WaitAnimation() override;
    bool HidesAll() const;  // whether its own pictures cover the filter completely

    void OnStep() override;
    void OnDestroyed() override { LetSleep(); }

private:
    bool IsPageEmpty() const;
    void LetSleep();
    void RefreshLoading();
    std::vector<Connection::TopicsStatus> GetTopicsList(Connection::TopicsCategoryType category) const;
    void DisplayTips();
    void DisplayRumor();
    void DisplayComic();
    void DisplayTutorial();
    void DisplayIntoLumeth();
    Routine LoadIntoLumeth();

    float emptyTime_ = 0;
    std::optional<Application::FullSpeed> loading_;  // set while it is shown: the game runs at full speed, and the device doesn't sleep
};

}  // namespace Ovra
