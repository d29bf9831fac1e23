// How a live ended. The live's scene and the screen of results share one RhythmGameResultData.
#pragma once
#include <array>

#include "engine/core/SceneBehaviour.h"
#include "session/GameModes.h"
#include "wire/Common.h"

namespace Ovra::Live {

class ScoreMgr;

class RhythmGameResultData : public Object {
    OBJECT(RhythmGameResultData, void)
public:
    int songLv = 0;  // level of the course
    int score = 0;
    ScoreRank rank = ScoreRank::E;
    std::array<int, 7> evaluation{};  // how often each Evaluation was given; BOMBED counts as PERFECT
    int combo = 0;                    // the highest one
    bool isFullCombo = false;
    bool isRetired = false;
    SpecialAppealResult specialAppealResult = SpecialAppealResult::None;
    int totalNotes = 0;
    int playTime = 0;             // seconds
    Connection::SongStatus song;  // as it was before the live was reported to the server

    void Reset();  // call it before each live: if the player retires, most values aren't set
    void TakeScore(const ScoreMgr& scoreMgr);
};

class RhythmGameResult : public SceneBehaviour {
    COMPONENT(RhythmGameResult, SceneBehaviour)
public:
    Asset<RhythmGameResultData> data;

    void OnWake() override {
        if (!data) data = MakeAsset<RhythmGameResultData>();
    }
};

}  // namespace Ovra::Live
