/*
 * Shows a song's name, description and jacket in a popup. ShowPopup fills the controls itself and
 * doesn't keep the song's id.
 */
#include "screens/songs/SongInformationContent.h"

#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<SongInformationContent> SongInformationContent::ShowPopup(int iSongId, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SongInformationContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // The template's references must already be set when ShowContent returns, because they are
    // used at once from here on.
    content->irKomidashi_->text = SongUtility::GetName(iSongId);
    content->irDesc_->text = SongUtility::GetDesc(iSongId);
    SongUtility::AttachJacketSprite(iSongId, content->irJacket_);
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::SongInformationContent, FIELDS(irKomidashi_, irDesc_, irJacket_))
