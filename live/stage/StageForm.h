// A plain body of the stage, made from its measures when it wakes, for the shape on its object.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Mesh.h"

namespace Ovra::Live {

class StageForm : public SceneBehaviour {
    COMPONENT(StageForm, SceneBehaviour)
public:
    enum class Form {
        Disc,  // lies flat: outer radius, inner radius; coordinates run from -1 to 1
        Wall,  // stands in a bow around the origin, seen from inside: radius, height
        Box,   // width, height, depth; stands on the floor
        Ring,  // a band that stands on its edge, seen from outside: radius, height
        Beam,  // light that falls along -y: length, width above, width below; the shader turns it to the eye
    };
    Form form = Form::Box;
    Vector3 size{1, 1, 1};
    float from = -180, to = 180;  // degrees around; 0 lies behind the stage, at -z
    int steps = 32;
    int copies = 1;               // the same body again, turned on by `turn` degrees and moved by `shift` each time
    float turn = 0;
    Vector3 shift;
    Color color{1, 1, 1, 1}, upper{1, 1, 1, 1};  // below and above; of discs in the middle and at the edge

    void OnWake() override;

private:
    void Add(Mesh& mesh) const;
};
ENUM_NAMES(StageForm::Form)

}  // namespace Ovra::Live
