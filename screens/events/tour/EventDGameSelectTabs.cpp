/*
 * Holds the choices behind each tab and turns them into the next screen. The two course tabs share
 * a base that restores the last course from Preferences; a toggle change goes through Refresh,
 * which works out SelectLiveCourse, stores it and has the subclass show the price. Initialize must
 * run before Refresh, since Refresh overwrites the stored course. On Decide, a tour passes its
 * course as an argument of the jump, while a rehearsal or an MV writes its choice to GameData's
 * lastLiveSetting and goes to UnitSelect.
 */
#include "screens/events/tour/EventDGameSelectTabs.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/SongUtility.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "screens/events/tour/EventDGameSelectContent.h"
#include "screens/events/tour/TourCourse.h"
#include "screens/songs/SongRewardContent.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/OvraToggle.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "wire/Events.h"

namespace Ovra {

using Connection::LiveCourse;

namespace {

constexpr int UsualCourse = 2;  // the default; a course is stored as a number: 0 and 1 for SoloCourses, 2 to 5 for UnitCourses
constexpr LiveCourse SoloCourses[] = {LiveCourse::TwoMixVertical, LiveCourse::TwoMixPlusVertical};
constexpr LiveCourse UnitCourses[] = {LiveCourse::TwoMixHorizontal, LiveCourse::FourMix, LiveCourse::SixMix, LiveCourse::VantorMix};

template <class... Values>
std::string TabText(std::string_view name, const Values&... values) {
    return TextOf(Format("eventview_ed_gamesel_pop_{0}", name), values...);
}

// Opens UnitSelect. Its back button leads to the event's top screen, and the back button of that screen leads to the home.
void GoToUnits() {
    ViewManager::Instance()->ClearViewStack();
    ViewManager::Instance()->JumpView(ViewType::UnitSelect);
}

}  // namespace

// ---- a course ----

bool EventDGameSelectLiveRehearsalTabBase::IsSelectSolo() const { return CategoryToggleGroup->SelectToggleID == 0; }

void EventDGameSelectLiveRehearsalTabBase::Initialize() {
    // A stored 4 selects category 1 and unit toggle 2, which is SixMix. For 0 nothing is set, and
    // for 2 only the category, so those cases rely on toggle 0 being selected in the groups from
    // the start.
    const int kept = Preferences::GetInt(CourseSaveKey(), UsualCourse);
    if (kept == 1) SoloCourseToggleGroup->SelectToggleID = 1;
    if (kept >= 2) CategoryToggleGroup->SelectToggleID = 1;
    if (kept > 2) UnitCourseToggleGroup->SelectToggleID = kept - 2;
    for (const auto& group : {CategoryToggleGroup, SoloCourseToggleGroup, UnitCourseToggleGroup}) {
        // Clearing first leaves one handler in each group, even if Initialize runs again.
        group->OnChangeToggle.Clear();
        group->OnChangeToggle.Add(this, [this](int, int) { Refresh(); });
        group->Refresh();
    }
    IsEnableOK = true;
}

void EventDGameSelectLiveRehearsalTabBase::Refresh() {
    const bool isSolo = IsSelectSolo();
    SoloCourseToggleGroup->Host()->SetActive(isSolo);
    UnitCourseToggleGroup->Host()->SetActive(!isSolo);
    const int unit = UnitCourseToggleGroup->SelectToggleID;
    // Toggle 0 gives TwoMixVertical and any other ID TwoMixPlusVertical. A unit ID outside
    // UnitCourses leaves SelectLiveCourse as it was.
    if (isSolo) SelectLiveCourse = SoloCourses[SoloCourseToggleGroup->SelectToggleID != 0];
    else if (unit >= 0 && size_t(unit) < std::size(UnitCourses)) SelectLiveCourse = UnitCourses[unit];
    // The reverse of the reading in Initialize: unit toggle 3 is stored as 5. The tour and the
    // rehearsal have different save keys, so each remembers its own course.
    Preferences::SetInt(CourseSaveKey(), isSolo ? SoloCourseToggleGroup->SelectToggleID : unit + 2);
    _Refresh();
}

void EventDGameSelectLiveRehearsalTabBase::SetUseResource(int current, int use) {
    // With 500 and a price of 200 this shows 300 left; with 100 the key changes to common_0 and
    // the difference is -100.
    UseResourceText->text = TabText(current >= use ? "common_1" : "common_0", current, current - use, use);
}

// ---- a tour ----

void EventDGameSelectLiveTab::_Refresh() { UseResourceText->text = TabText("t0_label_2", CourseCosts[SelectLiveCourse], PlayableCount); }

// If the player has few songs in the course, a tour offers little choice. So this asks whether to begin one anyway.
bool EventDGameSelectLiveTab::CheckDecide(std::function<void()> iDecideAction) {
    constexpr int Few = 2;
    const auto songs = std::ranges::count_if(
        SongUtility::GetStatusList(), [this](const auto& song) { return std::ranges::count(song.released_course_list, int(SelectLiveCourse)) > 0; });
    // Three songs are enough; with two the player is asked. The false returned then keeps the
    // popup open, as the answer comes later and a yes goes through iDecideAction.
    if (songs > Few) return true;
    StartRoutine(AskAnyway(std::move(iDecideAction)));
    return false;
}

Routine EventDGameSelectLiveTab::AskAnyway(std::function<void()> decide) {
    const WindowLock lock(Content->Window);
    const PopupAnswer answer = co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(
        MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, TabText("t0_check_title"), TabText("t0_check_message")));
    if (answer == PopupAnswer::Ok) decide();
}

void EventDGameSelectLiveTab::Decide() {
    ViewManager::Instance()->JumpView(ViewType::EventDPreparationTour, Connection::PrepareEventTourArgs{int(SelectLiveCourse)});
}

void EventDGameSelectLiveTab::OnClickReward() { StartRoutine(_ShowRewardPopup()); }

Routine EventDGameSelectLiveTab::_ShowRewardPopup() {
    const WindowLock lock(Content->Window);
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [this](auto& server) { return server.GetCourse({EventSongStatus.mst_song_id, SelectLiveCourse}); });
    // If the request fails, no popup opens and the routine just ends, which releases the lock.
    if (reply) {
        // Awaited before the popup is made, so that its item icons are loaded by then.
        co_await ItemUtility::LoadIconSprite(SongRewardContent::GetItems(reply->course_reward));
        co_await AnswerTo(SongRewardContent::ShowPopup(EventSongStatus.mst_song_id, reply->course, reply->course_reward));
    }
}

// ---- a rehearsal ----

static int RehearsalCost() { return Lumeth::SongSelectView::GetRehearsalMoneyCost(); }

void EventDGameSelectRehearsalTab::Initialize() {
    EventDGameSelectLiveRehearsalTabBase::Initialize();
    // Must follow the base class's Initialize, which sets IsEnableOK to true. The price doesn't
    // depend on the course, so the toggles needn't update this.
    IsEnableOK = UserData::Instance()->Money() >= RehearsalCost();
}

void EventDGameSelectRehearsalTab::_Refresh() { SetUseResource(UserData::Instance()->Money(), RehearsalCost()); }

void EventDGameSelectRehearsalTab::Decide() {
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    last.songId = EventSongStatus.mst_song_id;
    last.gameMode = Live::GameMode::RhythmGame;
    SetTourCourse(last, SelectLiveCourse);
    last.isTourEvent = last.isRehearsal = true;
    GoToUnits();
}

// ---- a video ----

static constexpr const char* ModeKey = "EventDGSSelectMV";
static constexpr int UsualMode = 3;

void EventDGameSelectMVTab::Initialize() {
    int mode = Preferences::GetInt(ModeKey, UsualMode);
    const bool isUpright = EventSongStatus.is_released_vertical_mv, isWide = EventSongStatus.is_released_horizontal_mv;
    for (const auto& toggle : ModeToggleGroup->ToggleList) toggle->SetEnable(toggle->ToggleID % 2 == 0 ? isUpright : isWide);
    // A stored mode whose orientation isn't unlocked falls back to the other one without
    // rehearsal: 1 becomes 2 if only the portrait MV is there, 0 becomes 3 if only the landscape
    // one is.
    if (!isWide && mode % 2 != 0) mode = 2;
    if (!isUpright && mode % 2 == 0) mode = 3;
    ModeToggleGroup->Select(mode);
    IsEnableOK = true;
}

void EventDGameSelectMVTab::OnChangeMVMode(int iSelectedId, int) { Preferences::SetInt(ModeKey, iSelectedId); }

void EventDGameSelectMVTab::Decide() {
    const int mode = ModeToggleGroup->SelectToggleID;
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    last.songId = EventSongStatus.mst_song_id;
    // The rehearsal tab writes to the same setting, so the guest and course left by an earlier
    // choice are cleared here.
    last.guest = {};
    last.course = LiveCourse::None;
    last.gameMode = Live::GameMode::MVMode;
    last.screenMode = mode % 2 == 0 ? Live::ScreenMode::Portrait : Live::ScreenMode::Landscape;
    // Mode 1 gives a landscape rehearsal, mode 2 a portrait MV that isn't one.
    last.isRehearsal = mode < 2;
    last.lane = 2;
    last.difficulty = 0;
    last.isTourEvent = true;
    GoToUnits();
}

}  // namespace Ovra

DESCRIBE(Ovra::EventDGameSelectTabBase)
DESCRIBE(Ovra::EventDGameSelectLiveRehearsalTabBase, FIELDS(CategoryToggleGroup, SoloCourseToggleGroup, UnitCourseToggleGroup, UseResourceText))
DESCRIBE(Ovra::EventDGameSelectLiveTab, HANDLERS(OnClickReward))
DESCRIBE(Ovra::EventDGameSelectRehearsalTab)
DESCRIBE(Ovra::EventDGameSelectMVTab, FIELDS(ModeToggleGroup), HANDLERS(OnChangeMVMode))
