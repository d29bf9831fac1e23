// The present box: the player takes presents one by one or a hundred at once, and can see the histories of presents and draws.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/items/PresentParameter.h"
#include "screens/items/PresentSortContent.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggle;
}

namespace Ovra {

class PresentBoxContent : public ViewPopupContentBase {
    COMPONENT(PresentBoxContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Home/Present/PresentBoxContent";
    static constexpr int MostAtOnce = 100, MostHistory = 500;

    Ref<SceneObject> goPrensentPanel, goPrensentHistoryPanel, goGashaHistoryPanel;
    Ref<SceneObject> goPrensentNoMsg, goPrensentHistoryNoMsg, goPrensentGashaNoMsg;  // for empty lists
    Ref<SceneObject> goAllReceiveButton, goSortButton;
    Ref<Vyxo::CustomGUI::VyxoToggle> goOrderButton;  // on: the newest first
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_, scrollHistroy_, scrollGashaHistroy_;
    Asset<Sprite> achivementIco;

    void Initialize() override;
    void Terminate() override;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void RefreshHistoryElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void RefreshGashaElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void PresentListReload();  // called after scrolling: fetches the next page at a list's end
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
    Routine GetPresent(Connection::GetPresentListArgs args);  // with a cursor: a further page
    Routine NextPage();
    Routine GetPresentSettingChangeReload(PresentSortParameter filter, bool isAscending);  // from its first page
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
    std::shared_ptr<Connection::ReceivePresentReply> dataReceivePresentList_;  // of the last successful receive
    Connection::GetPresentListArgs presentListArgs_;  // of the present list, with the cursor of the next page
    PresentSortParameter presentSortParam_;
    Asset<SpritePack> typeSpritePack_;
    RoutineHandle page_;  // the further page that is loading
    int asked_ = 0;       // number of requests for presents
};

}  // namespace Ovra
