#include "engine/graphics/Mesh.h"

#include <array>
#include <map>
#include <stdexcept>

#include "engine/objects/Ref.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

// Of the corner texts "7", "7/2", "7//3" and "7/2/3" the first two numbers count, and negative ones count
// from the end of what has been read so far.
int32_t Place(const std::vector<std::string>& corner, size_t part, size_t count) {
  if (part >= corner.size() || corner[part].empty()) return -1;
  int32_t number = Text::ParseInt32(corner[part]).value_or(0);
  int32_t place = number < 0 ? static_cast<int32_t>(count) + number : number - 1;
  if (place < 0 || place >= static_cast<int32_t>(count)) throw std::out_of_range("names a missing point");
  return place;
}

}  // namespace

Mesh* Mesh::Read(const std::string& file) {
  std::vector<Vector3> points;
  std::vector<Vector2> places;
  std::map<std::array<int32_t, 2>, int32_t> made;  // point and place: vertex
  auto* mesh = New<Mesh>();
  int number = 0;
  for (const std::string& line : Text::Split(ReadBytes(file), '\n')) {
    number++;
    std::vector<std::string> words;
    for (std::string& word : Text::Split(Text::Trim(line), ' ')) {
      if (!word.empty()) words.push_back(std::move(word));
    }
    if (words.empty()) continue;
    auto real = [&](size_t i) { return i < words.size() ? Text::ParseFloat(words[i]).value_or(0) : 0; };
    try {
      if (words[0] == "v") points.push_back({-real(1), real(2), real(3)});
      if (words[0] == "vt") places.push_back({real(1), real(2)});
      if (words[0] != "f") continue;
      std::vector<int32_t> corners;
      for (size_t i = 1; i < words.size(); i++) {
        std::vector<std::string> corner = Text::Split(words[i], '/');
        std::array<int32_t, 2> key = {Place(corner, 0, points.size()), Place(corner, 1, places.size())};
        if (key[0] < 0) throw std::out_of_range("names no point");
        auto [entry, isNew] = made.try_emplace(key, static_cast<int32_t>(mesh->vertices.size()));
        if (isNew) {
          mesh->vertices.push_back(points[key[0]]);
          mesh->uv.push_back(key[1] < 0 ? Vector2() : places[key[1]]);
        }
        corners.push_back(entry->second);
      }
      // Faces are counter-clockwise there.
      for (size_t i = 2; i < corners.size(); i++) {
        mesh->triangles.insert(mesh->triangles.end(), {corners[0], corners[i], corners[i - 1]});
      }
    } catch (const std::out_of_range& error) {
      throw std::runtime_error("Line " + std::to_string(number) + " " + error.what());
    }
  }
  return mesh;
}

ENGINE_ASSET(Mesh, ".obj")

}  // namespace engine
