#pragma once

#include <cstdint>

namespace engine {

class Texture;

// What is drawn into: the picture, which stays until the next one, and the sun's shadow map.
class GlTarget {
 public:
  // Begins a black picture. Raises an exception if the graphics card has no room for it.
  void Begin(int32_t width, int32_t height, bool isSmooth);
  // Which of the two is drawn into next. The map is bound to the active texture unit while it isn't.
  void UsePicture();
  void UseShadowMap();
  void End();

  // Of the finished picture; the texture has its size.
  void Read(Texture& texture) const;
  // False if there is none.
  bool CopyToWindow() const;

 private:
  struct Framebuffer {
    uint32_t name = 0;
    uint32_t buffers[2] = {};  // of colour and of depth
  };

  void Make(Framebuffer& framebuffer, int32_t samples) const;
  void Copy(uint32_t from, uint32_t to) const;

  int32_t width_ = 0, height_ = 0;
  bool isSmooth_ = false;
  Framebuffer picture_;
  Framebuffer samples_;  // several for each pixel, of which a smooth picture is the mean
  uint32_t shadows_ = 0;
  uint32_t shadowMap_ = 0;
};

}  // namespace engine
