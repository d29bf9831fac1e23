/*
 * Lists the normal and special jobs on two tabs and starts the one that is pressed. ReadJobs
 * copies the cached jobs into jobTypeParameters_, from which ShowJobs and RefreshElement draw the
 * current tab. ShowEvent prepares the bonus type and its sprite, so it must finish before the rows
 * are drawn. Start checks for an unfinished job, then vitality, consent and tickets, and StartJob
 * then asks the server. If that fails, the jobs and the event are fetched and shown again.
 */
#include "screens/growth/JobSelectView.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "catalog/JobUtility.h"
#include "catalog/purse/RecoverStamina.h"
#include "chara/runtime/UICharacter2d.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SequenceManager.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "screens/growth/JobStart.h"
#include "screens/items/Navigator.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Connection::IdolType;

namespace {

// True whenever the present time lies outside the two dates, so also before the first.
bool IsOver(const Connection::JobStatus& job) { return !Lumeth::EventCommon::IsNowBetween(job.begin_date, job.end_date); }

// Fetches the list of events, too: like the jobs, the event's theme changes with the day.
Routine FetchJobs() {
    using Flag = Connection::Connection::MakeCacheFlag;
    return ConnectionManager::Instance()->TryRefresh(Flag::JobList | Flag::EventList);
}

}  // namespace

namespace Lumeth {

using TimeUtility::NewIconTimeStampType;

Routine JobSelectView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    co_await ConnectionManager::Instance()->RequireKept(&Connection::Cache::getJobListReply, &Connection::ServerCalls::GetJobList);
    const bool isNextDay = connection_->changeDateFlag || TimeUtility::GetNowTime() >= connection_->GetNextLoginDate();
    // One special job out of its time is enough to fetch everything again, even on the same day.
    if (isNextDay || std::ranges::any_of(JobUtility::GetSpecialStatusList(), IsOver)) co_await FetchJobs();
    ReadJobs();
    co_await ShowEvent();
    typeSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    co_await UICharacter2d::CreateNavi(irNaviT_);
    ShowLiveTickets();
    UserData::Instance()->onChanged.Add(this, [this] { ShowLiveTickets(); });
    // Done before ShowJobs, as the rows read isNew when they are drawn.
    MarkNewJobs();
    if (const auto* tab = Given<Type>()) Tab() = *tab;
    // Also corrects a tab that was asked for: if there are no special jobs now, the player sees
    // the normal ones and not an empty list.
    if (jobTypeParameters_[Tab()].empty()) Tab() = Normal;
    irTabs_->Select(Tab());
    ShowJobs();
}

void JobSelectView::ReadJobs() {
    const auto read = [this](Type type, std::span<const Connection::JobStatus> jobs) {
        // StartJob can cause a second reading, which would double the list without this.
        jobTypeParameters_[type].clear();
        // The values are assigned by position. isGroup receives the idol type and lastUpdate the
        // begin date, which the code below relies on.
        for (const auto& job : jobs)
            jobTypeParameters_[type].push_back({job.mst_job_id, job.vitality_cost, job.reward_live_ticket, job.idol_type, job.begin_date});
    };
    read(Normal, JobUtility::GetNormalStatusList());
    read(Sp, JobUtility::GetSpecialStatusList());
}

Routine JobSelectView::ShowEvent() {
    const auto event = EventCommon::GetTodayStatus();
    if (irEventBtn_) irEventBtn_->Host()->SetActive(event.has_value());
    // Without an event the type is None, so that RefreshElement doesn't work with that of an
    // earlier event.
    eventScheduleType_ = event ? EventCommon::GetTodayScheduleType() : Connection::EventScheduleType::None;
    if (!event) co_return;
    if (eventScheduleType_ != Connection::EventScheduleType::None) {
        const std::string icon = EventCommon::GetScheduleTypeIconName(eventScheduleType_);
        co_await SpriteAssetManager::LoadSpriteAsset(icon, icon, [this](const Asset<Sprite>& sprite) { eventBonusSprite_ = sprite; }, true);
    }
    // The handler keeps its own copy of the type, as event is gone when the button is pressed.
    if (irEventBtn_) irEventBtn_->SetOnClickEvent([this, type = event->event_type] { JumpView(EventCommon::EventType2ViewType(type)); });
}

void JobSelectView::MarkNewJobs() {
    const DateTime seen = TimeUtility::GetNewIconTimeStamp(NewIconTimeStampType::JobSpecial);
    auto& jobs = jobTypeParameters_[Sp];
    // A job counts as new if it began after the stored time; one that began exactly then doesn't.
    for (JobUnitParameter& job : jobs) job.isNew = seen < TimeUtility::GetDateTime(job.lastUpdate);
    if (std::ranges::any_of(jobs, &JobUnitParameter::isNew)) goTabNew->SetActive(true);
}

void JobSelectView::ShowLiveTickets() const { goLiveTicket->text = TextOf("common_unit_006", ItemUtility::GetLiveTicketAmount()); }

void JobSelectView::ShowJobs() {
    const auto& jobs = jobTypeParameters_[Tab()];
    irNoJobText_->SetActive(jobs.empty());
    irScroll_->SetScrollItemVal(int(jobs.size()));
    irScroll_->ResetDisplay();
    // Back to the top, because the position in the previous tab's list means nothing in this one.
    irScroll_->SetScrollPosition(0);
}

Routine JobSelectView::OnBeginView() {
    SequenceManager::Instance()->OnViewStart(SequenceManager::Mode::Job);
    co_return;
}

Routine JobSelectView::OnUpdateCoroutine() {
    using enum SoundUtility::NaviVoice;
    // Indexed by the day's number: 0 and 1 give JobBonus1, 2 JobBonus2, 3 JobBonus3 and 4
    // JobCommon. Other numbers fall back to JobBonus1; a negative one becomes huge as size_t and
    // so does too.
    static constexpr SoundUtility::NaviVoice lines[] = {JobBonus1, JobBonus1, JobBonus2, JobBonus3, JobCommon};
    const size_t day = size_t(ItemUtility::GetItemDay());
    Navigator::Speak(irNaviT_.Get(), day < std::size(lines) ? lines[day] : JobBonus1);
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::JobSelect, {});
}

void JobSelectView::OnClickTab(int iTab, int) {
    PlaySystemSE(SEType::Decide);
    // Clears the marks of the tab being left, so it must run before Tab() changes.
    for (JobUnitParameter& seen : jobTypeParameters_[Tab()]) seen.isNew = false;
    Tab() = Type(iTab);
    ShowJobs();
    // Starts from the stored time, so that it never moves back: with 5 stored and jobs from 3 and
    // 8, 8 is stored; without jobs, 5 stays.
    DateTime newest = TimeUtility::GetNewIconTimeStamp(NewIconTimeStampType::JobSpecial);
    for (const JobUnitParameter& job : jobTypeParameters_[Sp]) newest = std::max(newest, TimeUtility::GetDateTime(job.lastUpdate));
    // Opening the special tab stores the time, but its rows keep their marks for this visit. The
    // tab's own mark goes when another tab is chosen.
    if (iTab == Sp) TimeUtility::SetNewIconTimeStamp(NewIconTimeStampType::JobSpecial, newest);
    else goTabNew->SetActive(false);
}

void JobSelectView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto& jobs = jobTypeParameters_[Tab()];
    if (size_t(iElementIndex) >= jobs.size()) return;
    const JobUnitParameter& job = jobs[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    const std::string detail = Format("ld_job_desc_{0}", job.id);
    // Not every job needs a description; without a registered key the field stays blank.
    row.GetGUI("Detail").SetText(TextManager::Instance()->IsRegistTextKey(detail) ? TextOf(detail) : "");
    row.GetGUI("Name").SetText(TextOf(Format("ld_job_name_{0}", job.id)));
    row.GetGUI("Cost").SetText(TextOf("common_value_canma", job.cost));
    JobUtility::AttachJobSprite(job.id, row.GetGUI("Image").Image);
    row.GetGUI("ItemDay").SetActive(ItemUtility::GetItemDay() == job.isGroup);
    // A row may lack this mark, so it is looked up before use; the bonus below is treated alike.
    if (const auto mark = row.GetGUI("New"); mark.GO) mark.SetActive(job.isNew);
    if (const auto bonus = row.GetGUI("EventSchedule"); bonus.GO && eventBonusSprite_) {
        bonus.SetActive(EventCommon::CheckBonus4IdolType(job.isGroup, eventScheduleType_));
        bonus.SetSprite(eventBonusSprite_);
    }
    const auto button = row.GetComponent<OvraButton>();
    // The second layer of each button state carries the colour of the idol type. States with fewer
    // than two layers are left alone.
    for (auto* looks : {&button->ImageSet.Base, &button->ImageSet.MouseEnter, &button->ImageSet.Press, &button->ImageSet.Invalid})
        if (looks->size() > 1) (*looks)[1].Sprite = typeSpritePack_->Get(int(job.isGroup));
    // Captures a copy of the job, because ReadJobs can rebuild the list while the row still
    // exists.
    button->SetOnClickEvent([this, job] { StartRoutine(Start(job)); });
    button->Refresh();
}

// ---- a job begins ----

Routine JobSelectView::Start(JobUnitParameter job) {
    PlaySystemSE(SEType::Decide);
    if (JobUtility::GetJobStartData()) {  // an earlier job must be finished or cancelled first
        JumpView(Ovra::ViewType::RestartCheck);
        co_return;
    }
    // A cost equal to the vitality passes. After recovering, the player must press the job again,
    // as this run ends here.
    if (UserData::Instance()->Vitality() < job.cost) {
        co_await RecoverStamina::Run();
        co_return;
    }
    const PopupAnswer answer =
        co_await AnswerTo(JobConfirmContent::ShowPopup(TextOf("jobv_popup_msg_11", job.cost, TextOf(Format("ld_job_name_{0}", job.id))), job.cost));
    if (answer != PopupAnswer::Ok) co_return;
    if (co_await JobUtility::CheckTickets(job.liveTickets)) co_await StartJob(job.id);
}

Routine JobSelectView::StartJob(int job) {
    // Held to the end of the coroutine, so it also covers fetching the jobs after a failure.
    const TouchLock lock;
    if (const auto begun =
            co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.StartJob({.mst_job_id = job}); })) {
        co_await JobUtility::PlayStory(*begun);
        co_return;
    }
    co_await FetchJobs();  // the job may have expired
    ReadJobs();
    // Runs before ShowJobs, so that the rows are drawn with the new bonus.
    co_await ShowEvent();
    ShowJobs();
}

}  // namespace Lumeth

// ---- the confirmation ----

Ref<JobConfirmContent> JobConfirmContent::ShowPopup(std::string _title, int _stamina, HiddenCallback iOnHiddenCallback,
                                                    DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<JobConfirmContent>("Job/JobConfirmContent", std::move(iOnHiddenCallback),
                                                                                  std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // Initialize reads both fields, so they must be filled before it runs.
    content->titleText = std::move(_title);
    content->stamina = _stamina;
    return content;
}

void JobConfirmContent::Initialize() {
    const int now = UserData::Instance()->Vitality();
    goTitle->text = titleText;
    goBeforeStamina->text = std::to_string(now);
    // With a vitality of 50 and a cost of 20, this shows 30, followed by a text with the 20. Start
    // has already turned away costs above the vitality, so the result doesn't fall below 0 there.
    goAfterStamina->text = std::to_string(now - stamina) + " " + TextOf("jobv_popup_msg_15", stamina);
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::JobConfirmContent, FIELDS(goTitle, goBeforeStamina, goAfterStamina))
DESCRIBE(Ovra::Lumeth::JobSelectView, FIELDS(irNaviT_, irScroll_, irTabs_, irNoJobText_, goTabNew, goLiveTicket, irEventBtn_),
         HANDLERS(OnClickTab, RefreshElement))
