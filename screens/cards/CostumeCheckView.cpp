#include "screens/cards/CostumeCheckView.h"

#include "chara/runtime/UICharacter.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Picture.h"

namespace Ovra::Lumeth {
namespace {
constexpr const char* Idol = "001mir";
constexpr double Patience = 20;  // seconds; if the idol isn't ready by then, the screen opens without her
}  // namespace

Routine CostumeCheckView::OnInitialize() {
    uiCharacter_ = Clone(UICharacter::LoadBlueprint().Get())->Get<UICharacter>();  // in the 3D world, not in a canvas
    if (goIdolImage_) co_await uiCharacter_->Initialize(goIdolImage_);
    uiCharacter_->Create(Idol, 0, CharacterDescriptor::Mode::Etc);
    const double begin = FrameTime::RealTime();
    co_await Until([this, begin] { return uiCharacter_->IsReady(0) || FrameTime::RealTime() - begin > Patience; });
    if (!uiCharacter_->IsReady(0)) co_return;
    UICharacter::SetSceneObjectLayer(uiCharacter_->GetCharacter(0));
    uiCharacter_->SetVisible(true, 0);
}

Routine CostumeCheckView::OnTerminate() {
    if (uiCharacter_) Destroy(uiCharacter_->Host());
    co_return;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CostumeCheckView, FIELDS(goIdolImage_), HANDLERS(OnClickPrev))
