// The player's items of one kind. Each has a button that uses it, or opens the screen for that.
//
//   JumpView(ViewType::ItemDetail, ItemDetailView::ItemState::LiveTicket);    without a parameter: the same kind as last time
#pragma once
#include <map>
#include <span>

#include "engine/core/DateTime.h"
#include "shell/views/ViewBase.h"
#include "wire/Common.h"

class Text;

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoScroll;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

class ItemDetailView : public ViewBase {
    COMPONENT(ItemDetailView, ViewBase)
public:
    enum class ItemState { ConsumeItem, AwakeItem, LessonTicket, GachaTicket, LiveTicket, Num };

    struct ItemDetailParameter {
        Connection::ItemStatus status;
        int amount;  // without those that have expired
    };
    // `tab` matters only for lesson tickets: 0 returns those for normal lessons, 1 those for master lessons.
    static std::vector<ItemDetailParameter> Parse(std::span<const Connection::ItemStatus> items, ItemState state, int tab, DateTime now);

    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goNoItem;  // shown for an empty list
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> goTabGroup;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void onChangeToggle(int iSelect, int iPrev);

protected:
    Routine OnInitialize() override;

private:
    using ItemStatus = Connection::ItemStatus;
    using Button = Vyxo::CustomGUI::VyxoButton;

    Routine _CheckSelectionTicketStatus();
    Routine StartRecoverStamina(ItemStatus item);
    int& Tab() { return Remembered<int>(); }
    void ShowItems();
    void SetUse(Button& button, const ItemStatus& item);
    void SetGashaJump(Button& button, const ItemStatus& item);

    static inline ItemState itemState_ = ItemState::ConsumeItem;

    std::vector<ItemDetailParameter> itemParameters_;
    std::map<int, int> ticketItemId2SalesId_;  // for each selection ticket, the id of a sale that offers it
};

}  // namespace Ovra::Lumeth
