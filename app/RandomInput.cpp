/*
 * Makes up one line of script commands per call. It first picks a place, in three of four cases
 * the middle of an object that handles clicks or presses, and then what to do there. All draws
 * come from the given generator.
 */
#include "app/RandomInput.h"

#include "app/TouchTargets.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Pointer.h"

std::string RandomInput(std::mt19937& chance) {
    const auto below = [&](size_t end) { return int(chance() % end); };
    const auto anywhere = [&] {
        // x is drawn in a statement of its own, because C++ leaves open which argument is
        // evaluated first. Otherwise the same seed could give another place.
        const int x = below(size_t(Screen::Width()));
        return Vector2(x, below(size_t(Screen::Height())));
    };
    Vector2 place = anywhere();
    std::string remark;
    auto touchable = Scenes::FindAll<SceneBehaviour>();
    std::erase_if(touchable, [](auto* part) { return !dynamic_cast<IPointerClick*>(part) && !dynamic_cast<IPointerDown*>(part); });
    if (below(4) && !touchable.empty()) {
        SceneObject& object = *touchable[below(touchable.size())]->Host();
        place = TouchTargets::MiddleOf(object);
        remark = " # /" + TouchTargets::PathOf(object);
    }
    const std::string at = TouchTargets::TextOf(place);
    // Eight of the sixteen numbers reach the default, so half of the lines are plain taps.
    switch (below(16)) {
        case 0: return "key Escape";
        case 1: return "tap " + at + "; tap " + at + remark;
        case 2: return "hold " + at + " 50" + remark;
        case 3:
        case 4: {
            const std::string end = TouchTargets::TextOf(anywhere());
            return "drag " + at + " " + end + " " + std::to_string(1 + below(20)) + remark;
        }
        case 5: return "wait " + std::to_string(below(200));
        case 6: return "type " + std::to_string(below(1000));
        case 7: {
            // Both touches end within the line, so none stays down for the next one.
            const std::string other = TouchTargets::TextOf(anywhere());
            return "press 1 " + at + "; press 2 " + other + "; wait 3; move 1 " + other + "; lift 2; wait 3; " + (below(2) ? "lift" : "cancel") +
                   " 1" + remark;
        }
        default: return "tap " + at + "; wait " + std::to_string(below(40)) + remark;
    }
}
