/*
 * Runs one row of buttons for the footer. Reset binds each click to the button's index,
 * OnClickButton passes the index to the derived class's Follow, and the screen that Follow returns
 * goes to CloseCallback. A derived Refresh calls ShowButtons, which redraws the row and, on the
 * way, collects IsNew and CampaignText for the footer.
 */
#include "shell/views/UIFooterButtonGroupBase.h"

#include "shell/views/FooterCampaigns.h"
#include "shell/views/FooterFaces.h"
#include "shell/views/ViewManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

void UIFooterButtonGroupBase::Reset() {
    IsNew = false;
    for (int i = 0; i < int(ButtonObjectList.size()); ++i) FooterFaces::SetClick(ButtonObjectList[i], [this, i] { OnClickButton(i); });
}

void UIFooterButtonGroupBase::OnClickButton(int iButtonIndex) {
    // A copy, so that the call below doesn't depend on the member staying the same while Follow
    // runs.
    const auto callback = CloseCallback;
    const ViewType target = Follow(iButtonIndex);
    if (callback) callback(target);
}

void UIFooterButtonGroupBase::JumpView(ViewType iViewType, std::any iParameter) {
    SystemSounds::Play(SEType::Decide);
    ViewManager::Instance()->JumpView(iViewType, std::move(iParameter));
    ViewManager::Instance()->ClearViewStack();  // the footer starts a new view stack
}

void UIFooterButtonGroupBase::ShowButtons(int firstCampaign, const std::function<Face(int index)>& faceOf) {
    const FooterCampaigns campaigns;
    const Connection::CampaignStatus* latest = nullptr;
    IsNew = false;
    for (int i = 0; i < int(ButtonObjectList.size()); ++i) {
        SceneObject* button = ButtonObjectList[i];
        const Face face = faceOf(i);
        FooterFaces::Show(button, face.isSelected, face.isEnabled);
        Vyxo::GetGUI(button, "NewIcon").SetActive(face.isNew);
        IsNew |= face.isNew;
        const auto* campaign = campaigns.Of(firstCampaign + i);
        FooterCampaigns::Show(button, campaign ? FooterCampaigns::TextOf(*campaign) : "");
        // The campaign that began last gives the group's text. If two began together, the button
        // further to the front of the list wins, because the comparison is strict.
        if (campaign && (!latest || FooterCampaigns::Begin(*campaign) > FooterCampaigns::Begin(*latest))) latest = campaign;
    }
    CampaignText = latest ? FooterCampaigns::TextOf(*latest) : "";
}

}  // namespace Ovra

DESCRIBE(Ovra::UIFooterButtonGroupBase, FIELDS(ButtonObjectList))
