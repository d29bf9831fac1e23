/*
 * Handles the buttons of the title's menu popup. Pages open on top of the menu, while clearing the
 * cache is only asked for here: a yes closes the menu with ClearsCache, and TitleView::OnMenuBtn,
 * which gets that result, does the work.
 */
#include "title/TitleMenuContent.h"

#include "frame/popups/KeyPopup.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"

namespace Ovra {

void TitleMenuContent::OnMenuBtn(int iMenuId) {
    switch (Menu(iMenuId)) {
        case Menu::Information: WebViewContent::ShowNews(); return;
        case Menu::CacheClear: return AskCacheClear();
        case Menu::Inquiry: WebViewContent::ShowPopup("title_menu_popup_12", WebviewUrl::GetInquiry()); return;
        case Menu::FAQ: WebViewContent::ShowPopup("title_menu_popup_13", WebviewUrl::GetFaq()); return;
        default: return;
    }
}

void TitleMenuContent::AskCacheClear() {
    KeyPopup::Show("title_menu_popup_11", "title_menu_popup_21", MessagePopupButtonType::YesNo, {},
                   [menu = Ref<TitleMenuContent>(this)](PopupAnswer answer) {
                       // The question may outlive the menu, so the Ref is tested before use. Any
                       // answer but Ok leaves the menu open.
                       if (answer == PopupAnswer::Ok && menu) menu->Hidden(ClearsCache);
                       return true;
                   });
}

}  // namespace Ovra

DESCRIBE(Ovra::TitleMenuContent, HANDLERS(OnMenuBtn))
