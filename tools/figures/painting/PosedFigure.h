// A posed figure with a facial expression, for pictures that the tools draw. Joins the models of a head and a body.
#pragma once
#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/painting/Drape.h"
#include "tools/figures/painting/Raster.h"
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

// What pictures know of each vertex of a clothed body.
struct ClothLayers {
    std::vector<float> sunk;  // see Triangles
    std::vector<bool> isLining;
};

// A triangle of a posed figure.
struct Patch {
    enum Owner : uint8_t { LeftArm, RightArm, Trunk, Face, Hair, Prop, Seat };  // arms have their sleeves, the trunk all other clothes
    std::array<Vector3, 3> corners;
    Vector3 normal;
    Owner owner;
};

class PosedFigure {
public:
    PosedFigure(const Idol& idol, const Model& head, const Model& body);

    // seconds: how long hair and skirt fall before they are drawn
    void SetPose(const PoseValues& dials, float seconds = 1.2f) { SetPose(MakePose(joined_, dials), seconds); }
    void SetPose(const Pose& pose, float seconds);
    void SetFace(const FaceWeights& face);  // she shows it as strongly as her temper lets her
    void SetFace(std::string_view name, bool isOpen) { face_ = ShownBy(idol_, name, isOpen); }
    void LookAt(Vector3 at);                          // turns the eyes toward this point, as far as they can
    void Draw(Raster& raster, float turn = 0) const;  // turn: degrees around the vertical axis; the eyes turn with her
    std::vector<Patch> Patches() const;               // her surface, for measuring

    float CrownHeight() const;  // how far her hair and her hat reach above the head's joint, except for thin locks

    Vector3 PositionOf(int bone) const { return Maths::Point(worlds_[bone], {}); }  // bone: its index in the body's skeleton
    std::vector<Vector3> HeldPoints() const;                                        // where the vertices of the things in her hands are

private:
    struct End;
    void Hang(float seconds);
    std::vector<Vector3> ShapedPositions(const Part& part) const;
    std::vector<Surface> SurfacesOf(const Part& part) const;
    Triangles Placed(const Part& part, const std::vector<int>& bones, float turn) const;

    const Idol& idol_;
    const Model &head_, &body_;
    Skeleton joined_;
    std::vector<int> headBones_;
    enum class Sways : uint8_t { Otherwise, Hair, Skirt, Ribbon };
    std::vector<Sways> sways_;  // for each bone
    std::vector<Matrix> worlds_, binds_;
    Pose pose_;
    Drape skirt_;
    FaceWeights face_;
    Vector2 gaze_;  // where the irises are: to the viewer's right and up from the middle, as shares of the eye's texture
    ClothLayers layers_;
    std::vector<bool> belowLap_;  // for each vertex of her body, whether her skirt covers it when she sits
};

// Materials.cpp: how a material of her models looks in pictures. For the game, content/Bundles/figures has a file for each.
Look LookOf(std::string_view material, const Idol& idol);

}  // namespace tools::figures
