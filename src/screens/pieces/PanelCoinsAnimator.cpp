/*
 * Turns two messages into list items under itemsRoot: a coin request becomes one item for each
 * coin, a text request becomes a single floating message. WhenStarted subscribes the panel to the
 * UI, and from then on Reaction picks the spawner. The panel keeps no record of what it has made.
 */
#include "screens/pieces/PanelCoinsAnimator.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"
#include "screens/pieces/SpawnCoin.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void PanelCoinsAnimator::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PanelCoinsAnimator::Reaction(Message message, const Params& parameters) {
  if (message == Message::SpawnCoin) SpawnCoins(SpawnCoin::Read(parameters));
  if (message == Message::RespawnMessage) SpawnMessage(parameters);
}

void PanelCoinsAnimator::SpawnCoins(const SpawnCoin& coins) {
  // Without a starting place no coin is made, so the landed event is handed to nobody.
  if (!coins.origin) return;
  // One payload serves the whole burst: with a count of 5, all five coins carry the same price and
  // the same landed event.
  const Params payload{coins.origin, targetRect,          coins.price,          coins.spread,
                       coins.landed, coins.isStartSilent, coins.isFlightSilent, coins.isLandingSilent};
  // Read has already turned 0 into 1; a negative count makes no coins.
  for (int32_t left = coins.count; left > 0; left--)
    ExtensionMethods::Create(UIItemType::ItemCoin, itemsRoot, payload);
}

void PanelCoinsAnimator::SpawnMessage(const Params& parameters) {
  auto* origin = parameters.Get<engine::Rectangle>();
  if (!origin) return;
  ExtensionMethods::Create(UIItemType::ItemMessage, itemsRoot,
                           {origin, parameters.Get<engine::Vector2>(), parameters.Get<std::string>(),
                            parameters.Get<engine::Event<>>()});
}

void PanelCoinsAnimator::Describe(engine::Type& type) {
  type.Field("canvasGroup", &PanelCoinsAnimator::canvasGroup);
  type.Field("itemsRoot", &PanelCoinsAnimator::itemsRoot);
  type.Field("targetRect", &PanelCoinsAnimator::targetRect);
}
ENGINE_TYPE(PanelCoinsAnimator)

}  // namespace Morvik
