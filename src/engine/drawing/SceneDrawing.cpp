#include "engine/drawing/SceneDrawing.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/TextDrawing.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Scenery.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/StripRenderer.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/RichLabel.h"

namespace engine {

namespace {

// White, with an alpha for each distance from its middle; at the middle of an edge that is 1.
Texture* MakeRound(float (*alpha)(float distance)) {
  constexpr int32_t size = 64;
  Texture* texture = Texture::Create(size, size);
  for (int32_t i = 0; i < size * size; i++) {
    const Vector2 from = {static_cast<float>(i % size) + 0.5f - size / 2,
                          static_cast<float>(i / size) + 0.5f - size / 2};
    std::fill_n(&texture->pixels[4 * i], 3, uint8_t{255});
    texture->pixels[4 * i + 3] =
        static_cast<uint8_t>(Maths::Clamp01(alpha(from.Length() / (size / 2))) * 255);
  }
  return texture;
}

Color TintOf(const Renderer& renderer, float alpha) {
  const Material* material = renderer.SharedMaterial();
  return (material ? material->Color() : Color::White()) * Color::White().WithAlpha(alpha);
}

}  // namespace

void SceneDrawing::Draw(Painter& painter, Vector2 screenSize) {
  std::vector<Camera*> cameras = Client::Current().Of<Scenery>().cameras;
  std::erase_if(cameras, [](const Camera* camera) { return camera->IsDestroyed(); });
  std::sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) {
    return std::pair(a->order, a->object->id) < std::pair(b->order, b->object->id);
  });
  const Rect clip = painter.Clip();
  for (const Camera* camera : cameras) DrawCamera(painter, *camera, screenSize);
  painter.SetClip(clip);
}

void SceneDrawing::DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize) {
  const Viewpoint viewpoint = Viewpoint::Of(camera, screenSize, painter.list.isFine);
  const Rect& screen = viewpoint.view.screen;
  painter.SetClip(screen);
  if (painter.Clip().width == 0 || painter.Clip().height == 0) return;
  painter.UseView(viewpoint.view, true);
  if (camera.background.a > 0) painter.Add(DrawList::Action::Clear).color = camera.background;
  painter.Add(DrawList::Action::ClearDepth);

  auto isShown = [&](const Component& component) {
    return camera.cullingMask >> component.object->Layer() & 1 && !component.IsDestroyed();
  };
  auto addLayer = [&](Component* component, int32_t order) {
    const float distance = viewpoint.Distance(component->transform->Position());
    if (!std::isnan(distance)) layers_.push_back({order, distance, component});
  };
  layers_.clear();
  for (Renderer* renderer : Client::Current().Of<Scenery>().renderers) {
    if (!isShown(*renderer) || !renderer->IsOn() || renderer->object->GetAbove<Canvas>()) continue;
    auto* mesh = As<MeshRenderer>(renderer);
    if (mesh && meshes_.AddSolid(painter.list, viewpoint, *mesh)) continue;
    auto* sprite = As<SpriteRenderer>(renderer);
    addLayer(renderer, sprite ? sprite->sortingOrder : 0);
  }
  meshes_.DrawSolids(painter, viewpoint);

  for (RichLabel* label : Client::Current().Of<Canvases>().WorldLabels()) {
    if (isShown(*label)) addLayer(label, 0);
  }
  std::stable_sort(layers_.begin(), layers_.end(), [](const Layer& a, const Layer& b) {
    if (a.order != b.order) return a.order < b.order;
    return a.distance != b.distance ? a.distance > b.distance
                                    : a.component->object->id < b.component->object->id;
  });
  for (const Layer& layer : layers_) Draw(painter, viewpoint, *layer.component, 1);

  painter.UseScreen();
  if (camera.postProcessing) {
    if (!vignette_)
      vignette_ = MakeRound([](float distance) { return (distance * distance - 0.36f) * 0.4f; });
    painter.Draw({screen.x, screen.y, 0}, {screen.width, 0, 0}, {0, screen.height, 0},
                 Painter::Pack(Color::Black()), painter.Fit(*vignette_, 1));
  }
}

void SceneDrawing::DrawEffect(Painter& painter, Vector2 screenSize, Renderer& renderer, float alpha) {
  const Viewpoint viewpoint = Viewpoint::OfScreen(screenSize);
  painter.UseView(viewpoint.view, false);
  // Meshes that follow each other are the parts of one model, and hide each other.
  const bool goesOn = painter.Last(DrawList::Action::Solids) || painter.Last(DrawList::Action::Glass);
  if (As<MeshRenderer>(&renderer) && !goesOn) painter.Add(DrawList::Action::ClearDepth);
  Draw(painter, viewpoint, renderer, alpha);
  painter.UseScreen();
}

void SceneDrawing::Draw(Painter& painter, const Viewpoint& viewpoint, Component& component, float alpha) {
  if (auto* mesh = As<MeshRenderer>(&component)) return meshes_.Draw(painter, viewpoint, *mesh, alpha);
  if (auto* sprite = As<SpriteRenderer>(&component)) return DrawSprite(painter, viewpoint, *sprite, alpha);
  if (auto* effect = As<ParticleSystem>(&component)) return DrawParticles(painter, viewpoint, *effect, alpha);
  if (auto* strip = As<StripRenderer>(&component)) return DrawStrip(painter, viewpoint, *strip, alpha);
  if (auto* label = As<RichLabel>(&component)) DrawLabel(painter, viewpoint, *label);
}

void SceneDrawing::DrawSprite(Painter& painter, const Viewpoint& viewpoint, const SpriteRenderer& renderer,
                              float alpha) {
  const Sprite* sprite = renderer.sprite;
  if (!sprite || !sprite->texture || !(sprite->pixelsPerUnit > 0)) return;
  const Matrix& world = renderer.transform->World();
  const Vector2 size = sprite->area.Size() / sprite->pixelsPerUnit;
  const Vector3 right = world.right * size.x, down = world.up * -size.y;
  const Vector3 corner = world.position - right * sprite->pivot.x - down * (1 - sprite->pivot.y);
  const Vector3 middle = corner + (right + down) / 2;
  if (!viewpoint.Sees(middle, (right.Length() + down.Length()) / 2)) return;

  // In a few steps, or a drawn picture would be made anew whenever the camera moves.
  const float scale = viewpoint.PixelsPerMetre(middle) * world.up.Length() / sprite->pixelsPerUnit;
  const float step = std::exp2(std::ceil(std::log2(Maths::Clamp(scale, 1.0f, 8.0f))));
  painter.Draw(corner, right, down, Painter::Pack(renderer.color.WithAlpha(renderer.color.a * alpha)),
               Painter::Whole(sprite->texture->AtScale(step)), Painter::AreaOf(*sprite));
}

void SceneDrawing::DrawParticles(Painter& painter, const Viewpoint& viewpoint,
                                 const ParticleSystem& particles, float alpha) {
  const Texture* texture = particles.SharedMaterial() ? particles.SharedMaterial()->Texture() : nullptr;
  if (!texture && !dot_) dot_ = MakeRound([](float distance) { return (1 - distance) * 2.7f; });
  const Painter::Picture picture = Painter::Whole(texture ? *texture : *dot_);
  const Color tint = TintOf(particles, alpha);
  Vector3 rotation, right = viewpoint.frame.right, down = -viewpoint.frame.up;
  if (particles.liesFlat) {
    right = particles.transform->Right();
    down = -particles.transform->Forward();
  }
  for (const ParticleSystem::Particle& particle : particles.Particles()) {
    if (!viewpoint.Sees(particle.position, std::abs(particle.size))) continue;
    if (!particles.liesFlat && particle.rotation != rotation) {
      // It faces the viewer; turned about the other axes it becomes narrow.
      rotation = particle.rotation;
      const Quaternion turn = Quaternion::Euler(rotation * Maths::radiansToDegrees);
      right = viewpoint.frame.TransformVector(turn * Vector3::Right());
      down = viewpoint.frame.TransformVector(turn * Vector3::Down());
    }
    const float size = particles.SizeOf(particle);
    painter.Draw(particle.position - (right + down) * (size / 2), right * size, down * size,
                 Painter::Pack(particles.ColorOf(particle) * tint), picture);
  }
}

void SceneDrawing::DrawStrip(Painter& painter, const Viewpoint& viewpoint, const StripRenderer& strip,
                             float alpha) {
  points_.clear();
  strip.AddPoints(points_);
  points_.erase(std::unique(points_.begin(), points_.end()), points_.end());
  float length = 0;
  for (size_t i = 1; i < points_.size(); i++) length += points_[i].DistanceTo(points_[i - 1]);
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
    const Vector3 before = point - points_[i > 0 ? i - 1 : i];
    const Vector3 after = points_[i + 1 < points_.size() ? i + 1 : i] - point;
    passed += before.Length();
    const float part = passed / length;
    const Vector3 side =
        viewpoint.Toward(point).Cross(before.Normalized() + after.Normalized()).Normalized() *
        (Maths::Lerp(strip.startWidth, strip.endWidth, part) / 2);
    const uint32_t color = Painter::Pack(Maths::Lerp(strip.startColor, strip.endColor, part) * tint);
    corners[1] = {point + side, {part + offset.x, -offset.y}, color};
    corners[2] = {point - side, {part + offset.x, 1 - offset.y}, color};
    if (i > 0) painter.Draw(corners, picture);
    corners[0] = corners[1];
    corners[3] = corners[2];
  }
}

void SceneDrawing::DrawLabel(Painter& painter, const Viewpoint& viewpoint, const RichLabel& label) {
  const Matrix& world = label.transform->World();
  const Vector3 corner = world.TransformPoint(Vector3::From(label.LayoutOrigin()));
  const TextDrawing::Place place = {corner, world.right, -world.up,
                                    viewpoint.PixelsPerMetre(world.position) * world.up.Length()};
  if (!(place.worldScale > 0)) return;
  const Color& seam = label.outlineColor;
  if (label.outlineWidth > 0) {
    TextDrawing::DrawOutline(painter, label.Layout(), place, seam.WithAlpha(seam.a * label.color.a),
                             label.outlineWidth * label.FontSize());
  }
  TextDrawing::Draw(painter, label.Layout(), place, label.color);
}

}  // namespace engine
