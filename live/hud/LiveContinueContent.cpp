/*
 * Fills the popup that offers to continue a live for jewels, and opens a web page from it on an
 * upright screen.
 */
#include "live/hud/LiveContinueContent.h"

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "live/hud/UprightScreen.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"

namespace Ovra {

Ref<CommonPopupWindow> LiveContinueContent::ShowPopup(int iJewel, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto window = PopupManager::Instance()->ShowCommonPopup(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    auto* content = window ? Cast<LiveContinueContent>(window->Content) : nullptr;
    // If the popup can't be made or has other content, the text is left alone; the caller may get
    // a null window.
    if (content) content->irText->text = TextOf("live_play_popup_msg_10", iJewel, ItemUtility::GetQuilvarJewelAmount());
    return window;
}

void LiveContinueContent::OnShowSpecifiedCommercialTransactionLaw() {
    // Shared with the callback, which keeps it alive after this method returns.
    const auto upright = std::make_shared<Live::UprightScreen>();  // ends when the page is closed
    WebViewContent::ShowPopup("navi_buy_jewel_list_btn_01", WebviewUrl::GetSctl(), {}, [upright](PopupAnswer) { upright->End(); });
}

}  // namespace Ovra

DESCRIBE(Ovra::LiveContinueContent, FIELDS(irText), HANDLERS(OnShowSpecifiedCommercialTransactionLaw))
