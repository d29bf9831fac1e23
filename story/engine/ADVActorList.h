// The actors of a cut, in the order in which they are called.
#pragma once
#include <algorithm>
#include <memory>
#include <typeinfo>
#include <vector>

#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class ADVActorList {
public:
    std::vector<std::unique_ptr<ICutActorInterface>> Actors;

    template <class T> T* Add(std::unique_ptr<T> actor) {
        T* added = actor.get();
        Actors.push_back(std::move(actor));
        return added;
    }

    // All actors of one class, sorted by their ends: All<TextActor>().
    template <class T> std::vector<T*> All() const {
        std::vector<T*> all;
        for (const auto& owned : Actors) {
            ICutActorInterface* actor = owned.get();
            if (typeid(*actor) == typeid(T)) all.push_back(static_cast<T*>(actor));
        }
        std::ranges::stable_sort(all, {}, &T::to);
        return all;
    }
    template <class T> T* First() const {  // none when there is none
        const auto all = All<T>();
        return all.empty() ? nullptr : all.front();
    }

    int getMaxTo() const;     // 0 without actors
    void WordSkipExecute();   // brings all but particles to their ends at once
};

// Calls an actor: CallActor(*actor, &ICutActorInterface::onEnter). An exception is logged, and the story goes on.
void CallActor(ICutActorInterface& actor, void (ICutActorInterface::*callback)());

std::string ClassName(const ICutActorInterface& actor);  // for messages

}  // namespace Ovra
