/*
 * Finds the objects of a canvas by name. init sorts the objects below the host into objDic_, for
 * controls and free labels, and panelDic_, for the other rectangles. It runs in OnStart or at an
 * earlier GetUIObject by name; the static lookups go through inst_ and give null without it.
 */
#include "live/core/CanvasManager.h"

#include <algorithm>

#include "engine/toolkit/Button.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"

DESCRIBE(Ovra::Live::CanvasManager)

namespace Ovra::Live {

void CanvasManager::OnWake() {
    inst_ = this;
    ready = false;
}

void CanvasManager::OnStart() {
    if (!ready) init();
}

void CanvasManager::OnDestroyed() {
    // If a newer manager has already taken inst_, the old one must not clear it.
    if (inst_ == this) ready = false, inst_ = nullptr;
}

void CanvasManager::init() {
    std::vector<SceneObject*> panels, labels;
    const auto isControl = [&](const SceneObject* object) {
        const auto found = objDic_.find(object->Name());
        return found != objDic_.end() && found->second == object;
    };
    Host()->Walk(Search::All, [&](SceneObject& object) {
        if (object.Part<Control>()) objDic_[object.Name()] = &object;
        else if (object.place.Rect()) panels.push_back(&object);
        return false;
    });
    for (Text* text : Host()->GetAllBelow<Text>()) {
        SceneObject* object = text->Host();
        std::erase(panels, object);
        // A text directly below a control is its caption and isn't listed. Labels enter objDic_
        // only after this loop, since isControl looks there and would take them for controls.
        if (object->Parent() && !isControl(object->Parent())) labels.push_back(object);
    }
    for (SceneObject* label : labels) objDic_[label->Name()] = label;
    for (SceneObject* panel : panels) panelDic_[panel->Name()] = panel;
    ready = true;
}

SceneObject* CanvasManager::GetUIObject(std::string_view objName) {
    if (!inst_) return nullptr;
    if (!ready) inst_->init();
    const auto found = inst_->objDic_.find(std::string(objName));
    return found == inst_->objDic_.end() ? nullptr : found->second.Get();
}

SceneObject* CanvasManager::GetUIObject(SceneObject& parent, std::string_view objName) { return inst_ ? parent.Find(objName) : nullptr; }

// Doesn't run init itself, so call it after OnStart or a GetUIObject by name. disableImage turns
// off only the panel's picture; the object stays active.
SceneObject* CanvasManager::GetPanel(std::string_view pname, bool disableImage) {
    if (!inst_) return nullptr;
    const auto found = inst_->panelDic_.find(std::string(pname));
    SceneObject* panel = found == inst_->panelDic_.end() ? nullptr : found->second.Get();
    if (Image* image = panel && disableImage ? panel->Get<Image>() : nullptr) image->SetEnabled(false);
    return panel;
}

// False means that no such button was found. Without removeAll the earlier listeners stay, so a
// repeated setup makes the call run twice.
bool CanvasManager::AddListener2Button(std::string_view cname, std::function<void()> call, bool removeAll) {
    auto* button = GetUIComponent<Button>(cname);
    if (!button) return false;
    if (removeAll) button->onClick.Clear();
    button->onClick.Add(std::move(call));
    return true;
}

bool CanvasManager::AddListener2Toggle(std::string_view cname, std::function<void(bool)> call, bool removeAll) {
    auto* toggle = GetUIComponent<Toggle>(cname);
    if (!toggle) return false;
    if (removeAll) toggle->onChanged.Clear();
    toggle->onChanged.Add(std::move(call));
    return true;
}

}  // namespace Ovra::Live
