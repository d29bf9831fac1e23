// The player's level, money, jewels and tickets, and the stamina as it recovers.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Names.h"

namespace Ovra {

// Most getters read a cached reply and raise an error without it. IsInitailized checks only the reply of GetSelf.
class UserData : public Vyxo::SceneBehaviourSingleton<UserData> {
    COMPONENT(UserData, SceneBehaviour)
public:
    bool IsInitailized() const { return selfReply_ != nullptr; }
    const std::string& ID() const;
    int Level() const;
    int Money() const;
    int Vitality() const { return vitality_; }
    int MaxVitality() const;
    bool IsMaxVitality() const { return vitality_ == MaxVitality(); }
    int RecoverVitalityNextTime() const { return recoverVitalityNextTime_; }  // seconds until the stamina rises by a point, -1 when it is full
    DateTime LastUpdateDateTime() const { return lastUpdateDateTime_; }       // when Refresh last ran or RecoverVitalityNextTime last changed
    int PaymentJewel() const;
    int FreeJewel() const;
    int Jewel() const { return PaymentJewel() + FreeJewel(); }
    const std::vector<std::string>& GashaTicket() const;  // the expiry date of each ticket
    int MaxGashaTicketVal() const;

    void Refresh();     // reads the cached replies again
    Event<> onChanged;  // raised by Refresh if it finds new replies
    void OnStep() override;

private:
    void UpdateVitality();

    std::shared_ptr<Connection::GetSelfReply> selfReply_;
    std::shared_ptr<Connection::GetJewelReply> jewelReply_;
    std::shared_ptr<Connection::GetGashaMedalReply> gashaTicketReply_;
    int vitality_ = 0, recoverVitalityNextTime_ = 0;
    DateTime lastUpdateDateTime_, fullRecoverTime_;
};

}  // namespace Ovra
