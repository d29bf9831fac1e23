/*
 * Fills the popup with the costume's texts and flat picture at once, while the Wear routine loads
 * the 3D figure in the background. The popup can close during that time: Terminate destroys the
 * figure, and Wear sees this from idol_ and stops. If no figure can be made, the flat picture
 * simply remains.
 */
#include "screens/cards/CostumeDetailContent.h"

#include "catalog/CostumeUtility.h"
#include "catalog/IdolUtility.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/UICharacter.h"
#include "engine/draw/Afterimage.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Picture.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {
constexpr Vector3 Aside{0, 0, 500};  // a place far from the home's room, whose idols would otherwise be in the picture
}

Ref<CostumeDetailContent> CostumeDetailContent::Show(const Connection::CostumeStatus& iCostumeStatus, HiddenCallback iOnHiddenCallback,
                                                     DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<CostumeDetailContent>("Idol/Common/CostumeDetailContent", std::move(iOnHiddenCallback),
                                                                                     std::move(iOnDestroyCallback));
    // Initialize reads this copy, so it must not run before the assignment.
    if (content) content->costumeStatus_ = iCostumeStatus;
    return content;
}

void CostumeDetailContent::Initialize() {
    ViewPopupContentBase::Initialize();
    Vyxo::GetGUI(NameText).SetText(CostumeUtility::GetName(costumeStatus_.mst_costume_id));
    Vyxo::GetGUI(DescText).SetText(CostumeUtility::GetDesc(costumeStatus_.mst_costume_id));
    CostumeUtility::AttachCostumeIconSprite(costumeStatus_.resource_id, CostumeImage, "ll");
    if (CharacterManager::Instance()) StartRoutine(Wear());
}

Routine CostumeDetailContent::Wear() {
    CharacterDescriptor idol;
    idol.id = IdolUtility::GetResourceId(costumeStatus_.mst_idol_id);
    idol.mode = CharacterDescriptor::Mode::Etc;
    idol.costumeName = costumeStatus_.costume_name;
    idol.costumeNumber = costumeStatus_.costume_number;
    // Without a resource id for the idol there is nothing to load, so the routine ends before it
    // clones anything.
    if (idol.id.empty()) co_return;
    idol_ = Clone(UICharacter::LoadBlueprint().Get())->Get<UICharacter>();
    idol_->Host()->place.SetPosition(Aside);
    idol_->Create(idol, 0);
    // A destroyed idol_ also ends the wait; otherwise IsReady would be called on an object that is
    // gone.
    co_await Until([this] { return !idol_ || idol_->IsReady(0); });
    if (!idol_ || idol_->GetCharacter(0)->GetCreationResult() != CharacterResult::ID::Success) co_return;  // the picture stays
    // The character has its own host, which is moved aside separately from that of idol_.
    idol_->GetCharacter(0)->Host()->place.SetPosition(Aside);
    UICharacter::SetSceneObjectLayer(idol_->GetCharacter(0));
    idol_->SetVisible(true, 0);
    co_await Frames(2);
    // The popup may have closed during these two frames as well.
    if (!idol_) co_return;
    Afterimage::Keep(0, 0.3f);
    co_await idol_->Initialize(IdolPicture);
    // The flat picture is hidden only after the figure has been connected to IdolPicture, so that
    // the popup has something to show throughout the loading.
    CostumeImage->Host()->SetActive(false);
    Host()->Find("Art/Missing")->SetActive(false);
}

void CostumeDetailContent::Terminate() {
    if (idol_) Destroy(idol_->Host());
    // The resource id and the size "ll" must match those with which Initialize attached the
    // sprite.
    CostumeUtility::RemoveCostumeSpriteFromCache(costumeStatus_.resource_id, "ll");
    ViewPopupContentBase::Terminate();
}

}  // namespace Ovra

DESCRIBE(Ovra::CostumeDetailContent, FIELDS(NameText, DescText, CostumeImage, IdolPicture))
