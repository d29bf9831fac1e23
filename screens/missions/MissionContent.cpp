/*
 * Shows the mission board, a popup with tabs of missions. Fetch keeps the server's reply in the
 * cache, where IsNew looks for new missions, and ShowPopUp gives the popup its own schedule list.
 * Initialize groups that list, and a change of tab then picks a group, marks the tab as seen and
 * resets the scroll, whose rows RefreshElementEvent fills. The popup's tab numbers and the values
 * of MissionTab run in opposite directions, so ShowPopUp and OnChangeContentTab convert between
 * them.
 */
#include "screens/missions/MissionContent.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "catalog/SongUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/Kept.h"
#include "screens/missions/MissionDetailContent.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Connection::MissionType;
using Vyxo::GetGUI;

namespace {

constexpr int LastTab = int(MissionTab::Num) - 1;  // the popup's tabs are in the reverse order of MissionTab

std::string Left(TimeSpan time) {
    time = std::max(time, TimeSpan());  // an event may end while the board is open
    // From one day on, days and hours are shown, below that hours and minutes: 1 day 5 h 30 min
    // passes 1 and 5, 23 h 59 min passes 23 and 59.
    return time.Days() >= 1 ? TextOf("mission_timer_01", time.Days(), time.Hours()) : TextOf("mission_timer_00", time.Hours(), time.Minutes());
}

}  // namespace

RoutineOf<std::shared_ptr<Connection::GetMissionListReply>> MissionContent::Fetch() {
    const auto missions = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetMissionList);
    // A failed request leaves the earlier reply in the cache, and the caller gets null.
    if (missions) Connection::Connection::Instance()->cache.getMissionListReply = missions;
    co_return missions;
}

Ref<MissionContent> MissionContent::ShowPopUp(Connection::GetMissionListReply setReply, HiddenCallback iOnHiddenCallback,
                                              DestroyCallback iOnDestroyCallback, std::optional<MissionTab> tab) {
    const auto content =
        PopupManager::Instance()->ShowContent<MissionContent>(blueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // Works on the whole reply and so has to run before the schedule list is moved out of it.
    MissionUtility::Prepare(setReply, MissionUtility::SongClass(), SongUtility::GetStatus(MissionUtility::SongOfDay()));
    content->missionSchedule_ = std::move(setReply.mission_schedule_list);
    // OnChangeContentTab undoes this with the same subtraction. MissionTab 0 is the popup's last
    // tab; without `tab`, SelectTabIndex keeps its value.
    if (tab) content->SelectTabIndex = LastTab - int(*tab);
    return content;
}

bool MissionContent::IsNew() {
    const auto missions = Connection::Kept(&Connection::Cache::getMissionListReply);
    if (!missions) return false;
    for (int tab = 0; tab <= LastTab; ++tab)
        if (MissionUtility::IsNew(missions->mission_schedule_list, MissionTab(tab))) return true;
    return false;
}

void MissionContent::_CheckNew() {
    // The marks are indexed by MissionTab and not by the popup's tab number.
    for (int tab = 0; tab <= LastTab; ++tab) irNewIcons.at(size_t(tab))->SetActive(MissionUtility::IsNew(missionSchedule_, MissionTab(tab)));
}

void MissionContent::Initialize() {
    idolTypeSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    // Comes before the base's Initialize, so that the marks are worked out before a tab opened
    // there can call MarkSeen.
    _CheckNew();
    missionGroupParameters_ = MissionUtility::Group(missionSchedule_);
    ViewPopupContentBase::Initialize();
    irNewIcons.at(0)->Parent()->SetParent(&*Window->HeaderObject);  // so that the marks are drawn over the tabs, which cover the content
    // Set last, so that a tab opened during initialisation doesn't hide a mark: no tab has been
    // left yet.
    isInited_ = true;
}

void MissionContent::Run() { StartRoutine(PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Mission)); }

// ---- tabs ----

void MissionContent::OnChangeContentTab(int aTab) {
    ViewPopupContentBase::OnChangeContentTab(aTab);
    if (aTab < 0 || aTab > LastTab) return;
    // currentTab_ is still the tab being left, so its mark goes now, while the newly opened tab
    // keeps its mark until the player moves on. This must precede the next line.
    if (isInited_) irNewIcons.at(size_t(currentTab_))->SetActive(false);
    currentTab_ = MissionTab(LastTab - aTab);
    MissionUtility::MarkSeen(missionSchedule_, currentTab_);
    const auto& missions = Shown().missionParameters_;
    GetGUI(goComplete_)
        .SetText(TextOf("mission_value_0s1", int(std::ranges::count_if(missions, &MissionParameter::IsComplete)), int(missions.size())));
    const bool isLimited = currentTab_ == MissionTab::Limit;
    irNoMission->SetActive(missions.empty());
    GetGUI(irNoMission, "Text").SetText(TextOf(isLimited ? "mission_08" : "mission_10"));
    ShowTimer();
    irScroll_->ScrollElementObject = isLimited ? irLimitedTimeElement : irDefaultElement;
    irScroll_->ScrollItemVal = int(missions.size());
    irScroll_->ResetScroll();
    irScroll_->SetScrollPosition(0);
}

void MissionContent::ShowTimer() {
    const MissionType type = Shown().missionType;
    const bool isDaily = type == MissionType::Daily;
    goLimitPanel_->SetActive(isDaily || type == MissionType::Weekly);
    // Other types get the weekly text as well, but their panel is hidden.
    GetGUI(goLimitPanel_, "Limit").SetText(Left(isDaily ? TimeUtility::GetDailyMissionTime() : TimeUtility::GetWeeklyMissionTime()));
}

std::string MissionContent::TimeLeft(const MissionParameter& mission) const {
    const TimeSpan left = Shown().endTime - TimeUtility::GetNowTime();
    switch (mission.limit_mission_type) {
        // The nearer of two limits counts: with 3 hours left for the group and 10 until the daily
        // limit, 3 hours are shown.
        case MissionType::Daily: return Left(std::min(left, TimeUtility::GetDailyMissionTime()));
        case MissionType::Weekly: return Left(std::min(left, TimeUtility::GetWeeklyMissionTime()));
        default: return Shown().endTime == DateTime::Max() ? "" : Left(left);
    }
}

// ---- rows ----

void MissionContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto& missions = Shown().missionParameters_;
    if (size_t(iElementIndex) >= missions.size()) return;
    const MissionParameter& mission = missions[size_t(iElementIndex)];
    const auto row = GetGUI(iElementObject);
    row.GetGUI("Title").SetText(mission.title);
    if (const auto song = row.GetGUI("SongTitle")) {
        song.SetActive(mission.mission_class_id == MissionUtility::SongClass());
        if (song.Active()) {
            const int id = MissionUtility::SongOfDay();
            song.SetText(SongUtility::GetName(id));
            if (const auto* status = SongUtility::GetStatus(id)) idolTypeSpritePack_->Paste(int(status->idol_type), song.GetGUI("Group").Image);
        }
    }
    row.GetGUI("Progress/Progress").SetText(mission.ProgressText(true));
    row.GetGUI("Progress/Bar/Bar").SetShare(mission.Ratio());
    row.GetGUI("Reward/Num").SetText(mission.RewardText());
    MissionUtility::AttachRewardIcon(mission, row.GetGUI("Icon").Image);
    row.GetGUI("Clear").SetActive(mission.IsComplete());
    const auto receive = row.GetGUI("Receive");
    receive.SetActive(!mission.IsComplete());
    // Copies the mission, so the click doesn't depend on the reference into the list.
    receive.VyxoButton->SetOnClickEvent([this, mission] { ShowDetail(mission); });
    if (Shown().missionType == MissionType::Limited) row.GetGUI("LimitPanel/Limit").SetText(TimeLeft(mission));
}

// Opens the popup at once; the reward's picture may appear later.
void MissionContent::ShowDetail(const MissionParameter& missionParam) {
    // Ok in the detail popup closes the board too, with Cancel as the board's own answer; other
    // answers leave it open. The board may be gone by then, so self is tested first.
    const auto leaveToo = [self = Ref(this)](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok && self) self->Hidden(PopupAnswer::Cancel);
        return true;
    };
    const auto detail = PopupManager::Instance()->ShowContent<MissionDetailContent>("Home/Mission/MissionDetailContent", leaveToo);
    if (detail) detail->SetParameter(missionParam);
}

}  // namespace Ovra

DESCRIBE(Ovra::MissionContent, FIELDS(goLimitPanel_, goComplete_, irScroll_, irDefaultElement, irLimitedTimeElement, irNoMission, irNewIcons),
         HANDLERS(RefreshElementEvent))
