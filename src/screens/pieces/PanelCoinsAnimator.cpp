#include "screens/pieces/PanelCoinsAnimator.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void PanelCoinsAnimator::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PanelCoinsAnimator::Reaction(Message message, const Params& parameters) {
  if (message == Message::SpawnCoin) SpawnCoins(parameters);
  if (message == Message::RespawnMessage) SpawnMessage(parameters);
}

void PanelCoinsAnimator::SpawnCoins(const Params& parameters) {
  auto* origin = parameters.Get<engine::Rectangle>();
  if (!origin) return;
  // The three flags silence a coin's creation, its move and its arrival.
  const Params payload{origin,
                       targetRect,
                       parameters.Get<IPrice>(),
                       parameters.Get<engine::Vector2>(),
                       parameters.Get<engine::Event<>>(),
                       parameters.Get<bool>(0),
                       parameters.Get<bool>(1),
                       parameters.Get<bool>(2)};
  const int32_t count = parameters.Get<int32_t>();
  for (int32_t left = count == 0 ? 1 : count; left > 0; left--)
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
