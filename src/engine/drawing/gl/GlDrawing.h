#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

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

  // Only these areas; the rest stays as in the last picture.
  void Draw(const DrawList& list, Atlas& atlas, const std::vector<Rect>& areas);
  // Draws on a clear background into a texture of the list's size. The last picture stays as it is.
  void DrawCutOut(const DrawList& list, Atlas& atlas, Texture& texture);
  // Waits until all is drawn.
  void Finish();
  // The last picture, into a texture of its size.
  void Read(Texture& texture);
  // An area of it, whose pixels get the bytes blue, green, red and alpha. The rest is as in GlTarget.
  void Read(const Rect& area, uint8_t* pixels, size_t pitch);
  // False if there is none.
  bool CopyToWindow();

 private:
  void Upload(const DrawList& list);
  void DrawInto(GlTarget& target, const DrawList& list, Atlas& atlas, float alpha,
                const std::vector<Rect>& areas);
  // Nothing outside the clip is drawn.
  void Cut(const DrawList& list, const Rect& clip);
  void DrawShadows(GlTarget& target, const DrawList& list);
  void Run(GlTarget& target, const DrawList& list, const DrawList::Step& step);
  GlProgram& UseProgram(const DrawList& list, const DrawList::Step& step);
  void Prepare(const GlTarget& target, const DrawList& list, const DrawList::Step& step);
  void RunFilter(GlTarget& target, const DrawList& list, const DrawList::Step& step);
  void CoverView();
  void DrawDepth(const DrawList::Step& step);
  void DrawMeshes(const DrawList::Step& step);

  std::unique_ptr<GlContext> context_;
  GlTarget target_;
  GlTarget cutOutTarget_;
  GlStore store_;
  std::map<uint32_t, GlProgram> programs_;  // by their features
  uint32_t shapes_;                         // the vertex array of flat shapes
  uint32_t noVertices_;                     // the one for what covers a view
  uint32_t vertices_, indices_, instances_;
  uint32_t clampingSampler_, repeatingSampler_;
  Vector2 scale_ = {1, 1};  // the part of the target's width and height that the screen takes at present
  Rect area_;               // outside of which nothing is drawn at present
  bool isSoftware_;
};

}  // namespace engine
