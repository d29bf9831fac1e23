/*
 * Shows a web page in the native view over a popup and keeps the view hidden until the page has
 * arrived. LoadURL marks the page as coming and starts Load, or keeps the address for OnEnabled if
 * the object isn't running yet. The view's handlers then move the page to shown or missing and
 * store what happened, and OnStep updates the note and hands the stored events on. SetVisible has
 * an effect only in the state Shown, so nobody can bring up a page that is still loading or has
 * failed.
 */
#include "net/web/WebviewController.h"

#include "engine/core/FrameTime.h"
#include "engine/device/DeviceInfo.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "net/RequestWriter.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra {

namespace {
// Loading this empty page unloads the real one.
const std::string Blank = "about:blank";
// Only the controller noted here is shown again, so a page that was hidden for another reason
// stays hidden.
Ref<WebviewController> covered;  // the controller whose page is hidden while another popup is in front
}  // namespace

void WebviewController::WebviewInitSettings(QeltNativeLib::NativeWebviewObject& webview) {
    webview_ = webview.shared_from_this();
    WebPageSettings& settings = webview.settingparams;
    settings.suffixUserAgent = "/webview:android";
    settings.isZoomSupport = true;
    settings.overrideURLScheme = "lumethquay:app;mailto:default;browser:default";
    settings.isSelectEnable = false;
    // The view starts hidden; onPageFinished is what first shows it.
    settings.isInitWithWindwShow = false;
    settings.isHorizontalScrollBarEnabled = settings.isVerticalScrollBarEnabled = true;
    settings.OverScrollMode = WebPageSettings::OverScrollNever;
}

// These handlers show or hide the view at once, and store events. OnStep then calls the popup's callbacks.
void WebviewController::WebviewInitCallback(QeltNativeLib::NativeWebviewObject& webview) {
    const Ref<WebviewController> self = this;
    webview.onInitComplete = {[self] {
        if (self) self->isInit_ = true;
    }};
    webview.onProgressChanged.clear();
    webview.onConsoleMessage.clear();
    webview.onLoadResource.clear();
    webview.onPageStarted.clear();
    webview.onPageFinished = {[self](const std::string& url) {
        // After an error the blank page is loaded and finishes too. If that counted, Missing would
        // turn into Shown, and an empty view would cover the note.
        if (!self || url == Blank) return;
        self->page_ = Page::Shown;
        self->hasShownPage_ = true;
        self->SetVisible();
        self->lastUrlPageFinished_ = url;
    }};
    webview.onReceivedError = {[self](int, const std::string& error, const std::string& failingUrl) {
        // A missing icon doesn't make the page itself a failure, so the page stays as it is.
        if (failingUrl.ends_with("favicon.ico") || error.starts_with("android.webkit.WebResourceResponse")) return true;
        if (self) self->page_ = Page::Missing;
        // This part doesn't need the controller, so a failed page is hidden and unloaded even when
        // self is null.
        auto& view = QeltNativeLib::NativeWebviewObject::CreateWebview();
        view.SetVisibility(false);
        view.LoadURL(Blank);
        return true;
    }};
    webview.overrideUrl = {[self](const std::string& scheme, const std::string& url) {
        if (self) self->lastOverrideUrl_ = Link{scheme, url};
        return true;
    }};
}

void WebviewController::OnStep() {
    // The page is hidden while another popup is in front of its own.
    if (const auto* popup = Host()->GetAbove<Vyxo::Dialog::VyxoDialogBase>(); popup && popup->Status == Vyxo::Dialog::DialogStatus::Active) {
        if (Vyxo::Dialog::VyxoDialogSystem::Instance()->GetForegroundDialog() != popup) {
            // Repeated in each step while the popup is covered, because a page that finishes
            // loading meanwhile is shown at once by onPageFinished and must be hidden again.
            covered = this;
            SetInvisible();
        } else if (covered == this) {
            covered = nullptr;
            SetVisible();
        }
    }
    ShowNote();
    // The event and the callback are both taken out before the call, so a callback can set a new
    // one or load another page without it being wiped afterwards. An event without a callback is
    // dropped.
    if (const auto url = std::exchange(lastUrlPageFinished_, std::nullopt))
        if (const auto callback = std::exchange(overridePageFinished_, nullptr)) callback(*url);
    if (const auto link = std::exchange(lastOverrideUrl_, std::nullopt))
        if (const auto callback = std::exchange(overrideUrlCallBack_, nullptr)) callback(link->scheme, link->url);
}

void WebviewController::ShowNote() const {
    constexpr double Patience = 0.5;  // seconds until the note says that the page is loading
    const bool isMissing = page_ == Page::Missing;
    // A failure is told at once, a slow page only after the wait: if it was asked for at 10.0, the
    // note appears after 10.5. Pages that come sooner never make it flash.
    irNote->SetActive(isMissing || (page_ == Page::Coming && FrameTime::RealTime() - asked_ > Patience));
    Vyxo::GetGUI(irNote, "Text").SetText(TextOf(isMissing ? "common_page_not_loaded" : "common_page_loading"));
}

void WebviewController::LoadURL(const std::string& url) {
    page_ = Page::Coming;
    asked_ = FrameTime::RealTime();
    SetInvisible();
    // A second address that comes before the object runs replaces the first.
    if (IsRunning()) StartRoutine(Load(url));
    else waitingUrl_ = url;
}

void WebviewController::OnEnabled() {
    // Emptied as it is taken, so that enabling the object again doesn't reload the page.
    if (!waitingUrl_.empty()) StartRoutine(Load(std::exchange(waitingUrl_, {})));
}

Routine WebviewController::Load(std::string url) {
    if (!isInit_) co_await NextFrame();
    if (!webview_) co_return;
    // Undoes the lock of SetCloseState, which would otherwise keep the new page hidden.
    webview_->SetVisibilityLock(false);
    // Must come before the time is set, since SetFixedHeaders clears all headers first. The time
    // is renewed for each load.
    if (!isSetHeader_) SetFixedHeaders();
    webview_->SetRequestHeader("X-Device-Time", TimeUtility::GetNowTime().ToLocal().Text("yyyy-MM-ddTHH:mm:ss.FFFFFFFzzz"));
    webview_->LoadURL(url);
}

void WebviewController::SetFixedHeaders() {
    const DeviceInfo& device = DeviceInfo::Get();
    webview_->ClearRequestHeader();
    webview_->SetRequestHeader("X-Application-Version", device.appVersion);
    webview_->SetRequestHeader("X-Engine-Version", device.engineVersion);
    webview_->SetRequestHeader("X-Device-Name", device.model);
    webview_->SetRequestHeader("X-Os-Name", "android");
    webview_->SetRequestHeader("X-Os-Version", Connection::RequestWriter::GetOSVersion());
    webview_->SetRequestHeader("X-Platform-User-Id", device.deviceId);
    // The flag is static: the first controller that loads a page sets these headers for all later
    // ones.
    isSetHeader_ = true;
}

void WebviewController::SetVisible() {
    if (webview_ && page_ == Page::Shown) webview_->SetVisibility(true);
}

void WebviewController::SetInvisible() {
    if (webview_) webview_->SetVisibility(false);
}

void WebviewController::SetCloseState() {
    if (!webview_) return;
    // page_ isn't changed here, so a later SetVisible may still ask for the view. The lock keeps
    // it hidden until Load lifts it.
    webview_->SetVisibilityLock(true);
    webview_->SetVisibility(false);
    webview_->LoadURL(Blank);
}

}  // namespace Ovra

DESCRIBE(Ovra::WebviewController, FIELDS(irNote))
