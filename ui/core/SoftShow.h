// Fades an object in or out. From the start of a fade-out, it takes no touches.
#pragma once
#include "ui/core/Extensions.h"

namespace Ovra {

inline void ShowSoftly(const Ref<SceneObject>& object, bool shows, float seconds) {
    if (!object || (!shows && !object->IsActive())) return;
    const auto gui = Vyxo::GetGUI(object);
    gui.DestroyAllOneshotAnimationController();
    if (!gui.Active()) gui.SetAlpha(0);
    gui.SetActive(true);
    gui.SetEnableCollision(shows);
    gui.AnimFadeTo(shows, seconds, 0, {}, [gui, shows] { gui.SetActive(shows); });
}

}  // namespace Ovra
