#pragma once

#include "core/services/StaticBehaviour.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

class ConnectorPUN2;

// The room's events as messages, for the rules of a shooter. An INetPlayer in a payload travels as its id,
// and PlayerInstatiated arrives with the player of its id behind the payload. GamePhase counts only from the
// master. A Disconnect to the connector leaves the room.
class NetEventsDispatcher : public StaticBehaviour, public virtual INetEventsDispatcher {
 public:
  Morvik::StaticType StaticType() override { return StaticType::NetEventsDispatcher; }
  void Reaction(Message message, const Params& parameters) override;
  void RaiseEvent(NetEvent netEvent, const Params& parameters) override;
  void RaiseEventAll(NetEvent netEvent, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  void OnEventReceived(NetEvent netEvent, const Params& parameters);

  Link<ConnectorPUN2> connector_;
};

}  // namespace Morvik
