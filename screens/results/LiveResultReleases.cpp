// A part of LiveResultView: notices on the last panel about a new producer rank, new courses and videos, completed missions and unlocked stories.
#include "assets/FlipstageEffectUtility.h"
#include "assets/SpritePack.h"
#include "catalog/SongUtility.h"
#include "engine/core/SceneObject.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "screens/results/LiveResultView.h"
#include "screens/results/NewCourceContent.h"
#include "screens/results/ResultNotices.h"
#include "screens/storyselect/StoryEventSelect.h"
#include "session/GameData.h"

namespace Ovra::Lumeth::LiveResult {

// Does nothing unless the reply reports a higher rank.
Routine LiveResultView::PlayRankUp() {
    if (!finishReply_->result_user.rank_up) co_return;
    co_await ResultNotices::PlayRankUp(rankUpBlueprint_, centerIdolId_, finishReply_->result_user, [] {
        FlipstageEffectUtility::SetLayerActive(FlipstageEffectUtility::OverView, true);  // shows the title of the result again
    });
}

// Shows a popup for a new video, then one for each new course.
Routine LiveResultView::PlayReleaseSong() {
    // A song without a status, or one that isn't offered, gets no notices at all.
    const auto* song = SongUtility::GetStatus(songId_);
    if (!song || !SongUtility::IsOffered(*song)) co_return;
    std::vector<std::string> released;
    // The order of this list is the order of the popups: horizontal video, vertical video, then
    // the courses.
    if (releases_.horizontalMV) released.push_back("live_course_08");
    if (releases_.verticalMV) released.push_back("live_course_07");
    // The 0 is part of the text, so course 3 gives "live_course_03"; the pattern fits numbers of
    // one digit.
    for (const int course : releases_.courses) released.push_back(Format("live_course_0{0}", course));
    const std::string name = SongUtility::GetName(songId_);
    const auto jacket = SongUtility::GetJacketSpriteData(songId_);
    const auto types = SpritePack::Load("IdolTypeSpritePack");
    const auto type = types->Get(int(song->idol_type));
    for (const std::string& what : released) {
        // Each popup must be answered before the next one opens. A song without jacket data passes
        // a null sprite.
        co_await AnswerTo(NewCourceContent::ShowPopup(jacket ? jacket->sprite : nullptr, type, TextOf("live_course_release_03", name, TextOf(what))));
    }
}

Routine LiveResultView::PlayMission() { return ResultNotices::PlayMission(finishReply_->mission_list); }

// Has to run before PlayReleaseStory, which checks the flag set in this callback.
Routine LiveResultView::PlayReleaseEventStory() {
    return ResultNotices::PlayReleaseEventStory(finishReply_->release_mst_event_story_id, [this] {
        // Marks that the player has chosen to leave for the event story.
        isEventStoryJump_ = true;
        JumpView(Ovra::ViewType::StorySelect, StoryEventSelect::StoryJumpParam{finishReply_->mst_event_id});
    });
}

Routine LiveResultView::PlayReleaseStory() {
    // The view is already on its way to the event story, and a second notice could start another
    // jump.
    if (isEventStoryJump_) co_return;
    co_await ResultNotices::PlayReleaseStory(finishReply_->release_mst_main_story_id, [this] {
        isHomeJump_ = true;
        // The room is set before the jump, so that it is in place when the next view starts.
        GameData::Instance()->currentRoomID = finishReply_->mst_room_id;
        JumpView(Ovra::ViewType::SceneTransition);
    });
}

}  // namespace Ovra::Lumeth::LiveResult
