#include "live/core/CanvasManager.h"

#include <algorithm>

#include "engine/toolkit/Button.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"

DESCRIBE(Ovra::Live::CanvasManager)

namespace Ovra::Live {

void CanvasManager::OnWake() {
    inst = this;
    ready = false;
}

void CanvasManager::OnStart() {
    if (!ready) init();
}

void CanvasManager::OnDestroyed() {
    if (inst == this) ready = false, inst = nullptr;
}

void CanvasManager::init() {
    std::vector<SceneObject*> panels, labels;
    const auto isControl = [&](const SceneObject* object) {
        const auto found = objDic.find(object->Name());
        return found != objDic.end() && found->second == object;
    };
    Host()->Walk(Search::All, [&](SceneObject& object) {
        if (object.Get<Control>()) objDic[object.Name()] = &object;
        else if (object.place.Rect()) panels.push_back(&object);
        return false;
    });
    for (Text* text : Host()->GetAllBelow<Text>()) {
        SceneObject* object = text->Host();
        std::erase(panels, object);
        if (object->Parent() && !isControl(object->Parent())) labels.push_back(object);
    }
    for (SceneObject* label : labels) objDic[label->Name()] = label;
    for (SceneObject* panel : panels) panelDic[panel->Name()] = panel;
    ready = true;
}

SceneObject* CanvasManager::GetUIObject(std::string_view objname) {
    if (!inst) return nullptr;
    if (!ready) inst->init();
    const auto found = inst->objDic.find(std::string(objname));
    return found == inst->objDic.end() ? nullptr : found->second.Get();
}

SceneObject* CanvasManager::GetUIObject(SceneObject& parent, std::string_view objname) { return inst ? parent.Find(objname) : nullptr; }

SceneObject* CanvasManager::GetPanel(std::string_view pname, bool disableImage) {
    if (!inst) return nullptr;
    const auto found = inst->panelDic.find(std::string(pname));
    SceneObject* panel = found == inst->panelDic.end() ? nullptr : found->second.Get();
    if (Image* image = panel && disableImage ? panel->Get<Image>() : nullptr) image->SetEnabled(false);
    return panel;
}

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
