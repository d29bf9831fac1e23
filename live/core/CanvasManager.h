// Finds panels, controls and labels by their names on the developers' canvas of a live's scene. Without such a canvas it finds
// nothing.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/core/SceneObject.h"

namespace Ovra::Live {

class CanvasManager : public SceneBehaviour {
    COMPONENT(CanvasManager, SceneBehaviour)
public:
    static inline bool ready = false;

    static SceneObject* GetUIObject(std::string_view objName);                       // a control, or a text outside of controls
    static SceneObject* GetUIObject(SceneObject& parent, std::string_view objName);  // objName: a path below `parent`
    template <class T> static T* GetUIComponent(std::string_view cname) {
        SceneObject* object = GetUIObject(cname);
        return object ? object->Get<T>() : nullptr;
    }
    static SceneObject* GetPanel(std::string_view pname, bool disableImage);  // null until `ready`

    // False if there is no control with this name. `removeAll` first removes its other listeners.
    static bool AddListener2Button(std::string_view cname, std::function<void()> call, bool removeAll);
    static bool AddListener2Toggle(std::string_view cname, std::function<void(bool)> call, bool removeAll);

    void OnWake() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    void init();

    static inline Ref<CanvasManager> inst_;
    std::unordered_map<std::string, Ref<SceneObject>> panelDic_, objDic_;
};

}  // namespace Ovra::Live
