#include "combat/pickups/BuffInteractor.h"

#include "combat/impacts/IImpact.h"
#include "core/messages/Message.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/Settings.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace Morvik {

ISettingsContainer* BuffInteractor::Container() {
  if (!container_) container_ = object->Get<ISettingsContainer>();
  return container_;
}

void BuffInteractor::Interact(IImpact* impact) {
  if (!impact || !Container()) return;
  engine::Log::Info(
      engine::Text::Format("'{0}' interact with impact '{1}'", object->name, Value(impact).ToText()), this);
  // What takes time is run by the whole unit: a weapon that is put away would keep its bonus for ever.
  impact->Begin({container_->GetSettings(), transform->Root()});
  Event(Message::ImpactApplied, {});
}

void BuffInteractor::Describe(engine::Type& type) { type.Field("type", &BuffInteractor::type); }
ENGINE_TYPE(BuffInteractor)

}  // namespace Morvik
