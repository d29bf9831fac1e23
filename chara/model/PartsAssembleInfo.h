// An idol's models in one costume: their paths and bundles.
#pragma once
#include <string>
#include <vector>

namespace Ovra::CharaInternal {

struct PartsAssembleInfo {
    std::string head_asset_name, hair_asset_name, body_asset_name;
    std::string head_bundle_name, body_bundle_name;
    // Extra files for the costume's colour: textures or whole models. Empty if the models above have the right colour.
    std::vector<std::string> head_additional_asset_names, body_additional_asset_names;
    std::vector<std::string> head_additional_bundle_names, body_additional_bundle_names;
};

}  // namespace Ovra::CharaInternal
