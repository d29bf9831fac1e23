/*
 * Shows what the producer gained from a live: experience, money and dropped rewards, and the guest
 * who helped. Initialize fills the panel with the values from before the live and hides it. Play
 * then counts up to the new values, experience first, then money, and opens the drops last. Both
 * read finishReply_, so Initialize has to come first. A live paid with tickets shows a warning in
 * place of the drops, and Play ends at once. The guest's button sends a friend request apart from
 * this sequence.
 */
#include "screens/results/LiveResultReward.h"

#include <algorithm>

#include "assets/SpritePack.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/CardIcons.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/items/DropReward.h"
#include "screens/items/LevelUpContent.h"
#include "screens/missions/Achievement.h"
#include "screens/results/CountUp.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra::Lumeth::LiveResult {

namespace {

// From LongNumber on, the experience text is set to SmallSize, so that both of its numbers fit.
constexpr int LongNumber = 10'000, SmallSize = 20;
constexpr float FullWidth = 1140;

// The rewards from an event as text, or "". Lives paid with tickets give them, too.
std::string GiftsOfEvent(const Connection::LiveResultDropReward& drop) {
    std::string gifts;
    // Boxes of other groups are passed over. Event boxes with 1200 of A and 5 of B give "A 1,200,
    // B 5".
    for (const Connection::DropRewardBoxStatus& box : drop.drop_reward_box_list)
        if (box.drop_reward_group_type == Connection::DropRewardGroupType::Event)
            gifts += (gifts.empty() ? "" : ", ") + ItemUtility::GetName(box.drop_reward_item.mst_item_id) +
                     Format(" {0:#,0}", box.drop_reward_item.amount);
    return gifts;
}

}  // namespace

// ---- preparation ----

Routine LiveResultReward::Initialize(Result, Setting, Reply iFinishReply) {
    // The reply is shared, not copied: the guest filled in below is seen by each holder of it.
    finishReply_ = iFinishReply;
    const Connection::ResultUser& user = finishReply_->result_user;
    irAddExp_->text = TextOf("live_setting_popup_msg_32", user.after_exp - user.before_exp);
    moneyOverText->SetActive(finishReply_->over_capacity_info.money);
    // Starts from the old amount, since Play counts from there to the new one.
    irMoney_->text = TextOf("common_value_0", user.before_money);
    irAddMoney_->text = TextOf("live_setting_popup_msg_32", user.after_money - user.before_money);
    SpritePack::Load("PRankSpritePack")->Paste(user.after_rank, irRank_);
    if (finishReply_->guest.name.empty()) {  // a server may leave her out: the game remembers her
        const GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
        finishReply_->guest = last.guest;
        finishReply_->guest_idol_type = Connection::IdolType(last.guestIdolType);
    }
    // Must follow the lines above, because ShowGuest reads the guest from the reply.
    ShowGuest();
    co_await irDropReward_->Initialize(finishReply_->live_result_drop_reward);
    const bool isTicket = finishReply_->is_ticket;
    warningText->SetActive(isTicket);
    const std::string gifts = GiftsOfEvent(finishReply_->live_result_drop_reward);
    // Event rewards go on a line of their own below the warning; without them, only the warning is
    // set.
    Vyxo::GetGUI(warningText).SetText(TextOf("live_result_ticket") + (gifts.empty() ? "" : "\n" + TextOf("live_result_ticket_event", gifts)));
    irDropReward_->Host()->SetActive(!isTicket);
    moneyAdd->SetActive(!isTicket);
    // The level and bar begin at the state before the live, which is also where ExpUp starts.
    ShowExp(ProfileUtility::ExpAt(user.before_exp, user.before_level));
    // Stays hidden until it is this panel's turn; DisplayInitialize makes it visible again.
    Host()->SetActive(false);
    co_await NextFrame();
}

void LiveResultReward::ShowGuest() {
    const Connection::UserSummary& guest = finishReply_->guest;
    const auto support = Vyxo::GetGUI(this, "Support");
    const auto icon = support.GetGUI("IdolIcon/CardIcon");
    support.SetActive(!guest.name.empty());
    // An empty name means that there was no guest, even after Initialize has tried the remembered
    // one.
    if (guest.name.empty()) {  // without a guest, the producer's panels use the whole width
        for (const char* panel : {"Producer", "Money"}) Vyxo::GetGUI(this, panel).SetWidth(FullWidth);
        return;
    }
    Vyxo::GetGUI(irGuestName_).SetPlainText(guest.name);
    // A guest can offer several cards; the one shown has the idol type that was used in the live.
    // Without a match the icon isn't set.
    const auto card = std::ranges::find(guest.helper_card_list, finishReply_->guest_idol_type, &Connection::HelperCardStatus::idol_type);
    if (card != guest.helper_card_list.end()) CardUtility::SetIconM(icon.GO, card->card, false);
    SpritePack::Load("PRankSpritePack")->Paste(int(guest.producer_rank), irGuestRank_);
    if (irGuestAchievement_) irGuestAchievement_->SetAchievementID(guest.mst_achievement_id);
    // A guest who is already a friend can't be sent a request.
    irGuestButton_->SetEnable(!guest.is_friend);
    irGuestButton_->Refresh();
}

// ---- the count ----

void LiveResultReward::ShowExp(const ProfileUtility::Exp& exp) {
    // Called for the first display and again for each step of the count, so it sets everything
    // that depends on the level.
    irLv_->text = TextOf("common_value_0", exp.level);
    irExp_->text = TextOf("common_value_0s1", exp.exp, exp.need);
    // The size is only ever reduced here, so the text stays small for the rest of the count.
    if (exp.need >= LongNumber) irExp_->size = SmallSize;
    Vyxo::GetGUI(irExpBarRect_).SetShare(exp.Share());
    // At the highest level, levelMax takes the place of the experience text and the gain. The gain
    // is also hidden for lives paid with tickets.
    levelMax->SetActive(exp.isHighest);
    irExp_->Host()->SetActive(!exp.isHighest);
    expAdd->SetActive(!exp.isHighest && !finishReply_->is_ticket);
}

Routine LiveResultReward::ExpUp(int iBeginExp, int iEndExp, int iBeginLv, double iInterval) {
    Sonex::SoundManager::Instance()->playDirectSE("se_result", "result_gauge");
    // Counts the total experience, not the part within a level. ExpAt turns each total into a
    // level and a share of the bar, so a new level appears in the middle of the count.
    co_await CountUp(iBeginExp, iEndExp, iInterval, &isSkip_,
                     [this, iBeginLv](int64_t total) { ShowExp(ProfileUtility::ExpAt(int(total), iBeginLv)); });
}

Routine LiveResultReward::Play(bool iIsTutorial) {
    const double ratio = CountUpRatio();
    const Connection::ResultUser& user = finishReply_->result_user;
    // With tickets there is nothing to count and the drops are hidden, so waiting for them to open
    // would be pointless.
    if (finishReply_->is_ticket) {
        co_await NextFrame();
        co_return;
    }
    // The time argument follows the gain: 300 points get three times that of 100.
    co_await ExpUp(user.before_exp, user.after_exp, user.before_level, (user.after_exp - user.before_exp) * ratio);
    // The popup has to be answered before the money is counted. The tutorial's slides belong to
    // it, so they appear only after a level-up.
    if (user.before_level < user.after_level) {
        co_await AnswerTo(LevelUpContent::ShowPopup(user.before_level, user.after_level, user.before_max_vitality, user.after_max_vitality,
                                                    user.before_max_friend, user.after_max_friend, user.before_live_ticket, user.after_live_ticket,
                                                    finishReply_->over_capacity_info.live_ticket));
        if (iIsTutorial) co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Tutorial05, {}, true);
    }
    // Uses the same skip flag as the experience, and Play doesn't reset it: a tap during the first
    // count shortens this one too.
    co_await CountUp(user.before_money, user.after_money, (user.after_money - user.before_money) * ratio, &isSkip_,
                     [this](int64_t money) { irMoney_->text = TextOf("common_value_0", money); });
    irDropReward_->StartDropRewardOpen();
    // Opening the drops runs on its own, so Play polls the flag and doesn't end before they are
    // all open.
    co_await Until([this] { return irDropReward_->bEndRewardOpen; });
    co_await NextFrame();
}

void LiveResultReward::OnFriendApply() {
    SystemSounds::Play(SEType::Decide);
    // The answer may come after the panel is gone, so the callback holds a Ref and checks it
    // before touching the button.
    FriendCommonContent::Start(FriendCommonContent::PopupType::Apply, {finishReply_->guest, ""},
                               [self = Ref(this)](const FriendActionResult& result) {
                                   if (!self || !result.endTransmission) return;
                                   // Once the request has been sent, the button is disabled so
                                   // that it can't be sent twice. Refresh follows SetEnable, as in
                                   // ShowGuest.
                                   self->irGuestButton_->SetEnable(false);
                                   self->irGuestButton_->Refresh();
                               });
}

}  // namespace Ovra::Lumeth::LiveResult

// OnFriendApply is named as a handler here and isn't called in the code above, so renaming it
// means changing this entry as well.
DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultReward,
         FIELDS(irLv_, irExp_, irAddExp_, irMoney_, irAddMoney_, levelMax, expAdd, moneyAdd, moneyOverText, warningText, irRank_, irGuestRank_,
                irGuestName_, irGuestAchievement_, irGuestButton_, irDropReward_, irExpBarRect_),
         HANDLERS(OnFriendApply))
