#include "tools/figures/pictures/Posters.h"

#include <algorithm>

#include "tools/figures/idols/Costume.h"
#include "tools/figures/painting/PosedFigure.h"
#include "tools/figures/things/Props.h"

namespace tools::figures {

namespace {

constexpr int PosterQuality = 86;

SvgTemplate::Words ColorsOf(Color own) {
    const Color white{1, 1, 1};
    const std::string main = ToHex(own), light = ToHex(Maths::Lerp(own, white, 0.62f)), deep = ToHex(own * 0.5f);
    return {{"$main", main}, {"$light", light}, {"$deep", deep}, {"$type", main}, {"$pale", light}, {"$dark", deep}};
}

}  // namespace

PosterPainter::PosterPainter(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes)
    : folder_(texts), idols_(idols), costumes_(costumes), settings_(texts + "/cards") {
    poses_.Read(texts + "/motions/poses.txt");
    poses_.Read(texts + "/cards/poses.txt");
    Read(texts + "/posters.txt");
}

// Reads lines "face NAME move=percent ...", "poster PATH WIDTHxHEIGHT set=... color=...", and below it "idol CODE COSTUME POSE FACE ...".
void PosterPainter::Read(const std::string& file) {
    const Keys keys{{"face", FaceKeys()}, {"poster", {"set", "color", "wide", "top", "pieces", "over", "title", "text", "icon", "ribbon"}},
                           {"idol", {"at", "aside", "up", "around", "below", "high", "tilt", "mirrored", "prop"}}};
    for (const TextLine& told : ReadLines(file)) {
        NamedLine line(told, keys);
        const auto& words = line.words;
        const std::string& kind = words[0];
        if (kind == "face" && words.size() == 2) {
            const std::string name = words[1];
            faces_.insert_or_assign(name, std::move(line));
        } else if (kind == "poster" && words.size() == 3) {
            std::string measures = words[2];
            std::ranges::replace(measures, 'x', ',');
            const std::vector<float> size = ParseNumbers(line, measures);
            if (size.size() != 2 || size[0] < 1 || size[1] < 1) line.Fail("\"" + words[2] + "\" is not a size like 1280x720");
            posters_.push_back({words[1], int(size[0]), int(size[1]), line, {}});
        } else if (kind == "idol" && words.size() == 5 && !posters_.empty()) {
            posters_.back().figures.push_back({words[1], words[2], words[3], words[4], line});
        } else {
            line.Fail("a word is missing, or there is one too many");
        }
    }
}

// In the figure's line, "up" says how many metres the picture's middle is below her head, "high" how many metres fit into its height.
Portrait PosterPainter::Draw(const Figure& figure, const Setting& set, int width, int height) {
    const auto idol = std::ranges::find(idols_, figure.idol, &Idol::id);
    if (idol == idols_.end()) figure.line.Fail("there is no idol \"" + figure.idol + "\"");
    const PoseValues* pose = poses_.FindPose(figure.pose);
    const auto moves = faces_.find(figure.face);
    if (!pose || moves == faces_.end()) figure.line.Fail("there is no " + (pose ? "face \"" + figure.face : "pose \"" + figure.pose) + "\"");
    const bool isMirrored = figure.line.NumberOf("mirrored", 0) != 0;
    PoseValues dials = isMirrored ? Mirrored(*pose) : *pose;
    const Model body = Holding(BodyOf(*idol, figure.wear, costumes_, idols_), dials, figure.line.Text("prop"), idol->color, isMirrored);
    PosedFigure shown(*idol, HeadOf(*idol, figure.wear), body);
    const Quaternion way = Maths::AngleAxis(figure.line.NumberOf("around", 0), {0, 1, 0}) * Maths::AngleAxis(-figure.line.NumberOf("below", 0), {1, 0, 0});
    Shot shot(shown, body.skeleton, dials, set, way, set.wind);
    shot.Aim(shot.PlaceOf(Bones::Atama) + Vector3(figure.line.NumberOf("aside", 0), -figure.line.NumberOf("up", 0.2f), 0), 2.2f);
    shot.view.height = figure.line.NumberOf("high", 1.1f);
    shot.view.tilt = figure.line.NumberOf("tilt", 0);
    shown.SetFace(ReadFace(moves->second));
    return shot.Take(raster_, width, height);
}

Picture PosterPainter::Paint(const Poster& poster) {
    constexpr float Whole = 1280;
    const float wide = poster.line.NumberOf("wide", Whole), left = (Whole - wide) / 2;
    const SvgTemplate::Words colors = ColorsOf(ParseColor(poster.line, poster.line.Text("color", "#FF6F9F")));
    const std::string drawing = poster.line.Text("set", "gala");
    Setting set = settings_.Of(drawing);
    set.near.clear();  // it would cover friends
    const float scale = wide / float(poster.width), top = poster.line.NumberOf("top", 60);
    Scene scene(folder_ + "/cards", drawing, set, colors, {left, top, wide}, poster.width, poster.height);
    for (const Figure& figure : poster.figures) {
        const int width = std::min(poster.width, poster.height * 5 / 4);
        const int x = int((figure.line.NumberOf("at", 640) - left) / scale) - width / 2;
        scene.Add(Draw(figure, set, width, poster.height), x);
    }
    Picture art = scene.Finish();
    if (const std::string over = poster.line.Text("over"); !over.empty()) {  // a drawing with the text, over everything else
        SvgTemplate::Words words = colors;
        for (const auto& [name, text] : poster.line.values) {
            std::string& word = words["$" + name] = text;
            std::ranges::replace(word, '_', ' ');
        }
        art.Cover(SvgTemplate(folder_ + "/cards", over, words).Draw("front", left, top, wide, poster.width, poster.height));
    }
    return art;
}

void PosterPainter::WritePosters(const std::string& bundles, const std::string& pictures) {
    for (const Poster& poster : posters_) {
        const size_t slash = poster.path.find('/');
        if (slash == poster.path.npos) {  // the path names no bundle: the picture goes to the game server
            WriteFile(pictures + "/" + poster.path + ".jpg", Paint(poster).Jpeg(PosterQuality));
            continue;
        }
        const std::string file = bundles + "/" + poster.path.substr(0, slash) + ".engine3d" + poster.path.substr(slash);
        WriteFile(file + ".jpg", Paint(poster).Jpeg(PosterQuality));
        if (const int first = int(poster.line.NumberOf("pieces", 0))) {  // the width of the first of two pieces, in pixels
            const std::string name = poster.path.substr(slash + 1);
            WriteFile(file + ".json", Pieces({{name + "_0", {0, 0, first, poster.height}}, {name + "_1", {first, 0, poster.width - first, poster.height}}}));
        }
    }
}

}  // namespace tools::figures
