#include "engine/drawing/SceneDrawing.h"

#include "engine/drawing/TextDrawing.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/RichLabel.h"

namespace engine {

namespace {

// What light comes from everywhere.
constexpr Color ambient = {0.45f, 0.45f, 0.5f, 1};

struct Projected {
  Vector4 place;
  Vector2 uv;
};

// Meshes without transparency hide each other by depth; everything else is drawn from far to near.
bool IsSolid(Renderer& renderer) {
  const Material* material = renderer.SharedMaterial();
  return As<MeshRenderer>(&renderer) && (!material || material->Color().a >= 1);
}

int32_t OrderOf(Renderer& renderer) {
  auto* sprite = As<SpriteRenderer>(&renderer);
  return sprite ? sprite->sortingOrder : 0;
}

Texture* MakeDot() {
  constexpr int32_t size = 32;
  Texture* dot = Texture::Create(size, size);
  for (int32_t i = 0; i < size * size; i++) {
    Vector2 from = {static_cast<float>(i % size) + 0.5f - size / 2,
                    static_cast<float>(i / size) + 0.5f - size / 2};
    float alpha = Maths::Clamp01((size / 2 - from.Length()) / 6);
    std::fill_n(&dot->pixels[4 * i], 3, uint8_t{255});
    dot->pixels[4 * i + 3] = static_cast<uint8_t>(alpha * 255);
  }
  return dot;
}

}  // namespace

SceneDrawing::View SceneDrawing::View::Of(const Camera& camera, Vector2 screenSize) {
  const Rect& viewport = camera.viewport;
  return {camera.Frame().Inverse(),
          camera.Projection(),
          {viewport.x * screenSize.x, (1 - viewport.y - viewport.height) * screenSize.y,
           viewport.width * screenSize.x, viewport.height * screenSize.y}};
}

SceneDrawing::View SceneDrawing::View::OfScreen(Vector2 size) {
  constexpr float depth = 10000;
  return {Matrix::From({-size.x / 2, -size.y / 2, depth}, Quaternion::Identity(), Vector3::One()),
          engine::Projection::Orthographic(size.y / 2, size.x / size.y, 0, 2 * depth),
          {0, 0, size.x, size.y}};
}

Vector2 SceneDrawing::View::ToScreen(const Vector4& place) const {
  return {screen.x + (place.x / place.w + 1) / 2 * screen.width,
          screen.y + (1 - place.y / place.w) / 2 * screen.height};
}

void SceneDrawing::Draw(Painter& painter, Vector2 screenSize) {
  Scenes& scenes = Client::Current().scenes;
  std::vector<Camera*> cameras = scenes.All<Camera>();
  std::erase_if(cameras, [](const Camera* camera) { return !camera->IsOn(); });
  if (cameras.empty()) return;
  std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->order < b->order; });

  renderers_ = scenes.All<Renderer>();
  std::erase_if(renderers_, [](const Renderer* renderer) {
    return !renderer->IsVisible() || renderer->object->GetAbove<Canvas>();
  });
  lamps_.clear();
  for (Light* light : scenes.All<Light>()) {
    if (light->IsOn()) lamps_.push_back({light->transform->Forward(), light->color * light->intensity});
  }
  const Rect clip = painter.Clip();
  for (const Camera* camera : cameras) DrawCamera(painter, *camera, screenSize);
  painter.SetClip(clip);
}

void SceneDrawing::DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize) {
  View view = View::Of(camera, screenSize);
  painter.SetClip(view.screen);
  if (camera.background.a > 0) painter.Clear(camera.background);
  painter.ClearDepth();

  struct Layer {
    int32_t order;
    float distance;
    Renderer* renderer;
    const RichLabel* label;
  };
  std::vector<Layer> layers;
  auto distance = [&](const Component& component) {
    return view.toCamera.TransformPoint(component.transform->Position()).z;
  };
  for (Renderer* renderer : renderers_) {
    if (!(camera.cullingMask >> renderer->object->Layer() & 1)) continue;
    if (IsSolid(*renderer)) {
      Draw(painter, view, *renderer, true);
    } else {
      layers.push_back({OrderOf(*renderer), distance(*renderer), renderer, nullptr});
    }
  }
  for (const RichLabel* label : Client::Current().Of<Canvases>().WorldLabels()) {
    if (camera.cullingMask >> label->object->Layer() & 1)
      layers.push_back({0, distance(*label), nullptr, label});
  }
  std::stable_sort(layers.begin(), layers.end(), [](const Layer& a, const Layer& b) {
    return a.order != b.order ? a.order < b.order : a.distance > b.distance;
  });
  for (const Layer& layer : layers) {
    layer.label ? Draw(painter, view, *layer.label) : Draw(painter, view, *layer.renderer, true);
  }
}

// As if it were as far away everywhere as in its corner, which is true enough for the size of a name.
void SceneDrawing::Draw(Painter& painter, const View& view, const RichLabel& label) {
  const Matrix& world = label.transform->World();
  Vector2 points[3];
  Painter::Plane depth;
  for (int i = 0; i < 3; i++) {
    const Vector2 local = label.LayoutOrigin() + (i == 1   ? Vector2::Right()
                                                  : i == 2 ? Vector2::Down()
                                                           : Vector2());
    const Vector4 seen =
        view.projection.Apply(view.toCamera.TransformPoint(world.TransformPoint(Vector3::From(local))));
    if (!(seen.w > 0) || seen.z < 0) return;
    points[i] = view.ToScreen(seen);
    if (i == 0) depth.start = seen.z / seen.w;
  }
  const TextDrawing::Place place = {points[0], points[1] - points[0], points[2] - points[0], &depth};
  const Color& seam = label.outlineColor;
  if (label.outlineWidth > 0) {
    texts_.DrawOutline(painter, label.Layout(), place, seam.WithAlpha(seam.a * label.color.a),
                       label.outlineWidth * label.FontSize());
  }
  texts_.Draw(painter, label.Layout(), place, label.color);
}

void SceneDrawing::Draw(Painter& painter, const View& view, Renderer& renderer, bool depth) {
  if (auto* mesh = As<MeshRenderer>(&renderer)) return Draw(painter, view, *mesh, depth);
  if (auto* sprite = As<SpriteRenderer>(&renderer)) return Draw(painter, view, *sprite, depth);
  if (auto* particles = As<ParticleSystem>(&renderer)) Draw(painter, view, *particles, depth);
}

void SceneDrawing::Draw(Painter& painter, const View& view, const MeshRenderer& renderer, bool depth) {
  const Mesh* mesh = renderer.mesh;
  if (!mesh) return;
  const Matrix& world = renderer.transform->World();
  std::vector<Vector3> vertices;
  vertices.reserve(mesh->vertices.size());
  for (const Vector3& vertex : mesh->vertices) vertices.push_back(world.TransformPoint(vertex));

  const Material* material = renderer.SharedMaterial();
  const Color color = material ? material->Color() : Color::White();
  const Texture* texture = material && mesh->uv.size() == vertices.size() ? material->Texture() : nullptr;
  const Vector2 offset = material ? material->GetTextureOffset(Material::mainTexture) : Vector2();
  const Matrix camera = view.toCamera.Inverse();
  const bool isPerspective = view.projection[3][3] == 0;
  // Mirrored by its scale, a mesh is seen from inside out.
  const float side = world.right.Cross(world.up).Dot(world.forward) < 0 ? -1.0f : 1.0f;
  const auto count = static_cast<int32_t>(vertices.size());
  for (size_t i = 0; i + 2 < mesh->triangles.size(); i += 3) {
    Corner corners[3];
    bool isWhole = true;
    for (size_t j = 0; j < 3; j++) {
      int32_t vertex = mesh->triangles[i + j];
      isWhole &= vertex >= 0 && vertex < count;
      if (!isWhole) break;
      corners[j].position = vertices[vertex];
      if (texture) {
        Vector2 uv = mesh->uv[vertex] + offset;
        corners[j].uv = {uv.x * static_cast<float>(texture->width),
                         (1 - uv.y) * static_cast<float>(texture->height)};
      }
    }
    if (!isWhole) continue;
    Vector3 normal =
        (corners[1].position - corners[0].position).Cross(corners[2].position - corners[0].position) * side;
    if (normal.Dot(isPerspective ? corners[0].position - camera.position : camera.forward) >= 0) continue;
    Painter::Fill fill;
    fill.color = (color * Shade(normal.Normalized())).WithAlpha(color.a);
    fill.texture = texture;
    fill.repeats = true;
    fill.hides = color.a >= 1;
    Draw(painter, view, corners, fill, depth);
  }
}

Color SceneDrawing::Shade(const Vector3& normal) const {
  Color shade = ambient;
  for (const Lamp& lamp : lamps_) shade = shade + lamp.color * std::max(0.0f, -normal.Dot(lamp.direction));
  if (lamps_.empty()) shade = shade + Color::White() * (0.3f + 0.25f * normal.y + 0.1f * normal.x);
  return shade;
}

void SceneDrawing::Draw(Painter& painter, const View& view, const SpriteRenderer& renderer, bool depth) {
  const Sprite* sprite = renderer.sprite;
  if (!sprite || !sprite->texture || !(sprite->pixelsPerUnit > 0)) return;
  const Matrix& world = renderer.transform->World();
  const Rect& area = sprite->area;
  Vector2 size = area.Size() / sprite->pixelsPerUnit;
  auto corner = [&](float x, float y) -> Corner {
    Vector3 local = {(x - sprite->pivot.x) * size.x, (y - sprite->pivot.y) * size.y, 0};
    return {world.TransformPoint(local), {area.x + x * area.width, area.y + (1 - y) * area.height}};
  };
  const Corner corners[] = {corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)};
  Painter::Fill fill;
  fill.color = renderer.color;
  fill.texture = sprite->texture;
  fill.area = area;
  fill.hides = false;
  Draw(painter, view, corners, fill, depth);
}

void SceneDrawing::Draw(Painter& painter, const View& view, const ParticleSystem& particles, bool depth) {
  const Material* material = particles.SharedMaterial();
  const Texture* texture = material ? material->Texture() : nullptr;
  if (!texture) {
    if (!dot_) dot_ = MakeDot();
    texture = dot_;
  }
  const Matrix camera = view.toCamera.Inverse();
  Painter::Fill fill;
  fill.texture = texture;
  fill.area = {0, 0, static_cast<float>(texture->width), static_cast<float>(texture->height)};
  fill.hides = false;
  for (const ParticleSystem::Particle& particle : particles.Particles()) {
    fill.color = material ? particle.color * material->Color() : particle.color;
    if (particles.fades && particle.lifetime > 0) fill.color.a *= 1 - particle.age / particle.lifetime;
    // It faces the viewer; turned about the other axes it becomes narrow.
    Quaternion turn = Quaternion::Euler(particle.rotation * Maths::radiansToDegrees);
    Vector3 right = camera.TransformVector(turn * Vector3::Right()) * (particle.size / 2);
    Vector3 up = camera.TransformVector(turn * Vector3::Up()) * (particle.size / 2);
    const Rect& area = fill.area;
    const Corner corners[] = {{particle.position - right - up, {0, area.height}},
                              {particle.position - right + up, {0, 0}},
                              {particle.position + right + up, {area.width, 0}},
                              {particle.position + right - up, {area.width, area.height}}};
    Draw(painter, view, corners, fill, depth);
  }
}

void SceneDrawing::Draw(Painter& painter, const View& view, std::span<const Corner> corners,
                        Painter::Fill& fill, bool depth) {
  // Cut off what lies before the near plane, where the depth is negative.
  Projected cut[8];
  size_t count = 0;
  auto project = [&](const Corner& corner) -> Projected {
    return {view.projection.Apply(view.toCamera.TransformPoint(corner.position)), corner.uv};
  };
  Projected last = project(corners.back());
  for (const Corner& corner : corners) {
    Projected next = project(corner);
    if ((last.place.z < 0) != (next.place.z < 0)) {
      float part = last.place.z / (last.place.z - next.place.z);
      cut[count++] = {last.place + (next.place - last.place) * part, last.uv + (next.uv - last.uv) * part};
    }
    if (next.place.z >= 0) cut[count++] = next;
    last = next;
  }
  if (count < 3) return;

  Vector2 points[8];
  for (size_t i = 0; i < count; i++) {
    const Vector4& place = cut[i].place;
    if (!(place.w > 0)) return;
    points[i] = view.ToScreen(place);
  }
  // The largest of its triangles tells best how depth and texture run.
  size_t best = 1;
  float largest = 0;
  for (size_t i = 1; i + 1 < count; i++) {
    Vector2 p = points[i] - points[0], q = points[i + 1] - points[0];
    float size = std::abs(p.x * q.y - p.y * q.x);
    if (size > largest) largest = size, best = i;
  }
  if (!(largest > 1e-4f)) return;
  const Vector2 triangle[3] = {points[0], points[best], points[best + 1]};
  auto plane = [&](auto value) {
    auto at = [&](const Projected& corner) { return value(corner) / corner.place.w; };
    return Painter::Plane::Through(triangle, at(cut[0]), at(cut[best]), at(cut[best + 1]));
  };
  if (fill.texture) {
    fill.u = plane([](const Projected& corner) { return corner.uv.x; });
    fill.v = plane([](const Projected& corner) { return corner.uv.y; });
    fill.w = plane([](const Projected&) { return 1.0f; });
  }
  Painter::Plane away = plane([](const Projected& corner) { return corner.place.z; });
  fill.depth = depth ? &away : nullptr;
  painter.Draw(std::span(points, count), fill);
  fill.depth = nullptr;
}

}  // namespace engine
