// The steps of a character, its manager and its actors: one is current, another may be asked for. Its owner runs, once a
// frame:
//
//   switch (step.do_transition()) { ... }                                 // may the current step end? then set_next
//   while (step.is_has_next()) switch (step.do_initialize()) { ... }      // what a step begins with; it may go on at once
//   switch (step.do_execution(delta_time)) { ... }                        // what it does every frame
#pragma once
#include <cmath>

namespace Ovra::CharaInternal {

template <class T>
class Step {
public:
    explicit Step(T none) : none(none) { init(); }

    void init() {
        previous = current = next = none;
        previous_time = -1;
        time = 0;
        count = 0;
        status = {};
        delay = {-1, none};
    }
    void release() { init(); }

    T get_none() const { return none; }
    T get_current() const { return current; }
    T get_previous() const { return previous; }
    T get_next() const { return next; }
    bool is_has_next() const { return next != none; }
    bool is_changed() const { return status.is_changed; }
    T get_start() const { return is_changed() ? current : none; }

    void set_next(T step) { next = step; }
    // After so many seconds, in which no step is executed. Drops what was asked for before.
    void set_next_delay(T step, float seconds) {
        next = none;
        delay = {seconds, step};
    }

    // The current step, unless a change is on its way.
    T do_transition() { return do_transition_internal(); }
    T do_transition_internal() {
        if (delay.next == none) return next == none ? current : none;
        if (delay.delay <= 0) {
            next = delay.next;
            delay = {-1, none};
        }
        return none;
    }
    // The step that has just become current; none when nothing was asked for.
    T do_initialize() {
        status.is_changed = next != none;
        if (next == none) return none;
        previous = current;
        current = next;
        next = none;
        time = -1;
        count = 0;
        return current;
    }
    // The step to execute.
    T do_execution(float passage_time) {
        if (delay.delay >= 0) {
            delay.delay -= passage_time;
            return none;
        }
        ++count;
        previous_time = time;
        time = time < 0 ? 0 : time + passage_time;
        return current;
    }
    void sleep() { current = none; }

    // Seconds in the current step: -1 before its first execution, 0 in it.
    float get_time() const { return time; }
    float get_previous_time() const { return previous_time; }
    // Whether the last execution passed that time, or a multiple of that period.
    bool is_acrossing_time(float t) const { return previous_time < t && t <= time; }
    bool is_acrossing_cycle(float c) const { return std::ceil(previous_time / c) < std::ceil(time / c); }

private:
    struct Status {
        bool is_changed = false;
    };
    struct Delay {
        float delay;  // seconds; below 0 without one
        T next;
    };

    T previous, current, next, none;
    float time, previous_time;
    int count;
    Status status;
    Delay delay;
};

}  // namespace Ovra::CharaInternal
