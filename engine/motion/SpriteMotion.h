// Plays a 2D effect made of moving pictures. Its object is the root; each part is an object below that, with the part's
// name, and a nested motion has a root object of its own directly below its part.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"
#include "engine/motion/SpriteMotionData.h"

class SpriteMotion : public SceneBehaviour {
    COMPONENT(SpriteMotion, SceneBehaviour)
public:
    // What onText receives when a key with a text is reached. The callback may play and stop any motion, `root` included.
    struct Text {
        SpriteMotion& root;
        const std::string& part;
        int frame;
        const std::string& text;
    };

    const SpriteMotionData* Data() const { return data.Get(); }
    void SetData(Asset<SpriteMotionData> next);

    // The index of a label of the first animation; -1 if it has none of that name.
    int Label(std::string_view name) const;

    // Plays from a label (-1: the beginning) to a label (-1: the animation's end), each with an offset in frames.
    // Animation, loops and speed stay as they are. If the end isn't after the start, it only shows the end.
    void Play(int fromLabel = -1, int fromOffset = 0, int toLabel = -1, int toOffset = 0);
    void Stop();  // the present picture stays
    bool IsPlaying() const { return isPlaying_; }
    float Frame() const { return float(frame_); }

    int animation = 0;
    int loops = 1;  // passes; 0 is endless
    float speed = 1;

    std::function<void(const Text&)> onText;

    int Part(std::string_view name) const;  // the index of the part with that name, or -1
    // Hides a part, whatever its keys say, or lets them decide again. False if there is no such part.
    bool SetHidden(int part, bool isHidden, bool withSubParts = true);

    // Indexed by SpriteMotionData::Part::material. Motions with the same data share the materials: to change one, replace it by a copy.
    std::vector<Asset<Material>>& Materials() { return materials_; }

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    template <class> friend class Stepped;
    friend class SpriteMotionShape;
    struct PartState {
        Ref<SceneObject> object;
        Ref<SpriteMotion> nested;
        Sprite* picture = nullptr;
        Color color{1, 1, 1, 1};
        int order = 0;
        bool isHiddenByKeys = false, isHidden = false;
    };

    void Build();
    void Move(double delta);
    void Advance(double target, bool isFirst);
    bool PlayCues(double last, bool isFirst);
    void Show();
    const SpriteMotionData::Animation* Now() const;

    Asset<SpriteMotionData> data;
    std::vector<PartState> parts_;
    std::vector<Asset<Material>> materials_;
    Ref<SpriteMotion> outer_;  // the motion in which this one is nested
    double frame_ = 0;
    int from_ = 0, to_ = 0, passes_ = 0;
    uint32_t orders_ = 0;  // Play and Stop increase it, so Advance notices that a callback has called them
    int steppedIn_ = -1;
    bool isPlaying_ = false;
    bool isFresh_ = false;    // Play was called, and the start isn't shown yet
    bool wasPlayed_ = false;  // a nested motion is invisible until its first Play
};
