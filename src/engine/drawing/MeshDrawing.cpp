#include "engine/drawing/MeshDrawing.h"

#include <numbers>

#include "engine/drawing/Painter.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/SkinnedRenderer.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

Color ColorOf(const Renderer& renderer) {
  const Material* material = renderer.SharedMaterial();
  return material ? material->Color() : Color::White();
}

const Material::Clip* ClipOf(const Renderer& renderer) {
  const Material* material = renderer.SharedMaterial();
  return material && material->clip.texture ? &material->clip : nullptr;
}

}  // namespace

MeshDrawing::Placed MeshDrawing::Place(DrawList& list, const MeshRenderer& renderer, const Color& color) {
  const Mesh& mesh = *renderer.mesh;
  const Geometry& geometry = *mesh.Geometry();
  const Matrix& world = renderer.transform->World();
  Placed placed = {{world, color, 0, 0},
                   world.TransformPoint(geometry.center),
                   geometry.radius,
                   false,
                   world.right.Cross(world.up).Dot(world.forward) < 0};
  if (const Material::Clip* clip = ClipOf(renderer)) {
    const double rounds = (clip->length > 0 ? Client::Current().clock.NowExact() / clip->length : 0) +
                          (mesh.uv2.empty() ? 0 : mesh.uv2[0].y);
    placed.instance.phase = static_cast<float>(rounds - std::floor(rounds));
    placed.radius += std::numbers::sqrt3_v<float> * std::max(std::abs(clip->min), std::abs(clip->max));
  }
  const float radius = placed.radius;
  placed.radius *= LargestScale(world);

  auto* skinned =
      geometry.jointCount > 1 ? As<SkinnedRenderer>(const_cast<MeshRenderer*>(&renderer)) : nullptr;
  if (!skinned) return placed;
  placed.isSkinned = true;
  placed.instance.firstJoint = static_cast<int32_t>(list.joints.size());
  for (int32_t joint = 0; joint < geometry.jointCount; joint++) {
    const Matrix& pose = list.joints.emplace_back(skinned->Pose(joint - 1));
    const float away = placed.center.DistanceTo(pose.TransformPoint(geometry.center));
    placed.radius = std::max(placed.radius, away + radius * LargestScale(pose));
  }
  return placed;
}

DrawList::Look MeshDrawing::LookOf(const MeshRenderer& renderer, const Placed& placed) {
  DrawList::Look look;
  look.geometry = renderer.mesh->Geometry();
  look.isSkinned = placed.isSkinned;
  look.isMirrored = placed.isMirrored;
  const Material* material = renderer.SharedMaterial();
  if (const Texture* texture = material && look.geometry->hasUv ? material->Texture() : nullptr) {
    look.sheet = Painter::Whole(*texture, true).sheet;
    look.tiles = material->GetTextureTiles(Material::mainTexture);
    look.offset = material->GetTextureOffset(Material::mainTexture);
  }
  if (const Material::Clip* clip = ClipOf(renderer)) {
    look.clip = clip->texture;
    look.clipRange = {clip->min, clip->max};
  }
  return look;
}

MeshDrawing::Batch& MeshDrawing::FindBatch(const DrawList::Look& look) {
  for (auto [at, end] = batchesOf_.equal_range(look.geometry.get()); at != end; ++at) {
    if (batches_[at->second].look == look) return batches_[at->second];
  }
  if (batchCount_ == batches_.size()) batches_.emplace_back();
  batchesOf_.emplace(look.geometry.get(), batchCount_);
  batches_[batchCount_].look = look;
  return batches_[batchCount_++];
}

bool MeshDrawing::AddSolid(DrawList& list, const Viewpoint& viewpoint, const MeshRenderer& renderer) {
  if (!renderer.mesh) return true;
  const Color color = ColorOf(renderer);
  if (color.a < 1) return false;
  const size_t jointCount = list.joints.size();
  const Placed placed = Place(list, renderer, color);
  const bool isSeen = viewpoint.Sees(placed.center, placed.radius);
  if (isSeen || viewpoint.SeesShadowOf(placed.center, placed.radius)) {
    Batch& batch = FindBatch(LookOf(renderer, placed));
    (isSeen ? batch.seen : batch.unseen).push_back(placed.instance);
  } else {
    list.joints.resize(jointCount);
  }
  return true;
}

void MeshDrawing::DrawSolids(Painter& painter, const Viewpoint& viewpoint) {
  std::vector<DrawList::Instance>& instances = painter.list.instances;
  const std::span<Batch> batches(batches_.data(), batchCount_);
  auto addSteps = [&](DrawList::Action action) {
    size_t first = instances.size();
    for (const Batch& batch : batches) {
      const size_t all = batch.seen.size() + batch.unseen.size();
      if (const size_t count = action == DrawList::Action::Shadows ? all : batch.seen.size()) {
        DrawList::Step& step = painter.Add(action);
        step.look = batch.look;
        step.first = static_cast<uint32_t>(first);
        step.count = static_cast<uint32_t>(count);
      }
      first += all;
    }
  };
  if (viewpoint.view.shadowTexel > 0) {
    painter.Add(DrawList::Action::ClearShadows);
    addSteps(DrawList::Action::Shadows);
  }
  addSteps(DrawList::Action::Solids);

  for (Batch& batch : batches) {
    instances.insert(instances.end(), batch.seen.begin(), batch.seen.end());
    instances.insert(instances.end(), batch.unseen.begin(), batch.unseen.end());
    batch.look = {};
    batch.seen.clear();
    batch.unseen.clear();
  }
  batchCount_ = 0;
  batchesOf_.clear();
}

void MeshDrawing::Draw(Painter& painter, const Viewpoint& viewpoint, const MeshRenderer& renderer,
                       float alpha) {
  Color color = ColorOf(renderer);
  color.a *= alpha;
  if (!renderer.mesh || !(color.a > 0)) return;
  const Placed placed = Place(painter.list, renderer, color);
  if (!viewpoint.Sees(placed.center, placed.radius)) return;

  const auto action = color.a < 1 ? DrawList::Action::Glass : DrawList::Action::Solids;
  const auto next = static_cast<uint32_t>(painter.list.instances.size());
  DrawList::Look look = LookOf(renderer, placed);
  DrawList::Step* step = painter.Last(action);
  if (!step || step->look != look || step->first + step->count != next) {
    step = &painter.Add(action);
    step->look = std::move(look);
    step->first = next;
  }
  step->count++;
  painter.list.instances.push_back(placed.instance);
}

}  // namespace engine
