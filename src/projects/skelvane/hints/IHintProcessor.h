#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IActor;
class IPlayer;

// Asks for a hint when the local player walks up to its object.
class IHintProcessor : public virtual engine::Interface {
 public:
  // Of the unit that carries it, if one does.
  virtual IPlayer* ProcessorPlayer() = 0;
  virtual void SetProcessorPlayer(IPlayer* player) = 0;
  virtual IActor* ProcessorActor() = 0;
  virtual void SetProcessorActor(IActor* actor) = 0;
  // A player has come into its trigger, or has left it.
  virtual void OnEnter(IPlayer* player, IActor* actor) = 0;
  virtual void OnExit(IPlayer* player, IActor* actor) = 0;
};

}  // namespace Morvik
