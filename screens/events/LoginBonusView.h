// The login bonus of the day: a panel of seven days for each bonus that runs, with today's stamp and present. The server has
// given it already; the screen comes with its list and leads on to the home.
#pragma once
#include <vector>

#include "assets/FlipstageEffectUtility.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "screens/events/LoginBonusEffect.h"
#include "shell/views/ViewBase.h"
#include "ui/effects/SceneChangeEffect.h"
#include "wire/Events.h"

namespace Ovra {
class TouchHint;
class UICharacter2d;
}

namespace Ovra::Lumeth {

class LoginBonusView : public ViewBase {
    COMPONENT(LoginBonusView, ViewBase)
public:
    static constexpr int c_m_nLoginBonusPanelNum = 7;  // days of a panel, and designs of the usual one

    Ref<SceneObject> m_objFlipstageEffectLayer, m_objNavigatorRoot;
    Ref<TouchHint> m_objHint;
    Ref<Image> m_objBackGround;

    void OnDummyBtn() { m_bTouch = true; }

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override;
    void OnJumpViewing(Ovra::ViewType to) override;
    Routine OnEndView() override;
    Routine OnTerminate() override;

private:
    using LoginBonusStatus = Connection::LoginBonusStatus;
    using Item = Connection::LoginBonusItemStatus;
    enum class enSTEP { NONE, INITIALIZE, BEGIN_VIEW, START, TODAY_ITEM_GET, TODAY_ITEM_POPUP, TOMORROW_ITEM, EFFECT_END, FADE_IN, FADE_OUT, END };

    Routine Load();
    std::string PanelName(int schedule) const;  // its bundle
    bool _AnalyzeBonusList();
    Routine _Error();

    // ---- steps ----
    void _Start();
    void _TodayItemGet();
    void _TodayItemPopup();
    void _TomorrowItem();
    void _EffectEnd();
    void _FadeIn();
    void _FadeOut();
    Routine _RunEffect();
    Routine _RunSceneChangeEffect();
    void _ShowTodayItem();

    // ---- who speaks, and where ----
    const LoginBonusStatus& Shown() const { return loginBonusList_[m_nPanel]; }
    bool _IsSpecialLoginBonus() const { return m_nPanel > 0; }
    void _ShowSpeaker();
    void _SetNaviSpeech(const std::string& key);
    static void _PlayVoice(const std::string& cue, bool force);
    void _ChangeBackGround();
    void _SetBlink();
    void _Blink();
    void _ShowHint();

    std::vector<LoginBonusStatus> loginBonusList_;
    std::vector<LoginBonusEffect::TParameter> m_tagEffectParameter_;  // these two for each of them
    std::vector<const Item*> m_statusItemToday_;
    int m_nNormalLoginBonusPanelNo = 1;
    size_t m_nPanel = 0;

    FlipstageLayer m_layerEffect, m_layerSceneChangeEffect;
    Asset<SceneObject> m_objEffectBlueprint, m_objSceneChangeEffectBlueprint;
    std::shared_ptr<LoginBonusEffect> m_instanceEffect;
    std::shared_ptr<SceneChangeEffect> m_instanceSceneChangeEffect;

    enSTEP m_enStep = enSTEP::NONE;
    Ref<SimpleIconAndTextContent> m_contentItemPopup;
    bool m_bTouch = false, isSceneChanged_ = false;

    Ref<UICharacter2d> m_uiNavi;
    float m_fNaviCount = 3, m_fNaviCountCycle = 3, m_fNaviEyeCloseRate = 0.05f;
    bool isBlinkOK_ = false;  // the navigator speaks, who has a second picture
};

}  // namespace Ovra::Lumeth
