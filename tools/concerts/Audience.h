// What the audience does and holds during a song.
#pragma once
#include <string_view>
#include <vector>

#include "tools/concerts/Events.h"
#include "tools/shared/Lines.h"

namespace tools::concerts {

class Audience {
public:
    Audience(const charts::Chart& chart, EventList& events) : chart_(chart), events_(events) {}

    bool Read(const TextLine& line, Moment at, double end);  // false if the line is about something else; end: the section's, in bars
    void AddSwings();                                        // once all lines are read

private:
    struct SwingAt {  // how the audience moves from `bar` on
        double bar;
        int motion, beats;  // beats: the motion's length
    };
    void AddCall(Moment at, std::string_view type, int call);

    const charts::Chart& chart_;
    EventList& events_;
    std::vector<SwingAt> swings_;
};

}  // namespace tools::concerts
