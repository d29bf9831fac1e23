// Notifications that the desktop shows after a given time, if the program still runs then.
#pragma once
#include <memory>
#include <string>

#include "engine/device/Service.h"

struct Notification {
    int id = 0;  // a notification replaces an earlier one with the same id
    std::string title, subtitle, message;
    int seconds = 0;  // the delay after Send
    std::string ticker, smallIcon, largeIcon, sound, vibrate, lights;
};

class Notifications : public Service<Notifications> {
public:
    virtual void Send(const Notification& notification) = 0;
    virtual void Cancel(int id) = 0;  // also removes one that is already shown

    static std::unique_ptr<Notifications> MakeStandIn();
};
