// Keeps the web view at the place of this component's object. An INativeWebviewSettings on the same object sets the view up.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace QeltNativeLib {

class NativeWebviewObject;

class NativeWebview : public SceneBehaviour {
    COMPONENT(NativeWebview, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 200;  // after ScrollView has moved its content

    std::string initURL;

    static NativeWebviewObject* getWebviewObject();  // null until the first NativeWebview has started
    static void EvaluateJS(const std::string& js);
    static void SetVisibility(bool isVisible);

    // Where an object is on the screen, in the screen's units with y from the top.
    static Rect GetDeviceRect(const SceneObject* object);

    void OnStart() override;
    void OnLateStep() override;
    void OnDestroyed() override;
    void OnPause(bool isPaused) override;

private:
    Rect webviewRect_;
    uint32_t placeVersion_ = 0;
};

}  // namespace QeltNativeLib
