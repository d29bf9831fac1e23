// Quiets the log, but for errors.
#pragma once
#include "engine/core/Log.h"

struct PluginLogConfig {
    static void SetLog() { Log::SetSilent(true); }
};
