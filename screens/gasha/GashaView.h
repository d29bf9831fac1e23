// The main screen of the gashas: a tab for each kind, with its banners, prices and buttons.
#pragma once
#include "screens/gasha/GashaSalesView.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

//   JumpView(ViewType::Gasha, GashaType::Medal);     opens on that tab
class GashaView : public GashaSalesView {
    COMPONENT(GashaView, GashaSalesView)
public:
    using GashaType = Lumeth::GashaType;
    enum class GashaCountIndex { Once, AnyTimes, End, Begin = Once };

    // ---- set in the template ----
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irTab_;
    Ref<SceneObject> irJewelPanel_;
    Ref<Image> irMedalLogo_;
    Ref<Text> irMedalDetail_, irMedalNum_;
    Ref<Vyxo::CustomGUI::VyxoButton> irMedal1TimeBtn_, irMedalAnyTimeBtn_;
    std::vector<Ref<SceneObject>> tabObjects_;  // indexed by GashaType, like mainPanelObjects_

    void OnChangeToggleGroup(int selected, int);
    void OnClickButtoMedalGasha(GashaCountIndex index);
    void OnClickButtonGasha1Time(Category category);
    void OnClickButtonGasha10Time(Category category);
    void OnClickTicketDetail(Category category);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    struct JewelPanel;  // what differs between the panels whose draws cost jewels

    void RefreshMedalCount() override;
    GashaType StartTab() const;
    Routine InitializePanel();
    Routine InitializeJewelGashaPanel(const JewelPanel& kind);
    void InitializeLimitedButton(const Vyxo::VyxoGUI& button, const Connection::GashaStatus* status, bool isLeft, std::string_view titleKey,
                                 int amount, int price);
    Routine InitializeMedalGashaPanel();
    void SetTab(GashaType tab);
    Routine ShowHelp(GashaType tab) const;
    Routine RunExecuteCastGashaByTicket(int gashaId, int ticketItemId);

    GashaType currentGashaType_ = GashaType::Platinum;
    bool isStarted_ = false;  // until it is true, SetTab shows no help
    RoutineHandle helping_;
};
ENUM_NAMES(GashaView::GashaCountIndex)

}  // namespace Ovra::Lumeth
