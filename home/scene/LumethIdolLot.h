// Draws which idol comes into a room.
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
        std::string name;  // of a room, or "common"
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;
};

class LumethIdolLot : public Vyxo::SceneBehaviourSingleton<LumethIdolLot> {
    COMPONENT(LumethIdolLot, SceneBehaviour)
public:
    Routine Init();
    void SetTable(const LumethIdolLotRateTable& table);
    float GetRate(int room_id, int idol_id) const;  // 1 for what isn't listed

    // Returns the idol's number, or 0 when nobody can come. Empty names: any act, any costume.
    static int ExecLot(int room_id, std::string_view act_id, std::string_view cos_name, int cos_number);

private:
    std::map<std::string, std::map<int, float>> rateTables_;  // by the names of their sheets
};

}  // namespace Ovra::Lumeth::Home
