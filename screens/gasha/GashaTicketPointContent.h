// The player's gasha tickets: how many, when each one expires, the points towards the next one, and a list of the used and expired ones.
#pragma once
#include "engine/core/DateTime.h"
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class GashaTicketPointContent : public ViewPopupContentBase {
    COMPONENT(GashaTicketPointContent, ViewPopupContentBase)
public:
    static constexpr int PointsForTicket = 100;

    std::vector<Ref<Text>> TicketPointTextList;  // number of tickets, points missing for the next ticket, points gained so far
    Ref<SceneObject> TicketPointBarObject;
    Ref<Vyxo::CustomGUI::VyxoScroll> TicketPointScroll, TicketHistoryScroll;

    static std::string GetExpireText(std::string_view date, DateTime now);  // coloured if fewer than four days are left

    void Initialize() override;
    void RefreshPointElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void RefreshHistoryElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Routine _InitializeHistory();

    std::vector<std::string> gashaTextList_, lostTextList_;
};

}  // namespace Ovra
