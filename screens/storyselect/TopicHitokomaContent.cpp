/*
 * Opens the comic popup and fills in its picture and title right after creation; there is no body
 * text, as the picture is the content.
 */
#include "screens/storyselect/TopicHitokomaContent.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<TopicHitokomaContent> TopicHitokomaContent::ShowPopup(std::string_view iTitle, const Asset<Sprite>& iSprite, HiddenCallback iOnHidden,
                                                          DestroyCallback iOnDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<TopicHitokomaContent>("Story/TopicHitokomaContent", std::move(iOnHidden), std::move(iOnDestroyed));
    // Stops before the fields are touched if no popup was created; the caller then gets null.
    if (!content) return nullptr;
    content->irThumb_->sprite = iSprite;
    content->irTitle_->text = iTitle;
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::TopicHitokomaContent, FIELDS(irTitle_, irThumb_))
