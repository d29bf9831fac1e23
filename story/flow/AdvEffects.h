// The 2D effects of stories. Each appears, stays until GoNext is called, and disappears:
//
//   effect = ADVFlipstageExecuter::Instance()->Play<AdvComEffect>("sse_adv_com_good.blueprint");
//   ... each frame: if (isTapped) effect->GoNext(); if (effect->IsEnd()) ...
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class AdvStayingEffect : public FlipstageEffectBase {
public:
    enum enSTEP { NONE, APPEAR, APPEAR_END, DISAPPEAR, END };
    enSTEP GetStep() const { return enStep_; }
    bool GoNext();  // false while it appears or disappears
    bool IsEnd() const { return enStep_ == END; }

protected:
    enum class Sounds { Own, Off };  // the sounds of the animation
    enum class Appearing { Whole, MayBeCut };
    AdvStayingEffect(Sounds sounds, Appearing appearing) : sounds_(sounds), appearing_(appearing) {}
    Routine OnRun() override;

private:
    const Sounds sounds_;
    const Appearing appearing_;
    enSTEP enStep_ = NONE;
};

struct AdvComEffect : AdvStayingEffect {  // the result of a story
    AdvComEffect() : AdvStayingEffect(Sounds::Off, Appearing::MayBeCut) {}
};
struct AdvLocationEffect : AdvStayingEffect {  // where it takes place
    AdvLocationEffect() : AdvStayingEffect(Sounds::Own, Appearing::MayBeCut) {}
};
struct AdvRightWrongEffect : AdvStayingEffect {
    AdvRightWrongEffect() : AdvStayingEffect(Sounds::Own, Appearing::Whole) {}
};
struct ChanceEffect : AdvStayingEffect {  // announces that a story follows the job
    ChanceEffect() : AdvStayingEffect(Sounds::Off, Appearing::Whole) {}
};
struct AdvChoiceEffect : AdvStayingEffect {  // the reaction to a single answer
    AdvChoiceEffect() : AdvStayingEffect(Sounds::Off, Appearing::MayBeCut) {}
};

class AdvTitleEffect : public FlipstageEffectBase {  // ends by itself
protected:
    Routine OnRun() override;
};

}  // namespace Ovra
