/*
 * Picks the point and spot lights that matter to a viewer and tells which of them reach a given
 * box. Gather must run first: it fills the sorted lamps and their spheres, and appends the same
 * lamps in the same order to the draw list, so that one index serves all three. Reaching searches
 * the spheres and returns places in that list, which First or Strongest cuts down to the set of
 * one step. AreaLit turns such a set back into a rectangle on the screen.
 */
#include "engine/drawing/Lamps.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Scenery.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// The inner part of a spot light's angle, in which it has its full strength.
constexpr float spotCore = 0.6f;

// Four numbers whose product with (d, 1), d being the unit vector from a lit point to the lamp, is
// 0 at the edge of the cone and 1 where the core begins. For an angle of 60 degrees the edge is
// cos 30 = 0.866 and the core cos 18 = 0.951. A point light gets 1 everywhere.
Vector4 ConeOf(const Light& light) {
  if (light.kind != LightKind::Spot) return {0, 0, 0, 1};
  // The limits keep core and edge apart, as their difference is divided by below.
  const float angle = Maths::Clamp(light.spotAngle, 1.0f, 179.0f) / 2 * Maths::degreesToRadians;
  const float edge = std::cos(angle), core = std::cos(angle * spotCore);
  const Vector3 back = -light.transform->Forward();
  return Vector4{back.x, back.y, back.z, -edge} / (core - edge);
}

}  // namespace

void Lamps::Clear() {
  lights_.clear();
  spheres_.clear();
}

void Lamps::Gather(DrawList& list, const Viewpoint& viewpoint, int32_t layers) {
  Clear();
  for (const Light* light : Client::Current().Of<Scenery>().lights) {
    // Written with a negation so that NaN is left out too. The division by the range below relies
    // on this.
    if (light->kind == LightKind::Sun || !(light->range > 0) || !(light->intensity > 0)) continue;
    if (light->IsDestroyed() || !(layers >> light->object->Layer() & 1)) continue;
    const Vector3& place = light->transform->Position();
    if (viewpoint.Sees(place, light->range) && !viewpoint.IsLostInFog(place, light->range)) {
      lights_.push_back(light);
    }
  }
  // Reaching searches by depth and needs this order to be that of the depths. The id settles ties,
  // so that the order doesn't hang on that of the scenery.
  std::ranges::sort(lights_, {}, [&](const Light* light) {
    return std::pair(viewpoint.Distance(light->transform->Position()), light->object->id);
  });

  // The list may already hold lamps, so places in it are counted from here.
  first_ = list.lamps.size();
  ahead_ = viewpoint.frame.forward;
  longestRange_ = 0;
  for (const Light* light : lights_) {
    const Vector3& place = light->transform->Position();
    spheres_.push_back({place, light->range, place.Dot(ahead_)});
    longestRange_ = std::max(longestRange_, light->range);
    list.lamps.push_back({place, 1 / light->range, light->Brightness(), ConeOf(*light)});
  }
}

std::span<Lamps::Reach> Lamps::Reaching(const Box& box) {
  // Twice the part of a distance that lies outside the box; written so that it takes no branch.
  auto outside = [](float distance, float half) {
    // For a half size of 2, a distance of 3 gives 1 + 1 = 2, and a distance of 1 gives -1 + 1 = 0.
    // The division by 4 below undoes the doubling after squaring.
    const float beyond = std::abs(distance) - half;
    return beyond + std::abs(beyond);
  };
  reaching_.clear();
  // The lamps are sorted by depth, and only those at about the depth of the box can reach it.
  const float depth = box.center.Dot(ahead_);
  // Half the diagonal is the farthest that the box can extend in any direction, so no lamp is
  // missed.
  const float reach = longestRange_ + box.half.Length();
  const auto first = std::ranges::lower_bound(spheres_, depth - reach, {}, &Sphere::depth);
  for (size_t i = first - spheres_.begin(); i < spheres_.size() && spheres_[i].depth <= depth + reach; i++) {
    const Sphere& sphere = spheres_[i];
    const Vector3 away = sphere.center - box.center;
    const float squared =
        Vector3{outside(away.x, box.half.x), outside(away.y, box.half.y), outside(away.z, box.half.z)}
            .LengthSquared() /
        4;
    if (!(squared < sphere.radius * sphere.radius)) continue;
    // Without the flicker, or a thing between two lamps would keep changing from one to the other.
    const float left = 1 - std::sqrt(squared) / sphere.radius;
    // With an intensity of 2, a radius of 10 and the box 5 away, the strength is 2 * 0.5 * 0.5 =
    // 0.5.
    reaching_.push_back({static_cast<uint16_t>(first_ + i), lights_[i]->intensity * left * left});
  }
  return reaching_;
}

DrawList::LampSet Lamps::First(std::span<const Reach> lamps) {
  DrawList::LampSet set;
  for (; set.count < std::min(lamps.size(), set.places.size()); set.count++) {
    set.places[set.count] = lamps[set.count].place;
  }
  return set;
}

DrawList::LampSet Lamps::Strongest(std::span<Reach> lamps) {
  if (std::ssize(lamps) > DrawList::lampsPerStep) {
    // Only parts the strongest from the rest, without sorting either. Where all fit, the order
    // stays as it was.
    std::ranges::nth_element(lamps, lamps.begin() + DrawList::lampsPerStep, std::greater(), &Reach::strength);
  }
  return First(lamps);
}

Rect Lamps::AreaLit(const DrawList& list, const Viewpoint& viewpoint, const DrawList::LampSet& set,
                    const Box& box) {
  const Vector3 low = box.center - box.half, high = box.center + box.half;
  auto inBox = [&](const Vector3& point) -> Vector3 {
    return {Maths::Clamp(point.x, low.x, high.x), Maths::Clamp(point.y, low.y, high.y),
            Maths::Clamp(point.z, low.z, high.z)};
  };
  // Starts inside out, so that the first lamp sets both corners. An empty set leaves a negative
  // size.
  Vector2 from = viewpoint.view.screen.Max(), to = viewpoint.view.screen.Position();
  for (size_t i = 0; i < set.count; i++) {
    const DrawList::Lamp& lamp = list.lamps[set.places[i]];
    const Vector3 range = Vector3::One() / lamp.inverseRange;
    const Rect area = viewpoint.AreaOf(inBox(lamp.position - range), inBox(lamp.position + range));
    from = {std::min(from.x, area.x), std::min(from.y, area.y)};
    to = {std::max(to.x, area.Max().x), std::max(to.y, area.Max().y)};
  }
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

}  // namespace engine
