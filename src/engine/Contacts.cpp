/*
 * Turns collected touches into calls about beginnings and ends. Add stores them with the
 * lower-numbered collider first; Deliver sorts them, compares them with the pairs of the delivery
 * before and has Tell report what is new or gone. pairs_ lasts from one delivery to the next,
 * while touches_ is emptied in each.
 */
#include "engine/Contacts.h"

#include <algorithm>

#include "engine/Client.h"
#include "engine/Collider.h"

namespace engine {

// The lower number fills the high half, so pairs sort by a, then by b: 3 and 7 give 3 * 2^32 + 7.
uint64_t Contacts::KeyOf(const Touch& touch) { return uint64_t{touch.a->number_} << 32 | touch.b->number_; }

void Contacts::Add(const Touch& touch) {
  Touch& added = touches_.emplace_back(touch);
  if (added.a->number_ < added.b->number_) return;
  std::swap(added.a, added.b);
  added.normal = -added.normal;
}

void Contacts::Deliver() {
  // The first of several points of a pair counts.
  std::stable_sort(touches_.begin(), touches_.end(),
                   [](const Touch& a, const Touch& b) { return KeyOf(a) < KeyOf(b); });
  const auto isSame = [](const Touch& a, const Touch& b) { return a.a == b.a && a.b == b.b; };
  touches_.erase(std::unique(touches_.begin(), touches_.end(), isSame), touches_.end());

  std::vector<Touch> begun;
  std::vector<Pair> ended, now;
  auto before = pairs_.begin();
  // Both lists are sorted by key, so one pass finds the differences: with pairs 1 and 2 before and
  // 2 and 3 now, 1 ends and 3 begins.
  for (const Touch& touch : touches_) {
    const uint64_t key = KeyOf(touch);
    while (before != pairs_.end() && before->key < key) ended.push_back(std::move(*before++));
    // A pair that changed between trigger and collision ends and begins anew.
    const bool isOld = before != pairs_.end() && before->key == key && before->isTrigger == touch.isTrigger;
    if (!isOld) begun.push_back(touch);
    now.push_back(isOld ? std::move(*before++) : Pair{key, touch.a, touch.b, touch.isTrigger});
  }
  std::move(before, pairs_.end(), std::back_inserter(ended));
  pairs_ = std::move(now);
  touches_.clear();

  // Whoever hears it may destroy, move and switch off anything.
  for (const Pair& pair : ended) {
    if (pair.a && pair.b) Tell({pair.a, pair.b, pair.isTrigger, {}, {}}, Ends);
  }
  for (const Touch& touch : begun) Tell(touch, Begins);
}

void Contacts::Tell(const Touch& touch, Kind kind) {
  const auto tell = [&](const Collider* own, Collider* other, const Vector3& normal) {
    // Both may have been changed by those who heard it before.
    const auto isOver = [&] {
      return own->IsDestroyed() || other->IsDestroyed() ||
             (kind == Begins && !(own->IsOn() && other->IsOn()));
    };
    if (isOver()) return;
    const Collision collision{other, other->CarrierVelocity(), touch.point, normal};
    SceneObject* const carrier = own->Carrier();
    // The carrier hears it too, but not twice when it is the collider's own object.
    for (SceneObject* object : {own->object, carrier == own->object ? nullptr : carrier}) {
      if (!object) continue;
      // A copy, since a call may add or remove components.
      for (Component* component : std::vector(object->Components())) {
        if (isOver() || !object->IsActive()) break;
        if (component->IsDestroyed()) continue;
        try {
          if (touch.isTrigger) {
            kind == Begins ? component->WhenTriggerEntered(other) : component->WhenTriggerLeft(other);
          } else {
            kind == Begins ? component->WhenCollisionBegan(collision) : component->WhenCollisionEnded(other);
          }
        } catch (...) {
          Log::Exception(std::current_exception(), component);
        }
      }
    }
  };
  tell(touch.a, touch.b, touch.normal);
  tell(touch.b, touch.a, -touch.normal);
}

}  // namespace engine
