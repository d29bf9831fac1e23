// Which idols stand where in the home, and what they want to tell. GameData has the server's plan,
// LumethManager the list of the idols who are really there.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "frame/data/ViewType.h"
#include "session/TextPriority.h"
#include "wire/Enums.h"
#include "wire/Names.h"

namespace Ovra::Lumeth::Home {

// The talk or story that a touch on an idol's speech balloon starts.
struct ContactInfo {
    RECORD(ContactInfo)
    std::string advScenarioName;
    Connection::LumethContactCategoryType contactCategoryType = Connection::LumethContactCategoryType::None;
    int mstMainStoryId = 0, mstLumethContactScheduleId = 0, mstLumethContactId = 0, mstLumethMainStoryId = 0, mstLumethBlogId = 0;
    int mstLumethCostumeBlogId = 0, mstEventStoryId = 0, mstLumethEventStoryId = 0;
    std::string eventBeginDate, eventEndDate;
    ViewType eventViewType = ViewType::Home;  // the event's screen, opened after the story

    bool IsOver() const;  // whether the event isn't on now, so that its story can't be told; false if one of the dates is missing
};

// One idol's place. LumethManager's list and the LumethCharacter hold the same object: changes by one are seen by the other.
struct ArrangementData : ContactInfo {
    RECORD_OF(ArrangementData, ContactInfo)
    ArrangementData() = default;
    explicit ArrangementData(int idol_id) : mstIdolId(idol_id) {}

    int mstIdolId = 0;
    int entryRoomId = 0;  // 0: in no room
    bool isFix = false;   // stands there from the start and stays
    bool isNavi = false;
    std::string targetActPoint, targetActId, reactionActId;
    int mstCostumeId = 0;  // if set, she wears this costume

    // If costumeName is empty, LumethCharacter chooses the costumes. The second costume is what she may change into later.
    std::string costumeName;
    int costumeNumber = 1;
    std::string costumeName2;
    int costumeNumber2 = 1;

    TextPriority textPriority = TextPriority::Normal;
};
using ArrangementDataPtr = std::shared_ptr<ArrangementData>;

struct LumethIdolArrangement {
    RECORD(LumethIdolArrangement)
    std::vector<int> bookingList;  // idols that must not be chosen at random
    std::vector<ArrangementDataPtr> paramList;

    void Clear();
    bool IsBooking(int idol_id) const;
    bool IsActPointReserved(std::string_view actpoint) const;  // whether an idol has this place, in any room
    ArrangementDataPtr GetData(int idol_id) const;
    ArrangementDataPtr GetData(int room_id, std::string_view act_point) const;
    void AddData(const ArrangementDataPtr& data);  // does nothing if the idol already has an entry
    void RemoveData(const ArrangementDataPtr& data);
    void RemoveData(int idol_id);
    void MergeData(const LumethIdolArrangement& data);  // adds its paramList, but not its bookingList
    void FromLumethStatus(const Connection::LumethStatus& status);
    bool CheckMultipleDefinition() const;  // whether an idol is in it twice
    std::string ToString() const;

    // The arrangement of the LumethIdolArrangementHolder whose object has this name; null if there is none.
    static const LumethIdolArrangement* GetIdolArrangementData(std::string_view arrangement_name);
};

}  // namespace Ovra::Lumeth::Home
