/*
 * Turns the concert lines that switch stage effects into timed events. Read collects the switches
 * in whatever order of time they come, and AddEvents needs the whole list, because it works out
 * from it which state each effect must have after a gorgeous appeal.
 */
#include "tools/concerts/StageEffects.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace tools::concerts {

namespace {

constexpr double PaperFalls = 6.5;  // seconds until a cannon's paper has fallen
constexpr std::string_view Cannon = "EFF_CANON";
const std::map<std::string, std::string_view> Effects{
    {"paper", "EFF_PFALL"}, {"bubbles", "EFF_SAVON"}, {"sparks", "EFF_LAZER"}, {"cannon", Cannon}, {"jets", "EFF_BRUST"}};

}  // namespace

bool StageEffects::Read(const TextLine& line, Moment at) {
    const auto found = Effects.find(line.words[0]);
    if (found == Effects.end()) return false;
    const EffectAt effect{at, found->second, IsYes(line, 1, "on", "off")};
    if (effect.target == Cannon) {
        if (!effect.isOn) line.Fail("a cannon shoots once, so it needs no \"off\"");
        // If a bar lasts 2 seconds, the paper falls for 6.5 / 2 = 3.25 bars: a shot in bar 10 is
        // switched off at 13.25, and no other shot may lie between 6.75 and 13.25.
        const double bars = PaperFalls / chart_.Seconds(1);
        const auto isNear = [&](const EffectAt& other) { return other.target == Cannon && other.isOn && std::abs(other.at.bar - at.bar) < bars; };
        if (std::ranges::any_of(effects_, isNear)) line.Fail("the cannon shoots again too soon");
        effects_.push_back({{at.bar + bars}, Cannon, false});
    }
    effects_.push_back(effect);
    return true;
}

// A gorgeous appeal skips the song's effects, and its own effects would stay on. So the song's effects are set again when it ends.
void StageEffects::AddEvents() {
    for (const EffectAt& effect : effects_) Add(effect);
    if (!appeal_.Exists()) return;
    for (const auto& [name, target] : Effects) {
        // The song's latest switch up to the appeal's end decides; on a tie, the one read last
        // wins. Without any, the effect is switched off.
        const EffectAt* last = nullptr;
        bool isFalling = false;  // paper that is still falling isn't removed
        for (const EffectAt& effect : effects_) {
            if (effect.target != target) continue;
            const double bars = effect.at.bar - appeal_.end;
            if (!effect.at.isOfAppeal && bars <= 0 && (!last || effect.at.bar >= last->at.bar)) last = &effect;
            isFalling = isFalling || (target == Cannon && !effect.isOn && bars > 0 && bars < PaperFalls / chart_.Seconds(1));
        }
        if (!isFalling) Add({{appeal_.end + BarsAfterAppeal}, target, last && last->isOn});
    }
}

void StageEffects::Add(const EffectAt& effect) {
    JsonPart event = StageControl(effect.target).Add("switch", int(effect.isOn));
    if (effect.isOn) {
        JsonList all;
        // Numbers beyond the song's colours wrap round: with two colours, 3 gives the first one
        // again.
        for (const int color : {1, 2, 3, 0}) all.Add(colors_.Text(color, 1));
        event.Add("color", colors_.Text(1, 1)).Add("cols", all);
    }
    events_.Add(effect.at, std::move(event));
}

}  // namespace tools::concerts
