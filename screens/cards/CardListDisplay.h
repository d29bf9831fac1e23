// Shows a list of cards as icons, page by page.
#pragma once
#include <functional>

#include "screens/cards/CardIconM.h"
#include "shell/views/PageDisplay.h"
#include "ui/controls/VyxoSwipe.h"

namespace Ovra::Lumeth {

// Children: IconGroup with as many medium icons as a page holds, PageDisplay, and Message for an empty list.
class CardListDisplay : public NestBlueprintSceneBehaviour {
    COMPONENT(CardListDisplay, NestBlueprintSceneBehaviour)
public:
    std::function<void(const CardParam&)> OnSelectCardCallback;
    std::function<void(CardIconM&, const CardParam&)> OnRefreshCardIcon;  // called before an icon shows a card, to set its marks

    // Opens the page with the card iCardId (a resource id). If the list doesn't contain this card, opens iPageIndex, or the last page.
    void SetCardParamList(std::vector<CardParam> iCardList, const CardIconM::DisplayOption& iOption, std::string_view iCardId = {},
                          int iPageIndex = 0);
    void SetPageIndex(int iPageIndex);
    int GetSelectPageIndex() const { return display_->SelectPageIndex; }
    void OpenDisplay(std::string_view iCardId);
    void SetEnableLongPress(bool iEnable);
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);

    void OnStart() override { Prepare(); }

private:
    void Prepare();  // runs once: in OnStart, or earlier if a screen sets the list first
    int PageOf(std::string_view cardId) const;
    void ShowPage();
    void LoadPicturesOf(size_t first) const;  // of the page that begins with this card

    std::vector<Ref<CardIconM>> cardIconList_;  // the icons of one page
    Ref<SceneObject> messageGUI_;
    Ref<PageDisplay> display_;
    std::vector<CardParam> cardList_;
    CardIconM::DisplayOption cardDisplayOption_;
};

}  // namespace Ovra::Lumeth
