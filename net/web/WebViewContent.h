// Web pages in a popup: one page, tabs with a page each, or pages that follow each other.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "net/web/WebviewController.h"

namespace Ovra {

//   WebViewContent::ShowPopup("navi_09", WebviewUrl::GetHelp());
class WebViewContent : public ViewPopupContentBase {
    COMPONENT(WebViewContent, ViewPopupContentBase)
public:
    static constexpr uint32_t Priority = 10000;

    struct TabInfo {
        std::string textKey;  // the tab's text; in ShowTransitionPopup, that of the button below this page
        std::string url;
        bool isPageFinishBtnActive = true;  // only for ShowTransitionPopup: whether the button below the page is enabled once the page has loaded
    };

    Ref<WebviewController> irWebviewController;

    // Returns null if no popup can open. iOverrideUrlCallBack is called once, for a link with the game's own scheme.
    static Ref<WebViewContent> ShowPopup(std::string_view iTitleKey, const std::string& iURL, HiddenCallback iOnHiddenCallback = {},
                                         DestroyCallback iOnDestroyCallback = {}, OverrideUrlCallback iOverrideUrlCallBack = {});
    static Ref<WebViewContent> ShowPopup(std::string_view iTitleKey, std::vector<TabInfo> iTabInfo, int iSelectTabIndex,
                                         HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                                         OverrideUrlCallback iOverrideUrlCallBack = {}, const std::string& iStartURL = {});
    static Ref<WebViewContent> ShowTransitionPopup(std::string_view iTitleKey, std::vector<TabInfo> iPageInfo, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {}, OverrideUrlCallback iOverrideUrlCallBack = {});
    enum News { Bugs, Events, Updates };
    static Ref<WebViewContent> ShowNews(int page = Updates, const std::string& iStartURL = {});
    static void ShowTermsOfService();  // with a tab for the copyright notices

    bool HasShownPage() const { return irWebviewController->HasShownPage(); }

    void OnClickButton(PopupAnswer answer) override;
    void OnChangeContentTab(int iTabIndex) override;

private:
    enum class Mode { Defalut, Tab, Transition };

    static Ref<WebViewContent> Open(std::string_view titleKey, HiddenCallback onHidden, DestroyCallback onDestroyed, OverrideUrlCallback onLink);
    void ShowPage();
    void NextPage();

    Mode mode_ = Mode::Defalut;
    std::vector<TabInfo> tabInfo_;
    int pageIndex_ = 0;
    bool tabInit_ = false;  // true after the first call of OnChangeContentTab, which is ignored
};

}  // namespace Ovra
