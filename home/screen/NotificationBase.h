// Notifications that slide in at the side of the home, one below the other.
#pragma once
#include <string>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

class StateController;

namespace Ovra::Lumeth::Home {

// One notification. Its animation moves it in and out; then it is destroyed.
class NotificationNode : public SceneBehaviour {
    COMPONENT(NotificationNode, SceneBehaviour)
public:
    bool isEnd = false, isOut = false;  // isEnd: its animation has ended; isOut: it has begun to slide out

    void Init(const std::string& text, Vector2 pos);
    void InitWithTitle(const std::string& title, const std::string& text, Vector2 pos);
    void Pause();
    void Resume();
    Rectangle* GetRectTrans() const;

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;

private:
    Ref<SceneObject> panel0_, panel1_;  // panel0_ shows a single line, panel1_ a title and a text
    Ref<StateController> animator_;
};

class NotificationBase : public Vyxo::SceneBehaviourSingleton<NotificationBase> {
    COMPONENT(NotificationBase, SceneBehaviour)
public:
    Asset<SceneObject> notificationBlueprint;

    Ref<NotificationNode> AddSingleLineNotification(const std::string& text);
    Ref<NotificationNode> AddNotificationWithTitle(const std::string& title, const std::string& text);
    void RemoveNotification(NotificationNode* node);
    Vector2 GetNextPosition() const;

private:
    Ref<NotificationNode> Create();

    std::vector<Ref<NotificationNode>> notificationList_;  // the oldest first
};

}  // namespace Ovra::Lumeth::Home
