// The cards that support a unit from behind the stage.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class SupportMemberConfirmContent : public ViewPopupContentBase {
    COMPONENT(SupportMemberConfirmContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "UnitSelect/SupportMemberConfirmContent";

    std::vector<Ref<SceneObject>> cardIcons_;  // a place for each, with a medium icon

    static Ref<SupportMemberConfirmContent> ShowPopup(std::vector<Connection::CardStatus> iCards, int iAppeal,
                                                      HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
    void Initialize() override;

private:
    std::vector<Connection::CardStatus> cards_;
};

}  // namespace Ovra
