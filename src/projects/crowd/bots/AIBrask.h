#pragma once

#include <array>
#include <string>

#include "units/bots/AI.h"

namespace engine {
class Collider;
}

namespace Morvik {

class IUnitController;
class PController;
class PlayerCrowd;
class TopDownPController;

namespace BOTS {

// The brain of everybody in a match whom the local player doesn't steer. A neutral person walks about, a
// member keeps his place in the ring, and the leader of a crowd looks for people and hunts weaker crowds.
class AIBrask : public AI {
 public:
  explicit AIBrask(engine::SceneObject* object);

  bool Approved = false;  // his crowd counts him

  void Start() override;
  void OnDestroy() override;
  void EndAction(AIActionBase* action) override;
  bool Search(bool enemy) override;
  bool MoveToPoint(const engine::Vector3& point, float stopDistance) override;
  bool Follow(const engine::Vector3& point, float dist) override;

  engine::Collider* Collider() const { return collider_; }
  void SetCollider(engine::Collider* collider);
  // He belongs to no crowd.
  bool Neutral() const { return neutral_; }
  void SetNeutral(bool neutral) { neutral_ = neutral; }
  // The crowd to whose leader he belongs, or that he leads himself.
  PlayerCrowd* Player();
  TopDownPController* PController() const { return pController_; }
  // The leader whose crowd he belongs to; none for neutral people and leaders.
  TopDownPController* Owner() const { return owner_; }
  void SetOwner(TopDownPController* owner);
  void SetAttackDistance(float distance) { attackDistance = distance; }
  void SetSearchDistance(float distance) { searchDistance = distance; }

 private:
  void OnChangePlayer();
  void Watch(PlayerCrowd* player);
  void GoToSpawn();
  void FollowPoint(engine::Transform* target, float time);
  void SearchAgain(bool enemy, bool stopCurrent);
  IUnitController* GetNeutral();
  IUnitController* GetEnemy();
  bool IsPasserByTaken();
  void SetNormalSpeed();
  bool IsWayFree(const engine::Vector3& target) const;
  void FollowLeader();
  engine::Vector3 WayRound(const engine::Vector3& target);

  std::array<Ref<engine::Collider>, 8> colliders_;  // of the last searches
  Link<TopDownPController> pController_;
  Link<TopDownPController> owner_;
  Link<PlayerCrowd> player_;
  Link<PlayerCrowd> playerCrowdTarget_;  // that it watches
  Link<IUnitController> passerBy_;       // whom it wants to recruit
  Link<engine::Collider> collider_;
  int32_t wayCount_ = 0;    // corners of the path that MoveToPoint follows
  engine::Vector3 corner_;  // of the way round that a member takes, until it is time to look again
  float cornerUntil_ = 0;
  int32_t neutralMask_ = 0;
  int32_t enemiesMask_ = 0;
  int32_t wallsMask_ = 0;
  bool neutral_ = false;
};

}  // namespace BOTS
}  // namespace Morvik
