#pragma once

#include <vector>

#include "combat/scenery/SimpleEnabler.h"

namespace engine {
class Animator;
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;
class InteractiveSimpleBehaviour;
class QuestObject;
class SoundEventsContainerMono;
class SoundGetter;

// The way out through the mine: survivors lay the rails, knock off the wagon's brake and push it through a
// pile of rubble. The gates are open, and the wagon moves, only while the power is off. `processor` is the
// brake's.
class EscapeMineManager : public SimpleEnabler {
 public:
  Ref<engine::Transform> brakeGO;
  Ref<engine::Transform> brakeGOTarget;  // where a strike at the screen sends the brake
  Ref<SoundGetter> ambient;  // of the powered mine; without it the power moves neither gates nor wagon
  Ref<engine::Transform> ambientPos;
  Ref<SoundGetter> glass;
  Ref<SoundEventsContainerMono> soundsAction;        // "trolley_break"
  std::vector<Ref<engine::ParticleSystem>> effects;  // of the powered mine
  Ref<engine::Transform> rail1, rail2;               // shown when they are laid
  Ref<InteractiveSimpleProcessor> processorRail1, processorRail2;
  Ref<InteractiveSimpleProcessor> wheel4;  // comes within reach when the brake is off
  Ref<InteractiveSimpleBehaviour> wagon;
  Ref<InteractiveSimpleProcessor> processorWagon;
  Ref<engine::Animator> animatorWagon;  // with the float "speed"
  Ref<engine::Animator> animatorGates;  // with the bool "isOpen"
  Ref<engine::Transform> wagonObj;
  Ref<QuestObject> wagonQuest;
  Ref<CollidersProcessor> colProc;  // where the wagon, tagged "QuestObject", meets the pile
  Ref<engine::SceneObject> wagonPile;
  Ref<engine::ParticleSystem> crashEffect;
  Ref<engine::SceneObject> interestPoint;  // shown after the crash

  // The gates are open; the wheels are oiled; both rails are laid.
  bool Opened() const { return opened; }
  bool WheelsDone() const;
  bool RailsDone() const;

  // An attempt at the brake begins, and ends.
  void OnStart(IActor* actor);
  void OnStop(IActor* actor);
  // The swing at the brake begins, and lands. With `screen` the striker faces the camera.
  void BeginStrike();
  void Shoot(bool screen, IActor* actor);
  // Follows the power.
  void Sync(bool power);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void OnComplete(const std::vector<Ref<IActor>>& actors) override;

 private:
  void WireRail(InteractiveSimpleProcessor* work, engine::Transform* rail);
  void ThrowBrake(const engine::Vector3& target);
  Routine BreakGlass();
  InteractiveSimpleProcessor* Exit();
  void KeepExitShut();
  void RunMachinery(bool power);
  void OnWagonAvailable(bool available);
  void CheckWagon();
  void OnPushProgress(float progress);
  void OnPushStop(IActor* actor);
  void OnPushComplete();
  void SetWagonSpeed(float target);
  Routine Accelerate(float target);
  void Smash(engine::Collider* other);

  float wagonSpeed = 0;
  Routine accelerating_;
  bool opened = false;
  bool shot = false;        // the brake is off
  bool megaStrike = false;  // this attempt follows one by the same actor
  Link<IActor> lastActor;
  bool notAvail = true;  // the wagon's quest has never been available
  bool started = false;  // the wagon rolls under a push
};

}  // namespace Morvik
