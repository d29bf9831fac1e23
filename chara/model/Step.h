// A small state machine: one step is current, another may be requested. Its owner runs, once a frame:
//
//   switch (step.do_transition()) { ... }                                 // calls set_next when the current step is to end
//   while (step.is_has_next()) switch (step.do_initialize()) { ... }      // begins a step, which may request the next one at once
//   switch (step.do_execution(delta_time)) { ... }                        // what the current step does every frame
#pragma once
#include <cmath>

namespace Ovra::CharaInternal {

template <class T>
class Step {
public:
    explicit Step(T none) : none_(none) { init(); }

    void init() {
        previous_ = current_ = next_ = none_;
        previousTime_ = -1;
        time_ = 0;
        count_ = 0;
        status_ = {};
        delay_ = {-1, none_};
    }
    void release() { init(); }

    T get_none() const { return none_; }
    T get_current() const { return current_; }
    T get_previous() const { return previous_; }
    T get_next() const { return next_; }
    bool is_has_next() const { return next_ != none_; }
    bool is_changed() const { return status_.is_changed; }
    T get_start() const { return is_changed() ? current_ : none_; }

    void set_next(T step) { next_ = step; }
    // Changes the step after a delay, during which no step is executed. Replaces earlier requests.
    void set_next_delay(T step, float seconds) {
        next_ = none_;
        delay_ = {seconds, step};
    }

    // The current step, or None once another is requested.
    T do_transition() { return do_transition_internal(); }
    T do_transition_internal() {
        if (delay_.next == none_) return next_ == none_ ? current_ : none_;
        if (delay_.delay <= 0) {
            next_ = delay_.next;
            delay_ = {-1, none_};
        }
        return none_;
    }
    // The step that has just become current, or None.
    T do_initialize() {
        status_.is_changed = next_ != none_;
        if (next_ == none_) return none_;
        previous_ = current_;
        current_ = next_;
        next_ = none_;
        time_ = -1;
        count_ = 0;
        return current_;
    }
    // The step to execute, or None during a delay.
    T do_execution(float passage_time) {
        if (delay_.delay >= 0) {
            delay_.delay -= passage_time;
            return none_;
        }
        ++count_;
        previousTime_ = time_;
        time_ = time_ < 0 ? 0 : time_ + passage_time;
        return current_;
    }
    void sleep() { current_ = none_; }

    // Seconds in the current step: -1 before its first execution, 0 during it.
    float get_time() const { return time_; }
    float get_previous_time() const { return previousTime_; }
    // Whether the latest execution passed the time t, or a multiple of the period c.
    bool is_acrossing_time(float t) const { return previousTime_ < t && t <= time_; }
    bool is_acrossing_cycle(float c) const { return std::ceil(previousTime_ / c) < std::ceil(time_ / c); }

private:
    struct Status {
        bool is_changed = false;
    };
    struct Delay {
        float delay;  // seconds left; below 0 if there is no delay
        T next;
    };

    T previous_, current_, next_, none_;
    float time_, previousTime_;
    int count_;
    Status status_;
    Delay delay_;
};

}  // namespace Ovra::CharaInternal
