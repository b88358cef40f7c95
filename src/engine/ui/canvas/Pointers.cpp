/*
 * Turns the mouse and the touches into events for scene objects. Update takes each pointer through
 * Move, Press and Release, which share its State: who is hovered, and who took part in the press.
 * A Kind joins a handler's function with its list in PointerEvents; Find looks upward for the
 * nearest object that handles it, and Send or SendEnd calls it. What lies under a pointer comes
 * from the visible graphics, searched from the front. Handlers may change the scene, so takers are
 * mostly found before the calls.
 */
#include "engine/ui/canvas/Pointers.h"

#include <algorithm>

#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/ClickFilter.h"
#include "engine/ui/canvas/Focus.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/canvas/PointerEvents.h"
#include "engine/ui/canvas/TakesHeldPointer.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// One kind of event: the function that hears it, and the list in PointerEvents.
template <class Handler>
struct Kind {
  void (Handler::*function)(const Pointer&);
  PointerEvents::List PointerEvents::*list;

  // A PointerEvents component counts only while the list has a listener. With an empty list the
  // search goes on, so it doesn't hide a handler further up.
  bool IsHandledBy(Component* component) const {
    if (auto* events = As<PointerEvents>(component)) return !(events->*list).IsEmpty();
    return As<Handler>(component);
  }

  // The nearest object from there upward that handles it.
  SceneObject* Find(SceneObject* from) const {
    for (Transform* place = from ? from->transform : nullptr; place; place = place->Parent()) {
      for (Component* component : place->object->Components()) {
        if (component->IsOn() && !component->IsDestroyed() && IsHandledBy(component)) return place->object;
      }
    }
    return nullptr;
  }

  void Send(SceneObject* target, const Pointer& pointer) const {
    if (target && !target->IsDestroyed()) Call(target, pointer, false);
  }
  // To an object that has heard the beginning, whatever has become of it.
  void SendEnd(const Link<SceneObject>& target, const Pointer& pointer) const {
    if (target.Reach()) Call(target.Reach(), pointer, true);
  }

 private:
  void Call(SceneObject* target, const Pointer& pointer, bool isEnd) const {
    // Goes over a copy, because a handler may add or remove components while it runs.
    for (Component* component : std::vector<Component*>(target->Components())) {
      const auto call = [&] {
        if (auto* events = As<PointerEvents>(component)) {
          isEnd ? (events->*list).CallDestroyedToo(pointer) : (events->*list)(pointer);
        } else if (auto* handler = As<Handler>(component)) {
          (handler->*function)(pointer);
        }
      };
      // An end skips the test for being on, so a component that was switched off after the
      // beginning can still finish what it started.
      if (isEnd) {
        Callout::EndTo(component, call);
      } else if (component->IsOn()) {
        Callout::To(component, call);
      }
    }
  }
};

constexpr Kind<HandlesPointerDown> pointerDown{&HandlesPointerDown::WhenPressed, &PointerEvents::down};
constexpr Kind<HandlesPointerUp> pointerUp{&HandlesPointerUp::WhenReleased, &PointerEvents::up};
constexpr Kind<HandlesClick> pointerClick{&HandlesClick::WhenClicked, &PointerEvents::click};
constexpr Kind<HandlesPointerEnter> pointerEnter{&HandlesPointerEnter::WhenEntered, &PointerEvents::enter};
constexpr Kind<HandlesPointerExit> pointerExit{&HandlesPointerExit::WhenLeft, &PointerEvents::exit};
constexpr Kind<HandlesBeginDrag> beginDrag{&HandlesBeginDrag::WhenDragBegins, &PointerEvents::beginDrag};
constexpr Kind<HandlesDrag> drag{&HandlesDrag::WhenDragged, &PointerEvents::drag};
constexpr Kind<HandlesEndDrag> endDrag{&HandlesEndDrag::WhenDragEnds, &PointerEvents::endDrag};
constexpr Kind<HandlesDrop> drop{&HandlesDrop::WhenDroppedOn, &PointerEvents::drop};

bool PassesFilters(const Transform* place, const Vector2& screen) {
  for (; place; place = place->Parent()) {
    for (PointerFilter* filter : place->object->GetAll<PointerFilter>()) {
      // One refusal at the place or above is enough. True is the starting value, so the graphic
      // still counts if the callout ends without an answer.
      bool catches = true;
      Callout::To(As<Component>(filter), [&] { catches = filter->CatchesPointer(screen); });
      if (!catches) return false;
    }
  }
  return true;
}

// Calls the function with all objects that catch a pointer there, the topmost first, until it returns true.
template <class Function>
void ForEachHit(const Vector2& screen, Function function) {
  // Hits are gathered before any filter or function runs, since those may ask for the visible list
  // again and so overwrite it. That list goes from back to front, hence the reverse loop below.
  std::vector<Graphic*> hits;
  for (const VisibleGraphic& visible : Client::Current().Of<Canvases>().Visible()) {
    Graphic* graphic = visible.graphic;
    if (graphic && graphic->catchesPointer && visible.isBlocking && visible.clip.Contains(screen) &&
        graphic->Reaches(screen)) {
      hits.push_back(graphic);
    }
  }
  for (auto hit = hits.rbegin(); hit != hits.rend(); ++hit) {
    if (PassesFilters((*hit)->transform, screen) && function((*hit)->object)) return;
  }
}

// The nearest object that wants to be dragged.
SceneObject* FindDraggable(SceneObject* from) {
  // The three searches may end at different objects. If a list handles the drag and an entry in it
  // handles the beginning, the entry wins because it stands deeper.
  SceneObject* nearest = nullptr;
  for (SceneObject* found : {beginDrag.Find(from), drag.Find(from), endDrag.Find(from)}) {
    if (found && (!nearest || found->transform->IsBelow(nearest->transform))) nearest = found;
  }
  return nearest;
}

// Where something is dropped. The dragged object is no target for itself, and a mere picture above the
// target, such as the one that follows the finger, is in nobody's way.
SceneObject* FindDropTarget(const Pointer& pointer) {
  SceneObject* dragged = pointer.dragged.Reach();
  // What also stands above the dragged object, like the list that holds everything, hides nothing.
  auto isInTheWay = [&](SceneObject* handler) {
    return handler && !(dragged && dragged->transform->IsBelow(handler->transform));
  };
  SceneObject* target = nullptr;
  // False goes on to what lies behind. The search ends at the first drop target, or at an object
  // that handles presses, clicks or drags; in the latter case the target stays null and nobody
  // gets the drop.
  ForEachHit(pointer.position, [&](SceneObject* hit) {
    if (dragged && hit->transform->IsBelow(dragged->transform)) return false;
    target = drop.Find(hit);
    return target || isInTheWay(pointerClick.Find(hit)) || isInTheWay(pointerDown.Find(hit)) ||
           isInTheWay(FindDraggable(hit));
  });
  return target;
}

// What the main camera sees there, if it has a collider.
SceneObject* FindInWorld(const Vector2& screen) {
  const Camera* camera = Camera::Main();
  if (!camera) return nullptr;
  const auto hit = Physics::CastRay(camera->ScreenToRay(screen), Physics::endless, Layers::Usual());
  return hit ? hit->collider->object : nullptr;
}

}  // namespace

SceneObject* Pointers::Hit(const Vector2& screen) {
  SceneObject* topmost = nullptr;
  // The assignment yields the object, which counts as true, so the search ends at the first hit.
  ForEachHit(screen, [&](SceneObject* hit) { return topmost = hit; });
  return topmost;
}

Pointers::Contact Pointers::ContactWith(const Transform* place) const {
  // A click handler deeper down takes the hit for itself: over a close button inside a clickable
  // row there is contact with the button, but none with the row.
  auto belongs = [&](SceneObject* hit) {
    if (!hit || !hit->transform->IsBelow(place)) return false;
    const SceneObject* click = pointerClick.Find(hit);
    return !click || place->IsBelow(click->transform);
  };
  Contact contact = Contact::None;
  for (const State& state : states_) {
    const Pointer& pointer = state.pointer;
    if (!belongs(pointer.hit) || pointer.dragging) continue;
    if (!pointer.pressed) {
      contact = Contact::Hover;
    } else if (belongs(state.pressed)) {
      // One press outweighs any hover, so it ends the search. A pointer that was pressed elsewhere
      // gives no contact here, not even a hover.
      return Contact::Press;
    }
  }
  return contact;
}

bool Pointers::HoldsButton() const {
  return std::ranges::any_of(states_,
                             [](const State& state) { return state.pointer.pressed && state.click; });
}

Pointers::State& Pointers::Find(int32_t finger) {
  for (State& state : states_) {
    if (state.pointer.finger == finger) return state;
  }
  states_.push_back({});
  states_.back().pointer.finger = finger;
  return states_.back();
}

void Pointers::Update() {
  Input& input = Client::Current().Of<Input>();
  if (input.hasMouse_ && input.cursorMode == CursorMode::Locked) {
    State& mouse = Find(Touch::mouse);
    // Clearing the hit first means that the release finds no click handler, so a held press ends
    // without a click.
    Hover(mouse, nullptr);
    Release(mouse);
  } else if (input.hasMouse_) {
    State& mouse = Find(Touch::mouse);
    Move(mouse, input.mouse_);
    uint8_t key = input.StateOfKey(Key::Primary);
    // Press goes first, so that a press and release within one frame still make a click.
    if (key & Input::Pressed) Press(mouse);
    if (key & Input::Released) Release(mouse);
    if (input.Wheel() != Vector2()) Turn(mouse, input.Wheel());
  }
  for (const Touch& touch : std::vector<Touch>(input.Touches())) {
    if (touch.finger == Touch::mouse) continue;
    State& finger = Find(touch.finger);
    // Without this the first delta would be the whole way from the state's old position to the
    // touch.
    if (touch.phase == TouchPhase::Began) finger.pointer.position = touch.position;
    Move(finger, touch.position);
    if (touch.phase == TouchPhase::Began) Press(finger);
    if (touch.phase != TouchPhase::Ended) continue;
    // Release needs the hit to find the click, so the hover ends after it. The state goes last, as
    // both work on it.
    Release(finger);
    Hover(finger, nullptr);
    std::erase_if(states_, [&](const State& state) { return state.pointer.finger == touch.finger; });
  }
}

void Pointers::Move(State& state, const Vector2& position) {
  Pointer& pointer = state.pointer;
  pointer.delta = position - pointer.position;
  pointer.position = position;
  Hover(state, Hit(position));

  if (!pointer.pressed) return;
  // Comes before the test for a drag, because it may begin a new press, and the distance is then
  // measured from the new place.
  PressHeld(state);
  if (!pointer.dragging && state.toDrag && pointer.pressPosition.DistanceTo(position) >= dragDistance) {
    pointer.dragging = true;
    // Set before the event, so that its handler can read what is dragged. A drag event may follow
    // in the same frame.
    pointer.dragged = state.toDrag;
    beginDrag.Send(state.toDrag, pointer);
  }
  if (pointer.dragging && pointer.delta != Vector2()) drag.Send(pointer.dragged, pointer);
}

void Pointers::Hover(State& state, SceneObject* hit) {
  state.pointer.hit = hit;
  // Enter and exit are looked up apart, as different objects may handle them. Moving between two
  // children of the same handler finds it again and sends nothing.
  SceneObject* entered = pointerEnter.Find(hit);
  SceneObject* toExit = pointerExit.Find(hit);
  if (state.toExit != toExit) {
    pointerExit.SendEnd(std::exchange(state.toExit, Link<SceneObject>(toExit)), state.pointer);
  }
  if (state.entered != entered) {
    state.entered = entered;
    pointerEnter.Send(entered, state.pointer);
  }
}

void Pointers::Press(State& state) {
  Pointer& pointer = state.pointer;
  pointer.pressed = true;
  pointer.pressPosition = pointer.position;
  // All who take a part in the press are found before anybody hears of it and changes the scene.
  SceneObject* hit = pointer.hit;
  // The 3D world is asked only if no graphic was hit; a graphic without a handler still shields
  // it. Click and drag start from the hit alone, so objects in the world get neither.
  SceneObject* down = pointerDown.Find(hit ? hit : FindInWorld(pointer.position));
  state.pressed = hit;
  state.up = pointerUp.Find(down ? down : hit);
  state.click = pointerClick.Find(hit);
  state.toDrag = FindDraggable(hit);
  state.isTaken = true;
  // Comes before the event, so that a handler which selects its object keeps the focus.
  Client::Current().Of<Focus>().Leave(hit);
  pointerDown.Send(down, pointer);
}

// Whoever puts his thumb down while a page still opens must not have to lift it again.
void Pointers::PressHeld(State& state) {
  Pointer& pointer = state.pointer;
  const auto isThere = [](const Link<SceneObject>& taker) { return taker && taker->IsActive(); };
  // Once nobody active is left to take the release, click or drag, this stays false until the next
  // Press. From then on the press can pass to an object under the pointer that has
  // TakesHeldPointer.
  state.isTaken = state.isTaken && (isThere(state.up) || isThere(state.click) || isThere(state.toDrag));
  SceneObject* down = state.isTaken ? nullptr : pointerDown.Find(pointer.hit);
  if (!down || !down->Get<TakesHeldPointer>()) return;
  // The old press is closed before the new one begins: its takers hear the release and the end of
  // the drag, but there is no click and no drop.
  pointerUp.SendEnd(state.up, pointer);
  if (std::exchange(pointer.dragging, false)) endDrag.SendEnd(pointer.dragged, pointer);
  pointer.dragged = nullptr;
  Press(state);
}

void Pointers::Release(State& state) {
  Pointer& pointer = state.pointer;
  if (!pointer.pressed) return;
  pointer.pressed = false;
  // Both are found before any handler runs and may change what lies under the pointer.
  SceneObject* click = pointerClick.Find(pointer.hit);
  SceneObject* up = pointerUp.Find(pointer.hit);
  // Input that was broken off makes no click and no drop. The release and the end of the drag are
  // still sent, so that handlers don't stay in a held state.
  const bool isMeant = !Client::Current().Of<Input>().isBrokenOff_;
  // The click handler must be the one found at the press; the hit itself may be another child of
  // it.
  if (isMeant && !pointer.dragging && click && state.click == click && ClickFilter::PassAt(click->transform))
    pointerClick.Send(click, pointer);
  pointerUp.SendEnd(state.up, pointer);
  // The object under the pointer hears the release too, unless it has just heard it as the taker
  // of the press.
  if (up && state.up != up) pointerUp.Send(up, pointer);
  if (pointer.dragging) {
    if (isMeant) drop.Send(FindDropTarget(pointer), pointer);
    endDrag.SendEnd(pointer.dragged, pointer);
  }
  // Cleared after the events, so that their handlers can still see the drag in the pointer.
  pointer.dragging = false;
  pointer.dragged = nullptr;
}

void Pointers::Turn(State& state, const Vector2& steps) {
  SceneObject* hit = state.pointer.hit;
  for (Transform* place = hit ? hit->transform : nullptr; place; place = place->Parent()) {
    for (HandlesWheel* handler : place->object->GetAll<HandlesWheel>()) {
      // A handler that is off lets the turn go further up. The first one that is on gets it alone,
      // even if its object has others.
      if (!As<Component>(handler)->IsOn()) continue;
      return Callout::To(As<Component>(handler), [&] { handler->WhenWheelTurns(state.pointer, steps); });
    }
  }
}

}  // namespace engine
