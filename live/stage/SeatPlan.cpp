#include "live/stage/SeatPlan.h"

#include "engine/core/Numbers.h"
#include "engine/core/Pattern.h"
#include "engine/core/Strings.h"

DESCRIBE(Ovra::Live::SeatPlan, FIELDS(isleXScale, isleZScale, nYokos, nTates))

namespace Ovra::Live {

std::vector<int> SeatPlan::split2int(std::string_view text, int& total) {
    constexpr int Most = 200;  // limit for the chairs in a row and for the number of rows; no hall has more
    static const Pattern between("\\W+");
    std::vector<int> numbers;
    total = 0;
    for (const std::string& part : between.Split(Strings::Trim(text)))
        if (const auto number = Numbers::ParseInt(part); number && *number <= Most - total) {
            numbers.push_back(int(*number));
            total += int(*number);
        }
    return numbers;
}

void SeatPlan::OnWake() {
    n_yokos = split2int(nYokos, nYokoTotal);
    n_tates = split2int(nTates, nTateTotal);
    nTotal = nYokoTotal * nTateTotal;
}

}  // namespace Ovra::Live
