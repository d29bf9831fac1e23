/*
 * Carries the player's choice of time limit and type between the two toggle groups, the filter
 * enums of the connection and the key of a text. SetSortParamator must come before Initialize,
 * which selects the toggles from the stored value; GetSortParamator reads the toggles back.
 */
#include "screens/items/PresentSortContent.h"

#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

Connection::PresentEndDateType PresentSortParameter::EndDateType() const {
    switch (AllLimit) {
        case LimitEnum::On: return Connection::PresentEndDateType::Limited;
        case LimitEnum::Off: return Connection::PresentEndDateType::UnLimited;
        // All becomes None, which stands for no filter here and in FilterType.
        default: return Connection::PresentEndDateType::None;
    }
}

Connection::PresentFilterType PresentSortParameter::FilterType() const {
    switch (AllType) {
        case TypeEnum::Idol: return Connection::PresentFilterType::Idol;
        case TypeEnum::Item: return Connection::PresentFilterType::Item;
        case TypeEnum::Manny: return Connection::PresentFilterType::Money;
        case TypeEnum::Other: return Connection::PresentFilterType::Other;
        default: return Connection::PresentFilterType::None;
    }
}

// The type wins: Idol with limit On gives "present_sort_003", and the limit isn't named.
std::string_view PresentSortParameter::TextKey() const {
    switch (AllType) {
        case TypeEnum::Idol: return "present_sort_003";
        case TypeEnum::Item: return "present_sort_004";
        case TypeEnum::Manny: return "present_sort_005";
        case TypeEnum::Other: return "present_sort_006";
        default: break;
    }
    switch (AllLimit) {
        case LimitEnum::On: return "present_sort_001";
        case LimitEnum::Off: return "present_sort_002";
        default: return "present_sort_000";
    }
}

void PresentSortContent::Initialize() {
    ViewPopupContentBase::Initialize();
    AllLimit_Toggle->SelectToggleID = int(presentSortParameter_.AllLimit);
    AllType_Toggle->SelectToggleID = int(presentSortParameter_.AllType);
    // Refreshed after both ids are set, so the groups show the new choice.
    AllLimit_Toggle->Refresh();
    AllType_Toggle->Refresh();
}

// The ids are cast unchecked, so toggle ids and enum values must stay in step.
PresentSortParameter PresentSortContent::GetSortParamator() const {
    return {PresentSortParameter::LimitEnum(AllLimit_Toggle->SelectToggleID), PresentSortParameter::TypeEnum(AllType_Toggle->SelectToggleID)};
}

}  // namespace Ovra

DESCRIBE(Ovra::PresentSortContent, FIELDS(AllLimit_Toggle, AllType_Toggle))
