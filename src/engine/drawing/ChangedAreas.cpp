#include "engine/drawing/ChangedAreas.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <optional>
#include <span>
#include <tuple>

#include "engine/graphics/Geometry.h"

namespace engine {

namespace {

using Step = DrawList::Step;

// Each area takes a pass over the whole list. So two are drawn as one if that adds no more pixels than this
// for each step.
constexpr float pixelsPerStep = 50;
constexpr size_t mostAreas = 16;
// So many corners of triangles take as long as a further step.
constexpr size_t cornersPerStep = 600;
constexpr uint32_t flatCornersPerStep = 60;
// So many texels of the shadow map take as long as a corner of a triangle.
constexpr float texelsPerCorner = 10;
// So many pixels away the filter still looks at others.
constexpr float filterReach = 4;
// Of the screen; more is as fast in one pass.
constexpr float largestPart = 0.7f;

float SizeOf(const Rect& area) { return area.width * area.height; }

Rect Union(const Rect& a, const Rect& b) {
  if (SizeOf(a) <= 0) return b;
  if (SizeOf(b) <= 0) return a;
  const float left = std::min(a.x, b.x), top = std::min(a.y, b.y);
  return {left, top, std::max(a.Max().x, b.Max().x) - left, std::max(a.Max().y, b.Max().y) - top};
}

bool Has(const DrawList& list, DrawList::Action action) {
  return std::ranges::count(list.steps, action, &Step::action) > 0;
}

// Of a smooth picture, whose pixels consist of several samples, not every driver clears a part as it should.
// Waves carry a change to other places.
bool HasParts(const DrawList& list) {
  return list.detail != Detail::Best && !Has(list, DrawList::Action::Waves);
}

// But for their shapes.
bool AreAlike(const Step& a, const Step& b) {
  const auto parts = [](const Step& step) {
    return std::tie(step.action, step.view, step.clip, step.color, step.look, step.lamps, step.waves);
  };
  return parts(a) == parts(b);
}

struct Box {
  Vector3 low = Vector3::One() * 1e9f, high = -low;

  void Add(const Vector3& point) {
    for (float Vector3::*axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
      low.*axis = std::min(low.*axis, point.*axis);
      high.*axis = std::max(high.*axis, point.*axis);
    }
  }
};

// Where something between these corners is on the screen.
Rect AreaOf(const DrawList::View& view, const Rect& clip, std::span<const Vector4> corners) {
  Vector2 low{1e9f, 1e9f}, high = -low;
  for (const Vector4& seen : corners) {
    if (!(seen.w > 0)) return clip;  // partly behind the viewer, it may reach anywhere
    const Vector2 at = {view.screen.x + (1 + seen.x / seen.w) * view.screen.width / 2,
                        view.screen.y + (1 - seen.y / seen.w) * view.screen.height / 2};
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
  }
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Overlap(clip);
}

std::array<Vector4, 8> CornersOf(const DrawList::View& view, const Box& box) {
  std::array<Vector4, 8> corners;
  for (size_t i = 0; i < corners.size(); i++) {
    corners[i] = view.fromWorld.Apply(
        {(i & 1 ? box.high : box.low).x, (i & 2 ? box.high : box.low).y, (i & 4 ? box.high : box.low).z});
  }
  return corners;
}

// A box that reaches behind the viewer is halved up to so many times, to find its parts that are in view.
Rect AreaOf(const DrawList::View& view, const Rect& clip, const Box& box, int32_t halvings = 6) {
  const std::array<Vector4, 8> corners = CornersOf(view, box);
  const auto areAll = [&](auto is) { return std::ranges::all_of(corners, is); };
  if (areAll([](const Vector4& at) { return at.x > at.w; }) ||
      areAll([](const Vector4& at) { return at.x < -at.w; }) ||
      areAll([](const Vector4& at) { return at.y > at.w; }) ||
      areAll([](const Vector4& at) { return at.y < -at.w; }))
    return {};  // beside the view
  if (halvings == 0 || areAll([](const Vector4& at) { return at.w > 0; })) return AreaOf(view, clip, corners);
  const Vector3 size = box.high - box.low;
  float Vector3::*const longest = size.x > std::max(size.y, size.z) ? &Vector3::x
                                  : size.y > size.z                 ? &Vector3::y
                                                                    : &Vector3::z;
  Box first = box, second = box;
  first.high.*longest = second.low.*longest = (box.low.*longest + box.high.*longest) / 2;
  return Union(AreaOf(view, clip, first, halvings - 1), AreaOf(view, clip, second, halvings - 1));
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
  Rect AreaOf(uint32_t place) const {
    const DrawList::View& view = list.views[step.view];
    std::array<Vector4, 3> corners;
    for (uint32_t i = 0; i < 3; i++) corners[i] = view.fromWorld.Apply(Corner(place + i).position);
    return engine::AreaOf(view, step.clip, corners);
  }
};

// What a box covers of the shadow map, in texels: a hexagon.
struct Silhouette {
  Vector2 center;
  std::array<Vector2, 3> halfEdges;

  Silhouette(const Matrix& toMap, const Box& box, float side)
      : center(toMap.TransformPoint((box.low + box.high) / 2).XY() * side) {
    const Vector3 half = (box.high - box.low) * (side / 2);
    halfEdges = {toMap.right.XY() * half.x, toMap.up.XY() * half.y, toMap.forward.XY() * half.z};
  }

  // From its centre, times the length of the direction.
  float Reach(const Vector2& way) const {
    float reach = 0;
    for (const Vector2& edge : halfEdges) reach += std::abs(way.Dot(edge));
    return reach;
  }
  bool Meets(const Rect& part) const {
    const Vector2 half = part.Size() / 2, away = Vector2{part.x, part.y} + half - center;
    return std::ranges::all_of(halfEdges, [&](const Vector2& edge) {
      const Vector2 across = {-edge.y, edge.x};
      return std::abs(across.Dot(away)) <=
             Reach(across) + std::abs(across.x) * half.x + std::abs(across.y) * half.y;
    });
  }
};

class Ground;

// The meshes of one step.
struct Meshes {
  const DrawList& list;
  const Step& step;

  const DrawList::Instance& At(uint32_t place) const { return list.instances[step.first + place]; }
  // The matrices that bring its vertices into the world.
  std::span<const Matrix> Poses(uint32_t place) const {
    const DrawList::Instance& instance = At(place);
    if (!step.look.isSkinned) return {&instance.world, 1};
    return std::span(list.joints).subspan(instance.firstJoint, step.look.geometry->jointCount);
  }
  bool HasSame(uint32_t place, const Meshes& other) const {
    const DrawList::Instance &one = At(place), &another = other.At(place);
    const std::span<const Matrix> poses = Poses(place), otherPoses = other.Poses(place);
    return one.color == another.color && one.phase == another.phase && one.opening == another.opening &&
           std::memcmp(poses.data(), otherPoses.data(), poses.size_bytes()) == 0;
  }
  Box BoxOf(uint32_t place) const {
    const Geometry& geometry = *step.look.geometry;
    const Vector2 range = step.look.clipRange;
    const Vector3 half = geometry.halfSize + Vector3::One() * std::max(std::abs(range.x), std::abs(range.y));
    Box box;
    for (const Matrix& pose : Poses(place)) {
      const Vector3 center = pose.TransformPoint(geometry.center);
      Vector3 reach;
      for (float Vector3::*axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        reach.*axis = std::abs(pose.right.*axis) * half.x + std::abs(pose.up.*axis) * half.y +
                      std::abs(pose.forward.*axis) * half.z + step.look.outlineWidth;
      }
      box.Add(center - reach);
      box.Add(center + reach);
    }
    return box;
  }
  Rect AreaOf(uint32_t place) const { return engine::AreaOf(list.views[step.view], step.clip, BoxOf(place)); }
  // With its shadow.
  Rect ShadedArea(uint32_t place, const Ground& ground) const;
  // In the shadow map.
  Silhouette SilhouetteOf(uint32_t place) const {
    return {list.views[step.view].toShadowMap, BoxOf(place),
            static_cast<float>(DrawList::ShadowMapSide(list.detail))};
  }
  // Around that.
  Rect TexelsOf(uint32_t place) const {
    const Silhouette silhouette = SilhouetteOf(place);
    const Vector2 reach = {silhouette.Reach({1, 0}), silhouette.Reach({0, 1})};
    const Vector2 low = silhouette.center - reach, high = silhouette.center + reach;
    const float left = std::floor(low.x) - 1, bottom = std::floor(low.y) - 1;
    const auto side = static_cast<float>(DrawList::ShadowMapSide(list.detail));
    return Rect{left, bottom, std::ceil(high.x) + 1 - left, std::ceil(high.y) + 1 - bottom}.Overlap(
        {0, 0, side, side});
  }
};

bool IsShadow(const Step& step) {
  return step.action == DrawList::Action::ClearShadows || step.action == DrawList::Action::Shadows;
}

// All that shadows fall on.
class Ground {
 public:
  void Add(const DrawList& list) {
    for (const Step& step : list.steps) {
      if (!step.look.geometry || IsShadow(step)) continue;
      for (uint32_t place = 0; place < step.count; place++) boxes_.push_back(Meshes{list, step}.BoxOf(place));
    }
    std::ranges::sort(boxes_, {}, [](const Box& box) { return box.low.y; });
  }
  // The lowest height at which the shadow of a box may be seen, if it falls on anything.
  std::optional<float> Below(const Box& caster, const Vector3& toSun) const {
    for (const Box& box : boxes_) {
      if (box.low.y >= caster.high.y) break;
      const Vector3 way = toSun * ((caster.high.y - box.low.y) / toSun.y);
      const auto meets = [&](float Vector3::*axis) {
        return caster.low.*axis - std::max(way.*axis, 0.0f) <= box.high.*axis &&
               caster.high.*axis - std::min(way.*axis, 0.0f) >= box.low.*axis;
      };
      if (meets(&Vector3::x) && meets(&Vector3::z)) return box.low.y;
    }
    return {};
  }

 private:
  std::vector<Box> boxes_;  // the lowest first
};

Rect Meshes::ShadedArea(uint32_t place, const Ground& ground) const {
  const DrawList::View& view = list.views[step.view];
  const Vector3& toSun = view.toSuns[0];
  if (toSun.y < 0.1f) return step.clip;
  Box box = BoxOf(place);
  const Vector3 way = toSun * ((box.high.y - ground.Below(box, toSun).value_or(box.high.y)) / toSun.y);
  const Vector3 blur = Vector3::One() * (2 * view.shadowTexel);
  const Box shadow = {box.low - way - blur, box.high - way + blur};
  // Both ends tell more closely where it is than a box around them, as long as they are in view.
  std::array<Vector4, 16> ends;
  std::ranges::copy(CornersOf(view, shadow), std::ranges::copy(CornersOf(view, box), ends.begin()).out);
  if (std::ranges::all_of(ends, [](const Vector4& at) { return at.w > 0; }))
    return engine::AreaOf(view, step.clip, ends);
  box.Add(shadow.low);
  box.Add(shadow.high);
  return engine::AreaOf(view, step.clip, box);
}

// Some areas that hold all that were added, of which each takes a pass over all steps.
class Passes {
 public:
  std::vector<Rect> areas;

  explicit Passes(const DrawList& list) : cost_(pixelsPerStep * static_cast<float>(list.steps.size())) {}

  void Add(Rect area) {
    if (SizeOf(area) <= 0) return;
    for (size_t i = 0; i < areas.size();) {
      // Two long ones that cross are better drawn twice where they do.
      if (SizeOf(Union(areas[i], area)) <= SizeOf(areas[i]) + SizeOf(area) + cost_) {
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

 private:
  Rect Take(size_t place) {
    const Rect taken = areas[place];
    areas.erase(areas.begin() + static_cast<ptrdiff_t>(place));
    return taken;
  }

  float cost_;  // as so many pixels
};

// Where two pictures from the same viewpoint differ.
class Changes {
 public:
  Passes onScreen;
  std::map<int32_t, std::vector<Rect>> inShadowMaps;  // by their views

  Changes(const DrawList& before, const DrawList& now)
      : onScreen(now),
        before_(before),
        now_(now),
        margin_(Has(now, DrawList::Action::Filter) ? 1 + filterReach : 1) {
    auto old = before.steps.begin();
    for (const Step& step : now.steps) {
      const auto same =
          std::find_if(old, before.steps.end(), [&](auto& other) { return AreAlike(other, step); });
      if (same == before.steps.end()) {
        AddAll(now, step);
        continue;
      }
      for (; old != same; old++) AddAll(before, *old);
      Compare(*old++, step);
    }
    for (; old != before.steps.end(); old++) AddAll(before, *old);
  }

 private:
  // Of a step that was not there before, or is no longer.
  void AddAll(const DrawList& list, const Step& step) {
    if (step.look.geometry) {
      for (uint32_t place = 0; place < step.count; place++) Add(Meshes{list, step}, place);
    } else if (step.count > 0) {
      Add(Shapes{list, step}, 0, step.count);
    } else {
      Add(step.clip);
    }
  }
  // Of two that are alike.
  void Compare(const Step& was, const Step& is) {
    if (is.look.geometry) {
      Compare(Meshes{before_, was}, Meshes{now_, is});
      CompareLamps(is);
    } else {
      Compare(Shapes{before_, was}, Shapes{now_, is});
    }
  }

  // In whole pixels, with the margin around it.
  void Add(const Rect& area) {
    if (SizeOf(area) <= 0) return;
    const float left = std::floor(area.x) - margin_, top = std::floor(area.y) - margin_;
    onScreen.Add(
        {left, top, std::ceil(area.Max().x) + margin_ - left, std::ceil(area.Max().y) + margin_ - top});
  }
  void Add(const Shapes& shapes, uint32_t from, uint32_t to) {
    for (uint32_t place = from; place < to; place += 3) Add(shapes.AreaOf(place));
  }
  void Add(const Meshes& meshes, uint32_t place) {
    if (!IsShadow(meshes.step)) return Add(meshes.AreaOf(place));
    if (!ground_) {
      ground_.emplace();
      for (const DrawList* list : {&before_, &now_}) ground_->Add(*list);
    }
    const Rect shaded = meshes.ShadedArea(place, *ground_);
    Add(shaded);
    // The map may keep an old shadow that nobody sees on its way to the ground.
    const Vector3& toSun = now_.views[meshes.step.view].toSuns[0];
    if (SizeOf(shaded) <= 0 && ground_->Below(meshes.BoxOf(place), toSun)) return;
    if (const Rect texels = meshes.TexelsOf(place); SizeOf(texels) > 0)
      inShadowMaps[meshes.step.view].push_back(texels);
  }

  void Compare(const Shapes& before, const Shapes& now) {
    uint32_t oldEnd = before.step.count, end = now.step.count;
    if (oldEnd == end) {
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
  void Compare(const Meshes& before, const Meshes& now) {
    for (uint32_t place = 0; place < std::max(before.step.count, now.step.count); place++) {
      const bool was = place < before.step.count, is = place < now.step.count;
      if (was && is && now.HasSame(place, before)) continue;
      if (was) Add(before, place);
      if (is) Add(now, place);
    }
  }
  // What the lamps of a step light, where they have changed.
  void CompareLamps(const Step& step) {
    for (size_t i = 0; i < step.lamps.count; i++) {
      const uint16_t place = step.lamps.places[i];
      if (before_.lamps[place] == now_.lamps[place]) continue;
      for (const DrawList::Lamp& lamp : {before_.lamps[place], now_.lamps[place]}) {
        const Vector3 reach = Vector3::One() / lamp.inverseRange;
        Add(AreaOf(now_.views[step.view], step.clip, Box{lamp.position - reach, lamp.position + reach}));
      }
    }
  }

  const DrawList& before_;
  const DrawList& now_;
  const float margin_;
  std::optional<Ground> ground_;
};

// Takes some things of a step. Few others between two of them are taken too: a further step would take
// longer.
class Selection {
 public:
  Selection(std::vector<Step>& steps, const Step& step)
      : steps_(steps),
        step_(step),
        gap_(step.look.geometry
                 ? static_cast<uint32_t>(cornersPerStep /
                                         std::max<size_t>(step.look.geometry->triangles.size(), 1))
                 : flatCornersPerStep) {}

  // The step that now has it, with an empty clip if that is new.
  Step& Take(uint32_t place, uint32_t count) {
    if (end_ == 0 || place > end_ + gap_) {
      steps_.emplace_back(step_).clip = {};
      steps_.back().first += place;
    }
    end_ = place + count;
    steps_.back().count = step_.first + end_ - steps_.back().first;
    return steps_.back();
  }

 private:
  std::vector<Step>& steps_;
  const Step& step_;
  const uint32_t gap_;
  uint32_t end_ = 0;  // of what the last step takes
};

class ShadowMap {
 public:
  ShadowMap(const DrawList& list, int32_t view) {
    for (const Step& step : list.steps) {
      if (step.view != view) continue;
      if (step.action == DrawList::Action::ClearShadows) clearing_ = &step;
      if (step.action != DrawList::Action::Shadows) continue;
      for (uint32_t place = 0; place < step.count; place++)
        casters_.push_back(
            {&step, place, Meshes{list, step}.TexelsOf(place), Meshes{list, step}.SilhouetteOf(place)});
    }
  }

  // Draws these parts of it anew.
  void AddSteps(std::vector<Step>& steps, const std::vector<Rect>& parts) const {
    for (const Rect& part : Joined(parts)) {
      steps.emplace_back(*clearing_).texels = part;
      std::optional<Selection> selection;
      const Step* last = nullptr;
      for (const Caster& caster : casters_) {
        if (std::exchange(last, caster.step) != caster.step) selection.emplace(steps, *caster.step);
        if (caster.Meets(part)) selection->Take(caster.place, 1).texels = part;
      }
    }
  }

 private:
  struct Caster {
    const Step* step;
    uint32_t place;
    Rect texels;
    Silhouette silhouette;

    bool Meets(const Rect& part) const { return SizeOf(texels.Overlap(part)) > 0 && silhouette.Meets(part); }
  };

  // Two parts become one where that is faster.
  std::vector<Rect> Joined(const std::vector<Rect>& parts) const {
    std::vector<std::pair<Rect, float>> joined;  // with their costs
    for (const Rect& added : parts) {
      std::pair part(added, CostOf(added));
      for (size_t i = 0; i < joined.size();) {
        const Rect both = Union(joined[i].first, part.first);
        const float cost = CostOf(both);
        if (cost > joined[i].second + part.second) {
          i++;
          continue;
        }
        part = {both, cost};
        joined.erase(joined.begin() + static_cast<ptrdiff_t>(i));
        i = 0;
      }
      joined.push_back(part);
    }
    std::vector<Rect> result;
    for (const auto& [part, cost] : joined) result.push_back(part);
    return result;
  }
  // As so many texels.
  float CostOf(const Rect& part) const {
    float cost = SizeOf(part);
    for (const Caster& caster : casters_) {
      if (caster.Meets(part))
        cost += texelsPerCorner * static_cast<float>(caster.step->look.geometry->triangles.size());
    }
    return cost;
  }

  const Step* clearing_ = nullptr;
  std::vector<Caster> casters_;
};

}  // namespace

std::vector<Rect> ChangedAreas::Between(const DrawList& before, const DrawList& now) {
  const Rect screen = now.views.at(0).screen;
  const bool isComparable = before.detail == now.detail && before.atlasVersion == now.atlasVersion &&
                            before.views == now.views && before.lamps.size() == now.lamps.size() &&
                            HasParts(before) && HasParts(now);
  if (!isComparable) return {screen};
  std::vector<Rect> areas = Changes(before, now).onScreen.areas;
  float size = 0;
  for (Rect& area : areas) {
    area = area.Overlap(screen);
    size += SizeOf(area);
  }
  return size > largestPart * SizeOf(screen) ? std::vector{screen} : areas;
}

std::vector<Step> ChangedAreas::StepsIn(const DrawList& before, const DrawList& now,
                                        const std::vector<Rect>& areas) {
  const auto isIn = [&](const Rect& place) {
    return std::ranges::any_of(areas, [&](const Rect& area) { return SizeOf(area.Overlap(place)) > 0; });
  };
  std::vector<Step> steps;
  for (const auto& [view, parts] : Changes(before, now).inShadowMaps)
    ShadowMap(now, view).AddSteps(steps, parts);
  for (const Step& step : now.steps) {
    if (IsShadow(step)) continue;
    if (step.count == 0) {
      steps.push_back(step);
      continue;
    }
    Selection selection(steps, step);
    // A step is cut to what it shows there, so that the areas beside that can do without it.
    const auto add = [&](uint32_t place, uint32_t count, const Rect& area) {
      if (!isIn(area)) return;
      constexpr float margin = 2;  // a coarse picture has larger pixels
      const float left = std::floor(area.x) - margin, top = std::floor(area.y) - margin;
      const Rect around = {left, top, std::ceil(area.Max().x) + margin - left,
                           std::ceil(area.Max().y) + margin - top};
      Step& part = selection.Take(place, count);
      part.clip = Union(part.clip, around.Overlap(step.clip));
    };
    if (!step.look.geometry) {
      const Shapes shapes = {now, step};
      for (uint32_t place = 0; place < step.count; place += 3) add(place, 3, shapes.AreaOf(place));
    } else {
      const Meshes meshes = {now, step};
      for (uint32_t place = 0; place < step.count; place++) add(place, 1, meshes.AreaOf(place));
    }
  }
  return steps;
}

}  // namespace engine
