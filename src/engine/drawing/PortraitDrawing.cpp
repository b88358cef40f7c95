/*
 * Renders one template alone on a square picture, outside the scene. Sitter copies the template,
 * applies the pose and lists the meshes that are switched on; BoxAround measures their posed
 * vertices, and ViewpointOf sets the camera far enough back for them to fit. Draw then clears the
 * depth, draws the solids, and ends with the meshes that AddSolid refused. The list holds plain
 * pointers into the copy, so the Sitter has to outlast these steps.
 */
#include "engine/drawing/PortraitDrawing.h"

#include <memory>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Playback.h"
#include "engine/content/Resources.h"
#include "engine/drawing/MeshDrawing.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Portrait.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// A long lens, which doesn't swell a nose.
constexpr float portraitFieldOfView = 18;

// A copy of a template that never enters the scene, in the pose of the portrait, and the meshes that it
// shows.
class Sitter {
 public:
  Sitter(const SceneObject& original, const Portrait& portrait)
      : model(original.Copy(), SceneObject::FreeTemplate) {
    if (auto* clip = portrait.pose.empty() ? nullptr : Resources::Load<AnimationClip>(portrait.pose)) {
      Playback playback;
      playback.Begin(clip, model->transform, 0);
      // Seek takes a share of the clip: time 0.5 in a clip of length 2 gives 0.25. A clip without
      // length would divide by zero, and is shown at its start instead.
      playback.Seek(clip->Length() > 0 ? portrait.time / clip->Length() : 0);
      playback.Show();
    }
    Add(*model);
  }

  const std::unique_ptr<SceneObject, void (*)(SceneObject*)> model;
  std::vector<MeshRenderer*> meshes;

 private:
  void Add(const SceneObject& object) {
    for (MeshRenderer* renderer : object.GetAll<MeshRenderer>()) {
      if (!renderer->IsEnabled() || !renderer->mesh) continue;
      meshes.push_back(renderer);
      if (auto* skin = As<SkinnedRenderer>(renderer); skin && skin->bones.empty()) skin->FindBones();
    }
    // A child that is switched off drops out with everything below it; the root's own switch isn't
    // asked.
    for (const Transform* child : object.transform->Children()) {
      if (child->object->IsActiveSelf()) Add(*child->object);
    }
  }
};

// The box around all vertices, along the axes of the viewer.
Lamps::Box BoxAround(const Sitter& sitter, const Quaternion& view) {
  const Quaternion back = view.Inverse();
  // Inside out at first, so that the first vertex sets both ends.
  Vector3 min = Vector3::One() * INFINITY, max = -min;
  for (MeshRenderer* renderer : sitter.meshes) {
    auto* skin = As<SkinnedRenderer>(renderer);
    for (const Vector3& vertex : (skin ? skin->Bake() : renderer->mesh.Get())->vertices) {
      const Vector3 at = back * renderer->transform->PointToWorld(vertex);
      min = {std::min(min.x, at.x), std::min(min.y, at.y), std::min(min.z, at.z)};
      max = {std::max(max.x, at.x), std::max(max.y, at.y), std::max(max.z, at.z)};
    }
  }
  // The centre goes back into the world, while the half sizes stay along the viewer's axes.
  return {view * ((min + max) / 2), (max - min) / 2};
}

Viewpoint ViewpointOf(const Portrait& portrait, const Sitter& sitter, const Transform* focus, float side) {
  const Quaternion view = Quaternion::Euler(portrait.turn.x, 180 + portrait.turn.y, 0);
  const Lamps::Box box = BoxAround(sitter, view);
  const float spread = std::tan(portraitFieldOfView / 2 * Maths::degreesToRadians);
  // What is nearer than the middle looks larger, and must fit too.
  const float half =
      portrait.span > 0 ? portrait.span / 2 : 1.02f * std::max(box.half.x, box.half.y) + box.half.z * spread;
  // At this distance `half` just fills the picture. Box halves of 0.5, 1 and 0.5 with a spread of
  // about 0.158 give a half of 1.10 and a distance of 6.94; the near face, 6.44 away, then has
  // room for 1.02 to either side, a margin of 2 percent.
  const float distance = half / spread;
  // A focus moves the middle but not the distance, which comes from the span or the whole box. The
  // offset counts along the world's axes.
  const Vector3 middle = (focus ? focus->Position() : box.center) + portrait.offset;
  return Viewpoint::OfStudio(
      Matrix::From(middle - view * Vector3::Forward() * distance, view, Vector3::One()),
      Projection::Perspective(portraitFieldOfView, 1, distance / 10, distance + 2 * box.half.Length()), side);
}

}  // namespace

void PortraitDrawing::Draw(Painter& painter, const Portrait& portrait) {
  const SceneObject* model = Resources::Load<SceneObject>(portrait.model);
  if (!model) return Log::Fault(Text::Format("There is no template \"{0}\" for a portrait", portrait.model));
  const Sitter sitter(*model, portrait);
  const Transform* focus =
      portrait.focus.empty() ? nullptr : sitter.model->transform->FindBelow(portrait.focus);
  if (!focus && !portrait.focus.empty()) {
    return Log::Fault(
        Text::Format("\"{0}\" has no \"{1}\" for its portrait", portrait.model, portrait.focus));
  }
  // This has to come before ViewpointOf, because a box around nothing stays infinite.
  if (sitter.meshes.empty()) return;

  const Viewpoint viewpoint = ViewpointOf(portrait, sitter, focus, static_cast<float>(painter.list.width));
  painter.UseView(viewpoint.view, true);
  painter.Add(DrawList::Action::ClearDepth);
  MeshDrawing drawing;
  std::vector<const MeshRenderer*> glass;
  for (const MeshRenderer* mesh : sitter.meshes) {
    if (!drawing.AddSolid(painter.list, viewpoint, *mesh)) glass.push_back(mesh);
  }
  drawing.DrawSolids(painter, viewpoint);
  for (const MeshRenderer* mesh : glass) drawing.Draw(painter, viewpoint, *mesh, 1);
}

}  // namespace engine
