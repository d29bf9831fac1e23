// Paper, bubbles, sparks and jets on the stage.
#pragma once
#include <string_view>
#include <vector>

#include "tools/concerts/StageLight.h"

namespace tools::concerts {

class StageEffects {
public:
    StageEffects(const charts::Chart& chart, const Appeal& appeal, const SongColors& colors, EventList& events)
        : chart_(chart), appeal_(appeal), colors_(colors), events_(events) {}

    bool Read(const TextLine& line, Moment at);  // false if the line is about something else
    void AddEvents();                            // once all lines are read

private:
    struct EffectAt {
        Moment at;
        std::string_view target;
        bool isOn;
    };
    void Add(const EffectAt& effect);

    const charts::Chart& chart_;
    const Appeal& appeal_;  // in bars
    const SongColors& colors_;
    EventList& events_;
    std::vector<EffectAt> effects_;
};

}  // namespace tools::concerts
