#include "tools/figures/Stills.h"

#include <sstream>
#include <stdexcept>

#include "tools/figures/Curve.h"
#include "tools/figures/Shown.h"

namespace Figures {

namespace {

constexpr int Width = 720, Height = 1361, Lower = 339;  // the lower strip has three pieces
constexpr const char* Poses[] = {"point_up", "hips", "fists", "spread", "hip_r", "wave", "cheeks", "hip_l", "up"};

}  // namespace

void WriteStill(const Idol& idol, const Model& body, const MotionBook& poses, const std::string& costume, const std::string& folder) {
    const Model head = MakeHead(idol);
    Shown shown(idol, head, body);
    const int number = std::stoi(idol.id.substr(0, 3));
    const std::string pose = Poses[size_t(number) % std::size(Poses)];
    const Dialed* dials = poses.FindPose(pose);
    if (!dials) throw std::runtime_error("stills: there is no pose " + pose);
    shown.SetPose(*dials, 1);
    shown.SetFace({.moves = {{"mouth_laugh", number % 2 ? 75.0f : 40.0f}, {"mouth_smile", number % 2 ? 0.0f : 60.0f}, {"brow_arch", 50}}});

    View view;
    view.target = {0, 0.86f, 0};
    view.eye = {0, 0.95f, 5};
    view.height = 1.92f;
    shown.LookAt(view.eye);
    Raster raster(Width, Height);
    raster.SetView(view);
    shown.Draw(raster, number % 2 ? -8.0f : 8.0f);

    const std::string name = "chara2d_" + costume + "_" + idol.id, path = folder + "/" + name + ".engine3d/" + name;
    WriteFile(path + ".png", raster.Finish().SmallPng());
    std::ostringstream sprites;
    sprites << "{\"sprites\": [{\"name\": \"" << name << "_0\", \"rect\": [0, " << Lower << ", " << Width << ", " << Height - Lower << "]}";
    for (int i = 0; i < 3; ++i) sprites << ", {\"name\": \"" << name << '_' << i + 1 << "\", \"rect\": [" << i * 300 << ", 0, " << std::min(300, Width - i * 300) << ", " << Lower << "]}";
    WriteFile(path + ".json", sprites.str() + "]}\n");
}

}  // namespace Figures
