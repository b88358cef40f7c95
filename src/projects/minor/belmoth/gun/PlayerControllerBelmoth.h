#pragma once

#include <string>

#include "core/messages/ISubscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik::BELMOTH {

// Brings the gun onto its mount when the profile has loaded, and swings it up and down from then on. It
// pauses between two swings while nobody touches the game.
class PlayerControllerBelmoth : public BehaviourBase, public virtual ISubscriber {
 public:
  std::string weaponID;
  Ref<engine::Transform> weaponPoint;  // the mount
  // Degrees about its x axis, between which it swings.
  float maxAngle = 0;
  float minAngle = -90;
  engine::Vector3 eulerAngles;  // of the mount

  const std::string& WeaponID() const { return weaponID; }
  // It has none: both raise an error.
  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void Reaction(Message message, const Params& parameters) override;
  void CreateModels();
  // By so many degrees a second.
  void Rotate(float speed);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  float angularSpeed_ = 0;
  float direction_ = 1;
};

}  // namespace Morvik::BELMOTH
