// Makes the files from which idols live in the home: act scripts, tables of who does what where, and what they say.
// content/rooms/README.md and the head of content/rooms/acts.txt tell how the texts are written.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "tools/shared/Lines.h"
#include "tools/shared/WriteJson.h"

namespace tools::acts {

// folder: content/rooms. idols: content/figures/idols.json. Writes below OUTPUT/Bundles and OUTPUT/texts.
void WriteActs(const std::string& folder, const std::string& idols, const std::string& output);

inline constexpr const char* Tempers[] = {"cute", "cool", "passion"};

struct Idol {
    std::string code, temper;
};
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

// Converts lines.txt to texts: each "line SHEET/LABEL" and the words below it, for one idol, a category or all idols. Returns the names of
// all lines. Every idol who can say a line needs words for it, except the staff. Of lines that are said in turn, only the first is needed.
std::set<std::string> WriteSpokenLines(const std::string& file, const Acts& acts, const std::vector<Idol>& idols, const std::string& output);
std::string FirstLine(const std::string& name);  // of lines that are said in turn: "LABEL_xxx" stands for "LABEL_1", "LABEL_2" and so on

// The script from which the home plays acts: what an idol does, holds and says, and how she reacts to a touch. lines: the names of what
// idols can say. music: the room's own section of the home's theme; "" where the music doesn't change.
std::string Script(const Acts& acts, const std::vector<Idol>& idols, const std::set<std::string>& lines, const std::string& music);

// Who does what in a room: the tables from which the home chooses acts by chance.
struct RoomActs {
    JsonList single, together;     // rows for one idol, and for several who do something together
    std::set<std::string> played;  // the names of the acts in them
};
RoomActs ReadRoomActs(const std::string& file, const Acts& acts);  // the room's .room file must lie beside it

}  // namespace tools::acts
