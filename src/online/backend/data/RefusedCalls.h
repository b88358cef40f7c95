#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"

namespace Morvik {

// Tells the player of calls that the backend has refused: what he has got back, and what he has lost again.
class RefusedCalls : public engine::Object {
 public:
  // There was one, and the records are still as he has seen them.
  void Note();
  // The records are as the backend has them. Without a refusal, or when nothing has changed by it, he isn't
  // told.
  void Tell();

 private:
  engine::Map<std::string, double> seen_;  // amounts by the ids of their references
};

}  // namespace Morvik
