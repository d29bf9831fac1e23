/*
 * Keeps the player's units while they are edited and sends the changed ones to the server.
 * FromCache builds the working copy from the cached reply and carries over edits that weren't
 * sent; ChangeCard, Take and the screens then alter it and set ChangeSettingFlg. SaveUnits and
 * SaveUnitsInBackground both go through Send, which collects the marked units and replaces the
 * cached list with the reply. CardChoice and CostumeChoice hand the same shared object to the
 * pickers, so edits come back with it.
 */
#include "screens/units/UnitSettingInfo.h"

#include <algorithm>
#include <utility>

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/ConnectionManager.h"
#include "session/GameData.h"
#include "wire/Cards.h"

namespace Ovra {
namespace {

constexpr size_t Units = 9, Slots = 5;

// Exists while changes are sent. Calls of Send wait for each other, so that an older change can't replace a newer one. After an error, the
// units that were sent are marked as changed again.
struct Sending {
    UnitSettingInfo& info;
    const Connection::SetUnitArgs& args;
    // Stays false if the routine ends early, for instance through an exception, so the destructor
    // marks the units again in that case too.
    bool isTaken = false;

    Sending(UnitSettingInfo& info, const Connection::SetUnitArgs& args) : info(info), args(args) { info.IsSending = true; }
    Sending(const Sending&) = delete;
    ~Sending() {
        info.IsSending = false;
        if (isTaken) return;
        // Relies on the units still being in the list, because the result of find isn't tested.
        for (const Connection::SetUnitParam& sent : args.param_list)
            std::ranges::find(info.UnitInfoList, sent.unit_num, &UnitInfo::ID)->ChangeSettingFlg = true;
    }
};

// Returns true only if the server replied; false can also mean that there was nothing to send. The
// shared pointer keeps the settings alive even if the screen is gone before the reply.
RoutineOf<bool> Send(std::shared_ptr<UnitSettingInfo> info, bool isAlwaysSent, bool isShown) {
    while (info->IsSending) co_await NextFrame();
    Connection::SetUnitArgs args;
    for (UnitInfo& unit : info->UnitInfoList) {
        // The mark is cleared as the unit is collected, not after the reply. An edit made during
        // the request sets it again and goes out with the next call.
        if (!std::exchange(unit.ChangeSettingFlg, false)) continue;
        Connection::SetUnitParam& param = args.param_list.emplace_back();
        param.unit_num = unit.ID;
        param.name = unit.Name;
        for (const UnitSlotInfo& slot : unit.SlotList) {
            // Both lists grow together, so the same position in each describes the same slot.
            param.card_id_list.push_back(slot.Card.card_id);
            param.mst_costume_id_list.push_back(slot.Costume.mst_costume_id);
        }
    }
    if (args.param_list.empty() && !isAlwaysSent) co_return false;

    Sending sending(*info, args);
    const auto manager = ConnectionManager::Instance();
    const auto send = [&](auto& connection) { return connection.SetUnit(args); };
    const auto reply = isShown ? co_await manager->Request(send) : co_await manager->Try(send);
    // Updates the cache, so that the next FromCache starts from the saved units.
    if (reply) Connection::Connection::Instance()->cache.getUnitListReply = std::make_shared<Connection::GetUnitListReply>(reply->unit_list);
    // Sets isTaken before the destructor of sending reads it.
    co_return sending.isTaken = bool(reply);
}

}  // namespace

// The costume always changes with the card; without one for this card the slot gets an empty
// costume, not the previous one.
void UnitSlotInfo::Place(const Connection::CardStatus& card) {
    Card = card;
    const auto* costume = CostumeUtility::GetSlotStatus(card);
    Costume = costume ? *costume : Connection::CostumeStatus();
}

bool UnitInfo::HasIdolTwice() const {
    return std::ranges::any_of(SlotList, [&](const UnitSlotInfo& slot) {
        return std::ranges::count(SlotList, slot.Card.mst_idol_id, [](const UnitSlotInfo& other) { return other.Card.mst_idol_id; }) > 1;
    });
}

void UnitInfo::Take(std::span<const Connection::CardStatus> cards) {
    // With fewer cards than slots the remaining slots keep theirs: three cards replace slots 0 to
    // 2.
    for (size_t i = 0; i < std::min(cards.size(), SlotList.size()); ++i) SlotList[i].Place(cards[i]);
    ChangeSettingFlg = true;
}

bool UnitSettingInfo::ChangeCard(const std::string& resourceId) {
    UnitInfo& unit = CurrentUnit();
    UnitSlotInfo& slot = CurrentSlot();
    // No choice, the same card or an unknown one changes nothing and doesn't mark the unit.
    const auto* card = resourceId.empty() || resourceId == slot.Card.resource_id ? nullptr : CardUtility::GetStatusFromResourceID(resourceId);
    if (!card) return false;
    unit.ChangeSettingFlg = true;
    for (UnitSlotInfo& other : unit.SlotList)
        if (&other != &slot && other.Card.resource_id == resourceId) {
            // The card is already in this unit, so the two slots trade places, costumes included.
            // That adds no idol, hence false.
            std::swap(slot, other);
            return false;
        }
    slot.Place(*card);
    // The count includes the slot just filled, so only more than one means a doubled idol.
    return std::ranges::count(unit.SlotList, card->mst_idol_id, [](const UnitSlotInfo& other) { return other.Card.mst_idol_id; }) > 1;
}

// Takes the current data of the card and the costume from the cached lists.
static UnitSlotInfo SlotOf(const std::string& cardId, int costumeId) {
    // What isn't found keeps its default value.
    UnitSlotInfo slot;
    if (const auto* card = CardUtility::GetStatusFromID(cardId)) slot.Card = *card;
    if (const auto* costume = CostumeUtility::GetStatus(costumeId)) slot.Costume = *costume;
    return slot;
}

std::shared_ptr<UnitSettingInfo> UnitSettingInfo::FromCache() {
    auto info = std::make_shared<UnitSettingInfo>();
    const auto reply = Connection::Connection::Instance()->GetUnitListFromCache();
    // Returns an empty list and leaves the edits in GameData untouched.
    if (!reply) return info;
    for (const Connection::UnitStatus& status : reply->unit_list) {
        if (info->UnitInfoList.size() == Units) break;
        UnitInfo& unit = info->UnitInfoList.emplace_back(UnitInfo{status.unit_num, status.name});
        // Each unit gets five slots, even if the server lists fewer idols.
        unit.SlotList.resize(Slots);
        for (size_t i = 0; i < std::min(Slots, status.idol_list.size()); ++i)
            unit.SlotList[i] = SlotOf(status.idol_list[i].card_id, status.idol_list[i].mst_costume_id);
    }
    const auto data = GameData::Instance();
    if (data->units)
        for (const UnitInfo& changed : data->units->UnitInfoList)
            if (const auto unit = std::ranges::find(info->UnitInfoList, changed.ID, &UnitInfo::ID);
                changed.ChangeSettingFlg && unit != info->UnitInfoList.end()) {
                *unit = changed;
                // The edited unit replaces the server's, mark included, so it will still be sent.
                // Its cards and costumes are looked up again, since their data may have changed
                // since the edit.
                for (UnitSlotInfo& slot : unit->SlotList) slot = SlotOf(slot.Card.card_id, slot.Costume.mst_costume_id);
            }
    data->units = info;
    return info;
}

// The object must hold exactly this type of pointer, or any_cast throws.
static Routine SaveFrom(std::any info) { return SaveUnits(std::any_cast<std::shared_ptr<UnitSettingInfo>>(info), false); }

Lumeth::CardSelectSendParam CardChoice(const std::shared_ptr<UnitSettingInfo>& info) {
    Lumeth::CardSelectSendParam param;
    param.SelectCardID = info->CurrentSlot().Card.resource_id;
    for (const UnitSlotInfo& slot : info->CurrentUnit().SlotList) param.UnitSelectCardIDList.push_back(slot.Card.resource_id);
    param.PopupTitleTextKey = "idol_unit_stg_pop_title_3";
    param.PopupMessageTextKey = "idol_unit_stg_pop_msg_4";
    param.SaveObject = info;
    param.IdolSettingFilterPrefsKey = PlayerPrefsKey::IdolUnitSettingFilter;
    param.IdolSettingSortPrefsKey = PlayerPrefsKey::IdolUnitSettingSort;
    param.FooterJumpFunc = SaveFrom;
    return param;
}

Lumeth::CostumeSelectSendParam CostumeChoice(const std::shared_ptr<UnitSettingInfo>& info) {
    Lumeth::CostumeSelectSendParam param;
    param.SelectCostumeID = info->CurrentSlot().Costume.mst_costume_id;
    param.PopupTitleTextKey = "idol_unit_stg_pop_title_4";
    param.PopupMessageTextKey = "idol_unit_stg_pop_msg_5";
    param.SaveObject = info;
    param.FooterJumpFunc = SaveFrom;
    return param;
}

RoutineOf<bool> SaveUnits(std::shared_ptr<UnitSettingInfo> info, bool isAlwaysSent) { return Send(std::move(info), isAlwaysSent, true); }

void SaveUnitsInBackground(std::shared_ptr<UnitSettingInfo> info) {
    // Runs on the ConnectionManager and not on the calling screen. After an error the marks are
    // back, so a later save tries again.
    ConnectionManager::Instance()->StartRoutine(Send(std::move(info), false, false));
}

}  // namespace Ovra
