/*
 * Arranges the children of the canvas for the phases of a story, both their drawing order and
 * whether the menu and the message window are visible. Each phase passes a list of names to Order,
 * from back to front.
 */
#include "story/flow/ADVUISortLogic.h"

namespace Ovra {

void ADVUISortLogic::SetUIAtLoading() const {
    Show("Menu", false);
    Show("Message", false);
    Order({"Stand2D", "Message", "MaskImage", "Select1Menu", "Select2Menu", "Select3Menu", "DebugText", "Menu", "NowLoading", "FlipstageEffectLayer",
           "PopupGroup"});
}

// Only the message window comes back here. The menu, hidden by SetUIAtLoading, stays hidden until
// other code shows it.
void ADVUISortLogic::SetUIAtStart() const {
    Show("Message", true);
    Order({"Stand2D", "Message", "MaskImage", "Select1Menu", "Select2Menu", "Select3Menu", "DebugText", "PopupGroup", "MainTitle", "Menu",
           "NowLoading", "FlipstageEffectLayer"});
}

// Differs from SetUIAsExcludeMessageFade only in that "MaskImage" comes after "Message" and so
// covers it.
void ADVUISortLogic::SetUIAsIncludeMessageFade() const {
    Order({"Stand2D", "Message", "MaskImage", "Select1Menu", "Select2Menu", "Select3Menu", "NowLoading", "DebugText", "PopupGroup", "Menu",
           "FlipstageEffectLayer"});
}
void ADVUISortLogic::SetUIAsExcludeMessageFade() const {
    Order({"Stand2D", "MaskImage", "Message", "Select1Menu", "Select2Menu", "Select3Menu", "NowLoading", "DebugText", "PopupGroup", "Menu",
           "FlipstageEffectLayer"});
}

void ADVUISortLogic::SetUIAtEnd() const {
    Show("Message", false);
    Show("Menu", false);
    canvas_->Find("MaskImage")->SetLast();
}

void ADVUISortLogic::Order(std::initializer_list<std::string_view> names) const {
    int place = 0;
    // A name that isn't found uses up no place: without "MaskImage", "Select1Menu" gets index 2
    // instead of 3.
    for (const std::string_view name : names)
        if (SceneObject* child = canvas_->Find(name)) child->SetSiblingIndex(place++);
}

// Unlike Order, this requires that the child exists.
void ADVUISortLogic::Show(std::string_view name, bool shown) const { canvas_->Find(name)->SetActive(shown); }

}  // namespace Ovra
