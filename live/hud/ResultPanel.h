// The banner at the end of a song.
#pragma once
#include "engine/core/SceneObject.h"

class ClipPlayer;
class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

// Initialize must come first, since the other methods use the objects it finds.
class ResultPanel {
public:
    enum class ResultType { FullCombo, Clear };

    void Initialize(SceneObject& panel, const SpritePool& sprites);

    void Show(ResultType type);
    void Hide();
    void Update();

private:
    struct Banner {
        Asset<Sprite> text, line;
        const char *fadeIn, *fadeOut;  // names of clips
    };
    // type_ keeps its value after Show, so Hide fades out the same banner.
    const Banner& Shown() const { return type_ == ResultType::FullCombo ? fullCombo_ : clear_; }
    void Play(const char* clip);

    Ref<SceneObject> panel_;
    Ref<ClipPlayer> animation_;
    Ref<Image> text_, line_;
    Banner fullCombo_{}, clear_{};
    ResultType type_ = ResultType::Clear;
    // Stays true from Hide until the next Show, even after Update has switched the panel off.
    bool isLeaving_ = false;
};

}  // namespace Ovra::Live
