#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

// A notice that waits for its banner.
class GameNotification : public engine::Object {
 public:
  GameNotification(std::string type, int32_t priority, Params parameters)
      : type_(std::move(type)), priority_(priority), parameters_(std::move(parameters)) {}

  // The queue in which it stands.
  const std::string& Type() const { return type_; }
  void SetType(const std::string& type) { type_ = type; }
  // The smaller one is shown first.
  int32_t Priority() const { return priority_; }
  void SetPriority(int32_t priority) { priority_ = priority; }
  // The path of an icon, the key of a text, and perhaps its seconds as a float.
  const Params& Parameters() const { return parameters_; }
  void SetParameters(const Params& parameters) { parameters_ = parameters; }

 private:
  std::string type_;
  int32_t priority_;
  Params parameters_;
};

}  // namespace Morvik
