/*
 * Opens a popup for one coin reward, with its sound, and fills it from the server's data.
 * ShowPopup stores the reward and Initialize reads it, so Initialize has to run after ShowContent
 * has returned.
 */
#include "screens/events/coins/CoinGashaGetRemunerationContent.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardIconM.h"
#include "screens/events/EventRewards.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

Ref<CoinGashaGetRemunerationContent> CoinGashaGetRemunerationContent::ShowPopup(Connection::EventCoinConsumptionRewardResult reward) {
    SystemSounds::Play("loginbonus_get");
    const auto content = PopupManager::Instance()->ShowContent<CoinGashaGetRemunerationContent>(BlueprintPath);
    if (content) content->reward_ = std::move(reward);
    return content;
}

void CoinGashaGetRemunerationContent::Initialize() {
    const auto& items = reward_.event_coin_gasha_reward_item_list;
    MessageText->text = TextOf("eventview_cngsh_pop_msg_04", reward_.consumption);
    // The popup shows just the first item of the reward. With an empty list, Show gets null and
    // the name stays blank.
    EventRewards::Show(items.empty() ? nullptr : &items.front(), *Icon, *Card);
    NameText->text = items.empty() ? "" : EventRewards::NameOf(items.front());
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::CoinGashaGetRemunerationContent, FIELDS(MessageText, NameText, Icon, Card))
