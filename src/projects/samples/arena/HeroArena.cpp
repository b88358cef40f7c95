/*
 * Puts the saved skin on the hero at the start, then renews his looks or sets his scale as
 * messages come in. Without a CustomizationToon he doesn't subscribe, so Reaction counts on having
 * one.
 */
#include "projects/samples/arena/HeroArena.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/saves/SaveKey.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/entities/Unit.h"
#include "units/looks/CustomizationToon.h"

namespace Morvik::Samples {

void HeroArena::WhenStarted() {
  auto* toon = object->Get<CustomizationToon>();
  if (!toon) return;
  // By a step from before the first, so that the player's next one counts on from here.
  const auto skins = static_cast<int32_t>(toon->skins.size());
  // The saved number is limited to the range from 0 to the count of skins before it becomes a
  // step. With nothing saved the step is 1.
  toon->NextSkin(std::clamp(ExtensionMethods::Get(SaveKey::Skin, 0), 0, skins) + 1);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void HeroArena::Reaction(Message message, const Params& parameters) {
  if (message == Message::EntityUpdated) return Become(parameters.Get<Unit>());
  if (message != Message::SignIn && message != Message::TranslateAll) return;
  auto* toon = object->Get<CustomizationToon>();
  toon->Init();
  toon->NextSkin(0);
}

void HeroArena::Become(Unit* hero) {
  // The cast makes a negative ID huge, so one comparison rejects both ends. Without an entry the
  // scale stays.
  if (hero && static_cast<size_t>(hero->ID()) < builds.size()) transform->SetLocalScale(builds[hero->ID()]);
}

void HeroArena::Describe(engine::Type& type) { type.Field("builds", &HeroArena::builds); }
ENGINE_TYPE(HeroArena)

}  // namespace Morvik::Samples
