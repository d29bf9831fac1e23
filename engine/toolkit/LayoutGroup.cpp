/*
 * Keeps a list of the enabled layout groups and lays out those whose signature differs from the
 * one stored after their last layout. Layouts::Run does this for changed groups, in several rounds
 * if needed, while Layouts::RunNow lays out a whole tree without comparing. Both end in
 * LayoutPass::Run, which calls the four virtual steps on the groups in order of their depth.
 */
#include "engine/toolkit/LayoutGroup.h"

#include <algorithm>

#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"

DESCRIBE(LayoutGroup)

namespace {
std::vector<LayoutGroup*>& RunningGroups() {
    // Allocated and not freed, so that groups disabled while the program exits still find a list
    // to leave.
    static auto* running = new std::vector<LayoutGroup*>;
    return *running;
}
}  // namespace

void LayoutGroup::OnEnabled() {
    RunningGroups().push_back(this);
    Request();
}
void LayoutGroup::OnDisabled() { std::erase(RunningGroups(), this); }

std::vector<SceneObject*> LayoutGroup::ActiveChildren() const {
    std::vector<SceneObject*> children;
    for (SceneObject* child : Host()->Children())
        if (child->IsActive() && child->place.Rect() && !child->IsDoomed()) children.push_back(child);
    return children;
}

// A hash of everything that requires a new layout when it changes: the group's own size, the active children, their order and their sizes.
uint64_t LayoutGroup::Signature() const {
    uint64_t sum = 0xcbf29ce484222325;
    const auto add = [&](uint64_t value) { sum = (sum ^ value) * 0x100000001b3; };
    const auto addSize = [&](const SceneObject& object) {
        const Rectangle* rect = object.place.Rect();
        const Vector2 size = rect ? rect->Size() : Vector2();
        uint64_t bits;
        std::memcpy(&bits, &size, sizeof bits);
        // The multiplication carries changes only to higher bits, so the upper half of the size is
        // mixed into the lower one first.
        add(bits ^ bits >> 29);
    };
    addSize(*Host());
    for (SceneObject* child : Host()->Children()) {
        if (!child->IsActive()) continue;
        add(Ref<SceneObject>(child).Serial());
        addSize(*child);
    }
    // The lowest bit is set so that the result is never 0, the value by which Request forces a
    // layout.
    return sum | 1;
}

class LayoutPass {
public:
    // Measures from the innermost group outward, then places from the outermost inward: first for the width, then for the height.
    static void Run(std::vector<LayoutGroup*> groups) {
        const auto depth = [](LayoutGroup* group) {
            int levels = 0;
            for (SceneObject* object = group->Host(); object; object = object->Parent()) ++levels;
            return levels;
        };
        std::ranges::sort(groups, [&](LayoutGroup* a, LayoutGroup* b) { return depth(a) < depth(b); });
        // Refs, because a step may destroy a group that is still to be asked.
        std::vector<Ref<LayoutGroup>> all(groups.begin(), groups.end());
        const auto ask = [&](LayoutGroup& group, void (LayoutGroup::*request)()) {
            try {
                (group.*request)();
            } catch (...) {
                // A group that fails is logged, and the others are still laid out.
                LogFailure("layout", &group);
            }
        };
        const auto up = [&](void (LayoutGroup::*request)()) {
            for (size_t i = all.size(); i-- > 0;)
                if (all[i]) ask(*all[i], request);
        };
        const auto down = [&](void (LayoutGroup::*request)()) {
            for (auto& group : all)
                if (group) ask(*group, request);
        };
        // Widths are final before heights are measured, since a height may depend on the width, as
        // with wrapped text.
        up(&LayoutGroup::MeasureWidth);
        down(&LayoutGroup::PlaceAcross);
        up(&LayoutGroup::MeasureHeight);
        down(&LayoutGroup::PlaceDown);
        // Taken after all steps, so that sizes the layout itself has set don't count as changes. A
        // group that failed is stored as well and isn't tried again until something changes.
        for (auto& group : all)
            if (group) group->seen_ = group->Signature();
    }

    static void RunChanged() {
        static auto* changed = new std::vector<LayoutGroup*>;
        // If groups still differ after the last round, they wait for the next call, so groups that
        // keep changing each other can't hang the frame.
        for (int round = 0; round < 4; ++round) {  // a group's new size may require a new layout of the group around it
            changed->clear();
            // The changed groups are collected first, as a layout may enable or disable groups and
            // so alter this list.
            for (LayoutGroup* group : RunningGroups())
                if (group->seen_ != group->Signature()) changed->push_back(group);
            if (changed->empty()) return;
            Run(*changed);
        }
    }
};

void Layouts::Run() { LayoutPass::RunChanged(); }
void Layouts::RunNow(SceneObject& tree) { LayoutPass::Run(tree.GetAllBelow<LayoutGroup>(Search::ActiveOnly)); }
