// The platform's achievements. A desktop has none: nobody is ever signed in, and the buttons for achievements are hidden.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/Service.h"

class GameService : public Service<GameService> {
public:
    struct Description {
        std::string id, title, unachievedDescription, achievedDescription;
        bool hidden = false;
        std::string image;  // a picture file's bytes
    };
    struct Achievement {
        std::string id;
        double percent = 0;
        bool completed = false;
    };
    using Answer = std::function<void(bool success)>;

    virtual bool IsAvailable() const = 0;
    virtual void Activate() = 0;
    virtual void SignIn(Answer answer) = 0;
    virtual void SignOut() = 0;
    virtual bool IsSignedIn() const = 0;
    virtual void LoadDescriptions(std::function<void(std::vector<Description>)> answer) = 0;
    virtual void LoadAchievements(std::function<void(std::vector<Achievement>)> answer) = 0;
    virtual void ReportProgress(const std::string& id, double percent, Answer answer) = 0;
    virtual void ShowAchievements() = 0;

    static std::unique_ptr<GameService> MakeStandIn();
};
