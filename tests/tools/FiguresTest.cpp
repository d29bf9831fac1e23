// Tests of tools/figures: bodies, clothes, poses, walks and cards, and errors in their texts.
#include <filesystem>
#include <set>

#include "engine/data/Files.h"
#include "engine/motion/ClipFile.h"
#include "tests/support/Failures.h"
#include "tools/figures/body/Body.h"
#include "tools/figures/body/Face.h"
#include "tools/figures/clothes/Outfit.h"
#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/Dance.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/figures/motions/Walk.h"
#include "tools/figures/painting/Drape.h"
#include "tools/figures/painting/Fingers.h"
#include "tools/figures/painting/Raster.h"
#include "tools/figures/painting/Touch.h"
#include "tools/figures/pictures/Pictures.h"
#include "tools/figures/things/Props.h"
#include "tools/shared/WriteFile.h"

using namespace tools;
using namespace tools::figures;

namespace {

// Builds the whole pose from the dials and sends the bone's own origin through its world matrix,
// so the result is the place of the joint where the bone begins. Each call makes the pose anew;
// loops over vertices use the overload below, with matrices worked out once.
Vector3 PlaceOf(const PoseValues& dials, int bone) {
    const Skeleton& skeleton = Skeleton::Standard();
    return Maths::Point(skeleton.ToWorld(MakePose(skeleton, dials))[bone], {});
}

// Where its bones carry a vertex. worlds: their matrices in a pose
Vector3 PlaceOf(const Vertex& v, const std::vector<Matrix>& worlds) {
    // These come from the standard skeleton and are kept after the first call, so the bones that a
    // vertex names must have the same numbers in the skeleton that worlds was made from.
    static const std::vector<Matrix> binds = Skeleton::Standard().Binds();
    Vector3 at;
    // The bind takes the resting vertex into the bone's own space, and the world matrix takes it
    // out again in the pose. The sum isn't divided by the shares, so they must add up to 1, or the
    // vertex would be pulled toward the origin.
    for (int k = 0; k < 8; ++k)
        if (v.weights.shares[k] > 0) at += Maths::Point(worlds[v.weights.bones[k]] * binds[v.weights.bones[k]], v.at) * v.weights.shares[k];
    return at;
}

// The speed of the bone's quickest turn, in degrees a second.
float FastestTurn(const Clip& clip, std::string_view bone) {
    // Node names are compared by their end, so a bone can be given without the path before it. The
    // first rotation track that fits is used.
    const auto track =
        std::ranges::find_if(clip.Tracks(), [&](const Clip::Track& one) { return one.node.ends_with(bone) && one.drive == Clip::Drive::Rotation; });
    // Returning 0 instead would let every check of an upper limit pass for a bone that is misspelt
    // or never moves.
    if (track == clip.Tracks().end()) throw std::runtime_error("the clip doesn't move " + std::string(bone));
    // A rotation key takes five floats: its time, then x, y, z and w of the quaternion. Hence the
    // turn of key 2 starts at float 11.
    const auto turnAt = [&](size_t key) {
        const float* q = &track->keys[key * 5 + 1];
        return Quaternion(q[0], q[1], q[2], q[3]);
    };
    float fastest = 0;
    // The divisor is the time between two neighbouring keys, so uneven keys are measured fairly:
    // 12 degrees within 0.05 s are 240 degrees a second. A clip with a single key gives 0.
    for (size_t key = 1; key < track->Count(); ++key)
        fastest = std::max(fastest, Maths::Angle(turnAt(key - 1), turnAt(key)) / (track->keys[key * 5] - track->keys[key * 5 - 5]));
    return fastest;
}

// What the five dancers of a song dance, in a concert that moves nobody.
std::vector<Asset<Clip>> DanceClips(const std::string& song) {
    const std::string folder = std::string(Files::TemporaryFolder()) + "/danced";
    // The scenario goes into the same folder that WriteDance is given, so it has to be there
    // before the dance is written.
    WriteFile(folder + "/scrobj_" + song + ".engine3d/SCROBJ/" + song + "/" + song + "_scenario_yoko_sobj.scenario.json", R"({"scenario": []})");
    WriteDance("content/figures", song, folder);
    std::vector<Asset<Clip>> clips;
    for (const std::string dancer : {"01", "02", "03", "04", "05"}) {
        const std::string name = "dan_" + song + "_" + dancer, file = folder + "/" + name + ".engine3d/" + name + "_dan.clip";
        // A clip that wasn't written reaches the reader as empty text, and what the reader reports
        // becomes a test failure. The clips keep the order of the names, so the last one belongs
        // to dancer 05.
        clips.push_back(ClipFile::Read(Files::Read(file).value_or(""), name, [](std::string_view what, const JsonValue&) { FAIL() << what; }));
    }
    return clips;
}

// The length of all edges that no second polygon shares.
float OpenEdges(const Solid& solid) {
    // Edges keep their direction. Two neighbours that wind the same way walk their common edge in
    // opposite directions, so (3, 7) of one is matched by (7, 3) of the other. Vertices are
    // compared by number: two of them at the same place don't close a gap.
    std::set<std::pair<int, int>> edges;
    for (const Polygon& polygon : solid.polygons)
        for (int i = 0, count = polygon.IsTriangle() ? 3 : 4; i < count; ++i) edges.emplace(polygon.corners[i], polygon.corners[(i + 1) % count]);
    float length = 0;
    for (auto [from, to] : edges)
        if (!edges.contains({to, from})) length += Maths::Distance(solid.vertices[from].at, solid.vertices[to].at);
    return length;
}

// A square that faces +z.
Triangles Square(Vector3 middle, float half) {
    // The corners go anticlockwise as seen from +z, and half is half a side, so 0.45 makes a
    // square 0.9 wide. All lists of corner data must get one entry per corner, as the triangles
    // address them with the same numbers.
    Triangles square;
    for (const auto& [x, y] : {std::pair(-half, -half), {half, -half}, {half, half}, {-half, half}}) {
        square.at.push_back(middle + Vector3(x, y, 0));
        square.normals.push_back({0, 0, 1});
        square.smooth.push_back({0, 0, 1});
        square.colors.push_back({1, 1, 1, 0});
        square.uvs.emplace_back();
    }
    square.surfaces.push_back({{}, {0, 1, 2, 0, 2, 3}});
    return square;
}

}  // namespace

TEST(FiguresTest, ABodyWithFewCornersHasNoCracks) {
    const Solid fine = MakeBody(0), light = MakeBody(0.0013f);
    // The light body must have less than two thirds of the polygons: for 3000 fine ones, fewer
    // than 2000.
    EXPECT_LT(light.polygons.size() * 3, fine.polygons.size() * 2);
    EXPECT_NEAR(OpenEdges(light), OpenEdges(fine), 0.01f);  // the only open edge is around the neck
    // The comparison above would also pass if both bodies had the same cracks, so the length
    // itself is limited too.
    EXPECT_LT(OpenEdges(light), 0.25f);
}

TEST(FiguresTest, AFaceNeedsNoMouthOrLashes) {
    // With sizes of 0, a division could throw vertices far away or make them NaN. Both fail here,
    // because a comparison with NaN is false.
    for (const Vertex& v : MakeFace({.lashes = {.above = 1, .below = 1}, .lash = 0, .mouth = 0}).vertices) ASSERT_LT(Maths::Length(v.at), 2);
}

TEST(FiguresTest, ThighsKeepToTheirSides) {  // they nearly touch
    // Her right side is at +x, so no vertex there may name a left bone as its first one. The check
    // ends below 0.78, and the other seven bones of a vertex aren't looked at.
    for (const Vertex& v : MakeBody(0).vertices)
        if (v.at.y < 0.78f && v.at.x > 0)
            EXPECT_EQ(Skeleton::Standard().bones[v.weights.bones[0]].name.find("_L"), std::string::npos) << v.at.x << ' ' << v.at.y;
}

TEST(FiguresTest, ABodySeenSmallHasNoCracksEither) {
    Part part{"body", MakeBody(0.0013f)};
    part.FindNormals();
    const std::vector<uint32_t> standIns = StandIns(part);
    // The vertices are kept as they are and only the corners are renumbered, so the open edges of
    // both solids are measured with the same places.
    Solid small{part.solid.vertices, {}};
    size_t all = 0;
    // Each polygon is split into the triangles 0, 1, 2 and 0, 2, 3. If its last two corners are
    // the same vertex, the second one has no area and isn't counted.
    for (const Polygon& polygon : part.solid.polygons)
        for (const auto& [second, third] : {std::pair(1, 2), std::pair(2, 3)}) {
            const int corners[] = {polygon.corners[0], polygon.corners[second], polygon.corners[third]};
            if (corners[1] == corners[2]) continue;
            ++all;
            const int a = int(standIns[corners[0]]), b = int(standIns[corners[1]]), c = int(standIns[corners[2]]);
            if (a != b && b != c && c != a) small.Triangle(a, b, c);
        }
    EXPECT_LT(small.polygons.size() * 2, all);
    EXPECT_NEAR(OpenEdges(small), OpenEdges(part.solid), 0.01f);
}

TEST(FiguresTest, ABentElbowIsAsPointedWhenItIsSeenSmall) {
    Part part{"body", MakeBody(0.0013f)};
    part.FindNormals();
    const std::vector<uint32_t> standIns = StandIns(part);
    const Skeleton& skeleton = Skeleton::Standard();
    Pose pose = skeleton.Rest();
    // The factor on the right turns the forearm in its own space, on top of its resting turn.
    // Follow works on the changed pose, so it must come after this line and before the matrices
    // are taken.
    pose.turns[Bones::ForearmR] = pose.turns[Bones::ForearmR] * Maths::AngleAxis(120, {0, 0, 1});
    skeleton.Follow(pose);
    const std::vector<Matrix> worlds = skeleton.ToWorld(pose);
    const Vector3 shoulder = Maths::Point(worlds[Bones::UpperArmR], {}),
                  toElbow = Maths::Normalize(Maths::Point(worlds[Bones::ForearmR], {}) - shoulder);
    float fine = 0, small = 0;  // distance from the shoulder to the elbow's tip, with all vertices and with those for small figures
    for (size_t i = 0; i < standIns.size(); ++i) {
        const Vertex& v = part.solid.vertices[i];
        // This leaves the right arm between a point shortly below the shoulder and the wrist.
        // Other parts could reach farther along the measured direction than the elbow does.
        if (v.at.x < 0 || DownArm(v) < 0.1f || DownArm(v) > Wrist) continue;
        // The distance is measured along the upper arm. Since the forearm is folded back by 120
        // degrees, the farthest vertex in this direction is the elbow's tip.
        const float distance = Maths::Dot(PlaceOf(v, worlds) - shoulder, toElbow);
        fine = std::max(fine, distance);
        if (standIns[i] == i) small = std::max(small, distance);
    }
    // The skin must reach beyond the joint itself, as otherwise the elbow would be flattened in
    // both versions and the comparison below would still pass.
    EXPECT_GT(fine, ArmJoints::Elbow + 0.008f);
    EXPECT_NEAR(small, fine, 0.004f);
}

TEST(FiguresTest, NoHollowIsBetweenNeckAndRaisedArm) {
    const Skeleton& skeleton = Skeleton::Standard();
    PoseValues dials = Standing();
    // Hand dials count hundredths of the model's unit from the shoulders, so this hand is 0.14 to
    // the side and 0.48 above them.
    dials[Dials::Right + Dials::HandOut] = 14;
    dials[Dials::Right + Dials::HandUp] = 48;
    const std::vector<Matrix> hanging = skeleton.ToWorld(MakePose(skeleton, Standing())), raised = skeleton.ToWorld(MakePose(skeleton, dials));
    float highest = 0;
    // These vertices lie in a narrow strip beside the neck on the right, above the shoulders. At
    // least one of them has to rise by more than 0.012 with the arm, or a hollow would stay there.
    for (const Vertex& v : MakeBody(0).vertices)
        if (v.at.x > 0.03f && v.at.x < 0.06f && v.at.y > Heights::Shoulders)
            highest = std::max(highest, PlaceOf(v, raised).y - PlaceOf(v, hanging).y);
    EXPECT_GT(highest, 0.012f);
}

TEST(FiguresTest, SkinDoesntCoverAnOpenMouth) {
    FaceCut cut;
    // Pure green with neither blush nor shadow keeps the skin's colour exact, so that skin
    // polygons can be told from those of the mouth by comparing colours for equality.
    cut.skin = {0, 1, 0};
    cut.blush = 0;
    cut.hairShadow.fill(1);
    const auto has = [](const Color& color, const Color& wanted) { return color.r == wanted.r && color.g == wanted.g && color.b == wanted.b; };
    const Solid resting = MakeFace(cut);
    for (const auto& [name, expression] : FaceMoves()) {
        Solid face = MakeFace(cut, expression);
        // The shift of each vertex from the resting face is stretched: one that moved by 0.010 now
        // moves by 0.013. This relies on MakeFace giving the same vertices in the same order for
        // each expression.
        for (size_t i = 0; i < face.vertices.size(); ++i)  // lively idols open their mouths wider than others
            face.vertices[i].at = resting.vertices[i].at + (face.vertices[i].at - resting.vertices[i].at) * 1.3f;
        const auto at = [&](const Polygon& polygon, int corner) { return face.vertices[polygon.corners[corner]].at; };
        const auto isAll = [&](const Polygon& polygon, const Color& color) {
            return std::ranges::all_of(polygon.corners, [&](int corner) { return has(face.vertices[corner].color, color); });
        };
        // A place is within a four-cornered polygon if it lies on the same side of all four edges,
        // whichever way the polygon winds. The skin covers it only if it is also nearer to the
        // viewer, who looks from +z; the first corner's depth stands for the whole polygon.
        const auto covers = [&](const Polygon& skin, Vector3 place) {  // seen from the front
            bool isLeft = true, isRight = true;
            for (int i = 0; i < 4; ++i) {
                const Vector3 from = at(skin, i), along = at(skin, (i + 1) % 4) - from;
                (Maths::Cross(along, place - from).z > 0 ? isRight : isLeft) = false;
            }
            return at(skin, 0).z > place.z && (isLeft || isRight);
        };
        for (const Polygon& inside : face.polygons) {
            if (!isAll(inside, MouthColor)) continue;
            const Vector3 low = (at(inside, 0) + at(inside, 1)) / 2, high = (at(inside, 2) + at(inside, 3)) / 2;
            // Where the mouth is open by less than 0.004, lips may meet, so there is no opening to
            // check.
            if (high.y - low.y < 0.004f) continue;
            // The place is a tenth of the way up from the lower edge, where the lower lip would
            // cover the opening first. For an opening from 0 to 0.01, it is at 0.001.
            const Vector3 place = Maths::Lerp(low, high, 0.1f);
            for (const Polygon& skin : face.polygons) EXPECT_FALSE(isAll(skin, cut.skin) && covers(skin, place)) << name << ' ' << place.x;
        }
    }
}

TEST(FiguresTest, LaterClothesLieAboveTheOthersAndLeaveNothingBelow) {
    // Each colour uses one channel only, so a vertex still tells which cloth it belongs to after
    // shading has darkened it.
    const Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};
    Skeleton skeleton = Skeleton::Standard();
    Outfit outfit({{"red", red}, {"green", green}, {"blue", blue}}, skeleton);
    // The shirt is thicker than the vest, and the skirt is wider than the belt.
    for (const JsonValue& piece : JsonValue::Parse(R"([
        {"piece": "top", "neck": "high", "low": 0.97, "thick": 0.012, "color": "red"},
        {"piece": "top", "neck": "bare", "low": 1.05, "thick": 0.004, "color": "blue"},
        {"piece": "skirt", "high": 1.0, "length": 0.25, "flare": 0.9, "color": "red"},
        {"piece": "belt", "high": 0.98, "width": 0.03, "color": "green"}])"))
        AddPiece(outfit, piece);
    const Solid all = outfit.Finish();
    // Angles around the trunk are 0 in front, at +z, and grow toward +x. Together with the radius
    // and the height, they let cloths be compared at the same place of the body.
    const auto angle = [](const Vertex& v) { return std::atan2(v.at.x, v.at.z); };
    const auto radius = [](const Vertex& v) { return Maths::Length(Vector2(v.at.x, v.at.z)); };
    int vests = 0, belts = 0;
    for (const Vertex& v : all.vertices) {
        // The limit keeps sleeves and shoulders out, which don't lie around the trunk's axis.
        const bool isOfTrunk = std::abs(v.at.x) < 0.08f;
        // The vest covers this range of heights well above its hem at 1.05, so the shirt beneath
        // it must have been removed, not merely hidden.
        if (v.color.r > 0 && v.color.g == 0 && isOfTrunk) EXPECT_FALSE(v.at.y > 1.085f && v.at.y < 1.13f) << v.at.y;
        if (v.color.b > 0.5f && v.color.r == 0 && isOfTrunk && v.at.y < 1.08f) {  // a vest is shaded
            ++vests;
            // By itself the vest would lie only 0.004 from the body, inside the shirt's 0.012.
            // More than 0.008 shows that it was pushed outward by what was put on before it.
            EXPECT_GT(radius(v) - TrunkRadius(angle(v), v.at.y), 0.008f);
        }
        if (v.color.g != 1 || v.color.r > 0) continue;
        ++belts;
        // A belt vertex is compared with the skirt's vertices at nearly the same height and angle,
        // since both cloths change their radius around the body.
        for (const Vertex& skirt : all.vertices)
            if (skirt.color.r > 0 && skirt.color.g == 0 && std::abs(skirt.at.y - v.at.y) < 0.002f && std::abs(angle(skirt) - angle(v)) < 0.05f)
                EXPECT_GT(radius(v), radius(skirt) - 0.004f);  // the tolerance is for the belt's rim, which turns inward
    }
    // Without these counts, the test would also pass if a colour or a range no longer matched any
    // vertex.
    EXPECT_GT(vests, 10);
    EXPECT_GT(belts, 10);
}

TEST(FiguresTest, AHoodFitsOnATopWithoutSleeves) {  // its shoulders end nearer to the neck
    Skeleton skeleton = Skeleton::Standard();
    Outfit outfit({{"main", {1, 0, 0}}}, skeleton);
    // The pieces are added in the order of dressing: the hood has to find this top already there.
    AddPiece(outfit, JsonValue::Parse(R"({"piece": "top", "neck": "high"})"));
    EXPECT_NO_THROW(AddPiece(outfit, JsonValue::Parse(R"({"piece": "collar", "kind": "hood", "open": 16})")));
}

TEST(FiguresTest, ABeltNarrowerThanTheBodysPatchesGoesAllAround) {
    // Cut keeps the part where the function is above 0, here the trunk from 1.006 to 1.014. The
    // edges must be cut where the value crosses 0, because few patches have a corner within so
    // narrow a band.
    const Solid belt = MakeBody(0.0013f).Cut([](const Vertex& v) { return IsTrunk(v) ? 0.004f - std::abs(v.at.y - 1.01f) : -0.1f; });
    for (const Vertex& v : belt.vertices) EXPECT_NEAR(v.at.y, 1.01f, 0.0045f);
    // A whole belt has an upper and a lower rim of about 0.36 each. A gap in it, or cracks between
    // its patches, would change this sum.
    EXPECT_NEAR(OpenEdges(belt), 0.72f, 0.06f);  // the length of its two rims
}

TEST(FiguresTest, AShortTopHasWholeSleeves) {  // they end lower than its hem
    Skeleton skeleton = Skeleton::Standard();
    Outfit outfit({{"red", {1, 0, 0}}}, skeleton);
    AddPiece(outfit, JsonValue::Parse(R"({"piece": "top", "neck": "v", "low": 1.05, "sleeves": 0.9, "color": "red"})"));
    float farthest = 0;
    // DownArm measures along the arm, so the reach of a sleeve doesn't depend on the hem at 1.05.
    // A sleeve of 0.9 has to end at nine tenths of the way to the wrist.
    for (const Vertex& v : outfit.Finish().vertices)
        if (IsArm(v) && v.color.r > 0 && v.color.g == 0) farthest = std::max(farthest, DownArm(v));
    EXPECT_NEAR(farthest, 0.9f * Wrist, 0.01f);
}

TEST(FiguresTest, SleevesStayOnTheShoulderWhenArmsGoUp) {
    Skeleton skeleton = Skeleton::Standard();
    Outfit outfit({{"red", {1, 0, 0}}, {"blue", {0, 0, 1}}}, skeleton);
    for (const JsonValue& piece : JsonValue::Parse(R"([
        {"piece": "top", "neck": "round", "low": 0.97, "thick": 0.005, "color": "red"},
        {"piece": "sleeves", "length": 0.9, "thick": 0.005, "color": "blue"}])"))
        AddPiece(outfit, piece);
    const Solid all = outfit.Finish();
    PoseValues dials = Standing();
    dials[Dials::Right + Dials::HandOut] = 16;
    dials[Dials::Right + Dials::HandUp] = 52;
    dials[Dials::Right + Dials::HandAhead] = 4;
    const std::vector<Matrix> worlds = skeleton.ToWorld(MakePose(skeleton, dials));
    // The place before is that of the resting body, and the place after is where the raised arm
    // carries the same vertex.
    struct Place {
        Vector3 before, after;
    };
    std::vector<Place> top, seam;
    for (const Vertex& v : all.vertices) {
        if (v.at.x < 0.05f) continue;
        if (v.color.r > 0.5f && v.color.b == 0) top.push_back({v.at, PlaceOf(v, worlds)});
        // A value below 0 lies before the beginning of the arm, so this is the part of the sleeve
        // that overlaps the top on the shoulder.
        if (v.color.b > 0.5f && v.color.r == 0 && DownArm(v) < 0) seam.push_back({v.at, PlaceOf(v, worlds)});
    }
    // Without a seam, the loop below would check nothing and the test would pass.
    ASSERT_GT(seam.size(), 10u);
    for (const Place& sewn : seam) {
        // The partner is the top's vertex that was nearest before the arm went up. Their movements
        // are compared, not their places, so the distance that they have at rest doesn't count as
        // tearing apart.
        const Place& cloth = *std::ranges::min_element(top, {}, [&](const Place& each) { return Maths::Distance(each.before, sewn.before); });
        const Vector3& at = sewn.before;
        EXPECT_LT(Maths::Distance(cloth.after - cloth.before, sewn.after - at), 0.015f) << at.x << ' ' << at.y << ' ' << at.z;
    }
}

TEST(FiguresTest, BelowASkirtHipsHaveRoomToDance) {
    Skeleton skeleton = Skeleton::Standard();
    Outfit outfit({{"red", {1, 0, 0}}}, skeleton);
    AddPiece(outfit, JsonValue::Parse(R"({"piece": "legs", "length": 0.17, "color": "red"})"));
    AddPiece(outfit, JsonValue::Parse(R"({"piece": "skirt", "high": 0.99, "length": 0.3, "flare": 0.5, "bell": 0.2, "color": "red"})"));
    int behind = 0;
    for (const Vertex& v : outfit.Finish().vertices) {
        // The ranges pick the back of the hips, from 0.86 to 0.94, where the skirt hangs over the
        // shorts. Vertices whose bare place is the zero vector are left out.
        if (v.bare == Vector3() || v.at.z > -0.04f || v.at.y < 0.86f || v.at.y > 0.94f) continue;  // only the cloth on her hips
        ++behind;
        // The skirt's radius is taken at the vertex's own angle and height, so what remains is the
        // room between both cloths at this very place.
        EXPECT_GT(outfit.skirts.RadiusAt(std::atan2(v.at.x, v.at.z), v.at.y) - std::hypot(v.at.x, v.at.z), 0.02f) << v.at.y;
    }
    EXPECT_GT(behind, 10);
}

TEST(FiguresTest, SkirtsCoverTheLapOfWhoSits) {
    Skeleton skeleton = Skeleton::Standard();
    Outfit outfit({{"red", {1, 0, 0}}}, skeleton);
    const JsonValue skirt = JsonValue::Parse(R"({"piece": "skirt", "high": 0.99, "length": 0.26, "flare": 0.6, "color": "red"})");
    AddPiece(outfit, skirt);
    Drape drape(skeleton, outfit.skirts.chains);
    MotionBook book;
    book.Read("content/figures/motions/poses.txt");
    book.Read("content/figures/cards/poses.txt");
    const Quaternion inWind = Maths::AngleAxis(60, {0, 0, 1});  // figures lean in the wind
    // "ridge" comes twice, upright and leaning, so the same pose is tried with the fall coming
    // from another side.
    for (const auto& [name, lean] : {std::pair("moon", Quaternion()), {"ridge", {}}, {"swing", {}}, {"ridge", inWind}}) {
        Pose pose = MakePose(skeleton, book.GetPose(name));
        skeleton.Follow(pose);
        const std::vector<Matrix> worlds = skeleton.ToWorld(pose);
        std::vector<Matrix> leaning;
        // The lean is put before all matrices, which turns the figure as a whole about the origin
        // and leaves her pose alone. The upright matrices are still needed to measure below.
        for (const Matrix& world : worlds) leaning.push_back(Maths::Rotation(lean) * world);
        drape.Fall(leaning, skeleton.Binds());
        EXPECT_TRUE(drape.IsOnLap()) << name;
        const auto between = [&](int left, int right) { return (Maths::Point(worlds[left], {}) + Maths::Point(worlds[right], {})) / 2; };
        const Vector3 hips = between(Bones::ThighL, Bones::ThighR), thighs = between(Bones::ShinL, Bones::ShinR) - hips;
        for (const float x : {-0.08f, 0.0f, 0.08f}) {
            // The resting hem is at about 0.99 - 0.26 = 0.73. The moved place is turned back by
            // the lean, as the hips and thighs that it is compared with come from the upright
            // matrices.
            const Vector3 hem(x, 0.74f, 0.22f), at = Maths::Inverse(lean) * Maths::Point(drape.MoveOf(hem), hem);
            // The share is the place along the line from hips to knees: 0 at the hips, 1 at the
            // knees. The hem may hang over the knees, so the next height is taken at the knees for
            // shares above 1.
            const float share = Maths::Dot(at - hips, thighs) / Maths::Dot(thighs, thighs);
            EXPECT_GT(share, 0.9f) << name << x;  // it reaches almost to her knees, and lies on her thighs
            EXPECT_GT(at.y, hips.y + thighs.y * std::min(share, 1.0f) - 0.02f) << name << x;
        }
    }
}

TEST(FiguresTest, PalmsAreWhereTheyAreTold) {
    PoseValues dials = Standing();
    const Vector3 shoulders = (PlaceOf(dials, Bones::UpperArmL) + PlaceOf(dials, Bones::UpperArmR)) / 2;
    // Dials holds one block of values for each arm and leg side, and side is where the block
    // begins. The same numbers in both blocks make a symmetrical pose.
    for (int side : {int(Dials::Left), int(Dials::Right)}) {
        dials[side + Dials::HandOut] = 12;
        dials[side + Dials::HandUp] = 10;
        dials[side + Dials::HandAhead] = 20;
        dials[side + Dials::FingersUp] = 1;
        dials[side + Dials::PalmAhead] = 1;
        dials[side + Dials::Aim] = 1;
    }
    const Vector3 left = PlaceOf(dials, Bones::HandL), right = PlaceOf(dials, Bones::HandR);
    // The told 12, 10 and 20 are hundredths, measured from the middle between the shoulders, and
    // they apply to the palm. With the fingers up, wrist and palm agree in x, so 0.12 can be
    // checked at the wrist.
    EXPECT_NEAR(right.x, -left.x, 1e-4f);
    EXPECT_NEAR(right.x, 0.12f, 0.01f);
    EXPECT_NEAR(right.z - shoulders.z, 0.20f, 0.02f);
    // The wrist is below the palm.
    EXPECT_NEAR(right.y - shoulders.y, 0.10f - 0.055f, 0.02f);
    // In the mirrored pose, one hand does what the other did.
    dials[Dials::Right + Dials::HandUp] = 30;
    const PoseValues other = Mirrored(dials);
    EXPECT_NEAR(PlaceOf(other, Bones::HandL).y, PlaceOf(dials, Bones::HandR).y, 1e-4f);
}

TEST(FiguresTest, AWristDoesntJumpWhenItsFingersAreNoLongerTold) {
    PoseValues dials = Standing();
    dials[Dials::Right + Dials::Aim] = dials[Dials::Right + Dials::PalmAhead] = 1;
    Vector3 last;
    // The direction fades out in steps of 2 percent. Counting in whole numbers makes sure that
    // exactly 0 is reached, where the told direction stops counting and a jump would show.
    for (int percent = 100; percent >= 0; percent -= 2) {
        dials[Dials::Right + Dials::FingersUp] = float(percent) / 100;
        const Vector3 wrist = PlaceOf(dials, Bones::HandR);
        // At 100 there is no earlier wrist to compare with.
        if (percent < 100) EXPECT_LT(Maths::Distance(wrist, last), 0.01f) << percent;
        last = wrist;
    }
}

TEST(FiguresTest, ArmsAreStraightWhenTheirHandsAreFarAway) {
    using namespace Dials;
    // The value 0.01 catches an arm that bends as soon as the hand is aimed at all, which neither
    // 0 nor 1 would show.
    for (const float aim : {0.0f, 0.01f, 1.0f}) {
        PoseValues dials = Standing();
        for (const auto& [dial, value] : {std::pair(HandOut, 80.0f), {HandUp, 0}, {HandAhead, 5}, {FingersOut, 1}, {Aim, aim}, {WristBend, 20}})
            dials[Left + dial] = value;
        const Vector3 elbow = PlaceOf(dials, Bones::ForearmL);
        // The hand is told to be 0.80 to the side, beyond the arm's reach. Upper arm and forearm
        // must then point the same way within 8 degrees, whatever the wrist does.
        EXPECT_LT(Maths::Angle(elbow - PlaceOf(dials, Bones::UpperArmL), PlaceOf(dials, Bones::HandL) - elbow), 8) << aim;
    }
}

TEST(FiguresTest, FeetStandWhileTheBodyWalksOn) {
    Walk walk;
    walk.length = 2.4f;
    // The path is in hundredths: after 2.4 s it is at 192, so her base should have passed 1.85 in
    // the last frame.
    walk.path = [](float time) { return Vector3(0, 0, 80 * time); };
    // Each step gives a foot and the times when it leaves the floor and lands. The left one is
    // down from 0.4 to 1.0, which is why the toes are compared at 0.52 and 0.78.
    walk.steps = {{Dials::Left, 0.0f, 0.4f}, {Dials::Right, 0.5f, 0.9f}, {Dials::Left, 1.0f, 1.4f}, {Dials::Right, 1.5f, 1.9f}};
    const std::vector<PoseValues> frames = Walked(walk, Manner()).poses;
    // The ball of the left foot stays in place from its landing until the heel goes up.
    const auto toesAt = [&](float time) { return PlaceOf(frames[size_t(time * walk.framesPerSecond)], Bones::ToesL); };
    const Vector3 landed = toesAt(0.52f), later = toesAt(0.78f);
    EXPECT_LT(Maths::Distance(landed, later), 0.012f);
    EXPECT_LT(std::abs(landed.y - Skeleton::Standard().bones[Bones::ToesL].at.y), 0.01f);
    EXPECT_GT(PlaceOf(frames.back(), Bones::Base).z, 1.85f);
}

TEST(FiguresTest, DancersLeaveTheFloorWithOneFootAtATime) {
    Motion motion;
    motion.length = 1;
    // Both feet are told to be 20 ahead at the same moment. They can't leave the floor together,
    // so in each frame the lower one has to stay below 0.5.
    for (const int side : {int(Dials::Left), int(Dials::Right)}) motion.keys.push_back({0.8f, side + Dials::FootAhead, 20});
    for (const PoseValues& frame : PlayedPlain(motion))
        EXPECT_LT(std::min(frame[Dials::Left + Dials::FootUp], frame[Dials::Right + Dials::FootUp]), 0.5f);
}

TEST(FiguresTest, DancersOnlyFloatWhenTheyJump) {
    // Both feet are told to be 5 above the floor throughout, so the height of the hips decides
    // whether this is a jump. The frame in the middle is read, away from both ends of the dance.
    const auto lowerFoot = [](float hips) {
        PoseValues both = Standing();
        both[Dials::HipY] = hips;
        for (const int side : Dials::Sides) both[size_t(side + Dials::FootUp)] = 5;
        const PoseValues danced = Danced({30, both}, 0, {.tempo = 120, .sinkingTime = 1, .sinks = 1, .rests = 60, .armTime = 1}, {})[15];
        return std::min(danced[Dials::Left + Dials::FootUp], danced[Dials::Right + Dials::FootUp]);
    };
    // With lowered hips, she can't be jumping, and a foot is put down almost to the floor. With
    // the hips at 20 she is in the air, and the told height of 5 must be kept exactly.
    EXPECT_LT(lowerFoot(-8), 1.5f);
    EXPECT_EQ(lowerFoot(20), 5);
}

TEST(FiguresTest, FeetDontSnapWhenAJumpBegins) {
    std::vector<PoseValues> frames(12, Standing());
    // The hips rise from -10 to 23 and the feet from 0 to 28.6. If the feet were held down until
    // the hips pass 0 and then let go, they would jump to 10.4 at frame 4.
    for (size_t i = 0; i < frames.size(); ++i) {
        frames[i][Dials::HipY] = -10 + 3 * float(i);
        for (const int side : Dials::Sides) frames[i][size_t(side + Dials::FootUp)] = 2.6f * float(i);
    }
    frames = Danced(frames, 0, {.tempo = 120, .sinkingTime = 1, .sinks = 0, .rests = 60, .armTime = 1}, {});
    // The told feet rise by 2.6 a frame, so a limit of 6 leaves room for a quick transition but
    // not for a snap.
    for (size_t i = 1; i < frames.size(); ++i) EXPECT_LT(frames[i][Dials::Left + Dials::FootUp] - frames[i - 1][Dials::Left + Dials::FootUp], 6) << i;
}

TEST(FiguresTest, FeetStandWhileAConcertMovesADancer) {
    std::vector<PoseValues> frames(91, Standing());
    // The concert moves her by 90 in x between 0.5 s and 2.5 s. The frames must go on after the
    // end of the shift, as the last check expects all of it to be done.
    const Shift shift{0.5f, 2.5f, {90, 0}};
    StepAlong(frames, shift);
    for (const int side : {int(Dials::Left), int(Dials::Right)}) {
        // A foot's place on the stage is the sum of the concert's shift, which is 45 halfway at
        // 1.5 s, her own travel and the foot's distance to its side. The distance counts outward,
        // so it is subtracted for the left foot.
        const auto placeAt = [&](size_t i) {
            const float moved = shift.by.x * Maths::Clamp01((float(i) / FramesPerSecond - shift.begin) / (shift.end - shift.begin));
            return moved + frames[i][Dials::TravelX] + (side == Dials::Right ? 1 : -1) * frames[i][size_t(side + Dials::FootOut)];
        };
        for (size_t i = 1; i < frames.size(); ++i)
            if (frames[i][size_t(side + Dials::FootUp)] < 0.1f) EXPECT_NEAR(placeAt(i), placeAt(i - 1), 0.1f) << i;
        EXPECT_NEAR(placeAt(90) - placeAt(0), shift.by.x, 0.01f);
    }
}

TEST(FiguresTest, KneesDontSnapWhenAJumpEnds) {
    std::vector<PoseValues> frames(24, Standing());
    // First she is in the air, on straight legs.
    for (int i = 0; i < 24; ++i) frames[i][Dials::HipY] = std::max(12 - 4.0f * float(std::max(i - 8, 0)), -24.0f);
    EXPECT_LT(FastestTurn(*MakeClip("landing", {frames}), "HIZA_R"), 700);
}

TEST(FiguresTest, LegsDontSnapFromGestureToGesture) {
    for (const Asset<Clip>& clip : DanceClips("scarlet"))
        for (const char* thigh : {"MOMO_L", "MOMO_R"}) EXPECT_LT(FastestTurn(*clip, thigh), 900) << clip->Name();
}

// Else she would turn on her knees.
TEST(FiguresTest, WhoKneelsStaysTurnedAside) {
    // The last clip is that of dancer 05, who kneels in this song.
    const Asset<Clip> clip = DanceClips("rain").back();
    const auto trackOf = [&](std::string_view bone, Clip::Drive drive) {
        return std::ranges::find_if(clip->Tracks(), [&](const Clip::Track& track) { return track.node.ends_with(bone) && track.drive == drive; });
    };
    const auto hips = trackOf("/BASE", Clip::Drive::Position), turn = trackOf("MODEL_00", Clip::Drive::Rotation);
    // Gives the last key at or before the time, or the first one if the track begins later. A key
    // is its time followed by the track's values, so [2] is y, for a position as well as for a
    // quaternion.
    const auto lastKey = [](const Clip::Track& track, float time) {
        const float* key = track.keys.data();
        for (size_t i = 0; i < track.Count() && track.keys[i * (track.Width() + 1)] <= time; ++i) key = &track.keys[i * (track.Width() + 1)];
        return key;
    };
    int kneels = 0;
    for (float time = 0; time < clip->Length(); time += 0.1f) {
        // Above 0.53 the hips are too high for kneeling, so this moment isn't checked.
        if (lastKey(*hips, time)[2] > 0.53f) continue;
        ++kneels;
        // For a turn about the upright axis, the quaternion's y is the sine of half the angle:
        // 0.423 gives 25 degrees and thus a turn of 50. Either side is accepted.
        EXPECT_NEAR(std::abs(2 * std::asin(lastKey(*turn, time)[2]) * Maths::ToDegrees), 50, 5) << time;
    }
    // At ten samples a second, she must kneel for more than two seconds altogether, or the loop
    // would have checked too little.
    EXPECT_GT(kneels, 20);
}

TEST(FiguresTest, ArmsDontCutThroughTheTrunk) {
    const Skeleton& skeleton = Skeleton::Standard();
    for (const auto& [name, named] : ReadMotions("content/figures/motions").poses) {
        const std::vector<Matrix> worlds = skeleton.ToWorld(MakePose(skeleton, named.dials));
        // Undoes the chest's movement from rest to the pose. TrunkRadius describes the resting
        // body, so an elbow has to be brought back there before it can be compared.
        const Matrix toRest = Maths::Inverse(worlds[Bones::Chest] * skeleton.Binds()[Bones::Chest]);
        for (const int elbow : {Bones::ForearmL, Bones::ForearmR}) {
            const Vector3 at = Maths::Point(toRest * worlds[size_t(elbow)], {});
            EXPECT_GT(std::hypot(at.x, at.z), TrunkRadius(std::atan2(at.x, at.z), at.y) + 0.02f) << name;
        }
    }
}

// A hand that turned further would make the forearm look twisted.
TEST(FiguresTest, HandsTurnNoFurtherThanWristsDo) {
    MotionBook book = ReadMotions("content/figures/motions");
    book.Read("content/figures/cards/poses.txt");
    const Skeleton& skeleton = Skeleton::Standard();
    for (const auto& [name, named] : book.poses) {
        const Pose pose = MakePose(skeleton, named.dials);
        for (const int hand : {Bones::HandL, Bones::HandR}) {
            // The hand's resting turn is taken off first, so that only what the pose adds is
            // measured.
            const Quaternion turn = Maths::Inverse(skeleton.LocalTurn(hand)) * pose.turns[hand];
            // This is the part of the turn about x, the direction along the hand. A quaternion and
            // its negative are the same turn, so the result may be 300 where 60 is meant; the
            // smaller of both ways is checked.
            const float twist = std::abs(2 * std::atan2(turn.x, turn.w)) * Maths::ToDegrees;
            EXPECT_LT(std::min(twist, 360 - twist), 145) << name << (hand == Bones::HandL ? ", left" : ", right");
            // The bend is the angle between the hand's x axis and that of the forearm. Rounding
            // may lift the cosine slightly above 1, and acos would then give NaN.
            const float bend = std::acos(std::min((pose.turns[hand] * Vector3(1, 0, 0)).x, 1.0f)) * Maths::ToDegrees;
            // Each pose tells by its own WristBend how far the wrist may bend. The extra degree is
            // for rounding.
            EXPECT_LT(bend, named.dials[(hand == Bones::HandL ? Dials::Left : Dials::Right) + Dials::WristBend] + 1) << name;
        }
    }
}

// From beside it, the forearm would have to turn the hand around.
TEST(FiguresTest, APalmThatLooksUpHasItsElbowBelow) {
    using namespace Dials;
    for (const int side : Sides) {
        PoseValues dials = Standing();
        for (const auto& [dial, value] : {std::pair(HandOut, 21.0f), {HandUp, 4}, {HandAhead, 27}, {PalmUp, 1}, {FingersAhead, 1}, {Aim, 1}})
            dials[side + dial] = value;
        const Vector3 elbow = PlaceOf(dials, BoneOf(Bones::ForearmL, side)), wrist = PlaceOf(dials, BoneOf(Bones::HandL, side));
        // The forearm must come up from below: the elbow is at least 0.1 lower than the wrist and
        // nearly under it, not out to the side.
        EXPECT_LT(elbow.y, wrist.y - 0.1f);
        EXPECT_NEAR(elbow.x, wrist.x, 0.06f);
    }
}

// If her feet are told to be where her knees could bend either way, one may stick up.
TEST(FiguresTest, WhoLiesHasHerKneesDown) {
    MotionBook book;
    book.Read("content/figures/motions/poses.txt");
    book.Read("content/figures/cards/poses.txt");
    int lying = 0;
    for (const auto& [name, named] : book.poses) {
        // A pose whose hips lean by 60 degrees or more counts as lying. The count below makes sure
        // that such poses were found.
        if (named.dials[Dials::HipLean] < 60) continue;
        ++lying;
        for (const int knee : {Bones::ShinL, Bones::ShinR})
            EXPECT_LT(PlaceOf(named.dials, knee).y, PlaceOf(named.dials, Bones::Hips).y + 0.1f) << name;
    }
    EXPECT_GE(lying, 2);
}

TEST(FiguresTest, HandsCloseAroundThingsOrCarryThem) {
    MotionBook book;
    book.Read("content/figures/motions/poses.txt");
    book.Read("content/figures/cards/poses.txt");
    Model body;
    body.parts.push_back({"body", MakeBody(0.0013f), {}, {}, {}, {}});
    const Skeleton& skeleton = body.skeleton;
    for (const bool isLeft : {false, true})
        for (const Grasp& grasp : {Grasp{.closed = 0.004f}, {.closed = 0.013f}, {.closed = 0.036f}, {.standing = 0.02f}, {.standing = 0.08f}}) {
            const bool isClosed = grasp.closed > 0;
            const float radius = isClosed ? grasp.closed : grasp.standing;
            // Grip changes the dials it gets, so each case starts from a new copy of the pose.
            PoseValues pose = isLeft ? Mirrored(book.GetPose("offer")) : book.GetPose("offer");
            const Held held = Grip(body, pose, grasp, isLeft);
            const std::vector<Matrix> worlds = skeleton.ToWorld(MakePose(skeleton, pose));
            const Bone& rest = skeleton.bones[held.hand];
            // Grip gives the place and the axis of the thing beside the resting hand. This matrix
            // takes them along with the hand into the pose.
            const Matrix moved = worlds[held.hand] * Maths::Inverse(Maths::Transform(rest.at, rest.turn, {1, 1, 1}));
            const Vector3 at = Maths::Point(moved, held.at), up = Maths::Direction(moved, held.up);
            const std::string what = std::to_string(radius) + (isClosed ? " closed" : " standing") + (isLeft ? ", left" : ", right");
            // Going on by 3, and by 4 after 8, gives the joints 5, 8, 12 and 15. Standing things
            // skip the loop, as no finger closes around them.
            for (int finger = 5; finger < 16 && isClosed; finger += finger == 8 ? 4 : 3) {  // their last joints
                const Vector3 from = Maths::Point(worlds[(isLeft ? Bones::FingersL : Bones::FingersR) + finger], {}) - at;
                // The part along the thing's axis is taken away, so the distance is that to the
                // axis of a long rod. Minus the radius, it tells how far the joint is from the
                // surface.
                const float away = Maths::Length(from - up * Maths::Dot(from, up)) - radius;
                EXPECT_GT(away, finger == 15 ? -0.008f : 0.002f) << what << finger;  // the little finger bends like the others, so its end sinks in
                EXPECT_LT(away, 0.025f) << what << finger;
            }
            if (isClosed) {  // inside the fist: nearer to the wrist than the knuckles of the bent fingers
                // In the hand's own space, x runs from the wrist toward the fingers, so this
                // compares how far out two points are in the bent hand.
                const auto reach = [&](Vector3 point) { return Maths::Point(Maths::Inverse(worlds[held.hand]), point).x; };
                EXPECT_LT(reach(at), reach(Maths::Point(worlds[(isLeft ? Bones::FingersL : Bones::FingersR) + int(Bones::Middle) + 1], {}))) << what;
            }
            if (!isClosed) {
                // What stands on a hand must stay upright, however the hand turns, and lie above
                // the middle of the palm, which is 0.055 from the wrist.
                EXPECT_GT(up.y, 0.999f) << what;
                EXPECT_GT(at.y, Maths::Point(worlds[held.hand], {0.055f, 0, 0}).y) << what;
            }
            const Vector3 other = Maths::Point(worlds[Bones::Side(Bones::HandL, isLeft)], {0.055f, 0, 0});
            EXPECT_LT(Maths::Distance(other, at), radius + 0.09f) << what;  // around a thin thing, one hand is above the other
        }
}

TEST(FiguresTest, TwoHandsHoldACupTogether) {
    Model body;
    body.parts.push_back({"body", MakeBody(0.0013f), {}, {}, {}, {}});
    PoseValues pose = Standing();
    using namespace Dials;
    for (const int side : Sides)  // nearly too far apart to hold it together
        for (const auto& [dial, value] :
             {std::pair(HandOut, 9.8f), {HandUp, -9}, {HandAhead, 19}, {PalmOut, -1}, {FingersOut, -1}, {FingersAhead, 1}, {Aim, 1}})
            pose[side + dial] = value;
    // The result isn't needed, because Grip also moves the hands by changing the dials. Told to be
    // 9.8 out on either side, the palms were 0.196 apart; now the wrists must be within 0.15.
    Grip(body, pose, {.closed = 0.036f}, false);
    EXPECT_LT(Maths::Distance(PlaceOf(pose, Bones::HandL), PlaceOf(pose, Bones::HandR)), 0.15f);
}

// Hands close as a whole, but fingers differ in length.
TEST(FiguresTest, NoFingerSinksIntoWhatSheHolds) {
    const PictureTexts texts("content/figures");
    const Idol& idol = texts.IdolOf("023wyn");
    const Model head = HeadOf(idol, "tr001"), empty = BodyOf(idol, "tr001", texts.costumes, texts.idols);
    for (const char* prop : {"pole", "spanner", "hammer", "cup"}) {
        PoseValues dials = texts.poses.GetPose("song");
        // Holding gets the dials before the pose is made from them, and FreeFingers then adjusts
        // the finished pose. The figure must be posed after both, as its patches are what is
        // measured.
        const Model body = Holding(texts.things.get(), empty, dials, prop, idol.color, false);
        PosedFigure figure(idol, head, body);
        Pose pose = MakePose(body.skeleton, dials);
        FreeFingers(figure, body.skeleton, dials, pose);
        figure.SetPose(pose, 0);
        // The list below points into this vector, so it has to live as long as the distances are
        // taken.
        const std::vector<Patch> patches = figure.Patches();
        Patches thing;
        for (const Patch& patch : patches)
            if (patch.owner == Patch::Prop) thing.push_back(&patch);
        // The hand's shape is a set of balls, and the distance to the prop is below 0 inside it.
        // Each ball has to be outside, not only the nearest finger.
        for (const HandBall& ball : HandShape(figure, 1).balls) EXPECT_GT(NearestTo(thing, ball.at).distance, 0) << prop;
    }
}

// Tops differ in width, and a hand that lay on the body below them would sink in or hover.
TEST(FiguresTest, HandsOnHipsTouchTheClothes) {
    const PictureTexts texts("content/figures");
    MotionBook book;
    book.Read("content/figures/motions/poses.txt");
    for (const char* costume : {"tr001", "pr001", "ss001"}) {
        const Idol& idol = texts.IdolOf("023wyn");
        const Model head = HeadOf(idol, costume), body = BodyOf(idol, costume, texts.costumes, texts.idols);
        PosedFigure figure(idol, head, body);
        // Settled takes the figure with her clothes into account, so it needs the figure of this
        // costume and comes before the pose is set.
        figure.SetPose(Settled(figure, body.skeleton, book.GetPose("hips")), 0.1f);
        const std::vector<Patch> patches = figure.Patches();
        Patches clothes;
        for (const Patch& patch : patches)
            if (patch.owner == Patch::Trunk) clothes.push_back(&patch);
        for (const int side : {0, 1}) {
            // Starting at 1 makes the upper limit fail if there is nothing to measure.
            float nearest = 1;
            for (const HandBall& ball : HandShape(figure, side).balls) nearest = std::min(nearest, NearestTo(clothes, ball.at).distance);
            // The nearest ball decides: below -0.012 the hand has sunk into the cloth, and above
            // 0.012 it hovers beside it.
            EXPECT_GT(nearest, -0.012f) << costume << side;
            EXPECT_LT(nearest, 0.012f) << costume << side;
        }
    }
}

// Pictures let a figure lean aside, so that her hair falls as in the wind.
TEST(FiguresTest, BraidsInTheWindLeaveTheBowFree) {
    const PictureTexts texts("content/figures");
    const Idol& idol = texts.IdolOf("044lie");
    const Model head = HeadOf(idol, "tr001"), body = BodyOf(idol, "tr001", texts.costumes, texts.idols);
    PosedFigure figure(idol, head, body);
    for (const float angle : {-50.0f, 50.0f}) {
        const Quaternion lean = Maths::AngleAxis(angle, {0, 0, 1});
        Pose pose = MakePose(body.skeleton, Standing());
        // Turning the root from the left leans the whole figure to the side, while her pose stays
        // the same.
        pose.turns[Bones::Root] = lean * pose.turns[Bones::Root];
        figure.SetPose(pose, 1.3f);
        for (const Patch& patch : figure.Patches()) {
            // The patch is turned back upright, so the bow can be looked for in one fixed box
            // before the chest for both directions of the wind.
            const Vector3 at = Maths::Inverse(lean) * patch.corners[0];
            const bool isBeforeBow = std::abs(at.x) < 0.04f && std::abs(at.y - Heights::Chest) < 0.04f && at.z > 0;
            ASSERT_FALSE(patch.owner == Patch::Hair && isBeforeBow) << angle;
        }
    }
}

TEST(FiguresTest, ASlipInAnIdolsTextNamesItsLine) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "idols"), file = folder + "/figures/idols.json";
    // The table lies beside the folder of the texts, as ReadIdols gets only the path of idols.json
    // and has to find it from there.
    const std::string table = folder + "/Bundles/chara_soul.engine3d";
    Files::CreateFolder(table);
    Files::CreateFolder(folder + "/figures");
    // Sets which idols the table knows and how large they are. It stays in force for all later
    // checks until it is called again.
    const auto know = [&](const std::string& idols) {
        ASSERT_TRUE(Files::Replace(table + "/chara_soul.json", R"({"means": ["CharacterId", "BodyScale"], "characters": [)" + idols + "]}"));
    };
    know(R"({"values": ["001mir", "1"]}, {"values": ["002tov", "1"]})");
    const auto faultOf = [&](const std::string& told) {
        EXPECT_TRUE(Files::Replace(file, "{\"idols\": [{\"id\": \"001mir\"},\n{\"id\": \"002tov\", " + told + "}]}"));
        return ErrorOf([&] { ReadIdols(file); }, file);
    };
    EXPECT_EQ(faultOf(R"("hair": {"fringe": "blunt", "color": "#EE8FA8", "side": 0.1, "tufts": true})"), "");
    EXPECT_EQ(faultOf(R"("hair": {"fringe": "blutn"})"), ":2: there is no fringe \"blutn\"; did you mean \"blunt\"?");
    EXPECT_EQ(faultOf(R"("hair": {"frinje": "blunt"})"), ":2: there is no option \"frinje\"; did you mean \"fringe\"?");
    EXPECT_EQ(faultOf(R"("hair": {"back": 20})"), ":2: \"back\" is a number from -0.2 to 1");  // instead of 0.20
    EXPECT_EQ(faultOf(R"("eyes": {"color": "#EE8FA"})"), ":2: \"#EE8FA\" is not a colour; write it as #RRGGBB");
    EXPECT_EQ(faultOf(R"("eyes": {"pattern": 1})"), ":2: there is no pattern \"1\"");
    EXPECT_EQ(faultOf(R"("gown": "princes")"), ":2: there is no crown for the gown \"princes\"; did you mean \"princess\"?");
    EXPECT_EQ(faultOf(R"("face": {"round": "0,6"})"), ":2: \"round\" is a number from -4 to 4");
    EXPECT_EQ(faultOf(R"("eyes": {"height": 95})"), ":2: \"height\" is a number from -4 to 4");  // instead of 0.95
    EXPECT_EQ(faultOf(R"("face": {"mole": 3})"), ":2: \"mole\" has two numbers");
    EXPECT_EQ(faultOf(R"("hair": "blunt")"), ":2: \"blunt\" should be an object, such as {\"color\": \"#FF0000\"}");
    EXPECT_EQ(faultOf(R"("as": "003sel")"), ":2: there is no idol 003sel above");
    EXPECT_EQ(faultOf("\"hair\": {}},\n{\"id\": \"001mir\""), ":3: there is another 001mir above");
    know(R"({"values": ["001mir", "1"]}, {"values": ["002tov", "1,1"]})");
    EXPECT_EQ(faultOf(R"("hair": {})"), ":2: the BodyScale of chara_soul.json is not a number: \"1,1\"");
    know(R"({"values": ["001mir", "1"]})");
    EXPECT_EQ(faultOf(R"("hair": {})"), ":2: chara_soul.json has no 002tov, so her size and colours are unknown");
}

TEST(FiguresTest, ASlipInACostumesTextNamesItsLine) {
    const auto faultOf = [](const std::string& cut, const char* manner = "cool") {
        const JsonValue costumes = JsonValue::Parse(R"({"costumes": [{"category": "ex", "number": 1, "isOwn": true, "cuts": [{},)"
                                                    "\n" +
                                                    cut + "]}]}");
        return ErrorOf([&] { MakeBodyModel(costumes, {{.id = "002tov", .manner = manner}}, "cb_ex001_002tov"); });
    };
    const std::string file = "content/figures/costumes.json";
    EXPECT_EQ(faultOf(R"({"pieces": [{"piece": "bellt"}]})"), file + ":2: there is no piece \"bellt\"; did you mean \"belt\"? (cb_ex001_002tov)");
    // Each text begins with the value of "piece" and goes on with the options; the braces around
    // it are added below.
    for (const auto& [piece, fault] : {std::pair(R"("legs", "color": 5)", "a colour is a text"),
                                       {R"("legs", "trim": true)", "a colour is a text"},
                                       {R"("legs", "color": "white pliad")", "there is no cloth \"pliad\"; did you mean \"plaid\"?"},
                                       {R"("legs", "color": "own plaid")", "\"own\" has only one cloth: no word can follow it"},
                                       {R"("line", "path": [[0, 1.1], [5]])", "\"path\" has lists of 2 numbers"},
                                       {R"("line", "path": [[0, 1.1], [0, 1.1]])", "two places of \"path\" are the same, or too far apart"},
                                       {R"("patch")", "\"rows\" needs two or more"},
                                       {R"("skirt", "folds": 0)", "\"folds\" is a number from 1 to 100"},
                                       {R"("skirt", "band": 0.004)", "\"band\" needs a \"trim\""},
                                       {R"("skirt", "begins": 2, "frill": "gold")", "\"begins\" is a number from 0 to 1"},
                                       {R"("bow", "size": 5)", "\"size\" is a number from 0.005 to 0.3"}})
        EXPECT_EQ(faultOf("{\"pieces\": [{\"piece\": " + std::string(piece) + "}]}"), file + ":2: " + fault + " (cb_ex001_002tov)");
    EXPECT_EQ(faultOf(R"({"pieces": [{"either": []}]})"), file + ":2: \"either\" is empty (cb_ex001_002tov)");
    EXPECT_EQ(faultOf(R"({"palettes": []})"), file + ":2: \"palettes\" is empty (cb_ex001_002tov)");
    EXPECT_EQ(faultOf("{}", "passion"), file + ":1: \"cuts\" has none for passion idols (cb_ex001_002tov)");
}

TEST(FiguresTest, ACutCanTakePiecesAndColoursOfAnother) {
    const JsonValue costumes = JsonValue::Parse(R"({"costumes": [{"category": "ex", "number": 1, "cuts": [
        {"name": "a", "palette": {"sea": "#3C6CB8"}, "pieces": [{"piece": "legs", "color": "sea"}]},
        {"name": "b", "pieces": "a"}, {"name": "c", "palette": {"sea": "#2A8C7C"}, "pieces": "a"},
        {"name": "d", "palette": {"see": "#2A8C7C"}, "pieces": "a"}]}]})");
    // The entry begins with the body's own name, which would make any two of them differ. Without
    // it, equal pieces and colours give equal texts.
    const auto bodyOf = [&](const std::string& cut) {
        const std::string name = "cb_ex001_" + cut;
        return BodyEntry(costumes, {}, name).substr(name.size());
    };
    EXPECT_EQ(bodyOf("b"), bodyOf("a"));
    EXPECT_NE(bodyOf("c"), bodyOf("a"));
    // A palette may only replace colours that the borrowed pieces have, so "see" is a slip and not
    // a new colour.
    EXPECT_EQ(ErrorOf([&] { bodyOf("d"); }), "content/figures/costumes.json:4: there is no colour \"see\"; did you mean \"sea\"? (cb_ex001_d)");
}

TEST(FiguresTest, NoTopLooksLikeBareSkin) {
    const auto shirt = [](const std::string& color) { return R"({"piece": "top", "color": ")" + color + "\"}"; };
    const std::string vest = R"(, {"piece": "top", "neck": "v", "thick": 0.008, "color": "deep"})",
                      shortJacket = R"(, {"piece": "top", "neck": "v", "low": 1.065, "open": 0.02, "thick": 0.008, "color": "deep"})";
    // Both are cute and have the same colour of their own, so they can wear the same cuts and
    // differ in what matters here: one has dark skin, the other fair skin.
    const std::vector<Idol> idols{{.id = "001mir", .skin = FromHex("#CA9C80"), .color = FromHex("#F27CA0"), .manner = "cute"},
                                  {.id = "004ayu", .skin = FromHex("#FFE7DF"), .color = FromHex("#F27CA0"), .manner = "cute"}};
    const auto refused = [&](const std::string& pieces, const char* body) {
        const JsonValue costumes = JsonValue::Parse(R"({"costumes": [
            {"category": "ex", "number": 1, "isOwn": true, "cuts": [{"pieces": [)" +
                                                    pieces + R"(]}]},
            {"category": "ex", "number": 2, "cuts": [{"name": "a", "palette": {"deep": "#A83E6A"}, "pieces": [)" +
                                                    pieces + "]}]}]}");
        return ErrorOf([&] { MakeBodyModel(costumes, idols, body); });
    };
    const char *const dark = "cb_ex001_001mir", *const fair = "cb_ex001_004ayu", *const both = "cb_ex002_a";
    EXPECT_EQ(refused(shirt("ivory"), fair),
              "content/figures/costumes.json:2: the colour \"ivory\" of this top looks like the skin of 004ayu (cb_ex001_004ayu)");
    // A shared cut is worn by all idols of its manner, so it is refused as soon as it looks like
    // the skin of one of them, though its name mentions nobody.
    EXPECT_EQ(refused(shirt("ivory"), both),
              "content/figures/costumes.json:3: the colour \"ivory\" of this top looks like the skin of 004ayu (cb_ex002_a)");
    // This colour is refused for the dark skin #CA9C80 and accepted for the fair one below, so it
    // is the likeness that counts and not the colour itself.
    EXPECT_NE(refused(shirt("#C89878"), dark), "");
    EXPECT_NE(refused(shirt("ivory") + shortJacket, fair), "");  // her belly would seem to be bare
    // Ivory passes under a long vest, which leaves only a little of it to be seen. The jacket
    // above ends at 1.065 and isn't enough.
    for (const auto& [pieces, body] :
         {std::pair(shirt("ivory"), dark), {shirt("white"), fair}, {shirt("#C89878"), fair}, {shirt("own"), both}, {shirt("ivory") + vest, fair}})
        EXPECT_EQ(refused(pieces, body), "");
}

TEST(FiguresTest, ASlipInATextOfPicturesOrDancesNamesItsLine) {
    namespace fs = std::filesystem;
    // The path must be absolute, because a relative target of a link would be looked up from the
    // folder that holds the link.
    const fs::path content = fs::absolute("content"), folder = fs::path(Files::TemporaryFolder()) / "slips", figures = folder / "figures";
    fs::create_directory(folder);
    // These folders are linked, while the texts are copied, as each case writes into them.
    for (const char* used : {"Bundles", "server", "charts", "sound"}) fs::create_directory_symlink(content / used, folder / used);
    fs::copy(content / "figures", figures, fs::copy_options::recursive);
    const auto faultOf = [&](const std::string& name, const std::string& told) {
        const std::string file = figures / name, before = Files::Read(file).value_or("");
        EXPECT_TRUE(Files::Replace(file, told + "\n" + before));
        // The file's name decides which tool has to read it. Dances and motions are both read when
        // a dance is written.
        const auto make = [&] {
            if (name.starts_with("cards")) CardTexts{figures};
            else if (name.starts_with("dances") || name.starts_with("motions")) WriteDance(figures, "rain", folder);
            else if (name.starts_with("photos")) WritePhotos(CardTexts(figures), "banners", folder, folder);
            else WritePosters(PictureTexts(figures), folder, folder);
        };
        const std::string fault = ErrorOf(make, file);
        EXPECT_TRUE(Files::Replace(file, before));
        return fault;
    };
    for (const auto& [told, fault] : {std::pair("set=nigth", ":1: there is no setting \"nigth\"; did you mean \"night\"?"),
                                      {"pose=think,offr!", ":1: there is no pose \"offr\"; did you mean \"offer\"?"},
                                      {"prop=cupp", ":1: there is no prop \"cupp\"; did you mean \"cup\"?"},
                                      {"set=banner_gala", ":1: cards need a place: \"banner_gala\" is a drawing for photos"},
                                      {"side=0.1,left", ":1: \"left\" is not a number"},
                                      {"side=1000", ":1: she is moved too far to be seen"},
                                      {"wind=1,2,3", ":1: \"wind\" needs a single shot in the same line, such as \"shot=half\""},
                                      {"prop=none seat=none", ""}})
        EXPECT_EQ(faultOf("cards/cards.txt", "card 001mir R " + std::string(told)), fault);
    EXPECT_EQ(faultOf("cards/cards.txt", "shot new\ncard 001mir R shot=new wind=1,2"), ":2: \"wind\" takes 3 numbers");
    EXPECT_EQ(faultOf("cards/cards.txt", "shot new high=0"), ":1: \"high\" is 0.1 at least");
    EXPECT_EQ(faultOf("cards/cards.txt", "shot new high 0.8"), ":1: \"high 0.8\" is unknown here");
    EXPECT_EQ(faultOf("cards/faces.txt", "face new mouth_a 45"), ":1: \"mouth_a 45\" is unknown here");
    EXPECT_EQ(faultOf("cards/poses.txt", "pos new: l.hand=1,2,3"), ":1: this must begin with \"pose\" or \"motion\"");
    EXPECT_EQ(faultOf("dances/rain.txt", "chorsu letter"), ":1: the score has no section \"chorsu\"");
    EXPECT_EQ(faultOf("dances/rain.txt", "chorus leter"), ":1: there is no move \"leter\"; did you mean \"letter\"?");
    for (const char* misplaced : {"letter!+sway", "letter+sway/kneel+touch", "letter!/kneel"})
        EXPECT_TRUE(faultOf("dances/rain.txt", "chorus " + std::string(misplaced))
                        .starts_with(":1: \"" + std::string(misplaced) + "\": first come all moves"));
    for (const auto& [told, fault] : {std::pair("flow 1000", "\"flow\" is 100 at most"),
                                      {"groove 1000", "\"groove\" is 100 at most"},
                                      {"pace 1e9", "\"1e9\" is too large"},
                                      {"flow 2 3", "\"3\" is unknown here"},
                                      {"chorus letter/", "a move is missing"},
                                      {"chorus letter>>>>>>>>", "\"letter>>>>>>>>\": the move is over before the last dancer begins"}})
        EXPECT_EQ(faultOf("dances/rain.txt", told), ":1: " + std::string(fault));
    EXPECT_EQ(faultOf("motions/poses.txt", "pose a: r.hand=10,2000,5"), ":1: \"r.hand=10,2000,5\" is too large");
    // The times of a motion are in frames: at 42 it is past the end of a motion with a length of
    // 3.
    EXPECT_EQ(faultOf("motions/poses.txt", "motion a 3\n0 r.elbow=5\n42 r.elbow=9"), ":3: the motion is over before this time");
    const std::string poster = "poster a 64x36 set=";
    EXPECT_EQ(faultOf("posters/posters.txt", poster + "galla"), ":1: there is no setting \"galla\"; did you mean \"gala\"?");
    EXPECT_EQ(faultOf("posters/posters.txt", poster + "gala\nidol 001mri pr001 think sure"),
              ":2: there is no idol \"001mri\"; did you mean \"001mir\"?");
    EXPECT_EQ(faultOf("posters/posters.txt", poster + "gala\nidol 001mir pr001 think sure prop=rosse"),
              ":2: there is no prop \"rosse\"; did you mean \"rose\"?");
    // All lines are checked before the first picture is painted.
    const std::string fine = "idol 001mir pr001 think sure\n";
    // Here the first poster is complete and the slip is in the second one, so a tool that painted
    // while it reads would leave a.jpg behind. The last check looks for it.
    EXPECT_EQ(faultOf("posters/posters.txt", poster + "gala\n" + fine + "poster b 64x36\nidol 001mir pr001 thikn sure"),
              ":4: there is no pose \"thikn\"; did you mean \"think\"?");
    EXPECT_EQ(faultOf("posters/posters.txt", poster + "gala\n" + fine + "poster b 64x36\nidol 001mir pr001 think srue"),
              ":4: there is no face \"srue\"; did you mean \"sure\"?");
    EXPECT_EQ(faultOf("photos/banners.txt", "banner a set=gala who=001mir\nbanner b set=gala who=001mir pose=think,offr!"),
              ":2: there is no pose \"offr\"; did you mean \"offer\"?");
    EXPECT_FALSE(fs::exists(folder / "a.jpg"));
}

TEST(FiguresTest, WhatIsMissingForTheStageIsTold) {
    const JsonValue costumes = JsonValue::Parse(R"({"costumes": [{"category": "ex", "number": 3, "cuts": [{"name": "a"}]},
        {"category": "sr", "number": 1, "cuts": [{"name": "a", "pieces": [{"piece": "legs", "color": "white"}]}]}]})");
    const Idol cute{.id = "001mir"}, cool{.id = "002tov", .manner = "cool"};
    const auto wear = [&](const Idol& idol, const char* costume) {
        return ErrorOf([&] { BodyOf(idol, costume, costumes, {cute, cool}); }, "content/figures/");
    };
    EXPECT_EQ(wear(cute, "sr001"), "");
    EXPECT_EQ(wear(cute, "ex004"), "costumes.json:1: add ex004 here, like ex003");
    // The second attempt has to tell the same fault: a body that failed mustn't count as made.
    for (int attempt = 0; attempt < 2; ++attempt) EXPECT_EQ(wear(cute, "ex003"), "costumes.json:1: \"pieces\" is missing or empty (cb_ex003_a)");
    EXPECT_EQ(wear(cool, "ex003"), "costumes.json:1: add the \"cuts\" a, b and c of ex003, for cute, cool and passionate idols");
    EXPECT_EQ(wear(cute, "sr201"), "costumes.json: there are no \"colors\" for cb_sr201_001mir");
    EXPECT_EQ(ErrorOf([&] { FigureOf(JsonValue::Parse(R"({"resource_id": "062lia"})"), {cute, cool}); }),
              "content/figures/idols.json: add 062lia, like 002tov");
}

TEST(FiguresTest, CardsOfAnIdolDiffer) {
    const CardTexts texts("content/figures");
    std::map<int, std::set<std::string>> places, poses;
    for (const Card& card : texts.cards)
        for (const bool isAwakened : {false, true}) {
            const CardLook look = texts.LookOf(card, isAwakened);
            // An insertion fails if the place is already in the set. Both looks of a card count,
            // so no two pictures of an idol share a place.
            EXPECT_TRUE(places[card.idol].insert(look.set).second) << card.id << isAwakened << ' ' << look.set;
            // Pose and prop are joined, so a pose may come again if she holds something else.
            EXPECT_TRUE(poses[card.idol].insert(look.pose + look.prop).second) << card.id << isAwakened << ' ' << look.pose;
            // If the awakened card has another pose, it doesn't keep the prop of the first pose.
            if (card.id == "048shi0022") EXPECT_EQ(look.prop, isAwakened ? "" : "novel");
        }
}

TEST(FiguresTest, PicturesKeepWhatNearHandsHold) {
    const CardTexts texts("content/figures");
    const auto card = std::ranges::find(texts.cards, "024elo0033", &Card::id);  // she holds a bird toward the viewer, near the left edge
    ASSERT_NE(card, texts.cards.end());
    const Picture her = DrawPortrait(texts.pictures, texts.WholePortraitOf(*card, true, CardWidth, CardHeight)).figure;
    int cutOff = 0;
    // Counts what is visible in the first column. Anything drawn there would go on beyond the
    // picture's edge and be cut off.
    for (int y = 0; y < her.height / 2; ++y) cutOff += her.At(0, y).a > 0;
    EXPECT_EQ(cutOff, 0);
}

// Checks only special appeals and the last poses of songs, where everybody looks.
TEST(FiguresTest, HandsStayOutsideTheBodyWhereAllLook) {
    const MotionBook book = ReadMotions("content/figures/motions");
    const Skeleton& skeleton = Skeleton::Standard();
    int looked = 0;
    for (const auto& [name, motion] : book.motions) {
        if (!name.starts_with("appeal_") && !name.starts_with("last_")) continue;
        ++looked;
        float nearest = 1;
        for (const PoseValues& frame : Played(motion, Manner())) {
            const std::vector<Matrix> bones = skeleton.ToWorld(MakePose(skeleton, frame));
            const auto at = [&](int bone) { return Maths::Point(bones[size_t(bone)], {}); };
            // Each hand is compared with points at every tenth of the line from the hips to the
            // chest, as the middle of the trunk could pass between both ends unnoticed.
            for (const int hand : {int(Bones::HandL), Bones::Side(Bones::HandL, 1)})
                for (float up = 0; up <= 1; up += 0.1f)
                    nearest = std::min(nearest, Maths::Distance(at(hand), Maths::Lerp(at(Bones::Hips), at(Bones::Chest), up)));
        }
        EXPECT_GT(nearest, 0.1f) << name;
    }
    // Renamed motions would slip through the filter above, so a number of them is required.
    EXPECT_GE(looked, 14);
}

TEST(FiguresTest, OnlyWhatIsNearCastsShadows) {
    Raster raster;
    // The light comes from -x at 45 degrees, so a shadow moves by its distance toward +x: from
    // -0.2 to -0.15 at 0.05 and to 0.10 at 0.30. The picture is 1 high with 100 pixels, so these
    // are the columns 65 and 40.
    const auto lightBeside = [&](float distance) {  // on a wall, where the light puts the shadow of a square before it
        raster.Begin(100, 100, {.eye = {0, 0, 3}, .target = {}, .height = 1, .light = {-1, 0, 1}, .rim = {}});
        raster.Draw(Square({}, 0.45f));
        if (distance > 0) raster.Draw(Square({-0.2f, 0, distance}, 0.04f));
        return raster.Finish().At(50 - int(100 * (distance - 0.2f)), 50).g;  // +x is on the left
    };
    EXPECT_LT(lightBeside(0.05f), 235);
    EXPECT_GT(lightBeside(0.30f), 250);
    EXPECT_GT(lightBeside(0), 250);  // the last picture's shadows are gone
}

TEST(FiguresTest, SmallShadowsApartFromTheirCauseAreLeftOut) {
    // One pixel is 0.0025 here, so column 260 is x = -0.15, the middle of the shadow. The squares
    // are about 10 and 24 pixels wide, and only the larger one may darken the wall.
    const auto lightBehind = [](float size) {  // on a wall, in the middle of a square's shadow
        Raster raster;
        raster.Begin(400, 400, {.eye = {0, 0, 3}, .target = {}, .height = 1, .light = {-1, 0, 1}, .rim = {}});
        raster.Draw(Square({}, 0.45f));
        raster.Draw(Square({-0.2f, 0, 0.05f}, size));
        return raster.Finish().At(260, 200).g;
    };
    EXPECT_GT(lightBehind(0.012f), 250);
    EXPECT_LT(lightBehind(0.030f), 235);
}

TEST(FiguresTest, ThingsBeforeAFaceGoAwayAsAWhole) {
    const Color32 red{255, 0, 0, 255};
    Picture front(400, 300);
    front.Cover(Picture(30, 10, red), 110, 100);  // a leaf that begins on the face
    front.Cover(Picture(400, 100, red), 0, 200);  // a fence
    front.Uncover({{100, 100}, 100});
    // The leaf covers the columns 110 to 139, so this is its far end, away from the face. It must
    // go with the rest, while the fence, which reaches far beyond the face, stays.
    EXPECT_EQ(front.At(139, 105).a, 0);
    EXPECT_EQ(front.At(300, 250).a, 255);
}
