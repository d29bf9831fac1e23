// Notices that the desktop shows after a time, while the program runs.
#pragma once
#include <memory>
#include <string>

#include "engine/device/Service.h"

struct Notification {
    int id = 0;  // a new one takes the place of the one with the same id
    std::string title, subtitle, message;
    int seconds = 0;  // from now
    std::string ticker, smallIcon, largeIcon, sound, vibrate, lights;
};

class Notifications : public Service<Notifications> {
public:
    virtual void Send(const Notification& notification) = 0;
    virtual void Cancel(int id) = 0;  // a waiting or a shown one

    static std::unique_ptr<Notifications> MakeStandIn();
};
