#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Client;
}

namespace Morvik {

// A picture for the documentation: one screen, or several side by side.
class Picture {
 public:
  static constexpr int32_t width = 960, height = 540;

  // Adds what the client shows now. Its screen may be larger than its place here, which makes it smooth.
  void Take(engine::Client& client);
  void WriteJpeg(const std::string& file) const;

 private:
  struct Screen {
    int32_t width, height;
    std::vector<uint8_t> pixels;  // red, green, blue
  };

  std::vector<Screen> screens_;
};

}  // namespace Morvik
