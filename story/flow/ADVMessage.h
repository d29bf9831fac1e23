// A message window that types its text, for screens outside of stories.
#pragma once
#include <array>
#include <functional>

#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"

namespace Ovra {

class ADVMessage : public SceneBehaviour {
    COMPONENT(ADVMessage, SceneBehaviour)
public:
    bool UseLocal = false;  // use the built-in pictures
    float FrameRate = 60, TextRateSeconds = 0.1f;

    Routine Init();  // loads its pictures; raises an error if that fails
    void DoMessage(const std::string& name, const std::string& comment, std::function<void()> onComplete);
    void DoMessageImmediate(const std::string& name, const std::string& comment);
    void SetActive(bool enable) { Host()->SetActive(enable); }

    void OnFixedStep() override;

private:
    void Show(const std::string& name, const std::string& comment, int characters);

    std::array<Asset<Sprite>, 5> plates_;
    bool bDoMessage_ = false;
    int doFrameCount_ = 0;
    std::function<void()> doMessageOnComplete_;
};

}  // namespace Ovra
