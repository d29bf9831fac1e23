/*
 * Opens the song list and, when it closes, settles the home's music by GameData's playSongId_,
 * which SoundPlayerContent sets on its button clicks. The badge is worked out again then, because
 * opening the list moves the time stamp behind it.
 */
#include "screens/songs/SoundCheckButton.h"

#include "screens/songs/SoundCheckContent.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Home {

void SoundCheckButton::OnStart() { newBadge->SetActive(SoundCheckContent::IsNew()); }

void SoundCheckButton::OnClick() {
    SystemSounds::Play(SEType::Decide);
    SoundCheckContent::ShowPopup([self = Ref(this)](PopupAnswer) {
        // Skips the work if the button is gone by the time the list closes.
        if (self) self->OnHidden();
        return true;
    });
}

// A song that still plays when the list closes becomes the home's music.
void SoundCheckButton::OnHidden() {
    if (const int song = GameData::Instance()->playSongId_; song > 0) irPlayer_->Open(song);
    else {
        irPlayer_->OnStop();
        // OnStop returns early when playSongId_ is 0, so the restart has to be made here.
        LumethBGMPlayer::Instance()->RestartMainBGM();
    }
    newBadge->SetActive(SoundCheckContent::IsNew());
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::SoundCheckButton, FIELDS(newBadge, irPlayer_), HANDLERS(OnClick))
