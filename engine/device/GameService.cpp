/*
 * Answers as a platform without achievements: sign-in and progress reports fail, and both lists
 * are empty. The answers go through Later, so a caller gets them only after its own call has
 * returned.
 */
#include "engine/device/GameService.h"

namespace {
class NoGameService : public GameService {
    bool IsAvailable() const override { return false; }
    void Activate() override {}
    void SignIn(Answer answer) override { Refuse(std::move(answer)); }
    void SignOut() override {}
    bool IsSignedIn() const override { return false; }
    void LoadDescriptions(std::function<void(std::vector<Description>)> answer) override {
        Later([answer = std::move(answer)] { answer({}); });
    }
    void LoadAchievements(std::function<void(std::vector<Achievement>)> answer) override {
        Later([answer = std::move(answer)] { answer({}); });
    }
    void ReportProgress(const std::string&, double, Answer answer) override { Refuse(std::move(answer)); }
    void ShowAchievements() override {}

    void Refuse(Answer answer) {
        // A caller may pass no Answer; calling an empty std::function would throw.
        if (answer) Later([answer = std::move(answer)] { answer(false); });
    }
};
}  // namespace

std::unique_ptr<GameService> GameService::MakeStandIn() { return std::make_unique<NoGameService>(); }
