#include "screens/plates/InteractiveButtonContext.h"

#include "engine/objects/Type.h"

namespace Morvik {

void InteractiveButtonContext::WhenCreated() {
  ItemContext::WhenCreated();
  ExtensionsBase::AddSubscriber(StaticType::InteractiveContainer, this);
  object->SetActive(false);
}

void InteractiveButtonContext::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetCurrentInteract) return;
  SetTarget(parameters.Get<engine::Transform>());
  JumpToTarget();
}

ENGINE_TYPE(InteractiveButtonContext)

}  // namespace Morvik
