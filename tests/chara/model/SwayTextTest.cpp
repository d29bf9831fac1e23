/*
 * Checks the text format of the sway settings in both directions. The first test writes an
 * installed figure to text, installs that text on a bare figure and demands the same text again.
 * The second installs a text full of older words and mistakes, and checks that the readable lines
 * take effect while the others leave their values alone.
 */
#include "tests/chara/model/SwayFigure.h"
#include "tests/support/Recorder.h"

using namespace Ovra::BoneLib;

class SwayTexts : public World0 {};

TEST_F(SwayTexts, WhatIsWrittenReadsBackTheSame) {
    SwayFigure figure("first");
    // A third has no exact decimal form, so this shows that enough digits are written to get the
    // same text again.
    figure.bones[3]->minZAngle = -1.0f / 3;
    figure.bones[3]->refParam = SwayBone::reftypes::Self;
    // The flag divides the settings: true writes those of the head, false the rest. Both texts are
    // needed for a whole copy.
    const std::string head = SwayFileIO::Write("h", *figure.root, true), body = SwayFileIO::Write("b", *figure.root, false);
    EXPECT_TRUE(
        head.starts_with("Top: h\nSwayManager: MODEL_00/BODY_SCALE/BASE/MUNE1/MUNE2/KUBI/ATAMA\n  gravity: 0,-0.0012,0\n  stiffnessForce: 0.002\n"))
        << head;
    EXPECT_EQ(head.find("KOSHI"), head.npos);
    // Panel 0 is linked to panel 1, whose two rows are called SKIRT_10 and SKIRT_11.
    EXPECT_NE(body.find("  sideLink: MODEL_00/BODY_SCALE/BASE/KOSHI/SKIRT_10/SKIRT_11\n"), body.npos);

    // Without its own sway settings, so whatever is written from the copy must come from the two
    // texts.
    SwayFigure copy("second", false);
    SwayFileIO::Install(body, *copy.root);
    SwayFileIO::Install(head, *copy.root);
    for (auto* manager : copy.root->GetAllBelow<SwayManager>()) manager->Init(*copy.root);
    EXPECT_EQ(SwayFileIO::Write("h", *copy.root, true), head);
    EXPECT_EQ(SwayFileIO::Write("b", *copy.root, false), body);
}

TEST_F(SwayTexts, OlderWordsAndBrokenLines) {
    SwayFigure figure("figure", false);
    // The first gravity line stands under no component. A bone and a manager compete for BASE, and
    // the last bone names a node that doesn't exist; its radius must not end up on the bone before
    // it.
    SwayFileIO::Install(
        "Top:x\n"
        "  gravity: 9,9,9\n"
        "SwayManager: MODEL_00/BASE\n"
        "  springForce: 0,-2,0\n"
        "SwayBone: MODEL_00/BASE\n"
        "  radius: 5\n"
        "SwayCollider: MODEL_00/BASE/KOSHI\n"
        "  type: 3\n"
        "  bridgetgt: MODEL_00/BASE/KOSHI/MOMO_L\n"
        "  planeRotEuler: 0,0,0\n"
        "SwayBone: MODEL_00/BASE/KOSHI/SKIRT_00\n"
        "\n"
        "no colon at all\n"
        "  radius: thick\n"
        "  lineHitMuteRate: 0.25\n"
        "  type: Sphere\n"
        "  useLineCollider: true\n"
        "  minYAngle : -1E-02\n"
        "  isUseEachBoneForceSettings: True\n"
        "  SkirtStiffness: 0.75\n"
        "  colliders: 3\n"
        "  0: MODEL_00/BASE/KOSHI\n"
        "  7: MODEL_00/BASE/KOSHI#0\n"
        "  2: MODEL_00/BASE/KOSHI#4\n"
        "  1: MODEL_00/BASE/KOSHI#0\n"
        "SwayBone: MODEL_00/BASE/NOWHERE\n"
        "  radius: 7\n",
        *figure.root);
    // springForce is the older word for gravity.
    EXPECT_EQ(figure.base->Get<SwayManager>()->gravity, Vector3(0, -2, 0));
    EXPECT_FALSE(figure.base->Get<SwayBone>()) << "a node can't be both";
    const SwayCollider* collider = figure.hips->Get<SwayCollider>();
    // The bridge becomes a capsule as long as the way from the hips to the left leg, about 0.094.
    const float length = Maths::Distance(figure.legs[0]->place.Position(), figure.hips->place.Position());
    EXPECT_EQ(collider->type, SwayCollider::types::Capsule) << "a bridge to a child keeps its length";
    EXPECT_NEAR(collider->distance, length, 1e-6f);
    const SwayBone* bone = figure.hips->Find("SKIRT_00")->Get<SwayBone>();
    // "thick" is no number, so the bone keeps the radius it started with.
    EXPECT_EQ(bone->n_radius, 0.05f);
    EXPECT_EQ(bone->HitMuteRate, 0.25f);
    // The older useLineCollider wins over the type given before it.
    EXPECT_EQ(bone->type, SwayBone::hittypes::Line);
    EXPECT_EQ(bone->refParam, SwayBone::reftypes::Self);
    EXPECT_EQ(bone->followForce, 0.75f);
    // The space before the colon and the exponent don't keep this line from being read.
    EXPECT_EQ(bone->minYAngle, -0.01f);
    ASSERT_EQ(bone->colliders.size(), 3u);
    // A path without # means the first collider of the node.
    EXPECT_EQ(bone->colliders[0].c, collider);
    // The line with 7 is outside the list but still uses up one of the three, so the line for 1
    // comes too late.
    EXPECT_FALSE(bone->colliders[1].c) << "three lines were announced";
    EXPECT_FALSE(bone->colliders[2].c) << "there is no fifth collider";
}
