/*
 * Opens a popup that lists rewards as one block of text, with an optional warning below.
 */
#include "screens/items/RewardListContent.h"

#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<RewardListContent> RewardListContent::ShowPopup(std::string_view iTitleKey, std::span<const RewardParamater> iList,
                                                    std::string_view iWarning, HiddenCallback iOnHiddenCallback,
                                                    DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<RewardListContent>("Common/RewardListContent", std::move(iOnHiddenCallback),
                                                                                  std::move(iOnDestroyCallback));
    // Without a popup there is no sound, and the caller gets null.
    if (!content) return nullptr;
    SystemSounds::Play(SEType::Get_item, false);
    content->TitleTextKey = iTitleKey;
    std::string text;
    // A reward with text "A" and reward "B" adds the line "A  B". Each line ends in a break, so
    // the warning starts on its own line.
    for (const RewardParamater& reward : iList) text += reward.text + "  " + reward.reward + "\n";
    content->irText->text = text + std::string(iWarning);
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::RewardListContent, FIELDS(irText))
