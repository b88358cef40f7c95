/*
 * Draws the world camera by camera, and single renderers for the UI. For each camera, Sort spreads
 * the renderers it shows over the solids in `meshes_` and the lists for shadows, halos and layers,
 * which are then drawn in a fixed order, because what lets something through needs the solids
 * behind it. The lists are emptied for each camera, whereas `waves_` is gathered over all of them
 * and drawn once at the end. DrawEffect skips the lists and draws its renderer at once.
 */
#include "engine/drawing/SceneDrawing.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/SpriteDrawing.h"
#include "engine/drawing/TextDrawing.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Scenery.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/RoundShadow.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/graphics/renderers/StripRenderer.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/RichLabel.h"

namespace engine {

namespace {

bool MakesWaves(const Material* material) {
  return material && !material->vectors.empty() && material->Has(Material::waves);
}

// Coarse detail is filtered only if the scene has a light that isn't a sun; the other levels
// decide by themselves.
bool NeedsFilter(const DrawList& list) {
  if (list.instances.empty()) return false;
  if (list.detail != Detail::Coarse)
    return list.detail == Detail::Filtered || list.detail == Detail::Shadowed;
  // Without lamps a pixel is cheaper to draw than to enlarge. Those out of view count too, or the picture
  // would change its sharpness whenever the camera turns.
  return std::ranges::any_of(Client::Current().Of<Scenery>().lights,
                             [](const Light* light) { return light->kind != LightKind::Sun; });
}

}  // namespace

void SceneDrawing::Draw(Painter& painter, Vector2 screenSize) {
  // A copy, because it is thinned out and sorted here, and the scenery's own list must keep its
  // order.
  std::vector<Camera*> cameras = Client::Current().Of<Scenery>().cameras;
  std::erase_if(cameras, [](const Camera* camera) { return camera->IsDestroyed(); });
  std::sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) {
    // The id settles equal orders, so that two such cameras don't change places between frames.
    return std::pair(a->order, a->object->id) < std::pair(b->order, b->object->id);
  });
  const Rect clip = painter.Clip();
  // Reset here and not in DrawCamera, or a later camera would lose the waves that an earlier one
  // found.
  waves_ = nullptr;
  for (const Camera* camera : cameras) DrawCamera(painter, *camera, screenSize);
  meshes_.lamps.Clear();  // none of them lights the UI
  painter.SetClip(clip);
  if (NeedsFilter(painter.list)) painter.Add(DrawList::Action::Filter);
  if (waves_) EffectDrawing::DrawWaves(painter, *waves_);
}

void SceneDrawing::DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize) {
  const Viewpoint viewpoint = Viewpoint::Of(camera, screenSize, painter.list.detail);
  const Rect& screen = viewpoint.view.screen;
  painter.SetClip(screen);
  // The clip has been cut to the screen, so a camera that lies outside it ends here, before it
  // adds a step.
  if (painter.Clip().width == 0 || painter.Clip().height == 0) return;
  painter.UseView(viewpoint.view, true);
  // A background with alpha 0 leaves the earlier cameras' picture standing. The depth is cleared
  // in either case, or their solids would hide this camera's.
  if (camera.background.a > 0) painter.Add(DrawList::Action::Clear).color = camera.background;
  painter.Add(DrawList::Action::ClearDepth);
  meshes_.lamps.Gather(painter.list, viewpoint, camera.cullingMask);

  auto isShown = [&](const Component& component) {
    // One bit for each layer: a mask of 5 shows layers 0 and 2, while layer 1 gives 5 >> 1 & 1 =
    // 0.
    return camera.cullingMask >> component.object->Layer() & 1 && !component.IsDestroyed();
  };
  layers_.clear();
  shadows_.clear();
  haloed_.clear();
  for (Renderer* renderer : Client::Current().Of<Scenery>().renderers) {
    // What stands below a Canvas is left out here; the UI has its effects drawn through
    // DrawEffect.
    if (isShown(*renderer) && renderer->IsOn() && !renderer->object->GetAbove<Canvas>()) {
      Sort(painter.list, viewpoint, *renderer);
    }
  }
  for (RichLabel* label : Client::Current().Of<Canvases>().WorldLabels()) {
    if (isShown(*label)) AddLayer(viewpoint, *label, 0);
  }

  meshes_.DrawSolids(painter, viewpoint);
  if (viewpoint.hasSky) painter.Add(DrawList::Action::Sky);
  for (const RoundShadow* shadow : shadows_) effects_.DrawRoundShadow(painter, viewpoint, *shadow);
  DrawLayers(painter, viewpoint);
  DrawHalos(painter, viewpoint);
  // Back to pixels, since the vignette is laid over the camera's part of the screen.
  painter.UseScreen();
  if (camera.postProcessing) EffectDrawing::DrawVignette(painter, screen);
}

void SceneDrawing::Sort(DrawList& list, const Viewpoint& viewpoint, Renderer& renderer) {
  const Material* material = renderer.SharedMaterial();
  // Asked first, so a renderer with waves isn't drawn itself; just its material is kept, and the
  // last one found counts.
  if (MakesWaves(material)) {
    waves_ = material;
  } else if (auto* mesh = As<MeshRenderer>(&renderer)) {
    // Noted apart from the drawing of the mesh, which may go either way below. DrawHalos relies on
    // the two checks: it uses the material and the mesh without asking again.
    if (material && material->halo > 0 && mesh->mesh) haloed_.push_back(mesh);
    if (!meshes_.AddSolid(list, viewpoint, *mesh)) AddLayer(viewpoint, renderer, 0);
  } else if (auto* shadow = As<RoundShadow>(&renderer)) {
    shadows_.push_back(shadow);
  } else {
    auto* sprite = As<SpriteRenderer>(&renderer);
    AddLayer(viewpoint, renderer, sprite ? sprite->sortingOrder : 0);
  }
}

void SceneDrawing::AddLayer(const Viewpoint& viewpoint, Component& component, int32_t order) {
  const float distance = viewpoint.Distance(component.transform->Position());
  // A distance that isn't a number would break the order that the sort in DrawLayers needs.
  if (!std::isnan(distance)) layers_.push_back({order, distance, &component});
}

void SceneDrawing::DrawLayers(Painter& painter, const Viewpoint& viewpoint) {
  // The sorting order outweighs the distance: layers with order 0 at 5 and 9 metres and one with
  // order -1 at 2 metres are drawn as -1, then 9, then 5. Components of one object at the same
  // distance keep the order in which they were added, hence the stable sort.
  std::stable_sort(layers_.begin(), layers_.end(), [](const Layer& a, const Layer& b) {
    if (a.order != b.order) return a.order < b.order;
    return a.distance != b.distance ? a.distance > b.distance
                                    : a.component->object->id < b.component->object->id;
  });
  for (const Layer& layer : layers_) Draw(painter, viewpoint, *layer.component, 1);
}

void SceneDrawing::DrawHalos(Painter& painter, const Viewpoint& viewpoint) {
  for (const Light* lamp : meshes_.lamps.All()) {
    if (!(lamp->halo > 0)) continue;
    // It wavers with its lamp, and is no brighter than that of a lamp with intensity 1.
    const Color light = lamp->Brightness() * (1 / std::max(lamp->intensity, 1.0f));
    // An intensity of 4 divides the brightness by 4; one of 0.5 divides it by 1, so a weak lamp
    // keeps a weak halo.
    effects_.DrawHalo(painter, viewpoint, lamp->transform->Position(), lamp->halo, light.WithAlpha(1));
  }
  for (const MeshRenderer* renderer : haloed_) {
    const Material& material = *renderer->SharedMaterial();
    const Vector3 center = renderer->transform->PointToWorld(renderer->mesh->Geometry()->center);
    effects_.DrawHalo(painter, viewpoint, center, material.halo, material.Color());
  }
}

void SceneDrawing::DrawEffect(Painter& painter, Vector2 screenSize, Renderer& renderer, float alpha) {
  if (MakesWaves(renderer.SharedMaterial()))
    return EffectDrawing::DrawWaves(painter, *renderer.SharedMaterial());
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
  if (auto* sprite = As<SpriteRenderer>(&component))
    return SpriteDrawing::Draw(painter, viewpoint, *sprite, alpha);
  if (auto* effect = As<ParticleSystem>(&component))
    return effects_.DrawParticles(painter, viewpoint, *effect, alpha);
  if (auto* strip = As<StripRenderer>(&component))
    return effects_.DrawStrip(painter, viewpoint, *strip, alpha);
  if (auto* label = As<RichLabel>(&component)) DrawLabel(painter, viewpoint, *label);
}

void SceneDrawing::DrawLabel(Painter& painter, const Viewpoint& viewpoint, const RichLabel& label) {
  const Matrix& world = label.transform->World();
  const Vector3 corner = world.TransformPoint(Vector3::From(label.LayoutOrigin()));
  const TextDrawing::Place place = {corner, world.right, -world.up,
                                    viewpoint.PixelsPerMetre(world.position) * world.up.Length()};
  // A scale of 0 would tell TextDrawing that the text is placed in pixels.
  if (!(place.worldScale > 0)) return;
  const Color& seam = label.outlineColor;
  if (label.outlineWidth > 0) {
    // The seam fades with the label's own alpha. Its width is a share of the font size: 0.1 at
    // size 30 makes 3 units.
    TextDrawing::DrawOutline(painter, label.Layout(), place, seam.WithAlpha(seam.a * label.color.a),
                             label.outlineWidth * label.FontSize());
  }
  TextDrawing::Draw(painter, label.Layout(), place, label.color);
}

}  // namespace engine
