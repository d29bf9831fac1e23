// 2D effects of stories. AdvTitleEffect ends by itself. The others stay visible until GoNext returns true:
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
    bool GoNext();  // true if it begins to disappear now
    bool IsEnd() const { return enStep_ == END; }

protected:
    enum class Sounds { Own, Off };  // Own: plays the sounds that the animation contains
    enum class Appearing { Whole, MayBeCut };
    AdvStayingEffect(Sounds sounds, Appearing appearing) : sounds_(sounds), appearing_(appearing) {}
    Routine OnRun() override;

private:
    const Sounds sounds_;
    const Appearing appearing_;
    enSTEP enStep_ = NONE;
};

struct AdvComEffect : AdvStayingEffect {  // shows the result of a story
    AdvComEffect() : AdvStayingEffect(Sounds::Off, Appearing::MayBeCut) {}
};
struct AdvLocationEffect : AdvStayingEffect {  // a mark without text; only ADVFlipstageExecuter::ExecEffect plays it
    AdvLocationEffect() : AdvStayingEffect(Sounds::Own, Appearing::MayBeCut) {}
};
struct AdvRightWrongEffect : AdvStayingEffect {
    AdvRightWrongEffect() : AdvStayingEffect(Sounds::Own, Appearing::Whole) {}
};
struct ChanceEffect : AdvStayingEffect {  // announces that a story follows the job
    ChanceEffect() : AdvStayingEffect(Sounds::Off, Appearing::Whole) {}
};
struct AdvChoiceEffect : AdvStayingEffect {  // shown with a choice that has a single answer
    AdvChoiceEffect() : AdvStayingEffect(Sounds::Off, Appearing::MayBeCut) {}
};

class AdvTitleEffect : public FlipstageEffectBase {  // ends by itself
protected:
    Routine OnRun() override;
};

}  // namespace Ovra
