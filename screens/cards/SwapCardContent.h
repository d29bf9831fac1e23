// Asks whether one card is to take another's place, and shows what would change.
#pragma once
#include <optional>

#include "engine/core/Vector.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class SwapCardContent : public ViewPopupContentBase {
    COMPONENT(SwapCardContent, ViewPopupContentBase)
public:
    Color UpArrowColor, DownArrowColor;

    // ---- set right after it was opened ----
    std::string MessageTextKey;
    Connection::CardStatus FromCardStatus, ToCardStatus;
    std::optional<bool> FromAwakening, ToAwakening;  // in place of the cards' own

    void Initialize() override;
    void OnClickDisplayToggle(int iToggleID, bool iIsOn);  // skills or centre effects

private:
    void _RefreshCard(std::string_view side, const Connection::CardStatus& card, std::optional<bool> awakening);
    void ShowDifference(std::string_view row, int difference);
};

}  // namespace Ovra
