// The message window: the line that is said, and the plate with the speaker's name.
#pragma once
#include <array>

#include "engine/draw/Sprite.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Image;

namespace Ovra {

class CommuMessageWindowCtrl : public ADVSingletonSceneBehaviour<CommuMessageWindowCtrl> {
    COMPONENT(CommuMessageWindowCtrl, SceneBehaviour)
public:
    Ref<SceneObject> window;
    Ref<Image> nameImage, nextImage;
    float restY = 0;  // the height at which the window stays while somebody speaks

    void Init();  // call it when its pictures are loaded
    static bool IsNobody(std::string_view name) { return name.empty() || name == "null" || name == "SE"; }
    static int PlateOf(std::string_view name);  // the index of the name's plate in plates_; longer names get wider plates

    void SetNameWindow(const std::string& name);
    void SetLine(const std::string& line, int characters = -1);  // shows only that many characters; -1: all
    void AddText(const std::string& text);
    void SetActive(bool enable);
    void NextButtonSetActive(bool enable);  // the sign that a tap continues the story

private:
    std::array<Asset<Sprite>, 5> plates_;
};

}  // namespace Ovra
