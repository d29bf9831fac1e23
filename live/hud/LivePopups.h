// The dialogs of a live. Each tells what the player chose by one DialogResult, and none continues a live that something outside
// keeps paused.
#pragma once
#include <functional>

#include "frame/data/LiveModes.h"
#include "frame/popups/MessagePopupParam.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "session/GameModes.h"

namespace Ovra::Live {

using DialogCallback = std::function<void(DialogResult)>;

namespace LivePopups {
bool IsHeld();  // by something outside
// A question of a live; keys of texts.
Ref<CommonPopupWindow> Ask(MessagePopupButtonType buttons, std::string_view title, std::string_view message, HiddenCallback onHidden);
}  // namespace LivePopups

namespace SkipPopup {
enum class Type { Show, Video, Exercises };
void Create(DialogCallback callback, Type type);
}  // namespace SkipPopup

// Offers to go on for jewels.
namespace ShortOfLifePopup {
void Create(SceneBehaviour& caller, DialogCallback callback, int numContinue);
}

namespace TutrialPopup {
enum class Type { Explain1, Explain2, Explain3, Explain4, Retry };
void Create(SceneBehaviour& caller, Type type, DialogCallback callback);
}  // namespace TutrialPopup

// ---- measuring the player's delay ----

namespace CalibrationStartPopup {
void Create(DialogCallback callback);
}
namespace CalibrationStopPopup {
void Create(DialogCallback callback);
}
namespace CalibrationResultPopup {
int StepsOf(float noteDelay);  // 0 if the delay is too large to be set
// noteDelay in milliseconds, or NaN. When the player sets a value, the callback gets it in steps, before the result.
Ref<CommonPopupWindow> Create(float noteDelay, DialogCallback callback, std::function<void(int)> valueChangedCallback);
}  // namespace CalibrationResultPopup
namespace CalibrationEndPopup {
void Create(DialogCallback callback);
}

}  // namespace Ovra::Live
