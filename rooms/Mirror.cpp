#include "rooms/Mirror.h"

#include <cmath>

#include "chara/runtime/CharacterManager.h"
#include "engine/core/Maths.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Screen.h"

namespace Ovra {

namespace {
constexpr int Height = 180, EveryFrames = 3;
}

void Mirror::OnStart() {
    room_ = Host()->GetBelow<Camera>();
    behind_ = SceneObject::Create("BehindMirror", Host())->Add<Camera>();
    behind_->layers = 0;  // the idols are drawn by their own commands
    behind_->allowsSamples = false;
    behind_->SetEnabled(false);
    CharacterManager::Instance()->RegisterMirror(behind_.Get());
}

void Mirror::OnStep() {
    const bool isSeen = room_ && room_->IsRunning();
    behind_->SetEnabled(isSeen && (Drawing::isOnDemand || frame_++ % EveryFrames == 0));
    if (!behind_->IsEnabled()) return;
    const int width = int(std::lround(Height * Screen::Width() / Screen::Height()));
    if (!picture_ || picture_->Width() != width) {
        picture_ = Target::Make("mirror", {.width = width, .height = Height, .samples = 4});
        picture_->Create();  // not while the room is drawn, where it would change the camera's target
        behind_->SetTarget(picture_.Get());
        for (MeshShape* shape : Host()->GetAllBelow<MeshShape>())  // each time, as a shape's materials may have been replaced
            for (const Asset<Material>& material : shape->Materials())
                if (material && material->ShaderName() == "Room/Mirror") material->SetTexture("_Reflection", picture_);
    }
    // This camera turns left and right around; the shader Room/Mirror turns its picture back.
    const auto turned = [](Vector3 way) { return Vector3(way.x, way.y, -way.z); };
    const Quaternion rotation = room_->Place().Rotation();
    const Vector3 at = room_->Place().Position();
    behind_->Place().SetPosition({at.x, at.y, 2 * wall - at.z});
    behind_->Place().SetRotation(Maths::LookRotation(turned(rotation * Vector3(0, 0, 1)), turned(rotation * Vector3(0, 1, 0))));
    behind_->fieldOfView = room_->fieldOfView;
    behind_->order = room_->order - 1;
}

}  // namespace Ovra

DESCRIBE(Ovra::Mirror, FIELDS(wall))
