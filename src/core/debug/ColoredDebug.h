#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Object;
}

namespace Morvik {

enum class RichColor : int32_t;

// Lines of the log in colours of their own, outside the channels.
class ColoredDebug {
 public:
  // Each part in square brackets takes the next colour: Log("[Anna] hit [Ben]", this, {"lime", "red"}).
  static void Log(const std::string& message, engine::Object* context,
                  const std::vector<std::string>& colors);
  static void Log(const std::string& message, engine::Object* context, RichColor color);
};

}  // namespace Morvik
