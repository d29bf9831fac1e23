/*
 * Fills and shows the popup for a new level, with an effect and a sound. ShowPopup opens the
 * content through the popup manager and then writes the before and after values into its rows,
 * while Initialize starts the effect and the sound. The effect is kept as a reference, because
 * closing the popup has to destroy it separately.
 */
#include "screens/items/LevelUpContent.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "shell/views/Effect2dGenerator.h"
#include "sound/SoundManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<LevelUpContent> LevelUpContent::ShowPopup(int iPrevLv, int iAfterLv, int iPrevVital, int iAfterVital, int iPrevFriend, int iAfterFriend,
                                              int iPrevLiveTicket, int iAfterLiveTicket, bool bTicketWarning, HiddenCallback iOnHiddenCallback,
                                              DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<LevelUpContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Content without a window is still returned, only unfilled; the result is null if the popup
    // could not be opened.
    if (!content || !content->goWindow_) return content;
    const auto window = Vyxo::GetGUI(content->goWindow_);
    static constexpr const char* texts[] = {"Lv/Prev", "Lv/After", "Vital/Prev", "Vital/After", "Friend/Prev", "Friend/After"};
    // Either all these rows are filled or none is. The live ticket row is not part of the test,
    // since ShowRow passes over texts that are not there.
    if (std::ranges::all_of(texts, [&](const char* text) { return bool(window.GetGUI(text)); })) {
        content->ShowRow("Lv", iPrevLv, iAfterLv, "common_value_0");
        content->ShowRow("Vital", iPrevVital, iAfterVital, "common_value_0");
        content->ShowRow("Friend", iPrevFriend, iAfterFriend, "common_value_0");
        content->ShowRow("LiveTicket", iPrevLiveTicket, iAfterLiveTicket, "live_lvup_popup_dtl_05");
    }
    if (const auto note = window.GetGUI("LiveTicket/Note")) note.SetActive(iPrevLiveTicket < iAfterLiveTicket);
    if (const auto warning = window.GetGUI("LiveTicket/Warning")) warning.SetActive(bTicketWarning);
    return content;
}

// A rise selects the level-up text for the new value, anything else keyWhenSame: 60 to 62 uses
// live_lvup_popup_dtl_02, 60 to 60 the key passed in.
void LevelUpContent::ShowRow(std::string_view row, int before, int after, std::string_view keyWhenSame) const {
    if (const auto gui = Vyxo::GetGUI(goWindow_, "{0}/Prev", row)) gui.SetText(TextOf("common_value_0", before));
    if (const auto gui = Vyxo::GetGUI(goWindow_, "{0}/After", row))
        gui.SetText(TextOf(before < after ? "live_lvup_popup_dtl_02" : keyWhenSame, after));
}

void LevelUpContent::Initialize() {
    ViewPopupContentBase::Initialize();
    if (const auto effects = Lumeth::Effect2dGenerator::Instance(); effects && goEffect_)
        goPlayEffect_ = effects->PlayNoDelete(goEffect_.Get(), Window->Host()->place.Position() + Vector3{0, -50, 0});
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->playDirectSE("se_result", "result_level_up");
}

// Cancel is the one answer that closes this popup; others leave both the window and the effect in
// place.
void LevelUpContent::OnClickButton(PopupAnswer answer) {
    if (answer != PopupAnswer::Cancel) return;
    if (goPlayEffect_) Destroy(goPlayEffect_.Get());
    Hidden(PopupAnswer::Cancel);
}

}  // namespace Ovra

DESCRIBE(Ovra::LevelUpContent, FIELDS(goWindow_, goEffect_))
