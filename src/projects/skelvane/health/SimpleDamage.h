#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;
class ISettingsContainer;
class IUnitController;
class StatValueChanger;

// The blows of a unit in a hunt; it stands directly below the unit. It strikes by itself at whoever stands in
// its zone. Only the client that runs the unit does so and works out the damage: the others replay both.
class SimpleDamage : public BehaviourBase, public virtual IDamageActor {
 public:
  static constexpr float reach = 3;  // metres, at the impact

  Ref<CollidersProcessor> processor;  // of its zone; left out, the first below the unit
  Ref<StatValueChanger> statChangerHit;
  Ref<StatValueChanger> statChangerDeath;
  OnDamageProcessorEvent onAttackEnd;
  OnDamageProcessorEvent onAttackProcess;
  OnDamageProcessorArmorEvent onAttackDoDamage;
  OnDamageProcessorEvent onMiss;

  // Begins to watch its zone; for when the unit's model is there.
  void Init();
  // What a blow would take from the target; with a new random part each time.
  float GetDamage(IDamageProcessor* target);
  // Whether nothing stops a blow between him and that place.
  bool HasClearWayTo(const engine::Vector3& place) const;
  // The next impact is parried.
  bool BlankStrike() const { return blankStrike_; }
  void SetBlankStrike(bool blank);

  int32_t ViewID() override { return viewId_; }
  void SetViewID(int32_t id) override { viewId_ = id; }
  bool IsLocal() override { return isLocal_; }
  void SetIsLocal(bool local) override;
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool mine) override { isMine_ = mine; }
  int32_t Team() override { return team_; }
  void SetTeam(int32_t team) override { team_ = team; }
  bool IsPaused() override { return isPaused_; }
  void SetIsPaused(bool paused) override { isPaused_ = paused; }
  bool InProcess() override;
  engine::Transform* Transform() override { return transform; }
  std::string PlayerId() override { return playerId_; }
  void SetPlayerId(const std::string& id) override { playerId_ = id; }
  engine::Event<IDamageProcessor*, bool>& OnAttackBegin() override { return onAttackBegin_; }
  void StopAttack() override { stopAttack_ = true; }
  void DoDamage() override;
  OnDamageProcessorEvent& OnAttackEnd() override { return onAttackEnd; }
  OnDamageProcessorEvent& OnAttackProcess() override { return onAttackProcess; }
  OnDamageProcessorArmorEvent& OnAttackPreDamage() override { return onAttackDoDamage; }
  OnDamageProcessorEvent& OnMiss() override { return onMiss; }
  ISettingsContainer* SettingsContainer() override;
  void AttackReceive(IDamageProcessor* target) override;
  void DamageReceive(IDamageProcessor* target, float damage, bool ignoreArmor) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;
  void EachStep() override;

 private:
  engine::SceneObject* UnitObject() const;
  IUnitController* Unit();
  bool HasAbility(const std::string& id);
  void OnZoneEntered(engine::Collider* other);
  void OnZoneLeft(engine::Collider* other);
  static void LetGetUp(IDamageProcessor* target);
  void Forget(IDamageProcessor* target);
  // Whether he stands, and nothing is between them.
  bool CanStrike(IDamageProcessor* target) const;
  IDamageProcessor* FirstInReach() const;
  // Swings at him, and tells the others.
  void Attack(IDamageProcessor* target);
  Routine Swing(Link<IDamageProcessor> target);
  Routine Approach(Link<IDamageProcessor> target, float seconds);
  void Strike(IDamageProcessor* target);
  bool DrawHeadStrike();

  int32_t team_ = 0;
  int32_t viewId_ = 0;
  std::string playerId_;
  bool isPaused_ = false;
  bool isLocal_ = false;
  bool isMine_ = false;
  bool blankStrike_ = false;
  bool stopAttack_ = true;
  int32_t mask_ = 0;  // the layers that stop a blow
  engine::Event<IDamageProcessor*, bool> onAttackBegin_;
  Link<IUnitController> unit_;
  Link<ISettingsContainer> settingsContainer_;
  Link<IDamageProcessor> damageProcessor_;                 // its target
  std::vector<Link<IDamageProcessor>> enteredProcessors_;  // in the order in which they came
  std::vector<Link<IDamageProcessor>> kept_;               // all in its zone, who can't get up by themselves
  Routine swing_;
  Routine approach_;
};

}  // namespace Morvik
