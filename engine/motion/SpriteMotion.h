// Plays a 2D effect made of moving pictures. It sits on a root object; each part is a child object that bears the
// part's name, and a nested motion is a root of its own directly below its part.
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
    // A passed key that carries text. The callback may steer any motion, its own included.
    struct Text {
        SpriteMotion& root;
        const std::string& part;
        int frame;
        const std::string& text;
    };

    const SpriteMotionData* Data() const { return data.Get(); }
    void SetData(Asset<SpriteMotionData> next);

    // Labels are those of the first animation; -1 when there is none of that name.
    int Label(std::string_view name) const;

    // From a label (-1: the beginning) to a label (-1: the animation's end), each with an offset in frames.
    // Animation, loops and speed stay as they are. Start and end on one frame show that frame and don't play.
    void Play(int fromLabel = -1, int fromOffset = 0, int toLabel = -1, int toOffset = 0);
    void Stop();  // holds the picture
    bool IsPlaying() const { return isPlaying_; }
    float Frame() const { return float(frame_); }

    int animation = 0;
    int loops = 1;  // passes; 0 is endless
    float speed = 1;

    std::function<void(const Text&)> onText;

    int Part(std::string_view name) const;  // its id, or -1
    // Forced, whatever the keys say; unhiding hands back to them. Answers whether there is such a part.
    bool SetHidden(int part, bool isHidden, bool withSubParts = true);

    // This copy's own table, by number. A replaced entry shows in the same frame.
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
    void Advance(double frame, bool isFirst);
    void Show();
    const SpriteMotionData::Animation* Now() const;

    Asset<SpriteMotionData> data;
    std::vector<PartState> parts_;
    std::vector<Asset<Material>> materials_;
    Ref<SpriteMotion> outer_;  // the motion in which it is nested
    double frame_ = 0;
    int from_ = 0, to_ = 0, passes_ = 0;
    uint32_t orders_ = 0;      // grows with every play and stop
    int steppedIn_ = -1;
    bool isPlaying_ = false;
    bool isFresh_ = false;     // shows its start in the next step
    bool wasPlayed_ = false;   // a nested motion is invisible until then
};
