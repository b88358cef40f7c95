#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace engine {
class Collider;
class Transform;
class Type;
}  // namespace engine

namespace Morvik {

class Clamper;
class ReferenceAbility;
class UnitControllerSkelvane;

// How fast a unit runs: its wounds, the speed-ups of a fright or an ability, and the hunter's pursuit, in
// which each footprint that he steps on makes him faster. Shares are those of the range of the live stat
// Speed.
class UnitSpeed {
 public:
  float injuredSpeedPercent = 0.6f;
  float adrenalineSpeedPercent = 1.5f;
  float adrenalineSpeedTime = 5;     // seconds
  float speedDownPercent = 1;        // to which it returns after a speed-up
  float totalSpeedMultiplier = 1;    // below 1 in a slow trap
  float maniacsBonusMultiplier = 1;  // on the hunter's speed
  Ref<Clamper> bonusPercent;         // the hunter's speed, which footprints raise
  float bonusPercentNormal = 0.66f;  // above this he is in pursuit
  bool run = false;                  // the animation always shows full speed

  explicit UnitSpeed(UnitControllerSkelvane* unit);
  static void Describe(engine::Type& type);

  // The factor on the live speed. It also sets the pace of the animator.
  float SpeedCoeffParameters();
  // An insensitive unit runs and looks as if it were unhurt.
  void SetInsensitive(bool on);

  // Runs at `newPercent` for so many seconds, showing the buff if one is named, then slows down again.
  void SpeedUp(float newPercent, float duration, const std::string& buff, bool fastFade);
  void StartAdrenaline();
  void StopSpeedUpCoroutine();
  // The speed-up that runs, or none.
  Routine SpeedUpCor() const { return speedUpCoroutine_.IsRunning() ? speedUpCoroutine_ : Routine(); }

  // The hunter's top speed, held between 4.5 and 7 metres a second.
  void SetMaximumSpeed(float value);
  // Without footprints he loses what they have given him, a little in each frame.
  void StartPursuitDecay();
  // He loses all of it at once.
  void ResetPursuit();
  void OnFootprint(engine::Collider* footprint);

 private:
  Routine SpeedUpCoroutine(float percent, float duration, std::string buff, bool fastFade);
  void CountPursuitFootprint(engine::Transform* footprint, ReferenceAbility* ability);
  Routine PursuitDecayCoroutine();

  Link<UnitControllerSkelvane> unit_;
  Routine speedUpCoroutine_;
  std::string speedUpBuff_;
  float maniacNormalSpeed_ = 3;  // metres a second without any pursuit
  float bonusTime_ = 0;          // when he last stepped on a footprint
};

}  // namespace Morvik
