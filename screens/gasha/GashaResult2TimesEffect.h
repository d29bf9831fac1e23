// Shows "x2" until GoNext is called: duplicates gave twice as many items.
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class GashaResult2TimesEffect : public FlipstageEffectBase {
public:
    enum class enTYPE { NORMAL };
    enum class enSTEP { NONE, APPEAR, APPEAR_END, DISAPPEAR, END };

    static std::string GetBlueprintPathName(enTYPE in_enType) { return in_enType == enTYPE::NORMAL ? "gasha_result_2times/root_Control" : ""; }
    bool GoNext();  // false if the effect isn't waiting
    enSTEP GetStep() const { return enStep_; }
    bool IsEnd() const { return enStep_ == enSTEP::END; }

protected:
    Routine OnRun() override;

private:
    enSTEP enStep_ = enSTEP::NONE;
};

}  // namespace Ovra
