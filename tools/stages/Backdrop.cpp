// What a stage looks like without 3D: declared in StageFiles.h.
#include "tools/stages/StageFiles.h"

#include <filesystem>

#include "tools/shared/Places.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

namespace tools::stages {

namespace {

constexpr int LongSide = 1280, ShortSide = 720;
constexpr int FirstWidth = 1024;  // each picture is stored in landscape, as two sprites: this is the width of the first one
constexpr float DrawnWidth = 1600;
constexpr int Quality = 88, Softness = 4;

// The two pieces lie side by side, 1024 and 256 pixels wide, and together cover the whole picture.
void Write(const std::string& name, const Picture& picture, const std::string& folder) {
    const std::string path = folder + "/" + name + ".engine3d/" + name;
    WriteFile(path + ".jpg", picture.Jpeg(Quality));
    WriteFile(path + ".json",
              Pieces({{name + "_0", {0, 0, FirstWidth, ShortSide}}, {name + "_1", {FirstWidth, 0, LongSide - FirstWidth, ShortSide}}}));
}

}  // namespace

void WriteBackdrops(const std::string& path, const std::string& folder) {
    const std::string name = std::filesystem::path(path).stem(), texts = std::filesystem::path(path).parent_path().parent_path();
    // The folder is "figures" although the drawing lies in "stages" beside it, because the search
    // for shared.svg starts in the folder given here.
    const SvgTemplate drawing(texts + "/figures", "../stages/" + name, {});
    // Takes the middle 1280 of 1600 units, from 160 on, at one pixel per unit. Only the menus'
    // pictures are blurred.
    const Picture wide = drawing.Draw("back", (DrawnWidth - LongSide) / 2, 0, LongSide, LongSide, ShortSide), place = wide.Blurred(Softness);
    Write("stage2d_" + name + "_w", wide, folder);
    const std::string inMenus = folder + "/../UI/Places/" + name;
    WriteFile(inMenus + ".jpg", place.Jpeg(Quality));
    WriteFile(inMenus + "_tile.jpg", Tile(place).Jpeg(Quality));
    WriteFile(inMenus + "_pale.jpg", Paled(place).Jpeg(Quality));

    // 720 * 720 / 1280 = 405 units, so the upright picture shows the same 720 units of height as
    // the wide one.
    constexpr float narrow = float(ShortSide) * ShortSide / LongSide;
    const Picture upright = drawing.Draw("back", (DrawnWidth - narrow) / 2, 0, narrow, ShortSide, LongSide);
    Picture lying(LongSide, ShortSide);
    // Turns the upright picture a quarter anticlockwise: its top becomes the left side, and its
    // right column the first row.
    for (int y = 0; y < ShortSide; ++y)
        for (int x = 0; x < LongSide; ++x) lying.At(x, y) = upright.At(ShortSide - 1 - y, x);
    Write("stage2d_" + name + "_l", lying, folder);
}

}  // namespace tools::stages
