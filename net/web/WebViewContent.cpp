/*
 * Shows web pages in a popup, in one of three ways: a single page, tabs, or a sequence of pages
 * with a Next button. Each way starts with Open, which creates the content and sets the title and
 * link handler, and then loads its first page. After that, OnChangeContentTab switches between
 * tabs, while OnClickButton leads to NextPage and ShowPage or closes the popup. tabInfo_ holds the
 * pages for both tabs and sequences, and mode_ keeps NextPage from acting outside a sequence.
 */
#include "net/web/WebViewContent.h"

#include "engine/draw/Afterimage.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/web/WebviewUrl.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

namespace {
constexpr PopupAnswer Next = PopupAnswer::Ok;
constexpr float TabHeight = 72, PageFade = 0.2f;
}  // namespace

Ref<WebViewContent> WebViewContent::Open(std::string_view titleKey, HiddenCallback onHidden, DestroyCallback onDestroyed,
                                         OverrideUrlCallback onLink) {
    const auto content =
        PopupManager::Instance()->ShowContent<WebViewContent>("Common/WebViewContent", std::move(onHidden), std::move(onDestroyed), Priority);
    // Callers get null too and have to test for it before they touch the content.
    if (!content) return nullptr;
    content->TitleTextKey = titleKey;
    // Without a callback, the controller keeps whatever link handling it has.
    if (onLink) content->irWebviewController->SetOverrideUrlCallBack(std::move(onLink));
    return content;
}

Ref<WebViewContent> WebViewContent::ShowPopup(std::string_view iTitleKey, const std::string& iURL, HiddenCallback iOnHiddenCallback,
                                              DestroyCallback iOnDestroyCallback, OverrideUrlCallback iOverrideUrlCallBack) {
    const auto content = Open(iTitleKey, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), std::move(iOverrideUrlCallBack));
    if (content) content->irWebviewController->LoadURL(iURL);
    return content;
}

Ref<WebViewContent> WebViewContent::ShowPopup(std::string_view iTitleKey, std::vector<TabInfo> iTabInfo, int iSelectTabIndex,
                                              HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                                              OverrideUrlCallback iOverrideUrlCallBack, const std::string& iStartURL) {
    const auto content = Open(iTitleKey, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), std::move(iOverrideUrlCallBack));
    if (!content) return nullptr;
    // A start URL wins over the selected tab's own page, though that tab is still the one marked
    // as selected. The index is checked by at() only if there is no start URL.
    const std::string url = iStartURL.empty() ? iTabInfo.at(size_t(iSelectTabIndex)).url : iStartURL;
    if (!url.empty()) content->irWebviewController->LoadURL(url);
    for (const TabInfo& tab : iTabInfo) content->TabContentInfoList.push_back({tab.textKey, nullptr});
    Rectangle& page = *content->irWebviewController->Place().Rect();
    // Lowers the top edge alone: an upper offset of 0 becomes -72, while the bottom stays in
    // place.
    page.SetOffsetMax(page.OffsetMax() - Vector2(0, TabHeight));  // the tabs stand above it
    content->mode_ = Mode::Tab;
    content->tabInfo_ = std::move(iTabInfo);
    content->SelectTabIndex = iSelectTabIndex;
    return content;
}

Ref<WebViewContent> WebViewContent::ShowNews(int page, const std::string& iStartURL) {
    // The order of this list gives page its meaning: 0 is GetBugInfo, 1 is GetEventInfo and 2 is
    // GetUpdateInfo. Reordering the tabs changes what callers open.
    return ShowPopup("title_menu_popup_10",
                     {{"title_menu_popup_32", WebviewUrl::GetBugInfo()},
                      {"title_menu_popup_31", WebviewUrl::GetEventInfo()},
                      {"title_menu_popup_30", WebviewUrl::GetUpdateInfo()}},
                     page, {}, {}, {}, iStartURL);
}

void WebViewContent::ShowTermsOfService() {
    // Index 1 opens the second tab, GetPolicy, first.
    ShowPopup("navi_support_06", {{"navi_support_08", WebviewUrl::GetCopyright()}, {"navi_support_07", WebviewUrl::GetPolicy()}}, 1);
}

Ref<WebViewContent> WebViewContent::ShowTransitionPopup(std::string_view iTitleKey, std::vector<TabInfo> iPageInfo, HiddenCallback iOnHiddenCallback,
                                                        DestroyCallback iOnDestroyCallback, OverrideUrlCallback iOverrideUrlCallBack) {
    const auto content = Open(iTitleKey, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), std::move(iOverrideUrlCallBack));
    if (!content) return nullptr;
    // The Next button bears the textKey of the page being shown, beginning with page 0. An empty
    // page list makes at(0) throw.
    content->ButtonInfoList = {{PopupAnswer::Cancel, PopupButtonType::White, PopupButtonClickSE::Cancel, "common_popup_btn_close"},
                               {Next, PopupButtonType::Red, PopupButtonClickSE::Decide, iPageInfo.at(0).textKey, false}};
    content->mode_ = Mode::Transition;
    content->tabInfo_ = std::move(iPageInfo);
    content->ShowPage();
    return content;
}

void WebViewContent::OnChangeContentTab(int iTabIndex) {
    // While tabInit_ is false, a call only sets it and returns. The tab and page that ShowPopup
    // has chosen thus stay, even if it was given a start URL that belongs to no tab.
    if (!std::exchange(tabInit_, true)) return;
    SelectTabIndex = iTabIndex;
    if (tabInfo_.size() < 2) return;
    Afterimage::Keep(4, PageFade);  // the old page fades out instead of vanishing
    irWebviewController->LoadURL(tabInfo_.at(size_t(iTabIndex)).url);
}

void WebViewContent::OnClickButton(PopupAnswer answer) {
    if (answer == Next) return NextPage();
    if (answer != PopupAnswer::Cancel) return;
    // The image has to be kept before SetCloseState, while the page is still there to be seen.
    Afterimage::Keep(0, PageFade);  // the page fades with its window
    irWebviewController->SetCloseState();
    Hidden(answer);
}

void WebViewContent::NextPage() {
    // With three pages, pageIndex_ stops at 2: there 2 + 1 >= 3 holds, and a further click does
    // nothing.
    if (mode_ != Mode::Transition || pageIndex_ + 1 >= int(tabInfo_.size())) return;
    ++pageIndex_;
    Vyxo::GetGUI(Window->GetButton(Next)->Host(), "Text").SetText(TextOf(tabInfo_[size_t(pageIndex_)].textKey));
    // Disabled before the load, so the player can't skip ahead. ShowPage's handler enables it
    // again.
    Window->SetButtonEnable(Next, false);
    ShowPage();
}

// Loads the page at pageIndex_. Once it is there, the Next button is enabled, unless the page's TabInfo forbids it.
void WebViewContent::ShowPage() {
    const TabInfo& page = tabInfo_.at(size_t(pageIndex_));
    // Without a URL nothing is loaded, so no finish event will enable Next for this page.
    if (page.url.empty()) return;
    // The handler is set before the load so that it can't miss the end. It remembers its page
    // number: if page 0 finishes when pageIndex_ is already 1, the numbers differ and Next stays
    // as it is.
    irWebviewController->SetOverridePageFinished([this, page = pageIndex_](const std::string&) {
        if (page == pageIndex_ && tabInfo_[size_t(page)].isPageFinishBtnActive) Window->SetButtonEnable(Next, true);
    });
    irWebviewController->LoadURL(page.url);
}

}  // namespace Ovra

DESCRIBE(Ovra::WebViewContent, FIELDS(irWebviewController))
