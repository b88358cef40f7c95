#include "projects/minor/wendrake/screens/HoldHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/wendrake/road/GameControllerResque.h"

namespace Morvik::WENDRAKE {

void HoldHint::WhenEnabled() {
  Data* record = crossed.Data();
  idle_ = record && record->AmountValue() > 0 ? 0 : patience;
  stage_ = -1;
  isAtRailway_ = false;
}

void HoldHint::EachFrame() {
  engine::Client& client = engine::Client::Current();
  idle_ = client.Of<engine::Input>().IsHeld(engine::Key::Primary) ? 0 : idle_ + client.clock.Delta();
  if (text) LookAhead();
  const bool isNew = isAtRailway_ && !knowsTrains_ && idle_ > 0;
  ExtensionMethods::SafeSetGOstate(hint, isNew || idle_ > patience);
}

void HoldHint::LookAhead() {
  auto* game = OptionalServices::GameManager<GameControllerResque>();
  if (!game || !game->currentLevel || game->currentUnits.empty()) return;
  const RoadUnit* tail = game->currentUnits.back();
  if (!tail || !tail->OnTarget) return;
  if (tail->CurrentStage != stage_) {
    knowsTrains_ = knowsTrains_ || isAtRailway_;
    stage_ = tail->CurrentStage;
    isAtRailway_ = game->currentLevel->HasTrains(stage_);
  }
  ExtensionMethods::SafeSetText(
      text, ExtensionMethods::Translate(isAtRailway_ ? "wendrake_hint_Train" : "wendrake_hint"));
}

void HoldHint::Describe(engine::Type& type) {
  type.Field("hint", &HoldHint::hint);
  type.Field("patience", &HoldHint::patience);
  type.Field("crossed", &HoldHint::crossed);
  type.Field("text", &HoldHint::text);
}
ENGINE_TYPE(HoldHint)

}  // namespace Morvik::WENDRAKE
