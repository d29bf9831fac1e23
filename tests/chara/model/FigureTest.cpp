/*
 * Tests what happens to a figure once head and body are joined: its paths and bone tables, poses
 * and motions, helper bones that follow others, and a face that turns to a target. A typical test
 * builds a `Figure`, calls `Join`, sets local rotations on bones found by name, runs the code
 * under test and compares with `Same`. `Join` has to come first, because it changes the paths and
 * hands the head's bones to the body. Poses, helpers and `TurnFace` then share that one hierarchy,
 * so what one writes is what another reads.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "chara/model/CalcBone.h"
#include "chara/model/CharacterMotion.h"
#include "chara/model/IK/TurnFace.h"
#include "chara/model/IK/ipDirectionVector.h"
#include "chara/model/SwayBone.h"
#include "engine/core/Maths.h"
#include "tests/chara/model/Figures.h"
#include "tests/support/Recorder.h"

using namespace Ovra;
using Ovra::Figures::Figure;

namespace {

// Compares two rotations. The quaternions q and -q are the same rotation.
testing::AssertionResult Same(const Quaternion& a, const Quaternion& b) {
    // The angle between the rotations is compared, not the components, so the leeway of 0.05
    // degrees means the same about every axis.
    const float degrees = Maths::Angle(a, b);
    if (degrees < 0.05f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << degrees << " degrees apart";
}
testing::AssertionResult Same(Vector3 a, Vector3 b) {
    if (Maths::Distance(a, b) < 1e-4f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << a.x << " " << a.y << " " << a.z << " isn't " << b.x << " " << b.y << " " << b.z;
}
const Vector3 X{1, 0, 0}, Y{0, 1, 0}, Z{0, 0, 1};

// ---- joining ----

using JoiningTest = World0;

TEST_F(JoiningTest, OneSkeletonMovesHeadAndBody) {
    Figure figure("Idol0");
    SceneObject& body = *figure.joint->body;
    // The body has hair bones of its own, which the head replaces.
    SceneObject* old = Figures::Need(body, "MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA/KAMI1/KAMI2");
    // These references turn false when their object is destroyed, so they can still be asked after
    // joining. `hair` is taken from the head, to show that this very object moves over and isn't
    // rebuilt.
    const Ref<SceneObject> oldHair(old), head(figure.joint->head);
    const Ref<SceneObject> hair(figure.joint->head->FindBelow("KAMI2"));
    ASSERT_TRUE(figure.Join().isJoined);

    EXPECT_FALSE(oldHair);
    EXPECT_FALSE(head);
    EXPECT_EQ(CharacterSkeleton::GetFullPath(hair, &body), "MODEL_00/BODY_SCALE/BASE/MUNE1/MUNE2/KUBI/ATAMA/KAMI1/KAMI2");
    // The body's own KAMI2 was made at zero and the head's at 0.05, so the position also tells
    // whose bone has stayed.
    EXPECT_TRUE(Same(hair->place.LocalPosition(), {0, 0.05f, 0}));
    const auto face = body.Find("obj_head_GP/face")->Get<SkinnedShape>();
    // The order must stay as `MakeHead` gave it, since a skinned mesh refers to its bones by
    // index. Only the objects change: ATAMA and KUBI are now those of the body.
    const std::vector<Ref<SceneObject>> bones{figure["ATAMA"], figure["KUBI"], figure["KAMI1"], hair};
    EXPECT_EQ(face->bones, bones);
    EXPECT_EQ(face->rootBone, figure["KUBI"]);
    EXPECT_EQ(body.Find("obj_head_GP/hair/fringe")->Get<SkinnedShape>()->bones, std::vector<Ref<SceneObject>>{hair});
    EXPECT_EQ(figure.joint->getHeadMeshByName("fringe")->bones, std::vector<std::string>{"KAMI2"});
    // `MakeBody` gives its mesh the bones MUNE2, KUBI and ATAMA, so ATAMA has index 2.
    EXPECT_EQ(figure.joint->bodymeshes[0].ATAMA_index, 2);

    EXPECT_EQ(figure.joint->RFinger, figure["HITO1_R"]);
    EXPECT_EQ(figure.joint->Eye->Parent(), figure["ATAMA"]);
    EXPECT_EQ(figure.joint->BodyScale->place.LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(figure.info->model, figure.joint);
    // One helper for each of the 29 rows of the assist table, which `MakeBody` has turned into
    // bones.
    EXPECT_EQ(figure.joint->calcBone->Count(), 29u);
    for (const auto& bone : CharacterSkeleton::GetAnimatedBones()) EXPECT_TRUE(body.Find(bone.bone)) << bone.bone;
}

TEST_F(JoiningTest, HandsMayHaveANodeForTheirSize) {
    Figure figure("Idol0");
    SceneObject* hand = figure["TE_R"];
    // Puts a node between the hand and one of its fingers. The finger has to be found although its
    // path is now one level longer.
    figure["HITO3_R"]->SetParent(SceneObject::Create("HAND_R_SCALE__group", hand));
    ASSERT_TRUE(figure.Join().isJoined);
    EXPECT_EQ(figure.joint->RFinger, figure["HITO1_R"]);
}

TEST_F(JoiningTest, WhatAModelLacksEndsIt) {
    Figure noMeshes("Idol0"), noHead("Idol1");
    // Must happen before `Join`, which reports the missing group by returning false. The second
    // figure has its meshes but no ATAMA in its head, so each failure has a single cause.
    DestroyNow(noMeshes["obj_body_GP"]);
    EXPECT_FALSE(noMeshes.Join().isJoined);
    DestroyNow(noHead.joint->head->FindBelow("ATAMA"));
    EXPECT_FALSE(noHead.Join().isJoined);
}

TEST_F(JoiningTest, APlacedFigureKeepsItsTurnAboutTheUpAxis) {
    Figure figure("Idol0");
    figure.Join();
    figure.joint->body->place.SetLocalEuler({30, 10, 20});
    // The fourth number is the turn in degrees. It replaces the old rotation: the tilts of 30 and
    // 20 go, and the old 10 about the up axis isn't added to the 90.
    BoneLib::JointBodyHead::MovePosition(*figure.joint, {1, 2, 3, 90});
    EXPECT_TRUE(Same(figure.joint->body->place.LocalRotation(), Maths::Euler(0, 90, 0)));
    EXPECT_EQ(figure.joint->body->place.Position(), Vector3(1, 2, 3));
}

// ---- skeleton ----

using SkeletonTest = World0;

TEST_F(SkeletonTest, TheTablesNameEveryBoneOnce) {
    const std::string chest = "MODEL_00/BODY_SCALE/BASE/MUNE1/MUNE2/", hips = "MODEL_00/BODY_SCALE/BASE/KOSHI/";
    const auto animated = CharacterSkeleton::GetAnimatedBones();
    const auto assist = CharacterSkeleton::GetAssistBones();
    const auto deletable = CharacterSkeleton::GetDeletableBones();
    // The sizes are asserted, not just expected, because the rows below are read by index.
    ASSERT_EQ(animated.size(), 57u);
    ASSERT_EQ(assist.size(), 29u);
    ASSERT_EQ(deletable.size(), 20u);
    // A set drops duplicates, so it reaches 57 + 29 + 20 = 106 only if no path occurs twice, be it
    // within a table or across two.
    std::set<std::string> all(deletable.begin(), deletable.end());
    for (const auto& bone : animated) all.insert(bone.bone);
    for (const auto& bone : assist) all.insert(bone.bone);
    EXPECT_EQ(all.size(), 57u + 29 + 20);

    // Rows count from 1 here and in `assistRows`, hence the `row - 1` below. The `deletable`
    // checks use plain indices from 0.
    const std::pair<size_t, std::string> animatedRows[] = {
        {3, "MODEL_00/BODY_SCALE/BASE"},
        {12, chest + "SAKOTSU_L/KATA_L/UDE_L/TE_L/OYA3_L/OYA2_L/OYA1_L"},
        {23, chest + "SAKOTSU_L/KATA_L/UDE_L/TE_L/KUKO_L/KO3_L"},
        {26, chest + "SAKOTSU_R"},
        {47, chest + "KUBI/ATAMA"},
        {56, hips + "MOMO_R/HIZA_R/ASHI_R/TSUMASAKI_R"},
        {57, "POSITION/SCALE_POINT"},
    };
    for (const auto& [row, path] : animatedRows) EXPECT_EQ(animated[row - 1].bone, path);
    // Index 2 is BASE, which both moves and turns. Index 3 has no position of its own, and index
    // 56, SCALE_POINT, has no angle.
    EXPECT_TRUE(animated[2].has_position && animated[2].has_angle && !animated[3].has_position && !animated[56].has_angle);
    const std::pair<size_t, std::string> assistRows[] = {
        {1, hips + "HIPCREASE_L__slerp_MOMO_L__i70_x0"},
        {8, chest + "SAKOTSU_L/WAKI_L__slerp_KATA_L__i30_x0"},
        {9, chest + "SAKOTSU_R/KATA_R/HIJI_R__rot_UDE_R__z50"},
        {19, chest + "KUBI/KUBI_RT__twist_x0"},
        {27, chest + "SAKOTSU_L/KATA_L/UDE_L/UDE_MD_L__rot_TE_L__x50"},
    };
    for (const auto& [row, path] : assistRows) EXPECT_EQ(assist[row - 1].bone, path);
    EXPECT_EQ(deletable[4], chest + "MUNE_L__const_KATA_L__rot_SAKOTSU_L__x0/joint2__null");
    EXPECT_EQ(deletable[11], chest + "SAKOTSU_L/KATA_L/UDE_L/TEKUBI_L__rot_TE_L__x100/wrist_L_GP/wrist_L0/wrist_L1");
    EXPECT_EQ(deletable[19], chest + "SAKOTSU_RT_R__const_KATA_R__rot_SAKOTSU_R__x0/joint6__null");
}

TEST_F(SkeletonTest, PosesLeaveWhatSways) {
    Figure figure("Idol0");
    figure.Join();
    // Must be there before the pose is applied: this component is what makes `ApplyPose` pass over
    // KAMI1.
    figure["KAMI1"]->Add<BoneLib::SwayBone>();
    // Taken before the first turn, so it holds the resting rotations.
    const CharacterSkeleton::Pose pose = CharacterSkeleton::CreatePose(*figure.joint->body);
    const Quaternion turned = Maths::Euler(0, 0, 40);
    const auto turn = [&] {
        for (const char* name : {"KUBI", "KAMI1", "KAMI2"}) figure[name]->place.SetLocalRotation(turned);
    };
    turn();
    CharacterSkeleton::ApplyPose(pose, false);
    EXPECT_TRUE(Same(figure["KUBI"]->place.LocalRotation(), {}));
    EXPECT_TRUE(Same(figure["KAMI1"]->place.LocalRotation(), turned));
    EXPECT_TRUE(Same(figure["KAMI2"]->place.LocalRotation(), turned));  // ApplyPose(..., false) also leaves out the direct children of swaying bones
    // KUBI went back to rest above, so the bones are turned again before `other` captures them.
    turn();
    // Clones cover the same bones as `pose`, which lets `Lerp` pair them. `pose` itself stays at
    // rest: halfway from 0 to 40 degrees is the 20 expected below, now for hair as well because of
    // `true`.
    CharacterSkeleton::Pose other = pose.CreateClone(), half = pose.CreateClone();
    CharacterSkeleton::CapturePose(other);
    half.Lerp(pose, other, 0.5f);
    CharacterSkeleton::ApplyPose(half, true);
    EXPECT_TRUE(Same(figure["KAMI2"]->place.LocalRotation(), Maths::Euler(0, 0, 20)));
}

TEST_F(SkeletonTest, UnusedEndsGo) {
    Figure figure("Idol0");
    figure.Join();
    // `MakeBody` leaves out the deletable bones, so the test adds one.
    const Ref<SceneObject> end(Figures::Need(*figure["TSUMASAKI_L"], "tsumasaki_l__null"));
    CharacterSkeleton::DeleteUnusedBones(*figure.joint->body);  // the argument can be MODEL_00 or, as here, its parent
    EXPECT_FALSE(end);
    EXPECT_TRUE(figure["TSUMASAKI_L"]);
    // Made only after the first call, so that it must be the second call that removes it.
    const Ref<SceneObject> other(Figures::Need(*figure["TSUMASAKI_R"], "tsumasaki_r__null"));
    CharacterSkeleton::DeleteUnusedBones(*figure.joint->Model00);
    EXPECT_FALSE(other);
}

// ---- helper bones ----

TEST(HelperBoneTest, NamesTellWhatToDo) {
    using Calc = BoneLib::CalcBone;
    using enum Calc::ALGO_TYPE;
    // A `t` of -1 means that the name sets none. In A__slerp_KATA_L__x50_y20 the first number
    // becomes `t` = 0.5 and the second `tx` = 0.2; with `i50` alone, `tx` is 0.
    struct Case {
        const char* name;
        Calc::ALGO_TYPE type;
        const char* refer;
        float t, tx;
    };
    // The word `rot` stands for two algorithms: with `x` it reads as ROT and fills `tx`, with `z`
    // it reads as SLERP and fills `t`, leaving `tx` at 1.
    for (const Case& c :
         {Case{"MOMO_MD_L__twist_x50", TWIST, "", -1, 0.5f}, Case{"HIJI_L__rot_UDE_L__z30", SLERP, "UDE_L", 0.3f, 1},
          Case{"TEKUBI_L__rot_TE_L__x100", ROT, "TE_L", -1, 1}, Case{"A__slerp_KATA_L__x50_y20", SLERP, "KATA_L", 0.5f, 0.2f},
          Case{"A__slerp_KATA_L__i50", SLERP, "KATA_L", 0.5f, 0}, Case{"MUNE_L__const_KATA_L__rot_SAKOTSU_L__x0", CONST, "KATA_L", -1, 0}}) {
        Calc::Rule rule;
        ASSERT_EQ(Calc::Read(c.name, rule), Calc::Reading::Good) << c.name;
        EXPECT_EQ(rule.type, c.type) << c.name;
        EXPECT_EQ(rule.refer, c.refer);
        EXPECT_EQ(rule.t, c.t) << c.name;
        EXPECT_EQ(rule.tx, c.tx) << c.name;
    }
    Calc::Rule rule;
    // A double underscore alone doesn't make a helper: `group` and `null` are no algorithms, so
    // such bones are simply not helpers. The names in the next loop do have an algorithm, but lack
    // a usable number, and count as faulty.
    for (const char* name : {"KUBI", "HAND_R_SCALE__group", "tsumasaki_l__null"}) EXPECT_EQ(Calc::Read(name, rule), Calc::Reading::None) << name;
    for (const char* name : {"A__twist_x", "A__twist_xmuch", "A__slerp_KATA_L", "A__rot_B__z"})
        EXPECT_EQ(Calc::Read(name, rule), Calc::Reading::Faulty) << name;
}

TEST_F(SkeletonTest, HelpersFollowTheirBones) {
    Figure figure("Idol0");
    figure.Join();
    const auto rotation = [&](const char* name) { return figure[name]->place.LocalRotation(); };
    // In `bend * twist` the twist comes first, about the bone's own x axis, so a helper can split
    // the two apart again.
    const Quaternion twist = Maths::AngleAxis(90, X), bend = Maths::AngleAxis(60, Z);

    figure["MOMO_L"]->place.SetLocalRotation(bend * twist);
    figure["TE_L"]->place.SetLocalRotation(bend * twist);
    figure["HIZA_L"]->place.SetLocalRotation(bend);
    figure["KATA_L"]->place.SetLocalRotation(Maths::AngleAxis(30, Y));
    // Helpers read the rotations as they are at this moment, so the bones must be set before it.
    figure.joint->calcBone->ExplictUpdate();

    EXPECT_TRUE(Same(rotation("MOMO_MD_L__twist_x50"), Maths::AngleAxis(-45, X)));  // takes back half of the twist
    // `x0` keeps nothing of the twist: the helper turns back (1 - 0) * 90 degrees. With `x50`
    // above it is (1 - 0.5) * 90 = 45.
    EXPECT_TRUE(Same(rotation("MOMO_RT_L__twist_x0"), Maths::AngleAxis(-90, X)));
    // Follows TE_L from outside it, so the sign is positive: half of the 90 degrees of twist, and
    // nothing of the bend.
    EXPECT_TRUE(Same(rotation("UDE_MD_L__rot_TE_L__x50"), Maths::AngleAxis(45, X)));
    EXPECT_TRUE(Same(rotation("HIZAKOZO_L__rot_HIZA_L__z50"), Maths::AngleAxis(30, Z)));
    // `x0` first takes the twist out of MOMO_L's rotation, then `i50` goes half of the way to the
    // remaining bend of 60 degrees.
    EXPECT_TRUE(Same(rotation("SHIRI_L__slerp_MOMO_L__i50_x0"), Maths::AngleAxis(30, Z)));
    const Placement& chest = figure["MUNE_L__const_KATA_L__rot_SAKOTSU_L__x0"]->place;
    // A `const` helper aims: its -x axis points at KATA_L, wherever that is.
    EXPECT_TRUE(Same(-chest.Right(), Maths::Normalize(figure["KATA_L"]->place.Position() - chest.Position())));

    CharacterSkeleton::SetAssistBoneEnable(*figure.joint->body, false);
    // Switched off, the helper returns to rest instead of keeping its last rotation. From here on
    // the frame does the update, with no explicit call.
    Frames(1);
    EXPECT_TRUE(Same(rotation("MOMO_RT_L__twist_x0"), {}));
    CharacterSkeleton::SetAssistBoneEnable(*figure.joint->body, true);
    Frames(1);
    EXPECT_TRUE(Same(rotation("MOMO_RT_L__twist_x0"), Maths::AngleAxis(-90, X)));
}

// ---- recorded motions ----

TEST_F(SkeletonTest, AMotionSurvivesAsText) {
    Figure figure("Idol0"), other("Idol1");
    figure.Join();
    other.Join();
    CharacterMotion motion;
    // With `true` the motion takes in the helper bones too: 57 animated + 29 assist = 86.
    ASSERT_TRUE(motion.Create(*figure.joint->body, true));
    ASSERT_EQ(motion.skeleton.bones.size(), 86u);
    const Quaternion turned = Maths::Euler(80, 200, 30);
    figure["UDE_L"]->place.SetLocalRotation(turned);
    // This and the rotation of SCALE_POINT below are changes that the motion must not carry over.
    figure["UDE_L"]->place.SetLocalPosition({9, 9, 9});
    figure["BASE"]->place.SetLocalPosition({1, 2, 3});
    figure["SCALE_POINT"]->place.SetLocalRotation(turned);
    motion.Capture();

    CharacterMotion read;
    read.name = "mine";
    // The text is read for another figure, so bones are matched by their paths below the given
    // root. The name isn't taken from the text.
    ASSERT_TRUE(read.DeSerializeMotion(motion.Serialize(), *other.joint->body));
    EXPECT_EQ(read.name, "mine");
    read.Apply(0);
    EXPECT_TRUE(Same(other["UDE_L"]->place.LocalRotation(), turned));
    EXPECT_TRUE(Same(other["UDE_L"]->place.LocalPosition(), {0.1f, 0, 0}));  // motions only rotate this bone
    EXPECT_TRUE(Same(other["BASE"]->place.LocalPosition(), {1, 2, 3}));
    EXPECT_TRUE(Same(other["SCALE_POINT"]->place.LocalRotation(), {}));  // motions only move this bone

    EXPECT_FALSE(read.DeSerializeMotion("{}", *other.joint->body));
    // Below KOSHI the recorded paths lead nowhere, so reading fails as it does for the empty
    // object.
    EXPECT_FALSE(read.DeSerializeMotion(motion.Serialize(), *other["KOSHI"]));
    EXPECT_EQ(read.poses.size(), 1u);  // the failed reads haven't changed it
}

TEST_F(SkeletonTest, AFigureCanCopyAnother) {
    Figure figure("Idol0"), other("Idol1");
    figure.Join();
    other.Join();
    CharacterMotion from, to;
    // Only `to` includes the helpers. A bone that just one side has is left alone, which is why
    // MOMO_RT_L stays at rest below.
    ASSERT_TRUE(from.Create(*figure.joint->body, false) && to.Create(*other.joint->body, true));
    const Quaternion turned = Maths::Euler(10, 20, 30);
    figure["MOMO_L"]->place.SetLocalRotation(turned);
    figure["MOMO_RT_L__twist_x0"]->place.SetLocalRotation(turned);
    // Reads the rotations set after `Create` and poses the other figure at once, with no `Capture`
    // or `Apply` between.
    from.CloneTo(to);
    EXPECT_TRUE(Same(other["MOMO_L"]->place.LocalRotation(), turned));
    EXPECT_TRUE(Same(other["MOMO_RT_L__twist_x0"]->place.LocalRotation(), {}));
}

// ---- faces that turn ----

struct TurnFaceTest : World0 {
    // The order matters: the head has to be joined before its bone is found and turned, and is at
    // rest before `TurnFace` is made.
    void SetUp() override {
        World0::SetUp();
        figure.emplace("Idol0");
        figure->Join();
        // As in real models, the head's -x axis points ahead.
        figure->joint->Atama->place.SetLocalRotation(rest);
        face.emplace(figure->joint->body);
        target = SceneObject::Create("Target");
    }
    // Looks at a point. `way` leads to it from the neck, in the axes of the resting head.
    void Look(Vector3 way) {
        target->place.SetPosition(figure->joint->Kubi->place.Position() + rest * way);
        face->Execute(0);
    }
    const Quaternion rest = Maths::Euler(0, 90, 0);
    std::optional<Figure> figure;
    // Declared after `figure`, so it is destroyed before the figure whose bones it works on.
    std::optional<CharaInternal::IK::TurnFace> face;
    SceneObject* target = nullptr;
};

TEST_F(TurnFaceTest, ItsNodesComeAndGoWithoutATrace) {
    SceneObject *root = figure->joint->body, *head = figure->joint->Atama;
    const Vector3 position = head->place.Position();
    face->Create();
    // Each of the four bones gets a node of its own above it. The nodes take the turn, while the
    // bones keep their local rotations and their places.
    EXPECT_EQ(CharacterSkeleton::GetFullPath(head, root), "MODEL_00/BODY_SCALE/BASE/ik_mune1/MUNE1/ik_mune2/MUNE2/ik_kubi/KUBI/ik_atama/ATAMA");
    EXPECT_TRUE(Same(head->place.Position(), position));
    EXPECT_TRUE(Same(head->place.LocalRotation(), rest));
    // Repeated calls must do no harm: a second `Detach` finds no nodes to take out, and a second
    // `Attach` below adds no further layer.
    for (int i = 0; i < 2; ++i) face->Detach();
    EXPECT_EQ(CharacterSkeleton::GetFullPath(head, root), "MODEL_00/BODY_SCALE/BASE/MUNE1/MUNE2/KUBI/ATAMA");
    EXPECT_EQ(head->place.LocalPosition(), Vector3(0, 0.1f, 0));
    EXPECT_EQ(head->place.LocalRotation(), rest);
    for (int i = 0; i < 2; ++i) face->Attach();
    EXPECT_EQ(head->Parent()->Name(), "ik_atama");
}

TEST_F(TurnFaceTest, TheHeadTurnsByItsWeight) {
    face->Create();
    SceneObject* head = figure->joint->Atama;
    Look({-1, 1, 0});
    EXPECT_TRUE(Same(head->place.Rotation(), rest));  // TurnFace is inactive and has no target yet
    face->SetLookTarget(target);
    face->SetActive(true);
    head->place.SetLocalRotation(Maths::Euler(0, 0, 50));  // as a motion does
    Look({-1, 0, 0});
    // The motion's 50 degrees don't show while the target is straight ahead: the goal is a
    // direction in the world, not an addition to the motion.
    EXPECT_TRUE(Same(head->place.Rotation(), rest));
    EXPECT_NEAR(face->GetAngles().atama.head, 0, 1e-3f);

    for (Vector3 way : {Vector3{-1, 1, 0}, Vector3{-1, -0.5f, 0.5f}, Vector3{-1, 0, -1}}) {
        Look(way);
        // With the full weight, the head's -x axis points exactly at the target, even though no
        // time has passed.
        EXPECT_TRUE(Same(head->place.Rotation() * -X, rest * Maths::Normalize(way)));
    }
    face->SetWeights({.atama = {0.5f, 0.5f}});
    Look({-1, 1, 0});
    // The target is 45 degrees above straight ahead, and a weight of 0.5 gives half of that. The
    // sign depends on the axis, so it is left out.
    EXPECT_NEAR(std::abs(face->GetAngles().atama.head), 22.5f, 1e-2f);

    face->SetActive(false);
    // Switching off gives the head back its motion's rotation and leaves none on the added node.
    EXPECT_TRUE(Same(head->place.LocalRotation(), Maths::Euler(0, 0, 50)));
    EXPECT_TRUE(Same(head->Parent()->place.LocalRotation(), {}));
    CharaInternal::IK::TurnFace::Weight weight{1.5f, -0.2f};
    // Clamps both parts to the range from 0 to 1.
    weight.Normalize();
    EXPECT_TRUE(weight.head == 1 && weight.pitch == 0);
    DestroyNow(target);
    face->SetActive(true);
    face->Execute(0);  // must not fail without its target
}

TEST(DirectionTest, SwingsToItsGoal) {
    CharaInternal::IK::ipDirectionVector direction;
    direction.startWithSpeed(Y, 90);
    direction.execute(0.5f);
    direction.execute(0.5f);
    // A turn of 90 degrees at 90 degrees a second lasts one second. `execute` shows the time
    // before its own step, so after two halves it stands at 0.5, eased by a sine: 90 * sin(45
    // degrees) = 63.64.
    EXPECT_NEAR(Maths::Angle(X, direction.getCurrent()), 63.64f, 0.05f);
    // A step of zero shows the time gathered so far, here the end of the turn.
    direction.execute(0);
    EXPECT_TRUE(Same(direction.getCurrent(), Y));

    direction.startWithDuration(-Y, 1);  // the opposite direction: the axis of the turn is undefined
    direction.execute(1);
    // For the same reason the first step of a new turn still shows its start, even if it is as
    // long as the whole turn.
    EXPECT_TRUE(Same(direction.getCurrent(), Y));
    direction.execute(0);
    EXPECT_TRUE(Same(direction.getCurrent(), -Y));
}

}  // namespace
