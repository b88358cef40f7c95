/*
 * Answers what keeps the local player from buying, how long until that is worth asking again, and
 * how the text about it reads. The price comes from the till on the same object, the hours from
 * the funicular's manager. Nothing is stored, so each answer reflects the moment of the call.
 */
#include "projects/skelvane/map/escapes/KioskTerms.h"

#include <algorithm>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerMoney.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

int32_t KioskTerms::Price() const {
  const auto* till = object->Get<InteractiveSimpleProcessorTimerMoney>();
  // Without a till the price is zero.
  return till ? till->money : 0;
}

// Whoever has too few coins needs them first, whether it is open or not. The hunter buys nothing.
std::string KioskTerms::Lack() {
  IUnitController* buyer = LocalUnit::Current();
  if (!buyer || buyer->Team() == HuntTeams::hunter) return "";
  if (InteractiveSimpleProcessorTimerMoney::CoinsOf(buyer) < Price()) return ".coins";
  return kiosk && kiosk->CashierAvailable() ? "" : ".closed";
}

// Never below one second: 0.3 becomes 1, while 42 stays 42. Without a kiosk it is 1 as well.
float KioskTerms::Wait() { return kiosk ? std::max(1.0f, kiosk->UntilCashierTurns()) : 1; }

std::string KioskTerms::Fill(const std::string& text) {
  const bool isOpen = kiosk && kiosk->CashierAvailable();
  // The time goes into its own translated phrase first, and that finished phrase then takes the
  // place of {2} in the text.
  const std::string hours = engine::Text::Format(
      ExtensionMethods::Translate(isOpen ? "kiosk.closes" : "kiosk.opens"), ExtensionMethods::ToTime(Wait()));
  return engine::Text::Format(text, InteractiveSimpleProcessorTimerMoney::CoinsOf(LocalUnit::Current()),
                              Price(), hours);
}

void KioskTerms::Describe(engine::Type& type) { type.Field("kiosk", &KioskTerms::kiosk); }
ENGINE_TYPE(KioskTerms)

}  // namespace Morvik
