/*
 * Shows a popup with a group of toggles and remembers which one is chosen. ShowPopup sets the
 * first choice and the labels, and OnChangeToggle keeps the choice up to date for the popup's
 * callbacks to read.
 */
#include "frame/popups/SimpleToggleGroupContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SimpleToggleGroupContent> SimpleToggleGroupContent::ShowPopup(std::string_view iTitleKey, std::string_view iSubTitleKey,
                                                                  std::span<const std::string> iToggleNameKey,
                                                                  std::vector<PopupButtonInfo> iButtonInfoList, int iSelectToggleId,
                                                                  HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<SimpleToggleGroupContent>("Common/SimpleToggleGroupContent",
                                                                                         std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    const auto gui = Vyxo::GetGUI(content);
    const int count = int(iToggleNameKey.size());
    gui.GetGUI("Title/Text").SetText(TextOf(iSubTitleKey));
    // An id at or past the number of names falls back to the first toggle: with three names, 3
    // becomes 0 and 2 stays.
    content->selectToggleId_ = iSelectToggleId < count ? iSelectToggleId : 0;
    if (const auto group = gui.GetGUI("VyxoToggleGroup").VyxoToggleGroup) group->Select(content->selectToggleId_);
    for (int i = 0; i < toggleMax; ++i) {
        // i fills in the number, from VyxoToggle0 to VyxoToggle3. A toggle that the template lacks
        // is passed over, and one without a name is hidden.
        const auto toggle = gui.GetGUI("VyxoToggleGroup/VyxoToggle{0}", i);
        if (!toggle) continue;
        toggle.SetActive(i < count);
        if (i < count) toggle.GetGUI("Text").SetText(TextOf(iToggleNameKey[i]));
    }
    content->TitleTextKey = iTitleKey;
    // An empty list keeps the buttons set in the template.
    if (!iButtonInfoList.empty()) content->ButtonInfoList = std::move(iButtonInfoList);
    return content;
}

void SimpleToggleGroupContent::OnChangeToggle(int iSelectToggleId, int) {
    selectToggleId_ = iSelectToggleId;
    PlayDecideSE();
}

}  // namespace Ovra

DESCRIBE(Ovra::SimpleToggleGroupContent, HANDLERS(OnChangeToggle))
