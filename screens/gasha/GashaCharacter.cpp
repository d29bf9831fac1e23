/*
 * Creates a 3D idol, shows her through a picture and runs her act, her voice line and her fades.
 * createState_ tells whether creation is running or has succeeded, while playState_ follows the
 * act from Idle to EndLoopNow. Initialize comes first, then CreateCharacter, which leaves the work
 * to Make; Play or Skip starts the act, whose track events start the voice and the text. OnStep
 * drives the state, the fade and the lips. Stop begins the fade-out, and Fade deletes her at its
 * end.
 */
#include "screens/gasha/GashaCharacter.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "chara/actors/CharacterActorGasha.h"
#include "chara/acts/Importer.h"
#include "chara/acts/TrackPlayer.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterID.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/UICharacter.h"
#include "chara/runtime/UICharacterAnimeCamera.h"
#include "engine/core/Event.h"
#include "engine/core/FrameTime.h"
#include "engine/data/AssetKinds.h"
#include "engine/draw/Camera.h"
#include "engine/toolkit/Picture.h"
#include "frame/data/TextManager.h"
#include "rooms/LumethUtil.h"
#include "screens/gasha/GashaTextWindow.h"
#include "sound/SoundManager.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::Gasha {

namespace {

constexpr const char* ScriptBundle = "zoq_act_gasha";
constexpr Vector3 CameraPlace{0, 1.23f, 2.8f};

CharacterDescriptor Describe(int idol, const std::string& costumeName, int costumeNumber) {
    CharacterDescriptor desc;
    desc.id = IdolUtility::GetResourceId(idol);
    desc.costumeName = costumeName;
    desc.costumeNumber = costumeNumber;
    desc.mode = CharacterDescriptor::Mode::Gasha;
    desc.dispLoadProgressBar = false;
    return desc;
}

// Loads an asset from the bundle of the same name.
template <class T>
RoutineOf<Asset<T>> LoadNamed(std::string name) {
    // The result is null if the download fails, gives nothing or has no asset of that name, so
    // callers must be ready to go on without it.
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile({name});
    co_await downloader.Run();
    if (downloader.Result.IsError() || downloader.Result.DownloadList.empty()) co_return nullptr;
    const auto& loaded = downloader.Result.DownloadList.front();
    Asset<T> found;
    for (const Asset<T>& asset : loaded.Asset->GetAll<T>())
        if (asset->Name() == name) found = asset;
    // The bundle is unloaded only after the asset has been picked from it.
    loaded.Unload();
    co_return found;
}

}  // namespace

// Without a blueprint uiCharacter_ stays null and each later creation fails quietly; without the
// script bundle she is created with no script of her own.
Routine GashaCharacter::Initialize(std::shared_ptr<GashaTextWindow> iTextWindow) {
    textWindow_ = std::move(iTextWindow);
    if (const auto blueprint = UICharacter::LoadBlueprint()) {
        uiCharacter_ = Clone(blueprint.Get())->Get<UICharacter>();  // in the 3D world, not in a canvas
        SetActiveUICharacter(false);
    }
    SetActiveRawImage(false);
    scriptText_ = co_await LoadNamed<TextAsset>(ScriptBundle);
}

Routine GashaCharacter::Terminate() {
    // Make uses uiCharacter_ again after each of its waits, so it must have finished before the
    // object is destroyed.
    co_await While([this] { return IsCreating(); });
    DeleteCharacter();
    if (uiCharacter_) Destroy(uiCharacter_->Host());
    textWindow_ = nullptr;
    scriptText_ = nullptr;
}

void GashaCharacter::OnDestroyed() {
    // The UICharacter was cloned as an object of its own, so it is destroyed explicitly here.
    if (uiCharacter_) Destroy(uiCharacter_->Host());
}

// ---- creating the idol ----

std::string GashaCharacter::ActName(std::string_view head, std::string_view idol, int costumeNumber) {
    // The placeholders are out of order: head "SSR", idol "abc" and costume 1 give "SSR_abc1".
    return Format("{2}_{0}{1}", idol, costumeNumber, head);
}

void GashaCharacter::AddCacheCardCharecter(std::vector<std::string>& rList, int iIdolID, const std::string& iCostumeName, int iCostumeNumber) {
    const auto manager = CharacterManager::Instance();
    // An unknown idol adds nothing to the list.
    if (!manager || !IdolUtility::GetStatus(iIdolID)) return;
    CharacterDescriptor desc = Describe(iIdolID, iCostumeName, iCostumeNumber);
    for (std::string name : {manager->GetHeadBundleName(desc), manager->GetBodyBundleName(desc)}) {
        // The list takes names without extension, and a name that is empty after the cut is left
        // out.
        if (name.ends_with(Bundle::Extension)) name.resize(name.size() - Bundle::Extension.size());
        if (!name.empty()) rList.push_back(std::move(name));
    }
}

void GashaCharacter::RunCreateCharacter(int iIdolID, std::string iCostumeName, int iCostumeNumber, std::string iActNameHead) {
    // Doesn't wait for the result; the caller watches IsCreating and then asks IsCreateSuccess.
    StartRoutine(CreateCharacter(iIdolID, std::move(iCostumeName), iCostumeNumber, std::move(iActNameHead)));
}

Routine GashaCharacter::CreateCharacter(int iIdolID, std::string iCostumeName, int iCostumeNumber, std::string iActNameHead) {
    createState_ = CreateState::Creating;
    idolID_ = iIdolID;
    try {
        co_await Make(iIdolID, iCostumeName, iCostumeNumber, iActNameHead);
    } catch (...) {
        LogFailure("idol of the gasha", this);  // the card is shown without her
    }
    // Still Creating means that Make gave up early or threw, so whatever it had begun is deleted
    // and the state no longer blocks Terminate.
    if (createState_ == CreateState::Creating) {
        if (uiCharacter_) uiCharacter_->Delete(0);
        createState_ = CreateState::Null;
    }
    // The flags belong to one idol. They are cleared at the end of creation, so CancelVoice has an
    // effect only when it is called after that.
    isCancelVoice_ = isStartVoice_ = false;
}

// Sets createState_ to Created only if the idol could be created.
Routine GashaCharacter::Make(int idol, std::string costumeName, int costumeNumber, std::string actNameHead) {
    if (!uiCharacter_) co_return;
    SetActiveUICharacter(true);  // an inactive object isn't set up
    CharacterDescriptor desc = Describe(idol, costumeName, costumeNumber);
    // The act is named after the plain resource id, so this must come before desc.id is replaced
    // by the id of the model below.
    desc.gasha->act = ActName(actNameHead, desc.id, costumeNumber);
    if (scriptText_) desc.gasha->script = CharaLumethActScript::Internal::Importer::Import(scriptText_->Text());
    // Costume "ss" prefers the "_v2" model if there is one; other cases go through ModelCodeFor.
    desc.id = costumeName == "ss" && IsExistV2Character(desc.id) ? desc.id + "_v2" : ModelCodeFor(desc.id, costumeName);

    const Ref<Character> character = uiCharacter_->Create(desc, 0);
    if (!character) co_return;
    // The wait also ends if the character is destroyed meanwhile; otherwise it would never finish.
    co_await Until([character] { return !character || character->IsReady(); });
    // Being ready doesn't mean success. Idol() also checks the creation result, so a failed
    // character ends here and the state stays Creating.
    const Ref<Character> made = Idol();
    CharacterActorGasha* actor = made ? made->GetActor<CharacterActorGasha>() : nullptr;
    if (!actor) co_return;
    UICharacter::SetSceneObjectLayer(made.Get());

    if (Camera* camera = uiCharacter_->GetCamera()) {
        CharacterManager::Instance()->RegisterCamera(camera);
        camera->Place().SetPosition(CameraPlace);
        // The alpha of 0 keeps the area around her transparent, so that the picture in setting_
        // can be seen behind her.
        camera->background = {0.25f, 0.25f, 0.25f, 0};
        actor->SetMainCamera(camera->Host());
        const auto* act = actor->GetRegisteredAct();
        Asset<Clip> clip;
        // The camera clip is optional: without an act, a clip name or a loaded clip, the camera is
        // left at CameraPlace.
        if (act && !act->GetCameraAnimationName().empty()) clip = co_await LoadNamed<Clip>(act->GetCameraAnimationName());
        if (clip && uiCharacter_->GetAnimeCamera()) uiCharacter_->GetAnimeCamera()->PlayAnimation(clip, 0);
    }
    if (goRenderImage_) co_await uiCharacter_->Initialize(goRenderImage_);
    // Play fades in from the present alpha, so she has to start fully transparent.
    SetAlpha(0);
    // Set after the last wait, so IsCreateSuccess can't be true for a half-prepared idol.
    createState_ = CreateState::Created;
    SetActiveUICharacter(false);  // she isn't drawn until GashaEffect shows her
}

Character* GashaCharacter::Idol() const {
    // Checked anew at each call, since the character can be deleted between two frames; callers
    // shouldn't keep the pointer across a wait.
    Character* character = uiCharacter_ ? uiCharacter_->GetCharacter(0) : nullptr;
    return character && character->IsReady() && character->GetCreationResult() == CharacterResult::ID::Success ? character : nullptr;
}

CharacterActorGasha* GashaCharacter::Actor() const {
    const Character* character = Idol();
    return character ? character->GetActor<CharacterActorGasha>() : nullptr;
}

// Can be called when there is no idol; then only the state is reset.
void GashaCharacter::DeleteCharacter() {
    if (CharacterActorGasha* actor = Actor()) {
        actor->SetMainCamera(nullptr);
        // The receiver captures this object, so it is taken off before the character goes.
        actor->SetTrackEventReceiver({});
        if (goRenderImage_) goRenderImage_->texture = nullptr;
        SetSetting(nullptr);
        SetActiveRawImage(false);
        // Comes last because actor belongs to the character that is deleted here.
        uiCharacter_->Delete(0);
    }
    createState_ = CreateState::Null;
}

// ---- showing the idol ----

void GashaCharacter::SetActiveUICharacter(bool isActive) {
    if (uiCharacter_) uiCharacter_->Host()->SetActive(isActive);
}
void GashaCharacter::SetActiveCharacter(bool isActive) {
    if (Character* character = isActive ? Idol() : nullptr) character->SetVisible(true);
}
void GashaCharacter::SetSetting(Asset<Texture> picture) {
    if (setting_) setting_->texture = std::move(picture);
}
void GashaCharacter::SetActiveRawImage(bool isActive) {
    if (goRenderImage_) goRenderImage_->Host()->SetActive(isActive);
    // The picture behind her is shown only if it has a texture, so SetSetting must be called
    // before the images are switched on.
    if (setting_) setting_->Host()->SetActive(isActive && setting_->texture);
    isActive_ = isActive;
}

// The text window counts as well, so a caller that waits for this also waits until the text is
// gone.
bool GashaCharacter::IsActive() const { return isActive_ || (textWindow_ && textWindow_->IsActive()); }

void GashaCharacter::StartAct() {
    SetActiveCharacter(true);
    // The receiver is in place before the act starts, so that a voice event at its very beginning
    // isn't lost. Callers must have checked Actor().
    Actor()->SetTrackEventReceiver([this](const CharaLumethActScript::TrackEvent& tev) { TrackEventReceiver(tev); });
    Actor()->PlayAct();
}

void GashaCharacter::Play() {
    if (!Actor()) return;
    SetActiveRawImage(true);
    if (auto* camera = uiCharacter_->GetAnimeCamera()) camera->Play(1);
    StartAct();
    // 1 / 0.2 is 5 per second, so alpha goes from 0 to 1 in 0.2 seconds.
    fadeSpeed_ = 1 / characterFadeInTime_;
    playState_ = PlayState::Playing;
}

void GashaCharacter::Skip() {
    // Works before Play too, in which case EndLoop starts the act itself. Once the end loop is
    // being reached, further calls do nothing.
    if (Actor() && (playState_ == PlayState::Idle || playState_ == PlayState::Playing)) StartRoutine(EndLoop());
}

Routine GashaCharacter::EndLoop() {
    // Remembered before the state changes: an idle idol needs her act started first and her images
    // switched on later.
    const bool wasIdle = playState_ == PlayState::Idle;
    playState_ = PlayState::EndLoopBusy;
    if (wasIdle) StartAct();
    Actor()->SkipToStationaryLoop();
    if (auto* camera = uiCharacter_->GetAnimeCamera()) camera->SetEnded();
    if (wasIdle) {
        // The images stay off until she has reached the loop, so the jump through her act isn't
        // seen. She may be deleted during the wait, hence the checks.
        co_await Until([this] { return !Actor() || Actor()->IsNowStationaryLoop(); });
        if (!Actor()) co_return;
        SetActiveRawImage(true);
    }
    playState_ = PlayState::EndLoopNow;
    // Ends a fade-in that Play may have begun; she is shown at full alpha at once.
    fadeSpeed_ = 0;
    SetAlpha(1);
}

bool GashaCharacter::IsEndLoop() const {
    const auto* camera = uiCharacter_ ? uiCharacter_->GetAnimeCamera() : nullptr;
    // The act, the voice and the camera may end at different times, and all of them must be over.
    // Without a camera the first two decide.
    return playState_ == PlayState::EndLoopNow && !isPlayingVoice_ && (!camera || camera->IsNowAnimationEnded());
}

void GashaCharacter::Stop() {
    if (Actor()) {
        // -1 / 0.35 is about -2.9 per second, so a fully visible idol is gone after 0.35 seconds.
        // OnStep carries out the fade.
        fadeSpeed_ = -1 / characterFadeOutTime_;
        if (textWindow_) textWindow_->SetDisappear();
        // Idle makes TrackEventReceiver ignore voice events that the act still sends during the
        // fade-out.
        playState_ = PlayState::Idle;
    }
    if (const auto sounds = LumethSoundManager::Instance()) sounds->StopCardVoice();
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopVoice();
}

void GashaCharacter::OnStep() {
    // Only Playing moves on here; EndLoopBusy is left to EndLoop, which still has to show the
    // images.
    if (playState_ == PlayState::Playing && Actor() && Actor()->IsNowStationaryLoop()) playState_ = PlayState::EndLoopNow;
    if (fadeSpeed_ != 0) Fade();
    if (playState_ != PlayState::Idle) MoveLips();
}

void GashaCharacter::SetAlpha(float alpha) {
    alpha_ = alpha;
    if (goRenderImage_) goRenderImage_->color = {1, 1, 1, alpha};
    if (setting_) Vyxo::GetGUI(setting_).SetAlpha(alpha);
}

// Deletes her when she has faded out.
void GashaCharacter::Fade() {
    const float end = fadeSpeed_ > 0 ? 1 : 0;
    SetAlpha(std::clamp(alpha_ + fadeSpeed_ * FrameTime::Delta(), 0.0f, 1.0f));
    // The exact comparison works because clamp returns the limit itself: 0.9 + 5 * 0.05 would be
    // 1.15 and becomes exactly 1.
    if (alpha_ != end) return;
    fadeSpeed_ = 0;
    if (end > 0) return;
    SetActiveRawImage(false);
    // Deleted only now, since the picture needs her texture until the fade is over.
    DeleteCharacter();
}

// ---- the line that she says ----

void GashaCharacter::TrackEventReceiver(const CharaLumethActScript::TrackEvent& tev) {
    if (playState_ == PlayState::Idle || tev.commandType != CharaLumethActScript::TrackCommandType::PlayVoice || !tev.character) return;
    const auto [sheet, cue] = Home::LumethUtil::GetLumethSoundId(tev.character->GetCharacterID(), tev.sheetName, tev.soundName);
    StartVoice(sheet, cue);
}

void GashaCharacter::StartVoice(const std::string& sheet_name, const std::string& cue_name) {
    // Only the first voice event of an idol starts a line; a later one just has the text window
    // display its text.
    if (isStartVoice_) {
        if (textWindow_) textWindow_->SetDisplay();
        return;
    }
    isStartVoice_ = true;
    // With the voice cancelled the line is still shown, but through SetDisplay instead of
    // SetAppear, and no sound is started.
    if (const auto sounds = LumethSoundManager::Instance(); sounds && !isCancelVoice_) sounds->PlayCardVoice(sheet_name, cue_name, false);
    const std::string text = TextOf(cue_name);
    if (text.empty() || !textWindow_) return;
    textWindow_->SetSetting(idolID_, text);
    if (isCancelVoice_) textWindow_->SetDisplay();
    else textWindow_->SetAppear();
}

void GashaCharacter::MoveLips() {
    const auto sounds = Sonex::SoundManager::Instance();
    if (!sounds) return;
    if (isCancelVoice_ && sounds->isPlayVoice()) sounds->stopVoice();
    const bool isPlaying = sounds->isPlayVoice();
    // The lips are set only when the voice starts or ends: false then true gives Mumble once, and
    // further frames with true return here.
    if (std::exchange(isPlayingVoice_, isPlaying) == isPlaying) return;
    if (CharacterActorGasha* actor = Actor()) actor->SetLipMode(isPlaying ? CharacterLipMode::Mumble : CharacterLipMode::Close);
}

}  // namespace Ovra::Lumeth::Gasha

DESCRIBE(Ovra::Lumeth::Gasha::GashaCharacter, FIELDS(goRenderImage_, setting_))
