// A popup to choose which mails or blog entries MobilePopup lists, and in which order.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Enums.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class MobileSortCContent : public ViewPopupContentBase {
    COMPONENT(MobileSortCContent, ViewPopupContentBase)
public:
    static constexpr const char* CONTENT_PATH = "Home/Mobile/MobileSortCContent";

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> filterToggleGroup;        // all, unread, read
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> sequenceSortToggleGroup;  // the newest first, the oldest first

    static Ref<CommonPopupWindow> Show(int iFilterToggleID, int iSelectToggleID);
    static Ref<CommonPopupWindow> Show(Connection::MailState iFilterState, bool iSortIsAscendingSequence);
    static Ref<CommonPopupWindow> Show(Connection::BlogState iFilterState, bool iSortIsAscendingSequence);
};

}  // namespace Ovra
