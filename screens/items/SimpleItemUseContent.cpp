/*
 * Fills and sizes a popup that asks the player to confirm a payment. ShowPopup sets the texts and
 * chooses between the display for enough and for too little; ShowCard can then make room for a
 * card. Initialize measures what ShowPopup has set, so it has to run after it.
 */
#include "screens/items/SimpleItemUseContent.h"

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/cards/CardIconL.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SimpleItemUseContent> SimpleItemUseContent::ShowPopup(std::string_view iTitleKey, std::string_view iMsg, std::string_view iName,
                                                          std::string_view iUnit, int iAmount, int iUseNum, std::string_view iWarningText,
                                                          bool iIsSCTL_, std::vector<PopupButtonInfo> iButtonInfoList,
                                                          HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SimpleItemUseContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // The caller gets null as well and must test for it before calling ShowCard.
    if (!content) return nullptr;
    if (iButtonInfoList.empty())
        iButtonInfoList.push_back({.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_cancel"});
    content->TitleTextKey = iTitleKey;
    content->ButtonInfoList = std::move(iButtonInfoList);
    content->irMessage_->text = iMsg;
    content->irAmountTitle_->text = iName;

    // An exact match is enough: 50 of 50 leaves 0. With 30 of 50, only the amount 30 is written,
    // and irPrev_ and irAfter_ aren't touched.
    const bool isEnough = iAmount >= iUseNum;
    // Colours the number but not the unit, and groups thousands: 1200 becomes 1,200, and 0 still
    // shows a digit.
    const auto amount = [&](int number) { return Format("<color=#FF0098FF>{0:#,0}</color>{1}", number, iUnit); };
    content->irOK_->SetActive(isEnough);
    content->irNG_->SetActive(!isEnough);
    if (isEnough) {
        content->irPrev_->text = TextOf("common_value_0", iAmount);
        content->irAfter_->text = amount(iAmount - iUseNum);
    } else content->irAmountNG_->text = amount(iAmount);
    content->irWarning_->SetActive(!iWarningText.empty());
    content->irWarningText_->text = iWarningText;
    content->irSCTL_->SetActive(iIsSCTL_);
    return content;
}

// Call it once for a popup: each call adds 172 to the height and moves the parts below the card
// down by as much. A height of 400 becomes 572, and a message at -50 goes to -222.
void SimpleItemUseContent::ShowCard(const Connection::CardStatus& card) {
    constexpr float Height = 172;
    const auto icon = Vyxo::GetGUI(irCard_);
    icon.SetActive(true);
    icon.GetComponent<CardIconL>()->Initialize();
    icon.GetComponent<CardIconL>()->SetCardParam(CardParam(card, true));
    Vyxo::GetGUI(this).SetHeight(Vyxo::GetGUI(this).GetHeight() + Height);
    for (const auto& below : {Vyxo::GetGUI(irMessage_), Vyxo::GetGUI(irAmountFrame_).GetParentGUI(), Vyxo::GetGUI(irWarning_)})
        below.SetPositionY(below.GetPositionY() - Height);
}

void SimpleItemUseContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    // Reads the state that ShowPopup gave irSCTL_, to make room for the link.
    if (irSCTL_->IsActive()) gui.SetHeight(gui.GetHeight() + 40);
    // The frame follows the title's text: a title 100 wide gives a frame of 124.
    Vyxo::GetGUI(irAmountFrame_).SetWidth(irAmountTitle_->PreferredWidth() + 24);
    ViewPopupContentBase::Initialize();
}

void SimpleItemUseContent::OnShowSpecifiedCommercialTransactionLaw() {
    WebViewContent::ShowPopup("navi_buy_jewel_list_btn_01", WebviewUrl::GetSctl());
}

}  // namespace Ovra

DESCRIBE(Ovra::SimpleItemUseContent,
         FIELDS(irMessage_, irAmountTitle_, irPrev_, irAfter_, irAmountNG_, irWarningText_, irAmountFrame_, irOK_, irNG_, irWarning_, irSCTL_,
                irCard_),
         HANDLERS(OnShowSpecifiedCommercialTransactionLaw))
