/*
 * Shows a picture beside a text, with an optional warning. ShowPopup does all the work: it opens
 * the content and fills in its fields directly. Only the title is given as a key; text and warning
 * are shown as they are.
 */
#include "frame/popups/SimpleIconAndTextContent.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SimpleIconAndTextContent> SimpleIconAndTextContent::ShowPopup(std::string_view iTitleKey, const Asset<Sprite>& iSprite, std::string_view iText,
                                                                  std::string_view iWarning, HiddenCallback iOnHiddenCallback,
                                                                  DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<SimpleIconAndTextContent>("Common/SimpleIconAndTextContent",
                                                                                         std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->TitleTextKey = iTitleKey;
    content->irIcon_->sprite = iSprite;
    // Without a sprite the image becomes fully transparent, while its object stays active.
    content->irIcon_->color = iSprite ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0};
    content->irText_->text = iText;
    content->irWarning_->SetActive(!iWarning.empty());
    // The warning's object is off in this case, so irPivotRect_ goes to position 0 instead of the
    // place the template gives it.
    if (iWarning.empty()) Vyxo::GetGUI(content->irPivotRect_).SetPositionY(0);
    else content->irWarningText_->text = iWarning;
    if (!iSprite && iWarning.empty()) Vyxo::GetGUI(content->irText_).SetHeight(Vyxo::GetGUI(content->irPivotRect_).GetHeight());  // centres the text
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::SimpleIconAndTextContent, FIELDS(irIcon_, irBadge_, irText_, irWarning_, irWarningText_, irPivotRect_))
