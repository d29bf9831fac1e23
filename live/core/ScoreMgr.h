// Score, combo and the count of judgements of one live. A perfect play without skills gives about
// Connection::ScorePerAppeal(level) points for each point of the unit's appeal.
#pragma once
#include <array>

#include "live/core/GameDisplays.h"

namespace Ovra::Live {

class LiveSceneParameterData;
class NoteMgr;
class SkillMgr;

class ScoreMgr {
public:
    void Init(GameDisplays& displays);  // sets all values back to 0
    void SetParameter(const LiveSceneParameterData& param, SkillMgr& skillMgr);
    void SetScoreFactor(int songLv, const NoteMgr& noteMgr);

    // Calculate adds the points of a judgement, CalculateHold those for holding a note since `prevTime`. Both return the added points.
    int Calculate(double time, Evaluation eva, int noteType);
    int CalculateHold(double time, double prevTime);

    float score() const { return score_; }
    int combo() const { return combo_; }
    int peakCombo() const { return peakCombo_; }
    int count(Evaluation eva) const { return counts_[int(eva)]; }
    int totalCount() const { return totalCount_; }
    int totalCountFromFumen() const { return totalCountFromFumen_; }  // notes of the chart; a hold counts twice
    ScoreRank GetRank() const { return rank_; }
    bool IsFullCombo(bool all) const;  // all: over the whole chart; otherwise so far

private:
    float Points(int appeal, Evaluation eva, int noteType) const;
    void CountCombo(Evaluation eva);
    void Add(float val, bool isHold);

    GameDisplays* displays_ = nullptr;
    SkillMgr* skillMgr_ = nullptr;
    std::array<int, 6> rankThreshold_{};
    float score_ = 0;
    ScoreRank rank_ = ScoreRank::E;
    int combo_ = 0, peakCombo_ = 0, totalCount_ = 0, totalCountFromFumen_ = 0;
    std::array<int, 7> counts_{};
    float baseSongFactor_ = 0, comboSongFactor_ = 0;
};

}  // namespace Ovra::Live
