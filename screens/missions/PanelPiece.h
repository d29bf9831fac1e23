// One of the nine pieces that cover a panel's picture, each with its mission.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Sprite.h"
#include "frame/data/ViewType.h"
#include "wire/Common.h"

class Image;
class Text;

namespace Ovra {

class OvraButton;

namespace Lumeth::PanelMission {

class PanelPiece : public SceneBehaviour {
    COMPONENT(PanelPiece, SceneBehaviour)
public:
    // The button that opens the screen where the mission can be done.
    struct TLinkButtonData {
        const char* strTextKey = "";  // key of the button's text, without "_btn"
        ViewType typeView = ViewType::Home;
    };
    struct TMissionDetail {
        int nID = 0;
        std::string strRewardText;
        Connection::MissionRewardStatus reward;
        TLinkButtonData tagLinkButtonData;
        bool bIsComplete = false;
    };

    Ref<Text> m_textMission, m_textMissionReward;
    Ref<Image> m_imageReward, m_imagePiece;
    Ref<OvraButton> m_buttonMissionLink;

    void SetMissionData(const TMissionDetail& in_tagDetail, const Asset<Sprite>& in_spritePiece, const Asset<Sprite>& in_spriteButton);

private:
    void _UpdateComplete(bool in_bComplete);
    static void LinkButtonOnClickEvent(const TLinkButtonData& link);
};

}  // namespace Lumeth::PanelMission
}  // namespace Ovra
