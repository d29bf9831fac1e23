#include "tools/figures/Stills.h"

#include <sstream>
#include <stdexcept>

#include "tools/figures/Costume.h"
#include "tools/figures/Curve.h"
#include "tools/figures/Shown.h"

namespace Figures {

namespace {

constexpr int Width = 720, Height = 1361, Lower = 339;  // the lower strip has three pieces
constexpr const char* Poses[] = {"point_up", "hips", "fists", "spread", "hip_r", "wave", "cheeks", "hip_l", "up"};

constexpr const char* Costumes[] = {"ex001", "ex002", "ex003", "sr001", "ss001"};

void Write(const std::string& name, const Picture& picture, const std::string& folder) {
    const std::string path = folder + "/" + name + ".engine3d/" + name;
    WriteFile(path + ".png", picture.SmallPng());
    std::ostringstream sprites;
    sprites << "{\"sprites\": [{\"name\": \"" << name << "_0\", \"rect\": [0, " << Lower << ", " << Width << ", " << Height - Lower << "]}";
    for (int i = 0; i < 3; ++i) sprites << ", {\"name\": \"" << name << '_' << i + 1 << "\", \"rect\": [" << i * 300 << ", 0, " << std::min(300, Width - i * 300) << ", " << Lower << "]}";
    WriteFile(path + ".json", sprites.str() + "]}\n");
}

}  // namespace

void WriteStills(const Idol& idol, const std::vector<Idol>& idols, const JsonValue& costumes, const MotionBook& poses, const std::string& folder) {
    const int number = std::stoi(idol.id.substr(0, 3));
    View view;
    view.target = {0, 0.86f, 0};
    view.eye = {0, 0.95f, 5};
    view.height = 1.92f;
    Raster raster(Width, Height);
    for (size_t i = 0; i < std::size(Costumes); ++i) {
        const Model head = MakeHead(idol, HeadCostume(Costumes[i])), body = MakeBodyModel(costumes, idols, BodyNameOf(idol, Costumes[i], costumes));
        Shown shown(idol, head, body);
        const std::string pose = Poses[(size_t(number) + i * 2) % std::size(Poses)];
        const Dialed* dials = poses.FindPose(pose);
        if (!dials) throw std::runtime_error("stills: there is no pose " + pose);
        shown.SetPose(*dials, 1);
        shown.SetFace({.moves = {{"mouth_laugh", number % 2 ? 75.0f : 40.0f}, {"mouth_smile", number % 2 ? 0.0f : 60.0f}, {"brow_arch", 50}}});
        shown.LookAt(view.eye);
        raster.Clear();
        raster.SetView(view);
        shown.Draw(raster, number % 2 ? -8.0f : 8.0f);
        Write(std::string("chara2d_") + Costumes[i] + "_" + idol.id, raster.Finish(), folder);
    }
}

}  // namespace Figures
