// A list of things gained.
#pragma once
#include <span>

#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

// A declaration is enough for the Ref below; code that uses members of Text needs the full class.
class Text;

namespace Ovra {

class RewardListContent : public ViewPopupContentBase {
    COMPONENT(RewardListContent, ViewPopupContentBase)
public:
    struct RewardParamater {
        std::string terms, text, reward;
        Asset<Sprite> sprite;
    };
    // The views and the span own nothing, so the caller's strings and array must live at least
    // until the call returns.
    static Ref<RewardListContent> ShowPopup(std::string_view iTitleKey, std::span<const RewardParamater> iList, std::string_view iWarning,
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    Ref<Text> irText;
};

}  // namespace Ovra
