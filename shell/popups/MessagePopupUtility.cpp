#include "shell/popups/MessagePopupUtility.h"

#include "frame/data/TextManager.h"
#include "frame/popups/AdvVoiceDLContent.h"
#include "frame/popups/PopupManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"

namespace Ovra::MessagePopupUtility {
namespace {

void Show(std::string_view title, std::string_view message, HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto texts = TextManager::Instance();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, texts->GetText(title),
                                               texts->GetText(message), std::move(onHidden), std::move(onDestroyed));
}

}  // namespace

void ShowVoiceDLPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    AdvVoiceDLContent::ShowPopup(std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

void ShowNgWordPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    Show("community_f_popup_806", "common_popup_prohibited_word", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    Show("common_popup_network_error_title", "common_popup_network_error_line1", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

void ShowConnectedZelqidPopup() {
    const auto texts = TextManager::Instance();
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::Custom;
    param.CustomButtonList = {{0, PopupButtonType::White, PopupButtonClickSE::Cancel, "common_popup_btn_close"},
                              {1, PopupButtonType::White, PopupButtonClickSE::Decide, "title_menu_popup_41"}};
    param.Title = texts->GetText("navi_takeover_title");
    param.Message = texts->GetText("title_menu_popup_40");
    PopupManager::Instance()->ShowMessagePopup(std::move(param), nullptr, [](int id) {
        if (id == 1) WebViewContent::ShowPopup("navi_takeover_title", WebviewUrl::GetKorvaneId());
    });
}

}  // namespace Ovra::MessagePopupUtility
