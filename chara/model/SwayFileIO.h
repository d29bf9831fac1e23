// Reads and writes the texts that define how a figure's hair, skirt and ribbons sway. Such a text lies beside its model and has
// the model's name with "_sway" at the end:
//
//   Top: ch_head_001
//   SwayManager: MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA
//     stiffnessForce: 0.01
//   SwayCollider: MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA
//     type: Sphere
//     radius: 0.09
//   SwayBone: MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA/KAMI_1
//     radius: 0.02
//     colliders: 1
//     0: MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA#0
//
// Lines of properties begin with a space. What a text leaves out keeps its value. Unknown words are ignored, unreadable values logged.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"

class SceneObject;
namespace Ovra {
class CharacterSoul;
}

namespace Ovra::BoneLib {

class JointBodyHead;

class SwayFileIO {
public:
    // ---- setting up a figure ----

    // Applies the texts of head and body and prepares everything that sways. Models without a text keep their stored values.
    static Routine ImportAsync(std::shared_ptr<JointBodyHead> jbh, Asset<Bundle> ABHead, Asset<Bundle> ABbody, std::string headName,
                               std::string bodyName, std::string charaId, float skirtGuardOffset = 0);
    static void Import(std::shared_ptr<JointBodyHead> jbh, Asset<Bundle> ABHead, Asset<Bundle> ABbody, std::string headName, std::string bodyName,
                       std::string charaId);
    // Applies a single text.
    static void Install(std::string_view text, SceneObject& figure, const std::string& fileName = {}, float skirtGuardOffset = 0);

    static void ApplySoulToSwayBone(SceneObject& body, const CharacterSoul& soul);  // changes how the breast sways; ignores unknown values

    // ---- resetting a figure ----

    static void InitSwayManager(JointBodyHead& jbh);
    static void InitSwayBones(JointBodyHead& model);
    static void ResetRot(JointBodyHead& jbh);
    static void RemoveSwayComponents(SceneObject& obj);

    // Converts a path from a text to the path in the joined figure, where the node BODY_SCALE is the parent of BASE.
    static std::string ReadPath(std::string_view path);

    // ---- writing, for developers ----

    // Writes the settings of the figure whose object is named bodyName: those of the head to the head's file, all others to the body's.
    static void Export(const std::string& headName, const std::string& bodyName);
    static void ExportHead(const std::string& headName, const std::string& objName);
    static void ExportBody(const std::string& bodyName, const std::string& objName);
    static std::string Write(const std::string& name, SceneObject& figure, bool isHead);
    static std::string FileOf(const std::string& name);  // in the program's data folder
};

}  // namespace Ovra::BoneLib
