// What a draw has brought besides cards.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class GashaBonusContent : public ViewPopupContentBase {
    COMPONENT(GashaBonusContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Gasha/GashaBonusContent";

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irWarning_;  // without a warning the popup is that much lower
    Ref<Text> irWarningText_;

    static Ref<GashaBonusContent> ShowPopup(std::string_view iTitleKey, std::vector<Connection::PresentStatus> iList, std::string_view iWarning,
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Connection::PresentStatus> list_;
};

}  // namespace Ovra
