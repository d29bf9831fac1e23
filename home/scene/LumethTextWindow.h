// Shows what an idol of the home is saying, and who she is.
#pragma once
#include <string>

#include "session/TextPriority.h"
#include "ui/core/SceneBehaviourSingleton.h"

class Group;
class Text;

namespace Ovra::Lumeth {

class LumethTextWindow : public Vyxo::SceneBehaviourSingleton<LumethTextWindow> {
    COMPONENT(LumethTextWindow, SceneBehaviour)
public:
    using Priority = TextPriority;

    // Ignores a line with a lower priority than the current one.
    static void SetText(const std::string& txt, float duration, int mst_idol_id, Priority priority);
    static bool IsBusy();  // a line is being shown
    static void Cancel();

    void OnWake() override;
    void OnStep() override;

private:
    void Show(bool shows);
    void UpdatePosition();

    Ref<Group> canvasGroup_;
    Ref<Text> nameText_, textComponent_;
    Ref<SceneObject> back_;
    bool isPanelActive_ = false;
    float textDuration_ = 0;
    Priority currentPriority_ = Priority::Low;
};

}  // namespace Ovra::Lumeth
