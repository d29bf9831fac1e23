#include "home/screen/ProcessReward.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Scenes.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/CommonPopupWindow.h"
#include "home/scene/LumethBgMask.h"
#include "home/scene/LumethManager.h"
#include "home/screen/HomeButtons.h"
#include "home/screen/NotificationBase.h"
#include "home/screen/ProduceGauge.h"
#include "screens/gasha/GashaTicketGaugeContent.h"
#include "screens/missions/MissionCompleteContent.h"
#include "shell/views/InputManager.h"
#include "ui/core/TouchGate.h"
#include "wire/Events.h"
#include "wire/Social.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth::Home {

namespace {

constexpr float Pause = 1, PauseBetween = 0.3f;  // seconds
constexpr int MostThanks = 6;                    // in one note

// The player can use all buttons while rewards are shown. The next reward waits until she is back at the home and doesn't touch the screen:
// a popup that opens under her finger would take the tap.
bool CanShowReward() {
    const auto manager = LumethManager::Instance();
    return TouchGate::Instance()->IsEnableCollisionUIDisplay() && InputManager::touches().empty() && !LumethBgMask::IsClosed() &&
           !(manager && manager->GetCurrentMode() == LumethManager::Mode::Contact);
}

void Add(std::string& lines, const std::string& line) { lines += (lines.empty() ? "" : "\n") + line; }

// A line that tells how much an idol's affection has risen. Marks the rise as told, so the next call returns an empty text.
std::string TakeRiseText(Connection::ResultIdol& idol, const char* afterName = "\n ") {
    const int rise = idol.after_affection - std::exchange(idol.before_affection, idol.after_affection);
    return rise > 0 ? IdolUtility::GetFullName(idol.mst_idol_id) + afterName + TextOf("home_notification_09", rise) : "";
}

}  // namespace

// ---- the queue ----

bool ProcessReward::IsExistRewardData() { return !GameData::Instance()->rewardList.empty(); }

void ProcessReward::OnStep() {
    if (startUpdate_ && !IsExecuting() && IsExistRewardData() && CanShowReward()) executeRoutine_ = StartRoutine(Execute());
}

Routine ProcessReward::Execute() {
    missionCompletePopup_ = gashaTicketPopup_ = nullptr;
    co_await Seconds(Pause);
    co_await ShowGashaPoints();
    const auto game = GameData::Instance();
    while (!game->rewardList.empty()) {  // more rewards may be added meanwhile
        co_await Seconds(PauseBetween);
        co_await WaitPopup();
        // Each part of this data is removed just before it is shown. If the player leaves, the remaining parts are shown at the next visit.
        const GameData::RewardData reward = game->rewardList.front();
        if (reward.loginbonusReply) co_await ShowMissions(reward.loginbonusReply->mission_list);
        if (reward.readMailReply) {
            co_await ShowMissions(reward.readMailReply->mission_list);
            co_await ShowThanks();
            co_await ShowAffection(std::exchange(reward.readMailReply->result_idol, {}), "home_notification_14");
        }
        if (reward.contactReply) co_await ShowMissions(reward.contactReply->mission_list);
        if (reward.mainStoryReply) {
            if (const int song = std::exchange(reward.mainStoryReply->reward_mst_song_id, 0))
                co_await Tell(TextOf("home_notification_00"), SongUtility::GetName(song));
            co_await ItemRewardSub(std::exchange(reward.mainStoryReply->reward_item_status_list, {}), "home_notification_11");
        }
        co_await ItemRewardSub(std::exchange(game->rewardList.front().storyRewards, {}), reward.storyTitle);
        if (reward.contactReply) co_await TellContact(*reward.contactReply);
        game->rewardList.erase(game->rewardList.begin());
    }
}

Routine ProcessReward::TellContact(Connection::FinishContactReply& contact) {
    co_await ItemAndGashaRewardSub(TextOf("home_notification_06"), std::exchange(contact.contact_drop_reward, {}), contact.contact_gasha_medal);
    for (auto& idols = contact.result_idol_list; !idols.empty();) {
        const Connection::ResultIdol idol = idols.front();
        idols.erase(idols.begin());
        co_await ShowAffection(idol, "home_notification_06");
    }
    const auto gauge = ProduceGauge::Instance();
    if (!gauge || contact.before_produce_gauge == contact.after_produce_gauge) co_return;
    gauge->Show();
    co_await gauge->AddPoint({contact.before_produce_gauge, contact.after_produce_gauge, contact.produce_gauge_max_drop_reward,
                              contact.produce_gauge_max_gasha_medal, [&] { contact.before_produce_gauge = contact.after_produce_gauge; }});
    co_await Seconds(Pause);
    if (const auto manager = LumethManager::Instance(); manager && manager->GetCurrentMode() != LumethManager::Mode::HUD) gauge->Hide();
}

void ProcessReward::Cancel() {
    startUpdate_ = false;  // until the home opens again
    executeRoutine_.Stop();
    for (Ref<CommonPopupWindow>* popup : {&missionCompletePopup_, &gashaTicketPopup_})
        if (const auto open = std::exchange(*popup, nullptr)) open->Hidden(PopupAnswer::Cancel);
}

// ---- its parts ----

// If the player leaves before the popup opens, the missions are shown at the next visit.
Routine ProcessReward::ShowMissions(std::vector<Connection::MissionStatus>& missions) {
    if (missions.empty()) co_return;
    co_await MissionCompleteContent::AllLoadRewardIcon(missions);
    co_await WaitPopup();
    if (const auto presents = Scenes::FindFirst<PresentButton>()) presents->SetNewBadge(true);  // most rewards of missions are sent as presents
    missionCompletePopup_ = MissionCompleteContent::ShowPopup(std::exchange(missions, {}));
    co_await AnswerTo(missionCompletePopup_);
}

// If the player has read several mails, one note shows the thanks of all idols, with a line for each.
Routine ProcessReward::ShowThanks() {
    const auto& rewards = GameData::Instance()->rewardList;
    if (std::ranges::count_if(rewards, [](const auto& reward) { return reward.readMailReply != nullptr; }) < 2) co_return;
    std::string thanks;
    int count = 0;
    for (const GameData::RewardData& reward : rewards)
        if (reward.readMailReply && count < MostThanks)
            if (const std::string rise = TakeRiseText(reward.readMailReply->result_idol, "  "); !rise.empty()) {
                Add(thanks, rise);
                ++count;
            }
    if (!thanks.empty()) co_await Tell(TextOf("home_notification_14"), thanks);
}

Routine ProcessReward::ShowAffection(Connection::ResultIdol idol, const char* title_text_key) {
    if (const std::string rise = TakeRiseText(idol); !rise.empty()) co_await Tell(TextOf(title_text_key), rise);
    if (idol.mst_memorial_id != 0) co_await WaitEnd(NotificationBase::Instance()->AddSingleLineNotification(TextOf("home_notification_07")));
}

Routine ProcessReward::ItemRewardSub(std::vector<Connection::RewardItemStatus> reward_list, std::string title_text_key) {
    if (reward_list.empty()) co_return;
    std::string text;
    for (const auto& reward : reward_list) Add(text, GetRewardItemText(reward));
    co_await Tell(TextOf(title_text_key), text);
}

Routine ProcessReward::ItemAndGashaRewardSub(std::string title, Connection::LiveResultDropReward drop_reward,
                                             Connection::ResultGashaMedal result_gasha) {
    if (drop_reward.drop_reward_box_list.empty()) co_return;
    std::string text;
    for (const auto& box : drop_reward.drop_reward_box_list) {
        if (box.substitute_list.empty()) Add(text, GetRewardItemText(box.drop_reward_item));
        for (const auto& substitute : box.substitute_list) Add(text, GetRewardItemText(substitute));
    }
    GameData::Instance()->gashaPoints = std::move(result_gasha);
    const Ref<NotificationNode> node = NotificationBase::Instance()->AddNotificationWithTitle(title, text);
    co_await WaitIsOut(node);
    co_await ShowGashaPoints();
    co_await WaitEnd(node);
}

// If the player leaves before the popup opens, it opens at her next visit, before all other rewards.
Routine ProcessReward::ShowGashaPoints() {
    if (GameData::Instance()->gashaPoints.get_point < 1) co_return;
    co_await WaitPopup();
    const auto content = GashaTicketGaugeContent::ShowPopup(std::exchange(GameData::Instance()->gashaPoints, {}));
    if (const auto process = Instance()) process->gashaTicketPopup_ = content ? content->Window : nullptr;
    co_await AnswerTo(content);
}

std::string ProcessReward::GetRewardItemText(const Connection::RewardItemStatus& reward) {
    if (reward.mst_item_id != 0) return ItemUtility::GetName(reward.mst_item_id);
    if (reward.mst_card_id != 0)
        return CardUtility::GetStatus(reward.mst_card_id) ? TextOf("home_notification_03", CardUtility::GetName(reward.mst_card_id)) : "";
    if (reward.mst_costume_id != 0) return TextOf(Format("ld_costume_name_{0}", reward.mst_costume_id));
    if (reward.mst_achievement_id != 0) return TextOf("home_notification_05", ProfileUtility::GetAchivementNameText(reward.mst_achievement_id));
    return "";
}

Routine ProcessReward::Tell(std::string title, std::string text) {
    co_await WaitEnd(NotificationBase::Instance()->AddNotificationWithTitle(title, text));
}

// ---- waits ----

Routine ProcessReward::WaitEnd(Ref<NotificationNode> node) {
    co_await Until([node] { return !node || node->isEnd; });
    co_await WaitPopup();  // the player must see what is shown next
}
Routine ProcessReward::WaitIsOut(Ref<NotificationNode> node) {
    co_await Until([node] { return !node || node->isOut; });
}
Routine ProcessReward::WaitPopup() { co_await Until(CanShowReward); }

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::ProcessReward)
