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

class SpriteMotionData;

class SpriteMotion : public SceneBehaviour {
    COMPONENT(SpriteMotion, SceneBehaviour)
public:
    SpriteMotion();
    ~SpriteMotion() override;

    // A passed key that carries text. The callback may steer any motion, its own included.
    struct Text {
        SpriteMotion& root;
        const std::string& part;
        int partId, frame;
        const std::string& text;
    };

    // Labels are those of the first animation; -1 when there is none of that name.
    int Label(std::string_view name) const;

    // From a label (-1: the beginning) to a label (-1: the animation's end), each with an offset in frames.
    // Animation, loops and speed stay as they are. Start and end on one frame show that frame and don't play.
    void Play(int fromLabel = -1, int fromOffset = 0, int toLabel = -1, int toOffset = 0);
    void Stop();  // holds the picture
    bool IsPlaying() const;
    int Frame() const;

    int animation = 0;
    int loops = 1;  // passes; 0 is endless
    float speed = 1;

    std::function<void(const Text&)> onText;

    int Part(std::string_view name) const;  // its id, or -1
    // Unhiding hands visibility back to the keys. Answers whether there is such a part.
    bool SetHidden(int part, bool isHidden, bool withSubParts = true);

    // This copy's own table, by number. A replaced entry shows in the same frame.
    std::vector<Asset<Material>>& Materials();

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class MotionStep;
    struct Player;
    Asset<SpriteMotionData> data;
    std::unique_ptr<Player> player_;
};
