/*
 * Fills the large picture of one drawn card or costume. Show takes a wide background for SSR cards
 * and the picture from LoadUpright for everything else, then loads the name picture. Title, marks
 * and visibility are set last, so they change only when the loads are done. A picture that can't
 * be loaded leaves its texture as it was, and Show carries on with the rest.
 */
#include "screens/gasha/GashaResultCard.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "assets/FlipstageEffectUtility.h"
#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/draw/Screen.h"
#include "screens/gasha/GashaUtility.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::Gasha {

using Connection::Rarity;

// Leaves target unchanged if the download fails or brings no texture;
// GashaResultView::ShowPictures recognises a failed load by that. If a bundle has several
// textures, the first is used.
static Routine LoadPicture(std::string bundle, Ref<Picture> target) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile({bundle});
    co_await downloader.Run();
    if (downloader.Result.IsError()) co_return;
    for (const auto& loaded : downloader.Result.DownloadList) {
        if (!loaded.Asset) continue;
        co_await loaded.Asset->GetAllInBackground<Texture>();
        if (const auto textures = loaded.Asset->GetAll<Texture>(); !textures.empty() && target) target->texture = textures.front();
        loaded.Unload();
    }
}

Routine GashaResultCard::LoadUpright(Connection::GashaCardStatus card, Ref<Picture> target) {
    if (GashaUtility::IsCostumeGashaCard(card)) {
        co_await LoadPicture("gasha_" + card.costume.resource_id, target);
        co_return;
    }
    co_await CardUtility::LoadCardSprite(card.resource_id, false);
    if (const auto parts = CardUtility::GetCardSprite(card.resource_id, false, true); !parts.empty() && target)
        target->texture = FlipstageEffectUtility::CreateCardTexture(parts, 0, 1);
    // The parts serve only to build the texture, so they leave the cache whether or not that
    // worked.
    CardUtility::RemoveCardSpriteFromCache(card.resource_id, false);
}

Routine GashaResultCard::Show(Connection::GashaCardStatus card) {
    FitNarrow(*Host());
    constexpr Vector2 BesideFigure{-320, -190};  // where SSR pictures leave room for words_
    const bool isCostume = GashaUtility::IsCostumeGashaCard(card), isWide = !isCostume && card.rarity == Rarity::SSR;
    const std::string id = card.resource_id;
    if (isWide) {
        co_await CardUtility::LoadCardBgSprite(id, false);
        if (const auto parts = CardUtility::GetCardBgSprite(id, false); !parts.empty())
            wide_->texture = FlipstageEffectUtility::CreateCardBgTexture(parts, 1);
        CardUtility::RemoveCardBgSpriteFromCache(id, false);
        // The larger ratio makes the picture cover the whole area: one that is 1.2 times
        // Screen::UnitsWide and exactly Screen::UnitsHigh gives 1.2, not 1.
        KeepScale(*wide_->Host(),
                  [&area = *Place().Rect()] { return std::max(area.Width() / Screen::UnitsWide, area.Height() / Screen::UnitsHigh); });
        Vyxo::GetGUI(words_).SetPosition(BesideFigure);
    } else {
        co_await LoadUpright(card, upright_);
    }
    co_await LoadPicture(IdolUtility::GetResourceId(isCostume ? card.costume.mst_idol_id : card.mst_idol_id) + "_name", name_);

    // Removes the idol's name from the end of the title, since name_ shows it.
    const std::string title = isCostume ? CostumeUtility::GetName(card.costume.mst_costume_id) : CardUtility::GetName(card.mst_card_id);
    // Cuts at the last separator, so "A - B - C" becomes "A - B"; without one, rfind gives npos
    // and the title stays whole.
    title_->text = title.substr(0, title.rfind(" - "));
    // Needs R, SR and SSR to have consecutive values: SR is R + 1, so it shows only the mark at
    // index 1.
    for (int i = 0; i < int(rarities_.size()); ++i) rarities_[size_t(i)]->SetActive(!isCostume && int(card.rarity) == int(Rarity::R) + i);
    Vyxo::GetGUI(wide_).SetActive(isWide);
    Vyxo::GetGUI(upright_).SetActive(!isWide);
    shine_->SetActive(!isCostume && card.rarity == Rarity::SR);
    sparks_->SetActive(!isCostume && card.rarity >= Rarity::SR);
    new_->SetActive(card.is_new && !isCostume);
}

}  // namespace Ovra::Lumeth::Gasha

DESCRIBE(Ovra::Lumeth::Gasha::GashaResultCard, FIELDS(wide_, upright_, name_, title_, words_, rarities_, new_, shine_, sparks_))
