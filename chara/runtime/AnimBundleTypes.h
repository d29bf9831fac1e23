#pragma once

namespace Ovra {

enum class AnimBundleCategory { None = -1, Dance, Lumeth, Commu, Login, View, Etc, Pose2D, Unknown, Num };
enum class AnimBundleClassify { None = -1, Unknown, Lumeth_Common, Lumeth_Act, Num };  // why a character needs a bundle
enum class AnimBundleVarie { None = -1, Normal, Reduction, Num };                      // Reduction: smaller bundles for dances and logins

}  // namespace Ovra
