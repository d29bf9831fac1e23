/*
 * Gives the values of two enums, a descriptor's mode and the outcome of a request, their names as
 * text, so that DescribeEnum can supply them to code that prints or looks up values.
 */
#include "chara/runtime/CharacterDescriptor.h"

#include "chara/runtime/CharacterResult.h"

namespace Ovra {

DESCRIBE_ENUM(CharacterDescriptor::Mode, None, Dance, Lumeth, Login, Commu, Gasha, Etc, Test, Num)

DESCRIBE_ENUM(CharacterResult::ID, None, Success, Error, Error_HeadAssetNotFound, Error_BodyAssetNotFound, Error_HeadModelBundleNotFound,
              Error_BodyModelBundleNotFound, Error_ShadowModelBundleNotFound, Error_MotionBundleNotFound, Error_ManagerFault,
              Error_FacialBundleNotFound, Error_MotionVarieBundleNotFound, Error_SoulBundleNotFound, Error_CostumeBundleNotFound,
              Error_MotionAttributeBundleNotFound, Error_CommuPoseSetNotFound, Num)

}  // namespace Ovra
