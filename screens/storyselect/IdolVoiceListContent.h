// Lists some of the lines that an idol says in the theatre, under headings. Each line has a button that plays it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class IdolVoiceListContent : public ViewPopupContentBase {
    COMPONENT(IdolVoiceListContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    static Ref<IdolVoiceListContent> ShowPopup(int iIdolMstId, HiddenCallback iOnHidden = {}, DestroyCallback iOnDestroyed = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void Terminate() override;

private:
    Routine Play(std::string label);

    int idolMstId_ = 0;
    bool isPlaying_ = false;
};

}  // namespace Ovra
