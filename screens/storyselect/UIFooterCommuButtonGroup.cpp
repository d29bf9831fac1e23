/*
 * Marks the button of the archive's present category and turns a tap into a change of category. A
 * button's index is the position of its category in SubButtonStoryCategoryList, so that order must
 * match the buttons. Refresh and Follow share the category kept by StorySelectView, and both count
 * the archive as open only while it is the current view.
 */
#include "screens/storyselect/UIFooterCommuButtonGroup.h"

#include <algorithm>

#include "catalog/StoryUtility.h"
#include "screens/storyselect/StorySelectView.h"
#include "shell/views/FooterFaces.h"
#include "shell/views/ViewManager.h"

namespace Ovra {
namespace {

using Lumeth::StorySelectView;
using enum StorySelectView::Category;

constexpr int FirstCampaign = 31;
constexpr std::array SubButtonStoryCategoryList{MainGroupSelect, IdolSelect, EventSelect, TopicSelect, ExtraSelect};

bool HasNews(int button) {
    // The main stories have no check of their own and fall to the default. The index must be 0 to
    // 4, as it isn't checked here.
    switch (SubButtonStoryCategoryList[button]) {
        case IdolSelect: return StoryUtility::IsNewIdol();
        case EventSelect: return StoryUtility::IsNewEvent();
        case TopicSelect: return StoryUtility::IsNewTopic();
        case ExtraSelect: return StoryUtility::IsNewExtra();
        default: return false;
    }
}

bool IsArchiveOpen() {
    const auto view = ViewManager::Instance()->CurrentView();
    return view && view->ViewType == ViewType::StorySelect;
}

}  // namespace

void UIFooterCommuButtonGroup::Refresh(ViewType iRootViewType) {
    const bool isOpen = IsArchiveOpen();
    ShowButtons(FirstCampaign, [&](int i) {
        // With another view on top of the archive, the button is selected but the second flag
        // stays true, and Follow then jumps back. The flag is false only where Follow would find
        // nothing to do.
        const bool isSelected = Opens(iRootViewType) && StorySelectView::CurrentCategory() == SubButtonStoryCategoryList[i];
        return Face{isSelected, !isOpen || !isSelected, HasNews(i)};
    });
}

ViewType UIFooterCommuButtonGroup::Follow(int iButtonIndex) {
    const auto category = SubButtonStoryCategoryList.at(iButtonIndex);
    if (!IsArchiveOpen()) {
        StorySelectView::SetCategory(category);  // so that Refresh marks the button before the archive is open
        JumpView(ViewType::StorySelect, category);
    } else if (category == StorySelectView::CurrentCategory()) {
        // the archive already shows this category
    } else if (StorySelectView::IsChanging) {
        // The tap is ignored: the button of the present category stays marked.
        const auto present = std::ranges::find(SubButtonStoryCategoryList, StorySelectView::CurrentCategory());
        // If EventSelect is present, shown is 2 and the other buttons lose their mark. A category
        // without a button falls back to the first one.
        const int shown = present == SubButtonStoryCategoryList.end() ? 0 : int(present - SubButtonStoryCategoryList.begin());
        for (int i = 0; i < int(ButtonObjectList.size()); ++i) FooterFaces::Show(ButtonObjectList[i], i == shown, i != shown);
    } else if (auto* archive = Cast<StorySelectView>(ViewManager::Instance()->CurrentView())) {
        SystemSounds::Play(SEType::Decide);
        archive->ChangeCategory(category);
    }
    return ViewType::StorySelect;
}

}  // namespace Ovra

DESCRIBE(Ovra::UIFooterCommuButtonGroup)
