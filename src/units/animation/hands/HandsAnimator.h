#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/IAnimatorProcessor.h"
#include "units/animation/hands/HandsAnimationType.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik {

class IModule;
class IWeaponModel;
enum class ModuleSlot : int32_t;

// First-person hands with an animator. Each weapon brings their controller and their place along, and its
// reload clip calls the steps in which they take the weapon apart and put it together again.
class HandsAnimator : public engine::Component,
                      public SenderAndSubscriber,
                      public virtual IAnimatorProcessor {
 public:
  Ref<engine::Animator> animator;
  Ref<engine::Transform> model;  // of the hands
  // Where the hands hold the magazine, the bolt, the weapon, and the weapon during a reload.
  Ref<engine::Transform> cagePoint, boltPoint, rightPoint, leftPoint;

  // Sets the trigger of that name.
  void Play(HandsAnimationType animationType);

  // The steps of a reload; each does nothing where the weapon lacks the part. The cage is the magazine: it is
  // taken, dropped, and put back as a new one.
  void StartReload() {}
  void GetCage();
  void DropCage();
  void SetCage();
  void GetBolt();
  void SetBolt();
  void ToLeftHand();
  void PlayWeaponAnimation(const std::string& triggerName);
  // Tells its subscribers, and puts everything back.
  void EndReload();

  std::string Description() override { return object->name; }
  void SetDescription(const std::string& description) override { object->name = description; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void Hold(IWeaponModel* weapon);
  // None also for one whose part is gone.
  IModule* ModuleOf(ModuleSlot slot) const;

  Link<IWeaponModel> weaponModel_;
};

}  // namespace Morvik
