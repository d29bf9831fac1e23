// Quiets the log, but for errors. Developers keep the warnings with --Warnings.
#pragma once
#include "engine/core/Log.h"
#include "engine/data/Settings.h"

struct PluginLogConfig {
    static void SetLog() { Log::SetSilent(!Settings::Flag("Warnings")); }
};
