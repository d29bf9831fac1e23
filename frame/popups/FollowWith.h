// Opens another popup as soon as this one has closed. The callbacks go over to it, so they are called once, after the last popup.
#pragma once
#include "frame/popups/PopupBase.h"

namespace Ovra {

inline void FollowWith(PopupBase& popup, std::function<Ref<PopupBase>()> open) {
    popup.OnDestroyCallback = [open = std::move(open), onHidden = std::exchange(popup.OnHiddenCallback, {}),
                               onDestroyed = std::exchange(popup.OnDestroyCallback, {})](PopupAnswer answer) {
        if (const auto next = open()) {
            next->OnHiddenCallback = onHidden;
            next->OnDestroyCallback = onDestroyed;
        } else if (onDestroyed) {
            onDestroyed(answer);
        }
    };
}

}  // namespace Ovra
