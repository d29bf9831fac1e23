// Which acts idols may play in which room: alone, or up to four together.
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
        float rate = 0;  // weight in the random choice; 0: never
        std::string actPoint, actId;
        bool fix = false;       // only for idols who are there when the room opens
        int affectionLock = 0;  // the affection that the idol needs
        std::string costume;
        int costumeNumber = 0;
        std::string beginDate, endDate;  // in the server's time format; both ends are included; ignored unless both are set
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // the room's name
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;
};

class ActSetArrangeTable : public Object {
    OBJECT(ActSetArrangeTable, void)
public:
    struct Data {
        RECORD(Data)
        std::string actPoint, actId, costume;  // without an actPoint, the entry is for no idol
        int costumeNumber = 0;
    };
    struct Param {
        RECORD(Param)
        float rate = 0;
        std::array<Data, 4> data;  // the first entry is for an idol already chosen; for each further one, an idol who can play its act is chosen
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

    // The room's acts at `act_point`, or at all points if that is null.
    Acts GetActList(int room_id, const std::string* act_point, bool include_fix) const;
    ActSets GetActSetList(int room_id) const;
    // The acts that the idol may play in the room now.
    Acts GetAvailableActList(int room_id, int idol_id, const std::string* act_point, bool is_fix) const;
    ActSets GetAvailableActSetList(int room_id, int idol_id) const;

    // If `idol_status` is null, the idol's status is taken from the player's data.
    static bool IsOwnCostume(int mst_idol_id, std::string_view cos_name, int cos_number, const Connection::IdolStatus* idol_status = nullptr);

    void SetTables(Asset<ActArrangeTable> acts, Asset<ActSetArrangeTable> sets);  // clears entries that aren't valid now

private:
    bool isInitialized_ = false;
    Asset<ActArrangeTable> actArrangeTable_;
    Asset<ActSetArrangeTable> actSetArrangeTable_;
};

}  // namespace Ovra::Lumeth::Home
