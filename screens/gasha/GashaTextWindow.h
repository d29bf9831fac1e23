// The speech window of an idol: it fades in while it slides up, and out again. Its owner steps it.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::Gasha {

class GashaTextWindow {
public:
    static constexpr float windowAnimeTime_ = 0.25f;  // of a fade
    static constexpr float windowAnimeDistance_ = 16;

    Routine Initialize(Ref<SceneObject> iSceneObject);
    void Update(float iDeltaTime);

    void SetSetting(int iIdolMstId, std::string_view iText);  // who speaks, and what
    void SetAppear();
    void SetDisappear();
    void SetDisplay();  // at once
    bool IsActive() const { return isActive_; }

private:
    enum class WindowState { Idle, Appear, Display, Disappear };
    void SetActive(bool isActive);
    void UpdateAnimation() const;
    void SetAlpha(float iAlpha) const;

    Ref<SceneObject> goTextWindow_;
    bool isActive_ = false;
    WindowState windowState_ = WindowState::Idle;
    float windowAnime_ = 0;      // 0 hidden, 1 shown
    float textWindowBaseY_ = 0;  // at rest
};

}  // namespace Ovra::Lumeth::Gasha
