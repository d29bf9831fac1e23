#include "screens/results/ResultEffects.h"

namespace Ovra {

using Connection::LivePlayRank;

namespace {

constexpr int TitleFrames = 30;

template <size_t Count>
const char* NameIn(const char* const (&names)[Count], int rank) { return rank > 0 && rank < int(Count) ? names[rank] : nullptr; }

}  // namespace

// ---- the title ----

Routine LiveResultEffect::OnRun() {
    m_instanceMain = GetChild("main");
    if (!m_instanceMain) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    m_enStep = APPEAR;
    m_instanceMain->Play("start1");
    for (int frame = 0; frame < TitleFrames && m_bEnableSkip; ++frame) co_await NextFrame();
    m_enStep = END;
}

bool LiveResultEffect::Skip() {
    if (!m_bEnableSkip) return false;
    if (m_enStep == APPEAR) m_instanceMain->Play("loop");
    m_bEnableSkip = false;
    return true;
}

// ---- the score's rank ----

Routine LiveResultRankEffect::OnRun() {
    static constexpr const char* names[] = {"", "rank_d", "rank_c", "rank_b", "rank_a", "rank_s"};
    m_instanceMain = GetChild("main");
    if (!m_instanceMain) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    if (const char* name = NameIn(names, int(m_tagParameter.enRank))) {
        m_enStep = RANK_ON;
        m_instanceRank = GetChild(name);
        m_instanceMain->Play();
        if (m_instanceRank) m_instanceRank->Play();
        co_await m_instanceMain->WaitAnimation(true);
    }
    m_enStep = END;
}

bool LiveResultRankEffect::Skip() {
    if (!m_bEnableSkip) return false;
    if (m_enStep == RANK_ON) {
        m_instanceMain->SetWaitSkip(true, true);
        if (m_instanceRank) m_instanceRank->Play(m_tagParameter.enRank <= LivePlayRank::C ? "end" : "loop");
    }
    m_bEnableSkip = false;
    return true;
}

// ---- the producer's rank ----

Routine PRankUpEffect::OnRun() {
    static constexpr const char* names[] = {"", "rank_f", "rank_e", "rank_d", "rank_c", "rank_b", "rank_a", "rank_s", "rank_ss"};
    const auto main = GetChild("main");
    if (!main) co_return;
    if (const char* name = NameIn(names, int(m_tagParameter.enRank))) {
        m_enStep = START;
        main->Play("start1");
        if (const auto rank = GetChild(name)) rank->Play("start1");
        co_await main->WaitAnimation(true);
    }
    m_enStep = END;
}

}  // namespace Ovra
