/*
 * Fills the popups in which the player confirms a stamina recovery, picks an item for it and sees
 * the result. The two confirmations share a base class: its Update calls the virtual ShowGain,
 * which works out a Preview and writes it to the rows, and ContentUpdate repeats this when the
 * player's stamina has changed. The result popups take their numbers from the server's reply, so
 * that reply has to be set before Initialize. The list keeps its own copies of the usable items
 * and hands the chosen one to a callback. Buttons are changed before the base Initialize runs.
 */
#include "catalog/purse/RecoverStaminaContents.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/purse/RecoverStamina.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "net/UserData.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using RecoverStamina::Preview;

namespace {

// Height of one extra row. Texts that move to make room shift by the same amount, so the two stay
// in step.
constexpr float RowHeight = 38;
constexpr int Short = 0xFF0098;  // colour of an amount that is too small

void Grow(const Vyxo::VyxoGUI& content, float by = RowHeight) { content.SetHeight(content.GetHeight() + by); }

// The test for an active row makes repeated calls harmless. ShowGain runs again whenever the
// stamina changes, and without the test the popup would grow by another 38 each time.
void Reveal(const Vyxo::VyxoGUI& content, const Vyxo::VyxoGUI& row) {
    if (row.Active()) return;
    row.SetActive(true);
    Grow(content);
}

void ShowStamina(const Vyxo::VyxoGUI& content, const Preview& preview) {
    const auto row = content.GetGUI("DisplayInfoGroup/StaminaGroup/DisplayGroup");
    row.GetGUI("Before").SetText("{0:#,0}", preview.vitality);
    row.GetGUI("After").SetText(TextOf("navi_rcvy_prm_02", preview.vitality + preview.vitalityGain, preview.vitalityGain));
}

// Shows the row for live tickets only when some are gained.
void ShowTickets(const Vyxo::VyxoGUI& content, int before, int gain) {
    if (gain <= 0) return;
    const auto group = content.GetGUI("DisplayInfoGroup/TicketGroup");
    Reveal(content, group);
    const auto row = group.GetGUI("DisplayGroup");
    // The row exists in two layouts, one with Before and After and one with a single Text. Testing
    // for the nodes lets confirmations and results share this function.
    if (const auto text = row.GetGUI("Before")) text.SetText("{0:#,0}", before);
    row.GetGUI(row.GetGUI("After") ? "After" : "Text").SetText(TextOf("navi_rcvy_prm_02", before + gain, gain));
}

void ShowTickets(const Vyxo::VyxoGUI& content, const Preview& preview) {
    ShowTickets(content, preview.tickets, preview.ticketGain);
    if (preview.lost <= 0) return;
    const auto text = content.GetGUI("DisplayInfoGroup/Lost");
    // The test for an inactive text lets the shift happen once. It has to come before Reveal,
    // which activates the text; otherwise a later refresh would move it by another 38.
    if (preview.ticketGain <= 0 && !text.Active()) text.AddPositionY(RowHeight);  // it takes the place of the tickets' row
    Reveal(content, text);
    text.SetText(TextOf("common_lost_tickets", preview.lost));
}

void PlayUse() { SystemSounds::Play("use_item"); }

}  // namespace

bool RecoverStamina::IsRecoverItem(const Connection::ItemStatus& item) { return item.item_type == Connection::ItemType::Recover && item.amount > 0; }

void RecoverPopupContent::Initialize() {
    // Update comes first, so the rows are filled and the Ok button's Enable is decided when the
    // base class initializes.
    Update();
    ViewPopupContentBase::Initialize();
}

void RecoverPopupContent::ContentUpdate() {
    // Compares with the stamina on display, so the texts are rewritten only after a change.
    // Refresh follows Update because Update changes the button's Enable in the list.
    if (vitality_ == UserData::Instance()->Vitality()) return;
    Update();
    Refresh();
}

void RecoverPopupContent::Update() {
    vitality_ = UserData::Instance()->Vitality();
    ShowGain();
    for (PopupButtonInfo& button : ButtonInfoList)
        if (button.ID == PopupAnswer::Ok) button.Enable = !UserData::Instance()->IsMaxVitality();  // the server refuses if it is full
}

// ---- jewels ----

void UseJewelPopupContent::Initialize() {
    const int jewels = ItemUtility::GetQuilvarJewelAmount(), price = ItemUtility::GetRecoverStaminaUseJewel();
    const auto gui = Vyxo::GetGUI(this);
    gui.GetGUI("Infomation").SetText(TextOf("navi_rcvy_jewel_msg_00", price));
    const auto row = gui.GetGUI("DisplayInfoGroup/JewelGroup/DisplayGroup");
    row.GetGUI("Before").SetText(TextOf("navi_rcvy_prm_00", jewels));
    // With 30 jewels and a price of 50 the rest would be -20, so the After value and its arrow are
    // hidden and the present amount is coloured instead.
    if (jewels < price) {
        row.GetGUI("Arrow").SetActive(false);
        row.GetGUI("After").SetActive(false);
        row.GetGUI("Before").SetFontColor(Vyxo::ToColor(Short));
    } else row.GetGUI("After").SetText(TextOf("navi_rcvy_prm_01", jewels - price));

    if (jewels < price) {
        gui.GetGUI("Warning").SetActive(true);
        gui.GetGUI("Message").AddPositionY(RowHeight);
        Grow(gui);
        // Replaces the last button, so the list must not be empty here. Update then finds no Ok
        // button to disable, and buying jewels stays possible even when the stamina is full.
        ButtonInfoList.back() = {.ID = BuyJewels, .Type = PopupButtonType::Red, .TextKey = "navi_rcvy_jewel_btn_00"};
    }
    RecoverPopupContent::Initialize();
}

void UseJewelPopupContent::ShowGain() {
    // Jewels give a whole maximum, however much stamina is left. With 30 of 100, the gain of 100
    // puts 70 into stamina, and the other 30 goes toward live tickets.
    const Preview preview = Preview::Of(UserData::Instance()->MaxVitality());
    ShowStamina(Vyxo::GetGUI(this), preview);
    ShowTickets(Vyxo::GetGUI(this), preview);
}

void UseJewelPopupContent::OnShowSpecifiedCommercialTransactionLaw() {
    WebViewContent::ShowPopup("navi_buy_jewel_list_btn_01", WebviewUrl::GetSctl());
}

void UseJewelResultPopupContent::Initialize() {
    PlayUse();
    const auto gui = Vyxo::GetGUI(this), rows = gui.GetGUI("DisplayInfoGroup");
    const auto& reply = UseJewelReply;
    rows.GetGUI("JewelGroup/DisplayGroup/Text").SetText(TextOf("navi_rcvy_prm_01", reply.after_jewel));
    rows.GetGUI("StaminaGroup/DisplayGroup/Text")
        .SetText(TextOf("navi_rcvy_prm_02", reply.after_vitality, reply.after_vitality - reply.before_vitality));
    // When the reply shows no more tickets than before, the difference is 0 and the tickets' row
    // stays hidden.
    ShowTickets(gui, reply.before_live_ticket, reply.after_live_ticket - reply.before_live_ticket);
    ViewPopupContentBase::Initialize();
}

// ---- items ----

void UseStaminaItemSelectPopupContent::Initialize() {
    ViewPopupContentBase::Initialize();
    RefreshScroll();
}

// Rebuilds the list from the player's present stock, so it can be called again after an item has
// been used. The items must be in place before the scroll gets their number, since RefreshElement
// reads them by index.
void UseStaminaItemSelectPopupContent::RefreshScroll() {
    itemList_.clear();
    for (const auto& item : ItemUtility::GetStatusList())
        if (RecoverStamina::IsRecoverItem(item)) itemList_.push_back(item);
    // Items with equal sort_id keep the order in which GetStatusList gives them.
    std::ranges::stable_sort(itemList_, {}, &Connection::ItemStatus::sort_id);
    Scroll->Host()->SetActive(!itemList_.empty());
    Vyxo::GetGUI(this, "List/NoItem").SetActive(itemList_.empty());
    Scroll->SetScrollItemVal(int(itemList_.size()));
    Scroll->ResetDisplay();
}

void UseStaminaItemSelectPopupContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // As a size_t a negative index becomes a huge number, so this one comparison rejects -1 as
    // well as an index past the end.
    if (size_t(iElementIndex) >= itemList_.size()) return;
    const Connection::ItemStatus& item = itemList_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    ItemUtility::AttachIconSprite(item.mst_item_id, row.GetGUI("ItemIcon").Image);
    row.GetGUI("HeaderGroup/Name").SetText(ItemUtility::GetName(item.mst_item_id));
    row.GetGUI("HeaderGroup/Possession").SetText(TextOf("navi_rcvy_item_msg_00", item.amount));
    row.GetGUI("Infomation").SetText(ItemUtility::GetDesc(item.mst_item_id));
    row.GetGUI("WarningGroup/Text").SetText(TextOf("navi_rcvy_item_msg_01", item.max_amount));
    const auto use = row.GetGUI("UseButton").VyxoButton;
    use->SetEnable(!UserData::Instance()->IsMaxVitality());
    // Captures a copy of the item. A reference into itemList_ would dangle as soon as
    // RefreshScroll clears the list.
    use->SetOnClickEvent([this, item] {
        if (OnSelectItemCallback) OnSelectItemCallback(item);
    });
}

void UseStaminaItemPopupContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    ItemUtility::AttachIconSprite(ItemStatus.mst_item_id, IconImage);
    gui.GetGUI("Name").SetText(ItemUtility::GetName(ItemStatus.mst_item_id));
    const auto row = gui.GetGUI("DisplayInfoGroup/DrinkGroup/DisplayGroup");
    row.GetGUI("Before").SetText(TextOf("navi_rcvy_prm_00", ItemStatus.amount));
    // One item is used at a time, so 3 becomes 2. IsRecoverItem lets through only amounts above 0,
    // so for an item from the list this can't go below 0.
    row.GetGUI("After").SetText(TextOf("navi_rcvy_prm_00", ItemStatus.amount - 1));
    RecoverPopupContent::Initialize();
}

void UseStaminaItemPopupContent::ShowGain() {
    const auto gui = Vyxo::GetGUI(this);
    const Preview preview = Preview::Of(RecoverStamina::StaminaOf(ItemStatus, UserData::Instance()->MaxVitality()));
    // Names the part that the stamina can take, not the item's full worth: an item worth 50, used
    // at 80 of 100, shows 20 here.
    gui.GetGUI("Infomation").SetText(TextOf("navi_rcvy_item_msg_02", preview.vitalityGain));
    ShowStamina(gui, preview);
    ShowTickets(gui, preview);
}

void UseStaminaItemResultPopupContent::Initialize() {
    PlayUse();
    const auto gui = Vyxo::GetGUI(this), rows = gui.GetGUI("DisplayInfoGroup");
    const auto& reply = UseItemReply;
    const int gain = reply.after_vitality - reply.before_vitality, tickets = reply.after_live_ticket - reply.before_live_ticket;
    gui.GetGUI("Message0").SetText(TextOf("navi_rcvy_item_msg_04", ItemUtility::GetName(reply.mst_item_id), gain));
    rows.GetGUI("DrinkGroup/DisplayGroup/Text").SetText(TextOf("navi_rcvy_prm_01", reply.after_item_amount));
    rows.GetGUI("StaminaGroup/DisplayGroup/Text").SetText(TextOf("navi_rcvy_prm_02", reply.after_vitality, gain));
    ShowTickets(gui, reply.before_live_ticket, tickets);
    const bool isFull = reply.after_live_ticket == ItemUtility::GetLiveTicketMaxAmount();
    // No ticket gained gives message 05, even if the tickets were already full. With a maximum of
    // 10, going from 8 to 10 gives 07 and from 8 to 9 gives 06.
    gui.GetGUI("Message1").SetText(TextOf(tickets < 1 ? "navi_rcvy_item_msg_05" : isFull ? "navi_rcvy_item_msg_07" : "navi_rcvy_item_msg_06"));
    // Ok would use another item, so it is removed when none is left or the stamina is full. This
    // has to be done before the base Initialize.
    if (reply.after_item_amount == 0 || UserData::Instance()->IsMaxVitality())
        std::erase_if(ButtonInfoList, [](const PopupButtonInfo& button) { return button.ID == PopupAnswer::Ok; });
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::RecoverPopupContent)
DESCRIBE(Ovra::UseJewelPopupContent, HANDLERS(OnShowSpecifiedCommercialTransactionLaw))
DESCRIBE(Ovra::UseJewelResultPopupContent)
DESCRIBE(Ovra::UseStaminaItemSelectPopupContent, FIELDS(Scroll), HANDLERS(RefreshElement))
DESCRIBE(Ovra::UseStaminaItemPopupContent, FIELDS(IconImage))
DESCRIBE(Ovra::UseStaminaItemResultPopupContent)
