// Lists scenes of cards, in tabs; the same for every idol. The scenes can't be played yet: their buttons only say so.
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
