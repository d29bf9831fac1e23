// Idols without background, for lives in 2D, results and the title: see Pictures.h.
#include "tools/figures/pictures/Pictures.h"

#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/painting/Portrait.h"

namespace tools::figures {

namespace {

constexpr int StillWidth = 720, StillHeight = 1361, Lower = 339;  // Lower: height of the lower strip, which is cut into three pieces
// In a live, each of five has a fifth of the screen's width. Hands that reach farther would be cut off.
constexpr const char* Poses[] = {"hello", "proud", "guts", "scout", "crown", "wink", "listen", "heart", "curtsy", "breeze", "strong"};

// Pictures for the result of a live, which shows the idol who stood in the middle.
constexpr int ResultWidth = 612, ResultHeight = 850;
constexpr const char* GladPoses[] = {"hello", "finish", "heart", "wink", "flamenco", "toward", "soar"};

// Five idols, for the title's stage and for the page about them that is shown during downloads. The templates of both use the sprites' names.
constexpr int TroupeWidth = 390, TroupeHeight = 540;
constexpr struct {
    const char *idol, *sprite, *pose;
    float turn;
} Troupe[] = {{"001mir", "pink", "hello", -8},
              {"002tov", "blue", "twirl", 12},
              {"003sel", "gold", "high", 0},
              {"004ayu", "violet", "skip", 8},
              {"005rin", "green", "windy", -12}};

void Write(const std::string& name, const Picture& picture, const std::string& folder) {
    const std::string path = InBundle(folder, name);
    WriteFile(path + ".png", picture.SmallPng());
    std::vector<Piece> pieces{{name + "_0", {0, Lower, StillWidth, StillHeight - Lower}}};
    for (int i = 0; i < 3; ++i) pieces.push_back({name + "_" + std::to_string(i + 1), {i * 300, 0, std::min(300, StillWidth - i * 300), Lower}});
    WriteFile(path + ".json", Pieces(pieces));
}

// She is turned by some degrees, and a light wind blows. middle, height: what is in the picture's middle, and how much fits into it; in metres
Shot WindyShot(float turn, float middle, float height, float distance = 5) {
    return {.around = -turn,
            .up = 1,
            .distance = distance,
            .height = height,
            .at = {0, middle},
            .from = Bones::Root,
            .wind = Vector3(turn > 0 ? -0.35f : 0.35f, 0.1f, 0.25f)};
}

}  // namespace

// "chara2d_ex001_CODE" is for lives, "resultpose_ex001_CODE" for results.
void WriteStills(const PictureTexts& texts, Batch batch, const std::string& folder) {
    const JsonValue owners = texts.OnServer("idols")["idol_list"], wardrobe = texts.OnServer("costumes")["costume_list"];
    const FaceWeights glad{{"mouth_laugh", 90}, {"brow_arch", 60}};
    for (size_t which = batch.first; which < owners.Size(); which += batch.of) {
        const Idol& idol = FigureOf(owners[which], texts.idols);
        const size_t number = std::stoul(idol.id.substr(0, 3));
        const bool isOdd = number % 2;
        const float side = isOdd ? -1.0f : 1.0f;
        const FaceWeights happy{{"mouth_laugh", isOdd ? 75.0f : 40.0f}, {"mouth_smile", isOdd ? 0.0f : 60.0f}, {"brow_arch", 50}};
        for (size_t i = 0; i < wardrobe.Size(); ++i) {  // her pose depends on the costume, too
            if (!IsFor(wardrobe[i], owners[which])) continue;
            const std::string wear(wardrobe[i]["resource_id"].Text());
            // In a live, five stand side by side, and the right one's face must be below the combo display.
            const PortraitRequest still{.idol = idol,
                                        .costume = wear,
                                        .pose = Poses[(number * 2 + i * 3) % std::size(Poses)],
                                        .face = happy,
                                        .shot = WindyShot(side * 8, 0.98f, 2.1f),
                                        .width = StillWidth,
                                        .height = StillHeight};
            const PortraitRequest result{.idol = idol,
                                         .costume = wear,
                                         .pose = GladPoses[(number + i) % std::size(GladPoses)],
                                         .face = glad,
                                         .shot = WindyShot(side * -10, 1.08f, 1.42f, 1.6f),
                                         .width = ResultWidth,
                                         .height = ResultHeight};
            Write("chara2d_" + wear + "_" + idol.id, DrawPortrait(texts, still).figure, folder);
            WriteFile(InBundle(folder, "resultpose_" + wear + "_" + idol.id, "pose") + ".png", DrawPortrait(texts, result).figure.SmallPng());
        }
    }
}

// "Troupe.png" has a sprite for each of the five.
void WriteTroupe(const PictureTexts& texts, const std::string& folder) {
    constexpr int finer = 2;  // they are drawn larger and scaled down, as small outlines need finer edges
    Picture all(TroupeWidth * int(std::size(Troupe)), TroupeHeight);
    std::vector<Piece> pieces;
    for (const auto& [idol, sprite, pose, turn] : Troupe) {
        const int left = int(pieces.size()) * TroupeWidth;
        const Portrait her = DrawPortrait(texts, {.idol = texts.IdolOf(idol),
                                                  .costume = "ss001",
                                                  .pose = pose,
                                                  .face = {{"mouth_laugh", 85}, {"brow_arch", 60}},
                                                  .shot = WindyShot(turn, 0.9f, 1.98f),
                                                  .width = TroupeWidth * finer,
                                                  .height = TroupeHeight * finer});
        all.Cover(her.figure.Scaled(TroupeWidth, TroupeHeight), left);
        pieces.push_back({sprite, {left, 0, TroupeWidth, TroupeHeight}});
    }
    WriteFile(folder + "/Troupe.png", all.Png());
    WriteFile(folder + "/Troupe.json", Pieces(pieces));
}

}  // namespace tools::figures
