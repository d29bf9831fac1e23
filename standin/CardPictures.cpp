/*
 * Writes a card's HTML figure, and cuts the icon to which the figure links out of the card's
 * bundle. CardFigure puts the card's resource into the picture's address; CardIcon gets such a
 * file name, then decodes, crops and encodes the picture anew each time. An unknown card or file
 * gives an empty result.
 */
#include "standin/CardPictures.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/data/AssetStore.h"
#include "engine/draw/PictureFile.h"
#include "standin/Goods.h"

namespace StandIn {

std::string CardFigure(const World& world, int mst_card_id, std::string_view note) {
    const std::string resource = CardResource(world, mst_card_id);
    if (resource.empty()) return "";
    std::string words = std::ranges::find(world.idol_list, IdolOf(mst_card_id), &IdolMaster::mst_idol_id)->name;
    if (const std::string* title = world.card_title_list.Find(mst_card_id)) words += "<br>" + *title;
    if (!note.empty()) words += Format("<br>{0}", note);
    return Format("<figure><img src=\"/pictures/icon_{0}.png\" width=148 height=148 alt=\"\"><figcaption>{1}</figcaption></figure>", resource, words);
}

// The picture in the card's bundle shows two icons side by side, plain and awakened. This returns the plain one.
std::optional<std::string> CardIcon(const ContentFiles& content, std::string_view name) {
    constexpr std::string_view begin = "icon_", end = ".png";
    if (!name.starts_with(begin) || !name.ends_with(end)) return std::nullopt;
    // "icon_052per0011.png" is looked up as "icon_052per0011.engine3d".
    const auto file = content.Find(std::string(name.substr(0, name.size() - end.size())) + ".engine3d");
    const auto store = file ? AssetStore::FromBytes(file->bytes) : nullptr;
    if (!store || store->Entries().empty()) return std::nullopt;
    const std::string_view bytes = store->Bytes(0);
    const auto both = DecodePicture({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
    // The crop takes as many columns as there are rows, so a picture narrower than high would be
    // read past the end of its rows.
    if (!both || both->width < both->height) return std::nullopt;
    const size_t side = size_t(both->height), row = side * 4;
    std::vector<uint8_t> plain(side * row);
    // In a picture of 296 by 148 pixels, each row has 1184 bytes, of which the first 592 are kept.
    for (size_t y = 0; y < side; ++y) std::copy_n(both->rgba.data() + y * size_t(both->width) * 4, row, plain.data() + y * row);
    const std::vector<uint8_t> png = EncodePng(both->height, both->height, plain.data());
    return std::string(png.begin(), png.end());
}

}  // namespace StandIn
