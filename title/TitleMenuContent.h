// The menu of the title: news, clearing the cache, contact and help.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class TitleMenuContent : public ViewPopupContentBase {
    COMPONENT(TitleMenuContent, ViewPopupContentBase)
public:
    enum class Menu { Information, CacheClear, Inquiry, FAQ, Num };
    static constexpr PopupAnswer ClearsCache{1};  // the popup's result if the player wants the cache cleared

    void OnMenuBtn(int iMenuId);

private:
    void AskCacheClear();
};

}  // namespace Ovra
