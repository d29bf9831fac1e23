#include "screens/items/ShopView.h"

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "frame/scenes/GameData.h"
#include "net/Connection.h"
#include "net/wire/Account.h"
#include "screens/items/BuyJewel.h"
#include "screens/items/RecoverStamina.h"
#include "screens/items/ItemUtility.h"
#include "sound/SoundBuyContent.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

Routine ShopView::OnInitialize() {
    const auto settings = mConnection->GetSettingFromCache();
    const bool isOnSale = settings && settings->game_setting.enable_sale;
    irSoundBuyBtn->SetActive(isOnSale);
    if (isOnSale)
        Vyxo::GetGUI(irSoundBuyBtn.Get(), "New")
            .SetActive(TimeUtility::GetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::SongShop) <
                       GameData::Instance()->GetLastUpdateDate(Connection::LastUpdateDateType::SalesSong));
    co_await NextFrame();
}

void ShopView::OnMenuBtn(int iMenuId) {
    switch (Menu(iMenuId)) {
        case Menu::BuyVantorJewel: StartRoutine(BuyJewel::Run()); return;
        case Menu::VitalRecovery: StartRoutine(RecoverStamina::Run()); return;
        case Menu::CheckVantorJewel: return ShowJewels();
        case Menu::BuySound: StartRoutine(OnBuySoundBtn()); return;
        default: return;
    }
}

Routine ShopView::OnBuySoundBtn() {
    co_await SoundBuyContent::Open();
    Vyxo::GetGUI(irSoundBuyBtn.Get(), "New").SetActive(false);
}

void ShopView::ShowJewels() {
    const auto texts = TextManager::Instance();
    const int paid = ItemUtility::GetPaymentQuilvarJewelAmount(), free = ItemUtility::GetFreeQuilvarJewelAmount();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, texts->GetText("shop_jewels"),
                                               texts->GetText("shop_jewels_text", paid + free, paid, free));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ShopView, FIELDS(irSoundBuyBtn), HANDLERS(OnMenuBtn))
