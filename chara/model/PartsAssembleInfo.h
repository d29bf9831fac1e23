// Where the models of one idol in one costume lie.
#pragma once
#include <string>
#include <vector>

namespace Ovra::CharaInternal {

struct PartsAssembleInfo {
    std::string head_asset_name, hair_asset_name, body_asset_name;
    std::string head_bundle_name, body_bundle_name;
    // What another colour of the costume adds; empty when none was asked for.
    std::vector<std::string> head_additional_asset_names, body_additional_asset_names;
    std::vector<std::string> head_additional_bundle_names, body_additional_bundle_names;
};

}  // namespace Ovra::CharaInternal
