/*
 * Works out from where and in what light a scene is drawn, and answers what can be seen from
 * there. The constructor sets the screen, the eye and the matrix; the factories then add light,
 * shadow map, fog and sky to `view`, and the questions only read it. Order matters: TakeLight puts
 * the sun that casts shadows first, and FitShadowMap needs its direction as well as
 * shadowMapSide_.
 */
#include "engine/drawing/Viewpoint.h"

#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Scenery.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// How many metres towards the sun something may stand and still cast its shadow into the picture.
constexpr float shadowReach = 200;
// So many metres around the subject walls give way.
constexpr float openingRadius = 2.4f;

Vector4 RowOf(const Projection& projection, int row) {
  return {projection[row][0], projection[row][1], projection[row][2], projection[row][3]};
}

Vector4 AsPoint(const Vector3& point) { return {point.x, point.y, point.z, 1}; }

}  // namespace

Viewpoint::Viewpoint(const Matrix& frame, const Projection& projection, const Rect& screen)
    : frame(frame), projection_(projection), frustum_(frame, projection) {
  view.screen = screen;
  const Vector3 back = -frame.forward;
  // With a perspective the eye is a place, with w = 1. Otherwise all rays run parallel, and it is
  // the direction back to the viewer, with w = 0.
  view.eye = projection[3][3] == 0 ? AsPoint(frame.position) : Vector4{back.x, back.y, back.z, 0};
  view.fromWorld = frustum_.FromWorld();
}

Viewpoint Viewpoint::Of(const Camera& camera, Vector2 screenSize, Detail detail) {
  const Rect& viewport = camera.viewport;
  // A viewport counts from the bottom, the screen from the top: y = 0 with a height of 0.25 on 800
  // pixels starts at (1 - 0 - 0.25) * 800 = 600.
  Viewpoint viewpoint(camera.Frame(), camera.Projection(),
                      {viewport.x * screenSize.x, (1 - viewport.y - viewport.height) * screenSize.y,
                       viewport.width * screenSize.x, viewport.height * screenSize.y});
  if (camera.subject) {
    viewpoint.view.subject = AsPoint(camera.subject->Position());
    viewpoint.view.subject.w = openingRadius;
  }
  // TakeLight has to run at every detail, as it also fills in the suns and the ambient light.
  // Without a sun it answers 0, which fails the test below.
  const float shadowEnd = std::min(camera.farPlane, viewpoint.TakeLight());
  if (detail >= Detail::Shadowed && shadowEnd > std::max(camera.nearPlane, 0.0f)) {
    viewpoint.shadowMapSide_ = static_cast<float>(DrawList::ShadowMapSide(detail));
    viewpoint.FitShadowMap(camera.nearPlane, shadowEnd);
  }
  if (const Atmosphere* atmosphere = Atmosphere::Current()) {
    viewpoint.TakeFog(*atmosphere);
    if (camera.background.a > 0 && !camera.orthographic) viewpoint.TakeSky(*atmosphere);
  }
  return viewpoint;
}

Viewpoint Viewpoint::OfScreen(Vector2 size) {
  constexpr float depth = 10000;
  // Half the height in pixels as the extent of the projection makes one unit one pixel. The plane
  // z = 0 lies midway in the depth.
  Viewpoint viewpoint(Matrix::From({size.x / 2, size.y / 2, -depth}, Quaternion::Identity(), Vector3::One()),
                      Projection::Orthographic(size.y / 2, size.x / size.y, 0, 2 * depth),
                      {0, 0, size.x, size.y});
  viewpoint.TakeLight();
  return viewpoint;
}

Viewpoint Viewpoint::OfStudio(const Matrix& frame, const Projection& projection, float side) {
  Viewpoint viewpoint(frame, projection, {0, 0, side, side});
  DrawList::View& view = viewpoint.view;
  view.ambient[0] = {0.4f, 0.37f, 0.42f, 1};
  view.ambient[1] = {0.5f, 0.49f, 0.55f, 1};
  view.ambient[2] = {0.56f, 0.56f, 0.62f, 1};
  // A warm key light, and a cool one from behind that parts the outline from a dark background.
  view.toSuns[0] = frame.TransformVector({-0.5f, 0.55f, -0.7f}).Normalized();
  view.suns[0] = {0.62f, 0.57f, 0.48f, 1};
  view.toSuns[1] = frame.TransformVector({0.85f, 0.3f, 0.45f}).Normalized();
  view.suns[1] = {0.5f, 0.62f, 0.85f, 1};
  return viewpoint;
}

float Viewpoint::TakeLight() {
  const Atmosphere::Ambient ambient =
      Atmosphere::Current() ? Atmosphere::Current()->ambient : Atmosphere::Ambient();
  view.ambient[0] = ambient.ground;
  view.ambient[1] = ambient.equator;
  view.ambient[2] = ambient.sky;

  std::vector<const Light*> suns;
  for (const Light* light : Client::Current().Of<Scenery>().lights) {
    if (light->kind == LightKind::Sun) suns.push_back(light);
  }
  if (suns.empty()) {
    view.toSuns[0] = Vector3{0.3f, 0.85f, -0.45f}.Normalized();
    view.suns[0] = Color::Gray();
    return 0;
  }
  const auto caster = std::ranges::find_if(suns, [](auto* sun) { return sun->shadowDistance > 0; });
  // Of A, B and C with B casting come B, A, C. This goes before the loop, whose limit could
  // otherwise drop the caster.
  if (caster != suns.end()) std::rotate(suns.begin(), caster, caster + 1);
  for (size_t i = 0; i < suns.size() && i < DrawList::maxSuns; i++) {
    view.toSuns[i] = -suns[i]->transform->Forward();
    view.suns[i] = suns[i]->Brightness();
  }
  return suns[0]->shadowDistance;
}

void Viewpoint::TakeFog(const Atmosphere& atmosphere) {
  if (!(atmosphere.fogEnd > atmosphere.fogStart)) return;
  const Vector3& ahead = frame.forward;
  // The dot product with a point whose w is 1 is its share of fog: with fog from 10 to 60 metres,
  // 35 metres ahead gives (35 - 10) / 50 = 0.5.
  view.fog = Vector4{ahead.x, ahead.y, ahead.z, Distance({}) - atmosphere.fogStart} /
             (atmosphere.fogEnd - atmosphere.fogStart);
  view.fogColor = atmosphere.fogColor;
}

void Viewpoint::TakeSky(const Atmosphere& atmosphere) {
  if (!atmosphere.sky) return;
  const Material::Sky& sky = atmosphere.sky->sky;
  auto ray = [&](Vector2 place) { return frame.TransformVector(projection_.Unproject(place, 1)); };
  const Vector3 middle = ray({0, 0});
  // The ray at a place is the middle plus x times the second vector plus y times the third. The
  // disc's width in degrees becomes a radius in radians.
  view.sky = {sky.top,   sky.horizon,
              sky.disc,  sky.discSize / 2 * Maths::degreesToRadians,
              sky.stars, {middle, ray({1, 0}) - middle, ray({0, 1}) - middle}};
  hasSky = true;
}

// The map lies round a sphere and moves by whole texels, so that shadows stand still while the viewer turns
// and moves.
void Viewpoint::FitShadowMap(float from, float to) {
  auto reach = [&](float distance) { return projection_.Unproject({1, 1}, distance).XY().LengthSquared(); };
  // The centre is as far from the near corners as from the far ones. If corners lie half as far
  // aside as ahead, from 0 to 100, reach(to) is 2500, the middle 50 + 2500 / 200 = 62.5, and so is
  // the radius. In a wide view the centre stops at `to`.
  const float middle = std::min(to, (from + to) / 2 + (reach(to) - reach(from)) / (2 * (to - from)));
  const float radius = std::sqrt(reach(to) + (to - middle) * (to - middle));
  if (!(radius > 0) || !std::isfinite(radius)) return;

  const Vector3 forward = -view.toSuns[0];
  // A steep light is nearly parallel to Up, and their cross product would be too short to give a
  // direction.
  const Vector3 right =
      (std::abs(forward.y) < 0.99f ? Vector3::Up() : Vector3::Right()).Cross(forward).Normalized();
  const Vector3 up = forward.Cross(right);
  const Vector3 center = frame.position + frame.forward * middle;
  view.shadowTexel = 2 * radius / shadowMapSide_;
  // Rounds the lower edge down to a whole texel: with a texel of 0.1, 23.27 becomes 23.2. Turning
  // the viewer leaves the radius, and so the texel, as it is.
  auto edge = [&](const Vector3& axis) {
    return axis * (std::floor((center.Dot(axis) - radius) / view.shadowTexel) * view.shadowTexel);
  };
  // The inverse takes this box to 0 to 1 along each axis. The box starts shadowReach nearer to the
  // sun than the sphere does.
  view.toShadowMap = Matrix{right * (2 * radius), up * (2 * radius), forward * (2 * radius + shadowReach),
                            edge(right) + edge(up) + edge(forward) - forward * shadowReach}
                         .Inverse();
}

Vector3 Viewpoint::Toward(const Vector3& point) const {
  return projection_[3][3] == 0 ? point - frame.position : frame.forward;
}

float Viewpoint::PixelsPerMetre(const Vector3& point) const {
  // With projection[1][1] = 2, a height of 1000 pixels and a divisor of 10, a metre takes 2 * 1000
  // / 20 = 100 pixels.
  const float divisor = RowOf(view.fromWorld, 3).Dot(AsPoint(point));
  return divisor > 0 ? std::abs(projection_[1][1]) * view.screen.height / (2 * divisor) : 0;
}

bool Viewpoint::SeesShadowOf(const Vector3& center, float radius) const {
  if (view.shadowTexel == 0) return false;
  const Vector3 place = view.toShadowMap.TransformPoint(center);
  // The map is 1 wide, so the radius is divided by its width in metres: 5 metres in a map of 100
  // give 0.55. Depth is not compared.
  const float reach = 0.5f + radius / (view.shadowTexel * shadowMapSide_);
  return std::abs(place.x - 0.5f) <= reach && std::abs(place.y - 0.5f) <= reach;
}

bool Viewpoint::IsLostInFog(const Vector3& center, float radius) const {
  // Tests the sphere's nearest point along the view; the rest of it lies deeper in the fog.
  return view.fog.Dot(AsPoint(center - frame.forward * radius)) >= 1;
}

Rect Viewpoint::AreaOf(const Vector3& min, const Vector3& max) const {
  Vector2 from = {1, 1}, to = {-1, -1};
  for (int corner = 0; corner < 8; corner++) {
    const Vector4 seen = view.fromWorld.Apply(
        {corner & 1 ? max.x : min.x, corner & 2 ? max.y : min.y, corner & 4 ? max.z : min.z});
    if (!(seen.w > 0)) return view.screen;  // the box reaches behind the viewer
    const Vector2 place = {Maths::Clamp(seen.x / seen.w, -1.0f, 1.0f),
                           Maths::Clamp(seen.y / seen.w, -1.0f, 1.0f)};
    from = {std::min(from.x, place.x), std::min(from.y, place.y)};
    to = {std::max(to.x, place.x), std::max(to.y, place.y)};
  }
  const Rect& screen = view.screen;
  const Vector2 half = screen.Size() / 2;
  // y points up in `from` and `to` but down on the screen, so the top edge comes from to.y.
  return {screen.x + (1 + from.x) * half.x, screen.y + (1 - to.y) * half.y, (to.x - from.x) * half.x,
          (to.y - from.y) * half.y};
}

}  // namespace engine
