#include "story/actors/PlainActors.h"

namespace Ovra {

static const CutRow wait({"actor_wait"}, AddActor<WaitActor>);
static const CutRow debugprint({"actor_debugprint"}, AddActor<DebugPrintActor>);
static const CutRow autofadeinOff({"actor_autofadein_off"}, AddActor<AutoFadeinOffActor>);

}  // namespace Ovra
