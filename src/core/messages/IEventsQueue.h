#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

enum class Page : int32_t;

// Keeps requests for pages that mustn't interrupt the player, and sends them one at a time when the player is
// back on the hub page: the highest priority first, the earliest among equals.
class IEventsQueue : public virtual IStatic {
 public:
  // The priority of an answer to what the player has just done. Late, it would speak of something else.
  static constexpr int32_t answer = 1;

  // For the service `emitter`, with priority 0 unless told. An immediate one asks for a release at once.
  virtual void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate,
                          const Params& parameters) = 0;
  virtual void AddToQueue(Morvik::StaticType emitter, Message message, bool immediate, int32_t priority,
                          const Params& parameters) = 0;
  // The first one that asks for this page.
  virtual void RemoveFromQueue(Page page) = 0;
  // Releases the next one. The page is the one that the player has just left.
  virtual void SendFromQueue() = 0;
  virtual void SendFromQueue(Page page) = 0;
  // A window of this page was hidden.
  virtual void CloseWindow(Page page) = 0;
};

}  // namespace Morvik
