#pragma once

#include <unordered_map>
#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

class Material;
class MeshRenderer;
class Painter;
class Viewpoint;

// Draws meshes: those that look alike at once, as instances.
class MeshDrawing {
 public:
  // Keeps a solid mesh for DrawSolids, if it or its shadow is seen. False for one that lets something
  // through.
  bool AddSolid(DrawList& list, const Viewpoint& viewpoint, const MeshRenderer& renderer);
  // All that were kept, and before them their shadows.
  void DrawSolids(Painter& painter, const Viewpoint& viewpoint);
  // One mesh, in its turn.
  void Draw(Painter& painter, const Viewpoint& viewpoint, const MeshRenderer& renderer, float alpha);

 private:
  // A mesh in its present place and pose.
  struct Placed {
    DrawList::Instance instance;
    Vector3 center;  // of a sphere that holds it
    float radius;
    bool isSkinned, isMirrored;
  };
  struct Batch {
    DrawList::Look look;
    std::vector<DrawList::Instance> seen;
    std::vector<DrawList::Instance> unseen;  // only their shadows are
  };

  static Placed Place(DrawList& list, const MeshRenderer& renderer, const Color& color);
  static DrawList::Look LookOf(const MeshRenderer& renderer, const Placed& placed);
  Batch& FindBatch(const DrawList::Look& look);

  std::vector<Batch> batches_;  // kept for their memory
  size_t batchCount_ = 0;       // of those in use
  std::unordered_multimap<const Geometry*, size_t> batchesOf_;
};

}  // namespace engine
