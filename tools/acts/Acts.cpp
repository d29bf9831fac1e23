#include "tools/acts/Acts.h"

#include "engine/data/Files.h"
#include "tools/acts/RoomActs.h"
#include "tools/acts/Script.h"
#include "tools/acts/SpokenLines.h"
#include "tools/shared/WriteFile.h"

namespace tools::acts {

static void WriteTable(const std::string& output, const std::string& name, const std::string& type, const JsonList& sheets) {
    WriteFile(output + "/Bundles/" + name + ".engine3d/" + name + ".record.json", JsonPart{{"type", type}, {"sheets", sheets}});
}

void WriteActs(const std::string& folder, const std::string& idolList, const std::string& output) {
    const Acts acts = ReadActs(folder + "/acts.txt");
    const std::vector<Idol> idols = ReadIdols(idolList);
    const std::set<std::string> lines = WriteSpokenLines(folder + "/lines.txt", acts, idols, output);
    const Likes likes = ReadLikes(folder + "/likes.txt", acts, idols);

    // Each script has all acts: the server may place anybody anywhere.
    const auto writeScript = [&](const std::string& place, const std::string& music) {
        WriteFile(output + "/Bundles/zoq_act_" + place + ".engine3d/zoq_act_" + place + ".json", Script(acts, idols, lines, music));
    };
    writeScript("login", "");

    JsonList single, together;
    for (const std::string& file : Files::List(folder)) {
        if (!file.ends_with(".acts")) continue;
        const RoomActs room = ReadRoomActs(file, acts);
        const std::string name = std::filesystem::path(file).stem();  // room001 has the script zoq_act_room01
        writeScript("room" + name.substr(name.size() - 2), "room" + std::to_string(std::stoi(name.substr(4))));
        WriteTable(output, "lumeth_" + name + "_act_lot_rate_table", "LumethActLotRateTable", LikesIn(room, likes));
        single.Add({{"name", name}, {"list", room.single}});
        together.Add({{"name", name}, {"list", room.together}});
    }
    WriteTable(output, "lumeth_act_arrange_table", "ActArrangeTable", single);
    WriteTable(output, "lumeth_act_set_arrange_table", "ActSetArrangeTable", together);
}

}  // namespace tools::acts
