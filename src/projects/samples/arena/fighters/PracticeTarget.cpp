/*
 * Gives an object hit points and puts it back on the layer it had at creation whenever they report
 * a respawn.
 */
#include "projects/samples/arena/fighters/PracticeTarget.h"

#include "combat/health/HitPointsSystem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::Samples {

void PracticeTarget::WhenCreated() {
  // Read before the hit points are set up, so it is the layer from before they work.
  layer_ = object->Layer();
  object->SetLayer(layer_, true);
  auto* hitPoints = ExtensionMethods::GetOrAdd<HitPointsSystem>(object);
  hitPoints->Init();
  hitPoints->AddSubscriber(this);
}

void PracticeTarget::Reaction(Message message, const Params&) {
  if (message == Message::Respawn) object->SetLayer(layer_, true);
}

ENGINE_TYPE(PracticeTarget)

}  // namespace Morvik::Samples
