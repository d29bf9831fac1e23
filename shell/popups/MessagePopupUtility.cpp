/*
 * Builds popups from text keys and acts on their answers. The question about the terms goes back
 * and forth between two popups: ShowTermsPopup leads to AskWhetherToLeave after a refusal, and
 * that leads back on Cancel. Both pass on the same TermsQuestion, whose onAccept or onLeave runs
 * once the player has decided.
 */
#include "shell/popups/MessagePopupUtility.h"

#include "frame/popups/KeyPopup.h"
#include "frame/popups/SimpleTextAndButtonContent.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"

namespace Ovra::MessagePopupUtility {

void ShowNgWordPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    // KeyPopup::Show takes the callback for the destruction first and the one for the hiding
    // second, the reverse of the order here.
    KeyPopup::Show("community_f_popup_806", "common_popup_prohibited_word", MessagePopupButtonType::Close, std::move(iOnDestroyCallback),
                   std::move(iOnHiddenCallback));
}

void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    KeyPopup::Show("common_popup_network_error_title", "common_popup_network_error_line1", MessagePopupButtonType::Close,
                   std::move(iOnDestroyCallback), std::move(iOnHiddenCallback));
}

void ShowConnectedZelqidPopup() {
    KeyPopup::Show("navi_takeover_title", "title_menu_popup_40",
                   {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_close"),
                    {PopupAnswer::Ok, PopupButtonType::White, PopupButtonClickSE::Decide, "title_menu_popup_41"}},
                   [](PopupAnswer answer) {
                       // After Cancel there is nothing more to do.
                       if (answer == PopupAnswer::Ok) WebViewContent::ShowPopup("navi_takeover_title", WebviewUrl::GetKorvaneId());
                   });
}

static void AskWhetherToLeave(TermsQuestion question) {
    KeyPopup::Show("title_start_04", "title_start_09",
                   {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"), KeyPopup::Red(PopupAnswer::Ok, question.leaveKey)},
                   [question](PopupAnswer answer) {
                       if (answer == PopupAnswer::Cancel) ShowTermsPopup(question);
                       else if (answer == PopupAnswer::Ok) question.onLeave();
                   });
}

// Both onAccept and onLeave must be set, as calling an empty std::function throws.
void ShowTermsPopup(TermsQuestion question) {
    // A value of its own for the button that opens the policy, so that the callbacks can tell it
    // from Ok and Cancel.
    constexpr PopupAnswer Read{2};
    SimpleTextAndButtonContent::ShowPopup(
        "title_start_04", TextOf(question.messageKey), {{Read, PopupButtonType::White, PopupButtonClickSE::Decide, "title_start_06"}},
        {KeyPopup::White(PopupAnswer::Cancel, "title_start_07"), KeyPopup::Red(PopupAnswer::Ok, "title_start_08")},
        [](PopupAnswer answer) {
            if (answer == Read) WebViewContent::ShowPopup("title_start_06", WebviewUrl::GetPolicy());
            // False for Read and true for other answers: reading the policy doesn't settle the
            // question.
            return answer != Read;
        },
        [question](PopupAnswer answer) {
            if (answer == PopupAnswer::Cancel) AskWhetherToLeave(question);
            else if (answer == PopupAnswer::Ok) question.onAccept();
        });
}

}  // namespace Ovra::MessagePopupUtility
