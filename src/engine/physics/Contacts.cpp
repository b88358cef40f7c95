/*
 * Turns the touches of one physics step into calls to components. Touches are gathered unsorted,
 * then Deliver() sorts them by key and compares them with the pairs of the step before. Ends are
 * told first, then joined triggers, then beginnings and stays of the added pairs. Joined triggers
 * live in a map of their own and last until they are parted. Each side of a pair has its own
 * flags, so one side can be told later than the other.
 */
#include "engine/physics/Contacts.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/scene/Callout.h"

namespace engine {

namespace {

// Calls the components on a collider's object and on that of its body, as long as it makes sense.
template <class Condition, class Function>
void ForEachListener(const Collider* collider, Condition makesSense, Function function) {
  SceneObject* const carrier = collider->Carrier();
  // A carrier that is the collider's own object becomes null here, or its components would be
  // called twice.
  for (SceneObject* object : {collider->object, carrier == collider->object ? nullptr : carrier}) {
    if (!object) continue;
    Callout::ToAll(object, [&](Component* component) {
      // Asked again before each component, since the one before may have switched off or destroyed
      // something.
      if (makesSense() && object->IsActive()) function(component);
    });
  }
}

bool CanTouch(const Collider* collider) { return collider && collider->IsOn() && !collider->IsDestroyed(); }

bool HearsStay(const Collider* collider) {
  const auto listens = [](const SceneObject* object) {
    return object && object->Get<HandlesCollisionStay>();
  };
  return listens(collider->object) || listens(collider->Carrier());
}

}  // namespace

uint64_t Contacts::KeyOf(const Collider* a, const Collider* b) {
  const uint64_t first = std::min(a->Number(), b->Number());
  // The smaller number fills the upper half, so numbers 7 and 3 give 3 << 32 | 7 in either order.
  return first << 32 | std::max(a->Number(), b->Number());
}

void Contacts::JoinTrigger(Collider* a, Collider* b) {
  if (a->Number() > b->Number()) std::swap(a, b);
  const uint64_t key = KeyOf(a, b);
  // A pair that was parted in this same step is still in the map and keeps its flags, so its sides
  // aren't told again.
  joined_.try_emplace(key, Pair{key, a, b, true});
  newlyJoined_.push_back(key);
}

void Contacts::PartTrigger(uint64_t key) {
  // Joined and parted within one step, it counts as parted only; its flags are still false, so
  // neither side hears of it.
  std::erase(newlyJoined_, key);
  newlyParted_.push_back(key);
}

void Contacts::Add(Touch touch) {
  if (touch.a->Number() > touch.b->Number()) {
    std::swap(touch.a, touch.b);
    // The normal has to lead from b to a after the swap too.
    touch.contact.normal = -touch.contact.normal;
  }
  touch.key = KeyOf(touch.a, touch.b);
  touch.place = static_cast<uint32_t>(touches_.size());
  touches_.push_back(touch);
}

// Walks old pairs and sorted touches side by side. Old keys 1, 2, 4 and touches 2, 2, 3 of the
// same kind: 1 ends, 2 is kept with its flags, the second 2 is skipped, 3 is new, and 4 ends after
// the loop.
std::vector<Contacts::Pair> Contacts::MatchPairs() {
  const auto isSame = [](const Pair& pair, const Touch& touch) {
    return pair.key == touch.key && pair.isTrigger == touch.isTrigger;
  };
  // The short way when nothing is different. A pair with several points has several touches, so it
  // takes the long way.
  if (std::ranges::equal(pairs_, touches_, isSame)) return {};

  std::vector<Pair> ended, now;
  now.reserve(touches_.size());
  auto before = pairs_.begin();
  for (const Touch& touch : touches_) {
    if (!now.empty() && now.back().key == touch.key) continue;
    while (before != pairs_.end() && before->key < touch.key) ended.push_back(std::move(*before++));
    // If a pair turns from solid to trigger or back, the old one isn't taken over: it ends, and a
    // new one begins.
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
  // Only the part out of order is sorted, then merged with the sorted front.
  std::sort(rest, touches_.end(), isBefore);
  sorted_.resize(touches_.size());
  std::merge(touches_.begin(), rest, rest, touches_.end(), sorted_.begin(), isBefore);
  touches_.swap(sorted_);
}

std::vector<Contacts::Pair> Contacts::TakeEnded() {
  std::vector<Pair> ended = MatchPairs();
  std::ranges::sort(newlyJoined_);
  for (const uint64_t key : newlyParted_) {
    // What was switched off and on again has parted and joined at once, and nobody hears of it.
    if (std::ranges::binary_search(newlyJoined_, key)) continue;
    const auto pair = joined_.find(key);
    ended.push_back(std::move(pair->second));
    joined_.erase(pair);
  }
  // The pairs from MatchPairs() are in order already; only parted triggers, added at the end,
  // disturb it.
  if (!newlyParted_.empty()) std::ranges::sort(ended, {}, &Pair::key);
  newlyParted_.clear();
  return ended;
}

void Contacts::Deliver() {
  SortTouches();

  // Whoever hears it may destroy, move and switch off anything.
  for (const Pair& pair : TakeEnded()) {
    if (pair.toldA) TellEnd(pair.a, pair.b, pair.isTrigger);
    if (pair.toldB) TellEnd(pair.b, pair.a, pair.isTrigger);
  }
  std::erase_if(newlyJoined_, [&](uint64_t key) {
    Pair& pair = joined_.find(key)->second;
    // A side that can't hear it yet keeps the key in the list, and is tried again in the next
    // step.
    pair.toldA = pair.toldA || TellEntered(pair.a, pair.b);
    pair.toldB = pair.toldB || TellEntered(pair.b, pair.a);
    return pair.toldA && pair.toldB;
  });
  auto next = touches_.begin();
  for (Pair& pair : pairs_) {
    // Pairs and touches have the same order of keys, so the touches of each pair lie together and
    // one pass is enough.
    const auto first = next;
    while (next != touches_.end() && next->key == pair.key) next++;
    const auto tell = [&](bool& isTold, bool& stays, Collider* own, Collider* other) {
      if (!isTold) {
        isTold = first->isTrigger ? TellEntered(own, other) : TellBeginning(own, other, {first, next});
        // Asked once, at the beginning, to spare later steps the search for listeners.
        stays = isTold && !first->isTrigger && HearsStay(own);
      } else if (stays && !first->isAsleep) {
        TellStay(own, other, {first, next});
      }
    };
    tell(pair.toldA, pair.staysA, first->a, first->b);
    tell(pair.toldB, pair.staysB, first->b, first->a);
  }
  touches_.clear();
}

// Stored normals lead from b to a, so they are turned round when b is the one that hears. There
// must be at least one touch, as the first gives the point and normal.
Collision Contacts::CollisionOf(Collider* own, Collider* other, Touches touches) {
  points_.clear();
  for (const Touch& touch : touches) {
    points_.push_back({touch.contact.point, own == touch.a ? touch.contact.normal : -touch.contact.normal});
  }
  return {other, other->CarrierVelocity(), points_[0].point, points_[0].normal, points_};
}

bool Contacts::TellEntered(Collider* own, Collider* other) {
  const auto makesSense = [&] { return CanTouch(own) && CanTouch(other); };
  if (!makesSense()) return false;
  ForEachListener(own, makesSense, [&](Component* component) { component->WhenTriggerEntered(other); });
  return true;
}

bool Contacts::TellBeginning(Collider* own, Collider* other, Touches touches) {
  const auto makesSense = [&] { return CanTouch(own) && CanTouch(other); };
  if (!makesSense()) return false;
  const Collision collision = CollisionOf(own, other, touches);
  ForEachListener(own, makesSense, [&](Component* component) { component->WhenCollisionBegan(collision); });
  return true;
}

void Contacts::TellStay(Collider* own, Collider* other, Touches touches) {
  const auto makesSense = [&] { return CanTouch(own) && CanTouch(other); };
  if (!makesSense()) return;
  const Collision collision = CollisionOf(own, other, touches);
  ForEachListener(own, makesSense, [&](Component* component) {
    if (auto* listener = As<HandlesCollisionStay>(component)) listener->WhenCollisionStays(collision);
  });
}

void Contacts::TellEnd(Collider* own, Collider* other, bool isTrigger) {
  if (!own || !other) return;  // what is destroyed doesn't leave
  // Being switched off is one way for a contact to end, so unlike at the beginning the colliders
  // needn't be on.
  const auto makesSense = [&] { return !own->IsDestroyed() && !other->IsDestroyed(); };
  ForEachListener(own, makesSense, [&](Component* component) {
    isTrigger ? component->WhenTriggerLeft(other) : component->WhenCollisionEnded(other);
  });
}

}  // namespace engine
