#include "engine/device/WebPages.h"

#include "engine/device/DeviceInfo.h"
#include "engine/device/PagePictures.h"
#include "engine/device/System.h"
#include "engine/link/Address.h"
#include "engine/link/Transfer.h"

namespace {

const std::string Blank = "about:blank";

// Returns the handling of a scheme, or "". The list has the form "scheme:handling;scheme:handling".
std::string Handling(std::string_view list, const std::string& scheme) {
    while (!list.empty()) {
        std::string_view entry = list.substr(0, list.find(';'));
        list.remove_prefix(std::min(list.size(), entry.size() + 1));
        if (Address::Scheme(entry) == scheme) return std::string(entry.substr(scheme.size() + 1));
    }
    return "";
}

// Never log an address here: some contain an account's secret.
class TextWebPages : public WebPages {
public:
    TextWebPages() { view_.page = std::make_shared<WebPage>(WebPage{.url = Blank}); }
    ~TextWebPages() override { Cancel(); }

    void Open(Rect area, const WebPageSettings& settings) override {
        view_.area = area;
        if (opened_) return;
        opened_ = true;
        settings_ = settings;
        view_.visible = settings.isInitWithWindwShow;
        Later([this] {
            ready_ = true;
            if (listener_) listener_->OnReady();
            if (auto load = std::exchange(waiting_, nullptr)) load();
        });
    }

    void SetListener(std::shared_ptr<WebPageListener> listener) override { listener_ = std::move(listener); }
    void Resize(Rect area) override { view_.area = area; }
    void SetPadding(float left, float top, float right, float bottom) override {
        view_.left = left, view_.top = top, view_.right = right, view_.bottom = bottom;
    }
    void SetVisible(bool visible) override { view_.visible = visible; }

    void Load(const std::string& url, const std::string& authorization) override {
        HttpHeaders headers = headers_;
        if (!authorization.empty()) headers.Set("Authorization", authorization);
        auto load = [this, url, headers] {
            sent_ = headers;
            origin_ = Address::Origin(url);
            isTouched_ = false;
            Go(url);
        };
        if (ready_) load();
        else waiting_ = load;
    }

    void SetHeader(const std::string& name, const std::string& value) override { headers_.Set(name, value); }
    void ClearHeaders() override { headers_.Clear(); }
    void RunScript(const std::string&) override {}
    void Pause() override {}
    void Resume() override {}

    const WebPageView& View() const override { return view_; }
    void Follow(const std::string& url) override {
        isTouched_ = true;
        Go(url);
    }

private:
    void Cancel() {
        if (transfer_) transfer_->Cancel();
        transfer_ = nullptr;
        ++turn_;
    }

    // Loads the address in the next phase Results, unless another one has been requested by then.
    void Go(const std::string& url) {
        Cancel();
        Later([this, url, turn = turn_] {
            if (turn != turn_) return;
            redirects_ = 0;
            Arrive(url, turn);
        });
    }

    void Arrive(const std::string& url, int turn) {
        std::string scheme = Address::Scheme(url);
        if (scheme == "http" || scheme == "https") {
            if (redirects_ == 0) Tell(&WebPageListener::OnPageStarted, url);
            if (turn == turn_) Fetch(url, turn);
        } else if (scheme == "about") {
            Tell(&WebPageListener::OnPageStarted, url);
            if (turn == turn_) Show({.url = url}, turn);
        } else if (Handling(settings_.overrideURLScheme, scheme) == "app") {
            if (auto listener = listener_) listener->OnAppLink(scheme, url);
        } else if (redirects_ == 0 || isTouched_) {  // a redirect opens something on the desktop only after a touch
            // "browser:ADDRESS" opens the address in the desktop's browser.
            System::OpenAddress(scheme == "browser" ? url.substr(scheme.size() + 1) : url);
        }
    }

    HttpHeaders HeadersFor(const std::string& url) const {
        // The player's identity is sent only to the server that the game has chosen, not to servers that its pages link to.
        HttpHeaders headers;
        if (Address::Origin(url) == origin_) headers = sent_;
        headers.Set("User-Agent", settings_.replaceUserAgent.empty()
                                      ? settings_.prefixUserAgent + "Lumeth/" + DeviceInfo::Get().appVersion + settings_.suffixUserAgent
                                      : settings_.replaceUserAgent);
        return headers;
    }

    void Fetch(const std::string& url, int turn) {
        transfer_ = Transfer::Start(
            {.url = url, .headers = HeadersFor(url), .connectLimit = 20, .limit = 60, .tellsProgress = true},
            [this, url, turn](Transfer::Result& result) {
                transfer_ = nullptr;
                Take(url, result, turn);
            },
            [this](int64_t received, int64_t total) {
                if (total > 0) Tell(&WebPageListener::OnProgress, static_cast<int>(received * 100 / total));
            });
    }

    void Take(const std::string& url, Transfer::Result& result, int turn) {
        constexpr int unknown = -1, connect = -6, timeout = -8, loop = -9, mostRedirects = 20;
        if (result.end != Transfer::End::Finished) {
            int code = result.end != Transfer::End::Error ? timeout : result.status ? unknown : connect;
            return Fail(code, result.error, url);
        }
        std::string target = result.headers.Get("Location");
        if (result.status / 100 == 3 && !target.empty()) {
            if (++redirects_ > mostRedirects) return Fail(loop, "too many redirects", url);
            return Arrive(Address::Resolve(url, target), turn);
        }
        if (result.status >= 400 && result.data.empty()) return Fail(unknown, "status " + std::to_string(result.status), url);
        std::string type = result.headers.Get("Content-Type");
        constexpr std::string_view mark = "charset=";
        size_t charset = type.find(mark);
        if (type.starts_with("text/plain")) return Show(WebPage::FromText(url, result.data), turn);
        Show(WebPage::FromHtml(url, result.data, charset == type.npos ? "" : type.substr(charset + mark.size())), turn);
    }

    void Fail(int code, const std::string& error, const std::string& url) {
        if (auto listener = listener_) listener->OnError(code, error, url);
    }

    void Show(WebPage page, int turn) {
        std::string url = page.url;
        view_.page = std::make_shared<WebPage>(std::move(page));
        pictures_.emplace(view_, [this](const std::string& picture) { return HeadersFor(picture); });
        Tell(&WebPageListener::OnProgress, 100);
        if (turn == turn_) Tell(&WebPageListener::OnPageFinished, url);
    }

    // Keeps the listener alive during the call, which may replace it.
    template <class... Parameters, class... Arguments>
    void Tell(void (WebPageListener::*notice)(Parameters...), const Arguments&... arguments) {
        if (auto listener = listener_) (listener.get()->*notice)(arguments...);
    }

    WebPageSettings settings_;
    WebPageView view_;
    std::shared_ptr<WebPageListener> listener_;
    bool opened_ = false, ready_ = false;
    std::function<void()> waiting_;  // the latest load requested before the view was ready
    HttpHeaders headers_;            // set by SetHeader; each Load sends them
    HttpHeaders sent_;               // headers of the latest Load, sent only to its origin
    std::string origin_;
    int turn_ = 0;  // the number of the present load
    int redirects_ = 0;
    bool isTouched_ = false;  // the present load comes from a link that the player has touched
    std::shared_ptr<Transfer> transfer_;
    std::optional<PagePictures> pictures_;  // downloads the pictures of the page in the view
};

}  // namespace

std::unique_ptr<WebPages> WebPages::MakeStandIn() { return std::make_unique<TextWebPages>(); }
