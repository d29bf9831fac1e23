/*
 * Plays one effect and then moves on to the next screen. OnInitialize loads the blueprint and the
 * card art, which Create and TextureOf need later. Run plays the derived class's effect and sets a
 * flag, and OnUpdate opens the next screen when it sees it.
 */
#include "screens/growth/CardEffectViewBase.h"

#include "catalog/CardUtility.h"
#include "engine/draw/Afterimage.h"

namespace Ovra::Lumeth {

using namespace FlipstageEffectUtility;

Routine CardEffectViewBase::OnInitialize() {
    co_await LoadRootControl(BundleName(), [this](const Asset<SceneObject>& root) { effectBlueprint_ = root; });
    co_await CardUtility::LoadCardSprite(Cards());
}

Routine CardEffectViewBase::OnBeginView() {
    // Run isn't awaited, so the view has begun while the effect is still playing.
    StartRoutine(Run());
    co_return;
}

Routine CardEffectViewBase::Run() {
    Afterimage::Keep(3, 0.3f);  // the latest frame fades out over the effect
    SetLayerActive(OverView, true);
    co_await EndOfFrame();
    co_await RunEffect();
    isEffectFinished_ = true;
}

void CardEffectViewBase::OnUpdate() {
    if (isEffectFinished_) JumpView(Next(), NextParam());
}

Routine CardEffectViewBase::OnTerminate() {
    SetLayerActive(OverView, false);
    DestroyEffect(effect_);
    co_return;
}

Asset<Texture> CardEffectViewBase::TextureOf(const Connection::CardStatus& card) {
    return CreateCardTexture(CardUtility::GetCardSprite(card, false), 0, 1);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CardEffectViewBase)
