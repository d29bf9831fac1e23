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

Ref<EventLoginBonusContent> EventLoginBonusContent::ShowPopup(std::vector<LoginBonusItemStatus> iItemList, int iEventId, HiddenCallback iOnHiddenCallback,
                                                              DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventLoginBonusContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                       std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->eventId = iEventId;
    content->loginBonusItemStatusList = std::move(iItemList);
    content->TitleTextKey = "eventview_login_bonus_title";
    return content;
}

void EventLoginBonusContent::Initialize() {
    ViewPopupContentBase::Initialize();
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(loginBonusItemStatusList.size()));
    irScroll_->SetScrollPosition(0);
}

void EventLoginBonusContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) < loginBonusItemStatusList.size()) StartRoutine(ShowItem(iElementIndex, iElementObject));
}

Routine EventLoginBonusContent::ShowItem(int index, Ref<SceneObject> element) {
    using namespace Lumeth;
    const LoginBonusItemStatus item = loginBonusItemStatusList[size_t(index)];
    const auto row = Vyxo::GetGUI(element.Get());
    const auto texts = TextManager::Instance();
    const auto icon = row.GetGUI("Icon");
    const auto showName = [&](int form) {
        row.GetGUI("NameAndNum").SetText(texts->GetText(Format("eventview_login_bonus_item_{0}", form), ItemUtility::GetName(item.mst_item_id), item.amount));
    };
    row.GetGUI("Description").SetText(texts->GetText("eventview_login_bonus_detail", ItemUtility::GetDesc(item.mst_item_id)));
    if (item.item_type == ItemType::EventTourTicket || item.item_type == ItemType::Macaroon) {
        icon.SetActive(true);
        if (item.item_type == ItemType::Macaroon) EventCommon::AttachKakeraIconSprite(eventId, EventCommon::KakeraType::ItemIcon, icon.Image);
        else EventCommon::AttachTicketIconSprite(eventId, EventCommon::TicketIconType::LargeIcon, icon.Image);
        showName(item.item_type == ItemType::Macaroon ? 3 : 4);
        co_return;
    }
    icon.SetActive(false);
    const auto picture = ItemUtility::GetIconSpriteData(item.mst_item_id);
    co_await Until([picture] { return picture->loaded; });
    if (irScroll_->GetElement(index) != element) co_return;  // it shows another one by now
    showName(2);
    icon.Image->sprite = picture->sprite;
    icon.SetActive(true);
}

}  // namespace Ovra

DESCRIBE(Ovra::EventLoginBonusContent, FIELDS(irScroll_))
