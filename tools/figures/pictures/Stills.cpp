#include "tools/figures/pictures/Stills.h"

#include <algorithm>
#include <stdexcept>

#include "tools/figures/idols/Costume.h"
#include "tools/figures/painting/Scene.h"
#include "tools/figures/poses/MotionBook.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int StillWidth = 720, StillHeight = 1361, Lower = 339;  // Lower: height of the lower strip, which is cut into three pieces
constexpr const char* Poses[] = {"hello", "proud", "guts", "welcome", "crown", "wink", "thanks", "balance", "curtsy", "breeze", "strong"};

// Pictures for the result of a live, which shows the idol who stood in the middle.
constexpr int ResultWidth = 612, ResultHeight = 850;
constexpr const char* GladPoses[] = {"hello", "finish", "heart", "wink", "flamenco", "toward", "soar"};

// Five idols, for the title's stage and for the page about them that is shown during downloads. The templates of both use the sprites' names.
constexpr int TroupeWidth = 390, TroupeHeight = 540;
constexpr struct {
    const char *idol, *sprite, *pose;
    float turn;
} Troupe[] = {{"001mir", "pink", "hello", -8}, {"002tov", "blue", "twirl", 12}, {"003sel", "gold", "high", 0}, {"004ayu", "violet", "skip", 8},
    {"005rin", "green", "windy", -12}};

void Write(const std::string& name, const Picture& picture, const std::string& folder) {
    const std::string path = folder + "/" + name + ".engine3d/" + name;
    WriteFile(path + ".png", picture.SmallPng());
    std::vector<Piece> pieces{{name + "_0", {0, Lower, StillWidth, StillHeight - Lower}}};
    for (int i = 0; i < 3; ++i) pieces.push_back({name + "_" + std::to_string(i + 1), {i * 300, 0, std::min(300, StillWidth - i * 300), Lower}});
    WriteFile(path + ".json", Pieces(pieces));
}

MotionBook PosesOf(const std::string& texts) {
    MotionBook poses;
    poses.Read(texts + "/motions/poses.txt");
    poses.Read(texts + "/cards/poses.txt");
    return poses;
}

struct Framing {
    float middle, high;  // the height in the picture's middle, and how many metres fit into the picture
    int width, height;
    float away = 5;      // the camera's distance
};

// Draws a figure, turned by some degrees, while a light wind blows.
Picture Taken(Raster& raster, PosedFigure& shown, const Skeleton& skeleton, const MotionBook& poses, const std::string& pose, const Framing& frame, float turn) {
    const PoseValues* dials = poses.FindPose(pose);
    if (!dials) throw std::runtime_error("stills: there is no pose " + pose);
    Shot shot(shown, skeleton, *dials, Setting(), Maths::AngleAxis(-turn, {0, 1, 0}) * Maths::AngleAxis(-1, {1, 0, 0}),
        {turn > 0 ? -0.35f : 0.35f, 0.1f, 0.25f});
    shot.Aim({0, frame.middle, 0}, frame.away);
    shot.view.height = frame.high;
    return shot.Take(raster, frame.width, frame.height).figure;
}

}  // namespace

void WriteStills(const std::string& texts, const std::vector<Idol>& idols, size_t n, size_t of, const JsonValue& costumes, const std::string& folder) {
    const MotionBook poses = PosesOf(texts);
    constexpr Framing whole{0.98f, 2.1f, StillWidth, StillHeight};  // in a live, five stand side by side; the right one's face must be below the combo display
    constexpr Framing near{1.08f, 1.42f, ResultWidth, ResultHeight, 1.6f};
    Raster raster;
    const JsonValue owners = ReadJson(texts + "/../server/idols.json")["idol_list"], wardrobe = ReadJson(texts + "/../server/costumes.json")["costume_list"];
    for (size_t which = n; which < owners.Size(); which += of) {
        const Idol& idol = FigureOf(owners[which], idols);
        const int number = std::stoi(idol.id.substr(0, 3));
        for (size_t i = 0; i < wardrobe.Size(); ++i) {  // her pose depends on the costume, too
            if (!IsFor(wardrobe[i], owners[which])) continue;
            const std::string wear(wardrobe[i]["resource_id"].Text());
            const Model& body = BodyOf(idol, wear, costumes, idols);
            PosedFigure shown(idol, HeadOf(idol, wear), body);
            const float side = number % 2 ? -1.0f : 1.0f;
            shown.SetFace({.moves = {{"mouth_laugh", number % 2 ? 75.0f : 40.0f}, {"mouth_smile", number % 2 ? 0.0f : 60.0f}, {"brow_arch", 50}}});
            Write("chara2d_" + wear + "_" + idol.id,
                Taken(raster, shown, body.skeleton, poses, Poses[(size_t(number) * 2 + i * 3) % std::size(Poses)], whole, side * 8), folder);
            shown.SetFace({.moves = {{"mouth_laugh", 90.0f}, {"brow_arch", 60}}});
            WriteFile(folder + "/resultpose_" + wear + "_" + idol.id + ".engine3d/pose.png",
                      Taken(raster, shown, body.skeleton, poses, GladPoses[(size_t(number) + i) % std::size(GladPoses)], near, side * -10).SmallPng());
        }
    }
}

void WriteTroupe(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes, const std::string& folder) {
    const MotionBook poses = PosesOf(texts);
    Picture all(TroupeWidth * int(std::size(Troupe)), TroupeHeight);
    Raster raster;
    constexpr Framing frame{0.9f, 1.98f, TroupeWidth * 2, TroupeHeight * 2};  // drawn larger and scaled down, as small outlines need finer edges
    std::vector<Piece> pieces;
    for (int i = 0; i < int(std::size(Troupe)); ++i) {
        const auto& member = Troupe[i];
        const auto idol = std::ranges::find(idols, member.idol, &Idol::id);
        if (idol == idols.end()) throw std::runtime_error(std::string("troupe: there is no ") + member.idol);
        const Model& body = BodyOf(*idol, "ss001", costumes, idols);
        PosedFigure shown(*idol, HeadOf(*idol, "ss001"), body);
        shown.SetFace({.moves = {{"mouth_laugh", 85.0f}, {"brow_arch", 60}}});
        all.Cover(Taken(raster, shown, body.skeleton, poses, member.pose, frame, member.turn).Scaled(TroupeWidth, TroupeHeight), i * TroupeWidth, 0);
        pieces.push_back({member.sprite, {i * TroupeWidth, 0, TroupeWidth, TroupeHeight}});
    }
    WriteFile(folder + "/Troupe.png", all.Png());
    WriteFile(folder + "/Troupe.json", Pieces(pieces));
}

}  // namespace tools::figures
