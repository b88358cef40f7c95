/*
 * Drives a health bar from the messages of one damage handler. Init subscribes to it; then each
 * Hit sets the fill to the share that remains, and Respawn fills the bar again.
 */
#include "screens/plates/HitPointsContext.h"

#include "combat/health/IDamageHandler.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void HitPointsContext::Init(IDamageHandler* handler) {
  if (!handler) return;
  // Full until the first Hit, as the handler's present health is not read here.
  ExtensionMethods::SafeSetFill(hp, 1);
  object->name = engine::Text::Format("Info_Item({0})", handler->Description());
  handler->AddSubscriber(this);
}

void HitPointsContext::Reaction(Message message, const Params& parameters) {
  if (message == Message::Respawn) ExtensionMethods::SafeSetFill(hp, 1);
  if (message != Message::Hit) return;
  if (const Clamper* hitPoints = parameters.Get<Clamper>())
    ExtensionMethods::SafeSetFill(hp, hitPoints->Percent());
}

void HitPointsContext::Describe(engine::Type& type) { type.Field("hp", &HitPointsContext::hp); }
ENGINE_TYPE(HitPointsContext)

}  // namespace Morvik
