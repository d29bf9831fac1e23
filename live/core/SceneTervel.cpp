/*
 * Builds and adjusts the objects of a live's scene. The builders rest on one another: a button is
 * an image with a Button added, an image is a plain object with an Image added, and a template
 * loaded by path goes through InstantiateBlueprint. New objects and copies first get a neutral
 * place and, if they have a rectangle, offsets of zero, so that their anchors alone decide the
 * area. The other helpers work on existing objects, clips and materials and keep no state of their
 * own.
 */
#include "live/core/SceneTervel.h"

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteShape.h"
#include "engine/draw/Window.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/AspectFitter.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ClipBox.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Mask.h"
#include "engine/toolkit/Text.h"
#include "session/UtilTervel.h"

namespace Ovra::Live::UtilTervel {

namespace {

void ResetPlace(SceneObject& object) {
    object.place.SetLocalPosition({});
    object.place.SetLocalRotation({});
    object.place.SetLocalScale({1, 1, 1});
}

// With offsets of zero the edges lie on the anchors. If both anchors are the same point, the
// rectangle has no size until one is set.
void FillAnchors(Rectangle& rect) {
    rect.SetOffsetMin({});
    rect.SetOffsetMax({});
}

}  // namespace

// Sets the alpha instead of multiplying it, so differences between the images are lost. Images
// below a child without an Image aren't reached.
void SetAlphaOnAllChildren(SceneObject& object, float alpha) {
    DoActionOnAllChildren<Image>(object, [&](Image& image) { image.color.a = alpha; });
}

void StartChildParticles(SceneObject& object, bool restart) {
    DoActionOnAllChildren<Particles>(object, [&](Particles& particles) {
        if (restart || !particles.IsPlaying()) particles.Play();
    });
}

// Climbs from the object to the root canvas, whose own place is left out. At each level the
// position so far is scaled, then shifted: (10, 0) in a parent at (100, 50) with scale 2 becomes
// (120, 50). It starts at zero, so the object's own scale has no effect.
Vector2 GetPositionInCanvas(const SceneObject& object) {
    Vector2 position;
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (const Canvas* canvas = at->Part<Canvas>(); canvas && canvas->IsRoot()) break;
        position = position * Vector2(at->place.LocalScale()) + Vector2(at->place.LocalPosition());
    }
    return position;
}

// An object without a rectangle gives an empty one at its position.
Rect GetRectInCanvas(const SceneObject& object) {
    const Rectangle* rect = object.place.Rect();
    return GetTransposed(rect ? rect->Local() : Rect(), GetPositionInCanvas(object));
}

void SetSprite(Particles& particles, const Sprite& sprite) {
    // A copy is set, so that the picture chosen below doesn't change the shared plain material.
    if (!particles.FirstMaterial()) particles.SetMaterial(particles.PlainMaterial()->Copy());
    Material& material = *particles.OwnMaterial();
    // The texture must be set before SetSourceRect, which divides by the size of the material's
    // main texture.
    material.SetMainTexture(sprite.TextureAsset());
    SetSourceRect(material, sprite.Rect());
}

// Converts pixels to fractions of the texture: a 64 x 32 area at (128, 64) of a 256 x 128 picture
// gives offset (0.5, 0.5) and tiling (0.25, 0.25). Without a main texture nothing changes.
void SetSourceRect(Material& material, const Rect& rect) {
    const Texture* texture = material.MainTexture();
    if (!texture) return;
    static const NameId mainTexture("_MainTex");
    const Vector2 size(texture->Width(), texture->Height());
    material.SetOffset(mainTexture, {rect.x / size.x, rect.y / size.y});
    material.SetTiling(mainTexture, {rect.width / size.x, rect.height / size.y});
}

// Images often share a picture, so each picture is listed once. The list and the template are held
// by the routine itself and so last across its frames.
Routine SendPictures(Asset<SceneObject> blueprint) {
    std::vector<Asset<Texture>> pictures;
    for (const Image* image : blueprint->GetAllBelow<Image>())
        if (image->sprite && std::ranges::find(pictures, image->sprite->Texture()) == pictures.end())
            pictures.push_back(image->sprite->TextureAsset());
    for (const Asset<Texture>& picture : pictures) {
        if (!picture || !Window::IsOpen()) continue;
        // Called for its effect, not its result: asking for the device's name makes the picture be
        // sent.
        picture->DeviceName();
        // Pictures that are skipped above don't cost a frame.
        co_await NextFrame();
    }
}

// Clips that are disabled or have no weight keep their time. The list is read-only here, so the
// change goes through Find.
void Seek(ClipPlayer& player, float time) {
    for (const PlayedClip& clip : player.Clips())
        if (clip.isEnabled && clip.weight > 0) player.Find(clip.name)->time = time;
}

void SeekEnd(ClipPlayer& player) { player.JumpToEnd(); }

// With enabledOnly, it picks the same clips as Seek; otherwise clips that aren't playing get the
// speed too.
void SetSpeed(ClipPlayer& player, float speed, bool enabledOnly) {
    for (const PlayedClip& clip : player.Clips())
        if (!enabledOnly || (clip.isEnabled && clip.weight > 0)) player.Find(clip.name)->speed = speed;
}

// The rectangle is made first, so that the reset and the anchors apply to it.
SceneObject& CreateSceneObject(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax) {
    SceneObject& object = *SceneObject::Create(std::move(name), &parent);
    Rectangle& rect = object.place.MakeRect();
    ResetPlace(object);
    rect.SetAnchors(anchorMin, anchorMax);
    FillAnchors(rect);
    return object;
}

SceneObject& CreateSceneObjectWithTransformOnly(std::string name, SceneObject& parent) {
    SceneObject& object = *SceneObject::Create(std::move(name), &parent);
    ResetPlace(object);
    return object;
}

Text& CreateText(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string text) {
    Text& element = *CreateSceneObject(std::move(name), parent, anchorMin, anchorMax).Add<Text>();
    element.text = std::move(text);
    element.anchor = TextAnchor::MiddleCentre;
    element.wraps = false;
    element.color = {0, 0, 0, 1};
    element.font = Resources::Get<Font>("BuiltIn/Arial");
    element.size = 20;
    return element;
}

Image& CreateImage(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, Asset<Sprite> sprite) {
    Image& image = *CreateSceneObject(std::move(name), parent, anchorMin, anchorMax).Add<Image>();
    image.sprite = std::move(sprite);
    return image;
}

// Both anchors are the same point, so the area between them is empty and the size delta is the
// image's whole size. The pivot decides which point of the image lies there.
Image& CreateImage(std::string name, SceneObject& parent, Vector2 anchor, Vector2 pivot, Vector2 size, Asset<Sprite> sprite) {
    Image& image = CreateImage(std::move(name), parent, anchor, anchor, std::move(sprite));
    Rectangle& rect = *image.Host()->place.Rect();
    rect.SetPivot(pivot);
    rect.SetSizeDelta(size);
    return image;
}

SpriteShape& CreateSpriteRenderer(std::string name, SceneObject& parent, Asset<Sprite> sprite) {
    SpriteShape& shape = *CreateSceneObjectWithTransformOnly(std::move(name), parent).Add<SpriteShape>();
    shape.sprite = std::move(sprite);
    return shape;
}

Button& CreateImageButton(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, Asset<Sprite> sprite,
                          std::function<void()> callback) {
    Image& image = CreateImage(std::move(name), parent, anchorMin, anchorMax, std::move(sprite));
    Button& button = *image.Host()->Add<Button>();
    button.target = &image;
    // An empty std::function throws when it is called, so it isn't added.
    if (callback) button.onClick.Add(std::move(callback));
    return button;
}

Button& CreateButton(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string text, std::function<void()> callback) {
    Button& button =
        CreateImageButton(std::move(name), parent, anchorMin, anchorMax, Resources::Get<Sprite>("BuiltIn/UISprite"), std::move(callback));
    button.Host()->Get<Image>()->type = ImageType::Sliced;
    // The label is a child that fills the button, so it follows the button's size.
    CreateText("Text", *button.Host(), {0, 0}, {1, 1}, std::move(text));
    return button;
}

// Reuses a fitter that is already there, so repeated calls change one and don't pile up more.
AspectFitter& SetAspectRatio(SceneObject& object, RectAspect mode, float aspect) {
    AspectFitter& fitter = *object.GetOrAdd<AspectFitter>();
    fitter.SetMode(mode);
    fitter.SetRatio(aspect);
    return fitter;
}

Mask& SetMask(SceneObject& object) {
    Mask& mask = *object.GetOrAdd<Mask>();
    mask.showsShape = false;
    return mask;
}

ClipBox& SetRectMask(SceneObject& object) { return *object.GetOrAdd<ClipBox>(); }

// Reads all the colours, changes one and writes them back, so that the others stay as they are.
void SetNormalColor(Button& button, const Color& color) {
    ControlColors colors = button.Colors();
    colors.normal = color;
    button.SetColors(colors);
}

// Lays the text out on its own, so a width can be known before an object is made.
float CalcTextWidth(std::string_view text, Font* font, float fontSize, FontStyle style, float maxWidth) {
    TextLayout layout;
    layout.Set(text, {font, fontSize, style, 1, false}, maxWidth);
    return layout.Width();
}

// Drops the template's own position, rotation and scale. Its anchors stay, but its offsets don't,
// so a size given by offsets is lost.
SceneObject& InstantiateBlueprint(const SceneObject& blueprint, SceneObject* parent, std::string name) {
    SceneObject& copy = *Clone(&blueprint, parent);
    copy.SetName(std::move(name));
    ResetPlace(copy);
    if (Rectangle* rect = copy.place.Rect()) FillAnchors(*rect);
    return copy;
}

SceneObject& InstantiateBlueprint(const SceneObject& blueprint, SceneObject* parent, std::string name, Vector2 anchorMin, Vector2 anchorMax) {
    SceneObject& copy = InstantiateBlueprint(blueprint, parent, std::move(name));
    // A template without a rectangle ignores the anchors.
    if (Rectangle* rect = copy.place.Rect()) rect->SetAnchors(anchorMin, anchorMax);
    return copy;
}

// The path must lead to an existing template, as the result is dereferenced at once.
SceneObject& LoadBlueprint(std::string_view path, SceneObject* parent) {
    return InstantiateBlueprint(*Resources::Get<SceneObject>(path), parent, std::string(Files::NameOf(path)));
}

SceneObject& LoadBlueprint(std::string_view path, SceneObject* parent, Vector2 anchorMin, Vector2 anchorMax) {
    SceneObject& copy = LoadBlueprint(path, parent);
    if (Rectangle* rect = copy.place.Rect()) rect->SetAnchors(anchorMin, anchorMax);
    return copy;
}

}  // namespace Ovra::Live::UtilTervel
