/*
 * Activates a panel's object and sets its local and anchored positions to zero, so that it appears
 * in place.
 */
#include "screens/results/LiveResultPanel.h"

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::LiveResult {

void LiveResultPanel::DisplayInitialize() {
    Host()->SetActive(true);
    Host()->place.SetLocalPosition({});
    Host()->place.Rect()->SetAnchoredPosition({});
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultPanel)
