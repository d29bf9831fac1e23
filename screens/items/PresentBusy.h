// The present box while it waits for the server: it takes no touches, and the back key doesn't close it.
#pragma once
#include "screens/items/PresentBoxContent.h"

namespace Ovra {

struct PresentBoxContent::Busy {
    Ref<PresentBoxContent> box;
    explicit Busy(PresentBoxContent* box) : box(box) { Set(true); }
    ~Busy() {
        if (box && box->Window) Set(false);
    }

private:
    void Set(bool isBusy) const {
        box->isBusy_ = isBusy;
        box->Window->SetEnableWindowCollide(!isBusy);
    }
};

}  // namespace Ovra
