// Whether there are new gashas.
#pragma once

namespace Ovra::GashaUtility {

bool IsNewGasha();  // one has begun that the player hasn't seen

}  // namespace Ovra::GashaUtility
