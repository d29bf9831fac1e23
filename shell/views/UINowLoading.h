// Covers the screen while views change behind the filter: a running character, and a tip, a rumour or a little comic. If a page
// stays empty for a while without it, only the character is shown.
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
    Default,    // a tip or a rumour
    Tips, Rumor, Comic, Tutorial,
    Gasha,      // nothing
    IntoLumeth, // the pictures before the day's first greeting
    None        // only the character
};
ENUM_NAMES(LoadingType)

//   UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
class UINowLoading : public UIBase {
    COMPONENT(UINowLoading, UIBase)
public:
    // Of each list the first one is the panel.
    std::vector<Ref<SceneObject>> TipsSceneObjectList;        // title, text
    std::vector<Ref<SceneObject>> RumorSceneObjectList;       // icon, title, text
    std::vector<Ref<SceneObject>> ComicSceneObjectList;       // title, picture
    std::vector<Ref<SceneObject>> TutorialSceneObjectList;    // title, text
    std::vector<Ref<SceneObject>> IntoLumethSceneObjectList;  // two pictures
    Asset<Sprite> ComicDefaultSprite;
    Ref<Ovra::LoadingCharacter> LoadingCharacter;
    Ref<SceneObject> NoneLoadingObject;                       // in the character's place
    Ref<Ovra::LoadingCharacter> WaitingCharacter;             // on pages that stay empty

    // For the next time that it is shown; asked for by screens before they jump.
    LoadingType DisplayLoadingType = LoadingType::Default;
    int TutorialType = 0;

    static Ref<UINowLoading> Create(SceneObject* iParentObject);

    void Show(float iAnimationTime, bool iReverseFlg = false) override;
    void Hidden(float iAnimationTime, bool iReverseFlg = false) override;
    Routine WaitAnimation() override;
    bool HidesAll() const;  // its own pictures cover the filter completely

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
    std::optional<Application::FullSpeed> loading_;  // while it is shown; the screen's sleep time-out is kept, too
};

}  // namespace Ovra
