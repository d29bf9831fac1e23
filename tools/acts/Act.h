// What idols do at home, as content/rooms/acts.txt tells it.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/shared/Lines.h"

namespace tools::acts {

inline constexpr const char* Tempers[] = {"cute", "cool", "passion"};

struct Idol {
    std::string code, temper;
};
std::vector<Idol> ReadIdols(const std::string& path);
void MustBeIdol(const TextLine& line, const std::string& code, const std::vector<Idol>& idols);

struct Act {  // or a reaction to a touch
    TextLine head;
    std::vector<TextLine> lines;

    const std::string& Name() const { return head.words[1]; }
    const std::string& Pose() const { return head.words[2]; }  // stand or sit
    const std::string& Clip() const { return head.Word(3, "its clip"); }
};
struct Acts {
    std::map<std::string, Act> acts, reactions;  // by name
};
Acts ReadActs(const std::string& path);
bool CanDo(const Idol& idol, const Act& act);

// "LABEL_xxx" stands for several lines that are said in turn. This returns the first, "LABEL_1".
std::string FirstLine(const std::string& name);

}  // namespace tools::acts
