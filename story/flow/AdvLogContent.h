// The lines of a story so far, the newest at the end. Voices can be heard again.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/PopupManager.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "story/engine/LogContent.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

class AdvLogContent : public ViewPopupContentBase {
    COMPONENT(AdvLogContent, ViewPopupContentBase)
public:
    static Ref<AdvLogContent> ShowPopup(std::vector<LogContent> log, HiddenCallback onHidden, DestroyCallback onDestroyed);
    void Initialize() override;

private:
    void RefreshElementEvent(int item, int page, Ref<SceneObject> element);

    std::vector<LogContent> log_;
    Asset<SpritePack> icons_;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
};

}  // namespace Ovra
