/*
 * Gathers the texts on which pictures of idols depend, and answers questions about them by name.
 * Idols, costumes and poses are read at once, things and faces at their first use, while settings
 * and drawings are looked up on the disk at each call. FaceOf, OnServer and HasDrawing also tell
 * the build what a picture used, as narrowly as they can, so that other changes don't make it run
 * again. Check only tests names, so that a wrong one fails early.
 */
#include "tools/figures/painting/PictureTexts.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/shared/BuildRecord.h"
#include "tools/shared/Lines.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteJson.h"

namespace tools::figures {

static FaceTexts ReadFaces(const std::string& file) {
    FaceTexts faces;
    Keys keys{{"face", {}}};
    // The moves that a line may name come from FaceMoves, so there is no second list of them to
    // keep here.
    for (const FaceMove& move : FaceMoves()) keys["face"].emplace_back(move.name);
    for (const TextLine& text : ReadEntries(file)) {
        const NamedLine line(text, keys);
        // insert leaves an earlier face of this name as it is and returns it, which the error
        // needs. The line is kept with the weights because FaceOf records it.
        const auto [face, isNew] = faces.insert({line.Word(1, "its name"), {text, {}}});
        if (!isNew) line.Fail("there is another \"" + face->first + "\" above");
        line.MustEnd(2);
        for (const auto& [move, weight] : line.values) face->second.weights[move] = line.NumberOf(move, 0);
    }
    return faces;
}

// Deferred work runs in the first get(), so errors in things or faces appear there, not here. The
// path of faces is made from cards, which must therefore stay declared before it.
PictureTexts::PictureTexts(const std::string& folder)
    : folder(folder), cards(folder + "/cards"), posters(folder + "/posters"), settings(folder + "/settings"),
      idols(ReadIdolEntries(folder + "/idols.json")), costumes(ReadCostumeEntries(folder + "/costumes.json")),
      things(std::async(std::launch::deferred, [folder] { return ThingTexts(folder + "/things"); })),
      faces(std::async(std::launch::deferred, ReadFaces, cards + "/faces.txt")) {
    for (const std::string& file : {folder + "/motions/poses.txt", cards + "/poses.txt"}) poses.Read(ReadEntries(file));
}

const Idol& PictureTexts::IdolOf(std::string_view code) const {
    const auto idol = std::ranges::find(idols, code, &Idol::id);
    if (idol == idols.end()) throw std::runtime_error(NoSuch("idol", code, idols, &Idol::id));
    return *idol;
}

// An unknown name gives the usual setting without an error; only Check finds a misspelt one.
Setting PictureTexts::SettingOf(const std::string& name, float around, float above) const {
    return HasPlace(settings, name) ? SettingIn(settings, name, around, above) : Setting();
}

std::string PictureTexts::EntryOnServer(const std::string& name) const {
    static const std::map<std::string, std::pair<std::string_view, std::vector<std::string_view>>> lists{
        {"idols", {"idol_list", {"mst_idol_id", "resource_id", "idol_type"}}},
        {"costumes", {"costume_list", {"first_id", "resource_id", "idols"}}},
        {"gasha", {"gasha_list", {"costume_list"}}}};
    // For each file: the key of its list, and the fields to keep. A name that isn't in the table
    // makes at() throw.
    const auto& [list, fields] = lists.at(name);
    JsonList entries;
    // Read without a record, as the whole file would be too much: OnServer records the shortened
    // text, which stays the same when other fields change.
    for (const JsonValue& entry : ReadUnrecordedJson(folder + "/../server/" + name + ".json")[list]) {
        JsonPart needed;
        for (const std::string_view field : fields)
            if (const JsonValue value = entry[field]) needed.Add(field, value);
        entries.Add(needed);
    }
    return std::string(JsonPart{{list, entries}});
}

// Parses the shortened text, not the file, so callers can't depend on a field that isn't recorded.
// To use another one, add it to the table in EntryOnServer.
JsonValue PictureTexts::OnServer(const std::string& name) const {
    const std::string entry = EntryOnServer(name);
    BuildRecord::AddUsed(entry);
    return JsonValue::Parse(entry);
}

bool PictureTexts::HasDrawing(const std::string& place) const {
    const bool isThere = Files::Exists(settings + "/" + place + ".svg");
    if (!isThere) BuildRecord::AddUsed(NoDrawing(place));
    return isThere;
}

// Keys that aren't named here pass without a check.
void PictureTexts::Check(std::string_view key, const std::string& name) const {
    if (key == "who") IdolOf(name);
    else if (key == "set" || key == "light") {
        // The drawing of a poster counts as a setting too, though SettingOf finds no place for it.
        if (name == "none" || HasPlace(settings, name) || Files::Exists(posters + "/" + name + ".svg")) return;
        std::vector<std::string> known;
        for (const std::string& drawings : {settings, posters})
            for (const std::string& file : Files::List(drawings)) known.push_back(std::filesystem::path(file).stem());
        throw std::runtime_error(NoSuch("setting", name, known, std::identity()));
    } else if (key == "pose") FindNamed(poses.poses, "pose", Strings::WithoutEnd(name, "!"));
    else if (key == "face") FindNamed(faces.get(), "face", name);
    else if ((key == "prop" || key == "seat") && !name.empty() && name != "none") things.get().Of(key, name);
}

// The result is part of the map that the shared future holds, so it must not outlive that.
const FaceWeights& PictureTexts::FaceOf(const std::string& name) const {
    const FaceText& face = FindNamed(faces.get(), "face", name);
    Use(face.line);
    return face.weights;
}

}  // namespace tools::figures
