/*
 * Shows the items of an event's login bonus as a scrolling list. ShowPopup stores the event id and
 * the list in the new content, Initialize tells the scroll how many rows there are, and the scroll
 * then calls RefreshElementEvent for each row that it needs filled. The data must therefore be
 * stored before Initialize runs.
 */
#include "screens/events/EventLoginBonusContent.h"

#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Connection::ItemType;
using Connection::LoginBonusItemStatus;

Ref<EventLoginBonusContent> EventLoginBonusContent::ShowPopup(std::vector<LoginBonusItemStatus> iItemList, int iEventId,
                                                              HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<EventLoginBonusContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // Needed for macaroons and tickets, whose icons come from the event's own bundle.
    content->eventId_ = iEventId;
    content->loginBonusItemStatusList_ = std::move(iItemList);
    content->TitleTextKey = "eventview_login_bonus_title";
    return content;
}

void EventLoginBonusContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Registered before the count is set, so that no row is asked for without someone to fill it.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(loginBonusItemStatusList_.size()));
    irScroll_->SetScrollPosition(0);
}

void EventLoginBonusContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    using namespace Lumeth;
    // The cast also turns a negative index into a huge one, so this one test covers both ends.
    if (size_t(iElementIndex) >= loginBonusItemStatusList_.size()) return;
    const LoginBonusItemStatus& item = loginBonusItemStatusList_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    const bool isTicket = item.item_type == ItemType::EventTourTicket, isMacaroon = item.item_type == ItemType::Macaroon;
    // Selects the wording: a macaroon uses eventview_login_bonus_item_3, a ticket ends in 4 and
    // anything else in 2. All of them get the name and the amount.
    const int form = isMacaroon ? 3 : isTicket ? 4 : 2;
    row.GetGUI("NameAndNum").SetText(TextOf(Format("eventview_login_bonus_item_{0}", form), ItemUtility::GetName(item.mst_item_id), item.amount));
    row.GetGUI("Description").SetText(TextOf("eventview_login_bonus_detail", ItemUtility::GetDesc(item.mst_item_id)));
    const auto icon = row.GetGUI("Icon");
    if (isMacaroon) EventCommon::AttachKakeraIconSprite(eventId_, EventCommon::KakeraType::ItemIcon, icon.Image);
    else if (isTicket) EventCommon::AttachTicketIconSprite(eventId_, EventCommon::TicketIconType::LargeIcon, icon.Image);
    else ItemUtility::AttachIconSprite(item.mst_item_id, icon.Image);
}

}  // namespace Ovra

DESCRIBE(Ovra::EventLoginBonusContent, FIELDS(irScroll_))
