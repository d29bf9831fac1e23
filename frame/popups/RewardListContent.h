// Lists rewards. A row can show a picture, what the reward is given for, and what it is.
#pragma once
#include <span>

#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class RewardListContent : public ViewPopupContentBase {
    COMPONENT(RewardListContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/RewardListContent";

    // One row. Its strings are texts, not keys.
    struct RewardParamater {
        std::string terms, text, reward;
        Asset<Sprite> sprite;
    };

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irWarning_;  // hidden if there is no warning; then the popup is smaller by its height
    Ref<Text> irWarningText_;

    static Ref<RewardListContent> ShowPopup(std::string_view iTitleKey, std::span<const RewardParamater> iList, std::string_view iWarning = {},
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;

private:
    void RefreshElementEvent(int iElementIndex, SceneObject* iElementObject) const;

    std::vector<RewardParamater> list_;
};

}  // namespace Ovra
