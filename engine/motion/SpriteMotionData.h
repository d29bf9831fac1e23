// A 2D effect as it is stored: animations of a tree of parts.
//
//   { "rate": 60, "materials": ["item_rep_icon1_a", {"name": "glow", "shader": "Engine/ParticleAdd"}],
//     "animations": [{ "length": 240, "labels": {"start1": 0, "start2": 120}, "parts": [
//         { "name": "main", "nested": "box", "keys": [{"at": 0, "play": "start1"}] },
//         { "name": "icon1", "picture": "UI/Kit/Icons#star", "material": 0,
//           "keys": [{"at": 0, "alpha": 0, "ease": "OutQuad"}, {"at": 119, "alpha": 1, "text": "stop();"}] }]}],
//     "motions": { "box": { "animations": [...] } } }
//
// A part shows a picture, holds a nested motion (one of "motions", or another file by its path), or is empty; "parts"
// hang below it. Its keys say what changes at a frame:
//   place [x, y], turn (degrees), scale (one number or [x, y]), alpha, color [r, g, b]   move on to the next key that
//                                                 says the same; "ease" bends the way from this key
//   order (higher ones lie above), hidden, picture    hold until then
//   text    handed to the program when the key is passed; play    starts the nested motion from a label, "" its beginning
// Places and sizes are in pixels of the pictures.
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
        int parent = -1;    // parts stand behind their parents
        int material = -1;  // in the table
        Asset<Sprite> picture;
        Asset<SpriteMotionData> nested;
    };
    // One property of a part over time. Order, hidden and picture hold their value from key to key.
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
    // What happens when a frame is passed.
    struct Cue {
        int frame, part;
        bool plays = false;  // the nested motion, from a label
        std::string text;    // or the label
    };
    struct Animation {
        int length = 1;
        std::vector<bool> has;  // by part; others are not shown
        std::vector<Track> tracks;
        std::vector<Cue> cues;  // by frame, then as they stand
    };
    struct Label {
        std::string name;
        int frame;
    };

    float rate = 60;
    std::vector<Part> parts;
    std::vector<Animation> animations;
    std::vector<Label> labels;  // of the first animation
    std::vector<Asset<Sprite>> pictures;  // that keys change to

    // The table that copies begin with. Until code replaces an entry, it shows its part's picture.
    const std::vector<Asset<Material>>& Materials();

private:
    friend class SpriteMotionReader;
    struct MaterialName {
        std::string name, shader;
    };
    std::vector<MaterialName> materialNames_;
    std::vector<Asset<Material>> materials_;
};
