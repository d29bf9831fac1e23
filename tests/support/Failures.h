// A raised error that is logged fails the test case. An expected error is declared in advance by a part of its text, and must occur:
//
//   const ExpectedFailure expected("no such place");
#pragma once
#include <exception>
#include <string>

#include "engine/core/Strings.h"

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

// The text of the error that `act` raises, without these words, such as a path; empty if it raises none.
std::string ErrorOf(const auto& act, const std::string& without = "") {
    try {
        act();
    } catch (const std::exception& error) {
        return without.empty() ? error.what() : Strings::Replace(error.what(), without, "");
    }
    return "";
}
