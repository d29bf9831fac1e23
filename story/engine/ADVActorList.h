// The actors of a cut, in the order in which each frame calls them.
#pragma once
#include <algorithm>
#include <memory>
#include <typeinfo>
#include <vector>

#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class ADVActorList {
public:
    std::vector<std::unique_ptr<ICutActorInterface>> Actors;  // AddTo adds them

    // All actors of class T, sorted by their last frames (`to`): All<TextActor>().
    template <class T> std::vector<T*> All() const {
        std::vector<T*> all;
        for (const auto& owned : Actors) {
            ICutActorInterface* actor = owned.get();
            if (typeid(*actor) == typeid(T)) all.push_back(static_cast<T*>(actor));
        }
        std::ranges::stable_sort(all, {}, &T::to);
        return all;
    }
    template <class T> T* First() const {  // the one that ends first, or null
        const auto all = All<T>();
        return all.empty() ? nullptr : all.front();
    }

    int getMaxTo() const;    // the frame in which the last actor ends; 0 without actors
    void WordSkipExecute();  // ends all actors at once, except particles and doors
};

// Calls a function of an actor: CallActor(*actor, &ICutActorInterface::onEnter). An exception is logged, and the story goes on.
void CallActor(ICutActorInterface& actor, void (ICutActorInterface::*callback)());

std::string ClassName(const ICutActorInterface& actor);  // for error messages

}  // namespace Ovra
