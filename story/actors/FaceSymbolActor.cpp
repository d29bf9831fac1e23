/*
 * Puts the face picture named by the row into the message window and shows it; nothing here hides
 * it again.
 */
#include "story/actors/FaceSymbolActor.h"

#include "engine/toolkit/Image.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVUIResourceManager.h"

namespace Ovra {

static const CutRow faceSymbol({"actor_face_symbol"}, AddActor<FaceSymbolActor>);

void FaceSymbolActor::onEnter() {
    const auto pictures = ADVUIResourceManager::Instance();
    Image& image = *ADVManager::Instance()->Find("Message/FaceSymbol")->Get<Image>();
    image.sprite = pictures->GetADVUISprite(sprite_id);
    // An unknown sprite_id gets this stand-by picture, so the window doesn't show an empty image.
    if (!image.sprite) image.sprite = pictures->GetADVUISprite("president_001");
    image.SetEnabled(true);
}

}  // namespace Ovra
