// Tells SongSelectView when the jackets begin to move, and which song has come to rest in the middle.
#pragma once
#include <functional>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::SongSelect {

class Carousel : public Vyxo::SceneBehaviourSingleton<Carousel> {
    COMPONENT(Carousel, SceneBehaviour)
public:
    using CallBack = std::function<void(int songId)>;

    void SetBeginDragCallBack(CallBack cb) { beginDragCallBack_ = std::move(cb); }  // called with 0
    void SetEndDragCallBack(CallBack cb) { endDragCallBack_ = std::move(cb); }

    void BeginDrag();
    void EndDrag();  // brings the nearest jacket to the middle
    bool IsStop() const { return isStop_; }

private:
    CallBack beginDragCallBack_, endDragCallBack_;
    bool isStop_ = true;
};

}  // namespace Ovra::Lumeth::SongSelect
