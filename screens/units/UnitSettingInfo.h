// The nine units while the player changes them. It travels to the screens that pick cards and costumes, and back.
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
    bool ChangeSettingFlg = false;       // the server is still to be told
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

    // Puts the card that was picked into the current slot; one that stands elsewhere in the unit changes places, costume and
    // all. True: it is new there, and its idol stands there twice now.
    bool ChangeCard(const std::string& resourceId);

    static std::shared_ptr<UnitSettingInfo> FromCache();  // as the server knows them, and with what it hasn't heard of yet
};

// For the screens that pick another card or costume for the current slot. Who goes elsewhere from there keeps her changes.
Lumeth::CardSelectSendParam CardChoice(const std::shared_ptr<UnitSettingInfo>& info);
Lumeth::CostumeSelectSendParam CostumeChoice(const std::shared_ptr<UnitSettingInfo>& info);

// Tells the server of the changed units; true when it has taken them.
RoutineOf<bool> SaveUnits(std::shared_ptr<UnitSettingInfo> info, bool isAlwaysSent);
void KeepChanges(std::shared_ptr<UnitSettingInfo> info);  // the same beside the game, after each change; what fails is left to SaveUnits

}  // namespace Ovra
