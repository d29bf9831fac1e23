/*
 * Merges changed records into the replies that ReplyCache holds, so that a list needn't be fetched
 * again after each change. The functions do nothing while the reply they change is null. Otherwise
 * they edit the cached object in place, so everyone who shares its pointer sees the change. Cards,
 * songs, items and idols go through one helper, which replaces or appends; memorials and missions
 * are only changed where a record exists.
 */
#include "net/ReplyCache.h"

#include <algorithm>

#include "engine/core/WholeRecord.h"
#include "net/Records.h"

namespace Ovra::Connection {
namespace {

// Changes replace only records that were in the list before the call, so two new records with the same key both stay.
template <class T, class Key>
void UpdateCacheFromDiffList(std::vector<T>& list, std::span<const T> changes, Key T::* key) {
    const size_t count = list.size();
    for (const T& change : changes) {
        // Computed anew for each change, because push_back can move the elements. With keys 1, 2
        // in the list and changes 2, 3, 3, count stays 2: the 2 is replaced, and both 3s are
        // appended because the search stops before the first of them.
        const auto end = list.begin() + ptrdiff_t(count);
        const auto found = std::find_if(list.begin(), end, [&](const T& old) { return old.*key == change.*key; });
        if (found != end) *found = change;
        else list.push_back(change);
    }
}

// Marks the first record with this key. An unknown key changes nothing, and a second call for the
// same key has no further effect.
template <class T, class Key>
void Release(std::vector<T>& list, Key T::* key, const Key& value) {
    const auto found = std::ranges::find(list, value, key);
    if (found != list.end()) found->is_released = true;
}

}  // namespace

void ReplyCache::UpdateCardListCache(std::span<const CardStatus> card_list) {
    if (cache.getCardListReply) UpdateCacheFromDiffList(cache.getCardListReply->card_list, card_list, &CardStatus::card_id);
}
void ReplyCache::UpdateSongListCache(std::span<const SongStatus> song_list) {
    if (cache.getSongListReply) UpdateCacheFromDiffList(cache.getSongListReply->song_list, song_list, &SongStatus::mst_song_id);
}
void ReplyCache::UpdateSongListCache(const SongStatus& song) {
    // Without this test a record with id 0 would match nothing and be appended as a new song. The
    // span only views the caller's record for the length of the call.
    if (song.mst_song_id > 0) UpdateSongListCache(std::span(&song, 1));
}
void ReplyCache::UpdateItemListCache(std::span<const ItemStatus> item_list) {
    if (cache.getItemListReply) UpdateCacheFromDiffList(cache.getItemListReply->item_list, item_list, &ItemStatus::mst_item_id);
}
void ReplyCache::UpdateIdolListCache(std::span<const IdolStatus> idol_list) {
    if (cache.getIdolListReply) UpdateCacheFromDiffList(cache.getIdolListReply->idol_list, idol_list, &IdolStatus::mst_idol_id);
}

void ReplyCache::UpdateRecordTimeToCache(const RecordTimeStatus& record_time) {
    if (!cache.getRecordTimeListReply) return;
    auto& list = cache.getRecordTimeListReply->record_time_list;
    const auto found = std::ranges::find(list, record_time.kind, &RecordTimeStatus::kind);
    // Copies the time alone and keeps the rest of the old record; a kind that isn't in the list
    // yet is added whole.
    if (found != list.end()) found->time = record_time.time;
    else list.push_back(record_time);
}

void ReplyCache::UpdateMemorialListCache(std::span<const ResultIdol> result_idol_list) {
    if (!cache.getIdolListReply) return;
    // An id of 0 means that the result brought no memorial.
    for (const ResultIdol& idol : result_idol_list)
        if (idol.mst_memorial_id != 0) Release(cache.getIdolListReply->memorial_list, &MemorialStatus::mst_memorial_id, idol.mst_memorial_id);
}

void ReplyCache::UpdateMissionListCache(std::span<const MissionStatus> mission_list) {
    if (!cache.getMissionListReply) return;
    auto& schedules = cache.getMissionListReply->mission_schedule_list;
    // Takes the first daily schedule; the missions of other schedules stay as they are, even if an
    // id matches.
    const auto daily = std::ranges::find(schedules, MissionType::Daily, &MissionScheduleStatus::mission_type);
    if (daily == schedules.end()) return;
    for (const MissionStatus& mission : mission_list) {
        const auto found = std::ranges::find(daily->mission_list, mission.mst_mission_id, &MissionStatus::mst_mission_id);
        // An equal create_date also replaces the record, so new progress on the same mission gets
        // through. A mission that the schedule doesn't hold is dropped.
        if (found != daily->mission_list.end() && found->create_date <= mission.create_date) *found = mission;  // older missions are ignored
    }
}

}  // namespace Ovra::Connection

// Has to name each field of Cache; a field added to the struct belongs in this list too.
DESCRIBE_WHOLE(Ovra::Connection::Cache,
               FIELDS(getCardListReply, getGashaListReply, getIdolListReply, getItemListReply, getJobListReply, getSelfReply,
                      getSongListReply, getUnitListReply, getStoryListReply, getEventListReply, getSettingReply, getCampaignListReply,
                      getGashaMedalReply, getJewelReply, getItemDaysReply, getRecordTimeListReply, getTopicsListReply, getMapLevelReply,
                      getBannerListReply, getMissionListReply, getEventLiveInfoReply, getEventMacaroonReply, getEventStoryListReply,
                      getSpecialStoryListReply, refused))
