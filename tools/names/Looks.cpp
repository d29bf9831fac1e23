/*
 * Gathers the faces, poses, props and seats that the figure texts define, then looks up each one
 * that the texts of cards, photos, slides and posters name. The definitions must all be read
 * first, since a name counts as missing as soon as its lookup fails.
 */
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/names/Names.h"
#include "tools/shared/Lines.h"

static std::set<std::string> LooksIn(const std::string& file, std::string_view kind) {
    std::set<std::string> names;
    // A colon after the name is dropped, so "pose wave:" defines "wave".
    for (const tools::TextLine& line : tools::ReadLines(file))
        if (line.words[0] == kind) names.insert(Strings::Replace(line.Word(1, "its name"), ":", ""));
    return names;
}

std::set<std::string> FindMissingLooks(const std::string& content) {
    const std::string figures = Files::Join(content, "figures/"), cards = figures + "cards/";
    std::map<std::string, std::set<std::string>> known;
    known["face"] = LooksIn(cards + "faces.txt", "face");
    known["prop"] = LooksIn(figures + "things/props.txt", "prop"), known["seat"] = LooksIn(figures + "things/seats.txt", "seat");
    known["pose"] = LooksIn(figures + "motions/poses.txt", "pose");
    known["pose"].merge(LooksIn(cards + "poses.txt", "pose"));
    // "none" is accepted though no line defines it.
    known["prop"].insert("none"), known["seat"].insert("none");

    // As a set, it holds a fault once even if a line repeats the name, and sorts by text, not by
    // line number.
    std::set<std::string> faults;
    const auto check = [&](const tools::TextLine& line, const std::string& kind, const std::string& names) {
        for (std::string name : Strings::Split(names, ",")) {
            if (name.ends_with('!')) name.pop_back();  // the pose is mirrored
            if (!known[kind].contains(name)) faults.insert(Format("{0}: there is no {1} \"{2}\"", line.Place(), kind, name));
        }
    };
    const auto checkWords = [&](const tools::TextLine& line) {  // such as "pose=wave,stand"
        for (const std::string& word : line.words) {
            // Without "=", `kind` is the whole word, and the size test below skips it;
            // "pose=wave,stand" gives "pose" and the names "wave" and "stand".
            const std::string kind = word.substr(0, word.find('='));
            if (kind.size() < word.size() && known.contains(kind)) check(line, kind, word.substr(kind.size() + 1));
        }
    };
    for (const char* file : {"cards.txt", "photos.txt", "slides.txt"})
        for (const tools::TextLine& line : tools::ReadLines(cards + file)) checkWords(line);
    for (const tools::TextLine& line : tools::ReadLines(figures + "posters.txt")) {
        if (line.words[0] != "idol") continue;  // idol CODE COSTUME POSE FACE
        check(line, "pose", line.Word(3, "her pose"));
        check(line, "face", line.Word(4, "her face"));
        // Pose and face are found by position; this covers words with "=" on the same line.
        checkWords(line);
    }
    return faults;
}
