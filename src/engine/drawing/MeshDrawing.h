#pragma once

#include <unordered_map>
#include <vector>

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Lamps.h"

namespace engine {

class MeshRenderer;
class Painter;
class Viewpoint;

// Draws meshes: those that look alike and stand in the light of the same few lamps at once, as instances.
class MeshDrawing {
 public:
  // Those that light the meshes that follow.
  Lamps lamps;

  // Keeps a solid mesh for DrawSolids, if it or its shadow is seen. False for one that lets something
  // through.
  bool AddSolid(DrawList& list, const Viewpoint& viewpoint, const MeshRenderer& renderer);
  // All that were kept, and before them their shadows.
  void DrawSolids(Painter& painter, const Viewpoint& viewpoint);
  bool HasHoles(const DrawList::Sheet& sheet);  // whether it lets something through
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
  // A further pass over a large mesh, for lamps that the first had no room for.
  struct Pass {
    DrawList::LampSet lamps;
    Rect area;
  };
  // Instances that are drawn in one step.
  struct Group {
    DrawList::LampSet lamps;
    std::vector<DrawList::Instance> instances;
    std::vector<Pass> passes;  // only for a group of one
  };
  struct Batch {
    DrawList::Look look;
    float radius = 0;                        // of the largest instance
    std::vector<Group> groups;               // kept for their memory
    size_t groupCount = 0;                   // of those in use
    std::vector<DrawList::Instance> unseen;  // only their shadows are
    uint32_t first = 0, count = 0;           // of all its instances in the draw list

    Group& AddGroup(const DrawList::LampSet& lamps);
    // One that has these lamps too, and no more than `room` in all.
    Group& FindGroup(const DrawList::LampSet& lamps, int32_t room);
    void Clear();
  };
  struct Opacity {
    DrawList::Sheet sheet;
    bool hasHoles = false;
  };

  static Placed Place(DrawList& list, const MeshRenderer& renderer, const Color& color);
  static Lamps::Box BoxOf(const Geometry& geometry, const Placed& placed);
  // How far a wall opens for the subject.
  static float OpeningOf(const DrawList::View& view, const Geometry& geometry, const Placed& placed);
  static DrawList::Look LookOf(const MeshRenderer& renderer, const Placed& placed);
  static void AddInstances(DrawList& list, Batch& batch);
  static void AddSteps(Painter& painter, const Batch& batch);
  Batch& FindBatch(const DrawList::Look& look);
  void AddSeen(const DrawList& list, const Viewpoint& viewpoint, Batch& batch, const Placed& placed);

  std::vector<Batch> batches_;  // kept for their memory
  size_t batchCount_ = 0;       // of those in use
  std::unordered_multimap<const Geometry*, size_t> batchesOf_;
  std::vector<std::pair<float, size_t>> order_;  // of the batches, kept for its memory
  std::unordered_map<const Texture*, Opacity> opacities_;
};

}  // namespace engine
