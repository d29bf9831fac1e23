// Asks whether to replace one card by another, and shows what would change.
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

    // ---- set these right after opening the popup ----
    std::string MessageTextKey;
    Connection::CardStatus FromCardStatus, ToCardStatus;
    std::optional<bool> FromAwakening, ToAwakening;  // which picture to show; if not set, the card's own state decides

    void Initialize() override;
    void OnClickDisplayToggle(int iToggleID, bool iIsOn);  // on: skills, off: centre effects

private:
    void _RefreshCard(std::string_view side, const Connection::CardStatus& card, std::optional<bool> awakening);
    void ShowDifference(std::string_view row, int difference);
};

}  // namespace Ovra
