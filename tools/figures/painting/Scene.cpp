#include "tools/figures/painting/Scene.h"

#include <cmath>

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// A layer of the drawing. It is blurred because it is drawn small, then enlarged in steps.
Picture LayerOf(const SvgTemplate& drawing, const std::string& name, const Backdrop& part, int blur) {
    Picture drawn = drawing.Draw(name, part.left, part.top, part.shownWidth, part.width / blur, part.height / blur, part.turn);
    if (name == part.setting.near) drawn = Softened(drawn);
    while ((blur /= 2) > 0) drawn = Enlarged(drawn, part.width / blur, part.height / blur);
    return drawn;
}

void ShadeFloor(Picture& art, const FootShadow& foot) {
    const Color shade(0.52f, 0.40f, 0.62f);
    const auto [at, radii] = foot;
    for (int y = std::max(0, int(at.y - radii.y)); y < std::min(art.height, int(at.y + radii.y) + 1); ++y)
        for (int x = std::max(0, int(at.x - radii.x)); x < std::min(art.width, int(at.x + radii.x) + 1); ++x) {
            const float share = Smooth(1 - std::hypot((float(x) - at.x) / radii.x, (float(y) - at.y) / radii.y)) * 0.8f;
            Color32& pixel = art.At(x, y);
            pixel.r = uint8_t(pixel.r * Maths::Lerp(1.0f, shade.r, share));
            pixel.g = uint8_t(pixel.g * Maths::Lerp(1.0f, shade.g, share));
            pixel.b = uint8_t(pixel.b * Maths::Lerp(1.0f, shade.b, share));
        }
}

// The squares of a picture that lie within the figures.
std::vector<bool> CoveredBy(const std::vector<Portrait>& figures, const PlaceShot& shot) {
    constexpr int margin = 2;
    const int columns = shot.width / shot.square, rows = shot.height / shot.square;
    std::vector<bool> covered(size_t(columns) * size_t(rows));
    for (const Portrait& her : figures) {
        const auto isCovered = [&](int column, int row) {
            const int x = column * shot.square - her.left, y = row * shot.square;
            return x >= 0 && x < her.figure.width && y >= 0 && y < her.figure.height && her.figure.At(x, y).a == 255;
        };
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column)
                if (isCovered(column, row) && isCovered(column - margin, row) && isCovered(column + margin, row) &&
                    (row < margin || isCovered(column, row - margin)) && (row + margin >= rows || isCovered(column, row + margin)))
                    covered[size_t(row) * size_t(columns) + size_t(column)] = true;
    }
    return covered;
}

}  // namespace

SvgTemplate::Words Tinted(Color own, Color type) {
    const Color white{1, 1, 1};
    return {{"$main", ToHex(own)}, {"$light", ToHex(Maths::Lerp(own, white, 0.62f))}, {"$deep", ToHex(own * 0.5f)},
            {"$type", ToHex(type)}, {"$pale", ToHex(Maths::Lerp(type, white, 0.6f))}, {"$dark", ToHex(type * 0.7f)}};
}

Picture PaintScene(const PictureTexts& texts, const Backdrop& backdrop, const std::vector<Portrait>& figures) {
    const Setting& setting = backdrop.setting;
    const float scale = float(backdrop.width) / backdrop.shownWidth;
    const bool isPlace = HasPlace(texts.settings, backdrop.drawing);
    Picture art, front;
    if (isPlace) {
        PlaceShot shot{figures.empty() ? UsualCamera : figures[0].camera, backdrop.width, backdrop.height, 0};
        shot.square = SquareFor(shot.camera) + backdrop.isSmall;
        if (!figures.empty()) shot.shadow = figures[0].shadow;
        shot.hidden = CoveredBy(figures, shot);
        PlacePicture photo = PhotoOf(texts.settings, backdrop.drawing, shot);
        art = std::move(photo.behind);
        AddHalos(art);
        front = std::move(photo.before);
    }
    const std::string& drawings = isPlace ? texts.settings : texts.posters;
    if (!isPlace || Files::Exists(drawings + "/" + backdrop.drawing + ".svg")) {
        const SvgTemplate drawing(drawings, backdrop.drawing, backdrop.colors);
        if (!isPlace) {
            art = LayerOf(drawing, "back", backdrop, 4);
            Deepen(art, setting.light, setting.rim, scale);
        }
        Picture drawn = Painted(LayerOf(drawing, "front", backdrop, 1), scale);
        if (isPlace) {
            for (const Portrait& her : figures) art.Cover(drawn.TakeSmallOver(her.figure, her.left));  // petals fly behind her
            front.Cover(drawn);
        } else front = drawn;
    }
    if (!setting.near.empty()) front.Cover(LayerOf(SvgTemplate(texts.settings + "/shared", "near", backdrop.colors), setting.near, backdrop, 8));
    Beam beam{setting.light, setting.rim, {}, {}};
    if (isPlace) beam.color.a *= 0.4f;  // a place has its own light
    for (const Portrait& her : figures) {
        const Vector2 from(float(her.left), 0);
        for (const FootShadow& foot : her.shadows) ShadeFloor(art, {foot.at + from, foot.radii});
        if (setting.isGround) ShadeBelow(art, her.figure, her.left);
        beam.faces.push_back({her.face.middle + from, her.face.size});
        AddFigure(art, her.figure, her.left, beam.faces.back(), setting.light, setting.rim);
        front.Uncover(beam.faces.back());
        for (const Glow& glow : her.glows) beam.glows.push_back({glow.middle + from, glow.reach});
    }
    art.Cover(front);
    Develop(art, beam);
    return art;
}

}  // namespace tools::figures
