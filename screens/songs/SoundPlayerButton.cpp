#include "screens/songs/SoundPlayerButton.h"

#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"

namespace Ovra::Lumeth::Home {

void SoundPlayerButton::Open(int iSongId) {
    constexpr int longest = 12;
    const std::string name = SongUtility::GetName(iSongId);
    irDisplaySwich_->SetActive(true);
    irSongName_->text = Strings::Length(name) <= longest
                            ? name
                            : TextManager::Instance()->GetText("common_string_size_over", Strings::Cut(name, 0, longest));
}

void SoundPlayerButton::OnStop() {
    irDisplaySwich_->SetActive(false);
    const auto game = GameData::Instance();
    if (game->playSongId_ == 0) return;
    game->playSongId_ = 0;
    LumethBGMPlayer::Instance()->RestartMainBGM();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::SoundPlayerButton, FIELDS(irDisplaySwich_, irSongName_), HANDLERS(OnStop))
