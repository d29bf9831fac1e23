/*
 * Fills a scroll list with texts and reports the index the player ends up with. Show stores the
 * texts, start index and callback; Initialize sizes the list from them, and RefreshElement fills a
 * row when the list asks for it. A tap only moves SelectIndex, which is reported when the window
 * is destroyed.
 */
#include "screens/cards/ItemPickerContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<ItemPickerContent> ItemPickerContent::Show(std::vector<std::string> iTextList, int iSelectIndex, std::function<void(int)> iFinishCallback) {
    const auto content = PopupManager::Instance()->ShowContent<ItemPickerContent>("Idol/Common/ItemPickerContent");
    if (!content) return nullptr;
    content->TextList = std::move(iTextList);
    content->SelectIndex = iSelectIndex;
    content->Window->OnDestroyCallback = [content, finish = std::move(iFinishCallback)](PopupAnswer answer) {
        finish(answer == PopupAnswer::Ok ? content->SelectIndex : -1);
    };
    return content;
}

void ItemPickerContent::Initialize() {
    Scroll->SetScrollItemVal(int(TextList.size()));
    if (SelectIndex > 0) Scroll->SetFittingPosition(SelectIndex, 0.5f, 0.5f);
    ViewPopupContentBase::Initialize();
}

void ItemPickerContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so one test covers both ends.
    if (size_t(iElementIndex) >= TextList.size()) return;
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Text").SetText(TextList[size_t(iElementIndex)]);
    row.GetGUI("Select").SetActive(iElementIndex == SelectIndex);
    row.VyxoButton->SetOnClickEvent([this, iElementIndex] {
        PlayDecideSE();
        SelectIndex = iElementIndex;
        // Redraws the rows, so that the mark leaves the old one.
        Scroll->ResetDisplay();
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::ItemPickerContent, FIELDS(Scroll), HANDLERS(RefreshElement))
