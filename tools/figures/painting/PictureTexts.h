// What the texts in content/figures tell about all pictures of idols.
#pragma once
#include <future>
#include <map>
#include <string>
#include <vector>

#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/painting/Place.h"
#include "tools/figures/poses/MotionBook.h"
#include "tools/figures/things/Things.h"

namespace tools::figures {

struct FaceText {
    TextLine line;
    FaceWeights weights;
};
using FaceTexts = std::map<std::string, FaceText, std::less<>>;  // by their names

// The entry that pictures use at a place without a drawing, so that they are painted again when there is one.
inline std::string NoDrawing(const std::string& place) { return "no drawing of " + place; }

// A step of the build that reads these runs again only when something that it uses has changed: an idol, a costume, a pose, a face or a thing.
struct PictureTexts {
    explicit PictureTexts(const std::string& folder);  // content/figures
    const Idol& IdolOf(std::string_view code) const;   // raises an error if there is none
    // For a camera so many degrees around and above her. Where there is no place, she has the usual one.
    Setting SettingOf(const std::string& name, float around = 0, float above = 0) const;
    const FaceWeights& FaceOf(const std::string& name) const;
    bool HasDrawing(const std::string& place) const;  // of what flies in the air there, such as petals
    // Raises an error if what a word such as "pose=wave!" names doesn't exist.
    void Check(std::string_view key, const std::string& name) const;
    // A list of the game server, such as "idols", with only those of its fields on which pictures depend.
    JsonValue OnServer(const std::string& name) const;
    std::string EntryOnServer(const std::string& name) const;  // the same as an entry

    std::string folder, cards, posters, settings;  // content/figures, and the folders in it that have these names
    std::vector<Idol> idols;
    JsonValue costumes;
    MotionBook poses;
    // Read when they are first used
    std::shared_future<ThingTexts> things;
    std::shared_future<FaceTexts> faces;
};

}  // namespace tools::figures
