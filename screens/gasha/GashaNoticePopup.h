// A message that slides in after a draw, and hints at its cards.
#pragma once
#include "frame/popups/PopupBase.h"
#include "screens/gasha/GashaNoticeType.h"

namespace Ovra {

class GashaNoticePopup : public PopupBase {
    COMPONENT(GashaNoticePopup, PopupBase)
public:
    using NoticeType = GashaNoticeType;

    static Ref<GashaNoticePopup> ShowPopup(NoticeType iType, int iMonth, HiddenCallback iOnHiddenCallback = {},
                                           DestroyCallback iOnDestroyCallback = {});
    static std::string GetMessageKey(NoticeType iType, int iMonth);

    void SetWindow(NoticeType iType, int iMonth);
    Routine WaitAppear();

    void Initialize() override;
    Routine Appear() override;
    Routine Disappear() override;

private:
    bool isAppear_ = false;
};

}  // namespace Ovra
