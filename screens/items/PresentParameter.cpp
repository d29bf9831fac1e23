/*
 * Turns three kinds of server records into rows of one shape, and writes such a row into the
 * element of a list. The overloads of Of build the rows: presents and history entries pass through
 * Read, while gasha cards are filled in directly. Show then chooses the card layout or the item
 * layout and takes its wording from GetName and GetItemCounter. Rows are plain values that share
 * no state with each other or with the records they came from.
 */
#include "screens/items/PresentParameter.h"

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "screens/cards/CardIconM.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Connection::ItemType;
using Connection::PresentType;

namespace {

// A limit in this year or later is shown as no limit by SetTimeLimitText.
constexpr int NeverEnds = 2099;
constexpr Vector2 NamePlace{-245, 37}, CardNamePlace{-140, 37};  // places of a row's name; a card's is farther right, after type and rarity

}  // namespace

// ---- from the server's records ----

bool PresentParameter::Read(const Connection::PresentStatus& present, PresentParameter& row) {
    // These fields are filled before the type is checked, so a false result leaves a half-filled
    // row, which the caller has to drop.
    row.id = present.present_id;
    row.kind = present.present_type;
    row.detail = present.comment;
    row.amount = present.amount;
    row.exchangeItemList = present.exchange_item_list;
    row.timeLimit = TimeUtility::GetEndTime(present.end_date).ToLocal();
    row.acquireDate = TimeUtility::LocalTime(present.create_date);
    switch (present.present_type) {
        case PresentType::Item:
            row.title = ItemUtility::GetName(present.item.mst_item_id);
            row.ItemType = present.item.item_type;
            row.itemId = present.item.mst_item_id;
            return true;
        case PresentType::Card:
            row.title = CardUtility::GetName(present.card.mst_card_id);
            // The whole card is kept: ShowCard draws from it, and its resource_id is what makes
            // Show treat the row as a card.
            row.cardStatus = present.card;
            return true;
        case PresentType::Achievement: row.title = ProfileUtility::GetAchivementNameText(present.achievement.mst_achievement_id); return true;
        default: return false;
    }
}

std::vector<PresentParameter> PresentParameter::Of(const std::vector<Connection::PresentStatus>& presents) {
    std::vector<PresentParameter> rows;
    for (const auto& present : presents)
        if (PresentParameter row; Read(present, row)) rows.push_back(std::move(row));
    return rows;
}

std::vector<PresentParameter> PresentParameter::Of(const std::vector<Connection::PresentHistoryStatus>& history) {
    std::vector<PresentParameter> rows;
    for (const auto& received : history) {
        PresentParameter row;
        if (!Read(received.present, row)) continue;
        // Read has set the id and date of the present itself; those of the history entry replace
        // them.
        row.id = received.present_history_id;
        row.acquireDate = TimeUtility::LocalTime(received.create_date);
        // A card that was replaced by items gets its comment wrapped in a text of its own. Other
        // history rows keep the plain comment.
        if (row.kind == PresentType::Card && !row.exchangeItemList.empty()) row.detail = TextOf("present_popup_receive_22", row.detail);
        rows.push_back(std::move(row));
    }
    return rows;
}

// For a card that the player had already, there is a row for each item that replaced it.
std::vector<PresentParameter> PresentParameter::Of(const std::vector<Connection::GashaCardHistoryStatus>& history) {
    std::vector<PresentParameter> rows;
    for (const auto& drawn : history) {
        const Connection::GashaCardStatus& card = drawn.gasha_card;
        PresentParameter row{.kind = PresentType::Card,
                             .title = card.card_name,
                             .detail = drawn.comment,
                             .timeLimit = TimeUtility::GetEndTime(drawn.end_date).ToLocal(),
                             .acquireDate = TimeUtility::LocalTime(drawn.create_date),
                             .isTicket = !card.is_new};
        // Filled before is_new is tested, because the rows of replacement items need the card too:
        // Show draws the card's picture for them, with the ticket option on.
        row.cardStatus.mst_card_id = card.mst_card_id;
        row.cardStatus.mst_idol_id = card.mst_idol_id;
        row.cardStatus.resource_id = card.resource_id;
        row.cardStatus.rarity = card.rarity;
        row.cardStatus.idol_type = card.idol_type;
        row.cardStatus.is_awakened = card.is_awakened;
        if (card.is_new) {
            rows.push_back(std::move(row));
            continue;
        }
        row.kind = PresentType::Item;
        // A known card with an empty item_list gives no row at all.
        for (const Connection::ItemStatus& item : card.item_list) {
            row.title = item.name;
            row.ItemType = item.item_type;
            // With is_double, an item amount of 3 becomes 6.
            row.amount = item.amount * (card.is_double ? 2 : 1);
            // Pushed as a copy, since the next item reuses this row and overwrites title, type and
            // amount.
            rows.push_back(row);
        }
    }
    return rows;
}

// ---- texts ----

std::string PresentParameter::GetItemCounter(std::string_view format) const {
    // Cards made by Read also end here, because their ItemType stays None.
    if (kind == PresentType::Achievement || ItemType == Connection::ItemType::None) return "";
    // The colour from format goes around the number first, so the unit added below stays
    // uncoloured.
    const std::string number = Format(format, Vyxo::NumberFormat(amount));
    switch (ItemType) {
        case Connection::ItemType::Money: return TextOf("present_popup_receive_11", number);
        case Connection::ItemType::LiveTicket:
        case Connection::ItemType::GashaTicket:
        case Connection::ItemType::Lesson: return TextOf("common_unit_006", number);
        default: return TextOf("common_unit_005", number);
    }
}

std::string PresentParameter::GetName(std::string_view format, std::string_view gap) const {
    if (kind != PresentType::Item) return title;
    // Money drops title and gap, as the counter's text names it already. Other items join all
    // three parts: title, gap, counter.
    return (ItemType == Connection::ItemType::Money ? "" : title + std::string(gap)) + GetItemCounter(format);
}

// Only the largest unit that isn't zero is shown, rounded down: 1 day 5 hours gives 1 day, 5 hours
// 40 minutes gives 5 hours, and 30 seconds gives 0 minutes. The limits in rows are local times, so
// now has to be local as well.
std::string PresentParameter::SetTimeLimitText(const DateTime& limit, const DateTime& now) {
    if (limit.Year() >= NeverEnds) return TextOf("present_timer_00");
    // Must come before the subtraction, or a limit that has passed would give a negative rest.
    if (limit < now) return TextOf("present_timer_03", "0");
    const TimeSpan rest = limit - now;
    if (rest.Days() > 0) return TextOf("present_timer_01", std::to_string(rest.Days()));
    if (rest.Hours() > 0) return TextOf("present_timer_02", std::to_string(rest.Hours()));
    return TextOf("present_timer_03", std::to_string(rest.Minutes()));
}

// ---- as a row ----

void PresentParameter::Show(SceneObject* element, const SpritePack& types, const Asset<Sprite>& achievement) const {
    const auto gui = Vyxo::GetGUI(element);
    // Decided by the card's picture and not by kind, since a gasha's replacement item has the kind
    // Item but is drawn as a card.
    const bool isCard = !cardStatus.resource_id.empty();
    gui.GetGUI("PresentDetail").SetText(detail);
    gui.GetGUI("PresentName").SetPosition(isCard ? CardNamePlace : NamePlace);
    gui.GetGUI("PresentName").SetText(isTicket ? title + "  " + GetItemCounter(NumString_Blue) : GetName(NumString_Blue, "  "));
    // Both layouts are switched explicitly, so an element that showed a card before can show an
    // item next.
    gui.GetGUI("Icon/Idol").SetActive(isCard);
    gui.GetGUI("Icon/Item").SetActive(!isCard);
    gui.GetGUI("Rarity").SetActive(isCard);
    gui.GetGUI("GroupIcon").SetActive(isCard);
    if (isCard) return ShowCard(element, types);
    const auto picture = gui.GetGUI("Icon/Item/Image");
    if (kind == PresentType::Item) ItemUtility::AttachIconSprite(itemId, picture.Image);
    else picture.SetSprite(achievement);
}

void PresentParameter::ShowCard(SceneObject* element, const SpritePack& types) const {
    const auto gui = Vyxo::GetGUI(element);
    const auto icon = gui.GetGUI("Icon/Idol/CardIconM").GetComponent<CardIconM>();
    icon->Initialize();
    icon->Option = CardIconMOption();
    icon->Option->ToTicket = isTicket;
    icon->ValidLongPress = false;
    icon->SetCardParam(CardParam(cardStatus, false));
    gui.GetGUI("Rarity").SetText(IdolUtility::GetIdolRarityString(cardStatus.rarity));
    // The enum's number is the index into the pack, so the order of the sprites must follow the
    // enum.
    gui.GetGUI("GroupIcon").SetSprite(types.Get(int(cardStatus.idol_type)));
}

}  // namespace Ovra
