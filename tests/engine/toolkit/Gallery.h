// Functions that make canvases and their elements, for tests.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ClipBox.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Mask.h"
#include "engine/toolkit/Picture.h"
#include "engine/toolkit/Text.h"
#include "tests/support/Pictures.h"

// Makes a rectangle whose place is measured from its parent's lower left corner.
inline SceneObject* MakeBox(SceneObject* parent, Rect at, std::string name = "box") {
    SceneObject* object = SceneObject::Create(std::move(name), parent);
    Rectangle& rect = object->place.MakeRect();
    // Both anchors are in one point, so the size delta is the size itself.
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetSizeDelta({at.width, at.height});
    // The position is that of the centre, hence the added halves: {40, 620, 180, 60} is placed at
    // {130, 650}.
    rect.SetAnchoredPosition({at.x + at.width / 2, at.y + at.height / 2});
    return object;
}

inline Canvas* MakeCanvas(CanvasMode mode = CanvasMode::Screen, Camera* camera = nullptr) {
    auto* canvas = SceneObject::Create("canvas")->Add<Canvas>();
    // The camera is given first, so it is there when the mode is set. A Screen canvas can do
    // without one.
    canvas->SetCamera(camera);
    canvas->SetMode(mode);
    return canvas;
}

inline Image* MakeArea(SceneObject* parent, Rect at, Color color) {
    auto* image = MakeBox(parent, at, "area")->Add<Image>();
    // Without this flag an image that has no sprite draws nothing.
    image->isPlainArea = true;
    image->color = color;
    return image;
}

inline Text* MakeText(SceneObject* parent, Rect at, std::string text, float size = 24, TextAnchor anchor = TextAnchor::UpperLeft) {
    auto* element = MakeBox(parent, at, "text")->Add<Text>();
    element->text = std::move(text);
    element->size = size;
    element->anchor = anchor;
    element->color = {0.16f, 0.16f, 0.24f};
    return element;
}

// A round disc with a soft rim. Only its middle stretches, so it can also become a pill or a panel.
inline Asset<Sprite> MakeDisc(int size, Color32 color = {255, 255, 255, 255}) {
    Asset<Texture> texture = Texture::Blank("disc", size, size);
    std::vector<Color32> pixels(size_t(size) * size);
    const float middle = float(size) / 2;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Distances are measured from pixel centres, hence the added halves.
            const float distance = std::hypot(float(x) + 0.5f - middle, float(y) + 0.5f - middle);
            Color32& pixel = pixels[size_t(y) * size + x];
            pixel = color;
            // Alpha is full up to one pixel from the rim and falls to 0 at the rim. In a disc of
            // 32, a distance of 15.5 gives 0.5, stored as 127.
            pixel.a = uint8_t(255 * std::clamp(middle - distance, 0.0f, 1.0f));
        }
    texture->SetPixels(pixels);
    texture->Apply();
    // The borders leave two pixels in the middle to stretch: a disc of 32 has borders of 15 on
    // each side.
    const float border = middle - 1;
    return Sprite::Make("disc", texture, Rect{0, 0, float(size), float(size)}, {0.5f, 0.5f}, 100, {border, border, border, border});
}
