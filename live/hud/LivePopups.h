// The popups of a live. Each passes the player's choice to its callback. While a MainLoop::PauseCause lasts, such as the loss
// of the window's focus, the player can't continue the live.
#pragma once
#include <functional>
#include <optional>

#include "frame/data/LiveModes.h"
#include "frame/popups/MessagePopupParam.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "session/GameModes.h"

namespace Ovra::Live {

using DialogCallback = std::function<void(DialogResult)>;

namespace LivePopups {
bool IsHeld();  // MainLoop::isForbiddenUserResume; false without a live
// Asks a question. `title` and `message` are keys of texts.
Ref<CommonPopupWindow> Ask(MessagePopupButtonType buttons, std::string_view title, std::string_view message, HiddenCallback onHidden);
}  // namespace LivePopups

namespace SkipPopup {
enum class Type { Show, Video, Exercises };
void Create(DialogCallback callback, Type type);
}  // namespace SkipPopup

// Offers to continue the live for jewels when the player's life has run out.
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
std::optional<int> StepsOf(float noteDelay);  // converts milliseconds to steps of the setting; none for NaN and beyond the setting's range
// Without a measured value, the popup says so and begins with `timing`, the player's present one. Both are in steps.
// If the player keeps or tests a value, valueChangedCallback gets it before `callback` is called.
Ref<CommonPopupWindow> Create(std::optional<int> measured, int timing, DialogCallback callback, std::function<void(int)> valueChangedCallback);
}  // namespace CalibrationResultPopup
namespace CalibrationEndPopup {
void Create(DialogCallback callback);
}

}  // namespace Ovra::Live
