#include "tools/figures/painting/PictureTexts.h"

#include <algorithm>

#include "engine/data/Files.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

static std::map<std::string, Setting> ReadSettings(const std::string& file) {
    std::map<std::string, Setting> settings;
    const Keys keys{{"set", {"light", "rim", "shade", "wind", "near", "ground"}}};
    for (const TextLine& text : ReadLines(file)) {
        const NamedLine line(text, keys);
        Setting& set = settings[line.Word(1, "its name")];
        const auto vector = [&](const char* key, Vector3 usual) {
            const std::vector<float> numbers = line.NumbersOf(key, {usual.x, usual.y, usual.z});
            return Vector3(numbers[0], numbers[1], numbers[2]);
        };
        const std::string rim = line.Text("rim", "#FFFFFF,0.35");
        const size_t comma = rim.find(',');
        if (comma == rim.npos) line.Fail("\"rim\" is a colour, a comma and its strength");
        set = {.light = vector("light", set.light), .wind = vector("wind", set.wind), .rim = ParseColor(line, rim.substr(0, comma)),
               .shade = ParseColor(line, line.Text("shade", "#F0ECFF")), .near = line.Text("near"), .isGround = line.NumberOf("ground", 0) != 0};
        set.rim.a = float(ParseNumber(line, rim.substr(comma + 1)));
    }
    return settings;
}

static FaceTexts ReadFaces(const std::string& file) {
    FaceTexts faces;
    Keys keys{{"face", {}}};
    for (const FaceMove& move : FaceMoves()) keys["face"].emplace_back(move.name);
    for (const TextLine& text : ReadLines(file)) {
        const NamedLine line(text, keys);
        FaceWeights& face = faces[line.Word(1, "its name")];
        for (const auto& [move, weight] : line.values) face[move] = line.NumberOf(move, 0);
    }
    return faces;
}

PictureTexts::PictureTexts(const std::string& folder)
    : folder(folder), cards(folder + "/cards"), posters(folder + "/posters"), settings(folder + "/settings"),
      idols(ReadIdols(folder + "/idols.json")), costumes(ReadCostumes(folder + "/costumes.json")),
      things(std::async(std::launch::deferred, [folder] { return ThingTexts(folder + "/things"); })),
      lights(std::async(std::launch::deferred, ReadSettings, settings + "/settings.txt")),
      faces(std::async(std::launch::deferred, ReadFaces, cards + "/faces.txt")) {
    poses.Read(folder + "/motions/poses.txt");
    poses.Read(cards + "/poses.txt");
}

const Idol& PictureTexts::IdolOf(std::string_view code) const {
    const auto idol = std::ranges::find(idols, code, &Idol::id);
    if (idol == idols.end()) throw std::runtime_error("there is no idol \"" + std::string(code) + "\"");
    return *idol;
}

Setting PictureTexts::SettingOf(const std::string& name) const {
    if (const auto found = lights.get().find(name); found != lights.get().end()) return found->second;
    if (Files::Exists(posters + "/" + name + ".svg")) return {};
    throw std::runtime_error("settings/settings.txt has no \"" + name + "\"");
}

void PictureTexts::Check(std::string_view key, const std::string& name) const {
    if (key == "who") IdolOf(name);
    else if (key == "set" || key == "light") SettingOf(name);
    else if (key == "pose") poses.GetPose(name.substr(0, name.size() - name.ends_with('!')));
    else if (key == "face") FaceOf(name);
    else if ((key == "prop" && !name.empty() && name != "none") || key == "seat") things.get().Of(key, name);
}

const FaceWeights& PictureTexts::FaceOf(const std::string& name) const { return FindNamed(faces.get(), "face", name); }

}  // namespace tools::figures
