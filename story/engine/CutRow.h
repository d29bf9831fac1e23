// Finds the function that adds a row's actors to its cut. Each kind of actor registers its commands in its source file.
#pragma once
#include <initializer_list>
#include <memory>
#include <string_view>

#include "story/engine/ScenarioData.h"
#include "story/engine/SkipOrder.h"

namespace Ovra {

class Cut;
class ICutActorInterface;

class CutRow {
public:
    using Use = void (*)(const Sequences& row, Cut& cut);
    CutRow(std::initializer_list<std::string_view> names, Use use);
    static Use Find(std::string_view name);  // null for an unknown name
};

void AddToCut(Cut& cut, std::unique_ptr<ICutActorInterface> actor, int skipPlace);

template <class T>
void AddTo(Cut& cut, std::unique_ptr<T> actor) {
    AddToCut(cut, std::move(actor), SkipPlace<T>());
}

template <class T>
void AddActor(const Sequences& row, Cut& cut) {
    AddTo(cut, std::make_unique<T>(row));
}

}  // namespace Ovra
