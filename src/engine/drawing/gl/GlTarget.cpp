/*
 * Draws pictures into framebuffers of its own and hands them on to the window or to memory. Begin
 * sizes them and binds the one to draw into. A smooth picture is drawn into samples_, and only End
 * brings it to picture_, where Read and CopyToWindow look, so End has to come before them.
 * BeginDraft or CopyToDraft fills a texture that TakeDraft then binds for reading. Shadow maps
 * have framebuffers of their own; UsePicture leads back from them.
 */
#include "engine/drawing/gl/GlTarget.h"

#include <GLES3/gl3.h>

#include <cstring>
#include <memory>
#include <stdexcept>

namespace engine {

namespace {

// Every driver has so many.
constexpr int32_t sampleCount = 4;

void CheckFramebuffer() {
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
    throw std::runtime_error("the graphics card has no room for the picture");
  }
}

// Bound to the active unit.
GLuint NewTargetTexture(GLenum format, int32_t width, int32_t height) {
  GLuint name;
  glGenTextures(1, &name);
  glBindTexture(GL_TEXTURE_2D, name);
  glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return name;
}

}  // namespace

void GlTarget::Make(Framebuffer& framebuffer, int32_t samples) const {
  // The names are made once; a later call gives the same buffers new storage of the new size.
  if (!framebuffer.name) {
    glGenFramebuffers(1, &framebuffer.name);
    glGenRenderbuffers(2, framebuffer.buffers);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.name);
  auto attach = [&](GLuint buffer, GLenum format, GLenum place) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width_, height_);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
  };
  attach(framebuffer.buffers[0], GL_RGBA8, GL_COLOR_ATTACHMENT0);
  attach(framebuffer.buffers[1], GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
  CheckFramebuffer();
}

// It shares the depths of the picture, which needs none of its own while the draft is drawn.
void GlTarget::MakeDraft() {
  // Begin sets this to 0 when the size or smoothness changes, so the draft is made again at its
  // next use.
  if (draftColors_) return;
  if (!draft_) glGenFramebuffers(1, &draft_);
  draftColors_ = NewTargetTexture(GL_RGBA8, width_, height_);
  glBindFramebuffer(GL_FRAMEBUFFER, draft_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, draftColors_, 0);
  // The depths of picture_ serve even for a smooth picture: the draft has one sample a pixel, and
  // attachments with different counts make a framebuffer incomplete.
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, picture_.buffers[1]);
  glBindTexture(GL_TEXTURE_2D, 0);
  CheckFramebuffer();
}

void GlTarget::ShadowMap::Make(int32_t newSide) {
  if (!framebuffer) glGenFramebuffers(1, &framebuffer);
  // Storage from glTexStorage2D can't change its size, so a new texture takes its place. GL
  // ignores the name 0 of a first call.
  glDeleteTextures(1, &depths);
  depths = NewTargetTexture(GL_DEPTH_COMPONENT24, newSide, newSide);
  side = newSide;
  // This reaches the new map because NewTargetTexture leaves it bound. Without comparison, GL ES
  // counts a depth texture with linear filtering as incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depths, 0);
  CheckFramebuffer();
}

void GlTarget::Begin(int32_t width, int32_t height, bool isSmooth) {
  if (width != width_ || height != height_ || isSmooth != isSmooth_) {
    width_ = width;
    height_ = height;
    isSmooth_ = isSmooth;
    Make(picture_, 0);
    if (isSmooth) Make(samples_, sampleCount);
    glDeleteTextures(1, &draftColors_);
    draftColors_ = 0;
  }
  isDrafting_ = false;
  UsePicture();
}

void GlTarget::BeginDraft() {
  MakeDraft();
  isDrafting_ = true;
  UsePicture();
}

void GlTarget::CopyToDraft() {
  MakeDraft();
  // For a smooth picture this also merges the samples. The draft stays bound for drawing until
  // TakeDraft or UsePicture.
  Copy(Picture(), draft_);
}

void GlTarget::TakeDraft() {
  isDrafting_ = false;
  glBindFramebuffer(GL_FRAMEBUFFER, Picture());
  glBindTexture(GL_TEXTURE_2D, draftColors_);
}

void GlTarget::UsePicture() { glBindFramebuffer(GL_FRAMEBUFFER, isDrafting_ ? draft_ : Picture()); }

void GlTarget::UseShadowMap(size_t number, int32_t side) {
  // The reference below is taken after this, since growing may move the maps.
  if (number >= shadowMaps_.size()) shadowMaps_.resize(number + 1);
  ShadowMap& map = shadowMaps_[number];
  if (side != map.side) map.Make(side);
  // Reading a texture while drawing into it is undefined in GL. The viewport set below stays:
  // UsePicture doesn't set it back.
  glBindTexture(GL_TEXTURE_2D, 0);
  glBindFramebuffer(GL_FRAMEBUFFER, map.framebuffer);
  glViewport(0, 0, side, side);
}

// The number isn't checked, so UseShadowMap must have had it before.
void GlTarget::BindShadowMap(size_t number) const {
  glBindTexture(GL_TEXTURE_2D, shadowMaps_[number].depths);
}

void GlTarget::End() {
  if (isSmooth_) Copy(samples_.name, picture_.name);
}

void GlTarget::Copy(uint32_t from, uint32_t to) const {
  // The scissor would clip the copy too. It stays off afterwards.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  // Equal rectangles are a must when the source has several samples.
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

bool GlTarget::CopyToWindow() const {
  if (picture_.name) Copy(picture_.name, 0);
  return picture_.name;
}

void GlTarget::Read(const Rect& area, uint32_t format, uint8_t* pixels, size_t pitch) const {
  const auto width = static_cast<int32_t>(area.width), height = static_cast<int32_t>(area.height);
  const size_t length = size_t{4} * static_cast<size_t>(width);
  const auto rows = std::make_unique_for_overwrite<uint8_t[]>(length * static_cast<size_t>(height));
  glBindFramebuffer(GL_READ_FRAMEBUFFER, picture_.name);
  // GL counts rows from the bottom: in a picture 600 high, an area at y 10 with height 100 begins
  // at 600 - 10 - 100 = 490.
  glReadPixels(static_cast<int32_t>(area.x), height_ - static_cast<int32_t>(area.y) - height, width, height,
               format, GL_UNSIGNED_BYTE, rows.get());
  // They come from the bottom up.
  for (int32_t y = height - 1; y >= 0; y--, pixels += pitch) {
    std::memcpy(pixels, &rows[length * static_cast<size_t>(y)], length);
  }
}

}  // namespace engine
