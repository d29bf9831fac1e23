// 2D effects of the result screens: the title, the rank of the score, and the producer's new rank.
#pragma once
#include "ui/effects/FlipstageEffectBase.h"
#include "wire/Enums.h"

namespace Ovra {

// The title of the result. Its step goes from NONE to APPEAR to END, and a skip cuts APPEAR short
// by changing the animation to its loop.
class LiveResultEffect : public FlipstageEffectBase {
public:
    enum enTYPE { SUCCESS };
    enum enSTEP { NONE, APPEAR, END };

    static std::string GetBlueprintPathName(enTYPE in_enType) { return in_enType == SUCCESS ? "live_result/root_Control" : ""; }
    bool Skip();  // later calls do nothing and return false
    bool IsEnd() const { return enStep_ == END; }

protected:
    Routine OnRun() override;

private:
    enSTEP enStep_ = NONE;
    // Cleared by the first Skip; OnRun watches it to stop waiting.
    bool bEnableSkip_ = true;
    std::shared_ptr<FlipstageInstance> instanceMain_;
};

// The rank of the score, played by "main" together with the child for that rank. Both are kept as
// members so that Skip can reach them while OnRun waits.
class LiveResultRankEffect : public FlipstageEffectBase {
public:
    enum enSTEP { NONE, RANK_ON, END };
    struct TParameter {
        Connection::LivePlayRank enRank = Connection::LivePlayRank::None;
    };

    static std::string GetBlueprintPathName() { return "live_result_rank/root_Control"; }
    // Must come before OnRun, which picks the child by this rank; Skip reads it again to choose
    // the closing animation.
    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool Skip();  // later calls do nothing and return false
    bool IsEnd() const { return enStep_ == END; }

protected:
    Routine OnRun() override;

private:
    TParameter tagParameter_;
    enSTEP enStep_ = NONE;
    bool bEnableSkip_ = true;
    std::shared_ptr<FlipstageInstance> instanceMain_, instanceRank_;
};

// The producer's new rank. It can't be skipped: END comes when the animation of "main" is over, or
// at once if the rank has no name.
class PRankUpEffect : public FlipstageEffectBase {
public:
    enum enSTEP { NONE, START, END };
    struct TParameter {
        Connection::ProducerRank enRank = Connection::ProducerRank::None;
    };

    static std::string GetBlueprintPathName() { return "prankup/root_Control"; }
    // Has to be called before OnRun, which reads the rank only once.
    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool IsEnd() const { return enStep_ == END; }

protected:
    Routine OnRun() override;

private:
    TParameter tagParameter_;
    enSTEP enStep_ = NONE;
};

}  // namespace Ovra
