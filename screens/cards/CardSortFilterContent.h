// The popup for the order and the filter of a card list.
#pragma once
#include <optional>

#include "frame/popups/ViewPopupContentBase.h"
#include "screens/cards/CSFCIdol.h"
#include "screens/cards/CSFCProfile.h"
#include "screens/cards/CSFCStatus.h"

namespace Ovra {

class CardSortFilterContent : public ViewPopupContentBase {
    COMPONENT(CardSortFilterContent, ViewPopupContentBase)
public:
    enum Tab { IdolTab, ProfileTab, StatusTab };

    // The choices of one list. A section that is absent isn't offered.
    struct SortFilterInfo {
        int SelectTabIndex = 0;  // last confirmed
        std::optional<CardSortFilterContentDef::StatusInfo> Status;
        std::optional<CardSortFilterContentDef::ProfileInfo> Profile;
        std::optional<CardSortFilterContentDef::IdolInfo> Idol;

        SortFilterInfo(bool iStatus, bool iProfile, bool iIdol);
        void SetToCardParamList(CardIconParamList& list) const;  // the section of the selected tab
    };

    Ref<CardSortFilterContentDef::CSFCIdol> Idol;
    Ref<CardSortFilterContentDef::CSFCProfile> Profile;
    Ref<CardSortFilterContentDef::CSFCStatus> Status;

    // The record changes in place; the callback tells whether the player has confirmed.
    static Ref<CardSortFilterContent> Show(std::shared_ptr<SortFilterInfo> iSortFilterInfo, std::function<void(bool)> iFinishCallback);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
    void OnChangeContentTab(int iTabIndex) override;

private:
    std::shared_ptr<SortFilterInfo> sortFilter_;
};

}  // namespace Ovra
