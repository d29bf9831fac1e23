// How most popups come and go: by what is called "Window" in them.
#pragma once
#include "frame/popups/PopupBase.h"

namespace Ovra::PopupFade {

Routine In(Ref<PopupBase> popup);
Routine Out(Ref<PopupBase> popup);

}  // namespace Ovra::PopupFade
