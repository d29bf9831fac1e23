/*
 * Passes a story's requests for music and ambience on to the shared SoundManager. Music goes to
 * the BGM source and ambience to ENV, so stopping or replacing one is asked for apart from the
 * other. The class keeps no state: the current names are read from the BGM source.
 */
#include "story/actors/ADVBGMPlayer.h"

#include "catalog/SoundUtility.h"

namespace Ovra {

using Sonex::SoundManager;

static void PlayOn(SoundManager::SOUND_SOURCE kind, std::string_view sheet, std::string_view cue) {
    // The same kind goes into the question and the start, so each sound is compared with its own
    // source.
    if (!SoundUtility::IsPlaying(sheet, cue, kind)) SoundManager::Instance()->playBack(kind, sheet, cue, 0, true, true);
}

void ADVBGMPlayer::PlayBGM(std::string_view cuesheet, std::string_view cuename) { PlayOn(SoundManager::BGM, cuesheet, cuename); }
void ADVBGMPlayer::PlayAMB(std::string_view cuesheet, std::string_view cuename) { PlayOn(SoundManager::ENV, cuesheet, cuename); }
void ADVBGMPlayer::StopBGM() { SoundManager::Instance()->stopBGM(); }
void ADVBGMPlayer::StopAmbi() { SoundManager::Instance()->stopEnv(); }
std::string ADVBGMPlayer::GetCurrentBgmCuesheet() const { return SoundManager::Instance()->SoundSourceBGM->CueSheetName(); }
std::string ADVBGMPlayer::GetCurrentBgmCuename() const { return SoundManager::Instance()->SoundSourceBGM->CueName(); }

}  // namespace Ovra

DESCRIBE(Ovra::ADVBGMPlayer)
