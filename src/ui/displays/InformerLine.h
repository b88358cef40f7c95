#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Params.h"

namespace Morvik {

// The payload of InformerShow: a line for the log of the match.
struct InformerLine {
  std::string textKey;
  engine::Color color;
  float seconds = 2.5f;

  Params Payload() const { return {textKey, std::string(), seconds, color}; }
  static InformerLine Read(const Params& payload) {
    return {payload.Get<std::string>(), payload.Get<engine::Color>(), payload.Get<float>()};
  }
};

}  // namespace Morvik
