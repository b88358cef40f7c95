#include "engine/graphics/Mesh.h"

#include <array>
#include <bit>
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
    const std::string& kind = words[0];
    if (kind == "v") AddPoint(words);
    if (kind == "vn") normals_.push_back(Direction(words));
    if (kind == "vt") places_.push_back({Real(words, 1), Real(words, 2)});
    if (kind == "g") bone_ = FindBone(words, 1);
    if (kind == "w") binding_ = {FindBone(words, 1), FindBone(words, 2), Real(words, 3)};
    if (kind == "s") smoothing_ = words.size() > 1 ? std::max(0, Text::ParseInt32(words[1]).value_or(0)) : 0;
    if (kind == "p" && bone_ >= 0)
      mesh_.bones[bone_].bindPose.position = -points_[PointOf(words, 1)].position;
    if (kind == "f") AddFace(words);
  }

  void Finish() {
    for (const auto& [vertex, key] : smoothed_) {
      const Vector3& sum = faceSums_[key];
      if (sum.Length() > 0) mesh_.normals[vertex] = sum / sum.Length();
    }
    if (lacksNormals_) mesh_.normals.clear();
    if (!hasColors_) mesh_.colors.clear();
    if (mesh_.bones.empty()) mesh_.bindings.clear();
  }

 private:
  struct Point {
    Vector3 position;
    Color color;
    Mesh::Binding binding;
  };
  // A smoothing group and a position. Not a point: the border between two colours is no edge.
  using SmoothPlace = std::pair<int32_t, std::array<uint32_t, 3>>;

  static float Real(const std::vector<std::string>& words, size_t i) {
    return i < words.size() ? Text::ParseFloat(words[i]).value_or(0) : 0;
  }

  static Vector3 Direction(const std::vector<std::string>& words) {
    return {-Real(words, 1), Real(words, 2), Real(words, 3)};
  }

  void AddPoint(const std::vector<std::string>& words) {
    const bool hasColor = words.size() >= 7;
    const Color color = hasColor ? Color{Real(words, 4), Real(words, 5), Real(words, 6), 1} : Color::White();
    points_.push_back({Direction(words), color, binding_});
    hasColors_ |= hasColor;
  }

  int32_t PointOf(const std::vector<std::string>& parts, size_t part) const {
    const int32_t point = Place(parts, part, points_.size());
    if (point < 0) throw std::out_of_range("names no point");
    return point;
  }

  int32_t FindBone(const std::vector<std::string>& words, size_t i) {
    if (i >= words.size()) return -1;
    size_t place = 0;
    while (place < mesh_.bones.size() && mesh_.bones[place].name != words[i]) place++;
    if (place == mesh_.bones.size()) mesh_.bones.push_back({words[i]});
    return static_cast<int32_t>(place);
  }

  SmoothPlace SmoothPlaceOf(int32_t vertex) const {
    return {smoothing_, std::bit_cast<std::array<uint32_t, 3>>(mesh_.vertices[vertex] + Vector3::Zero())};
  }

  int32_t FindVertex(const std::vector<std::string>& corner) {
    const int32_t number = PointOf(corner, 0), place = Place(corner, 1, places_.size()),
                  normal = Place(corner, 2, normals_.size());
    const auto vertex = static_cast<int32_t>(mesh_.vertices.size());
    auto [entry, isNew] =
        made_.try_emplace({number, place, normal, bone_, normal < 0 ? smoothing_ : 0}, vertex);
    if (!isNew) return entry->second;

    const Point& point = points_[number];
    mesh_.vertices.push_back(point.position);
    mesh_.colors.push_back(point.color);
    mesh_.uv.push_back(place < 0 ? Vector2() : places_[place]);
    mesh_.normals.push_back(normal < 0 ? Vector3() : normals_[normal]);
    mesh_.bindings.push_back(point.binding.bone >= 0 ? point.binding : Mesh::Binding{bone_});
    if (normal < 0 && smoothing_ > 0) smoothed_.emplace_back(vertex, SmoothPlaceOf(vertex));
    lacksNormals_ |= normal < 0 && smoothing_ == 0;
    return vertex;
  }

  void AddFace(const std::vector<std::string>& words) {
    std::vector<int32_t> corners;
    for (size_t i = 1; i < words.size(); i++) corners.push_back(FindVertex(Text::Split(words[i], '/')));
    Vector3 area;
    // Faces are counter-clockwise there.
    for (size_t i = 2; i < corners.size(); i++) {
      mesh_.triangles.insert(mesh_.triangles.end(), {corners[0], corners[i], corners[i - 1]});
      const Vector3& first = mesh_.vertices[corners[0]];
      area += (mesh_.vertices[corners[i]] - first).Cross(mesh_.vertices[corners[i - 1]] - first);
    }
    if (smoothing_ == 0 || !(area.Length() > 0)) return;
    for (int32_t corner : corners) faceSums_[SmoothPlaceOf(corner)] += area / area.Length();
  }

  Mesh& mesh_;
  std::vector<Point> points_;
  std::vector<Vector3> normals_;
  std::vector<Vector2> places_;
  std::map<std::array<int32_t, 5>, int32_t> made_;  // point, place, normal, bone and smoothing group: vertex
  std::map<SmoothPlace, Vector3> faceSums_;         // of the normals of the faces that meet there
  std::vector<std::pair<int32_t, SmoothPlace>> smoothed_;  // the vertices that take their normal from those
  Mesh::Binding binding_;                                  // of the points that follow
  int32_t bone_ = -1;                                      // of the present group
  int32_t smoothing_ = 0;
  bool lacksNormals_ = false;
  bool hasColors_ = false;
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

Mesh::Binding Mesh::BindingOf(size_t vertex) const {
  if (vertex >= bindings.size()) return {};
  auto known = [&](int32_t bone) { return static_cast<size_t>(bone) < bones.size() ? bone : -1; };
  const Binding& binding = bindings[vertex];
  return {known(binding.bone), known(binding.other), binding.share > 0 ? std::min(binding.share, 1.f) : 0};
}

void Mesh::MakeGeometry() const {
  engine::Geometry made(*this);
  if (!geometry_ || made != *geometry_) geometry_ = std::make_shared<const engine::Geometry>(std::move(made));
  isChanged_ = false;
}

ENGINE_ASSET(Mesh, ".obj")

}  // namespace engine
