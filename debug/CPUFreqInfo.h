// The clock frequencies that the first processor core can have, and its present one. A level is an index into the list; 0 is the slowest.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Ovra::Live {

class CPUFreqInfo {
public:
    static constexpr const char* Folder = "/sys/devices/system/cpu/cpu0/cpufreq/";

    explicit CPUFreqInfo(std::string folder = Folder);
    void Init();  // reads the frequencies, unless they are known

    int GetMaxLv() const { return maxLevel_; }  // -1 if the system doesn't tell the frequencies
    std::optional<std::string> GetCurrentFrequency() const;
    int GetCurrentFrequencyLv() const;  // -1 if the present frequency isn't in the list
    bool IsMaxFrequency() const { return GetCurrentFrequencyLv() == maxLevel_; }
    std::string GetClockPerformance() const;  // share of the highest frequency, such as "50.0 %"; "--- %" if the level is -1
    float GetClockPerformanceFloat() const;   // present frequency / highest one
    int GetCurFrequency() const;              // kHz
    std::vector<std::string> GetFrequencyList() const;

    static std::optional<std::string> GetInfo(const std::string& filename);

private:
    std::string folder_;
    std::map<std::string, int> freqList_;           // frequency to level
    std::vector<std::string> texts_, performance_;  // indexed by level
    int maxLevel_ = -1, maxFreq_ = 0;
};

}  // namespace Ovra::Live
