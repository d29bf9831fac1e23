// Cards with their icons and teasers, and pictures of idols standing: see Pictures.h.
#include "tools/figures/pictures/Pictures.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "sound/IdolCodes.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// The part of a drawing that a card shows. The drawing turns with the camera. The higher the camera stands, the lower is the part.
Backdrop ShownPart(const Shot& shot, int width) {
    constexpr float mostTurn = 14, usualHeight = 4;  // degrees
    const float turn = std::clamp(shot.tilt, -mostTurn, mostTurn), slant = std::abs(turn) * Maths::ToRadians;
    const float filling = std::cos(slant) + std::sin(slant) * float(width) / CardHeight;  // enlarged by this, a turned drawing leaves no corner empty
    const float higher = shot.up - usualHeight;
    const float scale = filling + std::min(std::abs(higher) * 0.006f, 0.2f);  // larger than needed, so that the part can be higher or lower
    const float shownWidth = float(width) / scale, shownHeight = CardHeight / scale;
    const float middle = (CardHeight - shownHeight) / 2, farthest = (CardHeight - shownHeight * filling) / 2;  // how far it can move from there
    return {.width = width,
            .height = CardHeight,
            .left = (WideCard - shownWidth) / 2,
            .top = middle + farthest * std::clamp(higher / 20, -1.0f, 1.0f),
            .shownWidth = shownWidth,
            .turn = turn};
}

// The dark shape of a figure before a bright light, which shines around her edges.
Picture Outlined(const Picture& figure, const Color& own) {
    constexpr int reach = 10, step = 2;
    const Color dark(0.10f, 0.05f, 0.18f), light = Maths::Lerp(own, Color(1, 0.96f, 0.86f), 0.65f);
    struct Near {
        int right, down;
        float share;
    };
    std::vector<Near> around;
    float all = 0;
    for (int down = -reach; down <= reach; down += step)
        for (int right = -reach; right <= reach; right += step) {
            const float share = 1 - std::hypot(float(down), float(right)) / reach;
            if (share <= 0) continue;
            around.push_back({right, down, share});
            all += share;
        }
    Picture shape(figure.width, figure.height);
    for (int y = 0; y < figure.height; ++y)
        for (int x = 0; x < figure.width; ++x) {
            const uint8_t alpha = figure.At(x, y).a;
            if (!alpha) continue;
            float open = 0;
            for (const auto& [right, down, share] : around)
                open += share * (1 - figure.At(std::clamp(x + right, 0, figure.width - 1), std::clamp(y + down, 0, figure.height - 1)).a / 255.0f);
            const Color32 seen = figure.At(x, y);
            const Color within = dark + Color(seen.r / 255.0f, seen.g / 255.0f, seen.b / 255.0f) * 0.15f;  // one nearly recognises her
            const Color32 tone = Maths::ToColor32(Maths::Lerp(within, light, SmoothStep(0.04f, 0.34f, open / all)));
            shape.At(x, y) = {tone.r, tone.g, tone.b, alpha};
        }
    return shape;
}

// The card's frame, which cards of one rarity and type share.
const Picture& FrameOf(const CardTexts& texts, const Card& card) {
    static std::map<std::pair<int, int>, Picture> known;
    const auto [frame, isNew] = known.try_emplace({card.rarity, texts.TypeOf(texts.IdolOf(card))});
    if (isNew)
        frame->second = SvgTemplate(texts.pictures.cards, "frames", texts.ColorsOf(texts.IdolOf(card)))
                            .Draw(std::string(Card::Rarities[card.rarity]), 0, 0, CardWidth, CardWidth, CardHeight);
    return frame->second;
}

// Writes the bundle "CARD_0", or "CARD_1" of the awakened card: its middle in six pieces without and six with the frame, from the top left.
void WritePieces(const Picture& art, const Picture& frame, const std::string& name, const std::string& folder) {
    const Picture middle = art.Cropped((art.width - CardWidth) / 2, 0, CardWidth, CardHeight);
    Picture both(CardWidth * 2, CardHeight);
    both.Cover(middle);
    both.Cover(middle, CardWidth);
    both.Cover(frame, CardWidth);
    std::vector<Piece> pieces;  // their rectangles are measured from the bottom
    for (int i = 0; i < 12; ++i) {
        const int piece = i % 6, half = CardWidth / 2, height = piece < 4 ? half : CardHeight - CardWidth;
        const int below = piece < 2 ? CardHeight - half : piece < 4 ? CardHeight - CardWidth : 0;
        pieces.push_back({Format("{0}_{1:D2}", name, i), {i / 6 * CardWidth + piece % 2 * half, below, half, height}});
    }
    const std::string path = InBundle(folder, name);
    WriteFile(path + ".jpg", both.Jpeg(84));
    WriteFile(path + ".json", Pieces(pieces));
}

// Writes the bundle "CARD_0_bg": an SSR card's whole picture in two pieces, of which the narrow one is turned by 90 degrees.
void WriteWide(const Picture& art, const std::string& name, const std::string& folder) {
    constexpr int height = 720, first = 1024, rest = WideCard - first;
    const Picture whole = art.Cropped(0, (CardHeight - height) / 2, WideCard, height);
    Picture pieces(first + height, height);
    pieces.Cover(whole.Cropped(0, 0, first, height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < rest; ++x) pieces.At(first + height - 1 - y, height - rest + x) = whole.At(first + x, y);
    const std::string path = InBundle(folder, name);
    WriteFile(path + ".jpg", pieces.Jpeg(84));
    WriteFile(path + ".json", Pieces({{name + "_0", {0, 0, first, height}}, {name + "_1", {first, 0, height, rest}}}));
}

// The three idols whom a new player meets first introduce themselves with a picture.
void WriteProfile(const Picture& art, const std::string& idol, const std::string& folder) {
    constexpr std::string_view met[] = {"016kae", "014yuz", "015bre"};
    const auto* const place = std::ranges::find(met, idol);
    if (place != std::end(met)) WriteFile(InBundle(folder, "tutorial_prof_00" + std::to_string(place - met + 1), "picture") + ".jpg", art.Jpeg(88));
}

// Writes an SSR card's teasers: the bundles "CARD_silhouette" and "CARD_cut"; the latter has pictures of her eyes, gown and smile.
void WriteTeasers(const CardTexts& texts, const Card& card, const std::string& folder) {
    constexpr int width = 640, height = 360;
    const CardLook whole = texts.LookOf(card);
    const auto figure = [&](CardLook::Words words, int scale) {
        CardLook look = whole;
        look.Change(words);
        look.side = "0";
        return DrawPortrait(texts.pictures, texts.PortraitOf(texts.IdolOf(card), look, width * scale, height * scale)).figure;
    };
    const Picture shape = Outlined(figure({{"shot", "outline"}, {"pose", "outline"}, {"face", "calm"}}, 2), texts.IdolOf(card).color);
    WriteFile(InBundle(folder, card.id + "_silhouette") + ".png", shape.SmallPng());

    const std::string cut = InBundle(folder, card.id + "_cut", card.id);
    const Picture setting = PaintEmpty(texts.pictures, whole.set, width, height);
    Picture behind = setting;  // her model when she is drawn
    Develop(behind);
    WriteFile(cut + "_setting.jpg", behind.Jpeg(88));
    const Picture back = Enlarged(setting.Cropped(width / 4, height / 4, width / 2, height / 2), width, height);
    int number = 0;
    for (const auto& [shot, face] : {std::pair("eyes", "calm"), {"gown", "calm"}, {"lips", "beam"}}) {
        Picture art = back;
        art.Cover(figure({{"shot", shot}, {"face", face}}, 1));
        Develop(art);
        WriteFile(cut + "_cut" + std::to_string(++number) + ".jpg", art.Jpeg(86));
    }
}

}  // namespace

CardArt PaintCard(const CardTexts& texts, const Card& card, bool isAwakened) {
    const CardLook look = texts.LookOf(card, isAwakened);
    const int width = card.rarity == Card::SSR ? WideCard : CardWidth;
    const PortraitRequest wanted = texts.WholePortraitOf(card, isAwakened, width, CardHeight);
    Backdrop behind = ShownPart(wanted.shot, width);
    behind.set = look.set;
    behind.setting = wanted.setting;
    behind.colors = texts.ColorsOf(texts.IdolOf(card));
    const Portrait her = DrawPortrait(texts.pictures, wanted);
    return {PaintScene(texts.pictures, behind, {her}), her.face};
}

Picture FaceIn(const Picture& picture, const FacePlace& face, int size) {
    const int side = std::min({int(face.size), picture.width, picture.height});
    const int x = std::clamp(int(face.middle.x) - side / 2, 0, picture.width - side),
              y = std::clamp(int(face.middle.y) - side * 54 / 100, 0, picture.height - side);
    return picture.Cropped(x, y, side, side).Scaled(size, size);
}

void WriteCard(const CardTexts& texts, const Card& card, const std::string& folder) {
    constexpr int size = 200;
    Picture icons(size * 2, size);
    std::vector<Piece> pieces;
    for (int awakened = 0; awakened < 2; ++awakened) {
        const std::string name = card.id + "_" + std::to_string(awakened);
        const CardArt art = PaintCard(texts, card, awakened);
        icons.Cover(FaceIn(art.picture, art.face, size), awakened * size);
        for (const char* end : {"_m", "_l"}) pieces.push_back({name + end, {awakened * size, 0, size, size}});
        WritePieces(art.picture, FrameOf(texts, card), name, folder);
        if (card.rarity == Card::SSR) WriteWide(art.picture, name + "_bg", folder);
        if (card.rarity == Card::R && !awakened) WriteProfile(art.picture, texts.IdolOf(card).id, folder);
    }
    if (card.rarity == Card::SSR) WriteTeasers(texts, card, folder);
    const std::string path = InBundle(folder, "icon_" + card.id);
    WriteFile(path + ".jpg", icons.Jpeg(88));
    WriteFile(path + ".json", Pieces(pieces));
}

void WriteStanding(const CardTexts& texts, int idol, const std::string& folder) {
    const std::string& code = texts.pictures.idols[idol].id;
    const auto write = [&](int number, int kind, bool smiles) {
        const Portrait her = DrawPortrait(texts.pictures, texts.WholePortraitOf({code, idol, kind}, smiles, CardWidth, CardHeight));
        const std::string path = InBundle(folder, "chara2d_00" + std::to_string(number) + "_" + code);
        WriteFile(path + ".png", her.figure.SmallPng());
        WriteFile(path + ".json", Pieces({{"main", {0, 0, CardWidth, CardHeight}}}).Add("multiplied", false));
    };
    write(1, Card::Standing, false);
    if (code != Ovra::NaviIdolCode) return;  // only the navigator has further pictures
    write(2, Card::Standing, true);
    write(3, Card::Receiving, false);
}

}  // namespace tools::figures
