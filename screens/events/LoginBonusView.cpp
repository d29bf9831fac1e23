/*
 * Presents the player's login bonuses one after the other, with a speaker, voices and an animated
 * panel. OnInitialize loads what all bonuses need, and OnBeginView turns them into parameters for
 * the effect. OnUpdateCoroutine then calls Present for each and ChangePanel between two, with
 * nPanel_ as the index they share. Present and the effect run side by side: the view waits for a
 * step of the effect, lets the player tap, and calls GoNext. Failures lead to _Error, which also
 * moves on to the next screen.
 */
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
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/SimpleIconAndTextContent.h"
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
// The cycles are in seconds, and each rate is the part of a cycle that shows the picture numbered
// 2. That is the last 0.15 of 3 seconds for the normal speaker; for the smiling one it is the
// whole cycle.
constexpr float NormalCountCycle = 3, NormalEyeCloseRate = 0.05f, SmileCountCycle = 7, SmileEyeCloseRate = 1;

std::string NaviPicture(bool smiles) { return Format("chara2d_{0:000}_{1}", smiles ? 2 : 1, NaviIdolCode); }
// Load stores pictures under this key and Cached finds them by it, so both must use this function.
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
    // Black until _ChangeBackGround has a picture to show.
    m_objBackGround->color = {0, 0, 0, 1};
    if (const auto* list = Given<std::vector<LoginBonusStatus>>()) loginBonusList_ = *list;
    // The list is also empty if the view was opened without one.
    if (loginBonusList_.empty() || !m_objFlipstageEffectLayer) {
        co_await _Error();
        co_return;
    }
    co_await EndOfFrame();
    layerEffect_ = FlipstageEffectUtility::CreateLayer(m_objFlipstageEffectLayer);
    if (layerEffect_)  // the layer's picture is scaled to the window; the effect in it mustn't be scaled again
        KeepScale(*layerEffect_->ViewGUI.GO, [layer = m_objFlipstageEffectLayer] { return 1 / layer->place.Scale().x; });
    layerSceneChangeEffect_ = FlipstageEffectUtility::GetPresetLayer(FlipstageEffectUtility::OverPopup);
    // Must be chosen before Load and then stay the same, because PanelName uses it both to load
    // the panel and to find it again.
    nNormalLoginBonusPanelNo_ = Random::Int(1, c_m_nLoginBonusPanelNum + 1);
    co_await Load();
    // Only the panel's effect is required. ChangePanel can do without the one for the transition.
    if (!objEffectBlueprint_) co_await _Error();
}

// Both pictures of the navigator are loaded even if no bonus names them, since OnUpdate alternates
// between the two. Pictures and items that several bonuses share are loaded once.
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
    co_await FlipstageEffectUtility::LoadRootControl("sse_login_bonus1",
                                                     [this](const Asset<SceneObject>& control) { objEffectBlueprint_ = control; });
    co_await FlipstageEffectUtility::LoadRootControl("sse_scene_change1",
                                                     [this](const Asset<SceneObject>& control) { objSceneChangeEffectBlueprint_ = control; });
}

// Schedule 1 has several panels, and the others have one. With panel number 3, schedule 1 gives
// "loginbonus_panel_001_3", while schedule 12 gives "loginbonus_panel_012_1".
std::string LoginBonusView::PanelName(int schedule) const {
    return Format("loginbonus_panel_{0:D3}_{1}", schedule, schedule == 1 ? nNormalLoginBonusPanelNo_ : 1);
}

Routine LoginBonusView::OnBeginView() {
    SetLayerActive(layerEffect_, true);
    co_await NextFrame();
    if (!_AnalyzeBonusList()) {
        co_await _Error();
        co_return;
    }
    // _ShowSpeaker needs uiNavi_, so the character is created and waited for first.
    co_await UICharacter2d::Create(m_objNavigatorRoot, [this](UICharacter2d& navi) { uiNavi_ = &navi; });
    _ShowSpeaker();
    _ChangeBackGround();
}

// Returns false if a panel is missing or a bonus has too many days.
bool LoginBonusView::_AnalyzeBonusList() {
    tagEffectParameter_.resize(loginBonusList_.size());
    statusItemToday_.resize(loginBonusList_.size());
    for (size_t i = 0; i < loginBonusList_.size(); ++i) {
        const LoginBonusStatus& bonus = loginBonusList_[i];
        LoginBonusEffect::TParameter& parameter = tagEffectParameter_[i];
        // Checked before the loop, because textureIcon has a fixed size and is indexed by day.
        if (bonus.login_bonus_item_list.size() > size_t(c_m_nLoginBonusPanelNum)) return false;
        for (size_t day = 0; day < bonus.login_bonus_item_list.size(); ++day) {
            const Item& item = bonus.login_bonus_item_list[day];
            const auto icon = ItemUtility::GetIconSpriteData(item.mst_item_id)->sprite;
            // An item without a picture gets a blank texture. A null one would leave the previous
            // picture on the panel. The next panel gets the same icons, but its own texture stays
            // null and so the panel's picture is kept.
            parameter.tagPanel.textureIcon[day] = parameter.tagPanelNext.textureIcon[day] =
                icon ? icon->TextureAsset() : Texture::Blank("none", 1, 1);
            if (item.reward_item_state != RewardItemState::Achieve) continue;
            // item.day counts from 1: day 3 becomes 2, which is THREE. Day 8 or later becomes MAX,
            // so no day is stamped.
            parameter.enDay = LoginBonusEffect::enDAY(std::clamp(item.day - 1, 0, int(LoginBonusEffect::enDAY::MAX)));
            // Points into loginBonusList_, so that list must not change after this.
            statusItemToday_[i] = &item;
        }
        const auto panel = Cached(PanelName(bonus.mst_login_bonus_schedule_id) + "_0");
        if (!panel) return false;
        parameter.tagPanel.texturePanel = panel->TextureAsset();
    }
    return true;
}

// Shows an error message. Then the game goes on, since the player has received the bonus anyway.
Routine LoginBonusView::_Error() {
    co_await AnswerTo(KeyPopup::Show("common_popup_error_title", "title_login_02", MessagePopupButtonType::Ok));
    JumpView(Ovra::ViewType::RestartCheck);
}

// ---- one bonus after the other ----

Routine LoginBonusView::OnUpdateCoroutine() {
    while (co_await Present()) {
        // With two bonuses, the first pass ends in ChangePanel and the second leaves the view
        // here. Since the last bonus has no transition, nPanel_ stays a valid index.
        if (nPanel_ + 1 == loginBonusList_.size()) {
            JumpView(Ovra::ViewType::RestartCheck);
            co_return;
        }
        ++nPanel_;
        co_await ChangePanel();
    }
    co_await _Error();
}

// Returns false if the effect can't be created or doesn't play. The order of sounds, taps and
// GoNext has to follow the steps in LoginBonusEffect::OnRun.
RoutineOf<bool> LoginBonusView::Present() {
    using Step = LoginBonusEffect::enSTEP;
    _SetBlink();
    _SetNaviSpeech(Shown().cue_name1);
    SystemSounds::Play("loginbonus_in");
    // The member lets ChangePanel and OnEndView destroy the effect; the local copy is for the
    // waits in this routine.
    const auto effect = instanceEffect_ = CreateEffect<LoginBonusEffect>(objEffectBlueprint_.Get(), layerEffect_, false);
    if (!effect) co_return false;
    effect->SetParameter(tagEffectParameter_[nPanel_]);
    // Not awaited: the effect stops at its waiting steps and needs the calls of GoNext below to
    // continue.
    StartRoutine(effect->Run());

    co_await Reach(effect, Step::APPEAR_PANEL_END);
    if (!effect->IsPlaying) co_return false;  // it had nothing to play
    co_await Tap();
    SystemSounds::Play("loginbonus_get");
    effect->GoNext();
    co_await Reach(effect, Step::PRESS_STAMP_END);
    co_await ShowTodaysPresent();
    effect->GoNext();

    // A special bonus ends with its seventh day, but a normal one goes on to a new panel unless
    // this is its last day. If nothing follows, the effect isn't waited for, and it is destroyed
    // when the panel changes or the view ends.
    const bool hasTomorrow = !Shown().is_last_day && (!_IsSpecialLoginBonus() || tagEffectParameter_[nPanel_].enDay < LoginBonusEffect::enDAY::SEVEN);
    if (!hasTomorrow) co_return true;
    if (uiNavi_) uiNavi_->SetSprite(Cached(PictureKey(Shown().resource_id)));
    _SetNaviSpeech(Shown().cue_name2);
    // Only the seventh day stops at NEXT_DAY_END. On other days the effect goes straight to END,
    // which is greater and ends this wait too; GoNext then does nothing.
    co_await Until([effect] { return effect->GetStep() >= Step::NEXT_DAY_END; });
    effect->GoNext();  // after the seventh day, the next panel follows
    co_await Until([effect] { return effect->IsEnd(); });
    co_await Tap();
    co_return true;
}

Routine LoginBonusView::ShowTodaysPresent() {
    if (_IsSpecialLoginBonus()) SystemSounds::Play("loginbonus_special_get");
    const Item* today = statusItemToday_[nPanel_];
    // No item was in the state Achieve, so there is no popup and the effect goes on at once.
    if (!today) co_return;
    co_await AnswerTo(SimpleIconAndTextContent::ShowPopup(
        "title_login_00", ItemUtility::GetIconSpriteData(today->mst_item_id)->sprite,
        ItemUtility::GetName(today->mst_item_id) + " " + ItemUtility::GetUnitByTypeId(today->item_type, today->amount), TextOf("title_login_01")));
}

// Waits until the effect has come to the step. Taps skip the animation before it.
Routine LoginBonusView::Reach(std::shared_ptr<LoginBonusEffect> effect, LoginBonusEffect::enSTEP step) {
    // Forgets a tap made earlier, which would otherwise skip this animation.
    bTouch_ = false;
    // The check of IsPlaying ends the wait if the effect stops before it gets to the step.
    while (effect->IsPlaying && effect->GetStep() < step) {
        // Takes the tap, so that one tap skips one animation.
        if (std::exchange(bTouch_, false)) effect->Skip();
        co_await NextFrame();
    }
}

Routine LoginBonusView::Tap() {
    // A tap from before the hint appeared doesn't count.
    bTouch_ = false;
    m_objHint->IsWaiting = true;
    co_await Until([this] { return bTouch_; });
    m_objHint->IsWaiting = false;
}

// Covers the screen, and shows it again with the next bonus's speaker and background.
Routine LoginBonusView::ChangePanel() {
    SetLayerActive(layerSceneChangeEffect_, true);
    const auto wipe = instanceSceneChangeEffect_ =
        CreateEffect<SceneChangeEffect>(objSceneChangeEffectBlueprint_.Get(), layerSceneChangeEffect_, false);
    if (wipe) {  // else the next panel appears without a transition
        SystemSounds::Play("loginbonus_special");
        wipe->SetParameter({.bReverse = false});
        StartRoutine(wipe->Run());
        // Waits until the screen is covered, so that the player doesn't see the old panel vanish.
        // If the transition stops early, the change goes ahead anyway.
        co_await Until([wipe] { return !wipe->IsPlaying || wipe->GetStep() >= SceneChangeEffect::HIDE; });
    }
    DestroyEffect(std::exchange(instanceEffect_, nullptr));
    _ChangeBackGround();
    _SetBlink();
    _ShowSpeaker();
    // Removes the last speaker's words; the new ones come with the next Present.
    if (uiNavi_) uiNavi_->SetText({});
    if (wipe) co_await wipe->WaitFinish();
    DestroyEffect(std::exchange(instanceSceneChangeEffect_, nullptr));
    SetLayerActive(layerSceneChangeEffect_, false);
}

// ---- who speaks, and where ----

void LoginBonusView::_ShowSpeaker() {
    if (!uiNavi_) return;
    const std::string& id = Shown().resource_id;
    uiNavi_->SetSprite(Cached(PictureKey(id)));
    // The idol's number is the first three of the last six characters: an id ending in "012abc"
    // gives 12. A shorter id, for which the subtraction would wrap around, or one without a number
    // there leaves the name empty.
    const auto idol = id.size() >= 6 ? Numbers::ParseInt(std::string_view(id).substr(id.size() - 6, 3)) : std::nullopt;
    uiNavi_->SetName(idol ? IdolUtility::GetFullName(*idol) : "");
}

void LoginBonusView::_SetNaviSpeech(const std::string& key) {
    if (uiNavi_) {
        uiNavi_->SetText(TextOf(key));
        // The key is copied, because the handler runs long after this call. A touch repeats the
        // line but doesn't interrupt a voice that is still playing.
        uiNavi_->RegistTouchEvent([key] { _PlayVoice(key, false); });
    }
    // Forced, so a new line starts even during the last one. It is played without a character too.
    _PlayVoice(key, true);
}

void LoginBonusView::_PlayVoice(const std::string& cue, bool force) {
    const auto sounds = Sonex::SoundManager::Instance();
    if (!cue.empty() && (force || sounds->SoundSourceVoice->GetStatus() != SoundSource::Status::Playing))
        sounds->playDirectVoice(c_str_voice_cue_sheet_name, cue);
}

void LoginBonusView::_ChangeBackGround() {
    m_objBackGround->sprite = Cached(BackgroundName(Shown().mst_login_bonus_schedule_id));
    // White shows the picture in its own colours. If there is none, the colour stays as it was.
    if (m_objBackGround->sprite) m_objBackGround->color = {1, 1, 1, 1};
}

// Only the navigator's two pictures can blink. For another speaker isBlinkOK_ is false, so
// OnUpdate doesn't put the navigator in that speaker's place.
void LoginBonusView::_SetBlink() {
    const bool isSmiling = Shown().resource_id == NaviPicture(true);
    isBlinkOK_ = isSmiling || Shown().resource_id == NaviPicture(false);
    fNaviCount_ = fNaviCountCycle_ = isSmiling ? SmileCountCycle : NormalCountCycle;
    fNaviEyeCloseRate_ = isSmiling ? SmileEyeCloseRate : NormalEyeCloseRate;
}

void LoginBonusView::OnUpdate() {
    if (!uiNavi_ || !isBlinkOK_) return;
    fNaviCount_ -= FrameTime::Delta();
    // A new cycle gets a random length, 2.25 to 3 seconds for the normal speaker, so the blinks
    // don't come at a regular pace.
    if (fNaviCount_ < 0) fNaviCount_ = Random::Float(0.75f * fNaviCountCycle_, fNaviCountCycle_);
    uiNavi_->SetSprite(Cached(PictureKey(NaviPicture(fNaviCount_ < fNaviCountCycle_ * fNaviEyeCloseRate_))));
}

// ---- leaving ----

// Chooses the home's loading screen: RestartCheck, which opens next, keeps it until the home is there.
void LoginBonusView::OnJumpViewing(Ovra::ViewType) { UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic; }

Routine LoginBonusView::OnEndView() {
    // The view can end in the middle of a bonus or a transition, so both effects are destroyed
    // here. The members are emptied at the same time and keep no destroyed effect.
    DestroyEffect(std::exchange(instanceEffect_, nullptr));
    DestroyEffect(std::exchange(instanceSceneChangeEffect_, nullptr));
    SetLayerActive(layerEffect_, false);
    co_return;
}

Routine LoginBonusView::OnTerminate() {
    // Ends the layer that this view created. The one for transitions is a preset that was only
    // fetched, so it is left alone.
    FlipstageEffectUtility::TerminateLayer(layerEffect_);
    Sonex::SoundManager::Instance()->stopBGM();
    co_return;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoginBonusView, FIELDS(m_objFlipstageEffectLayer, m_objNavigatorRoot, m_objBackGround, m_objHint), HANDLERS(OnDummyBtn))
