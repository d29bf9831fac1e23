/*
 * Fills a scroll from a fixed table of tabs and scenes. Initialize and each change of tab set the
 * row count again, and RefreshElementEvent then reads the row's scene by SelectTabIndex. The table
 * therefore has to keep the order of Category.
 */
#include "screens/storyselect/IdolAnimationListContent.h"

#include "engine/core/Format.h"
#include "frame/popups/KeyPopup.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

// Also the size of each tab's array and the row count given to the scroll, so a tab can't have a
// number of scenes of its own.
constexpr int ScenesInTab = 2;

struct AnimationTab {
    // A pattern for text keys, in which {0} becomes the row's index: row 1 of the first tab gives
    // "gasha_title_1".
    const char* title;
    struct {
        int affection;  // only shown; isOpen decides whether the scene is unlocked
        bool isOpen;
    } scenes[ScenesInTab];
} constexpr AnimationTabs[] = {
    {"gasha_title_{0}", {{0, true}, {0, true}}}, {"cheer_pt_title_{0}", {{10, true}, {20, false}}}, {"awake_title_{0}", {{0, true}, {0, false}}}};

Ref<IdolAnimationListContent> IdolAnimationListContent::ShowPopup(int, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed) {
    return PopupManager::Instance()->ShowContent<IdolAnimationListContent>("Story/IdolAnimationListContent", std::move(iOnHidden),
                                                                           std::move(iOnDestroyed));
}

void IdolAnimationListContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Goes through the tab change to fill the scroll for the tab that is selected at the start.
    OnChangeContentTab(SelectTabIndex);
}

void IdolAnimationListContent::OnChangeContentTab(int iTabIndex) {
    ViewPopupContentBase::OnChangeContentTab(iTabIndex);
    irScroll_->SetScrollItemVal(ScenesInTab);
    irScroll_->SetScrollPosition(0);
}

void IdolAnimationListContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // Rows from index 2 on have no scene in the table.
    if (iElementIndex >= ScenesInTab) return;
    const AnimationTab& tab = AnimationTabs[SelectTabIndex];
    const auto& scene = tab.scenes[iElementIndex];
    const bool isForAffection = Category(SelectTabIndex) == Category::CheerPt;
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Title").SetText(TextOf(Format(tab.title, iElementIndex)));
    row.GetGUI("Affection").SetActive(isForAffection);
    row.GetGUI("Affection/Value").SetText(TextOf("common_value_0", scene.affection));
    // In the CheerPt tab, row 0 (10, open) shows the mark and row 1 (20, not open) shows its
    // affection without it. The other tabs hide both.
    row.GetGUI("Clear").SetActive(isForAffection && scene.isOpen);
    const auto play = row.GetGUI("PlayBtn").VyxoButton;
    // Set on each refresh in both directions, so a row that showed a locked scene before is
    // enabled again for an open one.
    play->SetEnable(scene.isOpen);
    play->Refresh();
    play->SetOnClickEvent([] { KeyPopup::Show("story_idol_31", "story_idol_31_later", MessagePopupButtonType::Ok); });
}

}  // namespace Ovra

DESCRIBE(Ovra::IdolAnimationListContent, FIELDS(irScroll_), HANDLERS(RefreshElementEvent))
