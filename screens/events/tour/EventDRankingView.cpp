/*
 * Registers the tour ranking screen; its base class does the work.
 */
#include "screens/events/tour/EventDRankingView.h"

DESCRIBE(Ovra::Lumeth::EventDRankingView)
