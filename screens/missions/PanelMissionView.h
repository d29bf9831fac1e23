// Three panels, each a picture behind nine missions. Missions completed since the last visit are rewarded when the screen opens.
#pragma once
#include <array>

#include "catalog/SoundUtility.h"
#include "engine/draw/Sprite.h"
#include "screens/missions/PanelPiece.h"
#include "shell/views/ViewBase.h"
#include "wire/Missions.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra::Lumeth {

class PanelMissionView : public ViewBase {
    COMPONENT(PanelMissionView, ViewBase)
public:
    static constexpr int m_c_nPanelNumMax = 3, PieceCount = 9;

    std::vector<Ref<PanelMission::PanelPiece>> m_scriptPieces;
    Ref<Image> m_imagePanel;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> m_controllerTab;
    Ref<SceneObject> m_objUnRelease, m_textUnReleaseDescription;  // shown over a panel that is still locked
    Ref<SceneObject> m_objNavigatorRoot;
    Asset<SceneObject> m_objMissionCompleteEffectBlueprint, m_objPanelCompleteEffectBlueprint;

    void OnChangeToggle(int iSelectToggleId, int iPrevToggleId);
    void OnAttentionBtn();

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;

private:
    using Sheet = Connection::PanelMissionSheetStatus;
    using Rewards = std::vector<Connection::MissionRewardStatus>;

    // ---- loading ----
    RoutineOf<bool> Load();  // false if a part of the panels is missing
    Routine ClaimRewards();
    Routine LoadRewardIcons(const Connection::FinishPanelMissionReply& reply);
    bool FindSprites();
    Routine _Error();

    // ---- panels ----
    bool _SetPanel(int in_nTabIndex);
    bool _SetPanelPiece(int in_nTabIndex, int in_nPieceIndex);
    bool _ChangeTab(int in_nIndex);
    int _GetPanelIndexFromPanelSheetId(int in_nSheetID) const;
    void _SetNaviSpeech() const;

    // ---- rewards for completed missions ----
    // False if a panel lacks a mission that the server names.
    RoutineOf<bool> Present(const Connection::FinishPanelMissionReply& reply);
    RoutineOf<bool> PresentPieces(int panel, const Sheet& finished);
    Routine PlayEffect(const Asset<SceneObject>& effect, Vector3 place);
    Routine ShowRewards(Rewards rewards, std::string titleKey);

    std::vector<Sheet> statusPanelMissionSheetList_;
    std::array<Connection::FinishPanelMissionReply, m_c_nPanelNumMax> replyFinishPanelMissionList_;
    int nPanelIndex_ = 0;
    int nChallengePanelIndex_ = 0;  // the panel in progress; one past the last if all are complete
    bool isReady_ = false;          // everything is loaded
    bool isAtRest_ = false;         // all rewards have been shown
    std::array<Asset<Sprite>, m_c_nPanelNumMax> spritePanels_, spritePieces_;
    Asset<Sprite> spriteLinkButton_;
};

}  // namespace Ovra::Lumeth
