// A portrait lens: sharp is only what is as far away as the idol.
#pragma once
#include "tools/rooms/Scenery.h"

namespace tools::figures {

struct Lens {
    float focus;   // metres
    float height;  // how many metres fit into the picture at this distance

    Picture Focused(const rooms::Photo& photo) const;  // of what is behind her

private:
    float SpreadAt(float distance, int rows) const;
};

}  // namespace tools::figures
