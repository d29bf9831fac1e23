/*
 * Ties the shared web view to the life and place of a scene object. OnStart creates or reuses the
 * view, lets the settings component prepare it and then calls Init. OnLateStep follows the
 * object's movement, and OnDestroyed hides the view but leaves it in existence for the next
 * component.
 */
#include "net/web/NativeWebview.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Canvas.h"
#include "net/web/NativeWebviewObject.h"

namespace QeltNativeLib {

NativeWebviewObject* NativeWebview::getWebviewObject() { return NativeWebviewObject::webviewobj.get(); }

void NativeWebview::EvaluateJS(const std::string& js) {
    if (auto* webview = getWebviewObject()) webview->EvaluateJS(js);
}

void NativeWebview::SetVisibility(bool isVisible) {
    if (auto* webview = getWebviewObject()) webview->SetVisibility(isVisible);
}

Rect NativeWebview::GetDeviceRect(const SceneObject* object) {
    if (!object || !object->place.Rect()) return {};
    Vector3 corners[4];
    object->place.Rect()->WorldCorners(corners);
    Vector2 low(Screen::Width(), Screen::Height()), high;
    for (const Vector3& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    // Turns y around, since the corners count from the bottom. On a screen 1000 high, corners at y
    // 200 and 700 give a top of 300 and a height of 500.
    return {low.x, Screen::Height() - high.y, high.x - low.x, high.y - low.y};
}

void NativeWebview::OnStart() {
    NativeWebviewObject& webview = NativeWebviewObject::CreateWebview();
    // An earlier component's OnDestroyed may have left the shared view locked.
    webview.SetVisibilityLock(false);
    if (const auto settings = Host()->Get<INativeWebviewSettings>()) {
        settings->WebviewInitSettings(webview);
        settings->WebviewInitCallback(webview);
    }
    // Must be added before Init, which calls the handlers at once if the view exists.
    if (!initURL.empty()) webview.onInitComplete.push_back([url = initURL] { NativeWebviewObject::CreateWebview().LoadURL(url); });
    webviewRect_ = GetDeviceRect(Host());
    placeVersion_ = Place().Version();
    webview.Init(webviewRect_);
}

void NativeWebview::OnLateStep() {
    // The version is a cheap test that spares computing the corners in steps without movement.
    if (Place().Version() == placeVersion_) return;
    placeVersion_ = Place().Version();
    const Rect rect = GetDeviceRect(Host());
    if (rect == webviewRect_) return;
    webviewRect_ = rect;
    getWebviewObject()->Resize(rect);
}

void NativeWebview::OnDestroyed() {
    if (auto* webview = getWebviewObject()) {
        // The lock stays on after the hiding, so a late SetVisibility(true) can't bring the view
        // back.
        webview->SetVisibilityLock(true);
        webview->SetVisibility(false);
    }
}

void NativeWebview::OnPause(bool isPaused) {
    auto* webview = getWebviewObject();
    if (webview) isPaused ? webview->OnPause() : webview->OnResume();
}

}  // namespace QeltNativeLib

DESCRIBE(QeltNativeLib::NativeWebview, FIELDS(initURL))
