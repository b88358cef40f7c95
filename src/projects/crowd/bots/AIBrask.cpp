/*
 * Decides where a person of a crowd game goes and steers his controller there. Search picks a goal
 * and queues a follow action; when such an action ends, EndAction queues the next search, so the
 * two keep each other going. Follow and MoveToPoint turn a target into a stick for pController_.
 * In Follow a leader walks along the path to his goal, others head straight for it, and a member
 * whose way is blocked goes round by his leader. A watched crowd can break the circle through
 * OnChangePlayer, when it has died or is no longer weaker.
 */
#include "projects/crowd/bots/AIBrask.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/content/Layers.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/bots/AIAction.h"
#include "units/bots/IAIDispacther.h"
#include "units/bots/IActionsFactory.h"
#include "units/bots/actions/AIActionBase.h"
#include "units/navigation/INavigation.h"
#include "units/spawning/IRespawnController.h"

namespace Morvik::BOTS {

using engine::Maths;
using engine::Vector3;

namespace {

constexpr float ownWay = 3;  // a shorter stick of a member gives way to the leader's

// Squared and without height, so limits compared with it must be squared too: 9 stands for 3
// units.
float SquaredOnGround(const Vector3& v) { return v.x * v.x + v.z * v.z; }
IActionsFactory* Actions() { return OptionalServices::ByKey<IActionsFactory>(StaticType::ActionsFactory); }
int32_t TeamOf(TopDownPController* leader) { return leader ? leader->Team() : -1; }

}  // namespace

AIBrask::AIBrask(engine::SceneObject* object)
    : AI(object),
      neutralMask_(engine::Layers::Mask({"Neutral"})),
      enemiesMask_(engine::Layers::Mask({"ActionSphere"})),
      wallsMask_(engine::Layers::Mask({"House", "Obstacle", "Quay"})) {}

void AIBrask::Start() {
  AI::Start();
  auto* info = object->Get<Morvik::ColliderInfo>();
  ColliderInfo = info;
  navigation = OptionalServices::ByKey<INavigation>(StaticType::Navigation);
  collider_ = object->Get<engine::Collider>();
  if (!info) return;
  pController_ = info->PController();
  if (pController_) animatorSystem = pController_->AnimatorSystem();
  settingsContainer = info->Stats();
  speed = settingsContainer ? settingsContainer->GetSetting(SettingName::Speed) : nullptr;
  SetNormalSpeed();
}

// Otherwise the watched crowd would go on calling a brain that is gone.
void AIBrask::OnDestroy() { Watch(nullptr); }

void AIBrask::SetCollider(engine::Collider* collider) { collider_ = collider; }

// Neutral people stroll.
void AIBrask::SetNormalSpeed() {
  if (speed) speed->current = neutral_ ? speed->min * 0.25f : speed->min;
}

PlayerCrowd* AIBrask::Player() {
  // Looked up once and kept; SetOwner clears the link, because a new owner means another crowd
  // above him.
  if (!player_ && object) player_ = object->GetAbove<PlayerCrowd>();
  return player_;
}

void AIBrask::SetOwner(TopDownPController* owner) {
  // Reported while owner_ still holds the old leader, since the dispatcher moves the count from
  // his team to the new one.
  if (auto* bots = OptionalServices::AIDispacther()) bots->SetOwner(TeamOf(owner_), TeamOf(owner), this);
  owner_ = owner;
  player_ = nullptr;
  if (agent) engine::Scenes::Destroy(agent);
  agent = nullptr;
  if (owner) {
    transform->SetPosition(transform->Position().Scaled({1, 0, 1}));
  } else if (pController_) {
    pController_->SetAxis(0, 0);
  }
  // Without an owner he becomes neutral. A leader has no owner either, so a call with null would
  // turn him neutral too.
  neutral_ = !owner;
  SetNormalSpeed();
}

// What to do next

bool AIBrask::Search(bool enemy) {
  passerBy_ = nullptr;
  if (neutral_) {
    engine::Transform* place = ExtensionMethods::RandomElement(Spawns);
    if (!place) return false;
    FollowPoint(place, 5);
    return true;
  }
  // A leader with a count above 200 walks to a spawn point in about half of his searches for
  // people.
  if (!enemy && AgressionCount > 200 && engine::Client::Current().random.Float(0, 1) > 0.5f) {
    GoToSpawn();
    return true;
  }
  // GetEnemy reads all eight places, so none may hold a person from an earlier search.
  colliders_.fill(nullptr);
  IUnitController* target = enemy ? GetEnemy() : nullptr;
  // A found enemy makes this false, so EndAction asks for people next; after that search a hunt
  // may follow again.
  findEnemy = !target;
  if (!target) passerBy_ = target = GetNeutral();
  if (!target) {
    GoToSpawn();
    return true;
  }
  AddAction(AIBehaviourName::Calmness, Actions()->CreateFollow(target, this, 13), true);
  return true;
}

void AIBrask::GoToSpawn() {
  IRespawnController* spawns = OptionalServices::RespawnController();
  if (engine::Transform* place = spawns ? spawns->GetPoint(-1, 2) : nullptr) FollowPoint(place, 10);
}

void AIBrask::FollowPoint(engine::Transform* target, float time) {
  AddAction(AIBehaviourName::Calmness, Actions()->CreateFollow(target, this, time, 1), true);
}

void AIBrask::SearchAgain(bool enemy, bool stopCurrent) {
  AddAction(AIBehaviourName::Calmness, Actions()->CreateSearch(enemy, 0.01f, this), stopCurrent);
}

void AIBrask::EndAction(AIActionBase* action) {
  AI::EndAction(action);
  if (action->ActionType() != AIAction::Follow) return;
  if (!Player() && !neutral_) {
    engine::Log::Error(engine::Text::Format("Player == null: {0}=>{1} ", object->name, action->ToString()));
  }
  // With an AgressionCount of 40 a crowd may hunt from a power of 40 on; with 39 it looks for
  // people.
  SearchAgain(!neutral_ && player_ && player_->Power() >= AgressionCount && findEnemy, true);
}

// One of the nearest. If all crowds went for the same people, they would meet at once.
IUnitController* AIBrask::GetNeutral() {
  attackDistance = 7;
  const Vector3 place = transform->Position();
  const auto distance = [&](engine::Collider* one) {
    return SquaredOnGround(one->transform->Position() - place);
  };
  for (int32_t ring = 1; ring < 20; ring++) {
    // With a searchDistance of 40 the rings reach 40, 80 and so on up to 760, and the first that
    // holds anybody ends the search.
    const float radius = searchDistance * static_cast<float>(ring);
    std::vector<engine::Collider*> found = engine::Physics::OverlapSphere(place, radius, neutralMask_);
    if (found.empty()) continue;
    const size_t count = std::min(found.size(), colliders_.size());
    std::ranges::partial_sort(found, found.begin() + static_cast<ptrdiff_t>(count), {}, distance);
    found.resize(count);
    return ExtensionMethods::RandomElement(found)->object->GetAbove<IUnitController>();
  }
  return nullptr;
}

// A weaker crowd. The last one that was looked at stays watched, also when it isn't weaker.
IUnitController* AIBrask::GetEnemy() {
  for (int32_t ring = 1; ring < 10; ring++) {
    engine::Physics::OverlapSphere(transform->Position(), 30 * static_cast<float>(ring), colliders_,
                                   enemiesMask_);
    for (engine::Collider* found : colliders_) {
      auto* info = found ? found->object->GetAbove<Morvik::ColliderInfo>() : nullptr;
      // Members of crowds and he himself are passed over; a leader, or a player without an AI,
      // stands for his crowd.
      if (!info || (info->AI() && (!info->AI()->Main() || info->AI() == this))) continue;
      PlayerCrowd* crowd = info->Player();
      const bool isOther = crowd && crowd != Player() && !crowd->IsDead();
      Watch(isOther ? crowd : nullptr);
      if (!isOther || !Player() || crowd->Power() >= player_->Power()) continue;
      // With a reach of 0 Follow doesn't report an arrival, so the leader runs on into the crowd.
      attackDistance = 0;
      return info->PController();
    }
  }
  return nullptr;
}

// Whoever still ran after him would hunt the crowd that he has joined, however weak it is.
bool AIBrask::IsPasserByTaken() {
  // -1 means that he is still free, and joining the leader's own crowd doesn't count as taken.
  // Needs pController_, which Follow has checked.
  const int32_t team = passerBy_ ? passerBy_->Team() : -1;
  return team != -1 && team != pController_->Team();
}

void AIBrask::Watch(PlayerCrowd* player) {
  if (playerCrowdTarget_) playerCrowdTarget_->OnChange.Remove(this, &AIBrask::OnChangePlayer);
  playerCrowdTarget_ = player;
  if (player) player->OnChange.Add(this, &AIBrask::OnChangePlayer);
}

void AIBrask::OnChangePlayer() {
  if (!playerCrowdTarget_ || !Player()) return;
  if (playerCrowdTarget_->Power() < player_->Power() && !playerCrowdTarget_->IsDead()) return;
  Watch(nullptr);
  ClearActions();
  SearchAgain(false, false);
}

// Walking

bool AIBrask::Follow(const Vector3& target, float) {
  if (!pController_) return false;
  point = target;
  const Vector3 place = pController_->LastPosition();
  const Vector3 direction = (target - place).Scaled({1, 0, 1});
  const float distance = direction.LengthSquared();
  const float reach = attackDistance * attackDistance;
  if (Main()) {
    const bool hasPath = navigation && navigation->GetWayNonAlloc(place, target, this, way) > 1;
    // A path begins with the place where he stands, so the corner to walk to is way[1], and a path
    // needs at least two.
    const Vector3 first = hasPath ? way[1] - place : direction;
    pController_->SetAxis(first.x, first.z);
    // For an attackDistance of 7 the limit is 49 * 1.2 = 58.8 squared, about 7.7 units in a
    // straight line, not along the path.
    return distance < reach * 1.2f || IsPasserByTaken();
  }
  constexpr float nearPlace = 9, farBehind = 36;
  const bool isFree = distance < nearPlace || IsWayFree(target);
  if (!isFree && owner_) {
    FollowLeader();
    return false;
  }
  // Whoever has fallen far behind is drawn along, but neither through walls nor through water.
  if (isFree && distance > farBehind) {
    // In a frame of 0.02 seconds he covers 6% of what is left, so he slows down as he gets near.
    const float share = 3 * engine::Client::Current().clock.Delta();
    transform->SetPosition(Maths::Lerp(transform->Position(), target, share));
  }
  const Vector3 stick = distance > reach ? direction * ownWay : Vector3::Zero();
  pController_->SetAxis(stick.x, stick.z);
  return false;
}

// The place of a member may be in a house, or behind it. There he would run against the wall. The leader is
// always where people can walk.
void AIBrask::FollowLeader() {
  constexpr float besideHim = 9;
  const Vector3 leader = owner_->LastPosition(), place = pController_->LastPosition();
  const bool isThere = SquaredOnGround(leader - place) < besideHim;
  // Its length is ownWay itself, so it isn't one of the shorter sticks that give way.
  const Vector3 way = (WayRound(leader) - place).Scaled({1, 0, 1}).Normalized() * ownWay;
  pController_->SetAxis(isThere ? 0 : way.x, isThere ? 0 : way.z);
}

// The next corner of the way around a house or over a bridge. Half a crowd may ask, so each member keeps his
// for a moment.
Vector3 AIBrask::WayRound(const Vector3& target) {
  constexpr float keptFor = 0.4f;
  const float now = engine::Client::Current().clock.Now();
  const Vector3 place = pController_->LastPosition();
  // cornerUntil_ starts at 0, so the first call asks for a path. Later ones ask when 0.4 seconds
  // are over or the corner is less than 1 unit away.
  if (now >= cornerUntil_ || SquaredOnGround(corner_ - place) < 1) {
    const bool hasPath = navigation && navigation->GetWayNonAlloc(place, target, this, way) > 1;
    corner_ = hasPath ? way[1] : target;
    cornerUntil_ = now + keptFor;
  }
  return corner_;
}

bool AIBrask::IsWayFree(const Vector3& target) const {
  const Vector3 chest = Vector3::Up();
  return !engine::Physics::CastLine(transform->Position() + chest, target + chest, wallsMask_, false);
}

bool AIBrask::MoveToPoint(const Vector3& target, float stopDistance) {
  const Vector3 place = transform->Position();
  pathTimer->current -= engine::Client::Current().clock.Delta();
  if (pathTimer->current < 0) {
    pathTimer->Refresh();
    // A new path makes the old index meaningless, so both are renewed together.
    currentWayPointIndex = 0;
    const Vector3 start = place + Vector3::Up() * 0.1f;
    wayCount_ = navigation ? navigation->GetWayNonAlloc(start, target, this, way) : 0;
  }
  while (currentWayPointIndex < wayCount_ &&
         SquaredOnGround(way[currentWayPointIndex] - place) <= stopDistance * stopDistance) {
    currentWayPointIndex++;
  }
  // Without a path, or past its last corner, he heads for the target itself.
  const Vector3 corner = currentWayPointIndex < wayCount_ ? way[currentWayPointIndex] : target;
  AimintToPoint(corner);
  // Unlike in Follow, the stick is given in the unit's own directions here.
  const Vector3 direction = transform->DirectionToLocal((corner - place).Scaled({1, 0, 1}).Normalized());
  const bool isFar = SquaredOnGround(corner - place) > stopDistance * stopDistance;
  if (pController_) pController_->SetAxis(isFar ? direction.x : 0, isFar ? direction.z : 0);
  return SquaredOnGround(target - place) <= stopDistance * stopDistance;
}

}  // namespace Morvik::BOTS
