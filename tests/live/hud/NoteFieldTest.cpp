// The note field with the game's own content.
#include <set>

#include "engine/data/AssetStore.h"
#include "engine/data/Resources.h"
#include "live/core/LaneGeometry.h"
#include "live/core/NoteFieldParts.h"
#include "live/hud/SpritePool.h"
#include "live/hud/TargetPanel.h"
#include "tests/live/core/LiveRig.h"
#include "tests/support/Allocations.h"
#include "tests/support/Pictures.h"

using namespace Ovra::Live;

// Holds a note field made from the game's own scene of notes. The order of calls matters:
// MakeField sets the lanes, UseChart reads their count and loads the notes, and Create needs both
// the field and the notes.
struct NoteFieldTest : Pictured {
    void SetUp() override {
        Pictured::SetUp();
        AssetStore::SetBuiltIn(nullptr);
        screen = Clone(Resources::Get<SceneObject>("Trials/Notes/Notes").Get());
        Frames(1);
    }
    void TearDown() override {
        // The field was given layers and sprites of the scene, so it goes before the base class
        // clears up.
        field.reset();
        Pictured::TearDown();
    }
    // The window changes first, then Screen takes over its shape, and a frame lets the scene
    // follow. Targets are not fitted again by this; that takes Fit or a new Initialize.
    static void Resize(int width, int height) {
        Window::Resize(width, height);
        Screen::TakeShape();
        Frames(1);
    }
    void ShowTargets(const TargetPanel::Look& look) { targets.Initialize(*screen->Find("Target"), SpritePool(*screen->Find("Sprites")), look); }
    // The panel decides where the targets are, the lanes are led to these places, and the field
    // gets the finished lanes. A further call replaces the field, so pieces of the former one must
    // not be used afterwards.
    void MakeField(int laneCount, bool opaqueNotes = false) {
        ShowTargets({.lane = laneCount});
        targets.Animate(TargetPanel::AnimationType::FadeInImmediately);
        lanes.maxLane = laneCount;
        std::vector<LaneGeometry::LanePoints> points;
        // The order of the targets is the order of the lanes. Each lane begins at height 380 with
        // half the target's distance from the middle, so the lanes spread towards the player.
        for (Vector2 target : targets.GetTargetPosition()) points.push_back({{target.x / 2, 380, 1}, target});
        lanes.SetPosInfo(points, targets.ExpandW(), false);
        field = MakeNoteField({.noteLayer = *screen->Find("Notes"),
                               .effectLayer = *screen->Find("Effects"),
                               .sprites = *screen->Find("Sprites"),
                               .lanes = lanes,
                               .visualMode = VisualMode::Rich3D,
                               .opaqueNotes = opaqueNotes});
    }
    // Loads a chart, which gives the notes their times.
    void UseChart(std::vector<EventNoteData> list) {
        auto param = MakeAsset<LiveSceneParameterData>();
        param->rhythmGameData.lane = lanes.maxLane;
        // A failed ASSERT only leaves the function it stands in, which must return void; the
        // calling test goes on.
        ASSERT_TRUE(notes.SetNoteObj(MakeChart(std::move(list)), *param));
        notes.SetSpeedMultipleAndDelay(1, 0);
    }
    // A hold also needs the chart it belongs to, while other notes are made from their own data
    // alone.
    NotePiece* Create(const EventNoteData& note) {
        if (note.IsHold()) return field->CreateHold(note, notes, true);
        return field->CreateNote(note, true);
    }
    // The colour at a place that is measured from the middle of the screen.
    Color32 ShownAt(Vector2 place) { return Shown(640 + place.x, 360 + place.y); }

    SceneObject* screen = nullptr;
    TargetPanel targets;
    LaneGeometry lanes;
    std::unique_ptr<NoteField> field;
    NoteMgr notes;
};

constexpr int FirstOf4 = 9;

TEST_F(NoteFieldTest, HasRoomForAllThatAResumedLiveBrings) {
    MakeField(4);
    std::vector<EventNoteData> list;
    for (int i = 0; i < 3000; ++i) list.push_back(MakeNote(FirstOf4, 1 + i * 0.01, i % 4));
    // Each tenth of the 400 holds is a winding one with its own points, which makes 40; the others
    // are straight.
    for (int i = 0; i < 400; ++i)
        list.push_back(MakeNote(FirstOf4, 31 + i * 0.01, i % 4, i % 10 ? EventNoteData::HOLD : EventNoteData::VARIABLE_HOLD, 0.5, 0,
                                i % 10 ? std::vector<PolyPoint>() : std::vector<PolyPoint>{{0, 0}, {480, 2}}));
    UseChart(std::move(list));

    std::set<NotePiece*> pieces;
    std::vector<HoldPiece*> winding;
    // The list is fetched once and kept, so that the second round below does not count its memory.
    const std::vector<const EventNoteData*> all = notes.GetNoteAll();
    for (const EventNoteData* note : all) {
        NotePiece* piece = Create(*note);
        // No piece is destroyed yet, so a pointer that comes twice would mean that two notes share
        // one piece.
        EXPECT_TRUE(pieces.insert(piece).second);
        if (note->type == EventNoteData::VARIABLE_HOLD) winding.push_back(static_cast<HoldPiece*>(piece));
    }
    EXPECT_EQ(pieces.size(), 3400);
    field->Begin();
    for (HoldPiece* hold : winding) hold->UpdateFromGame(0.01);
    // The particles are asked for after all winding holds have been updated, so that 40 of them
    // are wanted at the same time.
    for (HoldPiece* hold : winding) EXPECT_TRUE(hold->EnableHoldParticle());  // each hold has its own FloatingTarget
    field->RequestDrawAll();

    // Destroyed pieces go back to the field's stock. Making the same 3400 notes again must be
    // served from it, without a single allocation.
    for (NotePiece* piece : pieces) piece->Destroy();
    const size_t before = AllocationCount();
    for (const EventNoteData* note : all) Create(*note);
    EXPECT_EQ(AllocationCount(), before);
}

TEST_F(NoteFieldTest, DrawsACrowdInFewStepsWithoutTakingMemory) {
    // Comes before MakeField, because the panel lays out its targets for the current screen.
    Resize(320, 180);
    MakeField(6);
    std::vector<EventNoteData> list;
    for (int i = 0; i < 300; ++i) {
        // The rest run through the types 0 to 4; only holds get a length, of half a second.
        const int type = i % 10 == 0 ? EventNoteData::HOLD : i % 5;
        list.push_back(MakeNote(25, 1 + i * 0.006, i % 6, type, type == EventNoteData::HOLD ? 0.5 : 0));
    }
    UseChart(std::move(list));
    std::vector<std::pair<const EventNoteData*, NotePiece*>> shown;
    for (const EventNoteData* note : notes.GetNoteAll()) shown.push_back({note, Create(*note)});

    int count = 0;
    const auto frame = [&] {
        // The time runs from 1.01 to 1.19, returns to 1 and repeats after 20 frames. So the 60
        // frames before the count are three whole rounds, and the 20 counted ones show nothing
        // new.
        const double time = 1 + ++count % 20 * 0.01;
        field->Begin();
        for (auto [note, piece] : shown) piece->UpdateFromGame(note->CourseAt(time));
        for (int i = 0; i < 6; ++i) field->ShowBound({float(i * 100 - 300), -222}, BoundCourse::Straight, {});
        field->ShowHit({0, -222}, HitEffectType::Hit);
        field->RequestDrawAll();
        Frames(1);
    };
    for (int i = 0; i < 60; ++i) frame();
    const size_t before = AllocationCount();
    for (int i = 0; i < 20; ++i) frame();
    EXPECT_EQ(AllocationCount(), before);
    // The number could not stay this small if each of the 300 notes brought a material of its own.
    EXPECT_LT(Graphics::counts.materials, 20);
}

// Notes at the moment 0 stand on their targets, so the colours there tell which heads are drawn.
TEST_F(NoteFieldTest, PutsHeadsOnTheirTargets) {
    MakeField(4);
    UseChart({MakeNote(FirstOf4, 1, 0), MakeNote(FirstOf4, 1, 3), MakeNote(FirstOf4, 2, 1)});
    std::vector<NotePiece*> heads;
    for (const EventNoteData* note : notes.GetNoteAll()) heads.push_back(Create(*note));
    TimingLinePiece* line = field->CreateTimingLine(*heads[0], *heads[1]);
    // This third note belongs to lane 1, where the check below must find no pink.
    field->CreateNote(*notes.GetLastNote(), false)->UpdateFromGame(0);  // a hidden note
    const auto draw = [&] {
        field->Begin();
        heads[0]->UpdateFromGame(0), heads[1]->UpdateFromGame(0);
        line->UpdateFromGame(1, notes.GetFirstNote()->leadTime);
        field->RequestDrawAll();
        Frames(2);
    };
    draw();
    const std::vector<Vector2>& places = targets.GetTargetPosition();
    const auto isPink = [](Color32 c) { return c.r > 200 && c.g < 130 && c.b > 90; };
    // The colour is read 32 to the right of each centre, where a head shows its pink.
    const Vector2 side{32, 0};
    EXPECT_TRUE(isPink(ShownAt(places[0] + side)));
    EXPECT_TRUE(isPink(ShownAt(places[3] + side)));
    EXPECT_FALSE(isPink(ShownAt(places[1] + side)));
    EXPECT_TRUE(line->IsActive());

    // The line joins both heads and must switch itself off at its next update once one is gone.
    // Since draw still updates the destroyed head, that piece has to remain valid and out of
    // sight.
    heads[1]->Destroy();
    draw();
    EXPECT_FALSE(line->IsActive());
    EXPECT_FALSE(isPink(ShownAt(places[3] + side)));
}

// Draws the same notes twice, mixed and opaque, and compares the pictures pixel by pixel.
TEST_F(NoteFieldTest, OpaqueHeadsLookAsMixedOnes) {
    const auto draw = [&](bool isOpaque) {
        MakeField(6, isOpaque);
        std::vector<EventNoteData> list;
        for (int type = 0; type < 5; ++type) list.push_back(MakeNote(25, 1 + type * 0.2, type, type));
        // It shares lane 0 with the note at 1 and comes a tenth of a second later, so the two
        // heads overlap and their order in depth matters.
        list.push_back(MakeNote(25, 1.1, 0));  // half behind another one
        UseChart(std::move(list));
        field->Begin();
        for (const EventNoteData* note : notes.GetNoteAll()) Create(*note)->UpdateFromGame(note->CourseAt(1));
        field->RequestDrawAll();
        Frames(2);
        return Window::ReadPicture();
    };
    const std::vector<Color32> mixed = draw(false);
    // Kept here because the next drawing changes the count.
    const uint32_t steps = Graphics::counts.draws;
    const std::vector<Color32> opaque = draw(true);
    EXPECT_GT(Graphics::counts.draws, steps) << "insides apart from the rest";
    int most = 0;
    for (size_t i = 0; i < mixed.size(); ++i)
        most = std::max({most, std::abs(mixed[i].r - opaque[i].r), std::abs(mixed[i].g - opaque[i].g), std::abs(mixed[i].b - opaque[i].b)});
    // The greatest difference in one channel of one pixel may be 8 of 255 steps; a head drawn in
    // the wrong order would differ by far more.
    EXPECT_LE(most, 8);
}

TEST_F(NoteFieldTest, ShowsTheRestWhereAPictureIsMissing) {
    // The pool is temporary, but the replacement stays in the scene's objects. It has to happen
    // before the field is made from them.
    SpritePool(*screen->Find("Sprites")).ReplaceSprite("NoteHold", nullptr);
    MakeField(4);
    UseChart({MakeNote(FirstOf4, 1, 0, EventNoteData::HOLD, 0.5)});
    NotePiece* hold = Create(*notes.GetFirstNote());
    field->Begin();
    hold->UpdateFromGame(0);
    field->RequestDrawAll();
    Frames(2);
    const Color32 shown = ShownAt(targets.GetTargetPosition()[0] + Vector2(32, 0));
    EXPECT_TRUE(shown.r > 200 && shown.g < 130) << "its head";
}

TEST_F(NoteFieldTest, TargetsFollowTheScreenAndTheLive) {
    Resize(1600, 720);
    ShowTargets({.lane = 6, .expandTarget6 = true});
    const float narrow = targets.GetTargetPosition()[5].x;
    // On a screen 1600 wide, 90 percent are 1440, and 1440 / 1152 is 1.25. At 1280 the same sum
    // gives exactly 1, as checked below.
    EXPECT_FLOAT_EQ(targets.ExpandW(), Screen::Width() * 0.9f / 1152);
    Frames(1);
    const SceneObject* last = screen->Find("Target/Target6/Lanes/Target5");
    // GetTargetPosition gives places without the widening, measured from the middle. The object on
    // the screen has it, and its position counts from the edge.
    EXPECT_NEAR(last->place.Position().x - Screen::Width() / 2, narrow * targets.ExpandW(), 0.5f);
    Resize(1280, 720);
    targets.Fit();
    EXPECT_FLOAT_EQ(targets.ExpandW(), 1);

    const auto isSparkling = [&] { return screen->Find("Target/Target6/Lanes/Target2/Image/HoldEffectA")->IsActive(); };
    targets.EnableHoldParticle(2, true);
    EXPECT_TRUE(isSparkling());
    // The sparkle lasts only while it is asked for again and again; eight updates without a new
    // call put it out.
    for (int i = 0; i < 8; ++i) Frames(1), targets.Update();  // nobody holds it any more
    EXPECT_FALSE(isSparkling());

    using enum TargetPanel::AnimationType;
    using Status = TargetPanel::Status;
    for (auto [type, status] : {std::pair{FadeIn, Status::Normal}, {SpecialAppealPrepare, Status::SpecialAppeal}, {SpecialAppealHit, Status::Hide}}) {
        targets.Animate(type);
        EXPECT_EQ(targets.GetStatus(), status);
    }
    // A single lane is still laid out with two positions, and its targets stay hidden even after
    // FadeIn.
    ShowTargets({.lane = 1});
    EXPECT_EQ(targets.GetTargetPosition().size(), 2);
    targets.Animate(FadeIn);
    EXPECT_EQ(targets.GetStatus(), Status::Hide);
}
