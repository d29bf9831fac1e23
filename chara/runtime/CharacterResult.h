// The result of CharacterManager's set-up, or of creating a character.
#pragma once
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra {

struct CharacterResult {
    enum class ID {
        None = -1,  // not ended yet
        Success,
        Error,
        Error_HeadAssetNotFound,
        Error_BodyAssetNotFound,
        Error_HeadModelBundleNotFound,
        Error_BodyModelBundleNotFound,
        Error_ShadowModelBundleNotFound,
        Error_MotionBundleNotFound,
        Error_ManagerFault,  // CharacterManager's set-up has failed
        Error_FacialBundleNotFound,
        Error_MotionVarieBundleNotFound,
        Error_SoulBundleNotFound,
        Error_CostumeBundleNotFound,
        Error_MotionAttributeBundleNotFound,
        Error_CommuPoseSetNotFound,
        Num,
    };
    std::vector<ID> errors;
    bool IsSuccess() const { return errors.empty(); }
};
const EnumInfo& DescribeEnum(CharacterResult::ID);

}  // namespace Ovra
