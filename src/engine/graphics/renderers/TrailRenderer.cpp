/*
 * Keeps a trail as a list of ageing places and hands them over as the points of a band. Enabling
 * enters the trail in the client's scenery list, AdvanceAll() walks that list to let each trail
 * grow and fade, and disabling takes it out again.
 */
#include "engine/graphics/renderers/TrailRenderer.h"

#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

void TrailRenderer::AdvanceAll(float seconds) {
  for (TrailRenderer* trail : Client::Current().Of<Scenery>().trails) trail->Advance(seconds);
}

void TrailRenderer::Advance(float seconds) {
  for (Mark& mark : marks_) mark.age += seconds;
  std::erase_if(marks_, [&](const Mark& mark) { return mark.age >= duration; });
  const Vector3& position = transform->Position();
  // An object at rest adds nothing until its last mark has expired; then one is set again where it
  // stands.
  if (marks_.empty() || marks_.back().position.DistanceTo(position) > minDistance) {
    marks_.push_back({position, 0});
  }
}

void TrailRenderer::AddPoints(std::vector<Vector3>& world) const {
  if (marks_.empty()) return;
  // The object may be up to minDistance away from its newest mark; without this point the band
  // would lag behind it.
  if (marks_.back().position != transform->Position()) world.push_back(transform->Position());
  for (auto mark = marks_.rbegin(); mark != marks_.rend(); ++mark) world.push_back(mark->position);
}

void TrailRenderer::WhenEnabled() {
  StripRenderer::WhenEnabled();
  Client::Current().Of<Scenery>().trails.push_back(this);
}

void TrailRenderer::WhenDisabled() {
  StripRenderer::WhenDisabled();
  std::erase(Client::Current().Of<Scenery>().trails, this);
  Clear();
}

void TrailRenderer::Describe(engine::Type& type) {
  type.Field("duration", &TrailRenderer::duration);
  type.Field("minDistance", &TrailRenderer::minDistance);
  type.Method("Clear", &TrailRenderer::Clear);
}
ENGINE_TYPE(TrailRenderer)

}  // namespace engine
