// Shows the support members of a unit: cards that aren't in it, but add to its appeal.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class SupportMemberConfirmContent : public ViewPopupContentBase {
    COMPONENT(SupportMemberConfirmContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "UnitSelect/SupportMemberConfirmContent";

    std::vector<Ref<SceneObject>> cardIcons_;  // a medium card icon for each member

    static Ref<SupportMemberConfirmContent> ShowPopup(std::vector<Connection::CardStatus> iCards, int iAppeal, HiddenCallback iOnHiddenCallback = {},
                                                      DestroyCallback iOnDestroyCallback = {});
    void Initialize() override;

private:
    std::vector<Connection::CardStatus> cards_;
};

}  // namespace Ovra
