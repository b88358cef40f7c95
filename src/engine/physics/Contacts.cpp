#include "engine/physics/Contacts.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/scene/Callout.h"

namespace engine {

void Contacts::Add(Touch touch) {
  if (touch.a->Number() > touch.b->Number()) {
    std::swap(touch.a, touch.b);
    touch.contact.normal = -touch.contact.normal;
  }
  touch.key = uint64_t{touch.a->Number()} << 32 | touch.b->Number();
  touch.place = static_cast<uint32_t>(touches_.size());
  touches_.push_back(touch);
}

std::vector<Contacts::Pair> Contacts::MatchPairs() {
  const auto isSame = [](const Pair& pair, const Touch& touch) {
    return pair.key == touch.key && pair.isTrigger == touch.isTrigger;
  };
  if (std::ranges::equal(pairs_, touches_, isSame)) return {};

  std::vector<Pair> ended, now;
  now.reserve(touches_.size());
  auto before = pairs_.begin();
  for (const Touch& touch : touches_) {
    if (!now.empty() && now.back().key == touch.key) continue;
    while (before != pairs_.end() && before->key < touch.key) ended.push_back(std::move(*before++));
    const bool isOld = before != pairs_.end() && isSame(*before, touch);
    now.push_back(isOld ? std::move(*before++) : Pair{touch.key, touch.a, touch.b, touch.isTrigger});
  }
  std::move(before, pairs_.end(), std::back_inserter(ended));
  pairs_ = std::move(now);
  return ended;
}

// The points of a pair keep their order.
void Contacts::SortTouches() {
  const auto isBefore = [](const Touch& a, const Touch& b) {
    return a.key != b.key ? a.key < b.key : a.place < b.place;
  };
  // Triggers mostly come first, and in their order.
  const auto rest = std::ranges::is_sorted_until(touches_, isBefore);
  if (rest == touches_.end()) return;
  std::sort(rest, touches_.end(), isBefore);
  sorted_.resize(touches_.size());
  std::merge(touches_.begin(), rest, rest, touches_.end(), sorted_.begin(), isBefore);
  touches_.swap(sorted_);
}

void Contacts::Deliver() {
  SortTouches();

  // Whoever hears it may destroy, move and switch off anything.
  for (const Pair& pair : MatchPairs()) {
    if (pair.toldA) TellEnd(pair.a, pair.b, pair.isTrigger);
    if (pair.toldB) TellEnd(pair.b, pair.a, pair.isTrigger);
  }
  auto next = touches_.begin();
  for (Pair& pair : pairs_) {
    const auto first = next;
    while (next != touches_.end() && next->key == pair.key) next++;
    const auto tell = [&](bool& isTold, Collider* own, Collider* other) {
      if (!isTold) {
        isTold = TellBeginning(own, other, {first, next});
      } else if (!first->isTrigger && !first->isAsleep) {
        TellStay(own, other, {first, next});
      }
    };
    tell(pair.toldA, first->a, first->b);
    tell(pair.toldB, first->b, first->a);
  }
  touches_.clear();
}

namespace {

// Calls the components on a collider's object and on that of its body, as long as it makes sense.
template <class Condition, class Function>
void ForEachListener(const Collider* collider, Condition makesSense, Function function) {
  SceneObject* const carrier = collider->Carrier();
  for (SceneObject* object : {collider->object, carrier == collider->object ? nullptr : carrier}) {
    if (!object) continue;
    Callout::ToAll(object, [&](Component* component) {
      if (makesSense() && object->IsActive()) function(component);
    });
  }
}

bool CanTouch(const Collider* collider) { return collider->IsOn() && !collider->IsDestroyed(); }

}  // namespace

Collision Contacts::CollisionOf(Collider* own, Collider* other, Touches touches) {
  points_.clear();
  for (const Touch& touch : touches) {
    points_.push_back({touch.contact.point, own == touch.a ? touch.contact.normal : -touch.contact.normal});
  }
  return {other, other->CarrierVelocity(), points_[0].point, points_[0].normal, points_};
}

bool Contacts::TellBeginning(Collider* own, Collider* other, Touches touches) {
  const auto makesSense = [&] { return CanTouch(own) && CanTouch(other); };
  if (!makesSense()) return false;
  const Collision collision = CollisionOf(own, other, touches);
  ForEachListener(own, makesSense, [&](Component* component) {
    touches[0].isTrigger ? component->WhenTriggerEntered(other) : component->WhenCollisionBegan(collision);
  });
  return true;
}

void Contacts::TellStay(Collider* own, Collider* other, Touches touches) {
  const auto makesSense = [&] { return CanTouch(own) && CanTouch(other); };
  const auto listens = [](const SceneObject* object) {
    return object && object->Get<HandlesCollisionStay>();
  };
  if (!makesSense() || (!listens(own->object) && !listens(own->Carrier()))) return;
  const Collision collision = CollisionOf(own, other, touches);
  ForEachListener(own, makesSense, [&](Component* component) {
    if (auto* listener = As<HandlesCollisionStay>(component)) listener->WhenCollisionStays(collision);
  });
}

void Contacts::TellEnd(Collider* own, Collider* other, bool isTrigger) {
  if (!own || !other) return;  // what is destroyed doesn't leave
  const auto makesSense = [&] { return !own->IsDestroyed() && !other->IsDestroyed(); };
  ForEachListener(own, makesSense, [&](Component* component) {
    isTrigger ? component->WhenTriggerLeft(other) : component->WhenCollisionEnded(other);
  });
}

}  // namespace engine
