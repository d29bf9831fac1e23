// The cards that a selection ticket can be exchanged for, by rarity. Without a ticket the player can only look at them.
#pragma once
#include <array>
#include <memory>

#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/gasha/SelectionCardSortFilterInfo.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class SelectionCardListContent : public ViewPopupContentBase {
    COMPONENT(SelectionCardListContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SelectionTicket/SelectionCardListContent";
    enum class RarityTab { R, SR, SSR, Num };

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irNoIdolText;
    Ref<Text> irSortText;

    // iOnUseCallback is called with the mst_card_id of the card that the player has chosen.
    static Ref<SelectionCardListContent> ShowPopup(std::vector<Connection::CardStatus> iCardList, int iTicketNum,
                                                   std::function<void(int)> iOnUseCallback, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void ContentUpdate() override;
    void OnChangeContentTab(int iTabIndex) override;
    void OnClickSortButton();
    void RefreshElementEvent(int iElementIndex, int iGroupIndex, Ref<SceneObject> iElementObject);

private:
    Routine _PanelUpdate();  // alternates between two panels of values
    void ShowPanels(SceneObject* row) const;
    void SortCardFunc();
    void ShowTab();
    void AskToTake(int cardId);

    std::vector<Connection::CardStatus> list_;
    std::array<std::vector<Connection::CardStatus>, size_t(RarityTab::Num)> tab2RarityList_;
    std::function<void(int)> onUseCallback_;
    float alpha_ = 1;  // opacity of the first panel
    Asset<SpritePack> raritySp_;
    int ticketNum_ = 0;
    std::shared_ptr<SelectionCardSortFilterInfo> filterInfo_ = std::make_shared<SelectionCardSortFilterInfo>();
};

}  // namespace Ovra
