#include "tools/figures/pictures/Wardrobe.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "tools/figures/idols/Costume.h"
#include "tools/figures/painting/Scene.h"
#include "tools/figures/poses/MotionBook.h"
#include "tools/shared/SvgTemplate.h"

namespace tools::figures {

namespace {

constexpr int WornWidth = 640, WornHeight = 800, Small = 220, Large = 440, WornQuality = 86;

bool Has(const JsonValue& list, const JsonValue& value) {
    for (const JsonValue& one : list)
        if (one.Write() == value.Write()) return true;
    return false;
}

// Shows her from her head to below her knees.
Picture Draw(PosedFigure shown, const Skeleton& skeleton, const PoseValues& pose, Raster& raster, int width) {
    Shot shot(shown, skeleton, pose, Setting{.rim = {1, 0.97f, 0.9f, 0.5f}}, Maths::AngleAxis(12, {0, 1, 0}), {});
    shot.Aim(shot.PlaceOf(Bones::Atama) + Vector3(0, -0.4f, 0), 3);
    shot.view.height = 1.32f;
    shown.SetFace({.moves = {{"mouth_smile", 100}, {"brow_arch", 40}}});
    return shot.Take(raster, width, width * WornHeight / WornWidth).figure;
}

// A background in her colour, pale at the top and stronger at the bottom.
Picture Ground(Color color, int size) {
    Picture ground(size, size);
    const Color white{1, 1, 1}, above = Maths::Lerp(color, white, 0.88f), below = Maths::Lerp(color, white, 0.5f);
    for (int row = 0; row < size; ++row) std::fill_n(&ground.At(0, row), size, Maths::ToColor32(Maths::Lerp(above, below, float(row) / size)));
    return ground;
}

void WriteIcons(const Picture& icon, const std::string& name, const std::string& folder) {
    const std::string large = "costume_icon_" + name + "_ll", bundle = folder + "/costume_icon_" + name + ".engine3d/" + name;
    WriteFile(bundle + ".jpg", icon.Scaled(Small, Small).Jpeg(WornQuality));
    WriteFile(bundle + ".json", Pieces({{name + "_m", {0, 0, Small, Small}}, {name + "_l", {0, 0, Small, Small}}}));
    WriteFile(folder + "/" + large + ".engine3d/" + large + ".jpg", icon.Jpeg(WornQuality));
}

}  // namespace

void WriteWardrobe(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes, size_t n, size_t of, const std::string& folder) {
    const auto list = [&](const char* name) { return ReadJson(texts + "/../server/" + name); };
    const JsonValue owners = list("idols.json"), wardrobe = list("costumes.json"), draws = list("gasha.json");
    MotionBook poses;
    poses.Read(texts + "/motions/poses.txt");
    const SvgTemplate backdrop(texts + "/cards", "dressing", {{"$main", "#2FBF83"}, {"$light", "#B1E7CF"}, {"$deep", "#185F41"},
                                                              {"$type", "#2FBF83"}, {"$pale", "#B1E7CF"}, {"$dark", "#218A5E"}});
    const Picture room = backdrop.Draw("back", 360, 0, 560, WornWidth, WornHeight);
    Raster raster;

    size_t number = 0;
    for (const JsonValue& owner : owners["idol_list"]) {
        if (number++ % of != n) continue;
        const Idol& idol = FigureOf(owner, idols);
        const PoseValues* pose = poses.FindPose("worn_" + idol.manner);
        if (!pose) throw std::runtime_error("wardrobe: there is no pose worn_" + idol.manner);
        const Picture ground = Ground(idol.color, Large);
        for (const JsonValue& costume : wardrobe["costume_list"]) {
            if (!IsFor(costume, owner)) continue;
            const std::string wear(costume["resource_id"].Text());
            bool isDrawn = false;
            for (const JsonValue& gasha : draws["gasha_list"]) isDrawn |= Has(gasha["costume_list"], costume["first_id"]);
            const Model& body = BodyOf(idol, wear, costumes, idols);
            const Picture her = Draw(PosedFigure(idol, HeadOf(idol, wear), body), body.skeleton, *pose, raster, isDrawn ? WornWidth : Large);

            char name[64];
            std::snprintf(name, sizeof name, "%s_%03d", wear.c_str(), int(owner["mst_idol_id"].Int()));
            Picture icon = ground;
            icon.Cover(her.Cropped(0, 0, her.width, her.width).Scaled(Large, Large));
            WriteIcons(icon, name, folder);
            if (!isDrawn) continue;
            Picture card = room;
            card.Cover(her);
            const std::string drawn = std::string("gasha_") + name;
            WriteFile(folder + "/" + drawn + ".engine3d/" + drawn + ".jpg", card.Jpeg(WornQuality));
            const std::string plate = std::string(name) + "_name", title = ReadText(texts + "/../Bundles/" + wear + "_name.engine3d/" + wear + "_name.svg");
            WriteFile(folder + "/" + plate + ".engine3d/" + plate + ".svg", title);
        }
    }
}

}  // namespace tools::figures
