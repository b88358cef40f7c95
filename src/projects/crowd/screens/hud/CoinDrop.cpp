/*
 * Builds a reward of one unit of the resource and asks the UI by message to let it fly from the
 * given rectangle, without a sound at the start or on the way.
 */
#include "projects/crowd/screens/hud/CoinDrop.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/ReferencePriceResource.h"
#include "screens/pieces/SpawnCoin.h"

namespace Morvik {

void DropCoin(engine::Rectangle* origin, const std::string& resource) {
  // A price below zero is a reward.
  auto* coin = New<ReferencePriceResource>(ReferenceType::Resources, resource, -1);
  const SpawnCoin flight{.origin = origin, .price = coin, .isStartSilent = true, .isFlightSilent = true};
  ExtensionsBase::Reaction(StaticType::UI, Message::SpawnCoin, flight.Write());
}

}  // namespace Morvik
