/*
 * Stores the song id, resets the image colour to white and attaches the song's jacket sprite,
 * except for id 0.
 */
#include "screens/songs/Jacket.h"

#include "catalog/SongUtility.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"

namespace Ovra::Lumeth::SongSelect {

void Jacket::SetSongId(int id) {
    songId = id;
    auto& image = *Host()->Get<Image>();
    image.color = {1, 1, 1, 1};
    if (id != 0) SongUtility::AttachJacketSprite(id, &image);
}

}  // namespace Ovra::Lumeth::SongSelect

DESCRIBE(Ovra::Lumeth::SongSelect::Jacket, FIELDS(songId))
