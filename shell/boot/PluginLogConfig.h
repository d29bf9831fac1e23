// Quiets the log: what is wrong is still told.
#pragma once
#include "engine/core/Log.h"

struct PluginLogConfig {
    static void SetLog() { Log::SetSilent(true, Log::Level::Info); }
};
