/*
 * Ties the bones of a mesh to transforms in the scene and works out how they deform it. FindBones
 * matches them by name at creation, Pose gives the matrix of one bone, and Bake blends these poses
 * into a still copy of the mesh in the object's own space.
 */
#include "engine/graphics/renderers/SkinnedRenderer.h"

#include "engine/graphics/Mesh.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// Blends column by column: a share of 0 gives a, 1 gives b.
Matrix Blend(const Matrix& a, const Matrix& b, float share) {
  auto blend = [&](Vector3 Matrix::*column) { return a.*column + (b.*column - a.*column) * share; };
  return {blend(&Matrix::right), blend(&Matrix::up), blend(&Matrix::forward), blend(&Matrix::position)};
}

}  // namespace

void SkinnedRenderer::WhenCreated() { FindBones(); }

void SkinnedRenderer::FindBones() {
  if (!mesh || !bones.empty()) return;
  Transform* root = rootBone ? rootBone.Get() : transform->Parent() ? transform->Parent() : transform;
  for (const Mesh::Bone& bone : mesh->bones) {
    // Each bone gets an entry, found or not, since Pose uses one index for both lists.
    bones.emplace_back(root->object->name == bone.name ? root : root->FindBelow(bone.name));
  }
}

Matrix SkinnedRenderer::Pose(int32_t bone) const {
  // A negative bone turns into a huge number and fails the range check, so it gets the object's
  // own matrix.
  const auto place = static_cast<size_t>(bone);
  if (!mesh || place >= mesh->bones.size() || place >= bones.size() || !bones[place])
    return transform->World();
  return bones[place]->World() * mesh->bones[place].bindPose;
}

Mesh* SkinnedRenderer::Bake() const {
  if (!mesh) return nullptr;
  const Matrix toObject = transform->World().Inverse();
  std::vector<Matrix> poses;  // first that of the object itself
  for (int32_t bone = -1; bone < static_cast<int32_t>(mesh->bones.size()); bone++) {
    // Poses are shifted by one, so that bone -1, which stands for the object, is found at 0.
    poses.push_back(bone < 0 ? Matrix::Identity() : toObject * Pose(bone));
  }
  auto* baked = New<Mesh>(*mesh);
  for (size_t i = 0; i < baked->vertices.size(); i++) {
    const Mesh::Binding binding = mesh->BindingOf(i);
    const Matrix pose = Blend(poses[binding.bone + 1], poses[binding.other + 1], binding.share);
    baked->vertices[i] = pose.TransformPoint(baked->vertices[i]);
    if (i >= baked->normals.size()) continue;
    // So it stays upright on its face also where the bone is scaled unevenly.
    const Matrix back = pose.Inverse();
    // These dot products multiply by the transposed inverse.
    Vector3& normal = baked->normals[i];
    normal = Vector3{back.right.Dot(normal), back.up.Dot(normal), back.forward.Dot(normal)}.Normalized();
  }
  // The vertices are posed already; with bones left they could be posed twice.
  baked->bones.clear();
  baked->bindings.clear();
  baked->Changed();
  return baked;
}

void SkinnedRenderer::Describe(engine::Type& type) {
  type.Field("rootBone", &SkinnedRenderer::rootBone);
  type.Field("bones", &SkinnedRenderer::bones);
}
ENGINE_TYPE(SkinnedRenderer)

}  // namespace engine
