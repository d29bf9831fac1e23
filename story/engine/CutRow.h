// Registry of the row names in a scenario's cuts. Each kind of actor registers its names in its source file.
#pragma once
#include <initializer_list>
#include <memory>
#include <string_view>

#include "story/engine/ScenarioData.h"

namespace Ovra {

class Cut;
class ICutActorInterface;

class CutRow {
public:
    using Use = void (*)(const Sequences& row, Cut& cut);
    CutRow(std::initializer_list<std::string_view> names, Use use);
    static Use Find(std::string_view name);  // none for an unknown one
};

void AddTo(Cut& cut, std::unique_ptr<ICutActorInterface> actor);

template <class T>
void AddActor(const Sequences& row, Cut& cut) {
    AddTo(cut, std::make_unique<T>(row));
}

}  // namespace Ovra
