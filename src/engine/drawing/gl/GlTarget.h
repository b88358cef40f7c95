#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/maths/Rect.h"

namespace engine {

// What is drawn into: the picture, which stays until the next one, a draft that filters read from, and the
// shadow maps of the sun.
class GlTarget {
 public:
  // Begins a picture, which shows the last one if that had the same size and smoothness. Raises an exception
  // if the graphics card has no room for it.
  void Begin(int32_t width, int32_t height, bool isSmooth);
  // Draws into the draft in place of the picture, until TakeDraft. It shows the last one. The active texture
  // unit may lose its texture.
  void BeginDraft();
  void CopyToDraft();  // the picture so far
  // Binds the draft to the active texture unit and goes on with the picture.
  void TakeDraft();
  // What is drawn into next: the picture (or its draft), or the shadow map of that number.
  void UsePicture();
  void UseShadowMap(size_t number, int32_t side);
  // Binds a map to the active texture unit. None may be bound while one is drawn into.
  void BindShadowMap(size_t number) const;
  void End();

  // An area of the finished picture in whole pixels, from its upper left corner on. A row begins `pitch`
  // bytes after the one above it. The format is GL_RGBA or GL_BGRA_EXT.
  void Read(const Rect& area, uint32_t format, uint8_t* pixels, size_t pitch) const;
  // False if there is none.
  bool CopyToWindow() const;

 private:
  struct Framebuffer {
    uint32_t name = 0;
    uint32_t buffers[2] = {};  // of colour and of depth
  };

  struct ShadowMap {
    uint32_t framebuffer = 0;
    uint32_t depths = 0;  // a texture
    int32_t side = 0;

    void Make(int32_t newSide);
  };

  void Make(Framebuffer& framebuffer, int32_t samples) const;
  void MakeDraft();
  uint32_t Picture() const { return isSmooth_ ? samples_.name : picture_.name; }
  void Copy(uint32_t from, uint32_t to) const;

  int32_t width_ = 0, height_ = 0;
  bool isSmooth_ = false;
  Framebuffer picture_;
  Framebuffer samples_;  // several for each pixel, of which a smooth picture is the mean
  uint32_t draft_ = 0;
  uint32_t draftColors_ = 0;  // a texture; 0 until one of the picture's size is needed
  bool isDrafting_ = false;
  std::vector<ShadowMap> shadowMaps_;
};

}  // namespace engine
