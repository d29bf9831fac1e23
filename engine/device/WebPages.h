// The program's web view, of which there is only one.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Vector.h"
#include "engine/device/Service.h"
#include "engine/device/WebPage.h"

struct WebPageSettings {
    static constexpr int OverScrollNever = 2;

    bool isDomStorageEnable = true;
    bool isClearCache = true;
    std::string prefixUserAgent;
    std::string suffixUserAgent;
    std::string replaceUserAgent;
    bool isInitWithWindwShow = true;
    bool isCheckURL = true;
    std::string javascriptInterfaceName = "NativeInterface";
    // Entries "scheme:handling" joined by ";". Addresses of a scheme handled as "app" go to the listener.
    std::string overrideURLScheme = "mailto:default;engine:app";
    bool isSelectEnable = false;
    int OverScrollMode = OverScrollNever;
    bool isHorizontalFadingEdgeEnabled = false;
    bool isVerticalFadingEdgeEnabled = false;
    bool isHorizontalScrollBarEnabled = true;
    bool isVerticalScrollBarEnabled = false;
    bool isUseWideViewPort = true;
    bool isLoadWithOverviewMode = true;
    bool isZoomSupport = false;
};

class WebPageListener {
public:
    virtual ~WebPageListener() = default;
    virtual void OnReady() {}
    virtual void OnProgress(int percent) {}
    virtual bool OnConsoleMessage(int line, const std::string& message) { return false; }
    virtual void OnResource(const std::string& url) {}
    virtual void OnPageStarted(const std::string& url) {}
    virtual void OnPageFinished(const std::string& url) {}
    virtual bool OnError(int code, const std::string& error, const std::string& url) { return false; }
    // A script of the page calls the game; returns true if this listener has answered.
    virtual bool OnScriptCall(const std::string& function, const std::string& arguments, std::string& answer) { return false; }
    virtual bool OnAppLink(const std::string& scheme, const std::string& url) { return false; }
};

// The desktop's stand-in fetches pages and offers their texts, pictures and links; it runs no scripts. Loads
// requested before OnReady wait for it; then only the latest of them starts. "about:blank" is an empty page, which needs no server.
class WebPages : public Service<WebPages> {
public:
    // Rectangles are in logical units with y counted from the top of the screen. The view is created once: opening it
    // again only moves it, without another OnReady.
    virtual void Open(Rect area, const WebPageSettings& settings) = 0;
    virtual void SetListener(std::shared_ptr<WebPageListener> listener) = 0;
    virtual void Resize(Rect area) = 0;
    virtual void SetPadding(float left, float top, float right, float bottom) = 0;
    virtual void SetVisible(bool visible) = 0;
    virtual void Load(const std::string& url, const std::string& authorization = "") = 0;
    virtual void SetHeader(const std::string& name, const std::string& value) = 0;  // sent by each later Load, until ClearHeaders
    virtual void ClearHeaders() = 0;
    virtual void RunScript(const std::string& script) = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;

    // For the code that draws the view and handles touches in it.
    virtual const WebPageView& View() const = 0;
    virtual void Follow(const std::string& url) = 0;  // opens a link that the player has touched

    static std::unique_ptr<WebPages> MakeStandIn();
};
