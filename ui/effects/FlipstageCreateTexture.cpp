/*
 * Draws sprites onto a temporary canvas and copies the result into a new texture. The layouts read
 * by Initialize say how large a picture is and where its pieces go. For each texture, the layout
 * is scaled, a Rig is built, the pieces are added and drawn once, and the Rig is taken down on
 * return. Initialize has to run first, since without parts the textures stay blank.
 */
#include "ui/effects/FlipstageCreateTexture.h"

#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"

namespace Ovra {

namespace {

// A temporary canvas with its own camera, far away from everything, to draw one picture.
class Rig {
public:
    Rig(int width, int height) : target_(Target::Make("CreateCardTexture", {.width = width, .height = height, .depthBits = 0})) {
        camera_ = Make("CreateCardTextureCamera", nullptr)->Add<Camera>();
        camera_->SetEnabled(false);  // draws only when DrawInto calls Render
        camera_->Place().SetPosition({-1000, -2000, 0});
        camera_->isOrthographic = true;
        camera_->layers = Layers::Mask(FlipstageCreateTexture::RenderTextureLayerName);
        camera_->SetTarget(target_);
        canvas_ = Make("CreateCardTextureCanvas", camera_->Host())->Add<Canvas>();
        canvas_->SetCamera(camera_);
        canvas_->SetMode(CanvasMode::Camera);
    }
    // The canvas and its images hang below the camera, so they go with it. They go at once, since
    // all rigs share one place and layer, and leftovers could show up in the picture of the next
    // rig.
    ~Rig() {
        DestroyNow(camera_->Host());
        Destroy(target_);
    }

    void Add(const Asset<Sprite>& sprite, Rect place, float degrees = 0) {
        SceneObject* object = Make("CreateCardTextureImage", canvas_->Host());
        Rectangle& rect = object->place.MakeRect();
        // With anchors and pivot at zero, the place counts from the canvas's lower left corner,
        // and a rotation turns the sprite around its own lower left corner.
        rect.SetAnchors({}, {});
        rect.SetPivot({});
        rect.SetAnchoredPosition(place.Min());
        rect.SetSizeDelta({place.width, place.height});
        object->place.SetLocalEuler({0, 0, degrees});
        object->Add<Image>()->sprite = sprite;
    }
    void DrawInto(Texture& texture) {
        camera_->Render();
        // The camera has to draw first, as this copies what the target holds at the moment.
        texture.ReadFrom(*target_, {0, 0, float(target_->Width()), float(target_->Height())});
        texture.Apply();
    }

private:
    static SceneObject* Make(const char* name, SceneObject* parent) {
        SceneObject* object = SceneObject::Create(name, parent);
        Layers::Set(*object, FlipstageCreateTexture::RenderTextureLayerName);
        return object;
    }

    Asset<Target> target_;
    Camera* camera_;
    Canvas* canvas_;
};

Rect Scaled(Rect rect, float scale) { return {rect.x * scale, rect.y * scale, rect.width * scale, rect.height * scale}; }

Asset<Texture> Blank(const FlipstageCreateTexture::CardLayout& layout, float scale) {
    // Sizes are cut to whole pixels: a width of 5 at a scale of 0.5 gives 2.
    return Texture::Blank("CardTexture", int(float(layout.width) * scale), int(float(layout.height) * scale));
}

}  // namespace

void FlipstageCreateTexture::Initialize() {
    const auto read = [](const char* name, CardLayout& layout, int parts) {
        // Without the template, the layout keeps its preset size and has no parts, so the size
        // getters still give a usable size while the textures stay blank.
        if (const auto blueprint = Resources::Get<SceneObject>(std::string("UI/Flipstage/Layout/") + name))
            layout = CreateCardLayout(blueprint, parts);
    };
    read("CardTextureLayout", cardLayout_, 6);
    read("CardBgTextureLayout", cardBgLayout_, 2);
}

FlipstageCreateTexture::CardLayout FlipstageCreateTexture::CreateCardLayout(const SceneObject* layout, int partCount) {
    CardLayout read{0, 0, std::vector<CardLayoutRect>(size_t(partCount))};
    if (!layout) return read;
    const Vector2 size = layout->place.Rect()->Size();
    read.width = int(size.x);
    read.height = int(size.y);
    for (int i = 0; i < partCount; ++i) {
        const SceneObject* part = const_cast<SceneObject*>(layout)->Find(Format("Parts{0:00}", i));
        const Rectangle* rect = part ? part->place.Rect() : nullptr;
        // A missing part keeps its entry with zeros, so the parts after it still match their
        // sprites by index.
        if (!rect) continue;
        const Vector2 at = rect->AnchoredPosition();
        read.parts[size_t(i)] = {int(at.x), int(at.y), int(rect->Width()), int(rect->Height())};
    }
    return read;
}

Asset<Texture> FlipstageCreateTexture::CreateCardTextureFromRenderTexture(std::span<const Asset<Sprite>> iCardSprites, int iStartIndex,
                                                                          float iScale) const {
    Asset<Texture> texture = Blank(cardLayout_, iScale);
    // With 6 parts, index 2 begins at sprite 12 and needs at least 18 sprites. A negative index
    // counts as 0.
    const size_t count = cardLayout_.parts.size(), first = size_t(std::max(iStartIndex, 0)) * count;
    if (!count || iCardSprites.size() < first + count) return texture;
    Rig rig(texture->Width(), texture->Height());
    for (size_t i = 0; i < count; ++i) {
        const CardLayoutRect& part = cardLayout_.parts[i];
        rig.Add(iCardSprites[first + i], Scaled({float(part.x), float(part.y), float(part.w), float(part.h)}, iScale));
    }
    rig.DrawInto(*texture);
    return texture;
}

// The second piece is stored rotated; here it is rotated back by 90 degrees around the layout's lower right corner.
Asset<Texture> FlipstageCreateTexture::CreateCardBgTextureFromRenderTexture(std::span<const Asset<Sprite>> iCardSprites, float iScale) const {
    Asset<Texture> texture = Blank(cardBgLayout_, iScale);
    if (cardBgLayout_.parts.size() < 2 || iCardSprites.size() < 2) return texture;
    const CardLayoutRect &left = cardBgLayout_.parts[0], &right = cardBgLayout_.parts[1];
    Rig rig(texture->Width(), texture->Height());
    rig.Add(iCardSprites[0], Scaled({float(left.x), float(left.y), float(left.w), float(left.h)}, iScale));
    // The sprite lies on its side, so width and height are swapped, and it is placed by the
    // layout's right edge; right.x isn't used. In a layout 1280 wide, a part of 256 x 720 at y 0
    // is added as 720 x 256 at x 1280, and the turn brings it to x 1024 to 1280 and y 0 to 720.
    rig.Add(iCardSprites[1], Scaled({float(cardBgLayout_.width), float(right.y), float(right.h), float(right.w)}, iScale), 90);
    rig.DrawInto(*texture);
    return texture;
}

}  // namespace Ovra
