/*
 * Shows a web page in a popup and waits until it is gone, then acts on the address with which it
 * ended. The page's callback and the waiting routine share one Answer: the callback stores the
 * address and closes the page, and the routine goes on once the page no longer exists. ReadResult
 * turns the address into parameters. A transfer then stores the account before it touches any
 * preference, and restarts the game after the player has seen the message.
 */
#include "title/AccountPages.h"

#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/data/Preferences.h"
#include "engine/data/Resources.h"
#include "engine/link/Address.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionUtility.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/views/UIManager.h"

namespace Ovra::AccountPages {
namespace {

constexpr std::string_view PageTitle = "navi_takeover_title";

// A page and the result address that it has opened. The address may hold a secret: it is never logged.
struct Answer {
    Ref<WebViewContent> page;
    std::optional<std::string> url;
};
using AnswerPtr = std::shared_ptr<Answer>;

// Closes the page when it opens a result address.
OverrideUrlCallback TakeInto(AnswerPtr answer) {
    // The callback holds the shared pointer by value, so the Answer lives as long as either the
    // page or the routine still needs it.
    return [answer](const std::string&, const std::string& url) {
        answer->url = url;
        if (answer->page) answer->page->Hidden(PopupAnswer::Cancel);
    };
}

// Ends on both ways out, with a result or closed by the player, because it watches the page
// itself. The caller tells them apart by whether the url was set.
Routine WaitForPage(AnswerPtr answer, Ref<WebViewContent> page) {
    answer->page = page;
    while (answer->page) co_await NextFrame();
}

Routine ShowResult(std::string_view titleKey, std::string_view messageKey) {
    co_await AnswerTo(KeyPopup::Show(titleKey, messageKey, MessagePopupButtonType::Close));
}

// A missing parameter reads as an empty string, so callers need just one check. The reference
// points into the map or to the static string, so the map has to outlive it.
const std::string& Get(const Parameters& parameters, std::string_view name) {
    static const std::string none;
    const auto found = parameters.find(name);
    return found == parameters.end() ? none : found->second;
}

bool Store(const std::string& userId, const std::string& secret) {
    // If the account can't be stored, the preferences stay untouched and the device keeps its
    // former state.
    if (!ConnectionUtility::StoreAccount(userId, secret)) return false;
    Preferences::SetInt(PlayerPrefsKey::Transfer2ToS, 1);
    Preferences::SetInt(PlayerPrefsKey::InitUserSetting, 1);
    Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
    Preferences::Save();
    return true;
}

Routine Restart() {
    // The fade is left out if no frame exists; the restart itself must happen either way.
    if (const auto frame = UIManager::Instance()) {
        frame->Filter->Show(0.4f);
        co_await frame->Filter->WaitAnimation();
    }
    Resources::FreeUnused();
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::Initialize;
    Scenes::Load("Boot");
}

}  // namespace

std::optional<Parameters> ReadResult(std::string_view url, std::string_view operation) {
    const std::vector<std::string> parts = Strings::Split(url, "?");
    if (parts.size() != 2 || !parts[0].ends_with(operation)) return std::nullopt;
    Parameters parameters;
    for (const std::string& piece : Strings::Split(parts[1], "&")) {
        // The text is split before it is decoded, so an encoded "&" or "=" stays part of its
        // value. Of "result=1&uid=7&x=" the first two are kept, and x is dropped for want of a
        // value.
        const std::vector<std::string> pair = Strings::Split(piece, "=");
        if (pair.size() != 2 || pair[0].empty() || pair[1].empty()) continue;
        // Names are compared after decoding, so two spellings of one name count as a repetition.
        // The empty map has no "result", which both routines treat as a failure.
        if (!parameters.emplace(Address::Decode(pair[0]), Address::Decode(pair[1])).second) return Parameters();
    }
    return parameters;
}

Routine ConnectZelqid(std::string url) {
    const auto answer = std::make_shared<Answer>();
    co_await WaitForPage(answer, WebViewContent::ShowPopup(PageTitle, url, {}, {}, TakeInto(answer)));
    const auto result = answer->url ? ReadResult(*answer->url, "connect_zelqid") : std::nullopt;
    // Without a result address, for example when the player closed the page, there is nothing to
    // report. An address that does belong here but lacks result 1 leads to the other message.
    if (!result) co_return;
    if (Get(*result, "result") == "1") co_await ShowResult("title_menu_popup_50", "title_menu_popup_51");
    else co_await ShowResult("title_menu_popup_52", "title_menu_popup_53");
}

Routine Transfer(std::string url) {
    const auto answer = std::make_shared<Answer>();
    const std::vector<WebViewContent::TabInfo> pages{
        {"common_popup_btn_next", WebviewUrl::GetTransfer(1)},
        {"common_popup_btn_ok", WebviewUrl::GetTransfer(2)},
        {"common_popup_btn_ok", url, false},
    };
    co_await WaitForPage(answer, WebViewContent::ShowTransitionPopup(PageTitle, pages, {}, {}, TakeInto(answer)));
    const auto result = answer->url ? ReadResult(*answer->url, "transfer") : std::nullopt;
    if (!result) co_return;
    // These refer into result, which the coroutine keeps until its end, so they stay valid across
    // each co_await.
    const std::string &userId = Get(*result, "uid"), &secret = Get(*result, "secret");
    // A result of 1 isn't enough: storing an empty id or secret would replace a usable account.
    if (Get(*result, "result") != "1" || userId.empty() || secret.empty()) {
        co_await ShowResult("title_menu_popup_56", "title_menu_popup_57");
    } else if (!Store(userId, secret)) {
        co_await ShowResult("title_storage_free_00", "title_storage_free_01");
    } else {
        co_await ShowResult("title_menu_popup_54", "title_menu_popup_55");
        // Reached only after the account was stored and the message closed. The two failures end
        // the routine without a restart.
        co_await Restart();
    }
}

}  // namespace Ovra::AccountPages
