// Base of popups that list what the player has gained, one item in each row. Without a warning the popup is smaller.
#pragma once
#include "frame/popups/PopupManager.h"
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Vyxo {
class VyxoGUI;
namespace CustomGUI {
class VyxoScroll;
}
}  // namespace Vyxo

namespace Ovra {

class GainListContent : public ViewPopupContentBase {
    COMPONENT(GainListContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irWarning_;
    Ref<Text> irWarningText_;

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    GainListContent() = default;
    virtual size_t Count() const = 0;
    virtual void ShowRow(size_t index, const Vyxo::VyxoGUI& row) const = 0;
    void Open(std::string_view titleKey, std::string_view warning);
};

}  // namespace Ovra
