// The nine units while the player changes them. It is passed to the screens that pick cards and costumes, and back.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "screens/cards/PickerParams.h"
#include "wire/Common.h"

namespace Ovra {

struct UnitSlotInfo {
    Connection::CardStatus Card;        // without an id: none
    Connection::CostumeStatus Costume;  // likewise

    void Place(const Connection::CardStatus& card);  // in the costume that comes with it
};

struct UnitInfo {
    int ID = 0;  // the server's number
    std::string Name;
    bool ChangeSettingFlg = false;       // not yet saved on the server
    std::vector<UnitSlotInfo> SlotList;  // five; the first one is the centre

    bool HasIdolTwice() const;
};

struct UnitSettingInfo {
    std::vector<UnitInfo> UnitInfoList;
    int SettingUnitIndex = 0;   // of the unit that is shown
    int SettingSlotIndex = -1;  // of the slot that is being changed
    bool OpenCostume = false;   // costumes are shown in place of values
    bool IsSending = false;

    UnitInfo& CurrentUnit() { return UnitInfoList.at(size_t(SettingUnitIndex)); }
    UnitSlotInfo& CurrentSlot() { return CurrentUnit().SlotList.at(size_t(SettingSlotIndex)); }

    // Puts the picked card into the current slot. If it is in the unit already, the two slots are swapped, with their costumes.
    // Returns true if the card is new in the unit and its idol is now there twice.
    bool ChangeCard(const std::string& resourceId);

    static std::shared_ptr<UnitSettingInfo> FromCache();  // the units from the server, with changes that aren't saved yet
};

// For the screens that pick another card or costume for the current slot. Leaving these for another screen saves the changes.
Lumeth::CardSelectSendParam CardChoice(const std::shared_ptr<UnitSettingInfo>& info);
Lumeth::CostumeSelectSendParam CostumeChoice(const std::shared_ptr<UnitSettingInfo>& info);

// Saves the changed units on the server; true if it has accepted them.
RoutineOf<bool> SaveUnits(std::shared_ptr<UnitSettingInfo> info, bool isAlwaysSent);
void SaveUnitsInBackground(std::shared_ptr<UnitSettingInfo> info);  // the same in the background, after each change; SaveUnits retries failures

}  // namespace Ovra
