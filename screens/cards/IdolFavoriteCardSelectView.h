// Lets the player choose the favourite card for the profile. If a card is awakened, either of its two pictures can be chosen.
#pragma once
#include "screens/cards/CardListDisplay.h"
#include "screens/cards/CardSortFilterContent.h"
#include "screens/cards/PickerParams.h"
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class IdolFavoriteCardSelectView : public ViewBase {
    COMPONENT(IdolFavoriteCardSelectView, ViewBase)
public:
    using SendParam = FavoriteCardSelectSendParam;
    using ReceiveParam = FavoriteCardSelectReceiveParam;

    Ref<CardListDisplay> mDisplay;

    void OnClickSearch();
    void OnClickViewReturn() override { Return("", false); }

protected:
    Routine OnInitialize() override;

private:
    void _RefreshCardList();
    void _OnSelectCard(const CardParam& entry);
    void Return(const std::string& cardId, bool isAwakened) { ReturnView(ReceiveParam{cardId, isAwakened, param_.SaveObject}); }

    SendParam param_;
    CardIconParamList paramList_;
    std::shared_ptr<CardSortFilterContent::SortFilterInfo> sortFilterInfo_ =
        std::make_shared<CardSortFilterContent::SortFilterInfo>(true, true, true);
};

}  // namespace Ovra::Lumeth
