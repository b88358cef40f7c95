#include "engine/graphics/Mesh.h"

#include <array>
#include <map>
#include <stdexcept>

#include "engine/graphics/Geometry.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

// One number of a corner text such as "7", "7/2", "7//3" or "7/2/3"; -1 where it is left out. Negative ones
// count from the end of what has been read so far.
int32_t Place(const std::vector<std::string>& corner, size_t part, size_t count) {
  if (part >= corner.size() || corner[part].empty()) return -1;
  int32_t number = Text::ParseInt32(corner[part]).value_or(0);
  int32_t place = number < 0 ? static_cast<int32_t>(count) + number : number - 1;
  if (place < 0 || place >= static_cast<int32_t>(count)) throw std::out_of_range("names a missing point");
  return place;
}

// Builds a mesh from the lines of an OBJ file.
class ObjReader {
 public:
  explicit ObjReader(Mesh& mesh) : mesh_(mesh) {}

  void Read(const std::vector<std::string>& words) {
    auto real = [&](size_t i) { return i < words.size() ? Text::ParseFloat(words[i]).value_or(0) : 0; };
    const std::string& kind = words[0];
    if (kind == "v") points_.push_back({-real(1), real(2), real(3)});
    if (kind == "vn") normals_.push_back({-real(1), real(2), real(3)});
    if (kind == "vt") places_.push_back({real(1), real(2)});
    if (kind == "g") bone_ = words.size() > 1 ? FindBone(words[1]) : -1;
    if (kind == "p" && bone_ >= 0) mesh_.bones[bone_].bindPose.position = -points_[Point(words, 1)];
    if (kind == "f") AddFace(words);
  }

  void Finish() {
    if (lacksNormals_) mesh_.normals.clear();
    if (mesh_.bones.empty()) mesh_.vertexBones.clear();
  }

 private:
  int32_t Point(const std::vector<std::string>& parts, size_t part) const {
    const int32_t point = Place(parts, part, points_.size());
    if (point < 0) throw std::out_of_range("names no point");
    return point;
  }

  int32_t FindBone(const std::string& name) {
    size_t place = 0;
    while (place < mesh_.bones.size() && mesh_.bones[place].name != name) place++;
    if (place == mesh_.bones.size()) mesh_.bones.push_back({name});
    return static_cast<int32_t>(place);
  }

  int32_t FindVertex(const std::vector<std::string>& corner) {
    const int32_t point = Point(corner, 0), place = Place(corner, 1, places_.size()),
                  normal = Place(corner, 2, normals_.size());
    auto [entry, isNew] =
        made_.try_emplace({point, place, normal, bone_}, static_cast<int32_t>(mesh_.vertices.size()));
    if (isNew) {
      mesh_.vertices.push_back(points_[point]);
      mesh_.uv.push_back(place < 0 ? Vector2() : places_[place]);
      mesh_.normals.push_back(normal < 0 ? Vector3() : normals_[normal]);
      mesh_.vertexBones.push_back(bone_);
      lacksNormals_ |= normal < 0;
    }
    return entry->second;
  }

  void AddFace(const std::vector<std::string>& words) {
    std::vector<int32_t> corners;
    for (size_t i = 1; i < words.size(); i++) corners.push_back(FindVertex(Text::Split(words[i], '/')));
    // Faces are counter-clockwise there.
    for (size_t i = 2; i < corners.size(); i++) {
      mesh_.triangles.insert(mesh_.triangles.end(), {corners[0], corners[i], corners[i - 1]});
    }
  }

  Mesh& mesh_;
  std::vector<Vector3> points_, normals_;
  std::vector<Vector2> places_;
  std::map<std::array<int32_t, 4>, int32_t> made_;  // point, place, normal and bone: vertex
  int32_t bone_ = -1;                               // of the present group
  bool lacksNormals_ = false;
};

}  // namespace

Mesh* Mesh::Read(const std::string& file) {
  auto* mesh = New<Mesh>();
  ObjReader reader(*mesh);
  int number = 0;
  for (const std::string& line : Text::Split(ReadBytes(file), '\n')) {
    number++;
    std::vector<std::string> words = Text::Split(Text::Trim(Text::Replace(line, "\t", " ")), ' ');
    std::erase(words, "");
    try {
      if (!words.empty()) reader.Read(words);
    } catch (const std::out_of_range& error) {
      throw std::runtime_error("Line " + std::to_string(number) + " " + error.what());
    }
  }
  reader.Finish();
  return mesh;
}

int32_t Mesh::BoneOf(size_t vertex) const {
  return vertex < vertexBones.size() && size_t(vertexBones[vertex]) < bones.size() ? vertexBones[vertex] : -1;
}

void Mesh::MakeGeometry() const {
  engine::Geometry made(*this);
  if (!geometry_ || made != *geometry_) geometry_ = std::make_shared<const engine::Geometry>(std::move(made));
  isChanged_ = false;
}

ENGINE_ASSET(Mesh, ".obj")

}  // namespace engine
