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

    // The player's choices for one list. The popup offers only the sections that are set.
    struct SortFilterInfo {
        int SelectTabIndex = 0;  // the tab on which the player last confirmed
        std::optional<CardSortFilterContentDef::StatusInfo> Status;
        std::optional<CardSortFilterContentDef::ProfileInfo> Profile;
        std::optional<CardSortFilterContentDef::IdolInfo> Idol;

        SortFilterInfo(bool iStatus, bool iProfile, bool iIdol);
        void SetToCardParamList(CardIconParamList& list) const;  // applies only the section of tab SelectTabIndex
    };

    Ref<CardSortFilterContentDef::CSFCIdol> Idol;
    Ref<CardSortFilterContentDef::CSFCProfile> Profile;
    Ref<CardSortFilterContentDef::CSFCStatus> Status;

    // Writes the choices into iSortFilterInfo. Calls iFinishCallback with true if the player has confirmed, else with false.
    static Ref<CardSortFilterContent> Show(std::shared_ptr<SortFilterInfo> iSortFilterInfo, std::function<void(bool)> iFinishCallback);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
    void OnChangeContentTab(int iTabIndex) override;

private:
    std::shared_ptr<SortFilterInfo> sortFilter_;
};

}  // namespace Ovra
