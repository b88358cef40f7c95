/*
 * Turns one SpawnCoin message into a shower of coin items. Reaction packs what the coins share
 * into one Params, and Spawn creates them over several frames; a message carrying true stops all
 * showers still running.
 */
#include "projects/hero/screens/run/PanelCoins.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/hero/player/StepClock.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void PanelCoins::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PanelCoins::Reaction(Message message, const Params& parameters) {
  if (message != Message::SpawnCoin) return;
  if (parameters.Get<bool>()) return StopAllRoutines();
  auto* target = parameters.Get<engine::Rectangle>();
  if (!target) DebugTools::Error(this, DebugSubject::PROG, "Coins have no target to fly to");
  // Values are looked up by type, so the place is widened to a Vector3 to keep it apart from the
  // spread, the second Vector2.
  const Params coin{engine::Vector3::From(parameters.Get<engine::Vector2>()),
                    target,
                    showTime->RandomValue(),
                    parameters.Get<IPrice>(),
                    parameters.Get<engine::Vector2>(1),
                    parameters.Get<engine::Event<>>()};
  Start(Spawn(coin, parameters.Get<int64_t>()));
}

Routine PanelCoins::Spawn(Params coin, int64_t count) {
  constexpr float pause = 0.007f;
  StepClock clock(pause);
  // The first coin comes at once, later ones as the clock finds them due. With 3 due and 2 left,
  // two appear and the routine ends without another wait. A count of 0 creates none.
  for (int64_t due = 1; count > 0; due = clock.Due()) {
    for (; due > 0 && count > 0; due--, count--) {
      ExtensionMethods::Create(UIItemType::ItemCoin, transform, coin);
      ExtensionMethods::SafePlay(soundOnSpownCoin, {transform, coin.Get<engine::Vector3>()});
    }
    if (count > 0) co_await NextFrame();
  }
}

void PanelCoins::Describe(engine::Type& type) {
  type.Field("showTime", &PanelCoins::showTime);
  type.Field("soundOnSpownCoin", &PanelCoins::soundOnSpownCoin);
}
ENGINE_TYPE(PanelCoins)

}  // namespace Morvik
