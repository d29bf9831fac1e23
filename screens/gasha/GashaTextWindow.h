// The speech window of an idol. It slides up while it fades in, and down while it fades out. Its owner calls Update in each frame.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::Gasha {

class GashaTextWindow {
public:
    static constexpr float windowAnimeTime_ = 0.25f;  // duration of a fade, in seconds
    static constexpr float windowAnimeDistance_ = 16;

    Routine Initialize(Ref<SceneObject> iSceneObject);
    void Update(float iDeltaTime);

    void SetSetting(int iIdolMstId, std::string_view iText);  // who speaks, and what
    void SetAppear();
    void SetDisappear();
    void SetDisplay();  // shows the window at once, without a fade
    bool IsActive() const { return isActive_; }

private:
    enum class WindowState { Idle, Appear, Display, Disappear };
    void SetActive(bool isActive);
    void UpdateAnimation() const;
    void SetAlpha(float iAlpha) const;

    Ref<SceneObject> goTextWindow_;
    bool isActive_ = false;
    WindowState windowState_ = WindowState::Idle;
    float windowAnime_ = 0;      // 0: hidden, 1: fully shown
    float textWindowBaseY_ = 0;  // y position when fully shown
};

}  // namespace Ovra::Lumeth::Gasha
