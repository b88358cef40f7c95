/*
 * Holds a unit's identity, its events and its links to interactive objects. The identity should be
 * set before the unit meets objects, because isMine_, team_ and instaPickUp are read when one
 * enters the zone. Requests to use an object come in through StartUse or StartUseReceive, and what
 * becomes of them is told through the events.
 */
#pragma once

#include <string>
#include <vector>

#include "combat/interaction/ActorEvents.h"
#include "combat/interaction/IActor.h"
#include "core/adapters/EventTypes.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class CollidersProcessor;

// Through it a unit uses interactive objects, one at a time. That of the local player also shows the objects
// within reach and sight, and knows the nearest. The unit's controller tells it who it is.
class InteractiveActor : public BehaviourBase, public virtual IActor {
 public:
  Ref<CollidersProcessor> collidersProcessor;  // of the zone that it reaches
  Ref<engine::Transform> rayPoint;             // its eyes; left out, its own place
  bool male = true;
  // Pickups that are neither heavy nor used on pickup are then taken on entering the zone, if
  // seen, without a press.
  bool instaPickUp = false;
  OnVoidEvent onStopUse;

  int32_t ViewID() override { return viewID_; }
  void SetViewID(int32_t id) { viewID_ = id; }
  bool Male() override { return male; }
  void SetMale(bool isMale) override { male = isMale; }
  // When set, this unit lists the objects it meets and offers them; no announcement depends on it.
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool mine) { isMine_ = mine; }
  // Whether this client runs the unit: the dispatcher announces its starts and stops, and leaving
  // the zone ends its use.
  bool IsLocal() override { return isLocal_; }
  void SetIsLocal(bool local) { isLocal_ = local; }
  int32_t Team() override { return team_; }
  // The lists are sorted by team on zone entry, so a change here moves nothing between them.
  void SetTeam(int32_t team) override { team_ = team; }
  std::string Name() override;
  bool InstaPickUp() override { return instaPickUp; }
  void SetInstaPickUp(bool insta) override { instaPickUp = insta; }
  std::string PlayerId() override { return playerId_; }
  void SetPlayerId(const std::string& id) override { playerId_ = id; }
  // Null once destroyed, so that holders of the interface can tell.
  engine::Transform* Transform() override { return IsDestroyed() ? nullptr : transform; }
  IUnitController* Owner() override { return owner_; }
  void SetOwner(IUnitController* owner) override;
  IAbilitiesController* Abilities() override { return abilities_; }
  void SetAbilities(IAbilitiesController* abilities) override;

  engine::Event<>& OnSuddenDeath() override { return onSuddenDeath_; }
  // The class keeps the two cage events but does not fire them itself.
  engine::Event<IUnitController*>& OnMoveToCageStart() override { return onMoveToCageStart_; }
  engine::Event<IUnitController*>& OnMoveToCageComplete() override { return onMoveToCageComplete_; }
  engine::Event<IInteractive*>& OnNearObjectChanged() override { return onNearObjectChanged_; }
  engine::Event<IInteractive*>& OnCompleteInteractCallback() override { return onCompleteInteract_; }
  // Fires before the object hears of the start, so its processors may still refuse.
  engine::Event<IInteractive*>& OnStartUse() { return onStartUse_; }
  OnVoidEvent& OnStopUse() { return onStopUse; }

  IInteractive* CurrentInteractive() override { return usedObject_; }
  std::vector<Ref<IInteractive>>& EnemyInteractives() override { return enemyInteractives_; }
  IInteractive* LastInteractive() override { return lastInteractive_; }
  // The nearest that it could use, or none.
  IInteractive* Near() const { return nearObject_; }
  void SetNear(IInteractive* nearest);
  // Whether it is within the local player's reach and sight.
  bool Reaches(IInteractive* interactive);

  void SetEnabled(bool enabled) override;
  void StopUseCurrentObject() override;
  bool StartUse(IInteractive* interactive, Clamper* speed) override;
  // Unlike StartUse it works while disabled, and naming the object already in use stops and
  // restarts it.
  void StartUseReceive(IInteractive* interactive, Clamper* speed) override;
  void SuddenDeath() override { onSuddenDeath_(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  void OnZoneEnter(engine::Collider* other);
  void OnZoneExit(engine::Collider* other);
  void OnUsedObjectComplete();
  bool Sees(IInteractive* interactive);
  bool TakesAtOnce(IInteractive* interactive) const;
  static void Offer(IInteractive* interactive, bool offered);
  static bool IsThere(IInteractive* interactive);

  int32_t viewID_ = 0;
  int32_t team_ = 0;
  int32_t mask_ = 0;  // what blocks its sight
  bool isMine_ = false;
  bool isLocal_ = false;
  std::string playerId_;
  Link<IUnitController> owner_;
  Link<IAbilitiesController> abilities_;
  // When its target is destroyed it reads as null while IsSet stays true, which is how EachFrame
  // notices the loss.
  Link<IInteractive> usedObject_;
  Link<IInteractive> nearObject_;
  Link<IInteractive> lastInteractive_;
  std::vector<Ref<IInteractive>> currentInteractives_;  // within reach, the most recent first
  // Filled for each unit, whereas the list above needs isMine_.
  std::vector<Ref<IInteractive>> enemyInteractives_;
  engine::Event<> onSuddenDeath_;
  engine::Event<IUnitController*> onMoveToCageStart_;
  engine::Event<IUnitController*> onMoveToCageComplete_;
  engine::Event<IInteractive*> onNearObjectChanged_;
  engine::Event<IInteractive*> onCompleteInteract_;
  engine::Event<IInteractive*> onStartUse_;
};

}  // namespace Morvik
