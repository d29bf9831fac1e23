/*
 * Plays the item sound, opens the result popup and fills its jacket, icon and text from the
 * arguments. Nothing is kept for later, so the caller learns of the popup's end only through the
 * callbacks.
 */
#include "screens/songs/SoundBuyResult.h"

#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

Ref<SoundBuyResult> SoundBuyResult::ShowPopup(std::string_view iResourceId, const Asset<Sprite>& iType, std::string_view iText,
                                              HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    SystemSounds::Play("get_item");
    const auto content = PopupManager::Instance()->ShowContent<SoundBuyResult>("Navi/SoundBuy/SoundBuyResult", std::move(iOnHiddenCallback),
                                                                               std::move(iOnDestroyCallback));
    // Without a popup the caller gets null, though the sound has already been started. The fields
    // below need the content.
    if (!content) return nullptr;
    SongUtility::AttachJacketSprite(iResourceId, content->irJacket_);
    content->irTypeIcon_->sprite = iType;
    content->irText_->text = iText;
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::SoundBuyResult, FIELDS(irJacket_, irTypeIcon_, irText_))
