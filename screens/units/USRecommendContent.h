// Proposes five cards for a unit, by an idol type and a value that the player prefers.
#pragma once
#include <span>

#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class USRecommendContent : public ViewPopupContentBase {
    COMPONENT(USRecommendContent, ViewPopupContentBase)
public:
    enum class Prefer { None, Vocal, Dance, Visual, Life };

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;    // the toggles' ids are idol types; 0: no preference
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> StatusToggleGroup;  // the toggles' ids are values of Prefer

    std::vector<Connection::CardStatus> RecommendCardList;  // filled when the player confirms

    void OnClickButton(PopupAnswer answer) override;

    // Sorts the cards, the best first. The same idol may come twice.
    static std::vector<const Connection::CardStatus*> Sort(std::span<const Connection::CardStatus> cards, Connection::IdolType type, Prefer prefer);
};

namespace Lumeth {

// Tells the player that the proposal can be changed.
class RecommendEditContent : public ViewPopupContentBase {
    COMPONENT(RecommendEditContent, ViewPopupContentBase)
};

}  // namespace Lumeth
}  // namespace Ovra
