// Reads the texts that say how a figure's hair, skirt and ribbons sway, and writes them.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"

class SceneObject;

namespace Ovra::BoneLib {

class JointBodyHead;

class SwayFileIO {
public:
    // ---- setting up a figure ----

    // Installs the texts of head and body, NAME_sway, and gets all that sways ready. One figure at a time.
    static Routine ImportAsync(std::shared_ptr<JointBodyHead> jbh, Asset<Bundle> ABHead, Asset<Bundle> ABbody, std::string headName, std::string bodyName,
                               std::string charaId, float skirtGuardOffset = 0);
    static void Import(JointBodyHead& jbh, Asset<Bundle> ABHead, Asset<Bundle> ABbody, const std::string& headName,
                       const std::string& bodyName, const std::string& charaId);
    // A whole text at once, on the figure whose root has this name.
    static void Install(std::string_view text, const std::string& objName, const std::string& fileName = {});
    // The next import gives the loaded texts back as soon as they are read.
    static inline bool destroy_resource_soon = false;

    // From a path in a text to one in the scene.
    static std::string ReadPath(const std::string& objName, std::string_view value);

    // ---- resetting it ----

    static void InitSwayManager(JointBodyHead& jbh);
    static void InitSwayBones(JointBodyHead& model);
    static void ResetRot(JointBodyHead& jbh);
    static void RemoveSwayComponents(SceneObject& obj);

    // ---- writing, for developers: of what the figure in the scene carries ----

    static void Export(const std::string& headName, const std::string& bodyName);
    static void ExportHead(const std::string& headName, const std::string& objName);
    static void ExportBody(const std::string& bodyName, const std::string& objName);
    static std::string Write(const std::string& fname, SceneObject& figure, bool isHead);
};

}  // namespace Ovra::BoneLib
