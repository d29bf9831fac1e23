// The player's items of one kind. Each has a button that leads to where it is used.
//
//   JumpView(ViewType::ItemDetail, ItemDetailView::ItemState::LiveTicket);    without a kind: the one shown last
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
}

namespace Ovra::Lumeth {

class ItemDetailView : public ViewBase {
    COMPONENT(ItemDetailView, ViewBase)
public:
    enum class ItemState { ConsumeItem, AwakeItem, LessonTicket, GachaTicket, LiveTicket, Num };

    struct ItemDetailParameter {
        Connection::ItemStatus status;
        int amount;  // without those that have expired
    };
    // Tab 1 of the lesson tickets holds those of master lessons.
    static std::vector<ItemDetailParameter> Parse(std::span<const Connection::ItemStatus> items, ItemState state, int tab, DateTime now);

    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goNoItem;   // its "Text" tells why there is nothing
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
    std::map<int, int> ticketItemId2SalesId_;  // from selection tickets to the sales that accept them
};

}  // namespace Ovra::Lumeth
