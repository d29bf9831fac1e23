// Idols in all costumes that they can get: see Pictures.h.
#include "tools/figures/pictures/Pictures.h"

#include <algorithm>
#include <set>

#include "engine/core/Format.h"
#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/painting/Scene.h"

namespace tools::figures {

namespace {

// An icon is drawn in a square of 440 pixels and scaled to 220 for the smaller file. Draw derives
// the height from the ratio 640 to 800: a width of 440 gives 440 * 800 / 640 = 550.
constexpr int WornWidth = 640, WornHeight = 800, Small = 220, Large = 440, WornQuality = 86;

// Shows her from her head to below her knees.
Picture Draw(const PictureTexts& texts, const Idol& idol, const std::string& costume, int width) {
    return DrawPortrait(texts, {.idol = idol,
                                .costume = costume,
                                .pose = "worn_" + idol.manner,
                                .face = {{"mouth_smile", 100}, {"brow_arch", 40}},
                                .shot = {.around = 12, .distance = 3, .height = 1.32f, .at = {0, -0.4f}},
                                .setting = {.rim = {1, 0.97f, 0.9f, 0.5f}},
                                .width = width,
                                .height = width * WornHeight / WornWidth})
        .figure;
}

// A background in her colour, pale at the top and stronger at the bottom.
Picture Ground(Color color, int size) {
    Picture ground(size, size);
    // Both ends are mixed with white, so a channel of 0.2 becomes 0.904 at the top and tends to
    // 0.6 at the bottom.
    const Color white{1, 1, 1}, above = Maths::Lerp(color, white, 0.88f), below = Maths::Lerp(color, white, 0.5f);
    for (int row = 0; row < size; ++row) std::fill_n(&ground.At(0, row), size, Maths::ToColor32(Maths::Lerp(above, below, float(row) / size)));
    return ground;
}

void WriteIcons(const Picture& icon, const std::string& name, const std::string& folder) {
    // Sprites "_m" and "_l" name the same rectangle of one picture of 220 pixels. The full 440
    // pixels go to a bundle of their own, "_ll".
    const std::string path = InBundle(folder, "costume_icon_" + name, name);
    WriteFile(path + ".jpg", icon.Scaled(Small, Small).Jpeg(WornQuality));
    WriteFile(path + ".json", Pieces({{name + "_m", {0, 0, Small, Small}}, {name + "_l", {0, 0, Small, Small}}}));
    WriteFile(InBundle(folder, "costume_icon_" + name + "_ll") + ".jpg", icon.Jpeg(WornQuality));
}

}  // namespace

// "costume_icon_ex003_001" shows idol 1 in costume ex003. "gasha_ex003_001" is a larger picture.
void WriteWardrobe(const PictureTexts& texts, Batch batch, const std::string& folder) {
    const JsonValue owners = texts.OnServer("idols")["idol_list"], wardrobe = texts.OnServer("costumes")["costume_list"],
                    gashas = texts.OnServer("gasha");
    // Holds costume ids, which are compared with "first_id" below. A costume in several gashas
    // counts once.
    std::set<int64_t> drawn;  // those that a gasha may give
    for (const JsonValue& gasha : gashas["gasha_list"])
        for (const JsonValue& costume : gasha["costume_list"]) drawn.insert(costume.Int());
    // The room is painted once, and each card starts from a copy of it.
    Picture room = PaintEmpty(texts, "dressing", WornWidth, WornHeight);
    Develop(room);
    // Takes every batch.of-th idol: first 1 and of 4 give 1, 5, 9. So several batches can share
    // the work without overlap; batch.of must be above 0, or the loop wouldn't advance.
    for (size_t which = batch.first; which < owners.Size(); which += batch.of) {
        const JsonValue& owner = owners[which];
        const Idol& idol = FigureOf(owner, texts.idols);
        const Picture ground = Ground(idol.color, Large);
        for (const JsonValue& costume : wardrobe) {
            if (!IsFor(costume, owner)) continue;
            const std::string wear(costume["resource_id"].Text()), name = Format("{0}_{1:D3}", wear, owner["mst_idol_id"].Int());
            const bool isDrawn = drawn.contains(costume["first_id"].Int());
            // A card needs the full 640 x 800. Other costumes need only the icon, so 440 x 550 is
            // enough.
            const Picture her = Draw(texts, idol, wear, isDrawn ? WornWidth : Large);
            Picture icon = ground;
            // Keeps the top square, as wide as the picture: of 640 x 800, the lowest 160 rows are
            // cut off before it shrinks to 440 x 440.
            icon.Cover(her.Cropped(0, 0, her.width, her.width).Scaled(Large, Large));
            WriteIcons(icon, name, folder);
            if (!isDrawn) continue;
            Picture card = room;
            card.Cover(her);
            WriteFile(InBundle(folder, "gasha_" + name) + ".jpg", card.Jpeg(WornQuality));
            // The costume's name is the same for all idols, but it is stored once for each idol
            // and costume, under the card's name.
            WriteFile(InBundle(folder, name + "_name") + ".svg", ReadText(InBundle(texts.folder + "/../Bundles", wear + "_name") + ".svg"));
        }
    }
}

}  // namespace tools::figures
