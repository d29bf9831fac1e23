// An entry of the backlog: a line that has been played.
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
