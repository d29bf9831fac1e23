#include "engine/draw/SkinnedShape.h"

#include "engine/core/Maths.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

// A strip of 20 by 100 units standing on its lower bone; the second bone moves its upper edge.
Asset<Mesh> MakeStrip() {
    Asset<Mesh> mesh = Mesh::Make("strip");
    for (int row = 0; row <= 2; ++row)
        for (float x : {-10.0f, 10.0f}) {
            mesh->EditPositions().push_back({x, float(row) * 50, 0});
            mesh->EditNormals().push_back({0, 0, -1});
            BoneWeights weights;
            weights.bones = {0, 1, 0, 0};
            weights.weights = {row == 2 ? 0.25f : 1.0f, row == 2 ? 0.75f : 0.0f, 0, 0};
            mesh->EditWeights().push_back(weights);
        }
    mesh->SetTriangles({0, 2, 1, 1, 2, 3, 2, 4, 3, 3, 4, 5});
    mesh->EditBindPoses() = {Matrix(), Maths::Translation({0, -50, 0})};
    return mesh;
}

class SkinnedShapes : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        camera_ = MakeFlatCamera();
        camera_->background = Color(0, 0, 0, 1);
        figure_ = SceneObject::Create("figure");
        root_ = SceneObject::Create("root", figure_);
        upper_ = SceneObject::Create("upper", root_);
        upper_->place.SetLocalPosition({0, 50, 0});
        shape_ = SceneObject::Create("skin", figure_)->Add<SkinnedShape>();
        shape_->SetMesh(MakeStrip());
        shape_->bones = {root_, upper_};
        material_ = Colored("Engine/Solid", {1, 0, 0});
        shape_->SetMaterial(material_);
        root_->place.SetLocalPosition({0, 0, 50});
    }
    bool IsRed(float x, float y) {  // x and y are measured from the middle of the screen
        return IsColor(Shown(640 + x, 360 + y), {1, 0, 0});
    }

    Camera* camera_;
    SceneObject *figure_, *root_, *upper_;
    SkinnedShape* shape_;
    Asset<Material> material_;
};

}  // namespace

TEST_F(SkinnedShapes, FollowsItsBonesFarFromItsNode) {
    Frames(1);
    EXPECT_TRUE(IsRed(0, 40) && IsRed(0, 95) && !IsRed(30, 40));

    // The shape's own object is outside the camera's view, but its bones are inside.
    figure_->place.SetLocalPosition({5000, 0, 0});
    root_->place.SetPosition({200, 100, 50});
    Frames(2);
    EXPECT_TRUE(shape_->IsVisible());
    EXPECT_TRUE(IsRed(200, 140) && IsRed(200, 195) && !IsRed(0, 40));
    const Box bounds = shape_->WorldBounds();
    EXPECT_NEAR(bounds.centre.x, 200, 1);

    root_->place.SetPosition({200, 3000, 50});
    Frames(2);
    EXPECT_FALSE(shape_->IsVisible());
}

TEST_F(SkinnedShapes, BonesTurnVerticesByTheirLargestWeights) {
    upper_->place.SetLocalPosition({40, 50, 0});
    Frames(1);
    EXPECT_TRUE(IsRed(30, 95)) << "three quarters of the way";
    EXPECT_FALSE(IsRed(45, 95));
    shape_->quality = BonesPerVertex::One;
    Frames(1);
    EXPECT_TRUE(IsRed(45, 97)) << "the largest weight counts whole";
    shape_->quality = BonesPerVertex::Four;
    shape_->bones[1] = nullptr;  // vertices of a missing bone move with the root bone
    Frames(1);
    EXPECT_TRUE(IsRed(0, 40));
}

TEST_F(SkinnedShapes, WhatNobodyWouldSeeIsLeftOut) {
    const auto setMissed = [&](float missed) {
        shape_->Mesh()->SetCoarse({{2, 3}, missed});  // the coarse mesh lacks the upper half
        Frames(1);
    };
    setMissed(0.9f);  // an error of less than a pixel: the coarse mesh is drawn
    EXPECT_TRUE(IsRed(0, 25) && !IsRed(0, 75));
    setMissed(1.1f);
    EXPECT_TRUE(IsRed(0, 25) && IsRed(0, 75));

    // If the difference is visible to one camera, all cameras draw the fine mesh.
    setMissed(0.9f);
    Asset<Target> target = Target::Make("near", {.width = 64, .height = 64});
    Camera* near = MakeFlatCamera(target.Get());
    near->halfHeight = 20;
    Frames(1);
    EXPECT_TRUE(IsRed(0, 75));
}

TEST_F(SkinnedShapes, BlendWeightsOutliveTheMesh) {
    const auto withShapes = [](float wide) {
        Asset<Mesh> mesh = MakeStrip();
        BlendFrame frame;
        frame.positions.resize(6);
        frame.positions[0].x = -wide;
        frame.positions[1].x = wide;
        mesh->AddBlendFrame("other", BlendFrame{100, std::vector<Vector3>(6, Vector3(0, 500, 0)), {}, {}});
        mesh->AddBlendFrame("wide", frame);
        return mesh;
    };
    shape_->SetMesh(withShapes(60));
    Frames(1);
    EXPECT_FALSE(IsRed(30, 4));
    shape_->SetBlendWeight(1, 50);
    Frames(1);
    EXPECT_TRUE(IsRed(35, 2) && !IsRed(50, 2));
    shape_->SetMesh(withShapes(120));
    Frames(1);
    EXPECT_TRUE(IsRed(60, 2)) << "the weight stays with its index";
    for (Vector3& position : shape_->Mesh()->EditPositions()) position.x += 40;
    Frames(1);
    EXPECT_TRUE(IsRed(100, 2) && !IsRed(-30, 2)) << "the same weights on other vertices";
    shape_->Mesh()->ClearBlendShapes();
    Frames(1);
    EXPECT_TRUE(!IsRed(100, 2) && IsRed(40, 2));
}
