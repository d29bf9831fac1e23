// Chooses at random what an idol does in a room.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "home/scene/ActArrangeManager.h"

namespace Ovra::Lumeth::Home {

// How likely an idol is to play each act. Each room has a table, with a sheet for each idol.
class LumethActLotRateTable : public Object {
    OBJECT(LumethActLotRateTable, void)
public:
    struct Param {
        RECORD(Param)
        std::string actId;
        float rate = 0;
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // begins with the idol's number
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;
};

class LumethActLot : public Vyxo::SceneBehaviourSingleton<LumethActLot> {
    COMPONENT(LumethActLot, SceneBehaviour)
public:
    struct LotResult {  // an act, a set of acts, or neither
        const ActArrangeTable::Param* act = nullptr;
        const ActSetArrangeTable::Param* act_set = nullptr;
    };

    Routine Init();
    const LumethActLotRateTable::Sheet* GetActLotRateTable(int room_id, int idol_id) const;
    static float GetActLotRate(const LumethActLotRateTable::Sheet* sheet, std::string_view act_id);  // 1 for an act that isn't listed

    static LotResult ExecLot(int room_id, int idol_id, const std::string* act_point, bool is_fix, bool include_act_set);

private:
    Routine Load(int room);

    std::vector<Asset<LumethActLotRateTable>> actLotRateTables_;  // the first table is for room 1
};

}  // namespace Ovra::Lumeth::Home
