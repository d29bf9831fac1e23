// The login bonus of the day: a panel of seven days for each current bonus, with today's stamp and present. The server has already
// granted the presents; this screen gets their list as its argument.
#pragma once
#include <vector>

#include "assets/FlipstageEffectUtility.h"
#include "screens/events/LoginBonusEffect.h"
#include "shell/views/ViewBase.h"
#include "ui/effects/SceneChangeEffect.h"
#include "wire/Events.h"

namespace Ovra {
class TouchHint;
class UICharacter2d;
}  // namespace Ovra

namespace Ovra::Lumeth {

class LoginBonusView : public ViewBase {
    COMPONENT(LoginBonusView, ViewBase)
public:
    static constexpr int c_m_nLoginBonusPanelNum = 7;  // days in a panel, and also the number of designs for the normal panel

    Ref<SceneObject> m_objFlipstageEffectLayer, m_objNavigatorRoot;
    Ref<TouchHint> m_objHint;
    Ref<Image> m_objBackGround;

    void OnDummyBtn() { bTouch_ = true; }

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    void OnUpdate() override;
    void OnJumpViewing(Ovra::ViewType to) override;
    Routine OnEndView() override;
    Routine OnTerminate() override;

private:
    using LoginBonusStatus = Connection::LoginBonusStatus;
    using Item = Connection::LoginBonusItemStatus;

    Routine Load();
    std::string PanelName(int schedule) const;  // the bundle of the bonus's panel
    bool _AnalyzeBonusList();
    Routine _Error();

    // ---- one bonus after the other ----
    RoutineOf<bool> Present();  // false if the panel can't be shown
    Routine ShowTodaysPresent();
    Routine Reach(std::shared_ptr<LoginBonusEffect> effect, LoginBonusEffect::enSTEP step);
    Routine Tap();
    Routine ChangePanel();

    // ---- who speaks, and where ----
    const LoginBonusStatus& Shown() const { return loginBonusList_[nPanel_]; }
    bool _IsSpecialLoginBonus() const { return nPanel_ > 0; }
    void _ShowSpeaker();
    void _SetNaviSpeech(const std::string& key);
    static void _PlayVoice(const std::string& cue, bool force);
    void _ChangeBackGround();
    void _SetBlink();

    std::vector<LoginBonusStatus> loginBonusList_;
    std::vector<LoginBonusEffect::TParameter> tagEffectParameter_;  // by bonus
    std::vector<const Item*> statusItemToday_;                      // by bonus; null: no present today
    int nNormalLoginBonusPanelNo_ = 1;
    size_t nPanel_ = 0;

    FlipstageLayer layerEffect_, layerSceneChangeEffect_;
    Asset<SceneObject> objEffectBlueprint_, objSceneChangeEffectBlueprint_;
    std::shared_ptr<LoginBonusEffect> instanceEffect_;
    std::shared_ptr<SceneChangeEffect> instanceSceneChangeEffect_;

    bool bTouch_ = false;  // the player has tapped; reset when a wait for taps begins

    Ref<UICharacter2d> uiNavi_;
    float fNaviCount_ = 3, fNaviCountCycle_ = 3, fNaviEyeCloseRate_ = 0.05f;
    bool isBlinkOK_ = false;  // true if the bonus is presented by the navigator (NaviIdolCode): only she has a picture for blinking
};

}  // namespace Ovra::Lumeth
