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
        Commu,  // stories
        Gasha,
        Etc,
        Test,  // plays any clip
        Num,
    };
    enum class UseModelBundle {
        None = -1,
        NotUse,      // models from the built-in content
        Use,         // downloaded models; what is missing comes from the built-in content
        UseByForce,  // downloaded models; a missing head or body ends the creation with an error
        Num,
    };

    struct Lumeth {
        std::shared_ptr<const CharaLumethActScript::Script> script;  // defines the acts that she can play
        std::vector<std::string> require_acts;                       // acts to load with her
        std::string move_anim_set_name;                              // her way of walking; "": the idol's own
    };
    struct Commu {
        std::optional<std::vector<std::string>> use_poses;  // such as "p01"; nullopt: all except those that begin with "hold_"
        std::shared_ptr<CommuPoseSet> pose_set;             // null: her own
    };
    struct Gasha {
        std::shared_ptr<const CharaLumethActScript::Script> script;
        std::string act;
    };

    std::string id = CharacterIdToString(CharacterID(1));  // the idol's code; "_v2" at its end selects her second model
    std::string costumeName = "ex";                        // one of CharacterManager::GetCostumeCategories
    int costumeNumber = 2;
    std::string costumeVariation;  // variation of the body; "": the costume's default for her
    int costumeColor = 1;          // above 1: a colour variation
    std::string sceneObjectName;   // "": a generated name
    Mode mode = Mode::Test;
    bool createInitialPose = false;  // saves her first pose for Character::ApplyInitialPose
    bool createDrawer = true;
    bool dispLoadProgressBar = true;
    UseModelBundle use_model_bundle = UseModelBundle::UseByForce;

    // All copies of a descriptor share these two objects.
    std::shared_ptr<Lumeth> lumeth = std::make_shared<Lumeth>();
    std::shared_ptr<Gasha> gasha = std::make_shared<Gasha>();
    // Each copy has its own `commu`, but all share its pose set.
    Commu commu;

    std::shared_ptr<CharacterDescriptor> Clone() const { return std::make_shared<CharacterDescriptor>(*this); }
};
const EnumInfo& DescribeEnum(CharacterDescriptor::Mode);

}  // namespace Ovra
