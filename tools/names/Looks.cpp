#include "tools/names/Looks.h"

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/shared/Lines.h"

static std::set<std::string> LooksIn(const std::string& file, std::string_view kind) {
    std::set<std::string> names;
    for (const tools::TextLine& line : tools::ReadLines(file))
        if (line.words[0] == kind) names.insert(Strings::Replace(line.Word(1, "its name"), ":", ""));
    return names;
}

std::set<std::string> MissingLooks(const std::string& content) {
    const std::string figures = Files::Join(content, "figures/"), cards = figures + "cards/", posters = figures + "posters.txt";
    std::set<std::string> poses = LooksIn(figures + "motions/poses.txt", "pose"), faults;
    poses.merge(LooksIn(cards + "poses.txt", "pose"));
    const std::set<std::string> cardFaces = LooksIn(cards + "cards.txt", "face"), posterFaces = LooksIn(posters, "face");

    const auto check = [&](const tools::TextLine& line, const char* kind, const std::set<std::string>& known, const std::string& names) {
        for (std::string name : Strings::Split(names, ",")) {
            if (name.ends_with('!')) name.pop_back();  // the pose is mirrored
            if (!known.contains(name)) faults.insert(Format("{0}:{1}: there is no {2} \"{3}\"", line.file, line.number, kind, name));
        }
    };
    for (const char* file : {"cards.txt", "photos.txt", "slides.txt"})
        for (const tools::TextLine& line : tools::ReadLines(cards + file))
            for (const std::string& word : line.words) {
                if (word.starts_with("pose=")) check(line, "pose", poses, word.substr(5));
                if (word.starts_with("face=")) check(line, "face", cardFaces, word.substr(5));
            }
    for (const tools::TextLine& line : tools::ReadLines(posters)) {
        if (line.words[0] != "idol") continue;  // idol CODE COSTUME POSE FACE
        check(line, "pose", poses, line.Word(3, "her pose"));
        check(line, "face", posterFaces, line.Word(4, "her face"));
    }
    return faults;
}
