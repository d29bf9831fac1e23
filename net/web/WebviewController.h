// Loads pages into the web view with the game's headers. Callbacks report loaded pages and links with the game's scheme.
#pragma once
#include <functional>

#include "engine/core/SceneBehaviour.h"
#include "net/web/NativeWebviewObject.h"

namespace Ovra {

using OverrideUrlCallback = std::function<void(const std::string& scheme, const std::string& url)>;

class WebviewController : public SceneBehaviour, public QeltNativeLib::INativeWebviewSettings {
    COMPONENT(WebviewController, SceneBehaviour)
public:
    Ref<SceneObject> irNote;  // shown while a page loads slowly, or when it has failed

    void LoadURL(const std::string& url);
    bool HasShownPage() const { return hasShownPage_; }
    void SetVisible();
    void SetInvisible();
    void SetCloseState();  // hides the view until the next LoadURL, and unloads the page

    // Each callback is called once.
    void SetOverrideUrlCallBack(OverrideUrlCallback callback) { overrideUrlCallBack_ = std::move(callback); }  // for a link with the game's scheme
    void SetOverridePageFinished(std::function<void(const std::string& url)> callback) { overridePageFinished_ = std::move(callback); }

    void WebviewInitSettings(QeltNativeLib::NativeWebviewObject& webview) override;
    void WebviewInitCallback(QeltNativeLib::NativeWebviewObject& webview) override;

    void OnEnabled() override;
    void OnStep() override;

private:
    Routine Load(std::string url);
    void SetFixedHeaders();
    void ShowNote() const;

    enum class Page { Coming, Shown, Missing };
    Page page_ = Page::Coming;
    double asked_ = 0;  // when the page was requested
    bool hasShownPage_ = false;
    std::shared_ptr<QeltNativeLib::NativeWebviewObject> webview_;
    bool isInit_ = false;
    std::string waitingUrl_;
    std::optional<std::string> lastUrlPageFinished_;
    struct Link {
        std::string scheme, url;
    };
    std::optional<Link> lastOverrideUrl_;
    OverrideUrlCallback overrideUrlCallBack_;
    std::function<void(const std::string& url)> overridePageFinished_;
    static inline bool isSetHeader_ = false;
};

}  // namespace Ovra
