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

// Run on the idol's object, they end with her.
Routine Mumble(Ref<Character> character, float seconds) {
    auto* actor = character->GetActor<CharacterActorLumeth>();
    actor->SetLipMode(CharacterLipMode::Mumble);
    co_await Seconds(seconds);
    actor->SetLipMode(CharacterLipMode::Close);
}

Routine FinishAfter(Ref<GreetingViewImpl> view, float seconds) {
    co_await Seconds(seconds);
    if (view) view->readyToFinish = true;
}

Routine ActFrom(Ref<Character> character, float time) {
    co_await Frames(2);
    character->GetActor<CharacterActorLumeth>()->SetCurrentAnimationTime(time);
}

}  // namespace

// ---- life ----

Routine GreetingCharacter::Init(GreetingViewImpl* owner, int idol_id, int pattern_id, bool is_center) {
    view = owner;
    idolId_ = idol_id;
    isCenter = is_center;
    actScript = owner->actScript;
    const auto manager = CharacterManager::Instance();
    co_await Until([manager] { return manager->IsInitialSetupDone(); });

    const std::string code = Home::LumethUtil::GetResourceId(idol_id);
    const auto* pattern = view->patternSettingData ? view->patternSettingData->Find(pattern_id) : nullptr;
    if (!view->greetingMotionCategoryData || !pattern) co_return;
    const auto* motion = view->motionScript ? view->motionScript->Find(pattern->MotionOf(view->greetingMotionCategoryData->Of(idol_id))) : nullptr;
    const GreetingMotionScript::Sheet sheet = motion ? *motion : GreetingMotionScript::Sheet();  // without one she only stands there
    co_await LoadVoices("system_room_" + code);

    CharacterDescriptor descriptor;
    descriptor.id = code;
    descriptor.costumeName = "pr";
    descriptor.costumeNumber = 1;
    descriptor.mode = CharacterDescriptor::Mode::Lumeth;
    descriptor.lumeth->script = actScript;
    descriptor.lumeth->require_acts = sheet.Acts();
    const Ref<Character> made = manager->CreateCharacter(descriptor);
    co_await Until([made] { return !made || made->IsReady(); });
    if (!made) co_return;
    if (made->GetCreationResult() != CharacterResult::ID::Success) co_return made->Release();

    character = made;
    character->Host()->SetParent(view->GetRoom()->GetSceneObject(), false);
    actor = character->GetActor<CharacterActorLumeth>();
    actor->SetTrackEventReceiver([this](const TrackEvent& event) { TrackEventReceiver(event); });
    actor->SetMainCamera(view->GetRoomCamera());
    SetPosition({pattern->pos_x, pattern->pos_y, pattern->pos_z});
    SetAngle(pattern->angle);
    character->SetVisible(true);
    script = character->Host()->Add<GreetingScriptHandler>();
    script->Init(this, sheet, pattern->time);
}

Routine GreetingCharacter::LoadVoices(std::string cuesheet) {
    AssetBundleDownloader downloader(Wanted::Ornament);
    downloader.UseDefaultProgress();
    downloader.AddFile({cuesheet + ".cue"});
    co_await downloader.Run();
    const auto sounds = SoundManager::Instance();
    if (downloader.Result.IsError() || !sounds) co_return;
    const auto loader = sounds->DefaultSystemSoundLoader;
    loader->Clear();
    loader->CueSheetName = cuesheet;
    co_await loader->StartRoutine(loader->LoadFromDownloader(Wanted::Ornament, true));
    if (sounds->AddSystemVoiceCueSheet(cuesheet)) addedCuesheet.push_back(cuesheet);
}

Routine GreetingCharacter::Exit() {
    if (const auto sounds = SoundManager::Instance())
        for (const std::string& sheet : addedCuesheet) sounds->removeCueSheet(sheet);
    addedCuesheet.clear();
    if (character) {
        if (script) Destroy(script.Get());
        actor->SetTrackEventReceiver({});
        character->Release();
    }
    character = nullptr;
    co_await NextFrame();
}

// An idol whose end fails keeps the others' from coming.
GreetingCharacter::~GreetingCharacter() {
    if (character) actor->SetTrackEventReceiver({});
}

// ---- what she does ----

void GreetingCharacter::PlayStart() { script->Play(); }
void GreetingCharacter::SetPosition(Vector3 pos) { character->SetPosition(pos); }
void GreetingCharacter::SetAngle(float angle) { character->SetAngle(angle); }
void GreetingCharacter::PlayIdlePose() { actor->PlayIdlePose(); }

void GreetingCharacter::PlayAct(std::string_view act_name, float animation_offset_time) {
    const ActPtr act = actScript ? actScript->FindAct(act_name) : nullptr;
    if (!act || !actor->PlayAct(act_name, std::make_shared<const ActSequence>(*act))) return;
    if (animation_offset_time != 0) script->StartRoutine(ActFrom(character, animation_offset_time));
}

void GreetingCharacter::SetLipMode(std::string_view mode) {
    if (const auto value = Named<CharacterLipMode>(mode)) actor->SetLipMode(*value);
}
void GreetingCharacter::SetLipMumble(float seconds) { script->StartRoutine(Mumble(character, seconds)); }

void GreetingCharacter::SetExpression(std::string_view name) {
    const auto found = std::ranges::find(FaceCtrl::facialMenu, name);
    if (found != FaceCtrl::facialMenu.end()) actor->SetExpression(int(found - FaceCtrl::facialMenu.begin()) + 1);
}

void GreetingCharacter::TrackEventReceiver(const TrackEvent& event) {
    if (event.commandType == TrackCommandType::PlayVoice) PlayVoice(event);
    const auto sounds = SoundManager::Instance();
    if (event.commandType == TrackCommandType::PlaySound && sounds) sounds->playDirectSE(event.sheetName, event.soundName);
}

void GreetingCharacter::PlayVoice(const TrackEvent& event) {
    const auto texts = TextManager::Instance();
    const TimeOfDay time = GameData::Instance()->timeOfDay;
    const char* suffix = time == TimeOfDay::Evening ? "_evening" : time == TimeOfDay::Night ? "_night" : "";
    auto sound = GetLumethSoundId(idolId_, event.sheetName, event.soundName + suffix);
    if (*suffix && !texts->IsRegistTextKey(sound.cue_name)) sound = GetLumethSoundId(idolId_, event.sheetName, event.soundName);

    float length = UnknownLength;
    if (const auto sounds = SoundManager::Instance()) {
        voicePlayBack = sounds->playBack(SoundManager::VOICE, sound.sheet_name, sound.cue_name, 0, false, false);
        const Cue* cue = SoundManager::getCueInfo(sound.sheet_name, sound.cue_name);
        if (const float known = cue ? float(cue->Milliseconds()) / 1000 : 0; known > ShortestLength) length = known;
    }
    LumethTextWindow::SetText(texts->GetText(sound.cue_name), length + TextLonger, idolId_, LumethTextWindow::Priority::Normal);
    if (event.enableMunble) SetLipMumble(length);
    if (isCenter) script->StartRoutine(FinishAfter(view, length + Silence));
}

// ---- her script ----

void GreetingScriptHandler::Init(GreetingCharacter* owner, const GreetingMotionScript::Sheet& script_sheet, float start_offset_time) {
    character = owner;
    scriptSheet = script_sheet;
    startOffsetTime = start_offset_time;
}

void GreetingScriptHandler::Play() {
    elapsedTime = -startOffsetTime;
    StartRoutine(Run());
}

void GreetingScriptHandler::OnStep() { elapsedTime += FrameTime::Delta(); }

Routine GreetingScriptHandler::Run() {
    for (const GreetingMotionScript::Row& row : scriptSheet.list) {
        co_await Until([this, time = row.time] { return elapsedTime >= time; });
        if (row.IsAction()) character->PlayAct(row.param_str, row.param_float);
    }
}

}  // namespace Ovra::Lumeth::Greeting

DESCRIBE(Ovra::Lumeth::Greeting::GreetingScriptHandler)
