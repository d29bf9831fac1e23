// Suggests producers to the player. The list is kept in GameData, so that it is still the same after a look at a profile.
#pragma once
#include "assets/SpritePack.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/community/SelectIdolTypeContent.h"
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoScroll;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

class ProducerSearchView : public ViewBase {
    COMPONENT(ProducerSearchView, ViewBase)
public:
    using Sort = SelectIdolTypeContent::Sort;

    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goNothing;
    Ref<Vyxo::CustomGUI::VyxoButton> goIdolTypeButton_;

    void OnClickUpdate();
    void OnClickSearch();
    void OnClickIdolTypeChange();
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    Routine OnInitialize() override;

private:
    Routine GetProducer();
    Routine ProducerUpdate();  // fetches new suggestions, and keeps them in GameData
    void ShowProducers();
    void ShowIdolType();
    FriendParameter WithCard(FriendParameter who);
    void ShowAction(FriendCommonContent::PopupType type, const FriendParameter& who);

    std::shared_ptr<Connection::GetRecommendUserListReply> dataRecommendUserList_;
    std::vector<FriendParameter> friendParameters_;
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Ovra::Lumeth
