/*
 * Works out what keeps a story locked and turns it into texts and a destination. One ConditionOf
 * looks at prologue, level and song, the other at event points or a date. Button and Go use only
 * the finished result, so the label and the jump follow the same way.
 */
#include "screens/storyselect/UnlockCondition.h"

#include "catalog/EventCommon.h"
#include "catalog/IdolUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongJumpParam.h"
#include "catalog/SongUtility.h"
#include "catalog/StoryUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "wire/Account.h"
#include "wire/NextStory.h"

namespace Ovra::Lumeth {

using Connection::MainStoryStatus;

static int WhoTells(const MainStoryStatus& story) {
    // Story 10 has a fixed teller, whatever its list says. For other stories the first idol in the
    // list tells it, and 0 means that the list is empty.
    constexpr int storyOfAll = 10, itsHeroine = 22;
    return story.mst_main_story_id == storyOfAll ? itsHeroine : story.mst_idol_id_list.empty() ? 0 : story.mst_idol_id_list[0];
}

UnlockCondition ConditionOf(const MainStoryStatus& story) {
    const auto* prologue = StoryUtility::GetMainStoryStatus(story.mst_main_story_id, Connection::Chapter::Prologue);
    const MainStoryStatus* next = Connection::NextMainStory(StoryUtility::GetMainStoryStatusList());
    if (prologue && prologue->is_released && next) {  // the condition is met: the next chapter can be read at home
        const int idol = WhoTells(*next);
        const std::string text = TextOf("story_main_28", IdolUtility::GetFullName(idol));
        return {.row = text, .popup = text, .idol = idol};
    }
    const auto self = ProfileUtility::GetSelf();
    const auto* song = SongUtility::GetStatus(story.release_song_id);
    // A missing profile counts as a sufficient level, a missing song as one that is still to be
    // cleared.
    const bool needsLevel = self && self->level < story.release_level, needsSong = !song || !song->is_cleared;
    const std::string name = SongUtility::GetName(story.release_song_id), idol = IdolUtility::GetFullName(WhoTells(story));
    // At level 8, with 10 required and the song not cleared, the row names level and song while
    // the popup names only the level. At level 12 the row names the song and the popup takes its
    // text without a level.
    return {.row = !needsLevel ? TextOf("story_main_23", name, idol)
                   : needsSong ? TextOf("story_main_20", story.release_level, name, idol)
                               : TextOf("story_main_22", story.release_level, idol),
            .popup = needsLevel ? TextOf("story_main_24", story.release_level) : TextOf("story_main_25"),
            .way = ViewType::SongSelect,
            .song = needsSong ? story.release_song_id : 0};
}

UnlockCondition ConditionOf(const Connection::EventStoryStatus& story, bool isEpilogue) {
    const auto today = EventCommon::GetTodayStatus();
    // Without an event today, the way leads home.
    const ViewType way = today ? EventCommon::EventType2ViewType(today->event_type) : ViewType::Home;
    if (!isEpilogue) return {TextOf("story_event_06", story.release_event_point), TextOf("story_event_popup_msg_10", story.release_event_point), way};
    // An epilogue depends on a date instead of points; row and popup show the same local time.
    const DateTime opens = TimeUtility::LocalTime(story.begin_date);
    const auto text = [&](const char* key) { return TextOfTime(key, opens); };
    return {text("story_event_07"), text("story_event_popup_msg_11"), way};
}

PopupButtonInfo UnlockCondition::Button() const {
    const char* key = way == ViewType::Home ? "common_popup_btn_home" : way == ViewType::SongSelect ? "common_popup_btn_live" : "story_event_today";
    return {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = key};
}

void UnlockCondition::Go() const {
    // Written on each jump, so that 0 clears an idol left by an earlier condition.
    GameData::Instance()->awaitingIdolId = idol;
    ViewManager::Instance()->JumpView(way, song ? std::any(SongJumpParam{song}) : std::any());
}

}  // namespace Ovra::Lumeth
