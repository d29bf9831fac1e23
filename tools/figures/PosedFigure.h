// A figure ready to be drawn without the program: head and body in one, posed, with a face.
#pragma once
#include <map>

#include "engine/motion/Clip.h"
#include "tools/Lines.h"
#include "tools/figures/Idol.h"
#include "tools/figures/Poser.h"
#include "tools/figures/Raster.h"

namespace Figures {

struct FaceWeights {
    std::map<std::string, float> moves;  // by the names of FaceMoves, in percent
    Vector2 gaze;                        // to the viewer's right and up, as shares of the eye's picture
    float eyes = 1, blush = 0;
};
FaceWeights ReadFace(const tools::NamedLine& line);  // "face smile mouth_smile=100 ..."
std::vector<std::string_view> FaceKeys();            // that such a line may have

class PosedFigure {
public:
    PosedFigure(const Idol& idol, const Model& head, const Model& body);

    void SetPose(const PoseValues& dials, float seconds = 1.2f);  // hair and skirt come to rest for so long
    void SetPose(const Clip& clip, float time, float seconds);
    void SetFace(const FaceWeights& face) { face_ = face; }
    void LookAt(Vector3 at);  // as far as eyes turn
    // Turned about where she stands, and moved.
    void Draw(Raster& raster, float turn = 0, Vector3 at = {}) const;

    Vector3 PlaceOf(int bone) const { return worlds_.empty() ? Vector3() : Maths::Point(worlds_[bone], {}); }  // by the body's numbers

private:
    struct Skinned {
        const Part* part;
        std::vector<Matrix> binds;
        std::vector<int> bones;  // of the joined skeleton
    };
    void Hang(float seconds);
    const Idol& idol_;
    const Model &head_, &body_;
    Skeleton joined_;
    std::vector<int> headBones_;
    std::vector<Matrix> worlds_, binds_;
    Pose pose_;
    FaceWeights face_;
    const Picture& iris_;
};

}  // namespace Figures
