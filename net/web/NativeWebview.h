// Keeps the web view over its object, which also needs an INativeWebviewSettings, and draws the view's picture.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace QeltNativeLib {

class NativeWebviewObject;

class NativeWebview : public SceneBehaviour {
    COMPONENT(NativeWebview, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 200;  // after layouts

    std::string initURL;

    static NativeWebviewObject* getWebviewObject();  // none before the first one has started
    static void EvaluateJS(const std::string& js);
    static void SetVisibility(bool isVisible);

    // Of an object on the screen, in its units with y from the top.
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
