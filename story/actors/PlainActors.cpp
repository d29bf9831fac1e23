/*
 * Registers four plain rows, of which only the one for the loading page has code to run when its
 * cut reaches it.
 */
#include "story/actors/PlainActors.h"

#include "shell/views/UINowLoading.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

static const CutRow wait({"actor_wait"}, AddActor<WaitActor>);
static const CutRow debugprint({"actor_debugprint"}, AddActor<DebugPrintActor>);
static const CutRow autofadeinOff({"actor_autofadein_off"}, AddActor<AutoFadeinOffActor>);
static const CutRow dispLoading({"actor_disp_loading"}, AddActor<DispLoadingActor>);

void DispLoadingActor::onEnter() {
    const auto page = ADVManager::Instance()->UINowloading;
    if (active_) {
        // Reordering stays outside the time the page is shown: it goes last before Show, and first
        // only after Hidden.
        page->Host()->SetLast();
        page->Show(0);
    } else {
        page->Hidden(0);
        page->Host()->SetFirst();
    }
}

}  // namespace Ovra
