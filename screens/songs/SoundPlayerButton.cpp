/*
 * Fades the display of the current song in and out and, on stop, hands the home back to its usual
 * music. The state it shares with the song screens is GameData's playSongId_, where 0 means that
 * no song was chosen.
 */
#include "screens/songs/SoundPlayerButton.h"

#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {

static constexpr float NameFade = 0.2f;

void SoundPlayerButton::Open(int iSongId) {
    constexpr int longest = 12;
    const std::string name = SongUtility::GetName(iSongId);
    ShowSoftly(irDisplaySwich_, true, NameFade);
    // A name of 12 characters is shown whole; one of 13 is cut to its first 12 and put into the
    // text for long names.
    irSongName_->text = Strings::Length(name) <= longest ? name : TextOf("common_string_size_over", Strings::Cut(name, 0, longest));
}

void SoundPlayerButton::OnStop() {
    ShowSoftly(irDisplaySwich_, false, NameFade);
    const auto game = GameData::Instance();
    if (game->playSongId_ == 0) return;
    game->playSongId_ = 0;
    LumethBGMPlayer::Instance()->RestartMainBGM();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::SoundPlayerButton, FIELDS(irDisplaySwich_, irSongName_), HANDLERS(OnStop))
