#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "units/bots/AIAction.h"

namespace Morvik {

class IAI;

// One step of a bot's work. Its brain processes it again and again until it has ended.
class AIActionBase : public engine::Object {
 public:
  int32_t Priority = 0;  // no brain goes by it
  bool Ended = false;

  explicit AIActionBase(IAI* owner);

  virtual AIAction ActionType() { return AIAction::None; }
  virtual void Begin();
  // Begins it the first time. Every kind calls this first.
  virtual void Process();
  // Tells the brain, once.
  virtual void End();
  // Seconds since it began, to a hundredth.
  float Left() const;
  // "7=>[AI] Anna::False": its number, its brain and whether it has ended.
  std::string ToString() override;

 protected:
  // Exactly.
  float Elapsed() const;

  const int64_t actionNumber;  // among all actions of the client, from 0
  Link<IAI> owner;
  bool begun = false;
  float startTime = 0;
};

}  // namespace Morvik
