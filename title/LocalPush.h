// Local notifications, shown while the game is in the background.
#pragma once
#include "engine/core/DateTime.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class LocalPush : public Vyxo::SceneBehaviourSingleton<LocalPush> {
    COMPONENT(LocalPush, SceneBehaviour)
public:
    enum class ID {
        LOGIN_REMIND_1 = 1,
        LOGIN_REMIND_2,
        LOGIN_REMIND_3,
        LOGIN_REMIND_4,
        LOGIN_REMIND_5,
        STAMINA_FULL,
        GASHATICKET_EXPIRE,
        DAILYMISSION_REMIND
    };

    bool Enable = false;  // set once the player has logged in

    void Notification(ID id, std::string_view textKey, double seconds);
    void ClearNotifications();
    void SetNotifications();

    // Seconds until a local time; negative when it has passed.
    static double GetRemainTime(int days);                          // until the hour of notifications, `days` days from today
    static double GetRemainTime(int hour, int minute, int second);  // until this time of today

    void OnPause(bool isPaused) override;
    void OnFocus(bool hasFocus) override { OnPause(!hasFocus); }  // some desktops report a minimised window only as a loss of focus

private:
    void RemindOfStamina();
    void RemindOfTickets();
    void RemindOfMissions();
};

}  // namespace Ovra
