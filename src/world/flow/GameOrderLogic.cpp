/*
 * Hears the messages of the UI and sends its own request to the scenes manager, which is
 * subscribed at the start if there is one.
 */
#include "world/flow/GameOrderLogic.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

void GameOrderLogic::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (IStatic* scenes = OptionalServices::ScenesManager()) AddSubscriber(scenes);
}

void GameOrderLogic::Reaction(Message message, const Params& parameters) {
  // A ToBattle with a scene's name gets no answer here.
  if (message == Message::ToBattle && parameters.Get<std::string>().empty()) {
    Event(Message::LoadLevelRequest, {});
  }
}

ENGINE_TYPE(GameOrderLogic)

}  // namespace Morvik
