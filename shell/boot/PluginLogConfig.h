// Reduces the log to warnings and errors.
#pragma once
#include "engine/core/Log.h"

struct PluginLogConfig {
    static void SetLog() { Log::SetSilent(true, Log::Level::Info); }
};
