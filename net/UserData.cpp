#include "net/UserData.h"

#include <algorithm>
#include <tuple>

#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "wire/Account.h"
#include "wire/Items.h"

namespace Ovra {

const std::string& UserData::ID() const { return mSelfReply->user_id; }
int UserData::Level() const { return mSelfReply->level; }
int UserData::Money() const { return mSelfReply->money; }
int UserData::MaxVitality() const { return mSelfReply->max_vitality; }
int UserData::PaymentJewel() const { return mJewelReply->jewel.paid_jewel_amount; }
int UserData::FreeJewel() const { return mJewelReply->jewel.free_jewel_amount; }
const std::vector<std::string>& UserData::GashaTicket() const { return mGashaTicketReply->gasha_medal.expire_date_list; }
int UserData::MaxGashaTicketVal() const { return mGashaTicketReply->gasha_medal_max; }

void UserData::Refresh() {
    const auto connection = Connection::Connection::Instance();
    const auto before = std::tuple(mSelfReply, mJewelReply, mGashaTicketReply);
    mSelfReply = connection->GetSelfFromCache();
    mJewelReply = connection->GetJewelFromCache();
    mGashaTicketReply = connection->GetGashaMedalFromCache();
    mRecoverVitalityNextTime = 0;  // so that the next count changes the numbers in any case
    if (!mSelfReply) return;
    mFullRecoverTime = TimeUtility::GetDateTime(mSelfReply->full_recover_date);
    UpdateVitality();
    if (std::tie(mSelfReply, mJewelReply, mGashaTicketReply) != before) onChanged();
}

void UserData::OnStep() {
    if (mSelfReply && !IsMaxVitality()) UpdateVitality();
}

void UserData::UpdateVitality() {
    const DateTime now = TimeUtility::GetNowTime();
    const int64_t rest = (mFullRecoverTime - now).Ticks() / TimeSpan::Second;
    const int interval = mSelfReply->auto_recover_interval;
    if (rest < 1 || interval < 1) {
        mRecoverVitalityNextTime = -1;
        mVitality = MaxVitality();
    } else {
        const int next = int(rest % interval) + 1;
        if (next == mRecoverVitalityNextTime) return;
        mRecoverVitalityNextTime = next;
        mVitality = int(std::max<int64_t>(0, MaxVitality() - 1 - rest / interval));
    }
    // The header goes by it: two answers of one second mustn't give it the same.
    mLastUpdateDateTime = now == mLastUpdateDateTime ? now + TimeSpan(1) : now;
}

}  // namespace Ovra

DESCRIBE(Ovra::UserData)
