// The album: the game's cards and costumes, whether or not the player has them.
#pragma once
#include "shell/views/ViewBase.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
}

namespace Ovra::Lumeth {

class IdolCardListCardGroup;
class IdolCardListCostumeGroup;

class IdolCardListView : public ViewBase {
    COMPONENT(IdolCardListView, ViewBase)
public:
    Ref<SceneObject> body;  // all but the header and the footer
    Ref<IdolCardListCardGroup> CardGroup;
    Ref<IdolCardListCostumeGroup> CostumeGroup;
    Ref<Vyxo::CustomGUI::VyxoToggle> ChangeCategoryToggle;  // on: costumes

    void OnClickSwitchCategory();

protected:
    Routine OnInitialize() override;

private:
    void _RefreshCategory();
};

}  // namespace Ovra::Lumeth
