/*
 * Serves the player's values from three cached replies and works out the stamina between fetches.
 * Refresh takes the replies from the connection and computes the stamina, then OnStep keeps it
 * current until it is full. The getters that need a reply throw if Refresh hasn't found one.
 */
#include "net/UserData.h"

#include <algorithm>
#include <stdexcept>
#include <tuple>

#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "wire/Account.h"
#include "wire/Items.h"

namespace Ovra {

template <class Reply>
static const Reply& Needed(const std::shared_ptr<Reply>& reply) {
    if (!reply) throw std::runtime_error("the player's data were used before they were fetched");
    return *reply;
}

const std::string& UserData::ID() const { return Needed(selfReply_).user_id; }
int UserData::Level() const { return Needed(selfReply_).level; }
int UserData::Money() const { return Needed(selfReply_).money; }
int UserData::MaxVitality() const { return Needed(selfReply_).max_vitality; }
int UserData::PaymentJewel() const { return Needed(jewelReply_).jewel.paid_jewel_amount; }
int UserData::FreeJewel() const { return Needed(jewelReply_).jewel.free_jewel_amount; }
const std::vector<std::string>& UserData::GashaTicket() const { return Needed(gashaTicketReply_).gasha_medal.expire_date_list; }
int UserData::MaxGashaTicketVal() const { return Needed(gashaTicketReply_).gasha_medal_max; }

void UserData::Refresh() {
    const auto connection = Connection::Connection::Instance();
    // These copies keep the old replies alive, so a new one can't get the same address. The
    // comparison below is by pointer: a new reply with equal contents still raises onChanged.
    const auto before = std::tuple(selfReply_, jewelReply_, gashaTicketReply_);
    selfReply_ = connection->GetSelfFromCache();
    jewelReply_ = connection->GetJewelFromCache();
    gashaTicketReply_ = connection->GetGashaMedalFromCache();
    recoverVitalityNextTime_ = 0;  // so that UpdateVitality doesn't return early
    if (!selfReply_) return;
    fullRecoverTime_ = TimeUtility::GetDateTime(selfReply_->full_recover_date);
    UpdateVitality();
    if (std::tie(selfReply_, jewelReply_, gashaTicketReply_) != before) onChanged();
}

void UserData::OnStep() {
    // The reply is tested first because IsMaxVitality throws without it.
    if (selfReply_ && !IsMaxVitality()) UpdateVitality();
}

void UserData::UpdateVitality() {
    const DateTime now = TimeUtility::GetNowTime();
    const int64_t rest = (fullRecoverTime_ - now).Ticks() / TimeSpan::Second;
    const int interval = selfReply_->auto_recover_interval;
    // An interval below 1 counts as full, which also keeps the divisions below from dividing by
    // zero.
    if (rest < 1 || interval < 1) {
        recoverVitalityNextTime_ = -1;
        vitality_ = MaxVitality();
    } else {
        // With 650 seconds left, an interval of 300 and a maximum of 100, next is 50 + 1 = 51 and
        // the stamina is 100 - 1 - 2 = 97.
        const int next = int(rest % interval) + 1;
        if (next == recoverVitalityNextTime_) return;
        recoverVitalityNextTime_ = next;
        vitality_ = int(std::max<int64_t>(0, MaxVitality() - 1 - rest / interval));
    }
    // The header redraws only when this value changes, so it must change even if two updates have the same time.
    lastUpdateDateTime_ = now == lastUpdateDateTime_ ? now + TimeSpan(1) : now;
}

}  // namespace Ovra

DESCRIBE(Ovra::UserData)
