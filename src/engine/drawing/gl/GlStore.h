#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

class Atlas;

// The textures and meshes on the graphics card. Each goes there when it is first drawn, and leaves after its
// original has gone. Textures are bound to the active unit.
class GlStore {
 public:
  // Before each picture.
  void Update(Atlas& atlas);

  void Bind(const DrawList::Sheet& sheet);
  void Bind(FloatTexture& clip);
  // Its vertex array, in which the attributes of the instances are still to be set.
  void Bind(const std::shared_ptr<const Geometry>& geometry);
  // As a texture.
  void BindJoints(std::span<const Matrix> joints);

 private:
  struct StoredTexture {
    Link<Object> original;
    uint32_t version = 0;
    uint32_t name = 0;
  };
  struct StoredGeometry {
    std::weak_ptr<const Geometry> original;
    uint32_t array = 0;
    uint32_t buffers[2] = {};  // of vertices and of triangles
  };

  // True if it has to be filled.
  bool BindTextureOf(Object& original, uint32_t version);

  std::unordered_map<const Object*, StoredTexture> textures_;
  std::unordered_map<const Geometry*, StoredGeometry> geometries_;
  std::vector<uint32_t> pages_;
  uint32_t joints_ = 0;
};

// Says where an attribute of so many numbers stands in the bound buffer. Bytes are parts of 255.
void SetGlAttribute(uint32_t place, int32_t count, uint32_t type, size_t stride, size_t offset,
                    bool ofInstance = false);

}  // namespace engine
