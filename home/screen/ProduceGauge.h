// The player fills this bar by talking with idols. A full bar gives rewards, then starts again with the surplus points.
#pragma once
#include <functional>

#include "session/GameData.h"
#include "session/RoomObjects.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Lives.h"

class Text;

namespace Ovra::Lumeth::Home {

// The bar itself.
class ProducePt : public SceneBehaviour {
    COMPONENT(ProducePt, SceneBehaviour)
public:
    Ref<SceneObject> maskRectTrans_;  // the filled part of the bar
    Ref<Text> valueText_;
    Ref<SceneObject> fullIcon_;

    void SetPoint(int pt, int max_pt);

    void OnWake() override;

private:
    int point_ = 0, maxPoint_ = 0;
};

class ProduceGauge : public Vyxo::SceneBehaviourSingleton<ProduceGauge> {
    COMPONENT(ProduceGauge, SceneBehaviour)
public:
    using Param = ProduceGaugeParam;
    struct AddPointParam {
        int producePointBefore = 0, producePointAfter = 0;  // the latter may exceed the maximum
        Connection::LiveResultDropReward dropReward;        // given when the bar is full, like gashaReward
        Connection::ResultGashaMedal gashaReward;
        std::function<void()> onRisen;  // called before the rewards are told
    };

    static constexpr int maxProducePoint = 100;
    float gaugeUpDuration = 2;  // seconds

    void Init(const Param& param);
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    bool IsShown() const { return showFlag_; }
    Routine AddPoint(AddPointParam param) { return PointUpEffect(std::move(param)); }
    int CurrentProducePoint() const { return currentProducePoint_; }
    static constexpr int MaxProducePoint() { return maxProducePoint; }
    void DispProducePoint();
    void DispCooldownTime();
    void AddReward(GameData::RewardData reward) { rewardList_.push_back(std::move(reward)); }

    void OnWake() override;
    void OnStart() override { Init(GameData::Instance()->produceGaugeParam); }
    void OnStep() override;

private:
    void SetShown(bool shows);
    Routine PointUpEffect(AddPointParam param);
    Routine PointUpEffectSub(float start_point, float end_point);

    bool showFlag_ = false;
    int currentProducePoint_ = 0;
    Ref<SceneObject> producePointPanel_;
    Ref<ProducePt> producePointComponent_;
    std::vector<GameData::RewardData> rewardList_;
};

// Shows a remaining time in hours and minutes, rounded up.
class CooldownTime : public SceneBehaviour {
    COMPONENT(CooldownTime, SceneBehaviour)
public:
    void SetRestTime(TimeSpan rest_time);

    void OnWake() override;

private:
    Ref<Text> timeText_;
};

}  // namespace Ovra::Lumeth::Home
