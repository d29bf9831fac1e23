// Lets the player choose which of the guests' cards are listed, and in which order.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class GuestSortContent : public ViewPopupContentBase {
    COMPONENT(GuestSortContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "GuestSelect/GuestSortContent";
    enum class TypeSort { Princess, Fairy, Angel, None };  // cards lent for songs of this type; None: type All. The toggles' ids are these values
    enum class ParamterSort { Total, Vo, Da, Vi };

    static Ref<GuestSortContent> ShowPopup(TypeSort iTypeSort, ParamterSort iParameterSort, HiddenCallback iOnHiddenCallback,
                                           DestroyCallback iOnDestroyCallback = {});

    bool IsChanged() const { return typeSort_ != prevTypeSort_ || parameterSort_ != prevParameterSort_; }
    TypeSort GetSelectedTypeSort() const { return typeSort_; }
    ParamterSort GetSelectedParamterSort() const { return parameterSort_; }

    void Initialize() override;
    void OnChangeTypeToggle(int iSelectToggleID, int iPrevToggleID);
    void OnChangeParamaterToggle(int iSelectToggleID, int iPrevToggleID);

private:
    TypeSort typeSort_ = TypeSort::None, prevTypeSort_ = TypeSort::None;
    ParamterSort parameterSort_ = ParamterSort::Total, prevParameterSort_ = ParamterSort::Total;
};

}  // namespace Ovra
