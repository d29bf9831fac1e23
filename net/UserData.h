// The player's numbers, and the stamina as it grows back.
#pragma once
#include "engine/core/DateTime.h"
#include "net/Records.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class UserData : public Vyxo::SceneBehaviourSingleton<UserData> {
    COMPONENT(UserData, SceneBehaviour)
public:
    bool IsInitailized() const { return mSelfReply != nullptr; }
    int Vitality() const { return mVitality; }
    bool IsMaxVitality() const { return mVitality == mSelfReply->max_vitality; }
    int RecoverVitalityNextTime() const { return mRecoverVitalityNextTime; }  // seconds to the next point, -1 when full
    DateTime LastUpdateDateTime() const { return mLastUpdateDateTime; }       // of the two above
    const std::vector<std::string>& GashaTicket() const;                      // when each one expires

    void Refresh();  // from the kept replies
    void OnStep() override;

private:
    void UpdateVitality();

    std::shared_ptr<Connection::GetSelfReply> mSelfReply;
    std::shared_ptr<Connection::GetGashaMedalReply> mGashaTicketReply;
    int mVitality = 0, mRecoverVitalityNextTime = 0;
    DateTime mLastUpdateDateTime;
};

}  // namespace Ovra
