/*
 * Shows rewards as rows of a scroll list. ShowPopup opens the popup and stores the rows and the
 * warning; Initialize then sizes the popup and tells the scroll how many rows there are. The
 * scroll gets the content of its elements through RefreshElementEvent, which reads list_ by index.
 */
#include "frame/popups/RewardListContent.h"

#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<RewardListContent> RewardListContent::ShowPopup(std::string_view iTitleKey, std::span<const RewardParamater> iList, std::string_view iWarning,
                                                    HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    SystemSounds::Play("get_item");
    const auto content =
        PopupManager::Instance()->ShowContent<RewardListContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->TitleTextKey = iTitleKey;
    // Copied, because the rows are read again while the player scrolls, when the caller's span may
    // be gone.
    content->list_.assign(iList.begin(), iList.end());
    content->irWarningText_->text = iWarning;
    // Initialize reads this state to decide on the height, so it must be set before.
    content->irWarning_->SetActive(!iWarning.empty());
    return content;
}

void RewardListContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    if (!irWarning_->IsActive()) gui.SetHeight(gui.GetHeight() - Vyxo::GetGUI(irWarning_).GetHeight());
    ViewPopupContentBase::Initialize();
    // Added before the number of rows is set, so that no element can be filled without it.
    irScroll_->RefreshElementCallback.Add(this, [this](int index, int, Ref<SceneObject> element) { RefreshElementEvent(index, element.Get()); });
    irScroll_->SetScrollItemVal(int(list_.size()));
    irScroll_->SetScrollPosition(0);
}

void RewardListContent::RefreshElementEvent(int iElementIndex, SceneObject* iElementObject) const {
    // The cast turns a negative index into a huge one, so this single test covers both ends.
    if (size_t(iElementIndex) >= list_.size()) return;
    const RewardParamater& row = list_[size_t(iElementIndex)];
    const auto element = Vyxo::GetGUI(iElementObject);
    const auto show = [&](std::string_view child, const std::string& text) {
        // A child that the row's template doesn't have is skipped.
        if (const auto gui = element.GetGUI(child)) gui.SetText(text);
    };
    show("Terms", row.terms);
    show("Text", row.text);
    show("RewardText", row.reward);
    if (const auto icon = element.GetGUI("Icon")) {
        icon.SetSprite(row.sprite);
        icon.SetImageColor(Color(1, 1, 1, 1));
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::RewardListContent, FIELDS(irScroll_, irWarning_, irWarningText_))
