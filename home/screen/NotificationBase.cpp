/*
 * Stacks notifications downwards and lets each one remove itself when its animation is over. An
 * Add method clones the blueprint, fills one of the clone's two panels, places it below the newest
 * entry and then lists it. From there the node runs by itself: OnStep follows the animator's
 * state, sets isOut and isEnd for callers that poll them, takes the node off the list and destroys
 * its host.
 */
#include "home/screen/NotificationBase.h"

#include "engine/motion/StateController.h"
#include "engine/toolkit/Text.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchGate.h"

namespace Ovra::Lumeth::Home {

namespace {

constexpr float Gap = 8;
const NameId OutState("Out"), EndState("End");  // names of the animation's states

}  // namespace

// ---- one notification ----

void NotificationNode::OnWake() {
    // Init and InitWithTitle use these panels, so OnWake must have run before either is called.
    // Both panels start hidden, and each of those methods shows the one it fills.
    panel0_ = Host()->Find("Body/Panel0");
    panel1_ = Host()->Find("Body/Panel1");
    animator_ = Host()->Get<StateController>();
    panel0_->SetActive(false);
    panel1_->SetActive(false);
}

void NotificationNode::Init(const std::string& text, Vector2 pos) {
    panel0_->SetActive(true);
    GetRectTrans()->SetAnchoredPosition(pos);
    Vyxo::GetGUI(panel0_, "Text").SetText(text);
}

void NotificationNode::InitWithTitle(const std::string& title, const std::string& text, Vector2 pos) {
    panel1_->SetActive(true);
    GetRectTrans()->SetAnchoredPosition(pos);
    const auto panel = Vyxo::GetGUI(panel1_);
    panel.GetGUI("Title").SetText(title);
    panel.GetGUI("Text").SetText(text);
    // The host takes the full height because GetNextPosition reads it to place the next
    // notification. A panel of 60 with a text of 40 gives 100.
    const float height = panel.GetHeight() + panel.GetGUI("Text").Text->PreferredHeight();
    GetRectTrans()->SetHeight(height);
}

void NotificationNode::OnStart() {
    isEnd = isOut = false;
    SystemSounds::Play("info");
}

void NotificationNode::OnStep() {
    if (!animator_) return;
    TouchGate::Instance()->IsEnableCollisionUIDisplay() ? Resume() : Pause();  // waits while a popup covers it
    if (animator_->Current().Is(OutState)) isOut = true;
    // isEnd also keeps the removal from running twice if another step comes before the host is
    // gone.
    if (isEnd || !animator_->Current().Is(EndState)) return;
    isEnd = true;
    // The node leaves the list before its host is destroyed, so that GetNextPosition doesn't
    // measure from a destroyed node.
    if (const auto all = NotificationBase::Instance()) all->RemoveNotification(this);
    Destroy(Host());
}

void NotificationNode::Pause() { animator_->speed = 0; }
void NotificationNode::Resume() { animator_->speed = 1; }
Rectangle* NotificationNode::GetRectTrans() const { return Place().Rect(); }

// ---- all of them ----

Ref<NotificationNode> NotificationBase::Create() {
    SceneObject* object = Clone(notificationBlueprint.Get(), Host());
    return object->Get<NotificationNode>();
}

Ref<NotificationNode> NotificationBase::AddSingleLineNotification(const std::string& text) {
    const auto node = Create();
    // The position must be read before the node is listed, or the node would be placed below
    // itself.
    node->Init(text, GetNextPosition());
    notificationList_.push_back(node);
    return node;
}

Ref<NotificationNode> NotificationBase::AddNotificationWithTitle(const std::string& title, const std::string& text) {
    const auto node = Create();
    node->InitWithTitle(title, text, GetNextPosition());
    notificationList_.push_back(node);
    return node;
}

// The nodes that remain keep their positions; nothing moves up to fill the gap.
void NotificationBase::RemoveNotification(NotificationNode* node) { std::erase(notificationList_, Ref(node)); }

Vector2 NotificationBase::GetNextPosition() const {
    if (notificationList_.empty()) return {};
    // Only the newest node counts. If it is at y -100 with a height of 60, the next one goes to
    // -100 - (60 + 8) = -168.
    const Rectangle& last = *notificationList_.back()->GetRectTrans();
    return last.AnchoredPosition() - Vector2(0, last.Height() + Gap);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::NotificationNode)
DESCRIBE(Ovra::Lumeth::Home::NotificationBase, FIELDS(notificationBlueprint))
