// The nodes and fields that the clips of one animated object drive. They are looked up once, when a clip is tied to them.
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
        std::vector<Track> tracks;  // those whose node and field exist
    };
    using Cursors = std::vector<uint32_t>;  // the key that each track has reached, kept by whoever plays the clip

    std::unique_ptr<Tied> Tie(SceneObject& root, Clip& clip);
    void Forget();  // after this call, all clips must be tied again

    // Writes the pose that the clip has at `time`, in seconds.
    void Show(const Tied& tied, float time, Cursors& cursors);

    // ---- blends: from what is shown to another clip ----
    // Begins a blend to the clip `to`: from the old clip, which plays on, or with `fromMix` from the mix that is shown. Values that
    // only the new clip drives start as they are now.
    void BeginBlend(const Tied* to, bool fromMix);
    void MixOld(const Tied* from, float time, Cursors& cursors);  // if `from` is null, uses the values at the blend's start
    void MixNew(const Tied* to, float time, Cursors& cursors, float weight);
    void WriteMix();

private:
    enum class Kind : uint8_t {
        Position,
        Rotation,
        Scale,
        AnchoredPosition,
        Size,
        Pivot,
        AnchorMin,
        AnchorMax,
        OffsetMin,
        OffsetMax,
        Active,
        Floats,
        Double,
        Int,
        Unsigned,
        Flag,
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
        uint32_t round = 0;  // the round_ in which `value` was computed; MixOld begins a new round
        bool hasStart = false;
    };

    bool Find(SceneObject& node, const Clip::Track& track, Target& target) const;
    uint32_t Add(const Target& target);
    static void Write(const Target& target, const float* value);
    static void SwitchObjects();
    static void Read(const Target& target, float* value);

    std::vector<Target> targets_;
    size_t lastFound_ = 0;    // Add begins its search after this target, as clips mostly drive the same things in the same order
    std::vector<Mix> mixes_;  // one for each target
    uint32_t round_ = 1;
};
