// The game's interface to the only web view of the process.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/WebPages.h"

namespace QeltNativeLib {

class NativeWebviewObject final : public WebPageListener, public std::enable_shared_from_this<NativeWebviewObject> {
public:
    static inline std::shared_ptr<NativeWebviewObject> webviewobj;  // null until the first CreateWebview
    static NativeWebviewObject& CreateWebview();

    // Handlers for calls from the scripts of pages. They are tried in order until one returns true.
    static inline std::vector<std::function<bool(const std::string& fname, const std::string& args, std::string& retStr)>> callFromJS;

    WebPageSettings settingparams;  // used only by the first Init

    std::vector<std::function<void()>> onInitComplete;
    std::vector<std::function<void(int newProgress)>> onProgressChanged;
    std::vector<std::function<void(const std::string& url)>> onLoadResource, onPageStarted, onPageFinished;
    std::vector<std::function<bool(const std::string& msg)>> onConsoleMessage;
    std::vector<std::function<bool(int errorCode, const std::string& error, const std::string& failingUrl)>> onReceivedError;
    std::vector<std::function<bool(const std::string& scheme, const std::string& url)>> overrideUrl;

    // Creates the view at `rect`, with y from the top of the screen. If the view exists, moves it there and calls onInitComplete at once.
    void Init(Rect rect);
    void Resize(Rect rect);
    void LoadURL(const std::string& url, const std::string& authStr = "");
    void ClearRequestHeader();
    void SetRequestHeader(const std::string& key, const std::string& value);
    void SetVisibility(bool isVisible);
    void SetVisibilityLock(bool f) { isVisibilityLock_ = f; }  // while locked, the view can't be shown
    void EvaluateJS(const std::string& js);
    void SetPadding(float left, float top, float right, float bottom);
    void OnPause();
    void OnResume();

private:
    void OnReady() override;
    void OnProgress(int percent) override;
    bool OnConsoleMessage(int line, const std::string& message) override;
    void OnResource(const std::string& url) override;
    void OnPageStarted(const std::string& url) override;
    void OnPageFinished(const std::string& url) override;
    bool OnError(int code, const std::string& error, const std::string& url) override;
    bool OnScriptCall(const std::string& function, const std::string& arguments, std::string& answer) override;
    bool OnAppLink(const std::string& scheme, const std::string& url) override;

    bool isVisibilityLock_ = false;
    static inline WebPages* mainObject_ = nullptr;  // null until the first Init
};

// A component on the object of a NativeWebview implements this to set the view up.
class INativeWebviewSettings {
public:
    virtual ~INativeWebviewSettings() = default;
    virtual void WebviewInitSettings(NativeWebviewObject& webview) = 0;  // called before webview.Init
    virtual void WebviewInitCallback(NativeWebviewObject& webview) = 0;  // sets the handlers
};

}  // namespace QeltNativeLib
