// 2D effects of the result screens: the title, the rank of the score, and the producer's new rank.
#pragma once
#include "ui/effects/FlipstageEffectBase.h"
#include "wire/Enums.h"

namespace Ovra {

class LiveResultEffect : public FlipstageEffectBase {
public:
    enum enTYPE { SUCCESS };
    enum enSTEP { NONE, APPEAR, END };

    static std::string GetBlueprintPathName(enTYPE in_enType) { return in_enType == SUCCESS ? "live_result/root_Control" : ""; }
    bool Skip();  // taken once
    bool IsEnd() const { return m_enStep == END; }

protected:
    Routine OnRun() override;

private:
    enSTEP m_enStep = NONE;
    bool m_bEnableSkip = true;
    std::shared_ptr<FlipstageInstance> m_instanceMain;
};

class LiveResultRankEffect : public FlipstageEffectBase {
public:
    enum enSTEP { NONE, RANK_ON, END };
    struct TParameter {
        Connection::LivePlayRank enRank = Connection::LivePlayRank::None;
    };

    static std::string GetBlueprintPathName() { return "live_result_rank/root_Control"; }
    void SetParameter(TParameter in_tagParameter) { m_tagParameter = in_tagParameter; }
    enSTEP GetStep() const { return m_enStep; }
    bool Skip();                    // taken once
    bool IsEnd() const { return m_enStep == END; }

protected:
    Routine OnRun() override;

private:
    TParameter m_tagParameter;
    enSTEP m_enStep = NONE;
    bool m_bEnableSkip = true;
    std::shared_ptr<FlipstageInstance> m_instanceMain, m_instanceRank;
};

class PRankUpEffect : public FlipstageEffectBase {
public:
    enum enSTEP { NONE, START, END };
    struct TParameter {
        Connection::ProducerRank enRank = Connection::ProducerRank::None;
    };

    static std::string GetBlueprintPathName() { return "prankup/root_Control"; }
    void SetParameter(TParameter in_tagParameter) { m_tagParameter = in_tagParameter; }
    enSTEP GetStep() const { return m_enStep; }
    bool IsEnd() const { return m_enStep == END; }

protected:
    Routine OnRun() override;

private:
    TParameter m_tagParameter;
    enSTEP m_enStep = NONE;
};

}  // namespace Ovra
