// Chooses at random which idol comes into a room.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class LumethIdolLotRateTable : public Object {
    OBJECT(LumethIdolLotRateTable, void)
public:
    struct Param {
        RECORD(Param)
        int idolId = 0;
        float rate = 0;
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // a room's name, or "common"
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;
};

class LumethIdolLot : public Vyxo::SceneBehaviourSingleton<LumethIdolLot> {
    COMPONENT(LumethIdolLot, SceneBehaviour)
public:
    Routine Init();
    void SetTable(const LumethIdolLotRateTable& table);
    float GetRate(int room_id, int idol_id) const;  // the rate in "common" times the rate in the room's sheet; a missing rate counts as 1

    // Returns the idol's number, or 0 if none was chosen. Empty names: any act, any costume. useCharacterScheduler ignores the names.
    static int ExecLot(int room_id, std::string_view act_id, std::string_view cos_name, int cos_number);

private:
    std::map<std::string, std::map<int, float>> rateTables_;  // by sheet name, then by idol
};

}  // namespace Ovra::Lumeth::Home
