/*
 * Creates one idol in the greeting's room, plays her timed acts and turns the events of those acts
 * into voice, text, lip movement and sound effects. Init must succeed before the play and set
 * methods are used, since they rely on the character, its actor and the script component.
 * PlayStart starts the component's clock; its rows call PlayAct, and the actor reports back
 * through TrackEventReceiver. The voice of the idol in the center also decides when the view may
 * finish. Exit undoes Init and has to run while the sound manager and the character still exist.
 */
#include "home/screen/GreetingCharacter.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "chara/actors/CharacterActorLumeth.h"
#include "chara/acts/ActSequence.h"
#include "chara/acts/Script.h"
#include "chara/acts/TrackPlayer.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/audio/CueSheet.h"
#include "engine/core/FrameTime.h"
#include "frame/data/TextManager.h"
#include "home/scene/LumethTextWindow.h"
#include "home/screen/GreetingView.h"
#include "rooms/LumethUtil.h"
#include "rooms/Room.h"
#include "session/GameData.h"
#include "sound/DefaultSystemSoundLoader.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth::Greeting {

using namespace CharaLumethActScript;
using Home::LumethUtil::GetLumethSoundId;
using Sonex::SoundManager;

namespace {

constexpr float UnknownLength = 3, ShortestLength = 1, TextLonger = 0.5f, Silence = 2;  // seconds

// These routines run on the idol's GreetingScriptHandler, so they stop when it is destroyed.
Routine Mumble(Ref<Character> character, float seconds) {
    auto* actor = character->GetActor<CharacterActorLumeth>();
    actor->SetLipMode(CharacterLipMode::Mumble);
    co_await Seconds(seconds);
    actor->SetLipMode(CharacterLipMode::Close);
}

Routine FinishAfter(Ref<GreetingViewImpl> view, float seconds) {
    co_await Seconds(seconds);
    // The view is checked only after the wait, because it can go away in the meantime.
    if (view) view->readyToFinish = true;
}

Routine ActFrom(Ref<Character> character, float time) {
    co_await Frames(2);
    character->GetActor<CharacterActorLumeth>()->SetCurrentAnimationTime(time);
}

}  // namespace

// ---- life ----

Routine GreetingCharacter::Init(GreetingViewImpl* owner, int idol_id, int pattern_id, bool is_center) {
    view_ = owner;
    idolId_ = idol_id;
    isCenter_ = is_center;
    actScript_ = owner->actScript;
    const auto manager = CharacterManager::Instance();
    co_await Until([manager] { return manager->IsInitialSetupDone(); });

    const std::string code = Home::LumethUtil::GetResourceId(idol_id);
    const auto* pattern = view_->patternSettingData ? view_->patternSettingData->Find(pattern_id) : nullptr;
    // Each early return from here on leaves character_ empty, so IsThere stays false and the view
    // drops this idol while the others still appear.
    if (!view_->greetingMotionCategoryData || !pattern) co_return;
    const auto* motion = view_->motionScript ? view_->motionScript->Find(pattern->MotionOf(view_->greetingMotionCategoryData->Of(idol_id))) : nullptr;
    const GreetingMotionScript::Sheet sheet = motion ? *motion : GreetingMotionScript::Sheet();  // without a script she only stands there
    co_await LoadVoices("system_room_" + code);

    CharacterDescriptor descriptor;
    descriptor.id = code;
    descriptor.costumeName = "pr";
    descriptor.costumeNumber = 1;
    descriptor.mode = CharacterDescriptor::Mode::Lumeth;
    descriptor.lumeth->script = actScript_;
    // The acts are named before the character is created, so that the descriptor already lists all
    // that her script will play.
    descriptor.lumeth->require_acts = sheet.Acts();
    const Ref<Character> made = manager->CreateCharacter(descriptor);
    co_await Until([made] { return !made || made->IsReady(); });
    if (!made) co_return;
    if (made->GetCreationResult() != CharacterResult::ID::Success) co_return made->Release();

    // Set only after creation has succeeded, as IsThere, Exit and the destructor take character_
    // as the sign that actor_ is valid too.
    character_ = made;
    character_->Host()->SetParent(view_->GetRoom()->GetSceneObject(), false);
    actor_ = character_->GetActor<CharacterActorLumeth>();
    // The receiver holds a plain this pointer, so the object must stay at its address, and the
    // receiver must be cleared before the object is destroyed.
    actor_->SetTrackEventReceiver([this](const TrackEvent& event) { TrackEventReceiver(event); });
    actor_->SetMainCamera(view_->GetRoomCamera());
    SetPosition({pattern->pos_x, pattern->pos_y, pattern->pos_z});
    SetAngle(pattern->angle);
    character_->SetVisible(true);
    script_ = character_->Host()->Add<GreetingScriptHandler>();
    // This only stores the script and its delay; nothing is played until PlayStart.
    script_->Init(this, sheet, pattern->time);
}

// Voices are optional: if the download fails or there is no sound manager, Init goes on and she
// appears without this cue sheet.
Routine GreetingCharacter::LoadVoices(std::string cuesheet) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.UseDefaultProgress();
    downloader.AddFile({cuesheet + ".cue"});
    co_await downloader.Run();
    const auto sounds = SoundManager::Instance();
    if (downloader.Result.IsError() || !sounds) co_return;
    const auto loader = sounds->DefaultSystemSoundLoader;
    loader->Clear();
    loader->CueSheetName = cuesheet;
    co_await loader->StartRoutine(loader->LoadFromDownloader(Wanted::Optional, true));
    // Only sheets that were really added are remembered, so Exit removes no others.
    if (sounds->AddSystemVoiceCueSheet(cuesheet)) addedCuesheet_.push_back(cuesheet);
}

// The order matters: the script component goes first, which stops the routines that use the actor,
// then the receiver is cleared, and only then is the character released. Clearing character_
// afterwards keeps the destructor from touching the released actor.
Routine GreetingCharacter::Exit() {
    if (const auto sounds = SoundManager::Instance())
        for (const std::string& sheet : addedCuesheet_) sounds->removeCueSheet(sheet);
    addedCuesheet_.clear();
    if (character_) {
        if (script_) Destroy(script_.Get());
        actor_->SetTrackEventReceiver({});
        character_->Release();
    }
    character_ = nullptr;
    co_await NextFrame();
}

// Needed when Exit hasn't run because another idol's Exit has failed: the actor must not call a destroyed object.
GreetingCharacter::~GreetingCharacter() {
    if (character_) actor_->SetTrackEventReceiver({});
}

// ---- what she does ----

void GreetingCharacter::PlayStart() { script_->Play(); }
void GreetingCharacter::SetPosition(Vector3 pos) { character_->SetPosition(pos); }
void GreetingCharacter::SetAngle(float angle) { character_->SetAngle(angle); }
void GreetingCharacter::PlayIdlePose() { actor_->PlayIdlePose(); }

void GreetingCharacter::PlayAct(std::string_view act_name, float animation_offset_time) {
    const ActPtr act = actScript_ ? actScript_->FindAct(act_name) : nullptr;
    // The actor gets its own copy of the act. If the act is unknown or the actor refuses it, the
    // offset is not applied either, so it can't shift the motion that is already running.
    if (!act || !actor_->PlayAct(act_name, std::make_shared<const ActSequence>(*act))) return;
    if (animation_offset_time != 0) script_->StartRoutine(ActFrom(character_, animation_offset_time));
}

void GreetingCharacter::SetLipMode(std::string_view mode) {
    // An unknown name leaves the lips as they are.
    if (const auto value = Named<CharacterLipMode>(mode)) actor_->SetLipMode(*value);
}
void GreetingCharacter::SetLipMumble(float seconds) { script_->StartRoutine(Mumble(character_, seconds)); }

void GreetingCharacter::SetExpression(std::string_view name) {
    const auto found = std::ranges::find(FaceCtrl::facialMenu, name);
    // Expressions are numbered from 1, so the first entry of the menu is 1 and the third is 3.
    if (found != FaceCtrl::facialMenu.end()) actor_->SetExpression(int(found - FaceCtrl::facialMenu.begin()) + 1);
}

void GreetingCharacter::TrackEventReceiver(const TrackEvent& event) {
    if (event.commandType == TrackCommandType::PlayVoice) PlayVoice(event);
    const auto sounds = SoundManager::Instance();
    if (event.commandType == TrackCommandType::PlaySound && sounds) sounds->playDirectSE(event.sheetName, event.soundName);
}

void GreetingCharacter::PlayVoice(const TrackEvent& event) {
    const auto texts = TextManager::Instance();
    const char* suffix = EndingOf(GameData::Instance()->timeOfDay);
    // The variant for the time of day is tried first. Whether it exists is judged by its text key,
    // and without one the plain line is used for both voice and text.
    auto sound = GetLumethSoundId(idolId_, event.sheetName, event.soundName + suffix);
    if (*suffix && !texts->IsRegistTextKey(sound.cue_name)) sound = GetLumethSoundId(idolId_, event.sheetName, event.soundName);

    float length = UnknownLength;
    if (const auto sounds = SoundManager::Instance()) {
        voicePlayBack_ = sounds->playBack(SoundManager::VOICE, sound.sheet_name, sound.cue_name, 0, false, false);
        const Cue* cue = SoundManager::getCueInfo(sound.sheet_name, sound.cue_name);
        // A cue of 2500 ms gives 2.5 seconds, so the text stays for 3 and the center idol's
        // greeting may finish after 4.5. A cue of 800 ms isn't above ShortestLength, so it counts
        // as unknown and 3 seconds are used.
        if (const float known = cue ? float(cue->Milliseconds()) / 1000 : 0; known > ShortestLength) length = known;
    }
    LumethTextWindow::SetText(texts->GetText(sound.cue_name), length + TextLonger, idolId_, LumethTextWindow::Priority::Normal);
    if (event.enableMunble) SetLipMumble(length);
    // The wait runs on the script component, so destroying that component in Exit also cancels it.
    if (isCenter_) script_->StartRoutine(FinishAfter(view_, length + Silence));
}

// ---- her script ----

void GreetingScriptHandler::Init(GreetingCharacter* owner, const GreetingMotionScript::Sheet& script_sheet, float start_offset_time) {
    character_ = owner;
    scriptSheet_ = script_sheet;
    startOffsetTime_ = start_offset_time;
}

void GreetingScriptHandler::Play() {
    // The clock starts below zero to delay the whole script: with an offset of 1.5, a row at time
    // 2 runs 3.5 seconds after this call. Steps counted before Play are discarded here.
    elapsedTime_ = -startOffsetTime_;
    StartRoutine(Run());
}

void GreetingScriptHandler::OnStep() { elapsedTime_ += FrameTime::Delta(); }

Routine GreetingScriptHandler::Run() {
    // Rows run strictly in list order. A row whose time has already passed follows its predecessor
    // without being dropped, so the list should be sorted by time.
    for (const GreetingMotionScript::Row& row : scriptSheet_.list) {
        co_await Until([this, time = row.time] { return elapsedTime_ >= time; });
        if (row.IsAction()) character_->PlayAct(row.param_str, row.param_float);
    }
}

}  // namespace Ovra::Lumeth::Greeting

DESCRIBE(Ovra::Lumeth::Greeting::GreetingScriptHandler)
