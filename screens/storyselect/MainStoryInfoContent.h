// How to unlock a main story, and the rewards for reading it: items, and a song with its first courses.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/storyselect/UnlockCondition.h"
#include "wire/Stories.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class MainStoryInfoContent : public ViewPopupContentBase {
    COMPONENT(MainStoryInfoContent, ViewPopupContentBase)
public:
    Ref<Text> irLvThr_, irSongName_;
    Ref<Image> irJacket_, irSongType_;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irUnlockSong;

    // Closes with 1 if the player wants to go where the story can be unlocked. The caller must then call UnlockCondition::Go.
    static Ref<MainStoryInfoContent> ShowPopup(const Connection::MainStoryStatus& iStory, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Connection::MainStoryStatus story_;
    Lumeth::UnlockCondition condition_;
    std::vector<int> openCourseList_;  // the courses with which a new song starts; empty if the player already has the song
    Asset<SpritePack> idolTypeSpritePack_;
};

}  // namespace Ovra
