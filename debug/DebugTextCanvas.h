// Texts for developers over a live, by their labels, with its frame rate, time and bar. It is disabled: an instance removes itself,
// and callers must do without it.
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
        std::string str0;  // with active0, what clear() brings back
    };

    static inline Ref<DebugTextCanvas> dtCanvas;
    static inline bool ready = false, visible = false;
    static inline bool mouseDown0 = false;  // in this frame
    static inline Vector3 mousePosition;

    std::map<std::string, ObjTxt, std::less<>> dic;
    Ref<SceneObject> panelObj;
    Ref<Text> fpsText, secText, meterText;
    Rect btnBounds;  // a tap there closes it

    Text* getText(std::string_view label, bool activate, float lifetime);  // seconds; 0: for good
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
