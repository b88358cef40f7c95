/*
 * Remembers the last transform announced as the current one to interact with, and uses it in the
 * player's name when the use key goes down. The two kinds of news come over separate channels, so
 * it subscribes to both.
 */
#include "projects/samples/arena/player/UseKey.h"

#include "combat/highlights/IInteractiveBehaviour.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/player/PlayerArena.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {

void UseKey::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::InteractiveContainer, this);
}

void UseKey::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetCurrentInteract) near_ = parameters.Get<engine::Transform>();
  if (message != Message::Button || parameters.Get<ButtonKey>() != ButtonKey::Use) return;
  // PlayerArena doesn't unsubscribe this component when it takes the keys away, so IsSteered has
  // to be asked at each press.
  if (parameters.Get<ButtonMode>() != ButtonMode::Down || !near_ || !object->Get<PlayerArena>()->IsSteered())
    return;
  near_->object->Get<IInteractiveBehaviour>()->Use(object->Get<Fighter>()->ViewID());
}

ENGINE_TYPE(UseKey)

}  // namespace Morvik::Samples
