#include "engine/drawing/ChangedAreas.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

using Step = DrawList::Step;

// Each area takes a pass over the whole list.
constexpr size_t mostAreas = 4;
// Of the screen; more is as fast in one pass.
constexpr float largestPart = 0.7f;

float SizeOf(const Rect& area) { return area.width * area.height; }

Rect Union(const Rect& a, const Rect& b) {
  const float left = std::min(a.x, b.x), top = std::min(a.y, b.y);
  return {left, top, std::max(a.Max().x, b.Max().x) - left, std::max(a.Max().y, b.Max().y) - top};
}

bool IsFlat(const DrawList& list) {
  using Action = DrawList::Action;
  return list.instances.empty() && std::ranges::all_of(list.steps, [](const Step& step) {
           return step.action == Action::Clear || step.action == Action::ClearDepth ||
                  step.action == Action::WorldShapes || step.action == Action::Shapes;
         });
}

// But for their shapes.
bool AreAlike(Step a, const Step& b) {
  a.first = b.first;
  a.count = b.count;
  return a == b;
}

// The shapes of one step.
struct Shapes {
  const DrawList& list;
  const Step& step;

  const DrawList::Vertex& Corner(uint32_t place) const {
    return list.vertices[list.indices[step.first + place]];
  }
  bool HasSameTriangle(uint32_t place, const Shapes& other, uint32_t otherPlace) const {
    for (uint32_t i = 0; i < 3; i++) {
      if (std::memcmp(&Corner(place + i), &other.Corner(otherPlace + i), sizeof(DrawList::Vertex)) != 0)
        return false;
    }
    return true;
  }
  // Where a triangle is on the screen, with a pixel around it.
  Rect AreaOf(uint32_t place) const {
    const DrawList::View& view = list.views[step.view];
    Vector2 low{1e9f, 1e9f}, high = -low;
    for (uint32_t i = 0; i < 3; i++) {
      const Vector4 seen = view.fromWorld.Apply(Corner(place + i).position);
      if (!(seen.w > 0)) return step.clip;  // partly behind the viewer, it may reach anywhere
      const Vector2 at = {view.screen.x + (1 + seen.x / seen.w) * view.screen.width / 2,
                          view.screen.y + (1 - seen.y / seen.w) * view.screen.height / 2};
      low = {std::min(low.x, at.x), std::min(low.y, at.y)};
      high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    const float left = std::floor(low.x) - 1, top = std::floor(low.y) - 1;
    const Rect area = {left, top, std::ceil(high.x) + 1 - left, std::ceil(high.y) + 1 - top};
    return area.Overlap(step.clip);
  }
};

class Collection {
 public:
  std::vector<Rect> areas;

  void Add(Rect area) {
    if (SizeOf(area) <= 0) return;
    for (size_t i = 0; i < areas.size();) {
      if (SizeOf(area.Overlap(areas[i])) > 0) {
        area = Union(Take(i), area);
        i = 0;
      } else {
        i++;
      }
    }
    if (areas.size() < mostAreas) return areas.push_back(area);
    const auto growth = [&](const Rect& other) { return SizeOf(Union(other, area)) - SizeOf(other); };
    const auto nearest = std::ranges::min_element(areas, {}, growth);
    Add(Union(Take(static_cast<size_t>(nearest - areas.begin())), area));
  }
  void Add(const Shapes& shapes, uint32_t from, uint32_t to) {
    for (uint32_t place = from; place < to; place += 3) Add(shapes.AreaOf(place));
  }

  void Compare(const Shapes& before, const Shapes& now) {
    uint32_t oldEnd = before.step.count, end = now.step.count;
    if (!AreAlike(before.step, now.step)) {
      Add(before.step.clip);
      Add(now.step.clip);
    } else if (oldEnd == end) {
      for (uint32_t place = 0; place < end; place += 3) {
        if (now.HasSameTriangle(place, before, place)) continue;
        Add(before.AreaOf(place));
        Add(now.AreaOf(place));
      }
    } else {
      // Something has come or gone in the middle, such as a letter.
      uint32_t start = 0;
      while (start < std::min(oldEnd, end) && now.HasSameTriangle(start, before, start)) start += 3;
      while (std::min(oldEnd, end) > start && now.HasSameTriangle(end - 3, before, oldEnd - 3)) {
        oldEnd -= 3;
        end -= 3;
      }
      Add(before, start, oldEnd);
      Add(now, start, end);
    }
  }

 private:
  Rect Take(size_t place) {
    const Rect taken = areas[place];
    areas.erase(areas.begin() + static_cast<ptrdiff_t>(place));
    return taken;
  }
};

}  // namespace

std::vector<Rect> ChangedAreas::Between(const DrawList& before, const DrawList& now) {
  const Rect screen = now.views.at(0).screen;
  // Of a smooth picture, whose pixels consist of several samples, not every driver clears a part as it
  // should.
  const bool isComparable = before.detail == now.detail && now.detail != Detail::Best &&
                            before.atlasVersion == now.atlasVersion && before.views == now.views &&
                            before.steps.size() == now.steps.size() && IsFlat(before) && IsFlat(now);
  if (!isComparable) return {screen};
  Collection changes;
  for (size_t i = 0; i < now.steps.size(); i++)
    changes.Compare({before, before.steps[i]}, {now, now.steps[i]});
  float size = 0;
  for (const Rect& area : changes.areas) size += SizeOf(area);
  return size > largestPart * SizeOf(screen) ? std::vector{screen} : changes.areas;
}

}  // namespace engine
