// The skills of the unit's cards while a live runs: when they start, how long they last, and what they do to judgements, score and life.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "live/core/GameDisplays.h"
#include "live/core/LiveSounds.h"
#include "wire/Common.h"

namespace Ovra::Live {

class LiveSceneParameterData;
class PlayLog;

class SkillMgr {
public:
    enum class Mode { Normal, Replay, Resume, Stop };  // Replay, Resume: the play record switches skills; Stop: no skill starts
    enum class EvaluationCondition { All, Perfect, OverGreat, Great, UnderGreat, NotBadAndMiss, NotBad };
    enum class CenterEffect { None, Vocal, Dance, Visual, Appeal, Life, Probability };

    struct Card {
        Connection::CardStatus status;
        Connection::IdolType idolType = Connection::IdolType::None;  // the type of the card's idol
    };

    void Init(GameDisplays& displays, LiveSounds& sounds);
    // `cards` has an entry for each of the unit's places, also for empty ones.
    void SetParameter(const LiveSceneParameterData& param, std::vector<std::optional<Card>> cards);
    // Skills can start from startTime to the special appeal, and from its end to endTime.
    void SetEnableSchedule(double startTime, double beginSpTime, double endSpTime, double endTime);
    void SetPlayLog(PlayLog* playLog) { playLog_ = playLog; }
    void SetMode(Mode mode);

    void OnReset(double time);
    void OnUpdate(double time);  // call it in each frame; it ends and starts skills only once a second
    void ReplaySkill(double time, int idolIdx, int skillIndex, bool on);

    const Connection::CardSkill* GetSkill(int idolIndex, int skillIndex) const;  // null if there is none, or if its kind is unknown
    int GetAppeal() const;
    int GetLifeMax() const;

    // ---- what active skills do; the strongest of a kind counts ----

    float AdjustScore(float score, Evaluation eva) const;
    float AdjustComboBonus(float comboBonus) const;
    int LifeRecover(Evaluation eva) const;  // points; 0 without such a skill
    bool IsNoDamage() const;
    bool IsComboContinue(Evaluation eva) const;
    Evaluation OverwriteEvaluation(Evaluation eva) const;
    static bool CheckEvaluation(EvaluationCondition condition, Evaluation eva);

private:
    struct SkillState {
        bool active = false;
        int skillIndex = 0;
        double beginTime = 0;
    };
    bool IsEnabledAt(double time) const;
    float ProbabilityUp(Connection::IdolType type) const;  // percent
    void Expire(int idol, double time);
    void Roll(int idol, double time);
    // The largest value of all active skills of this type that accept `eva`; 0 if there is none.
    int Strongest(SkillType type, std::optional<Evaluation> eva) const;
    template <class F> bool AnyActive(SkillType type, F&& accepts) const;

    GameDisplays* displays_ = nullptr;
    LiveSounds* sounds_ = nullptr;
    PlayLog* playLog_ = nullptr;
    const LiveSceneParameterData* param_ = nullptr;
    Mode mode_ = Mode::Normal;
    std::vector<std::optional<Card>> cards_;
    std::array<SkillState, 5> states_;
    std::array<float, 4> probabilityUp_{};  // percent, by idol type; the first one applies to all types
    double startTime_ = 0, beginSpTime_ = 0, endSpTime_ = 0, endTime_ = 0, prevCheckTime_ = 0;
};

}  // namespace Ovra::Live
