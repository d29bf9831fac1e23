/*
 * Keeps the progress in two places: GameData holds the step that runs in this session, the
 * preferences hold the step to resume after a login. OnInitialize reads both, lets Decide pick the
 * next step, saves the outcome, fetches that step's bundles and starts it through Begin. A started
 * step loads another scene or jumps to another view, and the next pass begins when this view is
 * opened again. FirstSong and UnitOf serve both the download and the live, so the fetched names
 * match what the live is given.
 */
#include "screens/storyselect/TutorialCtrlView.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/purse/AttributionManager.h"
#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "engine/data/Resources.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "live/core/LiveLoader.h"
#include "live/core/PlayLog.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "screens/songs/LiveSettingContent.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "session/LiveSceneParameter.h"
#include "session/LiveUserSetting.h"
#include "shell/views/UIManager.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Connection::IdolType;
using Step = TutorialCtrlView::Step;

namespace {

constexpr int PhasesPerStep = 100;  // phase_id is the step's number times 100

// The unit of the first live: the three idols whom the player has met, the one of the chosen type first, and two guests.
constexpr int Guests[] = {51, 52};
// Type 1 uses row 0, type 2 row 1 and type 3 row 2. The rows hold the same three idols in a
// different order; BundlesOf relies on this when it takes row 0 for the result.
constexpr int Leaders[][3] = {{14, 16, 15}, {15, 16, 14}, {16, 14, 15}};  // a row for each type: Princess, Fairy, Angel
// Starts from the type's row, then swaps the idol to whom the catalogue gives that type to the
// front, in case the row has another one there. Type 3 gives 16, 14, 15, 51, 52; if 14 were the
// first with that type, the result would be 14, 16, 15, 51, 52. A type outside 1 to 3 takes the
// nearest row, and without a match the row's order stays.
std::array<int, 5> UnitOf(IdolType type) {
    const auto& leaders = Leaders[std::clamp(int(type), 1, 3) - 1];
    std::array<int, 5> unit{leaders[0], leaders[1], leaders[2], Guests[0], Guests[1]};
    // The search stops before the guests, so a guest can't become the leader.
    const auto leader = std::find_if(unit.begin(), unit.begin() + 3, [type](int id) {
        const auto* idol = IdolUtility::GetStatus(id);
        return idol && idol->idol_type == type;
    });
    if (leader != unit.begin() + 3) std::swap(unit[0], *leader);
    return unit;
}

// Tests for the three types by name, because the value may be cast from a stored number or from a
// story's answer.
bool IsChosen(IdolType type) { return type == IdolType::Princess || type == IdolType::Fairy || type == IdolType::Angel; }

// The tutorial's song. If the player's list of songs lacks it but isn't empty: the first song of the list.
int FirstSong() {
    constexpr int own = 34;
    const auto& songs = SongUtility::GetStatusList();
    // An empty list gives 34 as well, so songs[0] is read only when it exists.
    return SongUtility::GetStatus(own) || songs.empty() ? own : songs[0].mst_song_id;
}

std::string CardOf(int idol, std::string_view number) { return IdolUtility::GetResourceId(idol) + std::string(number); }

}  // namespace

// ---- which step comes next ----

Step TutorialCtrlView::Decide(Progress& progress, std::optional<Step> asked, CommuAttrSelectResult chosen) {
    // Works on its arguments alone; OnInitialize saves what has changed. The finished step is
    // copied first, since running is overwritten at the end.
    const int ended = progress.running;
    int step;
    // The first story has ended and its answer becomes the type. The cast needs both enums to use
    // the same numbers for the three types. A valid answer leads to step 2, another one repeats
    // step 1.
    if (!asked && ended == int(Step::Befo)) {
        progress.type = IdolType(chosen);
        step = (IsChosen(progress.type) ? ended : 0) + 1;
    } else if (!asked && ended == 0) {  // just after a login: the tutorial starts, or continues where the player stopped
        // Stored 3 with a chosen type resumes at Middle. Stored 3 without a type becomes 0, which
        // the clamp below turns into the first story.
        step = progress.stored;
        if (step > int(Step::Befo) && !IsChosen(progress.type)) step = 0;
        else if (step == int(Step::Result)) step = int(Step::Live);  // the result is lost, so the live is repeated
    } else if (!IsChosen(progress.type)) {
        // Without a type no later step is started, not even a requested one. Both values end as
        // the first story and differ only in what is stored, 0 or 1.
        step = asked ? 0 : 1;
    } else {
        // A requested step goes before the usual order; otherwise the next number follows, so 2
        // leads to 3.
        step = asked ? int(*asked) : ended + 1;
    }
    // Right after a login the stored step stays as it is: stored 5 runs step 4 and remains 5. The
    // check of the name comes later, so it changes the step that runs but not the stored one.
    if (asked || ended > 0) progress.stored = step;
    if (progress.name.empty()) step = int(Step::Befo);
    // Pulls in values that can't run: 0 becomes Befo, and 9, the number after Finish, becomes
    // Finish again.
    progress.running = std::clamp(step, int(Step::Befo), int(Step::Finish));
    return Step(progress.running);
}

Routine TutorialCtrlView::OnInitialize() {
    CancelView = true;
    if (ConnectionUtility::IsTutorialFinished()) {
        StartRoutine(_FinishTutorial());
        co_return;
    }
    const auto data = GameData::Instance();
    // Kept apart from progress, because Decide overwrites running while the finished step is still
    // to be reported below.
    const int ended = data->tutorialStep;

    using namespace PlayerPrefsKey;
    const auto asked = Given<Step>();
    const auto& ticket = CommuSettings::lumethAdvScenario;
    // The defaults for a new player are step 1, type 0 and no name, which lead Decide to the first
    // story.
    Progress progress{ended, Preferences::GetInt(TutorialStep, 1), IdolType(Preferences::GetInt(TutorialSelectedIdolType, 0)),
                      Preferences::GetString(TutorialUserName)};
    const int stored = progress.stored;
    const IdolType type = progress.type;
    const Step step =
        Decide(progress, asked ? std::optional(*asked) : std::nullopt, ticket ? ticket->CommuAttrSelectResult : CommuAttrSelectResult::None);
    // The new step is noted and saved before the first wait, so a report or download that is cut
    // off can't make the next pass count from the old step.
    data->tutorialStep = progress.running;
    if (progress.stored != stored) Preferences::SetInt(TutorialStep, progress.stored);
    if (progress.type != type) Preferences::SetInt(TutorialSelectedIdolType, int(progress.type));
    Preferences::Save();
    if (ended > 0) co_await _VarniskSetTutorialProgress(Step(ended));  // only for statistics

    // Must precede the two calls below: BundlesOf needs the type for the unit's cues, and Begin
    // needs both type and name.
    selectedIdolType_ = progress.type;
    userName_ = progress.name;
    if (const auto self = connection_->GetSelfFromCache()) self->name = userName_;
    co_await _PreLoadAssetBundle(step);
    StartRoutine(Begin(step));
}

Routine TutorialCtrlView::_VarniskSetTutorialProgress(Step iEndStep) {
    // Indexed by the step's number, so the order must follow the enum Step; Num has no entry and
    // must not be passed. Live, which is 4, is sent as phase 400 with the name Live.
    static constexpr const char* names[] = {"Begin", "Befo", "NoteExplain", "Middle", "Live", "Result", "Adjust", "After", "Finish"};
    const Connection::SetTutorialProgressArgs args{int(iEndStep) * PhasesPerStep, iEndStep == Step::Finish, names[int(iEndStep)]};
    // The result isn't looked at, so a report that returns an error doesn't hold up the tutorial.
    co_await ConnectionManager::Instance()->Try([&](auto& connection) { return connection.SetTutorialProgress(args); });
    co_await NextFrame();
}

// ---- what a step needs, fetched ahead into the disk cache ----

std::vector<std::string> TutorialCtrlView::BundlesOf(Step step) const {
    // Lists candidates only; _PreLoadAssetBundle drops the names that the asset manager doesn't
    // know. Steps without a case need nothing fetched.
    std::vector<std::string> names;
    switch (step) {
        case Step::Befo: return {"tutorial_prof_001", "tutorial_prof_002", "tutorial_prof_003"};
        case Step::NoteExplain:
            return {"bg2d_t0012.png", "chara_commu_pose_set", "chara_costume",   "chara_motion",    "chara_soul",     "facial_chara", "scrobj_00test",
                    "stage2d",        "tutorial_info00",      "tutorial_info01", "tutorial_info02", "tutorial_info03"};
        case Step::Middle: return {"tutorial_info04"};
        case Step::Live: {
            const std::string song = SongUtility::GetResourceId(FirstSong());
            // D2 pads the number to two digits, so the five names end in _01.reduc to _05.reduc.
            for (int i = 1; i <= 5; ++i) names.push_back(Format("dan_{0}_{1:D2}.reduc", song, i));
            names.insert(names.end(), {"scrobj_" + song, "cam_" + song});
            // One cue for each member of the unit, taken from the same function that _Load1stLive
            // uses.
            for (const int idol : UnitOf(selectedIdolType_)) names.push_back("song3_" + song + "_" + IdolUtility::GetResourceId(idol) + ".cue");
            names.push_back("song3_" + song + "_bgm.cue");
            return names;
        }
        case Step::Result: {
            std::vector<std::string> cards;
            // The order counts: the first three cards, those of idols 1, 2 and 3, also get a
            // card_list cue below. With three leaders and two guests this makes eight cards.
            for (const int idol : {1, 2, 3}) cards.push_back(CardOf(idol, "0011"));
            for (const int idol : Leaders[0]) cards.push_back(CardOf(idol, "0022"));
            for (const int idol : Guests) cards.push_back(CardOf(idol, "0011"));
            for (const std::string& card : cards) names.push_back(card + "_0");
            names.emplace_back("achievement_001");
            for (int i = 0; i < 3; ++i) names.push_back("card_list_" + cards[size_t(i)] + ".cue");
            for (const std::string& card : cards) names.push_back("icon_" + card);
            names.insert(names.end(), {"item_0100", "item_0200"});
            for (const int idol : Leaders[0]) names.push_back("resultpose_ex001_" + IdolUtility::GetResourceId(idol));
            names.insert(names.end(), {"sse_live_result", "sse_live_result_rank", "tutorial_info05", "tutorial_info06", "tutorial_info07"});
            return names;
        }
        default: return {};
    }
}

Routine TutorialCtrlView::_PreLoadAssetBundle(Step iStep) {
    constexpr std::string_view reduced = ".reduc";
    // The manager knows bundles by their name with the extension, which the lists here leave out.
    const auto isThere = [](const std::string& name) {
        return AssetBundles::AssetBundleManager::HasAssetBundleName(name + std::string(Bundle::Extension));
    };
    std::vector<std::string> bundles = BundlesOf(iStep);
    // A reduced bundle is preferred. If there is none, the suffix is cut and the full one is used,
    // so dan_x_01.reduc becomes dan_x_01. This must come before the erase, which would drop the
    // name before its substitute was tried.
    for (std::string& name : bundles)
        if (name.ends_with(reduced) && !isThere(name)) name.resize(name.size() - reduced.size());
    std::erase_if(bundles, [&](const std::string& name) { return !isThere(name); });
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile(bundles);
    downloader.UseDefaultProgress();
    co_await downloader.Run();
    // An error ends the fetching but not the tutorial: OnInitialize starts the step all the same.
    if (downloader.Result.IsError()) co_return;
    // Only the copy on disk is wanted here, so assets that the download left in memory are
    // released.
    for (const auto& bundle : downloader.Result.DownloadList)
        if (bundle.Asset) bundle.Unload();
}

// ---- the steps ----

Routine TutorialCtrlView::Begin(Step step) {
    // Hands the step's routine to OnInitialize, which starts it. Of the values that Decide
    // returns, only Befo reaches the default.
    switch (step) {
        case Step::NoteExplain: return _LoadNoteExplainLive();
        case Step::Middle: return PlayStory("others_tuto_release_middle", userName_);
        case Step::Live: return _Load1stLive();
        case Step::Result: return Show1stResult();
        case Step::Adjust: return LiveSettingContent::LoadLiveCalibrationScene(Ovra::ViewType::TutorialCtrl, false);
        // The last choice stands for Princess, since Decide picks this step only when one of the
        // three types is chosen.
        case Step::After:
            return PlayStory(selectedIdolType_ == IdolType::Fairy   ? "others_tuto_release_after_fairy"
                             : selectedIdolType_ == IdolType::Angel ? "others_tuto_release_after_angel"
                                                                    : "others_tuto_release_after_princess",
                             userName_);
        case Step::Finish: return _FinishTutorial();
        default: return PlayStory("others_tuto_release_befo", userName_);
    }
}

// Static, so that TutorialView can play a story without this view. The strings are taken by value
// because a coroutine keeps its own copy of them, while a reference to a caller's temporary could
// outlive it.
Routine TutorialCtrlView::PlayStory(std::string scenario, std::string producer) {
    LumethADVScenario ticket{
        .scenarioFileName = std::move(scenario), .ScenarioType = CommuScenarioType::Others, .ProducerNameWithoutP = std::move(producer)};
    // Set before the load, which passes nothing but the scene's name.
    CommuSettings::SetStory(std::make_shared<LumethADVScenario>(std::move(ticket)), CommuType::tutorial);
    co_await Scenes::LoadInBackground("LumethCommu");
}

Live::LiveSceneParameter* TutorialCtrlView::Parameter() const { return Host()->Get<Live::LiveSceneParameter>(); }

Routine TutorialCtrlView::_LoadNoteExplainLive() {
    // The live's settings are written into the host's LiveSceneParameter; without one there is
    // nothing to fill, and no scene is loaded.
    if (!Parameter()) co_return;
    co_await ShowFilter(1);
    auto& live = *Parameter()->data;
    Live::LiveLoader::SetParameterToTutorialMode(live, Live::LiveLoader::TutorialParameterSettingMode::NoteExplain);
    // Leads back to this view after the live. If no step is asked for then, Decide counts from 2
    // to 3.
    live.rhythmGameData.exRetuenView = Ovra::ViewType::TutorialCtrl;
    live.use = true;
    Scenes::Load("LiveLoader");
}

Routine TutorialCtrlView::_Load1stLive() {
    constexpr int appeal = 50000;  // about enough for the best rank if all notes are perfect
    if (!Parameter()) co_return;
    co_await ShowFilter(1);
    auto& live = *Parameter()->data;
    // Comes first, so that the values set below stand whatever the mode fills in.
    Live::LiveLoader::SetParameterToTutorialMode(live, Live::LiveLoader::TutorialParameterSettingMode::Song);
    live.songId = FirstSong();
    live.rhythmGameData.exRetuenView = Ovra::ViewType::TutorialCtrl;
    live.rhythmGameData.appeal = appeal;
    live.use = true;
    // Must agree with the number of ids that UnitOf returns.
    live.numIdol = 5;
    live.idolIds = UnitOf(selectedIdolType_);
    live.costumeName.fill("ex");
    live.costumeNumber.fill(1);
    UserSetting::CopyInLiveParam(*Parameter());
    // Releases what is no longer used before the live's own assets come into memory.
    co_await Resources::FreeUnused();
    Scenes::Load("LiveLoader");
}

Routine TutorialCtrlView::Show1stResult() {
    constexpr int tip = 3;
    const auto loading = UIManager::Instance()->NowLoading;
    loading->Hidden(0);
    loading->DisplayLoadingType = LoadingType::Tutorial;
    loading->TutorialType = tip;
    JumpView(Ovra::ViewType::TutorialLiveResult);
    // Nothing is awaited here; this line makes the function a coroutine, so that Begin can return
    // it like the other steps.
    co_return;
}

// Reports the end of the tutorial, with the player's name. Until the server accepts the report, each login leads back here.
Routine TutorialCtrlView::_FinishTutorial() {
    // When OnInitialize comes straight here, name and type aren't loaded yet. They aren't read
    // either, since isTold is then true and the request is skipped.
    bool isTold = ConnectionUtility::IsTutorialFinished();
    if (!isTold) {
        const Connection::FinishTutorialArgs args{userName_, TextOf("profile_cmt_popup_msg_04"), selectedIdolType_};
        isTold = bool(co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.FinishTutorial(args); }));
        // Runs only after a request of this call has succeeded, so a later visit by a finished
        // player doesn't repeat it.
        if (isTold) AttributionManager::Instance()->FinishTutorial();
    }
    Live::PlayLog::Delete();
    if (isTold) co_await _VarniskSetTutorialProgress(Step::Finish);
    UIManager::Instance()->NowLoading->Hidden(0);
    // In the usual order the stored step is 8 by now. After a failure the next login therefore
    // makes Decide pick Finish, and the request is sent again.
    JumpView(isTold ? Ovra::ViewType::DownLoad : Ovra::ViewType::Title);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::TutorialCtrlView, HANDLERS(OnDummyBtn))
