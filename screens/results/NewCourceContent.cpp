/*
 * Opens a popup from its blueprint and fills in the two pictures and the text handed over by the
 * caller. The sound comes first, so it is played even if no popup opens.
 */
#include "screens/results/NewCourceContent.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

Ref<NewCourceContent> NewCourceContent::ShowPopup(const Asset<Sprite>& iJacket, const Asset<Sprite>& iType, std::string_view iText,
                                                  HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    SystemSounds::Play("get_item");
    const auto content =
        PopupManager::Instance()->ShowContent<NewCourceContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Nothing is filled in then, and the caller gets null and has to check for it.
    if (!content) return nullptr;
    content->irJacket_->sprite = iJacket;
    content->irTypeIcon_->sprite = iType;
    content->irText_->text = iText;
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::NewCourceContent, FIELDS(irJacket_, irTypeIcon_, irText_))
