/*
 * Plays the box animation in one coroutine, polling once a frame for touches and for the
 * animation's "skip_ok" message. The prizes are filled in before the first scene starts. A touch
 * before the message, or while the box is opening, leads to "end3"; otherwise "start2" and
 * "start3" run to their end. Both ways meet in the same closing wait for a touch.
 */
#include "screens/events/coins/CoinGashaEffect.h"

#include "ui/core/SystemSounds.h"

namespace Ovra {

CoinGashaEffect::GradeType CoinGashaEffect::GradeOf(Connection::EventBoxGrade box) {
    return int(box) == 1 ? GradeType::Silver : int(box) == 2 ? GradeType::Gold : GradeType::Normal;
}

Routine CoinGashaEffect::OnRun() {
    const auto root = GetRootInstance(0), main = GetChild("main");
    if (!main) co_return;
    co_await root->Prepare(main, 0);
    isSkipOK_ = false;
    main->ReceiveMessageEvent = [this](const std::vector<std::string>& message) { isSkipOK_ |= !message.empty() && message[0] == "skip_ok"; };
    Fill(*main);

    StartTouchAction();
    main->Play("start1");
    while (!isSkipOK_ && !IsTouchAction()) co_await EndOfFrame();
    // If the message and a touch come in the same frame, the message wins and the box still waits
    // to be opened.
    bool isSkipped = !isSkipOK_;
    if (!isSkipped) {
        StartTouchAction();
        while (!IsTouchAction()) co_await EndOfFrame();
        SystemSounds::Play("gacha_in_02");
        StartTouchAction();
        for (const char* scene : {"start2", "start3"}) {  // two parts of one animation
            if (!IsTouchAction()) main->Play(scene);
            while (main->IsPlay() && !IsTouchAction()) co_await EndOfFrame();
        }
        isSkipped = IsTouchAction();
    }
    FinishTouchAction();
    if (isSkipped) main->Play("end3");
    co_await WaitTouch(0, true);
    SystemSounds::Play(SEType::Decide);
}

void CoinGashaEffect::Fill(FlipstageInstance& main) const {
    // The enum's order picks the scene: Gold is 0 and gives "box1", Silver "box2", Normal "box3".
    for (const char* name : {"box", "box2", "box_eff"})
        if (const auto box = main.Item(name)) box->Stop(Format("box{0}", int(Grade) + 1));
    for (int i = 0; i < Icons; ++i) {
        const std::string icon = Format("rep_icon{0}", i + 1);
        // With three textures, icons 1 to 3 show and 4 to 10 are hidden.
        const bool isThere = i < int(ItemTextures.size());
        if (isThere && ItemTextures[size_t(i)]) main.ReplaceMaterialTextures(icon, ItemTextures[size_t(i)]);
        main.SetVisible(icon, isThere);
    }
}

}  // namespace Ovra
