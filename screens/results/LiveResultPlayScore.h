// The first panel of the result: how the live was played.
#pragma once
#include "screens/results/LiveResultPanel.h"
#include "screens/results/ResultEffects.h"

// The Ref fields below need only the names; the .cpp file includes the full types.
class Image;
class Text;

namespace Ovra::Lumeth::LiveResult {

// Initialize has to finish before Play starts. OnSkip may come at various times, even after the
// effects have been destroyed.
class LiveResultPlayScore : public LiveResultPanel {
    COMPONENT(LiveResultPlayScore, LiveResultPanel)
public:
    // The numbers of one live, gathered by Read so that Play and VoiceLabel don't have to know
    // where each came from.
    struct LiveParameter {
        // fastOrSlow is one sum: 3 slow and 4 fast notes give 7.
        int perfect = 0, great = 0, good = 0, fastOrSlow = 0, miss = 0, combo = 0, comboRank = 0;
        bool isFullCombo = false;
        int score = 0, highScore = 0;
        bool isNewRecored = false;
        Connection::LivePlayRank playRank = Connection::LivePlayRank::None;
    };
    static constexpr int ScoreOfVantor = 1'000'000;  // from this score on, vantorLiveIcon is shown

    Ref<Image> stage_;  // behind the idol
    Ref<Image> irIdol_, irCourse_, irSongType_, irComboRank_, irFullCombo_, irNewRecoard, vantorLiveIcon;
    Ref<Text> irSongLv_, irSongName_, irPerfect_, irGreat_, irGood_, irFastOrSlow_, irMiss_, irCombo_, irScore_, irHighSore_;
    Ref<Text> irSongLP_, irAddSongLP_, irLP_, irAddLP_;

    Routine Initialize(Result iResult, Setting iSetting, Reply iFinishReply);
    Routine Play();
    void OnSkip() override;
    // Play leaves its effects in place when it ends, so the owner of the panel has to call these
    // two.
    void StopPlayScoreRankAnimation();
    void StopPlayScoreTitleAnimation();

    // Uses only its arguments, so it can be called without a panel.
    static LiveParameter Read(const Live::RhythmGameResultData& result, const Connection::FinishSongReply& reply, int highScore);
    static std::string_view VoiceLabel(const LiveParameter& live);  // the label of the line that the centre idol says

private:
    Routine ShowIdol(const Live::LiveSceneParameterData& setting);
    Routine Count(int iEnd, Ref<Text> iTargetText);
    Routine PlayResultTitle();
    Routine PlayScoreRank();
    void ShowKakeraEventPopup() const;
    Routine ShowTourEvent();
    Routine ShowTourEventPointPopup();
    Routine ShowTourEventTicketPopup();

    // Filled by Initialize; Play only reads it.
    LiveParameter liveParameter_;
    // centerIdolId_ is 0 if the reply lists no idols.
    int centerIdolId_ = 0, songId_ = 0;
    // Shared, so the reply outlives the waits in Play and its popups.
    Reply reply_;
    bool isKakera_ = false, isTour_ = false;
    Asset<SceneObject> scoreRankAnimationBlueprint_, liveResultTitleAnimationBlueprint_;
    // Null until its Play method creates it, and again once it is stopped.
    std::shared_ptr<LiveResultRankEffect> showAnimationRankEffect_;
    std::shared_ptr<LiveResultEffect> showAnimationResultEffect_;
};

}  // namespace Ovra::Lumeth::LiveResult
