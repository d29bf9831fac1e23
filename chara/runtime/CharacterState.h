// The private state of Character, for Character.cpp and CharacterCreation.cpp only.
#pragma once
#include <optional>

#include "chara/actors/CharacterActorBase.h"
#include "chara/model/CalcBone.h"
#include "chara/model/CharacterDrawer.h"
#include "chara/model/CharacterMotionPlayer.h"
#include "chara/model/CharacterSkeleton.h"
#include "chara/model/IK/TurnFace.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/PartsAssembleInfo.h"
#include "chara/model/Step.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/data/AssetKinds.h"

namespace Ovra {

// Gathers the data of one character: her description and creation progress, the parts and scene
// nodes of her figure, and the objects that act, turn the face and play motions. It has no
// methods; the code that includes it reads and writes the fields directly. In a new State the
// references and pointers are null and the results are None, so code that runs before the creation
// has ended must check them.
struct Character::State {
    std::string chr_id;
    std::shared_ptr<CharacterDescriptor> desc;
    CharacterResult::ID creation_result = CharacterResult::ID::None;
    CharaInternal::Step<STEP> step{STEP::None};
    STEP afterCreation = STEP::None;  // the step that was requested during her creation
    bool is_ready = false, create_async_done = false, is_reload_anim_bundle_async_done = false;
    std::vector<RequiredAnimBundle> require_anim_bundles;

    // The braces set it to the enum's zero value; without them it would be indeterminate.
    CharacterCommuMotionCategory commu_motion_category{};
    CharacterSoul soul;
    float heightScale = 1;
    CharaInternal::PartsAssembleInfo assem_info;
    std::string headAssetName, bodyAssetName;

    Ref<SceneObject> model_go;  // the character's own object until the figure exists
    std::shared_ptr<BoneLib::JointBodyHead> joint_body_head;
    struct {
        Ref<SceneObject> model_00, base_node, position, atama, eye, scale_point, head_model, body_model;
    } nodes;
    Ref<SceneObject> light_map_node, shadow_node;
    std::vector<Ref<BoneLib::CalcBone>> calc_bones;
    Ref<ModelLib::CharacterDrawer> drawer;
    // Empty means that no pose has been stored, which a default Pose could not express.
    std::optional<CharacterSkeleton::Pose> initial_pose;
    Asset<TextAsset> anim_state_list;
    std::string rebind_process_org_name;

    // Members are destroyed in reverse order, so these three go before the bones, the drawer and
    // the joints declared above.
    std::unique_ptr<CharacterActorBase> actor;
    std::unique_ptr<CharaInternal::IK::TurnFace> ik_face;
    std::unique_ptr<CharaInternal::CharacterMotionPlayer> motion_player;

    bool is_visible = false, is_visibled_once = false;
    bool is_skip_face_ctrl_action = false, is_sway_calc = true, req_sway_reset = false;
    int layerId = 0;
};

}  // namespace Ovra
