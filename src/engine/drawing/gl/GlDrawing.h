#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "engine/drawing/DrawList.h"
#include "engine/drawing/gl/GlContext.h"
#include "engine/drawing/gl/GlProgram.h"
#include "engine/drawing/gl/GlStore.h"
#include "engine/drawing/gl/GlTarget.h"

namespace engine {

// Makes pictures of draw lists, with OpenGL ES 3. What the driver refuses raises an exception.
class GlDrawing {
 public:
  explicit GlDrawing(std::unique_ptr<GlContext> context);

  // Whether the processor does the work of a graphics card.
  bool IsSoftware() const { return isSoftware_; }

  void Draw(const DrawList& list, Atlas& atlas);
  // The last picture, as in GlTarget.
  void Read(Texture& texture);
  bool CopyToWindow();

 private:
  void Upload(const DrawList& list);
  void Run(const DrawList& list, const DrawList::Step& step);
  void Prepare(const DrawList::Step& step, const DrawList::View& view);
  void DrawMeshes(const DrawList::Step& step);

  std::unique_ptr<GlContext> context_;
  GlTarget target_;
  GlStore store_;
  std::map<uint32_t, GlProgram> programs_;  // by their features
  uint32_t shapes_;                         // the vertex array of flat shapes
  uint32_t vertices_, indices_, instances_;
  uint32_t clampingSampler_, repeatingSampler_;
  bool isInShadowMap_ = false;
  bool isSoftware_;
};

}  // namespace engine
