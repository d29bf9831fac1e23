// A plain body and head, which can be joined: the whole skeleton, with small meshes.
#pragma once
#include <memory>
#include <string>

#include "chara/model/CharacterSkeleton.h"
#include "chara/model/DanceIdolInfo.h"
#include "chara/model/JointBodyHead.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra::Figures {

// Finds a node by its path or makes it, along with any parents it lacks. `position` goes to a
// newly made last node only: parents made on the way get zero, and a node that exists keeps its
// place. Asked for KUBI/ATAMA/KAMI1/KAMI2 in an empty head, it moves KAMI2 alone.
inline SceneObject* Need(SceneObject& root, std::string_view path, Vector3 position = {}) {
    if (SceneObject* there = root.Find(path)) return there;
    const size_t slash = path.rfind('/');
    SceneObject* parent = slash == std::string_view::npos ? &root : Need(root, path.substr(0, slash));
    SceneObject* made = SceneObject::Create(std::string(path.substr(slash + 1)), parent);
    made->place.SetLocalPosition(position);
    return made;
}

inline SkinnedShape* AddMesh(SceneObject& root, std::string_view path, std::vector<std::string_view> bones,
                             std::vector<std::string_view> blendShapes = {}) {
    auto* shape = Need(root, path)->Add<SkinnedShape>();
    // Bones are looked up by name at any depth, so they must be made before the mesh. Their order
    // here is their index in the mesh.
    for (std::string_view bone : bones) shape->bones.emplace_back(root.FindBelow(bone));
    shape->SetMesh(Mesh::Make());
    shape->mesh->EditPositions() = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}};
    // A blend shape needs one offset per vertex, so three; they are zero, because the tests need
    // just the names.
    for (std::string_view name : blendShapes) shape->mesh->AddBlendFrame(name, {.positions = std::vector<Vector3>(3)});
    return shape;
}

// Makes the body as it is before joining: without BODY_SCALE.
inline SceneObject* MakeBody(std::string name) {
    SceneObject* body = SceneObject::Create(std::move(name));
    const auto add = [&](std::string path) {
        constexpr std::string_view Scale = "BODY_SCALE/";
        // MODEL_00/BODY_SCALE/BASE becomes MODEL_00/BASE, the path that joining later extends
        // again.
        if (const size_t at = path.find(Scale); at != std::string::npos) path.erase(at, Scale.size());
        Vector3 position{0, 0.1f, 0};
        // Searches the whole path, so an arm goes on outward bone by bone: SAKOTSU_L is 0.1 to the
        // side and KATA_L 0.2.
        if (path.find("_L") != std::string::npos) position = {0.1f, 0, 0};
        if (path.find("_R") != std::string::npos) position = {-0.1f, 0, 0};
        if (path == "MODEL_00" || path == "POSITION") position = {};
        // Depends on the order of the tables: a parent must have its own row before its
        // children's, or it is made at zero and stays there.
        Need(*body, path, position);
    };
    for (const auto& bone : CharacterSkeleton::GetAnimatedBones()) add(bone.bone);
    for (const auto& bone : CharacterSkeleton::GetAssistBones()) add(bone.bone);
    AddMesh(*body, "obj_body_GP/body", {"MUNE2", "KUBI", "ATAMA"}, {"body_sle", "body_gla", "smile"});
    return body;
}

inline SceneObject* MakeHead() {
    SceneObject* head = SceneObject::Create("ch_pr001_001mir");
    Need(*head, "KUBI/ATAMA/KAMI1/KAMI2", {0, 0.05f, 0});
    AddMesh(*head, "obj_head_GP/face", {"ATAMA", "KUBI", "KAMI1", "KAMI2"});
    AddMesh(*head, "obj_head_GP/hair/fringe", {"KAMI2"});
    return head;
}

// Holds a figure that isn't joined until `Join` is called, so that a test can first add, move or
// destroy nodes.
struct Figure {
    std::shared_ptr<Live::DanceIdolInfo> info = std::make_shared<Live::DanceIdolInfo>();
    std::shared_ptr<BoneLib::JointBodyHead> joint = std::make_shared<BoneLib::JointBodyHead>();
    bool isJoined = false;

    explicit Figure(std::string name) {
        joint->body = MakeBody(std::move(name));
        joint->head = MakeHead();
    }
    Figure& Join() {
        // Keeps the result instead of checking it, as some tests expect a failure. Returning the
        // figure allows `figure.Join().isJoined`.
        isJoined = joint->Initialize_Post_1(info);
        return *this;
    }
    // Searches below the body only, so the head's own hair bones can be found this way only after
    // joining.
    SceneObject* operator[](std::string_view name) const { return joint->body->FindBelow(name); }
};

}  // namespace Ovra::Figures
