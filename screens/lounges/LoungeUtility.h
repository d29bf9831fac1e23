// The stamps of lounge chats.
#pragma once
#include <vector>

#include "engine/core/Routine.h"
#include "engine/draw/Sprite.h"

class Image;

namespace Ovra::LoungeUtility {

Asset<Sprite> GetStampSprite(int iTopicId);  // null until it has been loaded
void AttachStampSprite(int iTopicId, Image* iTarget);
Routine LoadStampSprites(std::vector<int> iList);

}  // namespace Ovra::LoungeUtility
