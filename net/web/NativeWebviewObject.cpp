/*
 * Passes commands from the game to WebPages and events from WebPages to the lists of handlers.
 * CreateWebview makes the one shared object, and Init connects it as listener and opens the view.
 * Until that first Init, mainObject_ is null and the commands do nothing. Events that expect an
 * answer go through Ask or the callFromJS list, the others through Tell.
 */
#include "net/web/NativeWebviewObject.h"

#include "engine/core/Format.h"

namespace QeltNativeLib {
namespace {

// Iterates over a copy: handlers may replace the list.
template <class Handlers, class... Arguments>
void Tell(const Handlers& handlers, const Arguments&... arguments) {
    for (const auto& handler : Handlers(handlers)) handler(arguments...);
}

// Calls all handlers. Returns true if any of them has returned true.
template <class Handlers, class... Arguments>
bool Ask(const Handlers& handlers, const Arguments&... arguments) {
    bool isDone = false;
    // The |= doesn't short-circuit, so later handlers still run after one has returned true.
    for (const auto& handler : Handlers(handlers)) isDone |= handler(arguments...);
    return isDone;
}

}  // namespace

NativeWebviewObject& NativeWebviewObject::CreateWebview() {
    // The object has to be owned by a shared_ptr, because Init calls shared_from_this.
    if (!webviewobj) webviewobj = std::make_shared<NativeWebviewObject>();
    return *webviewobj;
}

void NativeWebviewObject::Init(Rect rect) {
    // Must be read before the next line sets the pointer, or the first Init would look like a
    // repeated one and Open would never run.
    const bool isThere = mainObject_ == &WebPages::Instance();
    mainObject_ = &WebPages::Instance();
    mainObject_->SetListener(shared_from_this());
    // On this path onInitComplete is left to OnReady. The path below has no Open to wait for, so
    // it tells the handlers itself.
    if (!isThere) return mainObject_->Open(rect, settingparams);
    mainObject_->Resize(rect);
    Tell(onInitComplete);
}

void NativeWebviewObject::Resize(Rect rect) {
    if (mainObject_) mainObject_->Resize(rect);
}
void NativeWebviewObject::LoadURL(const std::string& url, const std::string& authStr) {
    // A URL given before the first Init is dropped, not kept for later. Load from an
    // onInitComplete handler instead.
    if (mainObject_) mainObject_->Load(url, authStr);
}
void NativeWebviewObject::ClearRequestHeader() {
    if (mainObject_) mainObject_->ClearHeaders();
}
void NativeWebviewObject::SetRequestHeader(const std::string& key, const std::string& value) {
    if (mainObject_) mainObject_->SetHeader(key, value);
}
void NativeWebviewObject::SetVisibility(bool isVisible) {
    // The lock is checked only here, so setting it doesn't hide a view that is already visible.
    if (mainObject_) mainObject_->SetVisible(isVisible && !isVisibilityLock_);
}
void NativeWebviewObject::EvaluateJS(const std::string& js) {
    if (mainObject_) mainObject_->RunScript(js);
}
void NativeWebviewObject::SetPadding(float left, float top, float right, float bottom) {
    if (mainObject_) mainObject_->SetPadding(left, top, right, bottom);
}
void NativeWebviewObject::OnPause() {
    if (mainObject_) mainObject_->Pause();
}
void NativeWebviewObject::OnResume() {
    if (mainObject_) mainObject_->Resume();
}

void NativeWebviewObject::OnReady() { Tell(onInitComplete); }
void NativeWebviewObject::OnProgress(int percent) { Tell(onProgressChanged, percent); }
bool NativeWebviewObject::OnConsoleMessage(int line, const std::string& message) {
    return Ask(onConsoleMessage, Format("{0} (line:{1})", message, line));
}
void NativeWebviewObject::OnResource(const std::string& url) { Tell(onLoadResource, url); }
void NativeWebviewObject::OnPageStarted(const std::string& url) { Tell(onPageStarted, url); }
void NativeWebviewObject::OnPageFinished(const std::string& url) { Tell(onPageFinished, url); }
bool NativeWebviewObject::OnError(int code, const std::string& error, const std::string& url) { return Ask(onReceivedError, code, error, url); }
bool NativeWebviewObject::OnAppLink(const std::string& scheme, const std::string& url) { return Ask(overrideUrl, scheme, url); }
bool NativeWebviewObject::OnScriptCall(const std::string& function, const std::string& arguments, std::string& answer) {
    // The first handler that returns true ends the search, so its position in the list decides who
    // answers.
    for (const auto& handler : callFromJS)
        if (handler(function, arguments, answer)) return true;
    return false;
}

}  // namespace QeltNativeLib
