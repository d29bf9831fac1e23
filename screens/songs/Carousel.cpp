/*
 * Keeps IsStop false from BeginDrag to EndDrag. EndDrag centres the jackets before it asks for the
 * middle song, so its callback gets the settled one.
 */
#include "screens/songs/Carousel.h"

#include "screens/songs/JacketManager.h"

namespace Ovra::Lumeth::SongSelect {

void Carousel::BeginDrag() {
    if (beginDragCallBack_) beginDragCallBack_(0);
    isStop_ = false;
}

void Carousel::EndDrag() {
    const auto jackets = JacketManager::Instance();
    jackets->PositionCentoring();
    if (endDragCallBack_) endDragCallBack_(jackets->GetCenterMstSongId());
    isStop_ = true;
}

}  // namespace Ovra::Lumeth::SongSelect

DESCRIBE(Ovra::Lumeth::SongSelect::Carousel)
