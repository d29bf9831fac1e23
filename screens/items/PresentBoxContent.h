// The present box: the player takes presents one by one or up to a hundred at once, and sees earlier presents and the cards from gashas.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/items/PresentParameter.h"
#include "screens/items/PresentSortContent.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggle;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class PresentBoxContent : public ViewPopupContentBase {
    COMPONENT(PresentBoxContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Home/Present/PresentBoxContent";
    static constexpr int MostAtOnce = 100, MostHistory = 500;

    Ref<SceneObject> goPrensentPanel, goPrensentHistoryPanel, goGashaHistoryPanel;
    Ref<SceneObject> goPrensentNoMsg, goPrensentHistoryNoMsg, goPrensentGashaNoMsg;  // each is shown when its list is empty
    Ref<SceneObject> goAllReceiveButton, goSortButton;
    Ref<Vyxo::CustomGUI::VyxoToggle> goOrderButton;  // on: the newest first
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_, scrollHistroy_, scrollGashaHistroy_;
    Asset<Sprite> achivementIco;

    void Initialize() override;
    void Terminate() override;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void RefreshHistoryElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void RefreshGashaElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void PresentListReload();  // each of these three is called when its list is scrolled, and fetches the next page at the end of the list
    void PresentHistoryListReload();
    void GashyaHistoryListReload();
    void OnClickAllRecerve();
    void OnClickSort();
    void OnClickOrder();
    void OnClickHistory();
    void OnClickPresent();
    void OnChangeContentTab(int aTab) override;

private:
    using Scroll = Ref<Vyxo::CustomGUI::VyxoScroll>;

    // ---- the list ----
    Routine Appear();
    Routine GetPresent(Connection::GetPresentListArgs args);  // fetches the next page if args has a cursor, else the first page
    Routine NextPage();
    Routine GetPresentSettingChangeReload(PresentSortParameter filter, bool isAscending);  // fetches the list again from its first page
    void ShowOrder() const;
    void RefreshPresentElement();
    void ChangePanel(bool bPanel);
    bool WantsNextPage(const Scroll& list, const std::string& cursor) const;

    // ---- receiving ----
    Routine OnClickReserve(PresentParameter row);
    Routine Receive(PresentParameter row);
    Routine ShowReceived(PresentParameter row, Connection::PresentStatus present);
    Routine ReceiveAll();
    Routine ShowAllReceived();
    Routine ReceivePresent(std::vector<std::string> ids);
    Routine MissionPopup();

    // ---- the histories ----
    Routine OpenHistory();
    Routine GetHistory(bool isNextPage);
    Routine GetGashaHistory(bool isNextPage);
    Routine NextHistoryPage();
    Routine NextGashaPage();
    void ShowHistory();
    void ShowHistoryRow(const std::vector<PresentParameter>& rows, int index, SceneObject* element) const;

    std::vector<PresentParameter> presents_, history_, gashaHistory_;
    Connection::GetPresentListReply dataPresentList_;
    Connection::GetPresentHistoryReply dataPresentHistoryList_;
    Connection::GetGashaCardHistoryReply dataGashaHistoryList_;
    std::shared_ptr<Connection::ReceivePresentReply> dataReceivePresentList_;  // reply to the latest ReceivePresent; null after an error
    Connection::GetPresentListArgs presentListArgs_;  // the arguments that fetched the shown list, with the cursor of its next page
    PresentSortParameter presentSortParam_;
    Asset<SpritePack> typeSpritePack_;
    RoutineHandle page_;  // loads the next page of a list
    int asked_ = 0;       // number of requests for the list; only the reply to the latest one is used
};

}  // namespace Ovra
