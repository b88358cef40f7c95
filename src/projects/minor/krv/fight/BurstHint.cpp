/*
 * Shows a hint at the start of a fight and takes it away once the button has been held long
 * enough. BeginFight decides whether the hint is due; EachFrame then measures the hold, but only
 * while the controller beside it has an enemy.
 */
#include "projects/minor/krv/fight/BurstHint.h"

#include "core/messages/Message.h"
#include "data/values/DataBool.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "projects/minor/krv/fight/UnitControllerKRV.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "ui/pages/IUI.h"

namespace Morvik::KRV {

void BurstHint::BeginFight(const WeaponKRV* weapon) {
  const auto* learned = isLearned.GetData<DataBool>();
  // Without a stored value no hint is told, which is why EachFrame can set that value without a
  // check.
  isTold_ = weapon->use && learned && !learned->Value();
  held_ = 0;
  if (isTold_) UI()->Reaction(Message::TutorialStepComplete, {hint});
}

void BurstHint::EachFrame() {
  constexpr float burst = 0.3f;  // seconds; a click is shorter
  // After a fight he may be about to press a button.
  if (!isTold_ || !object->Get<UnitControllerKRV>()->Enemy()) return;
  engine::Client& client = engine::Client::Current();
  // Letting go puts the count back to 0, so several short clicks never add up to a burst.
  held_ = client.Of<engine::Input>().IsHeld(engine::Key::Primary) ? held_ + client.clock.Delta() : 0;
  if (held_ < burst) return;
  isTold_ = false;
  isLearned.GetData<DataBool>()->Set(true);
  UI()->Reaction(Message::TutorialCompleted, {});
}

void BurstHint::Describe(engine::Type& type) {
  type.Field("hint", &BurstHint::hint);
  type.Field("isLearned", &BurstHint::isLearned);
}
ENGINE_TYPE(BurstHint)

}  // namespace Morvik::KRV
