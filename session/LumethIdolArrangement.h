// Which idols stand where in the home, and what they want to tell. There are two: the server's plan in the game data, and
// the home manager's list of those who have really come.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "frame/data/ViewType.h"
#include "session/TextPriority.h"
#include "wire/Enums.h"
#include "wire/Names.h"

namespace Ovra::Lumeth::Home {

// One idol's place. Its holders share the record, so the idol's changes show in the list.
struct ArrangementData {
    RECORD(ArrangementData)
    ArrangementData() = default;
    explicit ArrangementData(int idol_id) : mstIdolId(idol_id) {}

    int mstIdolId = 0;
    int entryRoomId = 0;  // 0: in no room
    bool isFix = false;   // stands there from the start and stays
    bool isNavi = false;
    std::string targetActPoint, targetActId, reactionActId;

    // What her balloon leads to.
    std::string advScenarioName;
    int mstCostumeId = 0;
    Connection::LumethContactCategoryType contactCategoryType = Connection::LumethContactCategoryType::None;
    int mstMainStoryId = 0, mstLumethContactScheduleId = 0, mstLumethContactId = 0, mstLumethMainStoryId = 0, mstLumethBlogId = 0;
    int mstLumethCostumeBlogId = 0, mstEventStoryId = 0, mstLumethEventStoryId = 0;
    std::string eventBeginDate, eventEndDate;

    // If a name is empty, the room decides. The second one is for a change of costume.
    std::string costumeName;
    int costumeNumber = 1;
    std::string costumeName2;
    int costumeNumber2 = 1;

    ViewType eventViewType = ViewType::Home;
    TextPriority textPriority = TextPriority::Normal;
};
using ArrangementDataPtr = std::shared_ptr<ArrangementData>;

struct LumethIdolArrangement {
    RECORD(LumethIdolArrangement)
    std::vector<int> bookingList;  // idols excluded from random draws
    std::vector<ArrangementDataPtr> paramList;

    void Clear();
    bool IsBooking(int idol_id) const;
    bool IsActPointReserved(std::string_view actpoint) const;  // in any room
    ArrangementDataPtr GetData(int idol_id) const;
    ArrangementDataPtr GetData(int room_id, std::string_view act_point) const;
    void AddData(const ArrangementDataPtr& data);  // ignored if the idol has one already
    void RemoveData(const ArrangementDataPtr& data);
    void RemoveData(int idol_id);
    void MergeData(const LumethIdolArrangement& data);  // without its bookings
    void FromLumethStatus(const Connection::LumethStatus& status);
    bool CheckMultipleDefinition() const;  // whether an idol is in it twice
    std::string ToString() const;

    // That of a LumethIdolArrangementHolder in the scene, by its object's name.
    static const LumethIdolArrangement* GetIdolArrangementData(std::string_view arrangement_name);
};

}  // namespace Ovra::Lumeth::Home
