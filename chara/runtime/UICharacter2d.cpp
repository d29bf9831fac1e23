/*
 * Clones a picture template below a parent object and fills in its sprite, name and speech. The
 * navigator takes the same path, but her sprite is loaded first, and a callback then sets her
 * picture and name on the new copy. Changes of name and text both end in ShowSpeech, which decides
 * whether the bubble and the name plate are seen.
 */
#include "chara/runtime/UICharacter2d.h"

#include "assets/AssetBundleDownloader.h"
#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "sound/IdolCodes.h"
#include "ui/core/SoftShow.h"

namespace Ovra {
namespace {

// The type is padded to three digits: SMILE, which is 2, gives "chara2d_002_" followed by the idol
// code.
std::string NaviBundleName(UICharacter2d::enNAVI type) { return Format("chara2d_{0:000}_{1}", int(type), NaviIdolCode); }
std::string NaviSpritePath(UICharacter2d::enNAVI type) { return NaviBundleName(type) + "/main"; }

}  // namespace

Asset<SceneObject> UICharacter2d::LoadBlueprint() { return Resources::Get<SceneObject>("UI/UICharacter2d"); }

Routine UICharacter2d::Create(Ref<SceneObject> iParent, std::function<void(UICharacter2d&)> iCallback) {
    if (!iParent) co_return;
    const Ref<UICharacter2d> made = Clone(LoadBlueprint().Get(), iParent)->Get<UICharacter2d>();
    made->SetSprite(nullptr);  // not done in OnWake, which runs too late if the parent is hidden
    made->SetName({});
    made->SetText({});
    co_await NextFrame();
    // The copy may have been destroyed during the wait, so it is tested again before the callback
    // gets a reference to it.
    if (made && iCallback) iCallback(*made);
}

Routine UICharacter2d::LoadNavi(enNAVI iType) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.UseDefaultProgress();
    downloader.AddFile({NaviBundleName(iType)});
    co_await downloader.Run();
    co_await SpriteAssetManager::Instance()->LoadSpriteAsset(NaviBundleName(iType), NaviSpritePath(iType));
}

Routine UICharacter2d::CreateNavi(Ref<SceneObject> iParent, enNAVI iType) {
    if (!iParent) co_return;
    // Loaded before the copy is made, because ChangeNaviSprite in the callback sets the sprite
    // only if it is loaded.
    co_await SpriteAssetManager::Instance()->LoadSpriteAsset(NaviBundleName(iType), NaviSpritePath(iType));
    co_await Create(iParent, [iType](UICharacter2d& navi) {
        navi.ChangeNaviSprite(iType);
        navi.SetName(TextOf("ld_idol_fullname_" + std::to_string(naviCharacterId_)));
    });
}

UICharacter2d* UICharacter2d::Get(SceneObject* iParent) { return iParent ? iParent->GetBelow<UICharacter2d>(Search::ActiveOnly) : nullptr; }

void UICharacter2d::SetSprite(Asset<Sprite> iSprite) {
    if (!irImage_) return;
    // The color must be chosen before the next line moves iSprite away.
    irImage_->color = iSprite ? Color(1, 1, 1) : Color();
    irImage_->sprite = std::move(iSprite);
}

void UICharacter2d::AttachSprite(const std::string& bundle) {
    SpriteAssetManager::Instance()->AttachSprite(bundle, bundle + "/main", irImage_.Get());
}

void UICharacter2d::ChangeNaviSprite(enNAVI iType) {
    if (const auto data = SpriteAssetManager::Instance()->GetFromCacheOrLoad(NaviBundleName(iType), NaviSpritePath(iType)); data->loaded)
        SetSprite(data->sprite);
}

void UICharacter2d::SetName(std::string_view iName) {
    irName_->text = iName;
    ShowSpeech();
}

void UICharacter2d::SetText(std::string_view iText) {
    irText_->text = iText;
    ShowSpeech();
}

// The name plate lies on the speech bubble, so it is never shown without the bubble.
void UICharacter2d::ShowSpeech() {
    // Hiding is immediate. Showing goes through ShowSoftly, and only from the hidden state, so new
    // words in a visible bubble don't start the effect again.
    const auto show = [](const Ref<SceneObject>& part, bool shows) {
        if (!shows) part->SetActive(false);
        else if (!part->IsActive()) ShowSoftly(part, true, 0.2f);
    };
    const bool speaks = !irText_->text.empty();
    show(irSpeech_, speaks);
    show(irNamePlate_, speaks && !irName_->text.empty());
}

void UICharacter2d::RegistTouchEvent(std::function<void()> iTouchEvent) { touchEvent_ = std::move(iTouchEvent); }

void UICharacter2d::OnPointerDown(const PointerEvent&) {
    // Calling an empty std::function would throw, so a touch without a handler is ignored.
    if (touchEvent_) touchEvent_();
}

}  // namespace Ovra

DESCRIBE(Ovra::UICharacter2d, FIELDS(irImage_, irName_, irNamePlate_, irText_, irSpeech_))
