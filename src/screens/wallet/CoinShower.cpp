/*
 * Sends a copy of the coin to the counter for each AddMoney message that finds its object active.
 * After subscribing to the UI messages at the start, it handles sound and flight apart:
 * CheckAddMoney plays the sound, AddMoney starts a Fly routine. Each routine moves its own copy
 * and destroys it at the end, so flights can overlap.
 */
#include "screens/wallet/CoinShower.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

void CoinShower::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void CoinShower::Reaction(Message message, const Params& parameters) {
  if (message == Message::CheckAddMoney && parameters.Get<double>() > 0) UIBase::PlaySound(sound);
  if (message == Message::AddMoney && object->IsActive()) Start(Fly(engine::Instantiate(coin, transform)));
}

Routine CoinShower::Fly(Ref<engine::Transform> flying) {
  const engine::Vector3 bulge(ExtensionMethods::GetRandomF(spread, true),
                              -ExtensionMethods::GetRandomF(spread), 0);
  flying->object->SetActive(true);
  for (float elapsed = 0; elapsed < flightTime; elapsed += engine::Client::Current().clock.Delta()) {
    // A curve that leaves towards the bulge and gathers speed towards the counter.
    const float way = elapsed / flightTime;
    // Measured anew in each frame, so a coin still meets a counter that moves during the flight.
    const engine::Vector3 end = transform->PointToLocal(target->Position());
    flying->SetLocalPosition(bulge * (2 * way * (1 - way)) + end * (way * way));
    // Starts at 0.3 of full size and has grown up at way 0.175, as 0.3 + 4 * 0.175 = 1.
    flying->SetLocalScale(engine::Vector3::One() * std::min(1.0f, 0.3f + 4 * way));
    co_await NextFrame();
  }
  engine::Scenes::Destroy(flying->object);
}

void CoinShower::Describe(engine::Type& type) {
  type.Field("coin", &CoinShower::coin);
  type.Field("target", &CoinShower::target);
  type.Field("flightTime", &CoinShower::flightTime);
  type.Field("sound", &CoinShower::sound);
  type.Field("spread", &CoinShower::spread);
}
ENGINE_TYPE(CoinShower)

}  // namespace Morvik
