// The steps of the first processor core's clock, and how fast it runs now. Where the system doesn't tell, answers are empty.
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
    void Init();  // reads the steps, unless they are known

    int GetMaxLv() const { return maxLevel_; }  // -1 without steps; the slowest one is 0
    std::optional<std::string> GetCurrentFrequency() const;
    int GetCurrentFrequencyLv() const;  // -1 for a clock between the steps
    bool IsMaxFrequency() const { return GetCurrentFrequencyLv() == maxLevel_; }
    std::string GetClockPerformance() const;   // "50.0 %" of the fastest step
    float GetClockPerformanceFloat() const;    // 0.5
    int GetCurFrequency() const;               // kHz
    std::vector<std::string> GetFrequencyList() const;

    static std::optional<std::string> GetInfo(const std::string& filename);

private:
    std::string folder_;
    std::map<std::string, int> freqList_;    // to their levels
    std::vector<std::string> texts_, performance_;  // by level
    int maxLevel_ = -1, maxFreq_ = 0;
};

}  // namespace Ovra::Live
