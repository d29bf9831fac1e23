/*
 * Paints posters from a text file: idols between the back and the front of a setting, with
 * lettering laid over. The constructor reads the poses, then the faces and posters; the names of
 * idols, poses and faces are looked up later, in Draw, so a wrong one shows up while painting.
 * Paint calls Draw for each figure and takes from `face_` where the face came to lie, so that the
 * setting's front doesn't hide it. WritePosters decides by the path where a picture goes.
 */
#include "tools/figures/Posters.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/data/Files.h"
#include "tools/figures/Costume.h"
#include "tools/figures/Setting.h"
#include "tools/figures/Shown.h"

namespace Figures {

namespace {

constexpr int PosterQuality = 86;

// Three shades under six names: the colour itself, one 62% of the way to white, and one at half
// strength. A channel of 0.5 becomes 0.81 and 0.25.
Setting::Words ColorsOf(Color own) {
    const Color white{1, 1, 1};
    const std::string main = ToHex(own), light = ToHex(Maths::Lerp(own, white, 0.62f)), deep = ToHex(own * 0.5f);
    return {{"$main", main}, {"$light", light}, {"$deep", deep}, {"$type", main}, {"$pale", light}, {"$dark", deep}};
}

// A missing key gives `usual`; a value that doesn't begin with a number makes std::stof throw.
float Number(const std::map<std::string, std::string, std::less<>>& words, std::string_view key, float usual) {
    const auto found = words.find(key);
    return found == words.end() ? usual : std::stof(found->second);
}

}  // namespace

PosterPainter::PosterPainter(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes) : folder_(texts), idols_(idols), costumes_(costumes) {
    poses_.Read(texts + "/motions/poses.txt");
    poses_.Read(texts + "/cards/poses.txt");
    Read(texts + "/posters.txt");
}

// "face NAME move=percent ...", "poster PATH WIDTHxHEIGHT set=... color=...", and below it "idol CODE COSTUME POSE FACE ...".
void PosterPainter::Read(const std::string& file) {
    const auto text = Files::Read(file);
    if (!text) throw std::runtime_error(file + " can't be read");
    std::istringstream lines(*text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        // A note needs the space after its sign, so color=#FF6F9F isn't cut off.
        if (const size_t note = line.find("# "); note != line.npos) line.resize(note);
        std::istringstream told(line);
        std::string kind, word;
        if (!(told >> kind)) continue;
        std::vector<std::string> names;
        Words words;
        while (told >> word) {
            if (const size_t equals = word.find('='); equals != word.npos) words[word.substr(0, equals)] = word.substr(equals + 1);
            else names.push_back(word);
        }
        // The words of a face are its moves. An idol belongs to the poster read last, so her line
        // must come after one.
        if (kind == "face" && names.size() == 1) faces_[names[0]] = std::move(words);
        else if (kind == "poster" && names.size() == 2) {
            // std::stoi stops at the x: 640x400 gives 640, and what follows the x gives 400.
            const size_t by = names[1].find('x');
            posters_.push_back({names[0], std::stoi(names[1]), std::stoi(names[1].substr(by + 1)), std::move(words), {}});
        } else if (kind == "idol" && names.size() == 4 && !posters_.empty()) posters_.back().figures.push_back({names[0], names[1], names[2], names[3], std::move(words)});
        else throw std::runtime_error(file + ":" + std::to_string(number) + ": what is \"" + line + "\"?");
    }
}

const Idol& PosterPainter::Find(const std::string& id) const {
    const auto found = std::ranges::find(idols_, id, &Idol::id);
    if (found == idols_.end()) throw std::runtime_error("posters: there is no idol " + id);
    return *found;
}

// Her head stands in the middle, "up" metres below it what one looks at; "high" metres fit.
Picture PosterPainter::Draw(const Figure& figure, int width, int height) {
    const Idol& idol = Find(figure.idol);
    Shown shown(idol, HeadOf(idol, figure.wear), BodyOf(idol, figure.wear, costumes_, idols_));
    const Dialed* dials = poses_.FindPose(figure.pose);
    const auto moves = faces_.find(figure.face);
    if (!dials || moves == faces_.end()) throw std::runtime_error("posters: " + figure.pose + " or " + figure.face + " isn't known");
    const bool isMirrored = Number(figure.words, "mirrored", 0) != 0;
    shown.SetPose(isMirrored ? Mirrored(*dials) : *dials, 1);
    FaceWeights face;
    for (const auto& [move, weight] : moves->second) face.moves[move] = std::stof(weight);
    shown.SetFace(face);

    // Read after SetPose, because the pose moves the head.
    const Vector3 at = shown.PlaceOf(Bones::Atama);
    View view;
    view.target = at + Vector3(Number(figure.words, "aside", 0), -Number(figure.words, "up", 0.2f), 0);
    const Quaternion way = Maths::AngleAxis(Number(figure.words, "around", 0), {0, 1, 0}) * Maths::AngleAxis(-Number(figure.words, "below", 0), {1, 0, 0});
    view.eye = view.target + way * Vector3(0, 0, 3);
    view.height = Number(figure.words, "high", 1.1f);
    view.tilt = Number(figure.words, "tilt", 0);
    // The light turns with the camera, so she is lit alike from whichever side she is seen.
    view.light = way * Vector3(-0.4f, 0.6f, 0.7f);
    view.rim = {1, 0.97f, 0.9f, 0.55f};
    shown.LookAt(view.eye);
    raster_.Begin(width, height, view);
    shown.Draw(raster_);
    // Measured in this view, before the next figure's Begin replaces it.
    face_ = raster_.FaceOf(at);
    return raster_.Finish();
}

Picture PosterPainter::Paint(const Poster& poster) {
    const auto told = [&](const char* key, const char* usual) {
        const auto found = poster.words.find(key);
        return found == poster.words.end() ? std::string(usual) : found->second;
    };
    constexpr float Whole = 1280;
    // The poster shows `wide` of the setting's 1280 units, around the middle. With wide=640 on a
    // poster 640 pixels wide, `left` is 320 and `scale` 1, so a figure at 640 is centred on pixel
    // 320.
    const float wide = Number(poster.words, "wide", Whole), left = (Whole - wide) / 2;
    const Setting setting(folder_ + "/cards", told("set", "gala"), ColorsOf(FromHex(told("color", "#FF6F9F"))));
    const float scale = wide / float(poster.width), top = Number(poster.words, "top", 60);
    Picture art = setting.Draw("back", left, top, wide, poster.width, poster.height), front = setting.Draw("front", left, top, wide, poster.width, poster.height);
    for (const Figure& figure : poster.figures) {
        // A figure's picture is at most 5:4. On a poster of 640x400 it is 500 wide, and in the
        // middle it begins at x = 70.
        const int width = std::min(poster.width, poster.height * 5 / 4);
        const int x = int((Number(figure.words, "at", 640) - left) / scale) - width / 2;
        art.Cover(Draw(figure, width, poster.height), x);
        // From the figure's picture to the poster; both have the same top edge, so only x changes.
        // The front is opened at each face here and laid on after the loop, so it still comes
        // before the figures.
        face_.middle.x += float(x);
        front.Uncover(face_);
    }
    art.Cover(front);
    if (const std::string over = told("over", ""); !over.empty()) {  // what is written on it
        Setting::Words words = ColorsOf(FromHex(told("color", "#FF6F9F")));
        for (const auto& [name, text] : poster.words) {
            // Spaces separate the words of the file, so texts are written with underscores:
            // title=Spring_Live fills $title with "Spring Live". A word named like a shade, such
            // as main, replaces that shade.
            std::string& word = words["$" + name] = text;
            std::ranges::replace(word, '_', ' ');
        }
        art.Cover(Setting(folder_ + "/cards", over, words).Draw("front", left, top, wide, poster.width, poster.height));
    }
    return art;
}

void PosterPainter::WritePosters(const std::string& bundles, const std::string& pictures) {
    for (const Poster& poster : posters_) {
        const size_t slash = poster.path.find('/');
        if (slash == poster.path.npos) {  // in no bundle: the server's
            WriteFile(pictures + "/" + poster.path + ".jpg", Paint(poster).Jpeg(PosterQuality));
            continue;
        }
        const std::string file = bundles + "/" + poster.path.substr(0, slash) + ".engine3d" + poster.path.substr(slash);
        WriteFile(file + ".jpg", Paint(poster).Jpeg(PosterQuality));
        // Both pieces have the full height: 1000x400 with pieces=600 gives rectangles 600 and 400
        // wide, side by side. With 0 or without the word, no list is written.
        if (const int first = int(Number(poster.words, "pieces", 0))) {  // how wide the first of two pieces is
            const std::string name = poster.path.substr(slash + 1);
            WriteFile(file + ".json", Format("{ \"sprites\": [{ \"name\": \"{0}_0\", \"rect\": [0, 0, {1}, {2}] }, ", name, first, poster.height) +
                                          Format("{ \"name\": \"{0}_1\", \"rect\": [{1}, 0, {2}, {3}] }] }\n", name, first, poster.width - first, poster.height));
        }
    }
}

}  // namespace Figures
