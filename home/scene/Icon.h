// The balloons above an idol's head. They face the camera.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::Home {

class LumethCharacter;

class Icon : public SceneBehaviour {
    COMPONENT(Icon, SceneBehaviour)
public:
    enum class Type { Contact, LumethAdv, MainStory, Touch, ConfirmAdv, ConfirmMain, GayaTouch, GayaL, GayaR, None };

    void Init(LumethCharacter& chr);
    void SetActive(Type type, bool value);
    void SetActiveDuration(Type type, bool value, float duration);  // changes back after `duration` seconds
    bool ActiveSelf(Type type) const;

    void OnLateStep() override;

private:
    static constexpr size_t Count = size_t(Type::None);

    Ref<SceneObject> targetCamera_, targetNode_;
    Ref<LumethCharacter> targetCharacter_;
    std::array<Ref<SceneObject>, Count> iconObjs_;
    std::array<bool, Count> isShown_{};     // false from the start of a fade-out
    std::array<float, Count> durations_{};  // seconds until a balloon changes back; 0: it stays as it is
};

}  // namespace Ovra::Lumeth::Home
