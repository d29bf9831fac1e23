/*
 * Puts the navigator on the support screen and turns the menu buttons' numbers into web pages or
 * popups. OnInitialize creates the figure under irNaviT_, and OnUpdateCoroutine looks it up there
 * again to give it its text and its reaction to a touch, so no pointer to it is kept in between.
 * The buttons come in through OnMenuBtn, which changes no state of the screen.
 */
#include "title/SupportView.h"

#include "catalog/SoundUtility.h"
#include "catalog/purse/PersonalUtility.h"
#include "chara/runtime/UICharacter2d.h"
#include "frame/data/TextOfTime.h"
#include "frame/popups/KeyPopup.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using SoundUtility::NaviVoice;

Routine SupportView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    co_await UICharacter2d::CreateNavi(irNaviT_, UICharacter2d::enNAVI::RECEIVING);
}

Routine SupportView::OnUpdateCoroutine() {
    // The figure may be missing; the greeting below is outside this block and is still played.
    if (UICharacter2d* navigator = UICharacter2d::Get(irNaviT_)) {
        navigator->SetText(TextOf(SoundUtility::GetNaviVoiceKey(NaviVoice::NaviSupport1)));
        navigator->RegistTouchEvent([] { SoundUtility::PlayNaviVoiceIfQuiet(NaviVoice::NaviSupport1); });
    }
    SoundUtility::PlayNaviVoice(NaviVoice::NaviSupport1);
    co_return;
}

// The number is the position in Menu: 0 opens the FAQ, 3 the birthday. None, Num and unknown
// numbers do nothing.
void SupportView::OnMenuBtn(int iMenuId) {
    switch (Menu(iMenuId)) {
        case Menu::FAQ: WebViewContent::ShowPopup("navi_support_00", WebviewUrl::GetFaq()); return;
        case Menu::Inquiry: WebViewContent::ShowPopup("navi_support_01", WebviewUrl::GetInquiry()); return;
        case Menu::ToS: return WebViewContent::ShowTermsOfService();
        case Menu::Birthday: return ShowBirthday();
        default: return;
    }
}

void SupportView::ShowBirthday() {
    const std::string message = PersonalUtility::IsRegistBirthDay() ? TextOfTime("navi_support_04", PersonalUtility::GetBirthDayDateTime())
                                                                    : TextOf("navi_support_05");  // not entered yet
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, TextOf("navi_support_03"), message);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::SupportView, FIELDS(irNaviT_), HANDLERS(OnMenuBtn))
