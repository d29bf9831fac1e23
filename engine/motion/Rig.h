// What the clips of one animated object drive: nodes and fields that are looked up once and followed from then on.
#pragma once
#include <memory>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

class Rig {
public:
    // A clip with its tracks tied to what they drive.
    struct Tied {
        struct Track {
            const float* keys;
            uint32_t count, target;
            uint8_t width;
            Clip::Shape shape;
            bool isRotation, isAngles;
        };
        Ref<Clip> clip;
        std::vector<Track> tracks;  // those whose node and field there are
    };
    using Cursors = std::vector<uint32_t>;  // of one player, one for each track

    std::unique_ptr<Tied> Tie(SceneObject& root, Clip& clip);
    void Forget();  // and tie all clips anew

    // Writes the pose at a time.
    void Show(const Tied& tied, float time, Cursors& cursors);

    // ---- blends: from what is shown to another clip ----
    // Sets out from the old clip, which moves on, or from the mix that is shown. What that doesn't drive sets out from
    // where it stands.
    void BeginBlend(const Tied* to, bool fromMix);
    void MixOld(const Tied* from, float time, Cursors& cursors);  // none: the mix that the blend set out from
    void MixNew(const Tied* to, float time, Cursors& cursors, float weight);
    void WriteMix();

private:
    enum class Kind : uint8_t {
        Position, Rotation, Scale, AnchoredPosition, Size, Pivot, AnchorMin, AnchorMax, OffsetMin, OffsetMax, Active,
        Floats, Double, Int, Unsigned, Flag,
    };
    struct Target {
        Ref<SceneObject> node;
        Ref<SceneBehaviour> component;
        void* field = nullptr;
        Kind kind;
        uint8_t size = 0;  // of the field's number, in bytes
        uint8_t width = 1;
        bool operator==(const Target& other) const {
            return kind == other.kind && node == other.node && field == other.field && width == other.width;
        }
    };
    struct Mix {
        float value[4], start[4];
        uint32_t round = 0;  // in which the value was made
        bool hasStart = false;
    };

    bool Find(SceneObject& node, const Clip::Track& track, Target& target) const;
    uint32_t Add(const Target& target);
    static void Write(const Target& target, const float* value);
    static void SwitchObjects();
    static void Read(const Target& target, float* value);

    std::vector<Target> targets_;
    size_t lastFound_ = 0;  // clips mostly drive the same things in the same order
    std::vector<Mix> mixes_;  // one for each target
    uint32_t round_ = 1;
};
