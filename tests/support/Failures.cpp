/*
 * Turns logged errors into test failures, unless the words of a living ExpectedFailure occur in
 * the line. Each ExpectedFailure registers its own address for as long as it lives, and its
 * destructor fails the case if no line has matched.
 */
#include "tests/support/Failures.h"

#include <gtest/gtest.h>

#include <set>
#include <vector>

#include "engine/core/Event.h"

static std::vector<ExpectedFailure*> expected;

struct ExpectedFailure::Listener {
    Listener() { SetFailureListener(Hear); }

    static void Hear(const std::string& line) {
        for (ExpectedFailure* one : expected)
            if (line.find(one->words_) != line.npos) {
                one->hasCome_ = true;
                // Only the first match in order of declaration is marked, so a later expectation
                // with overlapping words can stay unmet.
                return;
            }
        static std::set<std::pair<const void*, std::string>> told;  // errors repeated in every frame are reported once per case
        if (told.emplace(::testing::UnitTest::GetInstance()->current_test_info(), line).second) ADD_FAILURE() << line;
    }
} static const listener;

ExpectedFailure::ExpectedFailure(std::string words) : words_(std::move(words)) { expected.push_back(this); }

ExpectedFailure::~ExpectedFailure() {
    std::erase(expected, this);
    EXPECT_TRUE(hasCome_) << "no error told of \"" << words_ << '"';
}
