/*
 * Feeds every touch, and the mouse's hover position, once a frame to a state kept for each finger
 * and for the mouse. That state finds the topmost object, sends exits and enters, and at a press
 * fixes who gets the click, the release and the drag, wherever the pointer goes later. Handlers
 * are kept as Refs and called one by one through Tell, since any call may destroy or switch off
 * others. The selected object is shared by all fingers and the mouse.
 */
#include "engine/toolkit/Pointer.h"

#include <unordered_map>

#include "engine/core/Event.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/DragChoice.h"
#include "engine/toolkit/Element.h"
#include "engine/toolkit/Touches.h"

namespace {

// Bits, so that one mask can ask for several kinds. DragPress is in none of the groups: a
// component that implements only IDragPress is not collected for a drag, so its OnDragPress isn't
// called.
enum Kind : uint16_t {
    Enter = 1,
    Exit = 2,
    Down = 4,
    Up = 8,
    Click = 16,
    DragPress = 32,
    BeginDrag = 64,
    Drag = 128,
    EndDrag = 256,
    Wheel = 512,
    Selection = 1024,
    Hovers = Enter | Exit,
    Presses = Down | Up,
    Drags = BeginDrag | Drag | EndDrag
};

// The kinds of events that a component handles. They are stored for each class, since the mouse is checked in every frame.
uint16_t HandledBy(SceneBehaviour& component) {
    static std::unordered_map<const ClassInfo*, uint16_t> known;
    auto [entry, isNew] = known.try_emplace(&component.Class());
    if (isNew) {
        // The null pointer only carries the type T. The cast tests the first component seen of a
        // class, and the answer then serves for the whole class.
        const auto add = [&]<class T>(Kind kind, T*) {
            if (dynamic_cast<T*>(&component)) entry->second |= kind;
        };
        add(Enter, (IPointerEnter*)nullptr);
        add(Exit, (IPointerExit*)nullptr);
        add(Down, (IPointerDown*)nullptr);
        add(Up, (IPointerUp*)nullptr);
        add(Click, (IPointerClick*)nullptr);
        add(DragPress, (IDragPress*)nullptr);
        add(BeginDrag, (IBeginDrag*)nullptr);
        add(Drag, (IDrag*)nullptr);
        add(EndDrag, (IEndDrag*)nullptr);
        add(Wheel, (IWheel*)nullptr);
        add(Selection, (ISelect*)nullptr);
    }
    return entry->second;
}

bool Runs(SceneBehaviour* component) { return component && component->IsRunning() && !component->IsDoomed(); }

// Components that an event has reached or will reach, innermost first. Any of them may be destroyed meanwhile.
using Handlers = std::vector<Ref<SceneBehaviour>>;

// Appends without clearing, so that Cover can gather an object and its ancestors in one list.
void AddHandlers(SceneObject& object, uint16_t kinds, Handlers& handlers) {
    for (SceneBehaviour* component : object.Components())
        if (Runs(component) && HandledBy(*component) & kinds) handlers.push_back(component);
}

// The nearest object that handles one of the kinds: `object` itself or an ancestor.
SceneObject* Nearest(SceneObject* object, uint16_t kinds) {
    for (; object; object = object->Parent())
        for (SceneBehaviour* component : object->Components())
            if (Runs(component) && HandledBy(*component) & kinds) return object;
    return nullptr;
}

// Replaces the list with the handlers of the nearest object that has some. If there is none, the
// list is left empty and the result is null.
SceneObject* Collect(SceneObject* from, uint16_t kinds, Handlers& handlers) {
    handlers.clear();
    SceneObject* object = Nearest(from, kinds);
    if (object) AddHandlers(*object, kinds, handlers);
    return object;
}

// type_identity_t keeps the arguments out of the deduction, so that Args come from the operation
// alone. An exception is logged here, so that the remaining handlers still get the event.
// IsRunning is not tested, because EndStopped must reach components that have been switched off.
template <class T, class... Args>
void Tell(SceneBehaviour* component, void (T::*operation)(Args...), std::type_identity_t<Args>... args) {
    T* handler = dynamic_cast<T*>(component);
    if (!handler || component->IsDoomed()) return;
    try {
        (handler->*operation)(args...);
    } catch (...) {
        LogFailure("pointer event", component);
    }
}

template <class T>
void TellAll(const Handlers& handlers, void (T::*operation)(const PointerEvent&), const PointerEvent& event) {
    // Goes by index and reads the size each time, so that the loop stays valid if a handler
    // empties the list, as Reset does.
    for (size_t i = 0; i < handlers.size(); ++i) Tell(handlers[i].Get(), operation, event);
}

Ref<SceneObject> selected;

void ChangeSelection(SceneObject* object, bool byPress) {
    if (selected == object) return;
    // Changed before anyone is told, so that handlers see the new selection and may select
    // something else themselves.
    SceneObject* last = std::exchange(selected, Ref<SceneObject>(object)).Get();
    Handlers told;
    if (last) AddHandlers(*last, Selection, told);
    for (const auto& component : told) Tell(component.Get(), &ISelect::OnDeselected);
    if (!object || selected != object) return;  // a handler may have selected another object
    told.clear();
    AddHandlers(*object, Selection, told);
    for (const auto& component : told) Tell(component.Get(), &ISelect::OnSelected, byPress);
}

// One finger, or the mouse.
class Tracked {
public:
    // A null touch is a mouse that only hovers. Pull comes before Release, so that a movement in
    // the last frame can still start a drag and rule out the click.
    void Update(Vector2 position, const Touch* touch) {
        event_.position = position;
        event_.finger = touch ? touch->finger : -1;
        event_.hit = Pointer::Topmost(position);
        EndStopped();
        Cover(event_.hit.Get());
        if (!touch) return;
        if (touch->phase == TouchPhase::Began) Press(*touch);
        Pull();
        if (!touch->IsOver()) return;
        Release(touch->phase == TouchPhase::Ended);
        // A lifted finger covers nothing any more, but the mouse still hovers where it was
        // released.
        if (!touch->isMouse) Cover(nullptr);
    }

    void Leave() {
        event_.hit = nullptr;
        Cover(nullptr);
    }

    void Turn(float notches) {
        // covered_ serves as a scratch list here, which is possible because Cover clears it before
        // use.
        Collect(event_.hit.Get(), Wheel, covered_);
        event_.wheel = notches;
        TellAll(covered_, &IWheel::OnWheel, event_);
        event_.wheel = 0;
    }

private:
    // Sends OnPointerUp or OnEndDrag to pressed or dragged components that have been switched off.
    void EndStopped() {
        event_.movement = {};
        const auto end = [&](Handlers& handlers, auto operation) {
            for (size_t i = 0; i < handlers.size();) {
                if (Runs(handlers[i].Get())) {
                    ++i;
                    continue;
                }
                // The copy outlives the erase. Since the component leaves the list before it is
                // told, it can't get the same event again at the release.
                const Ref<SceneBehaviour> stopped = handlers[i];
                handlers.erase(handlers.begin() + i);
                if (operation) Tell(stopped.Get(), operation, event_);
            }
        };
        end(pressed_, &IPointerUp::OnPointerUp);
        // The typed null only removes stopped components from the list: no click is sent, so there
        // is nothing to end.
        end(clicked_, (void(IPointerClick::*)(const PointerEvent&)) nullptr);
        // OnEndDrag is owed only after OnBeginDrag; before that, the component is dropped
        // silently.
        end(dragged_, event_.isDragging ? &IEndDrag::OnEndDrag : nullptr);
    }

    // Compares the handlers on the hit object and its ancestors with those of the previous call
    // and tells only the difference. After the swap, over_ has the new list and covered_ the old
    // one. Moving from a button to the panel around it thus sends an exit to the button's
    // components and nothing to the panel's. A component that was switched off is missing from the
    // new list and so gets its exit too.
    void Cover(SceneObject* hit) {
        covered_.clear();
        for (SceneObject* object = hit; object; object = object->Parent()) AddHandlers(*object, Hovers, covered_);
        if (covered_ == over_) return;
        over_.swap(covered_);
        for (const auto& component : covered_)
            if (!IsIn(component, over_)) Tell(component.Get(), &IPointerExit::OnPointerExit, event_);
        for (const auto& component : over_)
            if (!IsIn(component, covered_)) Tell(component.Get(), &IPointerEnter::OnPointerEnter, event_);
    }
    static bool IsIn(const Ref<SceneBehaviour>& component, const Handlers& handlers) {
        return std::ranges::find(handlers, component) != handlers.end();
    }

    void Press(const Touch& touch) {
        event_.pressPosition = lastPosition_ = touch.position;
        event_.taps = touch.taps;
        event_.isDragging = dragsAtOnce_ = false;
        SceneObject* hit = event_.hit.Get();
        // Nearest gives null where nothing takes presses or clicks, so a press there clears the
        // selection.
        ChangeSelection(Nearest(hit, Presses | Click), true);
        // Click, press and drag are looked up separately and may belong to three objects: a button
        // can get the press while the scroll view around it gets the drag.
        clickObject_ = Collect(hit, Click, clicked_);
        pressObject_ = Collect(hit, Presses, pressed_);
        GiveDragTo(hit);
        TellAll(pressed_, &IPointerDown::OnPointerDown, event_);
    }

    void GiveDragTo(SceneObject* object) {
        dragObject_ = Collect(object, Drags, dragged_);
        // One true answer is enough to let the drag begin at once. It stays in force until the
        // next press, even if the drag is handed on to an ancestor.
        for (size_t i = 0; i < dragged_.size(); ++i) {
            SceneBehaviour* component = dragged_[i].Get();
            try {
                if (auto* handler = dynamic_cast<IDragPress*>(component)) dragsAtOnce_ |= handler->OnDragPress(event_);
            } catch (...) {
                LogFailure("pointer event", component);
            }
        }
    }

    // One component that declines refuses for its whole object; components without IDragChoice
    // accept.
    bool IsRefused() const {
        return std::ranges::any_of(dragged_, [this](const Ref<SceneBehaviour>& component) {
            auto* handler = dynamic_cast<IDragChoice*>(component.Get());
            return handler && !handler->TakesDrag(event_);
        });
    }

    void Pull() {
        if (dragged_.empty() || event_.position == lastPosition_) return;
        if (!event_.isDragging) {
            // Measured from the press, not from the last frame, so that slow movements add up.
            // Pressed at (100, 100) and now at (112, 109), the length is 15 and nothing begins; at
            // (116, 112) it is 20, and the drag begins with the movement (16, 12).
            event_.movement = event_.position - event_.pressPosition;
            if (!dragsAtOnce_ && Maths::Length(event_.movement) <= Pointer::DragDistance) return;
            while (dragObject_ && IsRefused()) GiveDragTo(dragObject_->Parent());
            // If another object takes the drag, the pressed one gets its OnPointerUp now, and
            // clearing the list prevents a second one at the release.
            if (dragObject_ != pressObject_) {
                TellAll(pressed_, &IPointerUp::OnPointerUp, event_);
                pressed_.clear();
            }
            clicked_.clear();
            event_.isDragging = true;
            TellAll(dragged_, &IBeginDrag::OnBeginDrag, event_);
        } else {
            event_.movement = event_.position - lastPosition_;
        }
        lastPosition_ = event_.position;
        TellAll(dragged_, &IDrag::OnDrag, event_);
    }

    void Release(bool mayClick) {
        event_.movement = {};
        TellAll(pressed_, &IPointerUp::OnPointerUp, event_);
        // The nearest click handler under the pointer must still be the one found at the press.
        // After a drag has begun, clicked_ is empty, so nothing is sent.
        if (mayClick && clickObject_ && Nearest(event_.hit.Get(), Click) == clickObject_)
            for (size_t i = 0; i < clicked_.size(); ++i)
                if (Runs(clicked_[i].Get())) Tell(clicked_[i].Get(), &IPointerClick::OnPointerClick, event_);
        if (event_.isDragging) TellAll(dragged_, &IEndDrag::OnEndDrag, event_);
        // Cleared only after the handlers were told, so that OnPointerUp and OnEndDrag still see
        // that it was a drag.
        event_.isDragging = false;
        pressed_.clear();
        clicked_.clear();
        dragged_.clear();
    }

    PointerEvent event_;
    Handlers over_, covered_, pressed_, clicked_, dragged_;
    Ref<SceneObject> pressObject_, clickObject_, dragObject_;
    Vector2 lastPosition_;  // where the press was or, during a drag, the latest drag event
    bool dragsAtOnce_ = false;
};

// Indexed by touch.finger, which must therefore stay below Touches::Most.
Tracked fingers[Touches::Most], mouse;

// Returns one shared list that the next call overwrites, so callers must finish with it first.
const std::vector<Element*>& ElementsAt(Vector2 position) {
    static std::vector<Element*> elements;
    Canvases::ElementsAt(position, elements);
    return elements;
}

}  // namespace

namespace Pointer {

void Find(Vector2 position, std::vector<SceneObject*>& hits) {
    hits.clear();
    for (const Element* element : ElementsAt(position)) hits.push_back(element->Host());
}

SceneObject* Topmost(Vector2 position) {
    const auto& elements = ElementsAt(position);
    return elements.empty() ? nullptr : elements.front()->Host();
}

SceneObject* Selected() { return selected.Get(); }
void Select(SceneObject* object) { ChangeSelection(object, false); }

void Click(SceneObject& object) {
    PointerEvent event;
    event.hit = &object;
    Handlers handlers;
    // The kind of event; a plain Click would mean this function.
    AddHandlers(object, ::Click, handlers);
    TellAll(handlers, &IPointerClick::OnPointerClick, event);
}

void Update() {
    bool isMousePressed = false;
    for (const Touch& touch : Touches::All()) {
        isMousePressed |= touch.isMouse;
        (touch.isMouse ? mouse : fingers[touch.finger]).Update(touch.position, &touch);
    }
    const auto hover = Touches::Hover();
    // A pressed mouse was already updated as a touch above. Without a hover position, it leaves
    // whatever it covered.
    if (!isMousePressed) hover ? mouse.Update(*hover, nullptr) : mouse.Leave();
    // Comes after the position, so that the wheel reaches the object that is under the mouse in
    // this frame.
    if (const float notches = Touches::Wheel()) mouse.Turn(notches);
}

// Forgets presses, drags, hovering and the selection without telling any component.
void Reset() {
    for (Tracked& finger : fingers) finger = {};
    mouse = {};
    selected = nullptr;
}

}  // namespace Pointer
