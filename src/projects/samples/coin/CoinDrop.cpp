/*
 * Waits for the profile, then shows the gold, follows its changes and switches the ball on.
 */
#include "projects/samples/coin/CoinDrop.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void CoinDrop::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void CoinDrop::Reaction(Message message, const Params&) {
  if (message != Message::ProfileLoaded) return;
  ExtensionMethods::SafeSubscribe(gold, this, &CoinDrop::ShowGold);
  // Called once by hand, so that the amount doesn't wait for a change and stands there before the
  // ball appears.
  ShowGold();
  ball->SetActive(true);
}

void CoinDrop::ShowGold() {
  // Without a record the text stays as it was.
  if (Data* record = gold.Data())
    ExtensionMethods::SafeSetText(amount, ExtensionMethods::ToFormatNumber(record->AmountValue()));
}

void CoinDrop::Describe(engine::Type& type) {
  type.Field("ball", &CoinDrop::ball);
  type.Field("amount", &CoinDrop::amount);
  type.Field("gold", &CoinDrop::gold);
}
ENGINE_TYPE(CoinDrop)

}  // namespace Morvik
