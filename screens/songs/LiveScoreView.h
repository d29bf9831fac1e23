// How the last live went, in plain figures. The server learns of it here.
#pragma once
#include "frame/views/ViewBase.h"

namespace Ovra {

namespace Live {
class RhythmGameResultData;
}

class LiveScoreView : public ViewBase {
    COMPONENT(LiveScoreView, ViewBase)
public:
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;

private:
    Routine Report(const Live::RhythmGameResultData& result);
    void Show(const Live::RhythmGameResultData& result);
};

}  // namespace Ovra
