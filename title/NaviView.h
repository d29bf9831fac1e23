// The system menu.
#pragma once
#include "engine/draw/Sprite.h"
#include "shell/views/ViewBase.h"

class Image;

namespace Ovra {

class DataClearContent;

namespace Lumeth {

class NaviView : public ViewBase {
    COMPONENT(NaviView, ViewBase)
public:
    enum class Menu { None = -1, Shop, Item, Performance, Profile, SystemSetting, LiveSetting, DataClear, TakeOver, Support, Help, Back2Title, Num };

    Asset<Sprite> irAndroidIcon_;  // replaces the picture of irPerformanceIcon_
    Ref<Image> irPerformanceIcon_;

    void OnClick(int iIndex);  // a Menu

protected:
    Routine OnInitialize() override;  // if JumpView passed a ViewType, opens that screen instead
    void OnUpdate() override;

private:
    void LeaveFor(Ovra::ViewType next) { nextView_ = next; }
    void ShowLiveSetting();
    Routine MeasureDelay();
    void AskBack2Title();
    Routine Back2Title();
    void TakeOver();
    Routine ConnectZelqid();
    void ShowDataClear();
    Routine SoundClear();
    Routine CacheClear();

    std::optional<Ovra::ViewType> nextView_;  // the next OnUpdate opens it; the last request wins
    Ref<DataClearContent> dataClearContent_;
};

}  // namespace Lumeth
}  // namespace Ovra
