// A panel with the face and name of the idol who is about to come. It slides in.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

class Image;
class Text;

namespace Ovra::Lumeth::Home {

class IdolAppearanceIcon : public Vyxo::SceneBehaviourSingleton<IdolAppearanceIcon> {
    COMPONENT(IdolAppearanceIcon, SceneBehaviour)
public:
    Ref<Image> iconImage;
    Ref<Text> nameTextField;

    static void Show(int idol_id);
    static void Hide();

    void OnStart() override;

private:
    Vector2 hidePos_, appearPos_;  // pivots of its rectangle
    bool isActive_ = false;
};

}  // namespace Ovra::Lumeth::Home
