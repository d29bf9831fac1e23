/*
 * Turns the texts about acts into scripts, one for the login and one for each room, and into the
 * tables of who does what where. WriteActs reads acts and idols first, since spoken lines, likes
 * and rooms are checked against them. An error stops the run, but files written before it stay.
 */
#include "tools/acts/Acts.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/data/Files.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"

namespace tools::acts {
namespace {

std::vector<Idol> ReadIdols(const std::string& path) {
    std::vector<Idol> idols;
    for (const JsonValue& idol : ReadJson(path)["idols"])
        if (const std::string code(idol["id"].Text()); !code.ends_with("_v2")) idols.push_back({code, std::string(idol["manner"].Text())});
    return idols;
}

Acts ReadActs(const std::string& path) {
    Acts all;
    Act* act = nullptr;
    for (const TextLine& line : ReadLines(path)) {
        if (line.isIndented && act) {
            act->lines.push_back(line);
            continue;
        }
        const std::string& what = line.words[0];
        if (what != "act" && what != "touched") line.Fail("\"" + what + "\" is unknown here");
        act = &(what == "act" ? all.acts : all.reactions)[line.Word(1, "its name")];
        // The lookup above adds an empty entry for a new name, so a line number here means that an
        // earlier head has the same name. Acts and reactions are looked up apart and may share
        // one.
        if (act->head.number) line.Fail("\"" + line.words[1] + "\" is already described in line " + std::to_string(act->head.number));
        const std::string& pose = line.Word(2, "stand or sit");
        if (pose != "stand" && pose != "sit") line.Fail("the pose must be \"stand\" or \"sit\"");
        line.MustEnd(4);
        *act = {line, {}};
    }
    return all;
}

// The acts that each idol does more often, or less often, than other idols. Lines are CODE ACT RATE [ACT RATE...].
using Likes = std::map<std::string, std::vector<std::pair<std::string, float>>>;
// Words after the code are read in pairs: in "CODE wave 2 sleep 0.5", i is 1 for wave and 3 for
// sleep. Several lines for one idol add up to one list.
Likes ReadLikes(const std::string& file, const Acts& acts, const std::vector<Idol>& idols) {
    Likes likes;
    for (const TextLine& line : ReadLines(file)) {
        MustBeIdol(line, line.words[0], idols);
        for (size_t i = 1; i < line.words.size(); i += 2) {
            if (!acts.acts.contains(line.words[i])) line.Fail(NoSuch("act", line.words[i], acts.acts));
            likes[line.words[0]].emplace_back(line.words[i], float(line.Number(i + 1, "how often", 0)));
        }
    }
    return likes;
}

// Keeps only the acts that the room's own tables use. An idol with none of them gets no sheet.
JsonList LikesIn(const RoomActs& room, const Likes& likes) {
    JsonList sheets;
    for (const auto& [code, rates] : likes) {
        JsonList rows;
        for (const auto& [act, rate] : rates)
            if (room.played.contains(act)) rows.Add({{"actId", act}, {"rate", Rounded(rate)}});
        if (!rows.IsEmpty()) sheets.Add({{"name", code}, {"list", rows}});
    }
    return sheets;
}

// WriteFile leaves a table with the same content untouched, so its time doesn't change.
void WriteTable(const std::string& output, const std::string& name, const std::string& type, const JsonList& sheets) {
    WriteFile(output + "/Bundles/" + name + ".engine3d/" + name + ".record.json", JsonPart{{"type", type}, {"sheets", sheets}});
}

}  // namespace

void MustBeIdol(const TextLine& line, const std::string& code, const std::vector<Idol>& idols) {
    if (!std::ranges::count(idols, code, &Idol::code)) line.Fail(NoSuch("idol", code, idols, &Idol::code));
}

void WriteActs(const std::string& folder, const std::string& idolList, const std::string& output) {
    const Acts acts = ReadActs(folder + "/acts.txt");
    const std::vector<Idol> idols = ReadIdols(idolList);
    // This must run before any script is made: Script looks up what idols say among the names
    // returned here.
    const std::set<std::string> lines = WriteSpokenLines(folder + "/lines.txt", acts, idols, output);
    const Likes likes = ReadLikes(folder + "/likes.txt", acts, idols);

    // Each script has all acts: the server may place anybody anywhere.
    const auto writeScript = [&](const std::string& place, const std::string& music) {
        WriteFile(output + "/Bundles/zoq_act_" + place + ".engine3d/zoq_act_" + place + ".json", Script(acts, idols, lines, music));
    };
    // With no music given, Script leaves out the "music" lines of acts.
    writeScript("login", "");

    JsonList single, together;
    for (const std::string& file : ListFolder(folder)) {
        if (!file.ends_with(".acts")) continue;
        const RoomActs room = ReadRoomActs(file, acts);
        const std::string name = std::filesystem::path(file).stem();
        // The name must be "room" and three more characters that form a number. "room001" gives 1,
        // from which the script is named "room01" and the music "room1", while the tables keep
        // "room001".
        const auto number = name.size() == 7 && name.starts_with("room") ? Numbers::ParseInt(name.substr(4)) : std::nullopt;
        if (!number) throw std::runtime_error(file + ": give it the name of its room, such as room001.acts");
        writeScript(Format("room{0:D2}", *number), Format("room{0}", *number));
        WriteTable(output, "lumeth_" + name + "_act_lot_rate_table", "LumethActLotRateTable", LikesIn(room, likes));
        single.Add({{"name", name}, {"list", room.single}});
        together.Add({{"name", name}, {"list", room.together}});
    }
    // These two tables cover all rooms, with one sheet for each, so they can only be written after
    // the loop.
    WriteTable(output, "lumeth_act_arrange_table", "ActArrangeTable", single);
    WriteTable(output, "lumeth_act_set_arrange_table", "ActSetArrangeTable", together);
}

}  // namespace tools::acts
