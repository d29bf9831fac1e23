// What other producers have written to the player.
#pragma once
#include "assets/SpritePack.h"
#include "engine/core/DateTime.h"
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra::Lumeth {

class CommentView : public ViewBase {
    COMPONENT(CommentView, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goNothing;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    Routine OnInitialize() override;
    Routine GetComments();

private:
    std::vector<Connection::CommentStatus> comments_;
    DateTime newDate_;  // comments written after this date are marked as new
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Ovra::Lumeth
