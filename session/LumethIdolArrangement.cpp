/*
 * Keeps which idol is at which point of which room in the home, and which story or blog can be
 * started there. FromLumethStatus rebuilds it from the server's status, while AddData and
 * MergeData extend it with idols it doesn't have yet. Entries are shared pointers, so a change
 * made through GetData shows in every arrangement that holds the same entry. Lookups go through
 * the list from the front, and the first match wins.
 */
#include "session/LumethIdolArrangement.h"

#include <algorithm>
#include <set>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Scenes.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "session/EventScreens.h"
#include "session/LumethIdolArrangementHolder.h"
#include "wire/Events.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth::Home {

using Category = Connection::LumethContactCategoryType;

namespace {

// The word "null" stands for a missing value in the status, so it becomes an empty text.
std::string Given(const std::string& text) { return text == "null" ? std::string() : text; }

// The number at the end of a scenario's name.
int ChapterOf(std::string_view scenario) {
    // Takes the last three characters, or all of a shorter name: "abc_123" gives 123. The minimum
    // keeps the start from going below zero, and an ending that isn't a number gives 0.
    return int(Numbers::ParseInt(scenario.substr(scenario.size() - std::min<size_t>(3, scenario.size()))).value_or(0));
}

}  // namespace

// Without both dates the result is false, so a contact that belongs to no event doesn't expire.
bool ContactInfo::IsOver() const {
    return !eventBeginDate.empty() && !eventEndDate.empty() && !TimeUtility::BetweenA2B(TimeUtility::GetNowTime(), eventBeginDate, eventEndDate);
}

void LumethIdolArrangement::Clear() {
    bookingList.clear();
    paramList.clear();
}

bool LumethIdolArrangement::IsBooking(int idol_id) const { return std::ranges::count(bookingList, idol_id) > 0; }

// Compares the point alone, whatever room the entry is in.
bool LumethIdolArrangement::IsActPointReserved(std::string_view actpoint) const {
    return std::ranges::any_of(paramList, [&](const auto& data) { return data->targetActPoint == actpoint; });
}

// Returns null when the idol has no entry.
ArrangementDataPtr LumethIdolArrangement::GetData(int idol_id) const {
    const auto found = std::ranges::find_if(paramList, [&](const auto& data) { return data->mstIdolId == idol_id; });
    return found == paramList.end() ? nullptr : *found;
}

// Both room and point must match; null when nothing is there.
ArrangementDataPtr LumethIdolArrangement::GetData(int room_id, std::string_view act_point) const {
    const auto found =
        std::ranges::find_if(paramList, [&](const auto& data) { return data->entryRoomId == room_id && data->targetActPoint == act_point; });
    return found == paramList.end() ? nullptr : *found;
}

// An idol that already has an entry keeps it, and the new data is ignored.
void LumethIdolArrangement::AddData(const ArrangementDataPtr& data) {
    if (!GetData(data->mstIdolId)) paramList.push_back(data);
}

// Compares pointers, not contents: an equal entry in another object isn't removed, and a pointer
// that isn't in the list changes nothing.
void LumethIdolArrangement::RemoveData(const ArrangementDataPtr& data) {
    if (const auto found = std::ranges::find(paramList, data); found != paramList.end()) paramList.erase(found);
}

// For an idol without an entry GetData gives null, which the other overload doesn't find in the
// list.
void LumethIdolArrangement::RemoveData(int idol_id) { RemoveData(GetData(idol_id)); }

// Entries already here win over those of the other arrangement. The added ones are shared rather
// than copied, and bookingList isn't merged.
void LumethIdolArrangement::MergeData(const LumethIdolArrangement& data) {
    for (const ArrangementDataPtr& one : data.paramList) AddData(one);
}

// Replaces the whole content. Each room's balloon yields one entry for each of its idols.
void LumethIdolArrangement::FromLumethStatus(const Connection::LumethStatus& status) {
    Clear();
    bookingList = status.idol_booking_list;
    // There may be no cached list; the dates then stay empty and the view stays Home.
    const auto events = Connection::Connection::Instance()->GetEventListFromCache();

    for (const Connection::LumethRoomStatus& room : status.room_list) {
        const Connection::BalloonStatus& balloon = room.balloon;
        const Category category = balloon.lumeth_contact_category_type;
        // These values remain unless the balloon has an event story and its event is in the cached
        // list.
        ViewType view = ViewType::Home;
        std::string begin, end;
        if (balloon.mst_lumeth_event_story_id != 0 && events)
            for (const Connection::EventStatus& event : events->event_list)
                if (event.mst_event_id == balloon.mst_event_id) {
                    begin = event.begin_date;
                    end = event.end_date;
                    view = EventCommon::EventType2ViewType(event.event_type);
                }

        bool isFirst = true;
        for (const Connection::RoomIdolStatus& idol : balloon.room_idol_list) {
            const auto data = std::make_shared<ArrangementData>(idol.mst_idol_id);
            data->entryRoomId = room.mst_room_id;
            data->isFix = true;
            data->targetActPoint = Given(idol.position_id);
            data->targetActId = Given(idol.motion_id);
            data->reactionActId = Given(idol.reaction_id);
            data->mstCostumeId = balloon.mst_costume_id;
            // Unlike the contact data below, the priority and the costume go to every idol of the
            // balloon.
            data->textPriority = category == Category::MainStory    ? TextPriority::MainStory
                                 : category == Category::EventStory ? TextPriority::EventStory
                                                                    : TextPriority::Normal;
            if (std::exchange(isFirst, false)) {  // only the first idol has the balloon
                data->contactCategoryType = category;
                data->advScenarioName = balloon.resource_id;
                data->mstLumethContactScheduleId = balloon.mst_lumeth_contact_schedule_id;
                data->mstLumethContactId = balloon.mst_lumeth_contact_id;
                data->mstLumethMainStoryId = balloon.mst_lumeth_main_story_id;
                data->mstLumethBlogId = balloon.mst_lumeth_blog_id;
                data->mstLumethCostumeBlogId = balloon.mst_lumeth_costume_blog_id;
                data->mstEventStoryId = balloon.mst_event_story_id;
                data->mstLumethEventStoryId = balloon.mst_lumeth_event_story_id;
                data->eventViewType = view;
                data->eventBeginDate = begin;
                data->eventEndDate = end;
                // The status is not asked for a chapter number here; it comes from the digits that
                // end the resource's name.
                if (category == Category::MainStory || category == Category::Blog) data->mstMainStoryId = ChapterOf(balloon.resource_id);
            }
            // Adds without the check in AddData, so an idol that the server puts in two rooms gets
            // two entries. CheckMultipleDefinition can detect this.
            paramList.push_back(data);
        }
    }
}

// insert reports false for an id that is already in the set. Id 0 is left out of the test: 3, 0, 0
// has no duplicate, but 3, 0, 3 has one.
bool LumethIdolArrangement::CheckMultipleDefinition() const {
    std::set<int> seen;
    return std::ranges::any_of(paramList, [&](const auto& data) { return data->mstIdolId != 0 && !seen.insert(data->mstIdolId).second; });
}

std::string LumethIdolArrangement::ToString() const {
    std::string text = "<LumethIdolArrangement> \n";
    for (const ArrangementDataPtr& data : paramList)
        text += Format("[{0}] room={1}, point='{2}' act='{3}' ADV='{4}' reac.='{5}' type='{6}' \n", data->mstIdolId, data->entryRoomId,
                       data->targetActPoint, data->targetActId, data->advScenarioName, data->reactionActId,
                       DescribeEnum(Category()).NameOf(int(data->contactCategoryType)));
    return text;
}

// The result points into the holder component, so it must not be used after that object is gone.
const LumethIdolArrangement* LumethIdolArrangement::GetIdolArrangementData(std::string_view arrangement_name) {
    const SceneObject* object = Scenes::FindObject(arrangement_name);
    // The tag is compared before the component is fetched; a missing object, another tag or no
    // holder all lead to null.
    const auto holder = object && object->Tag() == LumethIdolArrangementHolder::Tag ? object->Get<LumethIdolArrangementHolder>() : nullptr;
    return holder ? &holder->arrangementData : nullptr;
}

}  // namespace Ovra::Lumeth::Home

// The contact members that FromLumethStatus sets on an ArrangementData are listed under
// ContactInfo, not in the list of ArrangementData.
DESCRIBE(Ovra::Lumeth::Home::ContactInfo,
         FIELDS(advScenarioName, contactCategoryType, mstMainStoryId, mstLumethContactScheduleId, mstLumethContactId, mstLumethMainStoryId,
                mstLumethBlogId, mstLumethCostumeBlogId, mstEventStoryId, mstLumethEventStoryId, eventBeginDate, eventEndDate, eventViewType))
DESCRIBE(Ovra::Lumeth::Home::ArrangementData, FIELDS(mstIdolId, entryRoomId, isFix, isNavi, targetActPoint, targetActId, reactionActId, mstCostumeId,
                                                     costumeName, costumeNumber, costumeName2, costumeNumber2, textPriority))
DESCRIBE(Ovra::Lumeth::Home::LumethIdolArrangement, FIELDS(bookingList, paramList))
DESCRIBE(Ovra::Lumeth::Home::LumethIdolArrangementHolder, FIELDS(arrangementData))
