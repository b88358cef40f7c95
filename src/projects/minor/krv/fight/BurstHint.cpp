#include "projects/minor/krv/fight/BurstHint.h"

#include "core/messages/Message.h"
#include "data/values/DataBool.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "ui/pages/IUI.h"

namespace Morvik::KRV {

void BurstHint::BeginFight(WeaponKRV* weapon) {
  const auto* learned = isLearned.GetData<DataBool>();
  weapon_ = weapon->use && learned && !learned->Value() ? weapon : nullptr;
  held_ = 0;
  if (weapon_) UI()->Reaction(Message::TutorialStepComplete, {hint});
}

void BurstHint::EachFrame() {
  if (!weapon_ || !weapon_->IsReady()) return;  // he may be about to press a button
  constexpr float burst = 0.3f;                 // seconds; a click is shorter
  engine::Client& client = engine::Client::Current();
  held_ = client.Of<engine::Input>().IsHeld(engine::Key::Primary) ? held_ + client.clock.Delta() : 0;
  if (held_ < burst) return;
  weapon_ = nullptr;
  isLearned.GetData<DataBool>()->Set(true);
  UI()->Reaction(Message::TutorialCompleted, {});
}

void BurstHint::Describe(engine::Type& type) {
  type.Field("hint", &BurstHint::hint);
  type.Field("isLearned", &BurstHint::isLearned);
}
ENGINE_TYPE(BurstHint)

}  // namespace Morvik::KRV
