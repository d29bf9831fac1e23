// Taps that are meant for the story, not for one of its buttons.
#pragma once

namespace Ovra::ADVTapLogic {

bool IsTapped();  // in this frame

}
