// The request for a 3D idol: who, in which costume, and what she is to do. Filled by a screen and given to
// CharacterManager::CreateCharacter, which keeps a clone.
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
    // Picks the actor who drives her (chara/actors) and the controller of her animation.
    enum class Mode {
        None = -1,
        Dance,   // no actor: the owner animates her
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
        std::vector<std::string> require_acts;                       // acts to be loaded with her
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

    std::string id = CharacterIdToString(CharacterID(1));  // idol code, with "_v2" for a second model
    std::string costumeName = "ex";                        // one of CharacterManager::GetCostumeCategories
    int costumeNumber = 2;
    std::string costumeVariation;  // of the body; empty: the one that the costume has for her
    int costumeColor = 1;          // above 1: a colour variation
    std::string sceneObjectName;   // empty: a name of its own
    Mode mode = Mode::Test;
    bool createInitialPose = false;  // keeps the pose in which she was loaded
    bool createDrawer = true;
    bool dispLoadProgressBar = true;
    UseModelBundle use_model_bundle = UseModelBundle::UseByForce;

    // Shared with clones.
    std::shared_ptr<Lumeth> lumeth = std::make_shared<Lumeth>();
    std::shared_ptr<Gasha> gasha = std::make_shared<Gasha>();
    // Each clone has its own, with the same pose set.
    Commu commu;

    std::shared_ptr<CharacterDescriptor> Clone() const { return std::make_shared<CharacterDescriptor>(*this); }
};
const EnumInfo& DescribeEnum(CharacterDescriptor::Mode);

}  // namespace Ovra
