// An entry of the backlog, where the player can read the story's earlier lines again.
#pragma once
#include <string>

namespace Ovra {

struct LogContent {
    std::string name, content;  // content: the line, without markup
    std::string cuesheet, cuename;
    std::string CharacterId;
    bool bDontshowLog = false;
};

}  // namespace Ovra
