/*
 * Checks which addresses ReadResult accepts as the result of a transfer, and which values it takes
 * from them.
 */
#include "title/AccountPages.h"

using Ovra::AccountPages::Parameters;
using Ovra::AccountPages::ReadResult;

TEST(ResultAddress, BelongsToOneOperationAndNamesEachValueOnce) {
    // Another operation, a missing query or a second question mark gives no result; a repeated
    // name gives an empty one. Pairs with an empty name, an empty value or a second equals sign
    // are just left out.
    const std::pair<const char*, std::optional<Parameters>> cases[] = {
        {"lumethquay://transfer?result=1&uid=a%2Bb&secret=s", Parameters{{"result", "1"}, {"uid", "a+b"}, {"secret", "s"}}},
        {"lumethquay://transfer?result=%31&=2&uid=&a=b=c", Parameters{{"result", "1"}}},
        {"lumethquay://transfer?result=1&uid=a&uid=b&secret=s", Parameters()},
        {"lumethquay://connect_zelqid?result=1", std::nullopt},
        {"lumethquay://transfer", std::nullopt},
        {"lumethquay://transfer?result=1?uid=a", std::nullopt},
    };
    for (const auto& [url, result] : cases) EXPECT_EQ(ReadResult(url, "transfer"), result) << url;
}
