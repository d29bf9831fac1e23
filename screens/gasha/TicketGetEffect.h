// Turns a full gauge into a gasha ticket. Its owner controls the steps:
//
//   effect->SetParameter({TicketGetEffect::enNUMBER(count - 1)});
//   StartRoutine(effect->Run());     the gauge is full, and it waits
//   effect->GoNext();                the ticket, and it waits
//   effect->GoNext();                the ticket goes
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class TicketGetEffect : public FlipstageEffectBase {
public:
    enum class enNUMBER { ONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT, NINE, TEN, MAX };  // of tickets gained
    enum class enSTEP { NONE, PT_MAX, PT_MAX_END, TICKET_GET, TICKET_GET_END, TICKET_DISAPPEAR, END };
    struct TParameter {
        enNUMBER enNumber = enNUMBER::ONE;
    };

    static std::string GetBlueprintPathName() { return "ticket_get/root_Control"; }
    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool GoStep(enSTEP in_enStep);  // only to a step that plays something; false for others
    bool GoNext();                  // only from a step that waits
    bool IsEnd() const { return enStep_ == enSTEP::END; }

protected:
    Routine OnRun() override;

private:
    TParameter tagParameter_;
    enSTEP enStep_ = enSTEP::NONE;
};

}  // namespace Ovra
