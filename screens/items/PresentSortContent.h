// Which presents the box shows: by their time limit, and by what they are.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Enums.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

// The popup's toggles bear these numbers.
struct PresentSortParameter {
    enum class LimitEnum { On, Off, All };
    enum class TypeEnum { Idol, Item, Manny, Other, All };
    LimitEnum AllLimit = LimitEnum::All;
    TypeEnum AllType = TypeEnum::All;

    Connection::PresentEndDateType EndDateType() const;
    Connection::PresentFilterType FilterType() const;
    std::string_view TextKey() const;  // of the type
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
