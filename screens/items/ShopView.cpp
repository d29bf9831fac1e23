/*
 * Sets up the shop screen and sends each menu button to its routine or popup. OnInitialize decides
 * whether songs are on sale and whether their button carries the "New" badge; OnBuySoundBtn takes
 * the badge off again after the song popup.
 */
#include "screens/items/ShopView.h"

#include "catalog/ItemUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "catalog/purse/RecoverStamina.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "screens/items/CheckVantorJewelContent.h"
#include "screens/items/Navigator.h"
#include "screens/songs/SoundBuyContent.h"
#include "session/GameData.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

Routine ShopView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    co_await UICharacter2d::CreateNavi(irNaviT_, UICharacter2d::enNAVI::RECEIVING);
    const auto settings = connection_->GetSettingFromCache();
    // Without cached settings, songs count as not on sale and the button stays hidden.
    const bool isOnSale = settings && settings->game_setting.enable_sale;
    irSoundBuyBtn->SetActive(isOnSale);
    // The badge needs a stamp older than the last change: 10:00 against 12:00 shows it, equal
    // times don't.
    if (isOnSale)
        Vyxo::GetGUI(irSoundBuyBtn.Get(), "New")
            .SetActive(TimeUtility::GetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::SongShop) <
                       GameData::Instance()->GetLastUpdateDate(Connection::LastUpdateDateType::SalesSong));
}

Routine ShopView::OnUpdateCoroutine() {
    Navigator::Speak(irNaviT_, SoundUtility::NaviVoice::NaviShop1);
    co_return;
}

void ShopView::OnMenuBtn(int iMenuId) {
    // Buttons pass the enum's number, from 0 for BuyVantorJewel to 3 for BuySound. Other numbers,
    // such as -1 or 4, do nothing.
    switch (Menu(iMenuId)) {
        case Menu::BuyVantorJewel: StartRoutine(BuyJewel::Run()); return;
        case Menu::VitalRecovery: StartRoutine(RecoverStamina::Run()); return;
        case Menu::CheckVantorJewel:
            CheckVantorJewelContent::ShowPopup(ItemUtility::GetPaymentQuilvarJewelAmount(), ItemUtility::GetFreeQuilvarJewelAmount());
            return;
        case Menu::BuySound: StartRoutine(OnBuySoundBtn()); return;
        default: return;
    }
}

Routine ShopView::OnBuySoundBtn() {
    co_await SoundBuyContent::Open();
    // Runs only once Open has finished; without a list, the badge stays.
    if (SoundBuyContent::HasList()) Vyxo::GetGUI(irSoundBuyBtn.Get(), "New").SetActive(false);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ShopView, FIELDS(irNaviT_, irSoundBuyBtn), HANDLERS(OnMenuBtn))
