// The nine units while the player changes them. UnitSettingInfo is passed to the screens that pick cards and costumes, and back.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "screens/cards/PickerParams.h"
#include "wire/Common.h"

namespace Ovra {

struct UnitSlotInfo {
    Connection::CardStatus Card;        // an empty card_id means no card
    Connection::CostumeStatus Costume;  // mst_costume_id 0 means no costume

    void Place(const Connection::CardStatus& card);  // puts the card here, with its costume or else the idol's own
};

struct UnitInfo {
    int ID = 0;  // unit_num on the server
    std::string Name;
    bool ChangeSettingFlg = false;       // has changes that must still be sent to the server
    std::vector<UnitSlotInfo> SlotList;  // five; the first one is the centre

    bool HasIdolTwice() const;
    void Take(std::span<const Connection::CardStatus> cards);  // puts them into the slots, from the first one on
};

struct UnitSettingInfo {
    std::vector<UnitInfo> UnitInfoList;
    int SettingUnitIndex = 0;   // index of the unit that is shown
    int SettingSlotIndex = -1;  // index of the slot that is being changed
    bool OpenCostume = false;   // costumes are shown in place of values
    bool IsSending = false;

    UnitInfo& CurrentUnit() { return UnitInfoList.at(size_t(SettingUnitIndex)); }
    UnitSlotInfo& CurrentSlot() { return CurrentUnit().SlotList.at(size_t(SettingSlotIndex)); }

    // Puts the picked card into the current slot. If it is in the unit already, the two slots are swapped, with their costumes.
    // Returns true if the card is new in the unit and its idol is now there twice.
    bool ChangeCard(const std::string& resourceId);

    static std::shared_ptr<UnitSettingInfo> FromCache();  // the units from the server, with changes that aren't sent yet
};

// Parameters for the screens that pick a card or costume for the current slot. If the player leaves by the footer, changes are saved.
Lumeth::CardSelectSendParam CardChoice(const std::shared_ptr<UnitSettingInfo>& info);
Lumeth::CostumeSelectSendParam CostumeChoice(const std::shared_ptr<UnitSettingInfo>& info);

// Sends the changed units to the server. False after an error, or if nothing was sent. isAlwaysSent: sends a request even without changes.
RoutineOf<bool> SaveUnits(std::shared_ptr<UnitSettingInfo> info, bool isAlwaysSent);
void SaveUnitsInBackground(std::shared_ptr<UnitSettingInfo> info);  // shows no errors; the next save also sends the changes that failed

}  // namespace Ovra
