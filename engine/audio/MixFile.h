// The mixer's settings file, in JSON: {"categories": {"bgm_option": 1}, "buses": {"BusSetting_0": [1, 1, 1]}}.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

struct MixFile {
    std::map<std::string, float> categories;                       // the key is a category's name, the value its initial volume
    std::map<std::string, std::vector<float>, std::less<>> buses;  // the key is a setting's name, the value has a volume for each bus

    static std::optional<MixFile> Read(const std::string& path);
};
