// Shows an idol as in stories, the home, gashas or the title, with buttons for her actions: ./play --View.Initialize=Trials/Actors/Actors
#pragma once
#include <functional>
#include <string>

#include "chara/runtime/CharacterDescriptor.h"
#include "shell/views/ViewBase.h"

class Camera;

namespace Ovra {

class Character;
namespace CharaLumethActScript {
struct Script;
}
namespace Lumeth {
class LumethPath;
}

class ActorTrial : public ViewBase {
    COMPONENT(ActorTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each button
    Ref<SceneObject> modes, actions, faces;
    std::string idol = "001mir";
    int poseSet = 0;  // 0: the idol's own poses, else the number of a default set

protected:
    Routine OnInitialize() override;
    Routine OnTerminate() override;

private:
    using Mode = CharacterDescriptor::Mode;

    void MakeStage();
    Ref<Lumeth::LumethPath> MakePath();
    void Keep();
    void Show(Mode mode);
    Routine Make(Mode mode);
    void ListActions(Mode mode);
    Routine MakeTen();

    Ref<SceneObject> stage_;
    Ref<Camera> camera_;
    Ref<Character> character_;
    Ref<Lumeth::LumethPath> path_;
    std::shared_ptr<const CharaLumethActScript::Script> script_;
    RoutineHandle making_;
    bool isNear_ = false;
};

}  // namespace Ovra
