// A raised error that is logged fails the test case. An expected error is declared in advance by a part of its text, and must occur:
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
