/*
 * Plays the awakening effect and shows the idol's line in a message window over it. OnInitialize
 * prepares the window and the art, RunEffect fills in the effect and runs it, and the effect calls
 * _ShowMessageWindow when the line is due. isTyping_ links the two: if the effect ends while the
 * text is still being typed, RunEffect shows the whole text and waits for one more touch.
 */
#include "screens/growth/IdolAwakeningEffectView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/TextManager.h"
#include "screens/growth/AwakeningEffect.h"
#include "shell/views/UIManager.h"
#include "story/flow/ADVMessage.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Connection::Rarity;

static float ShareOfWidth() { return Screen::Width() / Screen::UnitsWide; }

Routine IdolAwakeningEffectView::OnInitialize() {
    co_await ItemUtility::LoadIconSprite(Param().UseItemIDList);
    co_await LumethSoundManager::Instance()->LoadCardVoice(Card().resource_id, true);
    // The window is made and hidden before the effect starts, so it is ready when the callback
    // comes.
    message_ = Clone(Resources::Get<SceneObject>("UI/Common/Message").Get(), Host())->Get<ADVMessage>();
    message_->Host()->SetName("Message");
    co_await message_->Init();
    message_->SetActive(false);
    co_await CardEffectViewBase::OnInitialize();
    if (Card().rarity == Rarity::SSR) co_await CardUtility::LoadCardBgSprite(Card().resource_id, true);
}

void IdolAwakeningEffectView::OnUpdate() {
    isTouch_ = Touches::IsDown(0);
    CardEffectViewBase::OnUpdate();
}

Routine IdolAwakeningEffectView::RunEffect() {
    const bool isSSR = Card().rarity == Rarity::SSR;
    // Without a card picture there is no effect, and the base class goes on to the next screen. An
    // SSR card can do without it, because its new picture is the background art.
    const auto effect = CardUtility::GetCardSprite(Card(), false).empty() && !isSSR ? nullptr : Create<AwakeningEffect>();
    if (!effect) co_return;
    effect->StartMessageCallback = [this] { _ShowMessageWindow(); };
    effect->IsSSR = isSSR;
    effect->BeforeCardTexture = TextureOf(Param().Reply.before_card);
    if (isSSR) {
        effect->AfterCardBgTexture = FlipstageEffectUtility::CreateCardBgTexture(CardUtility::GetCardBgSprite(Card().resource_id, true), 1);
        // A share of 1.2 scales the effect to 1.2, while 0.8 leaves it at 1.
        KeepScale(*effect->mAnimation.at(0)->EffectGUI.GO, [] { return std::max(ShareOfWidth(), 1.0f); });  // fills wide screens
    } else effect->AfterCardTexture = TextureOf(Card());
    // Icons without a sprite are left out. The number that remains decides whether the effect uses
    // item2 or item3.
    for (const int item : Param().UseItemIDList)
        if (const auto icon = ItemUtility::GetIconSpriteData(item)->sprite) effect->ItemIconTextures.push_back(icon->TextureAsset());
    co_await effect->Run();
    if (!isTyping_) co_return;
    isTyping_ = false;
    message_->DoMessageImmediate(name_, text_);
    // At least one frame passes before isTouch_ is read, so the touch that ended the effect
    // doesn't also close the full text.
    do co_await NextFrame();
    while (!isTouch_);
}

std::string IdolAwakeningEffectView::LineOf(const Connection::CardStatus& card) {
    // The key holds the whole resource ID and then its first six characters: "001abc0012" gives
    // card_list_001abc0012_awake_001abc.
    const std::string key = Format("card_list_{0}_awake_{1}", card.resource_id, card.resource_id.substr(0, 6));
    const auto texts = TextManager::Instance();
    return texts->IsRegistTextKey(key) ? ProfileUtility::ReplaceProducerName(texts->GetText(key), card.mst_idol_id) : "";
}

void IdolAwakeningEffectView::_ShowMessageWindow() {
    LumethSoundManager::Instance()->PlayCardVoice(Card().resource_id, CardVoiceType::Awake, false);
    // From here on the window belongs to PopupGroup and no longer to this view, which is why
    // OnTerminate destroys it itself.
    message_->Host()->SetParent(UIManager::Instance()->Host()->Find("PopupGroup"), false);
    KeepScale(*message_->Host(), [] { return std::min(ShareOfWidth(), 1.0f); });  // fits narrow screens
    message_->SetActive(true);
    name_ = TextOf("display_character_" + IdolUtility::GetResourceId(Card().mst_idol_id));
    text_ = LineOf(Card());
    // Set before DoMessage, so that a callback that comes at once isn't overwritten.
    isTyping_ = true;
    message_->DoMessage(name_, text_, [this] { isTyping_ = false; });
}

Routine IdolAwakeningEffectView::OnTerminate() {
    if (message_) Destroy(message_->Host());
    return CardEffectViewBase::OnTerminate();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolAwakeningEffectView)
