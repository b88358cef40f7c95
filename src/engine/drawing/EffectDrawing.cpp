/*
 * Turns effects into flat, coloured shapes for a Painter. Particles, halos and round shadows
 * become single rectangles in space, strips become a chain of quads, and a vignette becomes rings
 * on the screen. The shapes in space take their direction and visibility from a Viewpoint. Soft
 * round textures are made when first needed and then kept; they are white, so the hue comes from
 * the colour packed with each shape. DrawWaves adds no shape but an action to the list, so its
 * place among the other calls matters.
 */
#include "engine/drawing/EffectDrawing.h"

#include <numbers>

#include "engine/drawing/Painter.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/RoundShadow.h"
#include "engine/graphics/renderers/StripRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

// White, with an alpha for each distance from its middle; at the middle of an edge that is 1.
Texture* MakeRound(float (*alpha)(float distance)) {
  constexpr int32_t size = 64;
  Texture* texture = Texture::Create(size, size);
  for (int32_t i = 0; i < size * size; i++) {
    // Measured from the middle of the pixel, so the four innermost pixels are equally far from the
    // centre. In a corner the distance reaches about 1.39, where the alpha functions may fall
    // below 0; the clamp below takes care of that.
    const Vector2 from = {static_cast<float>(i % size) + 0.5f - size / 2,
                          static_cast<float>(i / size) + 0.5f - size / 2};
    std::fill_n(&texture->pixels[4 * i], 3, uint8_t{255});
    texture->pixels[4 * i + 3] =
        static_cast<uint8_t>(Maths::Clamp01(alpha(from.Length() / (size / 2))) * 255);
  }
  return texture;
}

// Without a material the tint is white, and only the alpha has an effect.
Color TintOf(const Renderer& renderer, float alpha) {
  const Material* material = renderer.SharedMaterial();
  return (material ? material->Color() : Color::White()) * Color::White().WithAlpha(alpha);
}

uint32_t PackFor(const Renderer& renderer, const Color& color) {
  const Material* material = renderer.SharedMaterial();
  return material && material->additive ? Painter::PackLight(color) : Painter::Pack(color);
}

// The edges of a particle's picture, from its upper left corner.
struct Edges {
  Vector3 right, down;
};

Edges EdgesOf(const ParticleSystem& particles, const ParticleSystem::Particle& particle,
              const Viewpoint& viewpoint, float size) {
  if (particles.liesFlat)
    return {particles.transform->Right() * size, particles.transform->Forward() * -size};
  const Matrix& frame = viewpoint.frame;
  if (particles.stretch > 0) {
    // The line of sight has length 1, so the length of this product is the speed across the view,
    // without the part towards or away from the viewer.
    const Vector3 side = viewpoint.Toward(particle.position).Normalized().Cross(particle.velocity);
    if (const float speed = side.Length(); speed > 1e-3f) {  // as it is seen
      // One size wide, and as long as the size plus the seen speed times the stretch: with size
      // 0.2, speed 4 and stretch 0.05 it looks 0.2 wide and 0.4 long. Seen along its path a
      // particle has no direction to stretch in, and dividing by its speed would blow it up, so it
      // is drawn like the others below.
      return {side * (-size / speed), particle.velocity * -(size / speed + particles.stretch)};
    }
  }
  if (particle.rotation == Vector3()) return {frame.right * size, frame.up * -size};
  // It faces the viewer; turned about the other axes it becomes narrow.
  const Quaternion turn = Quaternion::Euler(particle.rotation * Maths::radiansToDegrees);
  return {frame.TransformVector(turn * Vector3::Right()) * size,
          frame.TransformVector(turn * Vector3::Down()) * size};
}

}  // namespace

void EffectDrawing::DrawParticles(Painter& painter, const Viewpoint& viewpoint, ParticleSystem& particles,
                                  float alpha) {
  const Texture* texture = particles.SharedMaterial() ? particles.SharedMaterial()->Texture() : nullptr;
  // Solid up to a distance of about 0.63, where 2.7 times the rest reaches 1, then fading to
  // nothing at the edge.
  if (!texture && !dot_) dot_ = MakeRound([](float distance) { return (1 - distance) * 2.7f; });
  const Painter::Picture picture = Painter::Whole(texture ? *texture : *dot_);
  const Color tint = TintOf(particles, alpha);
  // What lies on the ground is just above it, or the ground would hide parts of it.
  const Vector3 lift = particles.liesFlat ? particles.transform->Up() * 0.03f : Vector3();
  for (const ParticleSystem::Particle& particle : particles.Particles()) {
    const float size = particles.SizeOf(particle);
    // A size may be negative, which mirrors the picture, but the radius must not be.
    if (!viewpoint.Sees(particle.position, std::abs(size))) continue;
    const auto [right, down] = EdgesOf(particles, particle, viewpoint, size);
    // Draw takes the upper left corner, while a particle's position is its middle: half of both
    // edges is taken off.
    painter.Draw(particle.position + lift - (right + down) / 2, right, down,
                 PackFor(particles, particles.ColorOf(particle) * tint), picture);
  }
}

void EffectDrawing::DrawStrip(Painter& painter, const Viewpoint& viewpoint, const StripRenderer& strip,
                              float alpha) {
  points_.clear();
  strip.AddPoints(points_);
  // Equal neighbours would make a piece without length, and so without a direction for its sides.
  points_.erase(std::unique(points_.begin(), points_.end()), points_.end());
  float length = 0;
  for (size_t i = 1; i < points_.size(); i++) length += points_[i].DistanceTo(points_[i - 1]);
  // Fewer than two different points leave nothing to draw, and the length is divided by below.
  // Written this way, the test also stops a length that isn't a number.
  if (!(length > 0)) return;

  const Material* material = strip.SharedMaterial();
  const Texture* texture = material ? material->Texture() : nullptr;
  const Painter::Picture picture = texture ? Painter::Whole(*texture, true) : painter.White();
  const Vector2 offset = texture ? material->GetTextureOffset(Material::mainTexture) : Vector2();
  const Color tint = TintOf(strip, alpha);
  Painter::Corner corners[4] = {};  // two at the point before, two at this one
  float passed = 0;
  for (size_t i = 0; i < points_.size(); i++) {
    const Vector3& point = points_[i];
    // At the first point this is zero, and at the last one the step after is. The ends thus follow
    // their only neighbour, while a point between takes the middle of both directions, so that
    // adjoining quads share an edge.
    const Vector3 before = point - points_[i > 0 ? i - 1 : i];
    const Vector3 after = points_[i + 1 < points_.size() ? i + 1 : i] - point;
    passed += before.Length();
    const float part = passed / length;
    // Narrower than a pixel it would break into dots: it gets fainter instead.
    const float width = Maths::Lerp(strip.startWidth, strip.endWidth, part);
    const float pixels = width * viewpoint.PixelsPerMetre(point);
    // A strip 0.01 metres wide at 40 pixels per metre covers 0.4 pixels: it is drawn 0.01 / 0.4 =
    // 0.025 metres wide, which is one pixel, with 0.4 of its alpha. The 1 for no pixels avoids a
    // division by zero.
    const float share = pixels > 0 ? std::min(pixels, 1.0f) : 1;
    const Vector3 side =
        viewpoint.Toward(point).Cross(before.Normalized() + after.Normalized()).Normalized() *
        (width / share / 2);
    const Color color = Maths::Lerp(strip.startColor, strip.endColor, part) * tint;
    const uint32_t packed = PackFor(strip, color.WithAlpha(color.a * share));
    corners[1] = {point + side, {part + offset.x, -offset.y}, packed};
    corners[2] = {point - side, {part + offset.x, 1 - offset.y}, packed};
    // The corners run around the quad: 0 and 3 are the sides of the point before, 1 and 2 those of
    // this one. The first point has none before it and only fills them.
    if (i > 0) painter.Draw(corners, picture);
    corners[0] = corners[1];
    corners[3] = corners[2];
  }
}

void EffectDrawing::DrawHalo(Painter& painter, const Viewpoint& viewpoint, const Vector3& center,
                             float radius, const Color& color) {
  if (!viewpoint.Sees(center, radius)) return;
  if (!halo_)
    halo_ = MakeRound([](float distance) { return 0.7f * std::pow(std::max(1 - distance, 0.0f), 2.4f); });
  // It stands a little nearer than its middle, so that the lamp itself doesn't hide it, and fades before the
  // viewer walks into it.
  const Vector3 place = center - viewpoint.Toward(center).Normalized() * std::min(radius / 2, 0.5f);
  // Nothing is left at half a radius from the viewer, and the full glow is there from one and a
  // half. With a radius of 2, a distance of 2 gives 0.5.
  const float fade = Maths::Clamp01(viewpoint.Distance(place) / radius - 0.5f);
  // A colour beyond white keeps its hue.
  const Color hue = color * (1 / std::max({color.r, color.g, color.b, 1.0f}));
  const Vector3 right = viewpoint.frame.right * radius, down = viewpoint.frame.up * -radius;
  painter.Draw(place - right - down, right * 2, down * 2, Painter::PackLight(hue.WithAlpha(color.a * fade)),
               Painter::Whole(*halo_));
}

void EffectDrawing::DrawRoundShadow(Painter& painter, const Viewpoint& viewpoint, const RoundShadow& shadow) {
  const Matrix& world = shadow.transform->World();
  const Vector3 center = world.position + Vector3::Up() * (shadow.lift - shadow.Height());
  // Only the turn about the vertical is kept: the shadow stays level when its object tilts. The
  // lengths of the world's axes bring in the scale.
  const Vector3 across = Vector3{world.right.x, 0, world.right.z}.Normalized();
  const Vector3 right = across * (world.right.Length() * shadow.size.x);
  const Vector3 along = across.Cross(Vector3::Up()) * (world.forward.Length() * shadow.size.y);
  if (!viewpoint.Sees(center, (right + along).Length() / 2)) return;
  if (!shadow_) {
    shadow_ = MakeRound([](float distance) {
      // Full within 0.3 of the middle, then a smooth curve down to 0 at the edge: at 0.65, inward
      // is 0.5 and so is the alpha.
      const float inward = Maths::Clamp01((1 - distance) / 0.7f);
      return inward * inward * (3 - 2 * inward);
    });
  }
  // Fades evenly with height. A darkness of 0.5 at half of maxHeight gives 0.25, and 0.15 in a
  // view with a shadowTexel.
  const float darkness = shadow.darkness * (1 - shadow.Height() / RoundShadow::maxHeight) *
                         (viewpoint.view.shadowTexel > 0 ? 0.6f : 1);
  painter.Draw(center - (right + along) / 2, right, along, Painter::Pack(Color::Black().WithAlpha(darkness)),
               Painter::Whole(*shadow_));
}

// Rings that leave the middle out: in software, each pixel that is blended counts.
void EffectDrawing::DrawVignette(Painter& painter, const Rect& area) {
  constexpr int32_t sectors = 24;
  // The corners of the area lie at about 1.414. The last ring goes a little further, because the
  // straight edges between its 24 points cut inside the circle.
  constexpr float radii[] = {0.6f, 0.8f, 1.1f, 1.45f};  // 1 is the middle of an edge
  auto corner = [&](int32_t sector, float radius) -> Painter::Corner {
    // The remainder makes the last sector end at exactly the angle where the first begins, so no
    // gap can open there.
    const float angle = fullTurn * static_cast<float>(sector % sectors) / sectors;
    const Vector2 out = {std::cos(angle) * area.width / 2, std::sin(angle) * area.height / 2};
    // Starts at 0 on the inner ring, so no edge shows; the next ones get 0.112, 0.34 and 0.697.
    const float darkness = (radius * radius - radii[0] * radii[0]) * 0.4f;
    return {
        Vector3::From(area.Center() + out * radius), {}, Painter::Pack(Color::Black().WithAlpha(darkness))};
  };
  for (size_t ring = 1; ring < std::size(radii); ring++) {
    for (int32_t sector = 0; sector < sectors; sector++) {
      const Painter::Corner corners[] = {corner(sector, radii[ring - 1]), corner(sector, radii[ring]),
                                         corner(sector + 1, radii[ring]),
                                         corner(sector + 1, radii[ring - 1])};
      painter.Draw(corners, Painter::Blank());
    }
  }
}

void EffectDrawing::DrawWaves(Painter& painter, const Material& material) {
  const Vector4 waves = material.GetVector(Material::waves);
  const float height = waves.x * waves.w / 20;
  if (!(height > 0)) return;
  const double turns = Client::Current().clock.NowExact() * waves.y / 2;
  // Whole turns are dropped while the number is still a double, as a float would lose the fraction
  // after a long time. At 10.5 seconds and a waves.y of 3 there are 15.75 turns, so the phase is
  // 0.75 of a turn.
  const auto phase = static_cast<float>(turns - std::floor(turns)) * fullTurn;
  painter.Add(DrawList::Action::Waves).waves = {height, phase, waves.z * fullTurn};
}

}  // namespace engine
