#include "screens/events/LoginBonusView.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "chara/runtime/UICharacter2d.h"
#include "engine/audio/SoundSource.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupAnswer.h"
#include "shell/views/UIManager.h"
#include "sound/IdolCodes.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/TouchHint.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::RewardItemState;
using FlipstageEffectUtility::CreateEffect;
using FlipstageEffectUtility::DestroyEffect;
using FlipstageEffectUtility::SetLayerActive;

namespace {

constexpr const char* c_str_voice_cue_sheet_name = "system_loginbonus";
constexpr float NormalCountCycle = 3, NormalEyeCloseRate = 0.05f, SmileCountCycle = 7, SmileEyeCloseRate = 1;

std::string NaviPicture(bool smiles) { return Format("chara2d_{0:000}_{1}", smiles ? 2 : 1, NaviIdolCode); }
std::string PictureKey(const std::string& resource_id) { return resource_id + "/main"; }
std::string BackgroundName(int schedule) { return Format("loginbonus_bg_{0:D3}", schedule); }
Asset<Sprite> Cached(const std::string& key) { return SpriteAssetManager::Instance()->GetSpriteFromCache(key); }

template <class T>
void AddNew(std::vector<T>& list, const T& value) {
    if (!std::ranges::count(list, value)) list.push_back(value);
}

}  // namespace

// ---- preparing ----

Routine LoginBonusView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    m_enStep = enSTEP::INITIALIZE;
    m_objBackGround->color = {0, 0, 0, 1};
    if (const auto* list = Given<std::vector<LoginBonusStatus>>()) loginBonusList_ = *list;
    if (loginBonusList_.empty() || !m_objFlipstageEffectLayer) {
        co_await _Error();
        co_return;
    }
    co_await EndOfFrame();
    m_layerEffect = FlipstageEffectUtility::CreateLayer(m_objFlipstageEffectLayer);
    if (m_layerEffect)  // its picture is fitted, not what it shows
        KeepScale(*m_layerEffect->ViewGUI.GO, [layer = m_objFlipstageEffectLayer] { return 1 / layer->place.Scale().x; });
    m_layerSceneChangeEffect = FlipstageEffectUtility::GetPresetLayer(0);
    m_nNormalLoginBonusPanelNo = Random::Int(1, c_m_nLoginBonusPanelNum + 1);
    co_await Load();
    if (m_objEffectBlueprint) m_enStep = enSTEP::BEGIN_VIEW;
    else co_await _Error();
}

Routine LoginBonusView::Load() {
    const auto sprites = SpriteAssetManager::Instance();
    std::vector<std::string> pictures{NaviPicture(false), NaviPicture(true)};
    std::vector<int> items;
    for (const LoginBonusStatus& bonus : loginBonusList_) {
        AddNew(pictures, bonus.resource_id);
        for (const Item& item : bonus.login_bonus_item_list) AddNew(items, item.mst_item_id);
        co_await sprites->LoadAndCacheAllSpriteAsset(BackgroundName(bonus.mst_login_bonus_schedule_id));
        co_await sprites->LoadAndCacheAllSpriteAsset(PanelName(bonus.mst_login_bonus_schedule_id));
    }
    co_await ItemUtility::LoadIconSprite(items);
    for (const std::string& picture : pictures) co_await sprites->LoadSpriteAsset(picture, PictureKey(picture));
    co_await FlipstageEffectUtility::LoadRootControl("sse_login_bonus1", [this](const Asset<SceneObject>& control) { m_objEffectBlueprint = control; });
    co_await FlipstageEffectUtility::LoadRootControl("sse_scene_change1",
                                                     [this](const Asset<SceneObject>& control) { m_objSceneChangeEffectBlueprint = control; });
}

std::string LoginBonusView::PanelName(int schedule) const {
    return Format("loginbonus_panel_{0:D3}_{1}", schedule, schedule == 1 ? m_nNormalLoginBonusPanelNo : 1);
}

Routine LoginBonusView::OnBeginView() {
    co_await Until([this] { return m_enStep == enSTEP::BEGIN_VIEW; });
    SetLayerActive(m_layerEffect, true);
    co_await NextFrame();
    if (!_AnalyzeBonusList()) {
        co_await _Error();
        co_return;
    }
    co_await UICharacter2d::Create(m_objNavigatorRoot, [this](UICharacter2d& navi) { m_uiNavi = &navi; });
    _ShowSpeaker();
    _ChangeBackGround();
    m_enStep = enSTEP::START;
}

// False when the panel is missing, or a day has no place on it.
bool LoginBonusView::_AnalyzeBonusList() {
    m_tagEffectParameter_.resize(loginBonusList_.size());
    m_statusItemToday_.resize(loginBonusList_.size());
    for (size_t i = 0; i < loginBonusList_.size(); ++i) {
        const LoginBonusStatus& bonus = loginBonusList_[i];
        LoginBonusEffect::TParameter& parameter = m_tagEffectParameter_[i];
        if (bonus.login_bonus_item_list.size() > size_t(c_m_nLoginBonusPanelNum)) return false;
        for (size_t day = 0; day < bonus.login_bonus_item_list.size(); ++day) {
            const Item& item = bonus.login_bonus_item_list[day];
            const auto icon = ItemUtility::GetIconSpriteData(item.mst_item_id)->sprite;
            parameter.tagPanel.textureIcon[day] = parameter.tagPanelNext.textureIcon[day] = icon ? icon->TextureAsset() : Texture::Blank("none", 1, 1);
            if (item.reward_item_state != RewardItemState::Achieve) continue;
            parameter.enDay = LoginBonusEffect::enDAY(std::clamp(item.day - 1, 0, int(LoginBonusEffect::enDAY::MAX)));
            m_statusItemToday_[i] = &item;
        }
        const auto panel = Cached(PanelName(bonus.mst_login_bonus_schedule_id) + "_0");
        if (!panel) return false;
        parameter.tagPanel.texturePanel = panel->TextureAsset();
    }
    return true;
}

// The bonus is the player's all the same.
Routine LoginBonusView::_Error() {
    const PopupAnswer closed(KeyPopup::Show("common_popup_error_title", "title_login_02", MessagePopupButtonType::Ok));
    co_await closed.Given();
    JumpView(Ovra::ViewType::RestartCheck);
}

// ---- step by step ----

void LoginBonusView::OnUpdate() {
    switch (m_enStep) {
        case enSTEP::START: _Start(); break;
        case enSTEP::TODAY_ITEM_GET: _TodayItemGet(); break;
        case enSTEP::TODAY_ITEM_POPUP: _TodayItemPopup(); break;
        case enSTEP::TOMORROW_ITEM: _TomorrowItem(); break;
        case enSTEP::EFFECT_END: _EffectEnd(); break;
        case enSTEP::FADE_IN: _FadeIn(); break;
        case enSTEP::FADE_OUT: _FadeOut(); break;
        default: break;
    }
    _Blink();
    _ShowHint();
    m_bTouch = false;
}

void LoginBonusView::_Start() {
    _SetBlink();
    _SetNaviSpeech(Shown().cue_name1);
    SystemSounds::Play("loginbonus_in");
    m_enStep = enSTEP::TODAY_ITEM_GET;
    StartRoutine(_RunEffect());
}

void LoginBonusView::_TodayItemGet() {
    if (!m_instanceEffect) return;
    if (m_instanceEffect->GetStep() == LoginBonusEffect::enSTEP::PRESS_STAMP_END) {
        if (_IsSpecialLoginBonus()) SystemSounds::Play("loginbonus_special_get");
        _ShowTodayItem();
        m_enStep = enSTEP::TODAY_ITEM_POPUP;
    } else if (m_bTouch) {
        if (m_instanceEffect->GoNext()) SystemSounds::Play("loginbonus_get");
        else m_instanceEffect->Skip();
    }
}

void LoginBonusView::_ShowTodayItem() {
    const Item* today = m_statusItemToday_[m_nPanel];
    if (!today) return;
    m_contentItemPopup = SimpleIconAndTextContent::ShowPopup(
        "title_login_00", ItemUtility::GetIconSpriteData(today->mst_item_id)->sprite,
        ItemUtility::GetName(today->mst_item_id) + " " + ItemUtility::GetUnitByTypeId(today->item_type, today->amount),
        TextOf("title_login_01"));
}

void LoginBonusView::_TodayItemPopup() {
    if (m_contentItemPopup) return;
    const bool hasTomorrow = !Shown().is_last_day && (!_IsSpecialLoginBonus() || m_tagEffectParameter_[m_nPanel].enDay < LoginBonusEffect::enDAY::SEVEN);
    const bool isGoingOn = m_instanceEffect->GoNext();
    m_enStep = isGoingOn && !hasTomorrow ? enSTEP::EFFECT_END : enSTEP::TOMORROW_ITEM;
    if (!isGoingOn || !hasTomorrow) return;
    if (m_uiNavi) m_uiNavi->SetSprite(Cached(PictureKey(Shown().resource_id)));
    _SetNaviSpeech(Shown().cue_name2);
}

void LoginBonusView::_TomorrowItem() {
    if (m_instanceEffect->GetStep() == LoginBonusEffect::enSTEP::NEXT_DAY_END) m_instanceEffect->GoNext();
    if (m_bTouch && m_instanceEffect->IsEnd()) m_enStep = enSTEP::EFFECT_END;
}

void LoginBonusView::_EffectEnd() {
    if (m_nPanel + 1 < loginBonusList_.size()) {
        ++m_nPanel;
        isSceneChanged_ = false;
        m_enStep = enSTEP::FADE_IN;
        StartRoutine(_RunSceneChangeEffect());
    } else {
        m_enStep = enSTEP::END;
        JumpView(Ovra::ViewType::RestartCheck);
    }
}

void LoginBonusView::_FadeIn() {
    if (!isSceneChanged_ && !(m_instanceSceneChangeEffect && m_instanceSceneChangeEffect->GetStep() >= SceneChangeEffect::HIDE)) return;
    DestroyEffect(std::exchange(m_instanceEffect, nullptr));
    _ChangeBackGround();
    _SetBlink();
    _ShowSpeaker();
    if (m_uiNavi) m_uiNavi->SetText({});
    m_enStep = enSTEP::FADE_OUT;
}

void LoginBonusView::_FadeOut() {
    if (!isSceneChanged_) return;
    DestroyEffect(std::exchange(m_instanceSceneChangeEffect, nullptr));
    m_enStep = enSTEP::START;
}

Routine LoginBonusView::_RunEffect() {
    m_instanceEffect = CreateEffect<LoginBonusEffect>(m_objEffectBlueprint.Get(), m_layerEffect, false);
    if (!m_instanceEffect) {
        co_await _Error();
        co_return;
    }
    const auto effect = m_instanceEffect;
    effect->SetParameter(m_tagEffectParameter_[m_nPanel]);
    co_await effect->Run();
    if (effect->GetStep() == LoginBonusEffect::enSTEP::NONE) co_await _Error();  // there was nothing to play
}

Routine LoginBonusView::_RunSceneChangeEffect() {
    SetLayerActive(m_layerSceneChangeEffect, true);
    m_instanceSceneChangeEffect = CreateEffect<SceneChangeEffect>(m_objSceneChangeEffectBlueprint.Get(), m_layerSceneChangeEffect, false);
    if (m_instanceSceneChangeEffect) {  // else the next one comes without a wipe
        SystemSounds::Play("loginbonus_special");
        m_instanceSceneChangeEffect->SetParameter({.bReverse = false});
        co_await m_instanceSceneChangeEffect->Run();
    }
    SetLayerActive(m_layerSceneChangeEffect, false);
    isSceneChanged_ = true;
}

// ---- who speaks, and where ----

void LoginBonusView::_ShowSpeaker() {
    if (!m_uiNavi) return;
    const std::string& id = Shown().resource_id;
    m_uiNavi->SetSprite(Cached(PictureKey(id)));
    const auto idol = id.size() >= 6 ? Numbers::ParseInt(std::string_view(id).substr(id.size() - 6, 3)) : std::nullopt;
    m_uiNavi->SetName(idol ? IdolUtility::GetFullName(*idol) : "");
}

void LoginBonusView::_SetNaviSpeech(const std::string& key) {
    if (m_uiNavi) {
        m_uiNavi->SetText(TextOf(key));
        m_uiNavi->RegistTouchEvent([key] { _PlayVoice(key, false); });
    }
    _PlayVoice(key, true);
}

void LoginBonusView::_PlayVoice(const std::string& cue, bool force) {
    const auto sounds = Sonex::SoundManager::Instance();
    if (!cue.empty() && (force || sounds->SoundSourceVoice->GetStatus() != SoundSource::Status::Playing)) sounds->playDirectVoice(c_str_voice_cue_sheet_name, cue);
}

void LoginBonusView::_ChangeBackGround() {
    m_objBackGround->sprite = Cached(BackgroundName(Shown().mst_login_bonus_schedule_id));
    if (m_objBackGround->sprite) m_objBackGround->color = {1, 1, 1, 1};
}

void LoginBonusView::_SetBlink() {
    const bool isSmiling = Shown().resource_id == NaviPicture(true);
    isBlinkOK_ = isSmiling || Shown().resource_id == NaviPicture(false);
    m_fNaviCount = m_fNaviCountCycle = isSmiling ? SmileCountCycle : NormalCountCycle;
    m_fNaviEyeCloseRate = isSmiling ? SmileEyeCloseRate : NormalEyeCloseRate;
}

void LoginBonusView::_Blink() {
    if (!m_uiNavi || !isBlinkOK_) return;
    m_fNaviCount -= FrameTime::Delta();
    if (m_fNaviCount < 0) m_fNaviCount = Random::Float(0.75f * m_fNaviCountCycle, m_fNaviCountCycle);
    m_uiNavi->SetSprite(Cached(PictureKey(NaviPicture(m_fNaviCount < m_fNaviCountCycle * m_fNaviEyeCloseRate))));
}

void LoginBonusView::_ShowHint() {
    using Step = LoginBonusEffect::enSTEP;
    const Step awaited = m_enStep == enSTEP::TODAY_ITEM_GET ? Step::APPEAR_PANEL_END : Step::END;
    m_objHint->IsWaiting = (m_enStep == enSTEP::TODAY_ITEM_GET || m_enStep == enSTEP::TOMORROW_ITEM) && m_instanceEffect && m_instanceEffect->GetStep() == awaited;
}

// ---- leaving ----

// The check leads on to the home behind the same loading screen.
void LoginBonusView::OnJumpViewing(Ovra::ViewType) { UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic; }

Routine LoginBonusView::OnEndView() {
    DestroyEffect(std::exchange(m_instanceEffect, nullptr));
    DestroyEffect(std::exchange(m_instanceSceneChangeEffect, nullptr));
    SetLayerActive(m_layerEffect, false);
    co_return;
}

Routine LoginBonusView::OnTerminate() {
    FlipstageEffectUtility::TerminateLayer(m_layerEffect);
    Sonex::SoundManager::Instance()->stopBGM();
    co_return;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoginBonusView, FIELDS(m_objFlipstageEffectLayer, m_objNavigatorRoot, m_objBackGround, m_objHint), HANDLERS(OnDummyBtn))
