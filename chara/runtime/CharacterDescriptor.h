// The request for a 3D idol: who she is, her costume, and what she will be used for. Pass it to
// CharacterManager::CreateCharacter, which keeps a copy.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "chara/runtime/CharacterID.h"

namespace Ovra {

struct CommuPoseSet;
namespace CharaLumethActScript {
struct Script;
}

class CharacterDescriptor {
public:
    // Selects the actor that moves her (chara/actors) and her animation controller.
    enum class Mode {
        None = -1,
        Dance,   // no actor: her owner moves her
        Lumeth,  // the 3D home
        Login,
        Commu,   // stories
        Gasha,
        Etc,
        Test,    // plays any clip
        Num,
    };
    enum class UseModelBundle {
        None = -1,
        NotUse,      // all from the built-in content
        Use,         // downloaded; what is missing comes from the built-in content
        UseByForce,  // downloaded; a missing head or body ends the creation with an error
        Num,
    };

    struct Lumeth {
        std::shared_ptr<const CharaLumethActScript::Script> script;  // of the room
        std::vector<std::string> require_acts;                       // acts to load with her
        std::string move_anim_set_name;                              // how she walks; empty: in her own way
    };
    struct Commu {
        std::optional<std::vector<std::string>> use_poses;  // such as "p01"; none: all
        std::shared_ptr<CommuPoseSet> pose_set;             // none: her own
    };
    struct Gasha {
        std::shared_ptr<const CharaLumethActScript::Script> script;
        std::string act;
    };

    std::string id = CharacterIdToString(CharacterID(1));  // the idol's code; with "_v2" her second model
    std::string costumeName = "ex";                        // one of CharacterManager::GetCostumeCategories
    int costumeNumber = 2;
    std::string costumeVariation;  // of the body; "": the costume's default for her
    int costumeColor = 1;          // above 1: a colour variation
    std::string sceneObjectName;   // "": a generated name
    Mode mode = Mode::Test;
    bool createInitialPose = false;  // saves the pose in which she was loaded
    bool createDrawer = true;
    bool dispLoadProgressBar = true;
    UseModelBundle use_model_bundle = UseModelBundle::UseByForce;

    // Shared with clones.
    std::shared_ptr<Lumeth> lumeth = std::make_shared<Lumeth>();
    std::shared_ptr<Gasha> gasha = std::make_shared<Gasha>();
    // Each copy has its own, but they share the pose set.
    Commu commu;

    std::shared_ptr<CharacterDescriptor> Clone() const { return std::make_shared<CharacterDescriptor>(*this); }
};
const EnumInfo& DescribeEnum(CharacterDescriptor::Mode);

}  // namespace Ovra
