#include "engine/physics/Contacts.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"

namespace engine {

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

  std::vector<Pair> ended, now;
  auto before = pairs_.begin();
  for (const Touch& touch : touches_) {
    const uint64_t key = KeyOf(touch);
    while (before != pairs_.end() && before->key < key) ended.push_back(std::move(*before++));
    const bool isOld = before != pairs_.end() && before->key == key && before->isTrigger == touch.isTrigger;
    now.push_back(isOld ? std::move(*before++) : Pair{key, touch.a, touch.b, touch.isTrigger});
  }
  std::move(before, pairs_.end(), std::back_inserter(ended));
  pairs_ = std::move(now);
  const std::vector<Touch> touches = std::exchange(touches_, {});

  // Whoever hears it may destroy, move and switch off anything.
  for (const Pair& pair : ended) {
    if (pair.toldA) TellEnd(pair.a, pair.b, pair.isTrigger);
    if (pair.toldB) TellEnd(pair.b, pair.a, pair.isTrigger);
  }
  for (size_t i = 0; i < touches.size(); i++) {
    const Touch& touch = touches[i];
    Pair& pair = pairs_[i];
    if (!pair.toldA) pair.toldA = TellBeginning(touch.a, touch.b, touch);
    if (!pair.toldB) pair.toldB = TellBeginning(touch.b, touch.a, touch);
  }
}

namespace {

// Calls the components on a collider's object and on that of its body, as long as it makes sense.
template <class Condition, class Function>
void ForEachListener(const Collider* collider, Condition makesSense, Function function) {
  SceneObject* const carrier = collider->Carrier();
  for (SceneObject* object : {collider->object, carrier == collider->object ? nullptr : carrier}) {
    if (!object) continue;
    for (Component* component : std::vector(object->Components())) {
      if (!makesSense() || !object->IsActive()) break;
      if (component->IsDestroyed()) continue;
      Log::Guard(component, [&] { function(component); });
    }
  }
}

}  // namespace

bool Contacts::TellBeginning(Collider* own, Collider* other, const Touch& touch) {
  const auto isOn = [](const Collider* collider) { return collider->IsOn() && !collider->IsDestroyed(); };
  const auto makesSense = [&] { return isOn(own) && isOn(other); };
  if (!makesSense()) return false;
  const Vector3 normal = own == touch.a ? touch.normal : -touch.normal;
  const Collision collision{other, other->CarrierVelocity(), touch.point, normal};
  ForEachListener(own, makesSense, [&](Component* component) {
    touch.isTrigger ? component->WhenTriggerEntered(other) : component->WhenCollisionBegan(collision);
  });
  return true;
}

void Contacts::TellEnd(Collider* own, Collider* other, bool isTrigger) {
  if (!own || !other) return;  // what is destroyed doesn't leave
  const auto makesSense = [&] { return !own->IsDestroyed() && !other->IsDestroyed(); };
  ForEachListener(own, makesSense, [&](Component* component) {
    isTrigger ? component->WhenTriggerLeft(other) : component->WhenCollisionEnded(other);
  });
}

}  // namespace engine
