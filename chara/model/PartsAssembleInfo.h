// Paths of an idol's models in one costume.
#pragma once
#include <string>
#include <vector>

namespace Ovra::CharaInternal {

struct PartsAssembleInfo {
    std::string head_asset_name, hair_asset_name, body_asset_name;
    std::string head_bundle_name, body_bundle_name;
    // Extra files for another colour of the costume; empty if none was asked for.
    std::vector<std::string> head_additional_asset_names, body_additional_asset_names;
    std::vector<std::string> head_additional_bundle_names, body_additional_bundle_names;
};

}  // namespace Ovra::CharaInternal
