/*
 * Opens the topic popup and fills its picture, title and body straight after creation, so callers
 * need only pass the contents.
 */
#include "screens/storyselect/TopicContent.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<TopicContent> TopicContent::ShowPopup(std::string_view iTitle, std::string_view iBody, const Asset<Sprite>& iSprite, HiddenCallback iOnHidden,
                                          DestroyCallback iOnDestroyed) {
    const auto content = PopupManager::Instance()->ShowContent<TopicContent>("Story/TopicContent", std::move(iOnHidden), std::move(iOnDestroyed));
    // Without a popup there is nothing to fill, and the caller gets null. Callers that ignore the
    // result need no test of their own.
    if (!content) return nullptr;
    content->irThumb_->sprite = iSprite;
    content->irTitle_->text = iTitle;
    content->irBody_->text = iBody;
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::TopicContent, FIELDS(irTitle_, irBody_, irThumb_))
