// One shot in a concert: when it is shown, and what.
#pragma once
#include <string>

#include "tools/concerts/CameraPath.h"
#include "tools/concerts/Events.h"

namespace tools::concerts {

struct Cut {
    Moment begin;
    double bars = 0;
    const Shot* shot = nullptr;
    const Formation *from = nullptr, *to = nullptr;  // the dancers' places when it begins and ends
    Group shown;                                     // the first one is in focus
    std::string face;                                // that they make meanwhile; "": they keep theirs
    bool isMirrored = false;
    TextLine line;
    Moment End() const { return {begin.bar + bars, begin.isOfAppeal}; }
    CameraPath Path() const { return {*shot, *from, *to, shown, isMirrored}; }
};

}  // namespace tools::concerts
