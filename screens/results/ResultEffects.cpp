/*
 * Plays the animations of the title and of two kinds of rank. In each effect, OnRun looks up the
 * child "main", starts it, waits, and then sets the step to END, which IsEnd reports. Skip, where
 * there is one, runs between OnRun's waits and works through the shared step and bEnableSkip_.
 */
#include "screens/results/ResultEffects.h"

namespace Ovra {

using Connection::LivePlayRank;

namespace {

constexpr int TitleFrames = 30;

template <size_t Count>
const char* NameIn(const char* const (&names)[Count], int rank) {
    // Entry 0 is only a filler. With the six names of the score's rank, 5 gives "rank_s", while 0
    // and 6 give null and the effect ends without an animation.
    return rank > 0 && rank < int(Count) ? names[rank] : nullptr;
}

}  // namespace

// ---- the title ----

Routine LiveResultEffect::OnRun() {
    instanceMain_ = GetChild("main");
    if (!instanceMain_) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    enStep_ = APPEAR;
    instanceMain_->Play("start1");
    // Ends after 30 frames, or sooner once Skip has cleared bEnableSkip_.
    for (int frame = 0; frame < TitleFrames && bEnableSkip_; ++frame) co_await NextFrame();
    enStep_ = END;
}

bool LiveResultEffect::Skip() {
    if (!bEnableSkip_) return false;
    // The step is APPEAR only after instanceMain_ was found, so the pointer is valid here.
    if (enStep_ == APPEAR) instanceMain_->Play("loop");
    bEnableSkip_ = false;
    return true;
}

// ---- the score's rank ----

Routine LiveResultRankEffect::OnRun() {
    static constexpr const char* names[] = {"", "rank_d", "rank_c", "rank_b", "rank_a", "rank_s"};
    instanceMain_ = GetChild("main");
    if (!instanceMain_) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    if (const char* name = NameIn(names, int(tagParameter_.enRank))) {
        enStep_ = RANK_ON;
        instanceRank_ = GetChild(name);
        instanceMain_->Play();
        if (instanceRank_) instanceRank_->Play();
        co_await instanceMain_->WaitAnimation(true);
    }
    enStep_ = END;
}

bool LiveResultRankEffect::Skip() {
    if (!bEnableSkip_) return false;
    if (enStep_ == RANK_ON) {
        instanceMain_->SetWaitSkip(true, true);
        // Ranks up to C change to "end", higher ones to "loop". The child may be missing, in which
        // case only "main" is played.
        if (instanceRank_) instanceRank_->Play(tagParameter_.enRank <= LivePlayRank::C ? "end" : "loop");
    }
    bEnableSkip_ = false;
    return true;
}

// ---- the producer's rank ----

Routine PRankUpEffect::OnRun() {
    static constexpr const char* names[] = {"", "rank_f", "rank_e", "rank_d", "rank_c", "rank_b", "rank_a", "rank_s", "rank_ss"};
    // Kept in a local variable, unlike in the other two effects, because there is no Skip that
    // would need it later.
    const auto main = GetChild("main");
    if (!main) co_return;
    if (const char* name = NameIn(names, int(tagParameter_.enRank))) {
        enStep_ = START;
        main->Play("start1");
        if (const auto rank = GetChild(name)) rank->Play("start1");
        co_await main->WaitAnimation(true);
    }
    enStep_ = END;
}

}  // namespace Ovra
