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

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;    // by idol type; 0: none
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> StatusToggleGroup;  // by Prefer

    std::vector<Connection::CardStatus> RecommendCardList;  // there when the player has confirmed

    void OnClickButton(int iButtonID) override;

    // The best first. The same idol may come twice.
    static std::vector<const Connection::CardStatus*> Sort(std::span<const Connection::CardStatus> cards, Connection::IdolType type, Prefer prefer);
};

namespace Lumeth {

// Tells that the player can change the proposal.
class RecommendEditContent : public ViewPopupContentBase {
    COMPONENT(RecommendEditContent, ViewPopupContentBase)
};

}  // namespace Lumeth
}  // namespace Ovra
