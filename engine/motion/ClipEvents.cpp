#include "engine/motion/ClipEvents.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Event.h"
#include "engine/core/Log.h"

void ClipEvents::Gather(const Clip& clip, double from, double to, bool hasLanded, double late) {
    if (clip.Events().empty() || (to <= from && !hasLanded)) return;
    const double length = clip.Length();
    const bool loops = clip.Loops() && length > 0;
    const double first = loops ? from : std::min(from, length);
    // The loop begins one pass before that of `from`: an event at the very end of a pass lies where the next pass begins.
    constexpr double MostPasses = 1000;  // limit for very short clips: events of earlier passes are left out
    // With a damaged length or speed, the numbers of the passes would be so large that adding 1 doesn't change them.
    const double last = loops ? std::min(std::floor(to / length), 1e15) : 0;
    for (double pass = loops ? std::max({0.0, std::floor(from / length) - 1, last - MostPasses}) : 0; pass <= last; ++pass)
        for (const Clip::Event& event : clip.Events()) {
            const double at = pass * length + event.time;
            if (at <= to && (hasLanded ? at >= first : at > from)) due_.push_back({at - first + late, event.handler, event.Argument()});
        }
}

static void CallHandler(SceneBehaviour& component, const Handler& handler, Object* argument) {
    const Asset<Object> share(&component);  // it may be destroyed in its own handler
    try {
        if (handler.parameters.empty()) return handler.call(component, nullptr);
        const TypeInfo& type = *handler.parameters[0];
        if (handler.parameters.size() > 1 || !type.point) {
            Log::Once(Log::Level::Warning, std::string("clip event ") + handler.name + ": its handler may only take one handle");
            return;
        }
        // All Ref<T> have the same layout, and so have all Asset<T>; zeros mean null.
        alignas(16) char room[sizeof(Ref<Object>)]{};
        static_assert(sizeof(Asset<Object>) <= sizeof room);
        const void* given = room;
        type.point(room, argument);
        handler.call(component, &given);
        type.point(room, nullptr);
    } catch (...) {
        LogFailure("clip event", &component);
    }
}

void ClipEvents::Call(SceneObject* object) {
    if (due_.empty()) return;
    const auto isEarlier = [](const Due& a, const Due& b) { return a.at < b.at; };
    // The events are few and mostly sorted already; std::stable_sort would allocate.
    for (size_t i = 1; i < due_.size(); ++i)
        std::rotate(std::upper_bound(due_.begin(), due_.begin() + i, due_[i], isEarlier), due_.begin() + i, due_.begin() + i + 1);

    std::swap(due_, calling_);
    const Ref<SceneObject> target(object);
    for (const Due& due : calling_) {
        const std::string& name = due.handler.Name();
        bool isHeard = false;
        for (size_t i = 0; target && i < target->Components().size(); ++i) {
            SceneBehaviour* component = target->Components()[i];
            const Handler* handler = component->Class().FindHandler(name);
            if (!handler) continue;
            isHeard = true;
            CallHandler(*component, *handler, due.argument.Get());
        }
        if (!isHeard && target) Log::Once(Log::Level::Info, "clip event " + name + ": no component of the object handles it");
    }
    calling_.clear();
}
