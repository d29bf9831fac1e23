/*
 * Drives the face and eye controllers frame by frame and reads the results from the mesh's blend
 * weights or the eye angles. FaceTest fills a table with weights that tell which expression is
 * showing and how far a blend has come, then hands it to the controller. Setters mostly start a
 * blend that Action carries on in later frames, while the "Direct" ones are expected to show at
 * once. The remaining tests cover the table's text form and the limits of the eyes.
 */
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "tests/chara/model/Figures.h"
#include "tests/support/Recorder.h"

namespace Ovra {
namespace {

// A face whose expression n has these blend weights: mouth 10 n + 1 if open and 2 if closed, eyes 5 n if open and 100 if closed.
struct FaceTest : World0 {
    void SetUp() override {
        World0::SetUp();
        // The same seed in each test makes whatever draws from this generator repeat itself.
        Random::Seed(1);
        SceneObject* idol = SceneObject::Create("Idol");
        face = Figures::AddMesh(*idol, "obj_head_GP/face", {});
        face->blendWeights.assign(32, -1);
        info.facialID = "001mir";
        control = std::make_unique<FaceCtrl>("Idol", info);
        // The first row stays blank, so a controller that took the first record instead of the one
        // with its id would fail.
        table.resize(2);
        table[1].cid = "001mir";
        for (int n = 0; n < FaceBlendParam::Expressions; ++n) {
            MeshBlendParam& one = table[1].expressions[n];
            one.param32open[0] = 10 * n + 1, one.param32close[0] = 2;
            one.param32open[14] = 5 * n, one.param32close[14] = 100;
        }
        control->Init(table);
    }
    // Rounding gives whole frames: 0.05 s is 3 and 0.1 s is 6, without a frame lost to float
    // error. Time is sampled before Action, which therefore works with the current frame's step.
    void Pass(float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            FrameTime::Sample(false);
            control->Action();
            Clock::WaitForFrame(60);
        }
    }
    float Mouth() const { return face->BlendWeight(0); }
    float Eyes() const { return face->BlendWeight(14); }

    Ref<SkinnedShape> face;
    Live::DanceIdolInfo info;
    std::vector<FaceBlendParam> table;
    std::unique_ptr<FaceCtrl> control;
};

TEST_F(FaceTest, ExpressionsBlend) {
    control->SetLipOpen(true);
    control->SetFaceDirectNow(2);
    // Expression 2 gives 10 * 2 + 1 for the open mouth and 5 * 2 for the eyes, without any frame
    // in between.
    EXPECT_FLOAT_EQ(Mouth(), 21);
    EXPECT_FLOAT_EQ(Eyes(), 10);
    Pass(0.05f);
    control->SetFace(4);
    // Four frames into the blend from 21 to 41 the mouth must be well on its way but not there
    // yet.
    Pass(4 / 60.0f);
    EXPECT_GT(Mouth(), 25);
    EXPECT_LT(Mouth(), 37);
    EXPECT_GT(Eyes(), 11);
    // Setting another expression completes the running blend at once. Setting the same one again changes nothing.
    control->SetFace(6);
    control->SetFace(6);
    Pass(1 / 60.0f);
    // 41 is the full value of expression 4: the interrupted blend was completed, and the one to 61
    // has only begun.
    EXPECT_FLOAT_EQ(Mouth(), 41);
    Pass(0.2f);
    EXPECT_FLOAT_EQ(Mouth(), 61);
    EXPECT_FLOAT_EQ(Eyes(), 30);

    control->SetEyeClose(true);
    Pass(0.05f);
    // 65 is the middle between open at 30 and closed at 100.
    EXPECT_NEAR(Eyes(), 65, 12);
    Pass(0.1f);
    EXPECT_FLOAT_EQ(Eyes(), 100);
    control->SetLipOpen(false);
    Pass(1 / 60.0f);
    EXPECT_FLOAT_EQ(Mouth(), 2);
    control->SetEyeCloseDirect(false);
    EXPECT_FLOAT_EQ(Eyes(), 30);
    // Frames after the direct change must not bring back the earlier closing.
    Pass(0.05f);
    EXPECT_FLOAT_EQ(Eyes(), 30);
}

TEST_F(FaceTest, BlinksAndTalks) {
    control->SetFaceDirectNow(1);
    control->eyesBlink = true;
    // The far negative `last` makes the first closed frame count as a new blink.
    int blinks = 0, closed = 0, last = -1000;
    for (int frame = 0; frame < 60 * 30; ++frame) {
        Pass(1 / 60.0f);
        if (Eyes() < 90) continue;
        ++closed;
        // Closed frames of one blink lie close together; a gap of more than half a second starts
        // the next one.
        if (frame - last > 30) ++blinks;
        last = frame;
    }
    EXPECT_GE(blinks, 6);
    EXPECT_LE(blinks, 7);
    EXPECT_LE(closed, 5 * blinks);

    while (Eyes() < 50) Pass(1 / 60.0f);
    // The loop above stops in the middle of a blink, so switching off has to open the eyes within
    // one frame, to 5 * 1.
    control->eyesBlink = false;  // she keeps her eyes open from now on
    Pass(1 / 60.0f);
    EXPECT_FLOAT_EQ(Eyes(), 5);

    control->SetTalking(true);
    int changes = 0;
    float before = Mouth();
    for (int frame = 0; frame < 60 * 7; ++frame) {
        Pass(1 / 60.0f);
        EXPECT_LE(Mouth(), 11);
        // A change is a crossing of 2.01, just above the closed value 2. In 7 s there are 20
        // cycles of 0.35 s with two crossings each, thus about 40.
        changes += (before > 2.01f) != (Mouth() > 2.01f);
        before = Mouth();
    }
    EXPECT_NEAR(changes, 40, 3);  // the mouth opens and closes once in 0.35 s
    control->SetTalking(false);
    control->SetLipOpen(false);
    Pass(1 / 60.0f);
    EXPECT_FLOAT_EQ(Mouth(), 2);
}

TEST_F(FaceTest, SungSoundsAndOuterValue) {
    EXPECT_EQ(FaceCtrl::lipChar[50], "ン");
    // 7 and 12 share code 2, but the codes aren't simply the remainder by five: 50 gives 5, and 54
    // gives -1.
    for (const auto& [kana, code] : {std::pair(50, 5), {54, -1}, {57, 8}, {12, 2}, {7, 2}, {0, 0}}) EXPECT_EQ(FaceCtrl::ConvLip(kana), code) << kana;
    control->SetLip(1);  // "i" is the second mouth shape
    Pass(0.1f);
    // After 0.1 s the shape is about half way to 77. The sung shape replaces the usual mouth,
    // whose weight ends at 0.
    EXPECT_NEAR(face->BlendWeight(1), 77 / 2.0f, 8);
    Pass(0.15f);
    EXPECT_FLOAT_EQ(face->BlendWeight(1), 77);
    EXPECT_FLOAT_EQ(Mouth(), 0);
    control->SetSinging(false);
    control->SetLip(0);
    Pass(0.3f);
    EXPECT_FLOAT_EQ(face->BlendWeight(1), 0);
    // With singing off, the mouth returns to the closed value of the expression.
    EXPECT_FLOAT_EQ(Mouth(), 2);

    control->SetTestLipEnable(true);
    control->SetTestLip(0.5f);
    control->SetFaceDirectNow(1);
    Pass(1 / 60.0f);
    // The outer value mixes closed and open: 2 + 0.5 * (11 - 2) = 6.5.
    EXPECT_FLOAT_EQ(Mouth(), 6.5f);
}

// This second controller works on the same mesh but finds no record for its id. Each call must
// then leave the weights alone and not fail.
TEST_F(FaceTest, WithoutARecordTheFaceStaysStill) {
    const float before = Eyes();
    info.facialID = "999zzz";
    FaceCtrl other("Idol", info);
    other.Init(table);
    other.SetFace(3);
    other.SetFaceDirectNow(4);
    other.SetLipOpenDirect(true);
    other.SetEyeCloseDirect(true);
    other.SetTalking(true);
    other.Action();
    other.Init2();
    EXPECT_FLOAT_EQ(Eyes(), before);
}

TEST(FaceBlendTest, TheTableAsText) {
    // Numbers may also be written as strings, and "index" counts from 1, so "2" fills
    // expressions[1]. The number of open values decides how many are read: the third closed value,
    // 5, is dropped.
    const auto table =
        FaceBlendParam::BlendParamLoad(R"([{"id": 1, "face": [{"index": "2", "open": [1, "2.5"], "close": [3, 4, 5]}]}, {"id": "x", "face": []}])");
    ASSERT_EQ(table.size(), 2u);
    EXPECT_EQ(table[0].cid, "1");
    EXPECT_FLOAT_EQ(table[0].expressions[1].param32open[1], 2.5f);
    EXPECT_FLOAT_EQ(table[0].expressions[1].param32close[2], 0);
    EXPECT_EQ(table[1].cid, "");
    // Refused are index 29, fewer closed than open values, a word in place of a weight, and text
    // that is no table.
    for (const char* wrong : {R"([{"id": 1, "face": [{"index": 29, "open": [1], "close": [1]}]}])",
                              R"([{"id": 1, "face": [{"index": 1, "open": [1, 2], "close": [1]}]}])",
                              R"([{"id": 1, "face": [{"index": 1, "open": ["x"], "close": [1]}]}])", "no table"})
        EXPECT_ANY_THROW(FaceBlendParam::BlendParamLoad(wrong)) << wrong;
}

struct EyesTest : World0 {};

TEST_F(EyesTest, LookWithinTheirReach) {
    Figures::Figure figure("Idol");
    figure.info->EyeTracking = true;
    figure.Join();
    EyeTracking& eyes = *figure.joint->EyeTarget;
    const auto right = Material::Make("none"), left = Material::Make("none");
    eyes.SetMaterials(right.Get(), left.Get());

    eyes.SetTarget(EyeTracking::eyedirtype::FaceRel, 0, 0);
    eyes.OnStep();
    EXPECT_NEAR(eyes.eye_rx, 0, 1e-3f);
    EXPECT_NEAR(eyes.eye_ry, 0, 1e-3f);
    // The target lies as far off centre as frontDepth in both directions, which is beyond the
    // reach, so the angles stop at 30 and 10.
    eyes.SetTarget(EyeTracking::eyedirtype::FaceRel, -EyeTracking::frontDepth, EyeTracking::frontDepth);
    eyes.OnStep();
    EXPECT_FLOAT_EQ(eyes.eye_rx, 30);
    EXPECT_FLOAT_EQ(eyes.eye_ry, 10);
    eyes.SetTarget(EyeTracking::eyedirtype::Front, 5, 5);
    // For Front, y holds the depth and not one of the given fives, and it is set without a step.
    EXPECT_FLOAT_EQ(eyes.GetOffset().y, EyeTracking::frontDepth);
}

}  // namespace
}  // namespace Ovra
