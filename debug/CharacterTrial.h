// Shows an idol who moves and looks at the pointer: ./play --View.Initialize=Trials/Figures/Figures
// Uses JointBodyHead, the joined model of head and body, without the class Character.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "chara/model/IK/TurnFace.h"
#include "shell/views/ViewBase.h"

class Camera;

namespace Ovra {

namespace BoneLib {
class JointBodyHead;
}

class CharacterTrial : public ViewBase {
    COMPONENT(CharacterTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each button
    Ref<SceneObject> idols, costumes, motions;

protected:
    Routine OnInitialize() override;
    void OnUpdate() override;
    Routine OnTerminate() override;

private:
    void MakeStage();
    void Show();
    Routine Make(std::string id, std::string costume, int number);
    Routine Move();
    void Clear();

    std::string id_ = "001mir", costumeName_ = "ex";
    int costumeNumber_ = 2;
    size_t motion_ = 0;
    RoutineHandle making_;
    Ref<SceneObject> stage_, pointer_;
    Ref<Camera> camera_;
    std::shared_ptr<BoneLib::JointBodyHead> joint_;
    std::optional<CharaInternal::IK::TurnFace> face_;
};

}  // namespace Ovra
