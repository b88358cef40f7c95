/*
 * Reads OBJ text into a mesh and makes the geometry that is drawn from it. Read hands the lines in
 * order to an ObjReader, which carries the present bone, binding and smoothing group from line to
 * line. Faces make a vertex for each new combination of point, texture place, normal, bone and
 * smoothing group, and add up face normals. Finish must come after the last line: it turns those
 * sums into normals and drops the lists that aren't needed.
 */
#include "engine/graphics/Mesh.h"

#include <algorithm>
#include <array>
#include <bit>
#include <stdexcept>
#include <unordered_map>

#include "engine/graphics/Geometry.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

using Words = std::vector<std::string_view>;

// The words are views into the line, so its text must outlive them. Counting '\r' as blank copes
// with Windows line ends.
void SplitWords(std::string_view line, Words& words) {
  const auto isBlank = [](char c) { return c == ' ' || c == '\t' || c == '\r'; };
  words.clear();
  for (auto at = line.begin(); at != line.end();) {
    const auto end = std::find_if(at, line.end(), isBlank);
    if (end != at) words.emplace_back(at, end);
    at = std::find_if_not(end, line.end(), isBlank);
  }
}

// The first part of a corner text such as "7", "7/2", "7//3" or "7/2/3", which it takes off.
std::string_view TakePart(std::string_view& corner) {
  // Without a slash, find returns npos and min makes that the whole length. "7//3" yields "7", an
  // empty part and "3", and after that only empty ones.
  const size_t end = std::min(corner.find('/'), corner.size());
  const std::string_view part = corner.substr(0, end);
  corner.remove_prefix(std::min(end + 1, corner.size()));
  return part;
}

// -1 where the number is left out. Negative ones count from the end of what has been read so far.
int32_t Place(std::string_view text, size_t count) {
  if (text.empty()) return -1;
  int32_t number = Text::ParseInt32(text).value_or(0);
  // With 10 points read, "3" is place 2 and "-1" is place 9. Zero, "11" and unreadable text, which
  // counts as 0, all throw.
  int32_t place = number < 0 ? static_cast<int32_t>(count) + number : number - 1;
  if (place < 0 || place >= static_cast<int32_t>(count)) throw std::out_of_range("names a missing point");
  return place;
}

// Values by a number and a key, for numbers that have few keys each. Large meshes spend most of their loading
// here, where a map would ask for memory again and again.
template <class Key, class Value>
class Chains {
 public:
  // The value, and whether it has just been made.
  std::pair<Value&, bool> Find(int32_t number, const Key& key) {
    // The number must not be negative. The returned reference holds only until a later call adds
    // an entry, as the list may then move.
    if (number >= std::ssize(first_)) first_.resize(number + 1, -1);
    for (int32_t i = first_[number]; i >= 0; i = entries_[i].next) {
      if (entries_[i].key == key) return {entries_[i].value, false};
    }
    // The new entry becomes the head of its number's chain, and the former head, or -1, becomes
    // its next.
    entries_.push_back({key, {}, std::exchange(first_[number], static_cast<int32_t>(entries_.size()))});
    return {entries_.back().value, true};
  }

 private:
  struct Entry {
    Key key;
    Value value;
    int32_t next;  // of the same number
  };
  std::vector<int32_t> first_;
  std::vector<Entry> entries_;
};

// Builds a mesh from the lines of an OBJ file.
class ObjReader {
 public:
  explicit ObjReader(Mesh& mesh) : mesh_(mesh) {}

  // Needs at least one word. Lines of other kinds, such as comments, are passed over.
  void Read(const Words& words) {
    const std::string_view kind = words[0];
    if (kind == "v") AddPoint(words);
    if (kind == "vn") normals_.push_back(Direction(words));
    if (kind == "vt") places_.push_back({Real(words, 1), Real(words, 2)});
    if (kind == "g") bone_ = FindBone(words, 1);
    if (kind == "w") binding_ = {FindBone(words, 1), FindBone(words, 2), Real(words, 3)};
    // "s off" isn't a number, so it becomes 0 like "s 0", which ends smoothing.
    if (kind == "s") smoothing_ = words.size() > 1 ? std::max(0, Text::ParseInt32(words[1]).value_or(0)) : 0;
    if (kind == "p" && bone_ >= 0) {
      const int32_t point = PointOf(words.size() > 1 ? words[1] : std::string_view());
      // The opposite of the point's position brings that point to the bone's origin: (0, 2, 0)
      // gives (0, -2, 0).
      mesh_.bones[bone_].bindPose.position = -points_[point].position;
    }
    if (kind == "f") AddFace(words);
  }

  void Finish() {
    // Only now are the sums complete, since any later face could still have added to them. A sum
    // of zero leaves the normal at zero.
    for (const auto& [vertex, site, group] : smoothed_) {
      const Vector3& sum = faceSums_.Find(site, group).first;
      if (sum.Length() > 0) mesh_.normals[vertex] = sum / sum.Length();
    }
    // A single vertex without a normal or smoothing group discards all normals; Geometry then
    // guesses them for the whole mesh.
    if (lacksNormals_) mesh_.normals.clear();
    if (!hasColors_) mesh_.colors.clear();
    if (mesh_.bones.empty()) mesh_.bindings.clear();
  }

 private:
  struct Point {
    Vector3 position;
    Color color;
    Mesh::Binding binding;
    int32_t site = -1;  // the same for all points at one place: the border between two colours is no edge
  };
  using Corner = std::array<int32_t, 4>;  // place, normal, bone and smoothing group
  struct Smoothed {
    int32_t vertex, site, group;
  };
  using Position = std::array<uint32_t, 3>;
  struct PositionHash {
    size_t operator()(const Position& position) const {
      uint64_t hash = 0;
      for (const uint32_t part : position) hash = (hash ^ part) * 0x9E3779B97F4A7C15u;
      // Multiplying carries changes upwards only, so the upper half is folded back into the lower
      // bits.
      return hash ^ hash >> 32;
    }
  };

  static float Real(const Words& words, size_t i) {
    return i < words.size() ? Text::ParseFloat(words[i]).value_or(0) : 0;
  }

  // Negating x mirrors the shape, which would turn the faces' cross products inwards. The swapped
  // corners in AddFace turn them out again.
  static Vector3 Direction(const Words& words) { return {-Real(words, 1), Real(words, 2), Real(words, 3)}; }

  void AddPoint(const Words& words) {
    // Seven words are the kind, three coordinates and three parts of a colour; with fewer the
    // point is white.
    const bool hasColor = words.size() >= 7;
    const Color color = hasColor ? Color{Real(words, 4), Real(words, 5), Real(words, 6), 1} : Color::White();
    points_.push_back({Direction(words), color, binding_});
    hasColors_ |= hasColor;
  }

  int32_t PointOf(std::string_view number) const {
    const int32_t point = Place(number, points_.size());
    // Place allows an empty number for texture places and normals, but a corner can't do without
    // its point.
    if (point < 0) throw std::out_of_range("names no point");
    return point;
  }

  int32_t FindBone(const Words& words, size_t i) {
    if (i >= words.size()) return -1;
    size_t place = 0;
    while (place < mesh_.bones.size() && mesh_.bones[place].name != words[i]) place++;
    // The first mention makes the bone, so "g" and "w" lines may name it in either order.
    if (place == mesh_.bones.size()) mesh_.bones.push_back({std::string(words[i])});
    return static_cast<int32_t>(place);
  }

  int32_t SiteOf(Point& point) {
    if (point.site < 0) {
      // Adding zero turns -0 into 0, so that both give the same bits and the same site.
      const auto position = std::bit_cast<Position>(point.position + Vector3::Zero());
      point.site = sites_.try_emplace(position, static_cast<int32_t>(sites_.size())).first->second;
    }
    return point.site;
  }

  int32_t FindVertex(int32_t number, std::string_view rest) {
    const int32_t place = Place(TakePart(rest), places_.size());
    const int32_t normal = Place(TakePart(rest), normals_.size());
    // The smoothing group counts only where the normal is left out, so corners with a normal of
    // their own aren't split by it.
    const auto [vertex, isNew] =
        made_.Find(number, Corner{place, normal, bone_, normal < 0 ? smoothing_ : 0});
    if (!isNew) return vertex;

    // This refers into made_, so the assignment also records the vertex for later corners with the
    // same key.
    vertex = static_cast<int32_t>(mesh_.vertices.size());
    Point& point = points_[number];
    mesh_.vertices.push_back(point.position);
    mesh_.colors.push_back(point.color);
    mesh_.uv.push_back(place < 0 ? Vector2() : places_[place]);
    mesh_.normals.push_back(normal < 0 ? Vector3() : normals_[normal]);
    // A binding from a "w" line goes before the bone of the present group.
    mesh_.bindings.push_back(point.binding.bone >= 0 ? point.binding : Mesh::Binding{bone_});
    if (normal < 0 && smoothing_ > 0) smoothed_.push_back({vertex, SiteOf(point), smoothing_});
    lacksNormals_ |= normal < 0 && smoothing_ == 0;
    return vertex;
  }

  void AddFace(const Words& words) {
    corners_.clear();
    sitesOfFace_.clear();
    for (size_t i = 1; i < words.size(); i++) {
      std::string_view rest = words[i];
      const int32_t point = PointOf(TakePart(rest));
      corners_.push_back(FindVertex(point, rest));
      if (smoothing_ > 0) sitesOfFace_.push_back(SiteOf(points_[point]));
    }
    // Corners 0, 1, 2, 3 become the triangles 0, 2, 1 and 0, 3, 2. Their cross products add up to
    // the normal of the whole face.
    Vector3 area;
    // Faces are counter-clockwise there.
    for (size_t i = 2; i < corners_.size(); i++) {
      for (const int32_t corner : {corners_[0], corners_[i], corners_[i - 1]})
        mesh_.triangles.push_back(corner);
      const Vector3& first = mesh_.vertices[corners_[0]];
      area += (mesh_.vertices[corners_[i]] - first).Cross(mesh_.vertices[corners_[i - 1]] - first);
    }
    // Written as a negation so that NaN is turned away as well as a face without area.
    if (!(area.Length() > 0)) return;
    // Dividing by the length lets each face count equally, however large it is.
    for (const int32_t site : sitesOfFace_) faceSums_.Find(site, smoothing_).first += area / area.Length();
  }

  Mesh& mesh_;
  std::vector<Point> points_;
  std::vector<Vector3> normals_;
  std::vector<Vector2> places_;
  Chains<Corner, int32_t> made_;  // vertices, by their point
  std::unordered_map<Position, int32_t, PositionHash> sites_;
  Chains<int32_t, Vector3> faceSums_;  // of the normals of the faces that meet there, by site and group
  std::vector<Smoothed> smoothed_;     // the vertices that take their normal from those
  Mesh::Binding binding_;              // of the points that follow
  int32_t bone_ = -1;                  // of the present group
  int32_t smoothing_ = 0;
  bool lacksNormals_ = false;
  bool hasColors_ = false;
  std::vector<int32_t> corners_, sitesOfFace_;  // of the present face
};

}  // namespace

Mesh* Mesh::Read(const std::string& file) {
  auto* mesh = New<Mesh>();
  ObjReader reader(*mesh);
  const std::string text = ReadBytes(file);
  Words words;
  int number = 0;
  for (size_t at = 0; at < text.size();) {
    // The last line may lack its line break; min then ends it with the text.
    const size_t end = std::min(text.find('\n', at), text.size());
    number++;
    SplitWords(std::string_view(text).substr(at, end - at), words);
    at = end + 1;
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
  // The cast makes -1 huge, so it fails the test just as a number past the last bone does.
  auto known = [&](int32_t bone) { return static_cast<size_t>(bone) < bones.size() ? bone : -1; };
  const Binding& binding = bindings[vertex];
  return {known(binding.bone), known(binding.other), binding.share > 0 ? std::min(binding.share, 1.f) : 0};
}

void Mesh::MakeGeometry() const {
  engine::Geometry made(*this);
  // Equal geometry keeps the old pointer, so that meshes sharing it still do. Otherwise a new
  // object replaces it, and other holders keep theirs unchanged.
  if (!geometry_ || made != *geometry_) geometry_ = std::make_shared<const engine::Geometry>(std::move(made));
  isChanged_ = false;
}

ENGINE_ASSET(Mesh, ".obj")

}  // namespace engine
