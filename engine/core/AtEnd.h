// What a routine or function takes back when it ends, also when it fails or is stopped.
//
//   const FlagLock sending(isSending_);                 the flag is set until then
//   const AtEnd shown([this] { menu->SetActive(true); });
//
// A component's routine may do this with members: they last as long as the routine.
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
