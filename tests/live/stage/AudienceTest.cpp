// Seats, people and their glow sticks.
#include <set>

#include "engine/draw/MeshShape.h"
#include "engine/motion/ClipPlayer.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/stage/AnimWatcher.h"
#include "live/stage/BGBake.h"
#include "live/stage/FloorMesh.h"
#include "live/stage/SeatPlan.h"
#include "tests/support/Allocations.h"
#include "tests/support/Recorder.h"
#include "tools/shared/Lines.h"

using namespace Ovra::Live;

// Compares the table with the list of clips: names in the list must be unique, and as many cells
// must have a listed clip as there are clips.
TEST(GlowSticks, EveryMotionOfTheTableHasItsClip) {
    std::set<std::string> clips;
    for (const tools::TextLine& line : tools::ReadLines("content/stages/sticks.txt"))
        EXPECT_TRUE(clips.insert(line.words[0]).second) << line.words[0];
    size_t found = 0;
    for (size_t i = 0; i < ChemicalLightMotion::motion.size(); ++i) {
        const MotionCell& cell = ChemicalLightMotion::motion[i];
        const bool isEmpty = i == 5 || i == 6 || i == 19 || i == 58;
        EXPECT_EQ(cell.mid.empty(), isEmpty) << i;
        // Adds 1 if the list has the cell's clip and 0 if not, so a cell with an unknown name is
        // missing from the sum below.
        if (!isEmpty) found += clips.count(std::string(cell.mid));
    }
    EXPECT_EQ(found, clips.size());
    EXPECT_EQ(found, 71u);
}

namespace {

// A small hall for the tests: a template with a body and a stick for each hand, two floors to sit
// on, and the audience itself. The template is handed over through the static CyaGen::animObj
// before the audience is added, and one frame runs at the end, after which the tests can read the
// seats.
struct Audience : World0 {
    void SetUp() override {
        World0::SetUp();
        template_ = SceneObject::Create("template");
        auto* clips = template_->Add<ClipPlayer>();
        for (const char* name : {"0101", "0201"}) clips->Add(Clip::Make(name, 2));
        AddQuad("grid", template_, {-0.1f, 0, 0}, {0.1f, 0.3f, 0});
        for (const char* hand : {"L", "R"})
            AddQuad(std::string("cya_") + hand + "3", SceneObject::Create(hand, template_), {0, 0.3f, 0}, {0.01f, 0.4f, 0});
        CyaGen::animObj = template_;

        const Asset<SceneObject> hall = SceneObject::CreateTemplate("hall");
        SceneObject* seats = SceneObject::Create("Zaseki", hall);
        // Two floors of 26 by 26 metres with a gap of 4 between them: z goes from 0 to 26 and from
        // 30 to 56.
        for (int i = 0; i < 2; ++i)
            AddQuad("Floor" + std::to_string(i), seats, {-13, 0, float(i) * 30}, {13, 0, float(i) * 30 + 26})->Host()->Add<SeatPlan>();
        hall->Add<BGBake>();
        Clone(hall.Get());
        audience = SceneObject::Create("audience")->Add<CyaGen>();
        const Asset<Shader> shader = Shader::Parse(
            "shader \"Test/Sticks\"\nnumber _SilRatio 0\nvector _VDL00 1 1 1 1\npass\nvertex\n  void main() {}\nfragment\n  void main() {}\n",
            "test");
        audience->cyaMaterial = audience->silMaterial = Material::Make(shader.Get(), "sticks");
        audience->quiverOn = false;
        Frames(1);
    }
    // `low` and `high` are the lower left and the upper right corner, or the front left and the back right one if the quad lies flat.
    static MeshShape* AddQuad(const std::string& name, SceneObject* parent, Vector3 low, Vector3 high) {
        auto* shape = SceneObject::Create(name, parent)->Add<MeshShape>();
        const Asset<Mesh> mesh = Mesh::Make(name);
        // The second corner takes its height and depth from `low`, the third from `high`, which
        // suits upright and flat quads alike. For the first floor they are (13, 0, 0) and (-13, 0,
        // 26). The two triangles share the edge between these corners.
        mesh->EditPositions() = {low, {high.x, low.y, low.z}, {low.x, high.y, high.z}, high};
        mesh->SetTriangles({0, 2, 1, 1, 2, 3});
        shape->SetMesh(mesh);
        return shape;
    }
    // The fixture adds no FloorMesh of its own, so this works only once the hall and the audience
    // have been set up.
    FloorMesh& Floors() const { return *BGBake::Zaseki->Get<FloorMesh>(); }
    SceneObject* template_;
    CyaGen* audience;
};

}  // namespace

TEST_F(Audience, SitsInBlocksWithAisles) {
    int total = 0;
    // Spaces, commas and letters all separate numbers, and a run of them leaves no empty entry.
    // The sum, 3 + 5 + 3 = 11, is the number of seats in a row.
    EXPECT_EQ(SeatPlan::split2int(" 3 5,x 3 ", total), (std::vector<int>{3, 5, 3}));
    EXPECT_EQ(total, 11);
    const std::vector<CyaGen::Seat>& seats = audience->Seats();
    // Each floor has 12 rows of 11 seats.
    ASSERT_EQ(seats.size(), 2 * 132u);
    // The first seat of a row is left out, as the seat before it in the list is at the end of
    // another row.
    for (size_t i = 0; i < seats.size(); ++i)
        if (i % 11) EXPECT_NE(seats[i].pattern, seats[i - 1].pattern) << "neighbours never move as one";
    // 13 places across 26 metres; the fourth and the tenth are aisles. The farthest row comes first.
    EXPECT_NEAR(seats[0].sil.x, -12, 0.2f);
    // Places are 2 metres apart: three seats at -12, -10 and -8, the aisle at -6, and the next
    // seat at -4.
    EXPECT_NEAR(seats[3].sil.x, -4, 0.2f);
    EXPECT_NEAR(seats[0].sil.z, 25, 0.2f);
    EXPECT_NEAR(seats[131].sil.z, 1, 0.2f);
}

TEST_F(Audience, IsAFewMeshesWhoseNormalsTellWhoIsWho) {
    ASSERT_EQ(Floors().Halves().size(), 2u);
    EXPECT_EQ(Floors().StickCount(), 2 * 132 * 8u);
    const Mesh& far = Floors().Halves()[0]->Sticks(false);
    // Both floors have 24 rows together, so this is 12 + 1 = 13 rows of 11 seats, with 8 sticks
    // each and 4 corners to a stick.
    EXPECT_EQ(far.VertexCount(), 13 * 11 * 8 * 4u) << "half of the rows and one";
    const Vector3 second = far.Normals()[6];  // the third corner of the first hand's second stick
    // The whole part of x packs three numbers: the pattern times 32, the stick times 4, and the
    // corner. Eight sticks of four corners fill 0 to 31, so they never run into the pattern. Stick
    // 1 and corner 2 give 4 + 2.
    EXPECT_EQ(int(second.x), audience->Seats()[0].pattern * 32 + 4 + 2);

    const Color green(0, 1, 0);
    audience->SetPalette({&green, 1});
    EXPECT_EQ(far.Colors()[100], green);
    // The same vertices from back to front. The palette was set before, so its colours must have
    // reached this mesh too.
    const Mesh& reversed = Floors().Halves()[0]->Sticks(true);
    EXPECT_EQ(reversed.Positions().front(), far.Positions().back());
    EXPECT_EQ(reversed.Colors().front(), far.Colors().back());

    SceneObject* eye = SceneObject::Create("eye");
    MeshNR::camTra = eye;
    // In the plain order the farthest row comes first, which is back to front for an eye that
    // looks along +z. From outside the seats, at -9 or 99, the eye's place decides, whichever way
    // it looks; among them, at 20, its direction does.
    constexpr struct {
        float z, ahead;
        bool reversed;
    } cases[] = {{-9, -1, false}, {99, 1, true}, {20, -1, true}, {20, 1, false}};
    for (const auto& one : cases) {
        eye->place.SetPosition({0, 0, one.z});
        audience->update_afterCam({0, 0, one.ahead});
        EXPECT_EQ(Floors().Halves()[0]->IsReversed(), one.reversed) << one.z << " " << one.ahead;
    }
}

TEST_F(Audience, SticksSwingByTheTable) {
    SequencePlayer player;
    MainLoop::player = &player;
    ChemicalLightMotion motion(template_);
    const auto clips = template_->Get<ClipPlayer>();
    // None of these may start a clip. Cell 5 is empty, whether it comes as the parameter or, with
    // a parameter of 0, as the pending motion; -3 is outside the table; 22 has a name, but the
    // template has just the clips 0101 and 0201.
    for (const auto& [param, pending] : {std::pair(5, -1), {0, 5}, {75, -1}, {-3, -1}, {22, -1}}) {
        motion.setChemicalLightEvent(param, pending);
        EXPECT_FALSE(motion.isPlaying()) << param << " " << pending;
    }
    motion.setChemicalLightEvent(0, 3);
    EXPECT_TRUE(clips->Find("0201")->isEnabled);
    EXPECT_FLOAT_EQ(clips->Find("0201")->speed, 1.065f / 2) << "a chart without tempo has 60 beats a minute";
    motion.pause();
    EXPECT_FALSE(motion.isPlaying());
    motion.resume();
    EXPECT_TRUE(clips->Find("0201")->isEnabled);
    // The player lives on this test's stack, so the static pointer must be cleared before it goes.
    MainLoop::player = nullptr;
}

TEST_F(Audience, PatternsFollowEachOther) {
    AnimWatcher& watcher = *audience->Watcher();
    // Fills the history first, so that the slowest pattern has past frames to read.
    Frames(40);
    // Delays are whole frames at 60 a second, spread so that pattern 4 has all of cyaDelay. With a
    // cyaDelay of 0.2 they would be 0, 3, 6, 9 and 12. The 0.001 keeps a product such as 2.9999
    // from being cut to 2.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(watcher.DelayOf(i), int(float(i) * 60 * audience->cyaDelay * 0.25f + 0.001f)) << i;
    const float before = watcher.getDelayedVerts(0)[0].y;
    template_->Find("L")->place.SetLocalPosition({0, 0.5f, 0});
    Frames(1);
    EXPECT_NEAR(watcher.getDelayedVerts(0)[0].y, before + 0.5f * audience->animMag, 1e-3f);
    // Pattern 0 follows the hand at once, while pattern 4 still shows the old place until its
    // delay has passed.
    EXPECT_NEAR(watcher.getDelayedVerts(4)[0].y, before, 1e-3f);
    Frames(watcher.DelayOf(4));
    EXPECT_NEAR(watcher.getDelayedVerts(4)[0].y, before + 0.5f * audience->animMag, 1e-3f);
}

TEST_F(Audience, TakesNoMemoryWhilePlaying) {
    audience->quiverOn = true;
    Frames(5);
    const size_t before = AllocationCount();
    // The earlier frames may still allocate their buffers. Here the step is called directly, so
    // that the rest of a frame doesn't count.
    for (int i = 0; i < 20; ++i) audience->OnLateStep();
    EXPECT_EQ(AllocationCount(), before);
}
