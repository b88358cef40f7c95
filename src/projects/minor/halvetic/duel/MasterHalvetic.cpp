/*
 * Turns page changes into the phases of a duel: GameMode means Game, and any other page
 * WaitingForStart.
 */
#include "projects/minor/halvetic/duel/MasterHalvetic.h"

#include <utility>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "ui/pages/Page.h"

namespace Morvik {

void MasterHalvetic::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void MasterHalvetic::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  const bool isDuel = parameters.Get<Page>() == Page::GameMode;
  const GamePhase phase = isDuel ? GamePhase::Game : GamePhase::WaitingForStart;
  // The old phase is compared with the new one, so going from one ordinary page to another neither
  // disconnects nor tells anything.
  if (std::exchange(phase_, phase) == phase) return;
  // The room is opened or emptied before the phase is told; without a connector the phase is told
  // all the same.
  if (IConnector* connector = OptionalServices::Connector())
    isDuel ? connector->Connect("duel") : connector->Disconnect();
  Event(Message::GamePhase, {static_cast<int32_t>(phase)});
}

ENGINE_TYPE(MasterHalvetic)

}  // namespace Morvik
