// Finds what stands on a live scene's canvas for developers: panels, controls and labels, by their names. Without such a canvas
// every answer is none.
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

    static SceneObject* GetUIObject(std::string_view objName);                     // a control or a free label
    static SceneObject* GetUIObject(SceneObject& parent, std::string_view objName);  // a path below it
    template <class T> static T* GetUIComponent(std::string_view cname) {
        SceneObject* object = GetUIObject(cname);
        return object ? object->Get<T>() : nullptr;
    }
    static SceneObject* GetPanel(std::string_view pname, bool disableImage);  // from the first frame on

    // False when there is no such control. The others are listeners that it has had.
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
