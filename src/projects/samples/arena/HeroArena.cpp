#include "projects/samples/arena/HeroArena.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/saves/SaveKey.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/looks/CustomizationToon.h"

namespace Morvik::Samples {

void HeroArena::WhenStarted() {
  auto* toon = object->Get<CustomizationToon>();
  if (!toon) return;
  // By a step from before the first, so that the player's next one counts on from here.
  toon->NextSkin(std::max(ExtensionMethods::Get(SaveKey::Skin, 0), 0) + 1);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void HeroArena::Reaction(Message message, const Params&) {
  if (message != Message::SignIn) return;
  auto* toon = object->Get<CustomizationToon>();
  toon->Init();
  toon->NextSkin(0);
}

ENGINE_TYPE(HeroArena)

}  // namespace Morvik::Samples
