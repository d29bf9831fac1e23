// Lets the player choose which presents the present box shows, by time limit and by type.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Enums.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

// The values of the enums are the ids of the popup's toggles.
struct PresentSortParameter {
    enum class LimitEnum { On, Off, All };
    enum class TypeEnum { Idol, Item, Manny, Other, All };
    LimitEnum AllLimit = LimitEnum::All;
    TypeEnum AllType = TypeEnum::All;

    Connection::PresentEndDateType EndDateType() const;
    Connection::PresentFilterType FilterType() const;
    std::string_view TextKey() const;  // the key of the text that names the chosen type or, if that is "All", the time limit
    bool operator==(const PresentSortParameter&) const = default;
};

class PresentSortContent : public ViewPopupContentBase {
    COMPONENT(PresentSortContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> AllLimit_Toggle, AllType_Toggle;

    void SetSortParamator(const PresentSortParameter& parameter) { presentSortParameter_ = parameter; }
    PresentSortParameter GetSortParamator() const;

    void Initialize() override;

private:
    PresentSortParameter presentSortParameter_;
};

}  // namespace Ovra
