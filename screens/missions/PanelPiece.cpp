/*
 * Fills one piece of a panel with its mission and, on a tap of its button, jumps to the screen
 * where the mission can be done. SetMissionData sets the texts, pictures and click handler, then
 * shows or hides them all by whether the mission is complete, so a piece can be filled again with
 * another mission. The click handler works from its own copy of the link and uses nothing else of
 * the piece.
 */
#include "screens/missions/PanelPiece.h"

#include "catalog/GashaStatusDisplayCategory.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "net/UserData.h"
#include "screens/community/ProfileDefaultArg.h"
#include "screens/growth/JobStart.h"
#include "screens/missions/PanelMissionRewardGetContent.h"
#include "screens/storyselect/StorySelectView.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/OvraButton.h"

namespace Ovra::Lumeth::PanelMission {

void PanelPiece::SetMissionData(const TMissionDetail& in_tagDetail, const Asset<Sprite>& in_spritePiece, const Asset<Sprite>& in_spriteButton) {
    m_textMission->text = TextOf(Format("ld_panel_mission_name_{0}", in_tagDetail.nID));
    m_textMissionReward->text = in_tagDetail.strRewardText;
    PanelMissionRewardGetContent::AttachIcon(in_tagDetail.reward, m_imageReward);
    auto& looks = m_buttonMissionLink->ImageSet;
    // A look without pictures is left as it is; otherwise only its first picture is replaced.
    for (auto* look : {&looks.Base, &looks.MouseEnter, &looks.Press})
        if (!look->empty()) look->front().Sprite = in_spriteButton;
    m_buttonMissionLink->SetText(std::string(in_tagDetail.tagLinkButtonData.strTextKey) + "_btn");
    m_buttonMissionLink->Refresh();
    // The link is copied, since in_tagDetail may be gone by the time of the tap. The copy still
    // holds strTextKey as a bare pointer, so those characters must live as long as the handler.
    m_buttonMissionLink->SetOnClickEvent([link = in_tagDetail.tagLinkButtonData] { LinkButtonOnClickEvent(link); });
    m_imagePiece->sprite = in_spritePiece;
    _UpdateComplete(in_tagDetail.bIsComplete);
}

// Hides the piece's picture along with the mission, which uncovers that part of the panel behind
// it.
void PanelPiece::_UpdateComplete(bool in_bComplete) {
    m_textMission->Host()->SetActive(!in_bComplete);
    m_textMissionReward->Host()->SetActive(!in_bComplete);
    m_imageReward->Host()->SetActive(!in_bComplete);
    m_imagePiece->Host()->SetActive(!in_bComplete);
    m_buttonMissionLink->Host()->SetActive(!in_bComplete);
}

void PanelPiece::LinkButtonOnClickEvent(const TLinkButtonData& link) {
    // As a string_view, the key is compared below by its characters and not by its address.
    const std::string_view key = link.strTextKey;
    std::any parameter;
    switch (link.typeView) {
        case ViewType::StorySelect:
            parameter = key == "panelmission_01_05" ? StorySelectView::Category::IdolSelect : StorySelectView::Category::MainGroupSelect;
            break;
        case ViewType::JobSelect:
            // While jobs are not open, the tap has no jump.
            if (!JobUtility::CheckOpen()) return;
            break;
        case ViewType::Gasha:
            if (key == "panelmission_01_06") parameter = GashaType::Medal;
            break;
        case ViewType::Profile:
            if (key == "panelmission_03_03") parameter = ProfileDefaultArg{UserData::Instance()->ID(), ProfileViewMode::Guest};
            break;
        case ViewType::ProducerSearch:
            // Clears what an earlier search left in the shared GameData before the screen opens.
            GameData::Instance()->dataRecommendUserListReply = nullptr;
            GameData::Instance()->dataSearchId.clear();
            break;
        default: break;
    }
    // The parameter stays empty where no case has set one, as for a Gasha link with another key.
    ViewManager::Instance()->JumpView(link.typeView, parameter);
}

}  // namespace Ovra::Lumeth::PanelMission

DESCRIBE(Ovra::Lumeth::PanelMission::PanelPiece, FIELDS(m_textMission, m_textMissionReward, m_imageReward, m_imagePiece, m_buttonMissionLink))
