/*
 * Defines the steps of the sequences through stories and lives, linked by their ids. Where a step
 * needs it, Enter prepares data for the coming scene and Leave puts arguments for the finish
 * requests into GameData's apiRequest. A main story runs from MainBeforeLive through
 * MainRhythmGame to MainAfterLive and then home; the archive has its own three steps, which end at
 * StorySelect and fill in no finish arguments. Both sequences share playMainStoryId and
 * skipMainStoryLive in GameData, and take the wish for voices from the ticket in CommuSettings.
 */
#include "shell/scenes/SceneTransitionFuncs.h"

#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/StoryUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "frame/data/LocalData.h"
#include "frame/data/UserSetting.h"
#include "net/Connection.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "session/LiveSceneParameter.h"
#include "session/LiveUserSetting.h"
#include "shell/scenes/ContactTicket.h"
#include "wire/Stories.h"

namespace Ovra::SceneTransition {
namespace {

using TID = SceneTransitionTable::TID;
using Target = SceneTransitionTable::TargetScene;
using Contact = Connection::LumethContactCategoryType;

GameData& Data() { return *GameData::Instance(); }

// Base of the steps: calls Enter or Leave, then waits for the next frame.
class Func : public SceneTransitionFuncBase {
public:
    Func(Target target, TID next) : target_(target), next_(next) {}
    Target GetTargetScene() const override { return target_; }
    TID GetNextTransitionId() const override { return next_; }
    Routine EnterFunc() override {
        Enter();
        co_await NextFrame();
    }
    Routine LeaveFunc() override {
        Leave();
        co_await NextFrame();
    }

protected:
    // Override these for work that needs no waiting. A step that must wait in another way
    // overrides EnterFunc or LeaveFunc itself, and then these are no longer called for it.
    virtual void Enter() {}
    virtual void Leave() {}

private:
    const Target target_;
    const TID next_;
};

// ---- lives of main stories ----

void SetCostumes(Live::LiveSceneParameterData& live, const Connection::MainStoryStatus& story) {
    const auto data = LocalData::Instance();
    const auto own = data->GetString("main_story_live_costume_name");
    // A name that is missing or empty becomes "ex". The number is read separately and falls back
    // to 1.
    const std::string name = own && !own->empty() ? *own : "ex";
    const int number = data->GetInt("main_story_live_costume_number", 1);
    live.numIdol = 5;
    for (int i = 0; i < 5; ++i) {
        // BeginLive has already made sure that the list holds at least five ids, so at() finds
        // each of them.
        live.idolIds[i] = story.mst_idol_id_list.at(i);
        live.costumeName[i] = name;
        live.costumeNumber[i] = number;
    }
}

// Adds the song to the cached song list. It's the story's reward, so the player may not have it yet.
void AddRewardSong(const Connection::MainStoryStatus& story) {
    // A song that already has a status is left alone, so its real entry isn't replaced by the
    // reduced one built below.
    if (SongUtility::GetStatus(story.reward_song_id)) return;
    const Connection::MstSongStatus& from = story.reward_song;
    // The two status types differ, so the fields are copied one by one. Fields that aren't named
    // here keep their defaults.
    Connection::SongStatus song;
    song.mst_song_id = from.mst_song_id;
    song.resource_id = from.resource_id;
    song.idol_type = from.idol_type;
    song.song_type = from.song_type;
    song.kind = from.kind;
    song.stage_id = from.stage_id;
    song.stage_ts_id = from.stage_ts_id;
    song.bpm = from.bpm;
    Connection::CourseStatus& course = song.course_list.emplace_back();
    // The same course that BeginLive sets for the live. Change the two together, or the cached
    // song won't list the course that is played.
    course.course_id = int(Connection::LiveCourse::TwoMixHorizontal);
    course.level = 1;
    Connection::Connection::Instance()->UpdateSongListCache(song);
}

// Sets the live's parameters. Returns the live's story, or null after an error.
const Connection::MainStoryStatus* BeginLive() {
    // The idols and the reward song are taken from the Prologue entry of the story, although the
    // live belongs to a later chapter.
    const auto* story = StoryUtility::GetMainStoryStatus(Data().playMainStoryId, Connection::Chapter::Prologue);
    auto* parameter = Scenes::FindFirst<Live::LiveSceneParameter>();
    // Checked before anything is written, so after an error the live's parameters are as they
    // were, including use.
    if (!story || !parameter || story->mst_idol_id_list.size() < 5) {
        Log::Error(Format("The live of main story {0} can't be prepared", Data().playMainStoryId));
        return nullptr;
    }
    auto& live = *parameter->data;
    live.gameMode = Live::GameMode::MVMode;
    live.screenMode = Live::ScreenMode::Landscape;
    live.rhythmGameData.course = Connection::LiveCourse::TwoMixHorizontal;
    live.rhythmGameData.lane = 2;
    live.rhythmGameData.difficulty = 0;
    SetCostumes(live, *story);
    live.songId = story->reward_song_id;
    // None is written explicitly too, so a Buzzer from an earlier live can't remain.
    live.specialDirection = story->number == 10 ? Live::SpecialDirection::Buzzer : Live::SpecialDirection::None;
    live.playMode = Live::PlayMode::Story;
    UserSetting::CopyInLiveParam(*parameter);
    live.use = true;
    return story;
}

// The number is padded to three digits: story 7 gives "main_after_007".
std::string AfterLiveScenario() { return Format("main_after_{0:D3}", Data().playMainStoryId); }

// The story after the live has voices if the player wanted them in the one before it.
bool WantsVoicesAfterLive() {
    // Without an earlier ticket the answer is yes. Both callers ask before they hand over the
    // ticket for the story after the live, so this one is still that of the story before it.
    const auto& before = CommuSettings::lumethAdvScenario;
    return !before || before->wantsVoices;
}

// Only reads the flag. It must stay set until MainAfterLive or its archive counterpart ends,
// because the former still reports it.
TID AfterStory(TID live, TID afterLive) { return Data().skipMainStoryLive ? afterLive : live; }

// ---- from the home ----

struct LumethHomeFunc : Func {
    // Home is its own successor, so LoadScene without a start id leads from home to home.
    LumethHomeFunc() : Func(Target::Home, TID::LumethHome) {}
};

struct MainIntroFunc : Func {
    MainIntroFunc() : Func(Target::ADV, TID::LumethHome) {}
    void Leave() override {
        // Only leaves the arguments in apiRequest; the step sends nothing itself. The other steps
        // that report something do the same.
        Data().apiRequest.finishMainStoryArgs = Connection::FinishMainStoryArgs{Data().contactInfo.mstMainStoryId, Connection::Chapter::Prologue};
    }
};

struct MainBeforeLiveFunc : Func {
    MainBeforeLiveFunc() : Func(Target::ADV, TID::MainRhythmGame) {}
    // The step objects are built once, when the manager wakes, so the flag has to be read at each
    // call rather than in the constructor.
    TID GetNextTransitionId() const override { return AfterStory(TID::MainRhythmGame, TID::MainAfterLive); }
    void Enter() override { Data().openGotoMainStoryFlag = false; }
};

struct MainRhythmGameFunc : Func {
    MainRhythmGameFunc() : Func(Target::Live, TID::MainAfterLive) {}
    Routine EnterFunc() override {
        // After an error BeginLive returns null. No song is added then, but the step still
        // completes.
        if (const auto* story = BeginLive()) AddRewardSong(*story);
        co_await Frames(2);
    }
};

struct MainAfterLiveFunc : Func {
    MainAfterLiveFunc() : Func(Target::ADV, TID::LumethHome) {}
    Routine EnterFunc() override {
        // Comes before SetContactTicket, which takes the name of the scenario from contactInfo.
        Data().ContinueMainStory(AfterLiveScenario());
        SetContactTicket(CommuScenarioType::MainStory, CommuType::from_live, WantsVoicesAfterLive());
        co_await NextFrame();
    }
    // Fills in two reports with different ids: mstLumethMainStoryId ends the contact, and
    // mstMainStoryId ends the Live chapter of the story.
    void Leave() override {
        const auto& contact = Data().contactInfo;
        Data().apiRequest.finishContactArgs = Connection::FinishContactArgs{
            .lumeth_contact_category_type = Contact::MainStory,
            .mst_lumeth_main_story_id = contact.mstLumethMainStoryId,
        };
        // The exchange reports whether the live was skipped and clears the flag at once, so that
        // the next main story doesn't skip its live as well.
        Data().apiRequest.finishMainStoryArgs =
            Connection::FinishMainStoryArgs{contact.mstMainStoryId, Connection::Chapter::Live, std::exchange(Data().skipMainStoryLive, false)};
    }
};

struct BlogAdvFunc : Func {
    BlogAdvFunc() : Func(Target::ADV, TID::LumethHome) {}
    // The same pair of reports as in MainAfterLive, but with the blog's id and the Blog chapter.
    // Nothing is passed about a skipped live.
    void Leave() override {
        const auto& contact = Data().contactInfo;
        Data().apiRequest.finishContactArgs =
            Connection::FinishContactArgs{.lumeth_contact_category_type = Contact::Blog, .mst_lumeth_blog_id = contact.mstLumethBlogId};
        Data().apiRequest.finishMainStoryArgs = Connection::FinishMainStoryArgs{contact.mstMainStoryId, Connection::Chapter::Blog};
    }
};

struct EventAdvFunc : Func {
    EventAdvFunc() : Func(Target::ADV, TID::EventView) {}
    // Asked at the end of the story, so an event that ran out in the meantime leads home instead
    // of to its own screen.
    TID GetNextTransitionId() const override { return Data().contactInfo.IsOver() ? TID::LumethHome : TID::EventView; }
    // Cleared at the start, so that after the story it tells only whether the event was over when
    // this story ended.
    void Enter() override { Data().isExpireEventDate = false; }
    void Leave() override {
        const auto& contact = Data().contactInfo;
        // An event that is over is flagged, but the finish arguments below are still filled in.
        if (contact.IsOver()) Data().isExpireEventDate = true;
        Data().apiRequest.finishContactArgs = Connection::FinishContactArgs{
            .lumeth_contact_category_type = Contact::EventStory,
            .mst_lumeth_event_story_id = contact.mstLumethEventStoryId,
        };
        Data().apiRequest.finishEventStoryArgs = Connection::FinishEventStoryArgs{contact.mstEventStoryId};
    }
};

struct SsrGetAdvFunc : Func {
    SsrGetAdvFunc() : Func(Target::ADV, TID::LumethHome) {}
    void Leave() override {
        // One id serves both reports, the contact's and the costume story's.
        const int id = Data().contactInfo.mstLumethCostumeBlogId;
        Data().apiRequest.finishContactArgs =
            Connection::FinishContactArgs{.lumeth_contact_category_type = Contact::CostumeBlog, .mst_lumeth_costume_blog_id = id};
        Data().apiRequest.finishCostumeAdvArgs = Connection::FinishCostumeAdvArgs{id};
    }
};

// ---- from the story archive ----

// StorySelect and EventView open a screen, which ends the sequence: LumethHome becomes the current step again.
struct StorySelectFunc : Func {
    StorySelectFunc() : Func(Target::StorySelect, TID::None) {}
    // Makes LumethHome current while this routine is still running. That doesn't end the step
    // object, which belongs to the manager's table. The successor None isn't followed, since the
    // next LoadScene starts from LumethHome or a start id.
    void Enter() override { SceneTransitionManager::Reset(); }
};
struct EventViewFunc : Func {
    EventViewFunc() : Func(Target::EventView, TID::None) {}
    void Enter() override { SceneTransitionManager::Reset(); }
};

struct MainBeforeLiveForStorySelectFunc : Func {
    MainBeforeLiveForStorySelectFunc() : Func(Target::ADV, TID::MainRhythmGameForStorySelect) {}
    // Follows the same rule as MainBeforeLive but stays within the archive's steps.
    TID GetNextTransitionId() const override { return AfterStory(TID::MainRhythmGameForStorySelect, TID::MainAfterLiveForStorySelect); }
};

struct MainRhythmGameForStorySelectFunc : Func {
    MainRhythmGameForStorySelectFunc() : Func(Target::Live, TID::MainAfterLiveForStorySelect) {}
    // The returned story isn't used: unlike MainRhythmGame, this step doesn't add the reward song
    // to the cache.
    void Enter() override { BeginLive(); }
};

struct MainAfterLiveForStorySelectFunc : Func {
    MainAfterLiveForStorySelectFunc() : Func(Target::ADV, TID::StorySelect) {}
    void Enter() override {
        // SetContactTicket doesn't fit here, because it would take the scenario of the current
        // contact. In the archive, both the scenario and the id come from playMainStoryId.
        const auto ticket = std::make_shared<LumethADVScenario>();
        ticket->scenarioFileName = AfterLiveScenario();
        ticket->ScenarioType = CommuScenarioType::MainStory;
        ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
        ticket->maimStoryId = Data().playMainStoryId;
        ticket->wantsVoices = WantsVoicesAfterLive();
        CommuSettings::SetStory(ticket, CommuType::archive_story);
    }
    // Nothing is reported from the archive, but the flag must still be cleared, or the next main
    // story would skip its live.
    void Leave() override { Data().skipMainStoryLive = false; }
};

}  // namespace

// Each id except None has an entry. Add one for a new id too: without it the manager takes Home as
// the target and LumethHome as the successor, and runs no Enter or Leave.
std::map<TID, std::unique_ptr<SceneTransitionFuncBase>> MakeFuncs() {
    std::map<TID, std::unique_ptr<SceneTransitionFuncBase>> funcs;
    funcs[TID::LumethHome] = std::make_unique<LumethHomeFunc>();
    funcs[TID::MainIntro] = std::make_unique<MainIntroFunc>();
    funcs[TID::MainBeforeLive] = std::make_unique<MainBeforeLiveFunc>();
    funcs[TID::MainRhythmGame] = std::make_unique<MainRhythmGameFunc>();
    funcs[TID::MainAfterLive] = std::make_unique<MainAfterLiveFunc>();
    funcs[TID::MainBlogAdv] = std::make_unique<BlogAdvFunc>();
    funcs[TID::EventAdv] = std::make_unique<EventAdvFunc>();
    funcs[TID::SsrGetAdv] = std::make_unique<SsrGetAdvFunc>();
    funcs[TID::StorySelect] = std::make_unique<StorySelectFunc>();
    funcs[TID::MainBeforeLiveForStorySelect] = std::make_unique<MainBeforeLiveForStorySelectFunc>();
    funcs[TID::MainRhythmGameForStorySelect] = std::make_unique<MainRhythmGameForStorySelectFunc>();
    funcs[TID::MainAfterLiveForStorySelect] = std::make_unique<MainAfterLiveForStorySelectFunc>();
    funcs[TID::EventView] = std::make_unique<EventViewFunc>();
    return funcs;
}

}  // namespace Ovra::SceneTransition
