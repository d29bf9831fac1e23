// Scenes of an idol's cards that are to be watched again, in tabs. Playing them is still to come.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class IdolAnimationListContent : public ViewPopupContentBase {
    COMPONENT(IdolAnimationListContent, ViewPopupContentBase)
public:
    enum class Category { Gasha, CheerPt, Awake };  // tabs

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    static Ref<IdolAnimationListContent> ShowPopup(int iIdolMstId, HiddenCallback iOnHidden = {}, DestroyCallback iOnDestroyed = {});

    void Initialize() override;
    void OnChangeContentTab(int iTabIndex) override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
};

}  // namespace Ovra
