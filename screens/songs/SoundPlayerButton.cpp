#include "screens/songs/SoundPlayerButton.h"

#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"

namespace Ovra::Lumeth::Home {

void SoundPlayerButton::Open(int iSongId) {
    // 12 kanji or kana, or twice as many letters.
    constexpr int longest = 24;
    constexpr char16_t firstWide = 0x2E80;
    const std::string name = SongUtility::GetName(iSongId);
    int width = 0, fitting = 0;
    for (const char16_t c : Strings::ToUtf16(name)) fitting += (width += c < firstWide ? 1 : 2) <= longest;
    irDisplaySwich_->SetActive(true);
    irSongName_->text = width <= longest ? name : TextManager::Instance()->GetText("common_string_size_over", Strings::Cut(name, 0, fitting));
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
