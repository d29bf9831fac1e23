/*
 * Paints what surrounds figures as two layers, one behind them and one before, and sets the
 * figures between. PaintScene first gathers the light together with faces and glows, because the
 * backdrop is already worked on with it. It then gets both layers from a place or from a drawing,
 * and lays foot shadows and figures on the back layer, one figure after another. The front layer
 * goes over them, and Develop comes last. PaintEmpty shares the photo of the place, but has no
 * figures.
 */
#include "tools/figures/painting/Scene.h"

#include <cmath>

#include "tools/figures/painting/Atmosphere.h"
#include "tools/figures/painting/Painting.h"
#include "tools/shared/ReadText.h"

namespace tools::figures {

namespace {

// A layer of the drawing, so many times smaller than the picture.
Picture LayerOf(const SvgTemplate& drawing, const std::string& name, const Backdrop& part, int smaller = 1) {
    // The shown part stays the same and only the pixels become fewer, so the layer still fits when
    // it is enlarged.
    return drawing.Draw(name, part.left, part.top, part.shownWidth, part.width / smaller, part.height / smaller, part.turn);
}

// Enlarges such a layer in steps, which blurs it.
Picture Grown(Picture layer, const Backdrop& part, int smaller) {
    while ((smaller /= 2) > 0) layer = Enlarged(layer, part.width / smaller, part.height / smaller);
    return layer;
}

void ShadeFloor(Picture& art, const FootShadow& foot) {
    const Color shade(0.52f, 0.40f, 0.62f);
    const auto [at, radii] = foot;
    for (int y = std::max(0, int(at.y - radii.y)); y < std::min(art.height, int(at.y + radii.y) + 1); ++y)
        for (int x = std::max(0, int(at.x - radii.x)); x < std::min(art.width, int(at.x + radii.x) + 1); ++x) {
            // The share is 0.8 of Smooth at most. In the corners of the box its argument falls to
            // about -0.41, so the oval shape depends on Smooth giving 0 there.
            const float share = Smooth(1 - std::hypot((float(x) - at.x) / radii.x, (float(y) - at.y) / radii.y)) * 0.8f;
            Color32& pixel = art.At(x, y);
            pixel.r = uint8_t(pixel.r * Maths::Lerp(1.0f, shade.r, share));
            pixel.g = uint8_t(pixel.g * Maths::Lerp(1.0f, shade.g, share));
            pixel.b = uint8_t(pixel.b * Maths::Lerp(1.0f, shade.b, share));
        }
}

// The pixels that lie well within the figures.
std::vector<bool> CoveredBy(const std::vector<Portrait>& figures, const PlaceShot& shot) {
    constexpr int margin = 4;
    std::vector<bool> covered(size_t(shot.width) * size_t(shot.height));
    for (const Portrait& her : figures) {
        const auto isCovered = [&](int x, int y) {
            // Above and below the figure's picture counts as covered, so a figure cut off by the
            // lower edge stays covered down to it. Beside the picture nothing is covered.
            return x >= 0 && x < her.figure.width && (y < 0 || y >= her.figure.height || her.figure.At(x, y).a == 255);
        };
        for (int y = 0; y < shot.height; ++y)
            for (int column = 0; column < shot.width; ++column) {
                const int x = column - her.left;
                // The pixel and the four at the margin around it must all be opaque, so soft
                // outlines and the strip along them don't count.
                if (isCovered(x, y) && isCovered(x - margin, y) && isCovered(x + margin, y) && isCovered(x, y - margin) && isCovered(x, y + margin))
                    covered[size_t(y) * size_t(shot.width) + size_t(column)] = true;
            }
    }
    return covered;
}

PictureLight LightOf(const Setting& setting) { return {setting.light, setting.rim, setting.dusk, {}, {}}; }

// What a camera sees of a place, with its light and its air.
PlacePicture DeepPhotoOf(const PictureTexts& texts, const std::string& place, const PlaceShot& shot, const PictureLight& light) {
    PlacePicture photo = PhotoOf(texts.settings, place, shot);
    // Measured once, before Deepen changes the back layer, so that both layers are judged by the
    // same lightness.
    const float lightness = MeanLightness(photo.behind);
    for (Picture* part : {&photo.behind, &photo.before}) Deepen(*part, lightness, light);
    AddHalos(photo.behind);
    AddSparks(photo.behind, light);
    return photo;
}

PlacePicture PlaceAround(const PictureTexts& texts, const Backdrop& backdrop, const std::vector<Portrait>& figures, const PictureLight& light) {
    PlaceShot shot{figures.empty() ? UsualCamera : figures[0].camera, backdrop.width, backdrop.height};
    const Vector3 ahead = shot.camera.look - shot.camera.at, right = Maths::Normalize(Maths::Cross({0, 1, 0}, ahead));
    // The height seen at the distance of `look`, divided by the pixels: 4 m away, with a field of
    // 30 degrees and 600 rows, a pixel is about 3.6 mm.
    const float metre = 2 * Maths::Length(ahead) * std::tan(shot.camera.field / 2 * Maths::ToRadians) / float(shot.height);  // metres in a pixel
    for (const Portrait& her : figures) {
        shot.shadows.push_back(her.floorShadow);
        // From the picture's middle to the figure's: with left = 100, a figure 400 wide and a
        // picture 1000 wide, it is 100 - 300 = -200 pixels.
        const float fromMiddle = float(her.left + (her.figure.width - shot.width) / 2) * metre;
        // The camera is that of the first figure, so asides count relative to hers.
        shot.shadows.back().from = right * (fromMiddle + her.aside - figures[0].aside);
    }
    shot.hidden = CoveredBy(figures, shot);
    PlacePicture around = DeepPhotoOf(texts, backdrop.set, shot, light);
    if (!texts.HasDrawing(backdrop.set)) return around;
    Picture air = LayerOf(SvgTemplate(texts.settings, backdrop.set, backdrop.colors), "front", backdrop);
    // What is taken over the figures goes into the back layer, so this must come before the rest
    // of the air covers the front one.
    for (const Portrait& her : figures) around.behind.Cover(air.TakeSmallOver(her.figure, her.left));  // petals fly behind her
    around.before.Cover(air);
    return around;
}

Picture NearLens(const PictureTexts& texts, const Backdrop& backdrop) {
    constexpr int smaller = 8;
    const SvgTemplate drawing(texts.settings + "/shared", "near", backdrop.colors);
    // Softening works on an eighth of the width and height, which takes far fewer pixels and blurs
    // more widely once enlarged.
    return Grown(Softened(Softened(LayerOf(drawing, backdrop.setting.near, backdrop, smaller))), backdrop, smaller);
}

PlacePicture DrawingAround(const PictureTexts& texts, const Backdrop& backdrop, const PictureLight& light) {
    const SvgTemplate drawing(texts.posters, backdrop.set, backdrop.colors);
    constexpr int smaller = 4;
    PlacePicture around{Grown(LayerOf(drawing, "back", backdrop, smaller), backdrop, smaller), LayerOf(drawing, "front", backdrop)};
    Deepen(around.behind, MeanLightness(around.behind), light);
    return around;
}

}  // namespace

SvgTemplate::Words Tinted(Color own, Color type) {
    const Color white{1, 1, 1};
    // A channel of 0.5 becomes 0.81 in $light and 0.25 in $deep, or 0.8 in $pale and 0.35 in
    // $dark.
    return {{"$main", ToHex(own)},  {"$light", ToHex(Maths::Lerp(own, white, 0.62f))}, {"$deep", ToHex(own * 0.5f)},
            {"$type", ToHex(type)}, {"$pale", ToHex(Maths::Lerp(type, white, 0.6f))},  {"$dark", ToHex(type * 0.7f)}};
}

Picture PaintEmpty(const PictureTexts& texts, const std::string& place, int width, int height) {
    return DeepPhotoOf(texts, place, {UsualCamera, width, height}, LightOf(texts.SettingOf(place))).behind;
}

Picture PaintScene(const PictureTexts& texts, const Backdrop& backdrop, const std::vector<Portrait>& figures) {
    const Setting& setting = backdrop.setting;
    PictureLight light = LightOf(setting);
    // Only this copy is weakened: AddFigure below still gets the full setting.light.
    if (setting.isPlace) light.color.a *= 0.4f;  // on figures, places have a stronger light
    for (const Portrait& her : figures) {
        const Vector2 from(float(her.left), 0);
        // Portraits count pixels from their own left edge, so `from` moves them into the picture.
        // There is one face for each figure in the same order, which light.faces[i] relies on.
        light.faces.push_back({her.face.middle + from, her.face.size});
        for (const Glow& glow : her.glows) light.glows.push_back({glow.middle + from, glow.reach});
    }
    // Not the same as setting.isPlace: a drawing can have the light of a place, and this asks what
    // to paint.
    const bool isPlace = HasPlace(texts.settings, backdrop.set);
    auto [art, front] = isPlace ? PlaceAround(texts, backdrop, figures, light) : DrawingAround(texts, backdrop, light);
    if (!setting.near.empty()) art.Cover(NearLens(texts, backdrop));  // behind the figures, which it would hide
    for (size_t i = 0; i < figures.size(); ++i) {
        const Portrait& her = figures[i];
        // Shadows come before their own figure but after the earlier ones, so they also darken
        // those where they overlap.
        for (const FootShadow& foot : her.footShadows) ShadeFloor(art, {foot.at + Vector2(float(her.left), 0), foot.radii});
        if (setting.isGround) ShadeBelow(art, her.figure, her.left);
        AddFigure(art, her.figure, her.left, light.faces[i], setting.light, setting.rim);
        front.Uncover(light.faces[i]);
    }
    art.Cover(front);
    Develop(art, light);
    return art;
}

}  // namespace tools::figures
