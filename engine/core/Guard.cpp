/*
 * Runs a callback so that what it throws becomes a report and doesn't reach the caller. Guarded
 * catches, and LogFailure throws the current exception again to learn its type, so LogFailure may
 * be called only while an exception is being handled. The listener gets each line before the limit
 * on repeated log lines applies.
 */
#include <cxxabi.h>

#include <string>
#include <unordered_map>

#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Routine.h"

void Guarded(const char* phase, const Object* who, const std::function<void()>& call) {
    try {
        call();
    } catch (...) {
        LogFailure(phase, who);
    }
}

static std::function<void(const std::string&)>& Listener() {
    static auto& listener = *new std::function<void(const std::string&)>;
    return listener;
}

void SetFailureListener(std::function<void(const std::string& line)> listener) { Listener() = std::move(listener); }

// Logs the same failure at most once a second, since a callback may fail in every frame.
void LogFailure(const char* phase, const Object* who) {
    std::string what = "unknown";
    try {
        throw;
    } catch (const GiveUp&) {
        return;  // not an error
    } catch (const std::exception& error) {
        what = error.what();
    } catch (...) {
        if (const auto* type = abi::__cxa_current_exception_type()) what = type->name();
    }
    std::string line = std::string("In ") + phase;
    if (who && who->IsAlive()) line += " of \"" + who->Name() + "\" (" + who->Class().name + ")";
    line += ": " + what;
    if (Listener()) Listener()(line);

    static auto& reported = *new std::unordered_map<std::string, int64_t>;
    const int64_t now = Clock::Now();
    int64_t& last = reported[line];
    // Zero means that the line is new. The time changes only when a line is written, so a failure
    // in every frame still shows up once a second.
    if (last && now - last < Clock::Second) return;
    last = now;
    Log::Error(line);
}
