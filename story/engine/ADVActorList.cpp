/*
 * Orders a cut's actors for a word skip, and runs their callbacks through CallActor, which logs an
 * exception with the actor's class and cut instead of passing it on.
 */
#include "story/engine/ADVActorList.h"

#include <cxxabi.h>

#include <algorithm>
#include <tuple>

#include "engine/core/Event.h"

namespace Ovra {

int ADVActorList::getMaxTo() const {
    int last = 0;
    for (const auto& actor : Actors) last = std::max(last, actor->to);
    return last;
}

void ADVActorList::WordSkipExecute() {
    std::vector<ICutActorInterface*> turns;
    for (const auto& actor : Actors)
        if (actor->skipPlace >= 0) turns.push_back(actor.get());
    std::ranges::stable_sort(turns, {}, [](auto* actor) { return std::tie(actor->from_cut, actor->skipPlace, actor->to); });

    for (ICutActorInterface* actor : turns) {
        if (actor->isExit) continue;
        CallActor(*actor, actor->isEnter ? &ICutActorInterface::onBreak : &ICutActorInterface::onSkip);
        // Set even if the callback threw, because CallActor swallows the exception; a second skip
        // then passes over this actor.
        actor->isExit = true;
    }
}

void CallActor(ICutActorInterface& actor, void (ICutActorInterface::*callback)()) {
    try {
        (actor.*callback)();
    } catch (...) {
        LogFailure(("the story's cut " + actor.cutId + ", " + ClassName(actor)).c_str(), nullptr);
    }
}

std::string ClassName(const ICutActorInterface& actor) {
    const char* type = typeid(actor).name();
    const std::unique_ptr<char, decltype(&std::free)> readable(abi::__cxa_demangle(type, nullptr, nullptr, nullptr), std::free);
    const std::string full = readable ? readable.get() : type;
    // "Ovra::VoiceActor" becomes "VoiceActor". Without a colon rfind gives npos, and npos + 1 is
    // 0, so the whole name stays.
    return full.substr(full.rfind(':') + 1);
}

}  // namespace Ovra
