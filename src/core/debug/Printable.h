#pragma once

#include "engine/objects/Text.h"
#include "engine/objects/Value.h"

namespace Morvik {

// A parameter of a line for the log, as Text::Format takes it: objects and Values become their texts.
template <class P>
decltype(auto) Printable(const P& parameter) {
  if constexpr (engine::HasTextForm<P>) {
    return parameter;
  } else {
    return Value(parameter).ToText();
  }
}

}  // namespace Morvik
