// Guard objects: they do something when a routine or function ends, also when it fails or is stopped.
//
//   const FlagLock sending(isSending_);                 the flag is set until the end
//   const AtEnd shown([this] { menu->SetActive(true); });
//
// In a component's routine, guards may use the component's members: its memory is kept until the routine has ended.
#pragma once
#include "engine/core/Event.h"

class FlagLock {
public:
    explicit FlagLock(bool& flag) : flag_(flag) { flag_ = true; }
    FlagLock(const FlagLock&) = delete;
    ~FlagLock() { flag_ = false; }

private:
    bool& flag_;
};

template <class Call>
class AtEnd {
public:
    explicit AtEnd(Call call) : call_(std::move(call)) {}
    AtEnd(const AtEnd&) = delete;
    ~AtEnd() { Guarded("the end of a routine", nullptr, call_); }

private:
    Call call_;
};
