/*
 * Keeps a table from command names to the functions that build actors, and hands finished actors
 * over to their cut.
 */
#include "story/engine/CutRow.h"

#include <unordered_map>

#include "story/engine/Cut.h"

namespace Ovra {

static std::unordered_map<std::string_view, CutRow::Use>& Known() {
    // Built on first use, because static CutRow objects register before main, in an order that
    // isn't fixed between source files.
    static std::unordered_map<std::string_view, CutRow::Use> known;
    return known;
}

CutRow::CutRow(std::initializer_list<std::string_view> names, Use use) {
    // The table keeps views, not copies, so the names must outlive it, as string literals do.
    for (const std::string_view name : names) Known()[name] = use;
}

CutRow::Use CutRow::Find(std::string_view name) {
    const auto found = Known().find(name);
    return found == Known().end() ? nullptr : found->second;
}

void AddToCut(Cut& cut, std::unique_ptr<ICutActorInterface> actor, int skipPlace) {
    actor->skipPlace = skipPlace;
    cut.mADVActorList.Actors.push_back(std::move(actor));
}

}  // namespace Ovra
