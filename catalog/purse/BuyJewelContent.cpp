/*
 * Shows the packs on sale and takes the player through buying one. Initialize copies the products
 * that PurchaseManager::Prepare has gathered, so Prepare must have run before. RefreshElement then
 * fills one row at a time, and a row's button starts _BuyJewel. That routine asks for
 * confirmation, awaits PurchaseManager::Purchase and reads the outcome from the manager's
 * purchaseState and error codes. These are shared state that ForgetResult clears, so the popups
 * that depend on them must come first.
 */
#include "catalog/purse/BuyJewelContent.h"

#include "catalog/purse/BuyJewel.h"
#include "catalog/purse/PersonalUtility.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/UserData.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/ErrorCodes.h"

namespace Ovra {

using Purchase::PurchaseManager;
using State = PurchaseManager::PurchaseState;

namespace {

constexpr int MostKinds = 6;  // the number of pictures for packs

}  // namespace

// The list is copied because Prepare empties the manager's own one. It must be filled before the
// scroll gets its row count, as RefreshElement reads from it.
void BuyJewelContent::Initialize() {
    productDataList_ = PurchaseManager::Instance()->productDataList;
    Scroll->SetScrollItemVal(int(productDataList_.size()));
    _RefreshJewelVal();
    ViewPopupContentBase::Initialize();
}

void BuyJewelContent::_RefreshJewelVal() {
    Vyxo::GetGUI(this, "PossesionGroup/Value").SetText(TextOf("navi_buy_jewel_list_msg_01", UserData::Instance()->Jewel()));
}

void BuyJewelContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElement) {
    // The cast turns a negative index into a huge one, so this one test refuses both -1 and, in a
    // list of five, 5.
    if (size_t(iElementIndex) >= productDataList_.size()) return;
    const Purchase::PurchaseProductData& product = productDataList_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElement);
    // An id without a picture of its own takes the nearest one: 9 shows pack6, and 0 shows pack1.
    row.GetGUI("Icon").SetSprite(
        Resources::Get<Sprite>(Format("UI/Items/Packs#pack{0}", std::clamp(product.shopItem.mst_shop_item_id, 1, MostKinds))));
    row.GetGUI("HeaderGroup/Name").SetText(TextOf(Format("ld_shop_item_name_{0}", product.shopItem.mst_shop_item_id)));
    row.GetGUI("HeaderGroup/Count").SetText(TextOf("navi_buy_jewel_list_msg_01", product.shopItem.amount));
    row.GetGUI("FooterGroup/Price").SetText(TextOf("navi_buy_jewel_list_msg_03", product.shopItem.reference_price));
    // The lambda holds its own copy of the product, so a click doesn't depend on the reference
    // into productDataList_.
    row.GetGUI("Button").VyxoButton->SetOnClickEvent([this, product] { StartRoutine(_BuyJewel(product)); });
}

// Locks the buttons until the player has seen the result, so that she can't pay twice.
Routine BuyJewelContent::_BuyJewel(Purchase::PurchaseProductData iProductData) {
    const WindowLock lock(Window);
    if (PersonalUtility::IsMinor()) {
        if (co_await AnswerTo(PopupManager::Instance()->ShowCommonPopup("Common/BuyJewel/ConsentCheckContent")) != PopupAnswer::Ok) co_return;
    }
    // The desktop's store doesn't ask for a confirmation, so the game does.
    const PopupAnswer bought = co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(
        {.ButtonType = MessagePopupButtonType::Custom,
         .CustomButtonList = {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"),
                              KeyPopup::Red(PopupAnswer::Ok, "navi_buy_jewel_ask_btn")},
         .Title = TextOf("navi_buy_jewel_list_title"),
         .Message = TextOf("navi_buy_jewel_ask", iProductData.shopItem.amount, iProductData.shopItem.reference_price)}));
    if (bought != PopupAnswer::Ok) co_return;

    const auto manager = PurchaseManager::Instance();
    // Has to be read before Purchase, which sets the flag itself. If it was already set, an older
    // purchase is open, and the result of this one says nothing about that, so the flag stays.
    // RetryError keeps it too, since the store may still hold a paid purchase.
    const bool isOlderUnsettled = BuyJewel::IsUnsettled();
    co_await manager->Purchase(iProductData.productId);
    if (manager->purchaseState != State::RetryError && !isOlderUnsettled) BuyJewel::SetUnsettled(false);
    // Needed after an error as well: Purchase first settles old receipts, so jewels may have been
    // credited even if the new purchase failed.
    co_await BuyJewel::RefreshJewels();
    _RefreshJewelVal();

    if (manager->IsErrorPurchaseState()) {
        co_await BuyJewel::ShowError();
        if (manager->occurredErrorCode == Connection::Error::ShopMaintenance) Hidden(PopupAnswer::Cancel);
    } else if (const auto finish = PopupManager::Instance()->ShowContent<BuyJewelFinishContent>("Common/BuyJewel/BuyJewelFinishContent")) {
        // Initialize builds its message from BuyAmount, which would otherwise still be 0.
        finish->BuyAmount = iProductData.shopItem.amount;
        co_await AnswerTo(finish);
    }
    // Comes last, because ShowError and the maintenance check need the codes that this clears.
    manager->ForgetResult();
}

void BuyJewelContent::OnShowPaymentServicesAct() {
    Scroll->StopMoveScroll();
    WebViewContent::ShowPopup("navi_buy_jewel_list_btn_00", WebviewUrl::GetPsa());
}
void BuyJewelContent::OnShowSpecifiedCommercialTransactionLaw() {
    Scroll->StopMoveScroll();
    WebViewContent::ShowPopup("navi_buy_jewel_list_btn_01", WebviewUrl::GetSctl());
}

void ConsentCheckContent::OnClickTermsOfService() { WebViewContent::ShowTermsOfService(); }

void BuyJewelFinishContent::Initialize() {
    MessageText->text = TextOf("navi_buy_jewel_result_msg_00", BuyAmount);
    // The total is up to date only because _BuyJewel awaits RefreshJewels before it shows this
    // popup.
    AmountText->text = TextOf("navi_buy_jewel_result_msg_01", UserData::Instance()->Jewel());
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::BuyJewelContent, FIELDS(Scroll), HANDLERS(RefreshElement, OnShowPaymentServicesAct, OnShowSpecifiedCommercialTransactionLaw))
DESCRIBE(Ovra::ConsentCheckContent, HANDLERS(OnClickTermsOfService))
DESCRIBE(Ovra::BuyJewelFinishContent, FIELDS(MessageText, AmountText))
DESCRIBE(Ovra::ErrorJewelContent)
