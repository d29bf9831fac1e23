// A raised error that is logged fails the test case. One that is meant to be is announced by some of its words, and must come:
//
//   const ExpectedFailure expected("no such place");
#pragma once
#include <string>

class ExpectedFailure {
public:
    explicit ExpectedFailure(std::string words);
    ExpectedFailure(const ExpectedFailure&) = delete;
    ~ExpectedFailure();

private:
    struct Listener;
    std::string words_;
    bool hasCome_ = false;
};
