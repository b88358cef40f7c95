/*
 * Finds which objects may touch, for the solver and for triggers, and answers questions about
 * boxes and rays. Objects of the same kind and layers share a group with its own tree, and groups
 * know which others matter to them, so that a search skips all the rest. A leaf has two boxes: a
 * narrow one that decides on solid pairs and a wide one that stands in the tree, so that small
 * moves leave the tree alone. Leaves that outgrow a box are listed, and FindSolidPairs and
 * FindContacts look for new partners of those listed only.
 */
#include "engine/physics/bullet/BroadPhase.h"

#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <LinearMath/btAabbUtil2.h>

#include <algorithm>
#include <limits>

#include "engine/physics/Contacts.h"
#include "engine/physics/bullet/BodyProxy.h"
#include "engine/physics/bullet/ColliderProxy.h"

namespace engine::detail {

// All that is of one kind and on the same layers, and so meets the same others.
struct BroadPhase::Group {
  // The order counts: from Solid on they can push, from DynamicBody on they are bodies.
  enum Kind : uint8_t { Trigger, PartOfBody, Solid, DynamicBody, KinematicBody };

  Kind kind;
  bool isCarried;  // by an object with a body
  int layers;
  int metLayers;
  btDbvt tree = {};
  std::vector<Group*> solids = {};    // that it pushes or is pushed by
  std::vector<Group*> triggers = {};  // whose members notice it or are noticed by it

  bool IsBody() const { return kind >= DynamicBody; }

  bool Pushes(const Group& other) const {
    // GroupFor asks only one of two groups and enters the answer in both, so two layers have to
    // agree on whether they meet.
    if (!(metLayers & other.layers)) return false;
    // A body meets the parts of others through their body.
    return (kind == DynamicBody && other.kind >= Solid) || (other.kind == DynamicBody && kind >= Solid);
  }
  bool Notices(const Group& other) const {
    // One must be a trigger, and one must belong to an object with a body: two triggers in the
    // bare scene don't notice each other.
    return (metLayers & other.layers) && !IsBody() && !other.IsBody() &&
           (kind == Trigger || other.kind == Trigger) && (isCarried || other.isCarried);
  }
};

namespace {

constexpr float boxMargin = 0.05f;
constexpr float stepsAhead = 6;    // for which the box of what moves lasts
constexpr float solidRoom = 1.5f;  // that it has more if it is no trigger, since it has few to meet

btDbvtVolume BoxOf(const btVector3& low, const btVector3& high) { return btDbvtVolume::FromMM(low, high); }

// Meets nothing.
btDbvtVolume NoBox() {
  constexpr float far = std::numeric_limits<float>::max();
  return BoxOf({far, far, far}, {-far, -far, -far});
}

btDbvtVolume WithMargin(btDbvtVolume box) {
  box.Expand(btVector3(boxMargin, boxMargin, boxMargin));
  return box;
}

BroadPhase::Leaf& LeafOf(btBroadphaseProxy* proxy) { return static_cast<BroadPhase::Leaf&>(*proxy); }

struct RayPolicy : btDbvt::ICollide {
  explicit RayPolicy(btBroadphaseRayCallback& callback) : callback(callback) {}
  void Process(const btDbvtNode* node) override {
    callback.process(static_cast<BroadPhase::Leaf*>(node->data));
  }
  btBroadphaseRayCallback& callback;
};

}  // namespace

BroadPhase::BroadPhase(Pairs& solidPairs) : solidPairs_(solidPairs) {}
BroadPhase::~BroadPhase() = default;

BroadPhase::Group* BroadPhase::GroupFor(const btCollisionObject* object, int layers, int metLayers) {
  Proxy* proxy = Proxy::Of(object);
  const BodyProxy* body = proxy->AsBody();
  const ColliderProxy* collider = proxy->AsCollider();
  const Group::Kind kind = body ? body->IsKinematic() ? Group::KinematicBody : Group::DynamicBody
                           : collider->isTrigger ? Group::Trigger
                           : collider->body      ? Group::PartOfBody
                                                 : Group::Solid;
  const bool isCarried = body || collider->carrier;
  for (const auto& group : groups_) {
    if (group->kind == kind && group->isCarried == isCarried && group->layers == layers &&
        group->metLayers == metLayers)
      return group.get();
  }
  Group* added = groups_.emplace_back(new Group{kind, isCarried, layers, metLayers}).get();
  // The new group is among these itself, since its members may meet each other.
  for (const auto& group : groups_) {
    const auto join = [&](std::vector<Group*> Group::*list) {
      (added->*list).push_back(group.get());
      // For the group itself both lists are the same one, which it must enter just once.
      if (group.get() != added) (group.get()->*list).push_back(added);
    };
    if (added->Pushes(*group)) join(&Group::solids);
    if (added->Notices(*group)) join(&Group::triggers);
  }
  return added;
}

btBroadphaseProxy* BroadPhase::createProxy(const btVector3& low, const btVector3& high, int, void* object,
                                           int layers, int metLayers, btDispatcher*) {
  auto* leaf = new Leaf();
  leaf->m_clientObject = object;
  leaf->m_collisionFilterGroup = layers;
  leaf->m_collisionFilterMask = metLayers;
  leaf->m_uniqueId = ++lastId_;
  const auto* client = static_cast<const btCollisionObject*>(object);
  leaf->collider = Proxy::Of(client)->AsCollider();
  if (leaf->collider) leaf->number = leaf->collider->collider->Number();
  if (client->getCollisionShape()->getShapeType() == SPHERE_SHAPE_PROXYTYPE)
    leaf->radius = static_cast<const btSphereShape*>(client->getCollisionShape())->getRadius();
  NotePlace(*leaf, low, high);
  leaf->group = GroupFor(client, layers, metLayers);
  leaf->solidBox = WithMargin(BoxOf(low, high));
  leaf->wideBox = leaf->solidBox;
  // As its paired box meets nothing, the search takes it for a pair with nobody yet.
  leaf->pairedBox = NoBox();
  leaf->node = leaf->group->tree.insert(leaf->wideBox, leaf);
  if (leaf->group->kind == Group::Solid) wallsVersion_++;
  NoteMovedSolid(*leaf);
  NoteMovedTrigger(*leaf);
  return leaf;
}

void BroadPhase::destroyProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) {
  Leaf& leaf = LeafOf(proxy);
  solidPairs_.removeOverlappingPairsContainingProxy(proxy, dispatcher);
  leaf.group->tree.remove(leaf.node);
  if (leaf.group->kind == Group::Solid) wallsVersion_++;
  // A missing node marks the leaf as gone. It may still stand in the lists of moved leaves, whose
  // loops skip it by this.
  leaf.node = nullptr;
  leaf.collider = nullptr;
  leaf.isMovedTrigger = true;  // so that its pairs are looked at
  // Trigger pairs still point to the leaf, so it lives on until FindContacts has dropped them.
  left_.emplace_back(&leaf);
}

void BroadPhase::setAabb(btBroadphaseProxy* proxy, const btVector3& low, const btVector3& high,
                         btDispatcher*) {
  Leaf& leaf = LeafOf(proxy);
  // Read before NotePlace overwrites the old corner.
  const btVector3 way = low - leaf.m_aabbMin;
  NotePlace(leaf, low, high);
  btDbvtVolume box = BoxOf(low, high);
  if (leaf.group->kind >= Group::Solid) {
    if (!leaf.solidBox.Contain(box)) {
      leaf.solidBox = WithMargin(box);
      NoteMovedSolid(leaf);
    }
    // The wide box must hold the whole narrow one, not just the object: WallsNear searches with
    // the wide box, and a wall that only the narrow one reached would be missed.
    box = leaf.solidBox;
  }
  if (leaf.wideBox.Contain(box)) return;
  const float room = leaf.group->kind == Group::Trigger ? boxMargin : solidRoom;
  box.Expand(btVector3(room, room, room));
  // Something that moves 0.1 metres gets 0.6 metres more in that direction. What goes half its
  // diagonal or more at once was probably put there, and gets no room ahead.
  if (way.length2() < (high - low).length2() / 4) box.SignedExpand(way * stepsAhead);
  leaf.wideBox = box;
  leaf.group->tree.update(leaf.node, box);
  // The walls were gathered for the old wide box.
  leaf.wallsVersion = 0;
  // A wall that has a new box makes the lists of all others out of date.
  if (leaf.group->kind == Group::Solid) wallsVersion_++;
  NoteMovedTrigger(leaf);
}

void BroadPhase::NotePlace(Leaf& leaf, const btVector3& low, const btVector3& high) {
  leaf.m_aabbMin = low;
  leaf.m_aabbMax = high;
  leaf.middle = static_cast<const btCollisionObject*>(leaf.m_clientObject)->getWorldTransform().getOrigin();
  leaf.movedIn = step_;
}

void BroadPhase::NoteMovedSolid(Leaf& leaf) {
  // The flag keeps a leaf from being listed twice. One whose group has no partners can be left
  // out: if a fitting group comes later, its new member is listed and finds this one.
  if (!leaf.group->solids.empty() && !std::exchange(leaf.isMovedSolid, true)) movedSolids_.push_back(&leaf);
}

void BroadPhase::NoteMovedTrigger(Leaf& leaf) {
  if (leaf.group->triggers.empty()) {
    leaf.pairedBox = leaf.wideBox;  // with nobody
  } else if (!std::exchange(leaf.isMovedTrigger, true)) {
    movedTriggers_.push_back(&leaf);
  }
}

template <class Function>
void BroadPhase::ForEachNear(const btDbvt& tree, const btDbvtVolume& box, const Function& function) {
  if (!tree.m_root) return;
  // The stack is shared to save allocations, so the function must not start another search, which
  // would empty it.
  stack_.clear();
  const btDbvtNode* node = tree.m_root;
  while (true) {
    if (Intersect(node->volume, box)) {
      if (node->isinternal()) {
        // One child waits on the stack while the search goes down the other.
        stack_.push_back(node->childs[1]);
        node = node->childs[0];
        continue;
      }
      function(static_cast<Leaf*>(node->data));
    }
    if (stack_.empty()) return;
    node = stack_.back();
    stack_.pop_back();
  }
}

const std::vector<BroadPhase::Leaf*>& BroadPhase::WallsNear(Leaf& leaf) {
  // Compares the version of the leaf's list with the present one and marks it as up to date in one
  // go. As a wall that goes raises the version too, a list with a wall that is gone isn't used.
  if (std::exchange(leaf.wallsVersion, wallsVersion_) == wallsVersion_) return leaf.walls;
  leaf.walls.clear();
  for (const Group* group : leaf.group->solids) {
    if (group->kind == Group::Solid)
      ForEachNear(group->tree, leaf.wideBox, [&](Leaf* wall) { leaf.walls.push_back(wall); });
  }
  return leaf.walls;
}

void BroadPhase::FindSolidPairs(btDispatcher* dispatcher) {
  for (Leaf* leaf : movedSolids_) {
    if (!leaf->node) continue;
    const std::vector<btBroadphaseProxy*>& neighbours =
        Proxy::Of(static_cast<btBroadphaseProxy*>(leaf))->neighbours;
    // Goes backwards, since removing a pair can shorten this very list.
    for (size_t i = neighbours.size(); i-- > 0;) {
      // These boxes are narrow: those of a pair may be woken by each other.
      if (!Intersect(LeafOf(neighbours[i]).solidBox, leaf->solidBox))
        solidPairs_.removeOverlappingPair(leaf, neighbours[i], dispatcher);
    }
    const auto pair = [&](Leaf* other) {
      if (other != leaf && Intersect(other->solidBox, leaf->solidBox))
        solidPairs_.addOverlappingPair(leaf, other);
    };
    for (const Group* group : leaf->group->solids) {
      if (group->kind != Group::Solid) ForEachNear(group->tree, leaf->solidBox, pair);
    }
    // The list holds all walls near the wide box, so pair still checks the narrow ones.
    for (Leaf* wall : WallsNear(*leaf)) pair(wall);
  }
  for (Leaf* leaf : movedSolids_) leaf->isMovedSolid = false;
  movedSolids_.clear();
}

bool BroadPhase::TriggerPair::Touches() const {
  // Two balls need only their distance: with radii of 0.5 and 0.3 and middles 0.7 apart, 0.49 is
  // at most 0.64, so they touch. Others compare their exact boxes first, which spares most of them
  // the costly test of shapes.
  if (a->radius >= 0 && b->radius >= 0) {
    const float reach = a->radius + b->radius;
    return a->middle.distance2(b->middle) <= reach * reach;
  }
  return TestAabbAgainstAabb2(a->m_aabbMin, a->m_aabbMax, b->m_aabbMin, b->m_aabbMax) &&
         a->collider->Overlaps(b->collider->shape.get(), b->collider->object.getWorldTransform());
}

void BroadPhase::Answer(TriggerPair& pair, Contacts& contacts) const {
  if (!pair.IsOpen(step_)) return;
  // Only a change is told: a pair that goes on touching isn't joined again.
  const bool touched = pair.answer == pair.Touching, touches = pair.Touches();
  pair.answer = touches ? pair.Touching : pair.Apart;
  if (touches && !touched) contacts.JoinTrigger(pair.a->collider->collider, pair.b->collider->collider);
  if (!touches && touched) contacts.PartTrigger(pair.key);
}

void BroadPhase::FindContacts(Contacts& contacts) {
  if (movedTriggers_.empty() && left_.empty()) {
    // Nobody has left its wide box, so no pair can have come or gone.
    for (TriggerPair& pair : triggerPairs_) Answer(pair, contacts);
  } else {
    // The search needs the paired boxes as they were and the merge needs the flags, so both are
    // renewed only after the two.
    FindNewTriggerPairs();
    MergeTriggerPairs(contacts);
    for (Leaf* leaf : movedTriggers_) {
      leaf->isMovedTrigger = false;
      leaf->pairedBox = leaf->wideBox;
    }
    movedTriggers_.clear();
    // One that is still listed in movedSolids_ stays until FindSolidPairs has cleared its flag,
    // else that list would point to nothing.
    std::erase_if(left_, [](const auto& leaf) { return !leaf->isMovedSolid; });
  }
  step_++;
}

void BroadPhase::FindNewTriggerPairs() {
  found_.clear();
  for (Leaf* leaf : movedTriggers_) {
    if (!leaf->node) continue;
    for (const Group* group : leaf->group->triggers) {
      ForEachNear(group->tree, leaf->wideBox, [&](Leaf* other) {
        // Of two that have moved, one finds the other.
        if (other->isMovedTrigger && other->m_uniqueId <= leaf->m_uniqueId) return;
        // Works because paired boxes are the wide boxes of the last search: where they met, the
        // pair was found then.
        if (Intersect(other->pairedBox, leaf->pairedBox)) return;  // they are a pair already
        if (other->collider->carrier == leaf->collider->carrier) return;
        const auto [first, second] = std::minmax(leaf->number, other->number);
        const bool isFirst = first == leaf->number;
        // The smaller number takes the upper half of the key and a is its leaf: 7 and 3 give 3 in
        // the upper half and 7 in the lower, whichever of them found the other.
        found_.push_back({uint64_t{first} << 32 | second, isFirst ? leaf : other, isFirst ? other : leaf});
      });
    }
  }
  std::ranges::sort(found_, {}, &TriggerPair::key);
}

// Each pair is looked at only once, and stays where it is: crowds have tens of thousands.
void BroadPhase::MergeTriggerPairs(Contacts& contacts) {
  // Only a leaf that has moved or gone can end a pair. The nodes are checked first, since one that
  // is gone has no place any more.
  const auto isNear = [](const TriggerPair& pair) {
    if (!pair.a->isMovedTrigger && !pair.b->isMovedTrigger) return true;
    return pair.a->node && pair.b->node && Intersect(pair.a->wideBox, pair.b->wideBox);
  };
  auto end = triggerPairs_.begin();
  for (TriggerPair& pair : triggerPairs_) {
    if (isNear(pair)) {
      Answer(pair, contacts);
      // Kept pairs close up to the front in their old order, so the list stays sorted by key.
      if (&*end != &pair) *end = pair;
      ++end;
    } else if (pair.answer == pair.Touching) {
      // A pair that is dropped while touching must still be parted. The key is enough for it, as
      // the collider may be gone.
      contacts.PartTrigger(pair.key);
    }
  }
  triggerPairs_.erase(end, triggerPairs_.end());
  if (found_.empty()) return;
  for (TriggerPair& pair : found_) Answer(pair, contacts);
  const auto middle = triggerPairs_.insert(triggerPairs_.end(), found_.begin(), found_.end());
  // Both halves are sorted by key, so merging them is enough to keep the whole list in order.
  std::ranges::inplace_merge(triggerPairs_, middle, {}, &TriggerPair::key);
}

void BroadPhase::AskBox(const btVector3& low, const btVector3& high, int32_t layers,
                        btBroadphaseAabbCallback& callback) {
  const btDbvtVolume box = BoxOf(low, high);
  for (const auto& group : groups_) {
    // Bodies are left out because their parts stand in trees of their own and would be found
    // twice. The trees hold wide boxes, so the callback also gets leaves that are merely near.
    if (!group->IsBody() && (group->layers & layers))
      ForEachNear(group->tree, box, [&](const Leaf* leaf) { callback.process(leaf); });
  }
}

void BroadPhase::AskRay(const btVector3& from, const btVector3& to, int32_t layers,
                        btBroadphaseRayCallback& callback, const btVector3& low, const btVector3& high) {
  RayPolicy policy(callback);
  for (const auto& group : groups_) {
    if (group->IsBody() || !(group->layers & layers)) continue;
    group->tree.rayTestInternal(group->tree.m_root, from, to, callback.m_rayDirectionInverse,
                                callback.m_signs, callback.m_lambda_max, low, high, rayStack_, policy);
  }
}

void BroadPhase::getAabb(btBroadphaseProxy* proxy, btVector3& low, btVector3& high) const {
  low = proxy->m_aabbMin;
  high = proxy->m_aabbMax;
}

void BroadPhase::getBroadphaseAabb(btVector3& low, btVector3& high) const {
  // Starts as a point at the origin, so the result takes in the origin even if all objects are far
  // from it, and is that point if there are none.
  btDbvtVolume all = btDbvtVolume::FromCR({0, 0, 0}, 0);
  for (const auto& group : groups_) {
    if (group->tree.m_root) Merge(all, group->tree.m_root->volume, all);
  }
  low = all.Mins();
  high = all.Maxs();
}

}  // namespace engine::detail
