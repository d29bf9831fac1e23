/*
 * Moves idols' mouths in three ways. VoiceMouthCorvaultActor plays recorded movements from
 * CommuHoutMumbleList, VoiceMouthActor opens and closes the mouth by the loudness of the voices,
 * and LipActor sets a fixed mode. The first and the last share bSuspendByLipActor: LipActor sets
 * it on the voices of the same idol in its cut, so that they don't move a mouth which it holds.
 */
#include "story/actors/LipActors.h"

#include <algorithm>
#include <map>

#include "chara/actors/CharacterActorCommu.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/CommuHoutMumbleList.h"
#include "story/actors/CommuParams.h"
#include "story/engine/Cut.h"

namespace Ovra {

// This constructor takes arg5 besides the row, so it needs its own function where the other rows
// use AddActor.
static const CutRow lipCvault({"actor_lip_cvault"},
                              [](const Sequences& row, Cut& cut) { AddTo(cut, std::make_unique<VoiceMouthCorvaultActor>(row, row.arg5)); });
static const CutRow voiceMouth({"actor_voice_mouth"}, AddActor<VoiceMouthActor>);
static const CutRow lip({"actor_lip"}, AddActor<LipActor>);
static const CutRow loadCvault({"actor_load_cvault"}, AddActor<LoadCVaultActor>);

// ---- with the voice ----

static const CommuHoutMumbleRecord* MovementsOf(const std::string& cue) {
    const auto all = CommuHoutMumbleList::Instance();
    return all ? all->GetPhoneme(cue) : nullptr;
}

void VoiceMouthCorvaultActor::UpdateActorLength() {
    // One sample counts as one frame: 120 samples end the actor 120 frames after from_cut. The
    // movements must be loaded before this call, or the old end stays.
    if (const auto* movements = MovementsOf(cuename_)) to = from_cut + int(movements->List.size());
}

void VoiceMouthCorvaultActor::onEnter() {
    // Entering clears the suspension, so a LipActor holds this mouth only if it enters later than
    // the voice.
    bSuspendByLipActor = false;
    selfFrameCount_ = 0;
    houtMumbleRecord_ = nullptr;
    auto* speaker = ADVCharaManager::GetCurrentActor(characterId);
    if (!speaker) return;
    houtMumbleRecord_ = MovementsOf(cuename_);
    speaker->SetLipMode(CharacterLipMode::Corvault);
}

void VoiceMouthCorvaultActor::update() {
    constexpr float widest = 1.8f;
    auto* speaker = ADVCharaManager::GetCurrentActor(characterId);
    // Without a record, the count goes on only during a suspension. Once that ends, this line
    // returns, so the null record isn't read below.
    if (!speaker || (!bSuspendByLipActor && !houtMumbleRecord_)) return;
    // Counts before the test for suspension. When a LipActor gives the mouth back, the movements
    // therefore go on at the voice's current place, not where they stopped.
    const int frame = selfFrameCount_++;
    if (bSuspendByLipActor) return;
    const int scale = CommuSettings::COMMUEDITOR_FRAME_RATE / CommuSettings::TARGET_FRAME_RATE;
    // Skips the frames between two changes of the mouth. If both frame rates and CVaultFrameRate
    // are 60, 60 and 30, scale is 1 and every second frame sets it.
    if (frame % (60 / CommuSettings::CVaultFrameRate * scale)) return;
    const auto& samples = houtMumbleRecord_->List;
    // The binary search needs samples in ascending order of t. If none has exactly this time, the
    // mouth keeps its last opening.
    const auto now = std::ranges::lower_bound(samples, frame * scale, {}, &CommuHoutRecord::t);
    if (now != samples.end() && now->t == frame * scale) speaker->SetHoutLip(now->v * widest);
}

void VoiceMouthCorvaultActor::onExit() {
    auto* speaker = ADVCharaManager::GetCurrentActor(characterId);
    // Closes the mouth at the end of the voice, unless a LipActor holds it.
    if (speaker && !bSuspendByLipActor) speaker->SetHoutLip(0);
}

static void SetMouth(const std::string& idol, CharacterLipMode mode) {
    auto* actor = ADVCharaManager::GetCurrentActor(idol);
    // VoiceMouthActor calls this on each update, so the mode is set only when it changes.
    if (actor && actor->GetLipMode() != mode) actor->SetLipMode(mode);
}

void VoiceMouthActor::update() {
    constexpr int voices = 2;       // the mixer's bus for voices
    constexpr float quiet = 0.08f;  // the mouth opens from this peak level on; at the default volume, voices are louder
    // The level is that of the whole bus, not of one idol: if two idols have such an actor at the
    // same time, both mouths follow the same sound.
    const bool isOpen = CommuMouthList::Instance()->OpensMouth(characterId_) && Sonex::SoundManager::GetPeakLevels(voices) >= quiet;
    SetMouth(characterId_, isOpen ? CharacterLipMode::Mumble : CharacterLipMode::Close);
}

void VoiceMouthActor::onExit() { SetMouth(characterId_, CharacterLipMode::Close); }

// ---- held ----

void LipActor::onEnter() {
    static const std::map<std::string, CharacterLipMode> modes = {
        {"Mumble", CharacterLipMode::Mumble},
        {"Open", CharacterLipMode::Open},
        {"Close", CharacterLipMode::Close},
        {"Corvault", CharacterLipMode::Corvault},
    };
    auto* actor = ADVCharaManager::GetCurrentActor(characterId_);
    const auto mode = modes.find(state_);
    // An unknown state_ or an absent idol changes nothing, not even the suspension.
    if (!actor || mode == modes.end()) return;
    if (const Cut* cut = CutManager::FindCut(cutId))
        for (VoiceMouthCorvaultActor* voice : cut->mADVActorList.All<VoiceMouthCorvaultActor>())
            if (voice->characterId == characterId_) voice->bSuspendByLipActor = mode->second != CharacterLipMode::Corvault;
    actor->SetLipMode(mode->second);
}

}  // namespace Ovra
