// The actors of a cut, in the order in which they take their turns.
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

    // Those of one class, the first to end first: All<TextActor>().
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
    void WordSkipExecute();   // brings all to their ends at once, but for particles
};

// One of its operations: TakeTurn(*actor, &ICutActorInterface::onEnter). What fails costs an actor its turn; the story goes on.
void TakeTurn(ICutActorInterface& actor, void (ICutActorInterface::*turn)());

std::string ClassName(const ICutActorInterface& actor);  // for messages

}  // namespace Ovra
