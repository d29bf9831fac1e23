/*
 * Opens a popup with a text and its own row of buttons, and makes the content taller to fit the
 * text. ShowPopup fills in the content that PopupManager returns; Initialize then measures the
 * text and lets the base class set up the window. The text must therefore be set before Initialize
 * runs.
 */
#include "frame/popups/SimpleTextAndButtonContent.h"

#include <algorithm>

#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SimpleTextAndButtonContent> SimpleTextAndButtonContent::ShowPopup(std::string_view iTitleKey, std::string_view iText,
                                                                      const std::vector<PopupButtonInfo>& iWindowBtnInfo,
                                                                      std::vector<PopupButtonInfo> iFooterBtnInfo, HiddenCallback iOnHiddenCallback,
                                                                      DestroyCallback iOnDestroyCallback, std::string_view) {
    const auto content = PopupManager::Instance()->ShowContent<SimpleTextAndButtonContent>(
        "Common/SimpleTextAndButtonContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->TitleTextKey = iTitleKey;
    content->ButtonInfoList = std::move(iFooterBtnInfo);
    content->irText->text = iText;
    // Entries past ButtonMax are ignored: with three, i stops at 1. The template must list a
    // button for each i used, as at() throws otherwise.
    for (int i = 0; i < std::min(ButtonMax, int(iWindowBtnInfo.size())); ++i) {
        const PopupButtonInfo& info = iWindowBtnInfo[i];
        OvraButton& button = *content->irButtons.at(i);
        button.Host()->SetActive(true);
        // The id is copied, because info refers to the caller's vector, which may be gone by the
        // time of the click.
        button.SetOnClickEvent([content, id = info.ID] { content->Hidden(id); });
        button.SetText(info.TextKey);
        button.ClickSEType = SEType(info.ClickSE);
        button.Refresh();
    }
    return content;
}

void SimpleTextAndButtonContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    // Adds to the present height, so a second call would make the content taller again.
    gui.SetHeight(gui.GetHeight() + irText->PreferredHeight());
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::SimpleTextAndButtonContent, FIELDS(irText, irButtons))
