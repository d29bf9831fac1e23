#include "shell/popups/MessagePopupUtility.h"

#include "frame/popups/AdvVoiceDLContent.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupAnswer.h"
#include "frame/popups/SimpleTextAndButtonContent.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"

namespace Ovra::MessagePopupUtility {

void ShowVoiceDLPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    AdvVoiceDLContent::ShowPopup(std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

void ShowNgWordPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    KeyPopup::Show("community_f_popup_806", "common_popup_prohibited_word", MessagePopupButtonType::Close, std::move(iOnDestroyCallback),
                   std::move(iOnHiddenCallback));
}

void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    KeyPopup::Show("common_popup_network_error_title", "common_popup_network_error_line1", MessagePopupButtonType::Close, std::move(iOnDestroyCallback),
                   std::move(iOnHiddenCallback));
}

void ShowConnectedZelqidPopup() {
    KeyPopup::Show("navi_takeover_title", "title_menu_popup_40",
                   {KeyPopup::White(ContentAnswer::Cancel, "common_popup_btn_close"),
                    {ContentAnswer::Ok, PopupButtonType::White, PopupButtonClickSE::Decide, "title_menu_popup_41"}}, [](int id) {
                       if (id == ContentAnswer::Ok) WebViewContent::ShowPopup("navi_takeover_title", WebviewUrl::GetKorvaneId());
                   });
}

static void AskWhetherToLeave(TermsQuestion question) {
    constexpr int Back = 0, Leave = 1;
    KeyPopup::Show("title_start_04", "title_start_09", {KeyPopup::White(Back, "common_popup_btn_cancel"), KeyPopup::Red(Leave, question.leaveKey)},
                   [question](int id) {
                       if (id == Back) ShowTermsPopup(question);
                       else if (id == Leave) question.onLeave();
                   });
}

void ShowTermsPopup(TermsQuestion question) {
    constexpr int Refuse = 0, Accept = 1, Read = 2;
    SimpleTextAndButtonContent::ShowPopup(
        "title_start_04", TextOf(question.messageKey),
        {{Read, PopupButtonType::White, PopupButtonClickSE::Decide, "title_start_06"}},
        {KeyPopup::White(Refuse, "title_start_07"), KeyPopup::Red(Accept, "title_start_08")},
        [](int id) {
            if (id == Read) WebViewContent::ShowPopup("title_start_06", WebviewUrl::GetPolicy());
            return id != Read;
        },
        [question](int id) {
            if (id == Refuse) AskWhetherToLeave(question);
            else if (id == Accept) question.onAccept();
        });
}

}  // namespace Ovra::MessagePopupUtility
