#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace engine {
class ParticleSystem;
}

namespace Morvik {

class DataTimeBonus;

// Plays an effect while a boost runs. It must start after the profile has loaded.
class TimeBonusChecker : public BehaviourBase {
 public:
  std::string timeBonusId = "timeBonuses.earningsboost";
  // Left out, the effect of that number is put below `effectTransform`.
  Ref<engine::ParticleSystem> effect;
  Ref<engine::Transform> effectTransform;
  int32_t effectId = 14;

  void UpdateInfo();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void MakeEffect();
  Routine WaitForEnd();

  Link<DataTimeBonus> bonus_;
  Routine timer_;
};

}  // namespace Morvik
