#include "engine/drawing/Viewpoint.h"

#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Scenery.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// How many metres towards the sun something may stand and still cast its shadow into the picture.
constexpr float shadowReach = 200;

Vector4 RowOf(const Projection& projection, int row) {
  return {projection[row][0], projection[row][1], projection[row][2], projection[row][3]};
}

Vector4 AsPoint(const Vector3& point) { return {point.x, point.y, point.z, 1}; }

}  // namespace

Viewpoint::Viewpoint(const Matrix& frame, const Projection& projection, const Rect& screen)
    : frame(frame), projection_(projection), frustum_(frame, projection) {
  view.screen = screen;
  view.fromWorld = frustum_.FromWorld();
}

Viewpoint Viewpoint::Of(const Camera& camera, Vector2 screenSize, bool isFine) {
  const Rect& viewport = camera.viewport;
  Viewpoint viewpoint(camera.Frame(), camera.Projection(),
                      {viewport.x * screenSize.x, (1 - viewport.y - viewport.height) * screenSize.y,
                       viewport.width * screenSize.x, viewport.height * screenSize.y});
  viewpoint.TakeLight(camera.nearPlane, camera.farPlane, isFine);
  const Atmosphere* atmosphere = Atmosphere::Current();
  if (atmosphere && atmosphere->fogEnd > atmosphere->fogStart) {
    const Vector3& ahead = viewpoint.frame.forward;
    viewpoint.view.fog = Vector4{ahead.x, ahead.y, ahead.z, viewpoint.Distance({}) - atmosphere->fogStart} /
                         (atmosphere->fogEnd - atmosphere->fogStart);
    viewpoint.view.fogColor = atmosphere->fogColor;
  }
  return viewpoint;
}

Viewpoint Viewpoint::OfScreen(Vector2 size) {
  constexpr float depth = 10000;
  Viewpoint viewpoint(Matrix::From({size.x / 2, size.y / 2, -depth}, Quaternion::Identity(), Vector3::One()),
                      Projection::Orthographic(size.y / 2, size.x / size.y, 0, 2 * depth),
                      {0, 0, size.x, size.y});
  viewpoint.TakeLight(0, 2 * depth, false);
  return viewpoint;
}

void Viewpoint::TakeLight(float nearPlane, float farPlane, bool withShadows) {
  const Atmosphere::Ambient ambient =
      Atmosphere::Current() ? Atmosphere::Current()->ambient : Atmosphere::Ambient();
  view.ambient[0] = ambient.ground;
  view.ambient[1] = ambient.equator;
  view.ambient[2] = ambient.sky;

  std::vector<Light*> lights = Client::Current().Of<Scenery>().lights;
  if (lights.empty()) {
    view.toSuns[0] = Vector3{0.3f, 0.85f, -0.45f}.Normalized();
    view.suns[0] = Color::Gray();
    return;
  }
  const auto caster =
      std::find_if(lights.begin(), lights.end(), [](auto* sun) { return sun->shadowDistance > 0; });
  if (caster != lights.end()) std::rotate(lights.begin(), caster, caster + 1);
  for (size_t i = 0; i < lights.size() && i < DrawList::maxSuns; i++) {
    view.toSuns[i] = -lights[i]->transform->Forward();
    view.suns[i] = lights[i]->color * lights[i]->intensity;
  }
  const float end = std::min(farPlane, lights[0]->shadowDistance);
  if (withShadows && end > std::max(nearPlane, 0.0f)) FitShadowMap(nearPlane, end);
}

// The map lies round a sphere and moves by whole texels, so that shadows stand still while the viewer turns
// and moves.
void Viewpoint::FitShadowMap(float from, float to) {
  auto reach = [&](float distance) { return projection_.Unproject({1, 1}, distance).XY().LengthSquared(); };
  const float middle = std::min(to, (from + to) / 2 + (reach(to) - reach(from)) / (2 * (to - from)));
  const float radius = std::sqrt(reach(to) + (to - middle) * (to - middle));
  if (!(radius > 0) || !std::isfinite(radius)) return;

  const Vector3 forward = -view.toSuns[0];
  const Vector3 right =
      (std::abs(forward.y) < 0.99f ? Vector3::Up() : Vector3::Right()).Cross(forward).Normalized();
  const Vector3 up = forward.Cross(right);
  const Vector3 center = frame.position + frame.forward * middle;
  view.shadowTexel = 2 * radius / DrawList::shadowMapSide;
  auto edge = [&](const Vector3& axis) {
    return axis * (std::floor((center.Dot(axis) - radius) / view.shadowTexel) * view.shadowTexel);
  };
  view.toShadowMap = Matrix{right * (2 * radius), up * (2 * radius), forward * (2 * radius + shadowReach),
                            edge(right) + edge(up) + edge(forward) - forward * shadowReach}
                         .Inverse();
}

Vector3 Viewpoint::Toward(const Vector3& point) const {
  return projection_[3][3] == 0 ? point - frame.position : frame.forward;
}

float Viewpoint::PixelsPerMetre(const Vector3& point) const {
  const float divisor = RowOf(view.fromWorld, 3).Dot(AsPoint(point));
  return divisor > 0 ? std::abs(projection_[1][1]) * view.screen.height / (2 * divisor) : 0;
}

bool Viewpoint::SeesShadowOf(const Vector3& center, float radius) const {
  if (view.shadowTexel == 0) return false;
  const Vector3 place = view.toShadowMap.TransformPoint(center);
  const float reach = 0.5f + radius / (view.shadowTexel * DrawList::shadowMapSide);
  return std::abs(place.x - 0.5f) <= reach && std::abs(place.y - 0.5f) <= reach;
}

}  // namespace engine
