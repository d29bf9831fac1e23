// Shows developers a live's frame rate and song position, and other texts by their labels. In this version of the game it is
// switched off: an instance destroys itself, `ready` stays false, and callers must work without it.
#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

class Text;

namespace Ovra {

class DebugTextCanvas : public SceneBehaviour {
    COMPONENT(DebugTextCanvas, SceneBehaviour)
public:
    struct ObjTxt {
        explicit ObjTxt(SceneObject* object);
        Ref<SceneObject> obj;
        Ref<Text> txt;
        bool valid, active0;
        std::string str0;  // active0, str0: whether obj was active at first, and txt's first text; clear() restores both
    };

    static inline Ref<DebugTextCanvas> dtCanvas;
    static inline bool ready = false, visible = false;
    static inline bool mouseDown0 = false;  // a touch or click has begun in this frame
    static inline Vector3 mousePosition;

    std::map<std::string, ObjTxt, std::less<>> dic;
    Ref<SceneObject> panelObj;
    Ref<Text> fpsText, secText, meterText;
    Rect btnBounds;  // a tap there closes the canvas

    Text* getText(std::string_view label, bool activate, float lifetime);  // lifetime in seconds; 0: no limit
    void setVisible(bool visible_);
    void clear();
    void ResetAvarageFps();

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    void Measure();
    void ShowLiveTime();
    void TakeTap();

    double prevRealTime_ = 0;
    float delta_ = 0.016f, delta8_ = 0, totalFrame_ = 0, averageFps_ = 0, totalDelta_ = 0;
    int nFrame_ = 0;
};

}  // namespace Ovra
