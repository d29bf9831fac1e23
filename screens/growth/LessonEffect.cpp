#include "screens/growth/LessonEffect.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

namespace {

void PlayDecide() { SystemSounds::Play(SEType::Decide, false); }

}  // namespace

// ---- lessons ----

Routine LessonEffect::OnRun() {
    m_instanceMain = GetChild("main");
    m_instanceBg = GetChild("bg");
    if (!m_instanceMain || !m_instanceBg) co_return;
    for (const auto& shown : {m_instanceMain, m_instanceMain->Item("resting")})
        if (shown) shown->ReplaceMaterialTextures("rep_card1", m_tagParameter.textureCard1);
    const bool isGreat = m_tagParameter.bGreatSuccess;

    m_enStep = LESSON_START;
    SystemSounds::Play("lesson_success_01");
    co_await PlayScene(m_instanceMain, "start1");
    if (IsTouchAction()) ShowResult();
    else {
        m_enStep = RESULT;
        SystemSounds::Play(isGreat ? "lesson_success_04" : "lesson_success_03");
        co_await PlayScene(m_instanceMain, isGreat ? "start3" : "start2");
        if (IsTouchAction()) ShowResult();
    }
    m_enStep = RESULT_END;
    if (m_tagParameter.onResult) m_tagParameter.onResult();
    co_await WaitTouch(0, true);
    PlayDecide();
    if (m_tagParameter.bSkillLvUp) {
        m_enStep = SKILL_LV_UP;
        m_instanceMain->Play(isGreat ? "start5" : "start4");
        SystemSounds::Play("lesson_success_lvup");
        co_await WaitTouch(0, true);
        PlayDecide();
    }
    m_enStep = END;
}

void LessonEffect::ShowResult() const {
    m_instanceMain->Stop(m_tagParameter.bGreatSuccess ? "end3" : "end2");
    m_instanceBg->Stop(m_tagParameter.bGreatSuccess ? "bg3" : "bg2");
}

bool LessonEffect::GoNext() {
    if (m_enStep != LESSON_START_END && m_enStep != RESULT_END) return false;
    m_enStep = m_enStep == RESULT_END ? SKILL_LV_UP : RESULT;
    return true;
}

void LessonEffect::OnTerminate() {
    TouchedEffect::OnTerminate();
    m_tagParameter.textureCard1 = nullptr;
    m_tagParameter.onResult = {};
}

// ---- master lessons ----

Routine MasterLessonEffect::OnRun() {
    const auto root = GetRootInstance(0), main = GetChild("main"), background = GetChild("bg");
    const auto star = main ? main->Item("star") : nullptr;
    if (!star) co_return;
    co_await root->Prepare(main, 0);
    main->ReplaceMaterialTextures("rep_card1", CardTexture);
    StarCount_ = CurrentMasterRank + (UpRankVal > 0 || CurrentMasterRank == 0);

    SystemSounds::Play("master_lesson_start_01");
    co_await PlayScene(main, "start1");
    isAnimeSkip = IsTouchAction();
    if (!isAnimeSkip) co_await PlayStars(main, star);
    if (isAnimeSkip) {
        if (background) background->Stop("bg2");
        StarCount_ = std::clamp(CurrentMasterRank + UpRankVal, 1, 4);
        star->Stop(Format("star{0}", StarCount_));
        if (StarCount_ == 4) {
            main->Play("start3");
            co_await main->WaitAnimation(true);
        }
    }
    if (StarCount_ > 3) {
        SystemSounds::Play("master_lesson_cut");
        main->Play("start5");
    } else main->Play(isAnimeSkip ? "loop4" : "start4");
    co_await WaitTouch(0, true);
    PlayDecide();
}

// The fourth star can't be hurried.
Routine MasterLessonEffect::PlayStars(std::shared_ptr<FlipstageInstance> main, std::shared_ptr<FlipstageInstance> star) {
    for (const char* scene = "start2";; scene = "start3", ++StarCount_) {
        star->Stop(Format("star{0}", StarCount_));
        main->Play(scene);
        SystemSounds::Play("master_lesson_star");
        StartTouchAction();
        while (main->IsPlay() && !(IsTouchAction() && StarCount_ <= 3)) co_await EndOfFrame();
        isAnimeSkip = main->IsPlay();
        FinishTouchAction();
        if (isAnimeSkip || StarCount_ >= CurrentMasterRank + UpRankVal) co_return;
    }
}

void MasterLessonEffect::OnTerminate() {
    TouchedEffect::OnTerminate();
    CardTexture = nullptr;
}

}  // namespace Ovra
