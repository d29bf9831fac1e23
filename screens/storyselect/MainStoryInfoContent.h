// How to unlock a main story, and the rewards for reading it: items, and its song with the courses that become available.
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

    // Closed with 1, the caller follows the story's Hurdle.
    static Ref<MainStoryInfoContent> ShowPopup(const Connection::MainStoryStatus& iStory, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Connection::MainStoryStatus story_;
    Lumeth::UnlockCondition condition_;
    std::vector<int> openCourseList_;  // the courses that every song has from the start
    Asset<SpritePack> idolTypeSpritePack_;
};

}  // namespace Ovra
