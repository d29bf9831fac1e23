// Turns a full gauge into a gasha ticket. Its owner controls the steps:
//
//   effect->SetParameter({TicketGetEffect::enNUMBER(count - 1)});
//   StartRoutine(effect->Run());     shows the full gauge, then waits
//   effect->GoNext();                shows the ticket, then waits
//   effect->GoNext();                hides the ticket, then ends
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class TicketGetEffect : public FlipstageEffectBase {
public:
    enum class enNUMBER { ONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT, NINE, TEN, MAX };  // number of tickets gained
    enum class enSTEP { NONE, PT_MAX, PT_MAX_END, TICKET_GET, TICKET_GET_END, TICKET_DISAPPEAR, END };
    struct TParameter {
        enNUMBER enNumber = enNUMBER::ONE;
    };

    static std::string GetBlueprintPathName() { return "ticket_get/root_Control"; }
    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool GoStep(enSTEP in_enStep);  // starts PT_MAX, TICKET_GET or TICKET_DISAPPEAR; returns false for other steps
    bool GoNext();                  // false if the effect isn't waiting
    bool IsEnd() const { return enStep_ == enSTEP::END; }

protected:
    Routine OnRun() override;

private:
    TParameter tagParameter_;
    enSTEP enStep_ = enSTEP::NONE;
};

}  // namespace Ovra
