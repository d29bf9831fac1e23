/*
 * Fills the popups that follow a request to receive presents. The popups for a single present
 * write straight into their texts and pictures when their setter is called. The two list popups
 * only store prepared entries in SetitemInfo; Initialize then gives their number to the scroll,
 * and RefreshElement fills one element at a time by its index. So SetitemInfo, and msgKey where
 * there is one, must be set before Initialize runs.
 */
#include "screens/items/PresentResultContents.h"

#include <algorithm>
#include <map>

#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardIconM.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Connection::CardStatus;
using Connection::ItemStatus;
using Connection::ItemType;
using Connection::PresentStatus;
using Connection::PresentType;

namespace {

// Shared by the popups for new and for replaced cards. The options are fresh and long press is
// off, so the icon only displays the card.
void ShowCard(const Vyxo::VyxoGUI& place, const CardStatus& card) {
    const auto icon = place.GetComponent<CardIconM>();
    icon->Initialize();
    icon->Option = CardIconMOption();
    icon->ValidLongPress = false;
    icon->SetCardParam(CardParam(card, false));
}

// The number of idol_type is the index into the pack.
Asset<Sprite> TypeMark(const CardStatus& card) { return SpritePack::Load("IdolTypeSpritePack")->Get(int(card.idol_type)); }

// Name and amount of what wasn't received, such as "Small spark drink  5".
std::string Refused(const ItemStatus& item, int amount) {
    return item.name + "  " + TextOf("common_value_color_down", amount) + ItemUtility::GetUnitByTypeId(item.item_type);
}

}  // namespace

void GetItemContent::SetParam(const PresentParameter& row, const Asset<Sprite>& achievement) {
    // The same wording as in a row of the list, but with the amount in the other colour and a gap
    // of one space.
    goItemText->text = row.GetName(PresentParameter::NumString_Red, " ");
    if (row.kind == PresentType::Item) ItemUtility::AttachIconSprite(row.itemId, goItemImage);
    else goItemImage->sprite = achievement;
}

void GetIdolContent::SetParam(const std::string& name, const CardStatus& card) {
    ShowCard(Vyxo::GetGUI(this, "CardIconM"), card);
    goItemText->text = name;
    goRarity->text = IdolUtility::GetIdolRarityString(card.rarity);
    goIdolType->sprite = TypeMark(card);
}

// Each item gets a block of its own, and the card is drawn again in each. With one item the second
// block is hidden; items after the second aren't shown.
void GetIdolExchangeContent::SetParam(const CardStatus& card, const std::vector<ItemStatus>& items) {
    const Ref<SceneObject> blocks[] = {goItem_1, goItem_2};
    for (size_t i = 0; i < std::size(blocks); ++i) {
        const auto block = Vyxo::GetGUI(blocks[i]);
        block.SetActive(i < items.size());
        // Checked before items[i] is read, which would be out of range for a hidden block.
        if (i >= items.size()) continue;
        ShowCard(block.GetGUI("CardIconM"), card);
        block.GetGUI("Item").SetText("{0} {1}", items[i].name, ItemUtility::GetUnitByTypeId(items[i].item_type, items[i].amount));
        block.GetGUI("Group").SetSprite(TypeMark(card));
        block.GetGUI("Group/Rarity").SetText(IdolUtility::GetIdolRarityString(card.rarity));
    }
}

// ---- presents beyond the maximum ----

void LimitItemContent::SetitemInfo(const PresentStatus& present) { goText->text = Refused(present.item, present.amount); }

// Adds up the presents that hold the same item: amounts of 5 and 3 become one entry of 8. It reads
// the item of each present without checking the type, so the presents passed in should hold items.
std::vector<ItemStatus> LimitAllItemContent::Grouped(const std::vector<PresentStatus>& presents) {
    std::vector<ItemStatus> items;
    for (const PresentStatus& present : presents) {
        auto same = std::ranges::find(items, present.item.item_id, &ItemStatus::item_id);
        if (same == items.end()) {
            // Appends, as same is the end here, and takes the new iterator because the insertion
            // may invalidate the old one.
            same = items.insert(same, present.item);
            // The amount that came with the item is cleared, so that only the amounts of presents
            // are counted.
            same->amount = 0;
        }
        same->amount += present.amount;
    }
    // Stable, so items with equal sort_id stay in the order in which they first appeared.
    std::ranges::stable_sort(items, {}, &ItemStatus::sort_id);
    return items;
}

void LimitAllItemContent::Initialize() {
    ViewPopupContentBase::Initialize();
    goText_->text = TextOf(msgKey);
    scroll_->SetScrollItemVal(int(items_.size()));
}

void LimitAllItemContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // A negative index becomes a huge number in the cast, so this one test covers both ends.
    if (size_t(iElementIndex) >= items_.size()) return;
    const ItemStatus& item = items_[size_t(iElementIndex)];
    Vyxo::GetGUI(iElementObject, "Text").SetText(Refused(item, item.amount));
}

// ---- many presents ----

std::vector<ReceiveAllItemContent::Line> ReceiveAllItemContent::Lines(const std::vector<PresentStatus>& presents) {
    enum Text { Jewels = 10, Cards = 19, Titles, Costumes };  // N in "present_popup_receive_N"; 11 to 18 are other item types
    struct Sum {
        int amount = 0, mst_item_id = 0;
    };
    // The map's order is the order of the lines: item types first, then cards, titles and
    // costumes.
    std::map<int, Sum> sums;    // by Text
    std::map<int, int> others;  // items of other types, by mst_item_id: each is called by its own name
    const auto addItem = [&](const ItemStatus& item, int amount) {
        // Types from Jewel to MasterLesson share one text per type, numbered from 10 upwards in
        // enum order: the type after Jewel gets 11. The range must not go past 18, or its sums
        // would mix with Cards at 19.
        if (item.item_type < ItemType::Jewel || item.item_type > ItemType::MasterLesson) {
            others[item.mst_item_id] += amount;
            return;
        }
        Sum& sum = sums[Jewels + int(item.item_type) - int(ItemType::Jewel)];
        // Amounts add up, while the first item's id is kept for the picture: 100 and 50 of one
        // type make 150 with the picture of the first.
        sum = {sum.amount + amount, sum.mst_item_id ? sum.mst_item_id : item.mst_item_id};
    };
    for (const PresentStatus& present : presents) {
        if (present.present_type == PresentType::Item) addItem(present.item, present.amount);
        else if (present.present_type == PresentType::Achievement) sums[Titles].amount += present.amount;
        else if (present.present_type == PresentType::Costume) sums[Costumes].amount += present.amount;
        else if (present.exchange_item_list.empty()) sums[Cards].amount += present.amount;
        else
            for (const ItemStatus& item : present.exchange_item_list) addItem(item, item.amount);
    }
    std::vector<Line> lines;
    for (const auto& [text, sum] : sums) {
        // Matters only for sums without an item id, since RefreshElement prefers the item's
        // picture.
        const char* sign = text == Cards ? "cards" : text == Costumes ? "dress" : "trophy";
        lines.push_back({TextOf(Format("present_popup_receive_{0}", text), sum.amount), sum.mst_item_id, sign});
    }
    // These follow the summed lines in order of item id, and need no sign because they have an
    // item's picture.
    for (const auto& [item, amount] : others) lines.push_back({ItemUtility::GetName(item) + "  " + Vyxo::NumberFormat(amount), item});
    return lines;
}

void ReceiveAllItemContent::SetitemInfo(const std::vector<PresentStatus>& presents) {
    lines_ = Lines(presents);
    // Set in both cases, so the warning is also hidden when no card was replaced.
    goWarning_->SetActive(std::ranges::any_of(
        presents, [](const PresentStatus& present) { return present.present_type == PresentType::Card && !present.exchange_item_list.empty(); }));
}

void ReceiveAllItemContent::Initialize() {
    ViewPopupContentBase::Initialize();
    scroll_->SetScrollItemVal(int(lines_.size()));
}

void ReceiveAllItemContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= lines_.size()) return;
    const auto& [text, item, sign] = lines_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Text").SetText(text);
    // Exactly one of the two pictures is switched on, as ids are 0 or positive.
    row.GetGUI("Item").SetActive(item > 0);
    row.GetGUI("Sign").SetActive(item == 0);
    // The sign "cards" loads "UI/Kit/Icons#cards".
    if (item > 0) ItemUtility::AttachIconSprite(item, row.GetGUI("Item").Image);
    else row.GetGUI("Sign").SetSprite(Resources::Get<Sprite>("UI/Kit/Icons#" + sign));
}

}  // namespace Ovra

DESCRIBE(Ovra::GetItemContent, FIELDS(goItemText, goItemImage))
DESCRIBE(Ovra::GetIdolContent, FIELDS(goItemText, goRarity, goIdolType))
DESCRIBE(Ovra::GetIdolExchangeContent, FIELDS(goItem_1, goItem_2))
DESCRIBE(Ovra::LimitItemContent, FIELDS(goText))
DESCRIBE(Ovra::LimitAllItemContent, FIELDS(scroll_, goText_), HANDLERS(RefreshElement))
DESCRIBE(Ovra::ReceiveAllItemContent, FIELDS(scroll_, goWarning_), HANDLERS(RefreshElement))
