// Makes the backgrounds of stories, and the views from the windows of the home.
#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <thread>

#include "engine/data/Files.h"
#include "tools/shared/Commands.h"
#include "tools/shared/Parallel.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

using namespace tools;

namespace {

constexpr float Edge = 7;  // units of the screen cut off at the left and right, fewer at top and bottom
constexpr int Pixels(int units) { return int(float(units) * 1.2f); }
constexpr int MainWidth = Pixels(1022), SubWidth = Pixels(1280) - MainWidth, Height = Pixels(720), Gap = 4;

// Moves each pixel by a small distance: red and green of `offsets` tell how far. An SVG filter would take a hundred times as long.
Picture Ragged(const Picture& smooth, const Picture& offsets, float range) {
    constexpr int Fine = 16;  // steps from one pixel to the next
    std::array<int, 256> steps;
    for (size_t i = 0; i < steps.size(); ++i) steps[i] = int(std::lround(Fine * range * (float(i) / 255 - 0.5f)));
    Picture ragged(smooth.width, smooth.height);
    for (int y = 0; y < smooth.height; ++y)
        for (int x = 0; x < smooth.width; ++x) {
            const Color32 offset = offsets.At(x, y);
            const int column = std::clamp(x * Fine + steps[offset.r], 0, (smooth.width - 1) * Fine - 1);
            const int row = std::clamp(y * Fine + steps[offset.g], 0, (smooth.height - 1) * Fine - 1);
            const int right = column % Fine, below = row % Fine;
            const Color32* const from = &smooth.At(column / Fine, row / Fine);
            int red = 0, green = 0, blue = 0, all = 0;
            const auto add = [&](const Color32& color, int share) {
                share *= color.a;
                red += color.r * share;
                green += color.g * share;
                blue += color.b * share;
                all += share;
            };
            add(from[0], (Fine - right) * (Fine - below));
            add(from[1], right * (Fine - below));
            add(from[smooth.width], (Fine - right) * below);
            add(from[smooth.width + 1], right * below);
            if (all) ragged.At(x, y) = {uint8_t(red / all), uint8_t(green / all), uint8_t(blue / all), uint8_t(all / (Fine * Fine))};
        }
    return ragged;
}

// Stories show a background in two pieces: on top of the picture the left one, below it the right one, turned by 90 degrees.
Picture Cut(const Picture& whole) {
    Picture pieces(MainWidth, Height + Gap + SubWidth);
    pieces.Cover(whole.Cropped(0, 0, MainWidth, Height));
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < SubWidth; ++x) pieces.At(Height - 1 - y, Height + Gap + x) = whole.At(MainWidth + x, y);
    for (int x = 0; x < MainWidth; ++x)  // texture filtering must not mix the two pieces
        for (int row = 0; row < Gap; ++row) pieces.At(x, Height + row) = row < Gap / 2 ? pieces.At(x, Height - 1) : pieces.At(x, Height + Gap);
    return pieces;
}

Picture Draw(const std::string& folder, const std::string& drawing) {
    return SvgTemplate(folder, drawing, {}).Draw("all", Edge, Edge * 720 / 1280, 1280 - 2 * Edge, Pixels(1280), Height);
}

// A picture of a place, and over it what is drawn: light, weather, steam.
void Make(const std::string& folder, const std::string& name, const std::string& places, const std::string& bundles) {
    const std::string place = places + "/" + name + ".jpg";
    if (!Files::Exists(place)) throw std::runtime_error(folder + "/" + name + ".svg: no place in content/places has the backdrop \"" + name + "\"");
    Picture whole = ReadPicture(place);
    whole.Cover(Draw(folder, name));
    const int half = Pixels(1280) / 2;
    const bool isEntry = name == "t0001";  // shown on the way from the title into the theatre, in two equal halves named after the bundle
    const auto pieces = isEntry ? Pieces({{"bg2d_t0001_0", {0, 0, half, Height}}, {"bg2d_t0001_1", {half, 0, half, Height}}})
                                : Pieces({{"bg2d_a0001_0", {0, SubWidth + Gap, MainWidth, Height}}, {"bg2d_a0001_1", {0, 0, Height, SubWidth}}});
    const std::string file = bundles + "/bg2d_" + name + ".png.engine3d/bg2d_" + name;
    WriteFile(file + ".json", pieces);
    WriteFile(file + ".jpg", (isEntry ? whole : Cut(whole)).Jpeg(88));
}

void MakeAll(const std::string& folder, const std::string& places, const std::string& bundles) {
    std::vector<std::string> names;
    for (const std::filesystem::path drawing : ListFolder(folder))
        if (drawing.extension() == ".svg" && drawing.stem() != "shared") names.push_back(drawing.stem());
    InParallel(names.size(), std::thread::hardware_concurrency(), [&](size_t i) { Make(folder, names[i], places, bundles); });
}

// Draws the view from the theatre's windows at each time of day. Clouds, hills and town get ragged edges of different widths.
void MakeViews(const std::string& folder, const std::string& output) {
    const auto draw = [](const SvgTemplate& drawing, const char* layer) { return drawing.Draw(layer, 0, 0, 2048, 2048, 1024); };
    const SvgTemplate brush(folder, "brush", {});
    const Picture clouds = draw(brush, "clouds"), hills = draw(brush, "hills"), town = draw(brush, "town"), strokes = draw(brush, "strokes");
    for (const std::string time : {"day", "evening", "night"}) {
        const SvgTemplate drawing(folder, time, {});
        Picture view = draw(drawing, "sky");
        view.Cover(Ragged(draw(drawing, "clouds"), clouds, 34));
        view.Cover(Ragged(draw(drawing, "hills"), hills, 26));
        view.Cover(draw(drawing, "sea"));
        view.Cover(Ragged(draw(drawing, "town"), town, 6));
        view.Cover(strokes);
        WriteFile(output + "/View_" + time + ".jpg", view.Jpeg(92));
    }
}

}  // namespace

int main(int count, char** arguments) {
    return RunCommand(
        {{"views", "FOLDER OUTPUT", "what is seen from the theatre's windows", [](const Words& words) { MakeViews(words[0], words[1]); }},
         {"", "FOLDER PLACES BUNDLES [NAME]", "backgrounds: each drawing in FOLDER, or only NAME, over the picture of the same name in PLACES",
          [](const Words& words) {
              if (words.size() > 3) Make(words[0], words[3], words[1], words[2]);
              else MakeAll(words[0], words[1], words[2]);
          }}},
        count, arguments);
}
