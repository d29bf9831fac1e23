/*
 * Renders whole idols in fixed poses and writes the pictures with lists of the pieces they are cut
 * into. WriteStills makes two pictures for each costume an idol can wear, one full and one closer,
 * from a single posed figure. WriteTroupe puts five idols side by side into one sheet. In both, a
 * figure gets pose, face and gaze before it is drawn, and one Raster serves all pictures, each
 * going from Begin to Finish before the next.
 */
#include "tools/figures/Stills.h"

#include <algorithm>
#include <stdexcept>

#include "tools/figures/Costume.h"
#include "tools/figures/Curve.h"
#include "tools/figures/PosedFigure.h"

namespace Figures {

namespace {

constexpr int StillWidth = 720, StillHeight = 1361, Lower = 339;  // Lower: height of the lower strip, which is cut into three pieces
constexpr const char* Poses[] = {"point_up", "hips", "fists", "spread", "hip_r", "wave", "cheeks", "hip_l", "up"};

// Pictures for the result of a live, which shows the idol who stood in the middle.
constexpr int ResultWidth = 612, ResultHeight = 850;
constexpr const char* GladPoses[] = {"wave", "up", "spread", "point_up"};

// Five idols, for the title's stage and for the page about them that is shown during downloads. The templates of both use the sprites' names.
constexpr int TroupeWidth = 390, TroupeHeight = 540;
constexpr struct {
    const char *idol, *sprite, *pose;
    float turn;
} Troupe[] = {{"001mir", "pink", "wave", -8}, {"002tov", "blue", "hip_l", 12}, {"003sel", "gold", "up", 0}, {"004ayu", "violet", "cheeks", 8}, {"005rin", "green", "spread", -12}};

void Write(const std::string& name, const Picture& picture, const std::string& folder) {
    const std::string path = folder + "/" + name + ".engine3d/" + name;
    WriteFile(path + ".png", picture.SmallPng());
    // Heights count from the bottom: this piece starts at 339 and is 1022 high. The strip below it
    // is cut at 0, 300 and 600 into widths of 300, 300 and 120, so the four pieces cover the
    // picture without overlap.
    std::vector<Piece> pieces{{name + "_0", {0, Lower, StillWidth, StillHeight - Lower}}};
    for (int i = 0; i < 3; ++i) pieces.push_back({name + "_" + std::to_string(i + 1), {i * 300, 0, std::min(300, StillWidth - i * 300), Lower}});
    WriteFile(path + ".json", Pieces(pieces));
}

}  // namespace

// Processes split the list by position: with n = 1 and of = 4 this one takes entries 1, 5, 9 and
// so on, counted from 0. A step of 0 would never end.
void WriteStills(const std::string& texts, const std::vector<Idol>& idols, size_t n, size_t of, const JsonValue& costumes, const MotionBook& poses, const std::string& folder) {
    View view;
    view.target = {0, 0.98f, 0};  // in a live, five stand side by side; the right one's face must be below the combo display
    view.eye = {0, 1.07f, 5};
    view.height = 2.1f;
    Raster raster;
    const JsonValue owners = ReadJson(texts + "/../server/idols.json")["idol_list"], wardrobe = ReadJson(texts + "/../server/costumes.json")["costume_list"];
    View near = view;
    near.target = {0, 1.06f, 0};
    near.eye = {0, 1.12f, 5};
    // About 0.31 to 1.81 m above the ground fits in, so the lower legs are cut off; the view above
    // shows the whole body.
    near.height = 1.5f;
    for (size_t which = n; which < owners.Size(); which += of) {
        const Idol& idol = FigureOf(owners[which], idols);
        const int number = std::stoi(idol.id.substr(0, 3));
        for (size_t i = 0; i < wardrobe.Size(); ++i) {  // her pose depends on the costume, too
            // Skipped costumes still count in i, so a new entry in the middle of the wardrobe
            // changes the poses for all that follow.
            if (!IsFor(wardrobe[i], owners[which])) continue;
            const std::string wear(wardrobe[i]["resource_id"].Text());
            PosedFigure shown(idol, HeadOf(idol, wear), BodyOf(idol, wear, costumes, idols));
            const auto strike = [&](const std::string& pose) {
                const PoseValues* dials = poses.FindPose(pose);
                // A pose missing from the book stops the whole run, rather than leaving a picture
                // in the previous pose.
                if (!dials) throw std::runtime_error("stills: there is no pose " + pose);
                shown.SetPose(*dials, 1);
            };
            // Steps of 2 through nine poses reach each one before any repeats. Idol 3 with costume
            // 4 gets (3 + 8) % 9 = 2, "fists".
            strike(Poses[(size_t(number) + i * 2) % std::size(Poses)]);
            shown.SetFace({.moves = {{"mouth_laugh", number % 2 ? 75.0f : 40.0f}, {"mouth_smile", number % 2 ? 0.0f : 60.0f}, {"brow_arch", 50}}});
            const float turn = number % 2 ? -8.0f : 8.0f;
            shown.LookAt(view.eye, turn);
            raster.Begin(StillWidth, StillHeight, view);
            shown.Draw(raster, turn);
            Write("chara2d_" + wear + "_" + idol.id, raster.Finish(), folder);

            strike(GladPoses[(size_t(number) + i) % std::size(GladPoses)]);
            shown.SetFace({.moves = {{"mouth_laugh", 90.0f}, {"brow_arch", 60}}});
            // Turned the other way than in the first picture: odd numbers go from -8 to 10
            // degrees, even ones from 8 to -10.
            const float gladTurn = number % 2 ? 10.0f : -10.0f;
            shown.LookAt(near.eye, gladTurn);
            raster.Begin(ResultWidth, ResultHeight, near);
            shown.Draw(raster, gladTurn);
            WriteFile(folder + "/resultpose_" + wear + "_" + idol.id + ".engine3d/pose.png", raster.Finish().SmallPng());
        }
    }
}

void WriteTroupe(const std::vector<Idol>& idols, const JsonValue& costumes, const MotionBook& poses, const std::string& folder) {
    Picture all(TroupeWidth * int(std::size(Troupe)), TroupeHeight);
    Raster raster;
    View view;
    view.target = {0, 0.9f, 0};
    view.eye = {0, 1.0f, 5};
    view.height = 1.98f;
    std::vector<Piece> pieces;
    for (int i = 0; i < int(std::size(Troupe)); ++i) {
        const auto& member = Troupe[i];
        const auto idol = std::ranges::find(idols, member.idol, &Idol::id);
        const PoseValues* pose = poses.FindPose(member.pose);
        // Both results are checked here because the lines below dereference them.
        if (idol == idols.end() || !pose) throw std::runtime_error(std::string("troupe: no ") + member.idol + " or no pose " + member.pose);
        PosedFigure shown(*idol, HeadOf(*idol, "ss001"), BodyOf(*idol, "ss001", costumes, idols));
        shown.SetPose(*pose, 1);
        shown.SetFace({.moves = {{"mouth_laugh", 85.0f}, {"brow_arch", 60}}});
        shown.LookAt(view.eye, member.turn);
        // The view's height is in metres, so doubling the size to 780 by 1080 keeps the framing.
        raster.Begin(TroupeWidth * 2, TroupeHeight * 2, view);  // drawn larger and scaled down, as small outlines need finer edges
        shown.Draw(raster, member.turn);
        // The sprite's rectangle below must match this place: the fourth idol, i = 3, starts at
        // 1170 of 1950.
        all.Cover(raster.Finish().Scaled(TroupeWidth, TroupeHeight), i * TroupeWidth, 0);
        pieces.push_back({member.sprite, {i * TroupeWidth, 0, TroupeWidth, TroupeHeight}});
    }
    // Written after the loop, so a missing idol or pose leaves earlier files untouched.
    WriteFile(folder + "/Troupe.png", all.Png());
    WriteFile(folder + "/Troupe.json", Pieces(pieces));
}

}  // namespace Figures
