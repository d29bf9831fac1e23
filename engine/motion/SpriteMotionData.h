// A 2D effect as it is stored: animations of a tree of parts.
//
//   { "rate": 60, "materials": ["item_rep_icon1_a", {"name": "glow", "shader": "Engine/ParticleAdd"}],
//     "animations": [{ "length": 240, "labels": {"start1": 0, "start2": 120}, "parts": [
//         { "name": "main", "nested": "box", "keys": [{"at": 0, "play": "start1"}] },
//         { "name": "icon1", "picture": "UI/Kit/Icons#star", "material": 0,
//           "keys": [{"at": 0, "alpha": 0, "ease": "OutQuad"}, {"at": 119, "alpha": 1, "text": "stop();"}] }]}],
//     "motions": { "box": { "animations": [...] } } }
//
// A part shows a picture, holds a nested motion (one of "motions", or another file by its path), or is empty. "parts"
// are its children. "keys" say what changes at a frame:
//   place [x, y], turn (degrees), scale (one number or [x, y]), alpha, color [r, g, b]   are interpolated up to the
//                                                 next key that sets them, along this key's curve, "ease"
//   order (higher ones lie above), hidden, picture    keep their values until the next key that sets them
//   text    is handed to the program when the key is reached; play    starts the nested motion from a label, or with "" from its beginning
// Places are in pixels of a picture with Sprite::DefaultPixelsPerUnit.
#pragma once
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Ease.h"

class Material;

class SpriteMotionData : public Object {
    OBJECT(SpriteMotionData, void)
public:
    struct Part {
        std::string name;
        int parent = -1;    // index, always lower than the part's own; -1: none
        int material = -1;  // index in Materials(); -1: none
        Asset<Sprite> picture;
        Asset<SpriteMotionData> nested;
    };
    // What keys of a part can change. Order, hidden and picture keep their value from key to key.
    enum class Property : uint8_t { Place, Turn, Scale, Alpha, Tint, Order, Hidden, Picture };
    struct Key {
        float frame;
        float value[3];
        Ease ease;
    };
    struct Track {
        int part;
        Property property;
        std::vector<Key> keys;
    };
    // What happens when a frame is reached.
    struct Cue {
        int frame, part;
        bool plays = false;  // true: starts the nested motion from the label in `text`
        std::string text;    // if `plays` is false, this is handed to onText
    };
    struct Animation {
        int length = 1;
        std::vector<bool> has;  // for each part: whether this animation shows it
        std::vector<Track> tracks;
        std::vector<Cue> cues;  // sorted by frame; those of the same frame are in the order of the file
    };
    struct Label {
        std::string name;
        int frame;
    };

    float rate = 60;
    std::vector<Part> parts;
    std::vector<Animation> animations;
    std::vector<Label> labels;            // of the first animation
    std::vector<Asset<Sprite>> pictures;  // the pictures that keys set

    // The materials that each SpriteMotion begins with. Their textures are those of Part::picture.
    const std::vector<Asset<Material>>& Materials();

private:
    friend class SpriteMotionReader;
    struct MaterialName {
        std::string name, shader;
    };
    std::vector<MaterialName> materialNames_;
    std::vector<Asset<Material>> materials_;
};
