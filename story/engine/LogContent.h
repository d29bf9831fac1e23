// A line that has been played, for looking back.
#pragma once
#include <string>

namespace Ovra {

struct LogContent {
    std::string name, content;  // content without markup
    std::string cuesheet, cuename;
    std::string CharacterId;
    bool bDontshowLog = false;
};

}  // namespace Ovra
