// The settings file of the mix, as text: {"categories": {"bgm_option": 1}, "buses": {"BusSetting_0": [1, 1, 1]}}.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

struct MixFile {
    std::map<std::string, float> categories;  // and their first volumes
    std::map<std::string, std::vector<float>, std::less<>> buses;  // a volume for each

    static std::optional<MixFile> Read(const std::string& path);
};
