/*
 * Puts replaceable clips on top of another controller's graph, which is shared and stays
 * unchanged. Make gathers the distinct clips into pairs, Set changes a pair and tells the players,
 * and ClipOf looks up the pair of a state.
 */
#include "engine/motion/Overrides.h"

#include "engine/motion/StateController.h"

Asset<Overrides> Overrides::Make(const Controller& over) {
    Asset<Overrides> overrides(new Overrides);
    overrides->SetName(over.Name());
    overrides->graph_ = over.graph_;
    // States with the same clip share a pair: clips A, B, A give the pairs A, B and the indices 0,
    // 1, 0.
    for (const State& state : over.graph_->states) {
        int pair = -1;
        for (size_t i = 0; i < overrides->pairs_.size(); ++i)
            if (overrides->pairs_[i].own == state.clip) pair = int(i);
        if (state.clip && pair < 0) {
            pair = int(overrides->pairs_.size());
            overrides->pairs_.push_back({state.clip, nullptr});
        }
        overrides->pairOfState_.push_back(state.clip ? pair : -1);
    }
    return overrides;
}

bool Overrides::Set(std::string_view ownClip, Asset<Clip> with) {
    for (Pair& pair : pairs_) {
        if (!pair.own || pair.own->Name() != ownClip) continue;
        Clip* before = pair.with ? pair.with.Get() : pair.own.Get();
        // Keeps the old clip alive until the players have taken the new one.
        const Asset<Clip> kept(before);
        pair.with = with == pair.own ? nullptr : std::move(with);
        // Compares what really plays, so setting the same clip again doesn't disturb the players.
        if ((pair.with ? pair.with.Get() : pair.own.Get()) != before)
            for (StateController* player : players_) player->TakeClips();
        return true;
    }
    return false;
}

Clip* Overrides::ClipOf(int state) const {
    const int pair = pairOfState_[state];
    if (pair < 0) return nullptr;
    return pairs_[pair].with ? pairs_[pair].with.Get() : pairs_[pair].own.Get();
}

DESCRIBE(Overrides)
