/*
 * Plays the lesson and master lesson animations as coroutines that move from scene to scene and
 * let a touch cut them short. A touch never drops the outcome: the skipping branch jumps to the
 * picture that the full animation would have reached. The lesson reports its progress through a
 * step value, while the master lesson keeps a running star count that the animation's own messages
 * read. Both release the card texture on termination.
 */
#include "screens/growth/LessonEffect.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

namespace {

void PlayDecide() { SystemSounds::Play(SEType::Decide); }

}  // namespace

// ---- lessons ----

Routine LessonEffect::OnRun() {
    instanceMain_ = GetChild("main");
    instanceBg_ = GetChild("bg");
    if (!instanceMain_ || !instanceBg_) co_return;
    // The texture is replaced in the main instance and also in its nested "resting" item, which
    // may be absent.
    for (const auto& shown : {instanceMain_, instanceMain_->Item("resting")})
        if (shown) shown->ReplaceMaterialTextures("rep_card1", tagParameter_.textureCard1);
    const bool isGreat = tagParameter_.bGreatSuccess;

    enStep_ = LESSON_START;
    SystemSounds::Play("lesson_success_01");
    co_await PlayScene(instanceMain_, "start1");
    // A touch during the opening goes straight to the final picture, so the result's scene and its
    // sound are left out.
    if (IsTouchAction()) ShowResult();
    else {
        enStep_ = RESULT;
        SystemSounds::Play(isGreat ? "lesson_success_04" : "lesson_success_03");
        co_await PlayScene(instanceMain_, isGreat ? "start3" : "start2");
        if (IsTouchAction()) ShowResult();
    }
    enStep_ = RESULT_END;
    // Both paths meet here, so the callback runs once, whether or not the animation was skipped.
    if (tagParameter_.onResult) tagParameter_.onResult();
    co_await WaitTouch(0, true);
    PlayDecide();
    if (tagParameter_.bSkillLvUp) {
        enStep_ = SKILL_LV_UP;
        instanceMain_->Play(isGreat ? "start5" : "start4");
        SystemSounds::Play("lesson_success_lvup");
        co_await WaitTouch(0, true);
        PlayDecide();
    }
    enStep_ = END;
}

void LessonEffect::ShowResult() const {
    instanceMain_->Stop(tagParameter_.bGreatSuccess ? "end3" : "end2");
    instanceBg_->Stop(tagParameter_.bGreatSuccess ? "bg3" : "bg2");
}

bool LessonEffect::GoNext() {
    if (enStep_ != LESSON_START_END && enStep_ != RESULT_END) return false;
    enStep_ = enStep_ == RESULT_END ? SKILL_LV_UP : RESULT;
    return true;
}

// Clearing the callback also frees whatever it captured.
void LessonEffect::OnTerminate() {
    TouchedEffect::OnTerminate();
    tagParameter_.textureCard1 = nullptr;
    tagParameter_.onResult = {};
}

// ---- master lessons ----

Routine MasterLessonEffect::OnRun() {
    const auto root = GetRootInstance(0), main = GetChild("main"), background = GetChild("bg");
    const auto star = main ? main->Item("star") : nullptr;
    if (!star) co_return;
    co_await root->Prepare(main, 0);
    main->ReplaceMaterialTextures("rep_card1", CardTexture);
    // The first star to land. Rank 2 raised by 1 gives 3; rank 0 with no rise still gives 1, while
    // rank 2 with no rise stays at 2.
    starCount_ = CurrentMasterRank + (UpRankVal > 0 || CurrentMasterRank == 0);
    // The count is read when the message arrives, not now, so the same handler serves each star as
    // PlayStars raises it.
    main->ReceiveMessageEvent = [this, star](const auto&) { star->Stop(Format("star{0}", starCount_)); };  // a star has landed

    SystemSounds::Play("master_lesson_start_01");
    co_await PlayScene(main, "start1");
    star->Stop(Format("star{0}", CurrentMasterRank));
    isAnimeSkip_ = IsTouchAction();
    if (!isAnimeSkip_) co_await PlayStars(main);
    // Not an else: PlayStars may have set the flag meanwhile, and a touch there needs the same
    // jump to the end.
    if (isAnimeSkip_) {
        if (background) background->Stop("bg2");
        // Rank 2 raised by 2 gives 4: three stars are shown at once, then "start3" plays to land
        // the last. Rank 1 raised by 1 gives 2 and needs no further scene.
        starCount_ = std::clamp(CurrentMasterRank + UpRankVal, 1, 4);
        star->Stop(Format("star{0}", std::min(starCount_, 3)));  // the fourth one still lands
        if (starCount_ == 4) {
            main->Play("start3");
            co_await main->WaitAnimation(true);
        }
    }
    if (starCount_ > 3) {
        SystemSounds::Play("master_lesson_cut");
        main->Play("start5");
    } else main->Play(isAnimeSkip_ ? "loop4" : "start4");
    co_await WaitTouch(0, true);
    PlayDecide();
}

// The fourth star's animation can't be skipped.
Routine MasterLessonEffect::PlayStars(std::shared_ptr<FlipstageInstance> main) {
    // Rank 1 raised by 2 plays "start2" with the count at 2, then "start3" with it at 3, and
    // returns.
    for (const char* scene = "start2";; scene = "start3", ++starCount_) {
        main->Play(scene);
        SystemSounds::Play("master_lesson_star");
        StartTouchAction();
        while (main->IsPlay() && !(IsTouchAction() && starCount_ <= 3)) co_await EndOfFrame();
        // Still playing means that the wait ended through a touch, so the caller has to finish the
        // stars itself.
        isAnimeSkip_ = main->IsPlay();
        FinishTouchAction();
        if (isAnimeSkip_ || starCount_ >= CurrentMasterRank + UpRankVal) co_return;
    }
}

void MasterLessonEffect::OnTerminate() {
    TouchedEffect::OnTerminate();
    CardTexture = nullptr;
}

}  // namespace Ovra
