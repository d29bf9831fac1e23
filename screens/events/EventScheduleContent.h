// All days of an event with their themes, two in each row; past days are marked.
#pragma once
#include "assets/BindingAssetBundleUI.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class EventScheduleContent : public ViewPopupContentBase {
    COMPONENT(EventScheduleContent, ViewPopupContentBase)
public:
    static constexpr const char* BlueprintPath = "Event/EventScheduleContent";  // followed by "A" or "B", the event's kind

    enum class TextId { Warning0, Warning1 };

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    std::vector<Ref<Text>> irText;  // by TextId

    // bindingUI: has the pictures; it belongs to the screen behind the popup.
    static Ref<EventScheduleContent> ShowPopup(Connection::EventType eventType, std::vector<Connection::EventScheduleStatus> days,
                                               Ref<BindingAssetBundleUI> bindingUI);

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Asset<Sprite> GetSprite(const std::string& name) const { return bindingUI_ ? bindingUI_->SpriteList[name] : nullptr; }

    Connection::EventType eventType_ = Connection::EventType::None;
    std::vector<Connection::EventScheduleStatus> days_;
    Ref<BindingAssetBundleUI> bindingUI_;
};

}  // namespace Ovra
