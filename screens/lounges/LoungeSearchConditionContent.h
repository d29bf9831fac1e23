// Chooses the conditions of a search.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}

namespace Ovra {

// The ids of the toggles are the values.
class LoungeSearchConditionContent : public ViewPopupContentBase {
    COMPONENT(LoungeSearchConditionContent, ViewPopupContentBase)
public:
    using Conditions = Connection::GetLoungeListArgs;
    static inline const Conditions AnyLounge{Connection::LoungePlayStyleType::Freedom, Connection::LoungeMoodType::Freedom, Connection::LoungeApprovalType::Free, ""};

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irApprovalToggle, irMoodToggle, irPlayStyleToggle;
    Conditions ParamGetLoungeListArgs = AnyLounge;

    static void ShowPopup(const Conditions& present, std::function<void(const Conditions&)> onChosen);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
};

// The settings of the master's own lounge: the same, and which events are posted in the chat.
class LoungeSettingContent : public LoungeSearchConditionContent {
    COMPONENT(LoungeSettingContent, LoungeSearchConditionContent)
public:
    using Notes = std::vector<Connection::LoungeHistoryControlStatus>;

    std::vector<Ref<Vyxo::CustomGUI::VyxoToggle>> irChatToggle;  // of the lounge, its members, the game's events
    Notes ParamLoungeStatus;

    static void ShowPopup(const Connection::LoungeStatus& lounge, std::function<void(const Conditions&, const Notes&)> onChosen);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;

private:
    Connection::LoungeHistoryControlStatus* NoteOf(size_t toggle);
};

}  // namespace Ovra
