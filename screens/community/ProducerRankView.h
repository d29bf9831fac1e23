// The ranks of producers: how many fans each requires, and its reward.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "shell/views/ViewBase.h"
#include "wire/Account.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra::Lumeth {

class ProducerRankView : public ViewBase {
    COMPONENT(ProducerRankView, ViewBase)
public:
    Ref<SceneObject> goUserRank, goIdolIcon;  // the player's rank and favourite card
    Ref<Vyxo::CustomGUI::VyxoScroll> goScroll_;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;

private:
    void SetUserRank();
    std::string FansToNextRank() const;

    std::vector<Connection::ProducerRankStatus> ranks_;
    Connection::GetSelfProfileReply getSelfProfile_;
    Asset<SpritePack> pRankSpritePack_;
};

class ProducerRatingContent : public ViewPopupContentBase {
    COMPONENT(ProducerRatingContent, ViewPopupContentBase)
};

}  // namespace Ovra::Lumeth
