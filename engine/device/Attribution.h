// Reports events to a service that finds out which advertisement led to an installation. A desktop has none: nothing is sent.
#pragma once
#include <memory>
#include <string>

#include "engine/device/Service.h"

class Attribution : public Service<Attribution> {
public:
    struct Event {
        std::string token;
        double revenue = 0;
        std::string currency, transactionId;  // empty without revenue
    };

    virtual void Start(const std::string& appToken, bool sandbox, bool verbose) = 0;
    virtual void Track(const Event& event) = 0;

    static std::unique_ptr<Attribution> MakeStandIn();
};
