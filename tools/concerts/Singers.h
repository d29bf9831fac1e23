// Who sings, and how their lips move.
#pragma once
#include <array>
#include <string_view>
#include <vector>

#include "tools/concerts/Cut.h"

namespace tools::concerts {

// The katakana of a sung syllable such as "shi", as FaceCtrl knows it; "ン" if it has no vowel.
std::string_view KanaOf(std::string_view syllable);

class Singers {
public:
    Singers(const charts::Chart& chart, EventList& events) : chart_(chart), events_(events) {}

    bool Read(const TextLine& line, Moment at);      // false if the line is about something else
    void AddLips();                                  // once all lines are read
    void Check(const std::vector<Cut>& cuts) const;  // an error if a cut shows only silent dancers while others sing

private:
    struct Change {  // who sings from `bar` on
        double bar;
        std::array<bool, Dancers> sings;
    };
    const Change* At(double bar) const;
    double SilentSeconds(const Cut& cut) const;

    const charts::Chart& chart_;
    EventList& events_;
    std::vector<Change> changes_;
};

}  // namespace tools::concerts
