/*
 * Reads the processor's clock steps once and sorts them into levels. The present frequency is read
 * anew at each call and matched with a step by its text. Without a list of steps, lookups find no
 * level and the float share is 0.
 */
#include "debug/CPUFreqInfo.h"

#include <algorithm>
#include <sstream>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/data/Files.h"

namespace Ovra::Live {

CPUFreqInfo::CPUFreqInfo(std::string folder) : folder_(std::move(folder)) { Init(); }

std::optional<std::string> CPUFreqInfo::GetInfo(const std::string& filename) {
    auto text = Files::Read(filename);
    if (!text) return text;
    constexpr const char* space = " \t\r\n";
    // For text of nothing but white space, find_last_not_of gives npos, and npos + 1 is 0, so
    // everything is erased.
    text->erase(text->find_last_not_of(space) + 1);
    text->erase(0, text->find_first_not_of(space));
    return text;
}

void CPUFreqInfo::Init() {
    if (!freqList_.empty()) return;
    const auto list = GetInfo(folder_ + "scaling_available_frequencies");
    if (!list) return;
    std::vector<std::pair<int, std::string>> steps;
    std::istringstream words(*list);
    for (std::string word; std::getline(words, word, ' ');)
        if (const auto number = Numbers::ParseInt(word)) steps.emplace_back(*number, word);
    if (steps.empty()) return;
    // Pairs sort by number first, so the order in the system's list doesn't matter. 300000, 600000
    // and 1200000 become levels 0, 1 and 2 with 25.0 %, 50.0 % and 100.0 %.
    std::ranges::sort(steps);
    maxFreq_ = steps.back().first;
    for (const auto& [frequency, text] : steps) {
        freqList_[text] = ++maxLevel_;
        texts_.push_back(text);
        performance_.push_back(Format("{0:0.0} %", float(frequency) / float(maxFreq_) * 100));
    }
}

std::optional<std::string> CPUFreqInfo::GetCurrentFrequency() const { return GetInfo(folder_ + "scaling_cur_freq"); }

int CPUFreqInfo::GetCurrentFrequencyLv() const {
    const auto found = freqList_.find(GetCurrentFrequency().value_or(""));
    return found == freqList_.end() ? -1 : found->second;
}

std::string CPUFreqInfo::GetClockPerformance() const {
    const int level = GetCurrentFrequencyLv();
    return level < 0 ? "--- %" : performance_[size_t(level)];
}

// The check avoids a division by zero when Init found no steps.
float CPUFreqInfo::GetClockPerformanceFloat() const { return maxFreq_ == 0 ? 0 : float(GetCurFrequency()) / float(maxFreq_); }

int CPUFreqInfo::GetCurFrequency() const { return int(Numbers::ParseInt(GetCurrentFrequency().value_or("")).value_or(0)); }

std::vector<std::string> CPUFreqInfo::GetFrequencyList() const { return texts_; }

}  // namespace Ovra::Live
