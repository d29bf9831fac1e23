/*
 * Draws characters into a picture of their own, for use in the UI. OnWake borrows the target and
 * points the camera at it, so it has to run before Initialize hands the target's texture to a
 * Picture. Create then fills numbered places with characters, which may not be ready at once;
 * SetVisible refuses until they are. OnDestroyed lets go of the characters first, then of the
 * target.
 */
#include "chara/runtime/UICharacter.h"

#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/UICharacterAnimeCamera.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/toolkit/Picture.h"
#include "frame/data/PerformanceController.h"

namespace Ovra {
namespace {

constexpr const char* LayerName = "Note";

// OnWake asks for this once, so a later change of quality doesn't alter a picture already
// borrowed.
TargetSpec PictureFor(LumethQualityLevel level) {
    switch (level) {
        case LumethQualityLevel::UltraHigh: return {.width = 1920, .height = 1080, .depthBits = 16};
        case LumethQualityLevel::High: return {.width = 1280, .height = 720, .depthBits = 16, .samples = 4};
        default: return {.width = 1280, .height = 720, .depthBits = 16};
    }
}

}  // namespace

Asset<SceneObject> UICharacter::LoadBlueprint() { return Resources::Get<SceneObject>("UI/UICharacter"); }

void UICharacter::OnWake() {
    camera_ = goCamera_->Get<Camera>();
    // Only objects on this layer appear in the picture; SetSceneObjectLayer puts an object and its
    // children there.
    camera_->layers = Layers::Mask(LayerName);
    if (goAnimeCamera_) animeCamera_ = goAnimeCamera_->Get<UICharacterAnimeCamera>();
    const auto performance = PerformanceController::Instance();
    rt_ = Target::Borrow(PictureFor(performance ? performance->GetLumethQualityLevel() : LumethQualityLevel::Normal));
    camera_->SetTarget(rt_);
}

void UICharacter::OnDestroyed() {
    for (int i = 0; i < characterMax_; ++i) Delete(i);
    // The camera is detached before the target goes back, so that it can't draw into a picture it
    // no longer holds.
    if (camera_) camera_->SetTarget(nullptr);
    if (rt_) Target::Return(rt_);
    rt_ = nullptr;
}

Routine UICharacter::Initialize(Ref<Picture> iTarget) {
    if (iTarget) {
        iTarget->texture = Asset<Texture>(rt_.Get());
        iTarget->color = {1, 1, 1};
    }
    isInit_ = true;
    co_await NextFrame();
}

Character* UICharacter::Create(const std::string& iId, int iIndex, CharacterDescriptor::Mode iMode) {
    CharacterDescriptor desc;
    desc.id = iId;
    desc.mode = iMode;
    return Create(desc, iIndex);
}

Character* UICharacter::Create(const CharacterDescriptor& iDesc, int iIndex) {
    const auto manager = CharacterManager::Instance();
    if (!manager->IsRegistered(camera_)) manager->RegisterCamera(camera_);  // otherwise she isn't drawn
    // An index out of range throws here, whereas GetCharacter returns null for it.
    Ref<Character>& place = character_.at(iIndex);
    place = manager->CreateCharacter(iDesc);
    return place;
}

// The cast turns a negative index into a huge number, so one comparison rejects both ends.
Character* UICharacter::GetCharacter(int iIndex) const { return size_t(iIndex) < character_.size() ? character_[iIndex].Get() : nullptr; }

bool UICharacter::IsReady(int iIndex) const {
    const Character* character = GetCharacter(iIndex);
    return character && character->IsReady();
}

// False means that nothing was changed and the wish isn't remembered, so the caller has to ask
// again once she is ready.
bool UICharacter::SetVisible(bool iVisible, int iIndex) {
    if (!IsReady(iIndex)) return false;
    GetCharacter(iIndex)->SetVisible(iVisible);
    return true;
}

// An empty place or an index out of range counts as success, so OnDestroyed can go through all
// places without checking them.
bool UICharacter::Delete(int iIndex) {
    if (Character* character = GetCharacter(iIndex)) {
        character->SetVisible(false);
        character->ReleaseByForce();
        character_[iIndex] = nullptr;
    }
    return true;
}

void UICharacter::SetSceneObjectLayer(Character* iCharacter) {
    if (iCharacter) SetSceneObjectLayer(iCharacter->Host());
}
void UICharacter::SetSceneObjectLayer(SceneObject* iSceneObject) { Layers::Set(*iSceneObject, LayerName, Layers::Reach::WithChildren); }

}  // namespace Ovra

DESCRIBE(Ovra::UICharacter, FIELDS(goCamera_, goAnimeCamera_))
