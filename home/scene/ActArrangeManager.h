// Which acts idols may be given in which room: alone, or up to four together.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Common.h"

namespace Ovra::Lumeth::Home {

namespace LumethLoadUtil {
class Handle;
}

class ActArrangeTable : public Object {
    OBJECT(ActArrangeTable, void)
public:
    struct Param {
        RECORD(Param)
        float rate = 0;  // 0: never
        std::string actPoint, actId;
        bool fix = false;        // only for idols who are there when the room is built
        int affectionLock = 0;   // the affection that is needed
        std::string costume;
        int costumeNumber = 0;
        std::string beginDate, endDate;  // server times, both included
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // of the room
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;
};

class ActSetArrangeTable : public Object {
    OBJECT(ActSetArrangeTable, void)
public:
    struct Data {
        RECORD(Data)
        std::string actPoint, actId, costume;  // acts without a place are never played
        int costumeNumber = 0;
    };
    struct Param {
        RECORD(Param)
        float rate = 0;
        std::array<Data, 4> data;  // the first one is for the idol who was drawn
        std::string beginDate, endDate;
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;
};

class ActArrangeManager : public Vyxo::SceneBehaviourSingleton<ActArrangeManager> {
    COMPONENT(ActArrangeManager, SceneBehaviour)
public:
    using Acts = std::vector<const ActArrangeTable::Param*>;
    using ActSets = std::vector<const ActSetArrangeTable::Param*>;

    Routine Init();
    static bool IsInitialized();

    // All acts of a room at this point; null: at any point.
    Acts GetActList(int room_id, const std::string* act_point, bool include_fix) const;
    ActSets GetActSetList(int room_id) const;
    // The acts that an idol may play there now.
    Acts GetAvailableActList(int room_id, int idol_id, const std::string* act_point, bool is_fix) const;
    ActSets GetAvailableActSetList(int room_id, int idol_id) const;

    // Without a status, the player's idol list is used.
    static bool IsOwnCostume(int mst_idol_id, std::string_view cos_name, int cos_number, const Connection::IdolStatus* idol_status = nullptr);

    void SetTables(Asset<ActArrangeTable> acts, Asset<ActSetArrangeTable> sets);  // drops entries whose dates exclude today

private:
    bool isInitialized_ = false;
    Asset<ActArrangeTable> actArrangeTable_;
    Asset<ActSetArrangeTable> actSetArrangeTable_;
};

}  // namespace Ovra::Lumeth::Home
