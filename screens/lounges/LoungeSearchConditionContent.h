// Lets the player choose the conditions of a search for lounges.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

// The toggles' ids are the values of LoungeApprovalType, LoungeMoodType and LoungePlayStyleType.
class LoungeSearchConditionContent : public ViewPopupContentBase {
    COMPONENT(LoungeSearchConditionContent, ViewPopupContentBase)
public:
    using Conditions = Connection::GetLoungeListArgs;
    static inline const Conditions AnyLounge{Connection::LoungePlayStyleType::Freedom, Connection::LoungeMoodType::Freedom,
                                             Connection::LoungeApprovalType::Free, ""};

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irApprovalToggle, irMoodToggle, irPlayStyleToggle;
    Conditions ParamGetLoungeListArgs = AnyLounge;

    static void ShowPopup(const Conditions& present, std::function<void(const Conditions&)> onChosen);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
};

// The settings of the master's own lounge: the same conditions, and which kinds of news are posted in the chat.
class LoungeSettingContent : public LoungeSearchConditionContent {
    COMPONENT(LoungeSettingContent, LoungeSearchConditionContent)
public:
    using Notes = std::vector<Connection::LoungeHistoryControlStatus>;

    std::vector<Ref<Vyxo::CustomGUI::VyxoToggle>> irChatToggle;  // three toggles: news of the lounge, of its members, of the game's events
    Notes ParamLoungeStatus;

    static void ShowPopup(const Connection::LoungeStatus& lounge, std::function<void(const Conditions&, const Notes&)> onChosen);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

private:
    Connection::LoungeHistoryControlStatus* NoteOf(size_t toggle);
};

}  // namespace Ovra
