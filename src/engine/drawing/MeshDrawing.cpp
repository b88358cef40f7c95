/*
 * Gathers solid meshes into batches of the same look and, within these, into groups that share a
 * few lamps, so that each group becomes one instanced step. AddSolid places a mesh, checks whether
 * it or its shadow is seen and files it; DrawSolids then writes all instances and steps and
 * empties the batches for the next round. Draw skips the batches and adds a single mesh at once,
 * joining the step before it where it can. The lamps must be gathered beforehand, and AddSolid
 * must be given the list of the painter that DrawSolids gets, as the joints are already written
 * there.
 */
#include "engine/drawing/MeshDrawing.h"

#include <limits>
#include <numbers>

#include "engine/drawing/Painter.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// A mesh with a larger radius, in metres, takes all the lamps that reach it and not only the strongest.
constexpr float largeRadius = 2;
// So many corners of triangles may go into the further passes over one mesh. The farthest lamps are left out.
constexpr size_t passBudget = 150'000;
// The properties of a material that give a mesh an outline: its colour, and its width in metres.
constexpr std::string_view outlineColor = "_OutlineColor";
constexpr std::string_view outlineWidth = "_OutWidth";
// The one that scenery gets while it fades: it shows only its outside then, and not what its mesh has within.
constexpr std::string_view fading = "_Cutoff";

Color ColorOf(const Renderer& renderer) {
  const Material* material = renderer.SharedMaterial();
  return material ? material->Color() : Color::White();
}

const Material::Clip* ClipOf(const Renderer& renderer) {
  const Material* material = renderer.SharedMaterial();
  return material && material->clip.texture ? &material->clip : nullptr;
}

// Takes the colour from the caller, as Draw has already faded it by then.
bool IsSolid(const Renderer& renderer, const Color& color) {
  const Material* material = renderer.SharedMaterial();
  return color.a >= 1 && !(material && material->additive);
}

Vector3 Absolute(const Vector3& vector) {
  return {std::abs(vector.x), std::abs(vector.y), std::abs(vector.z)};
}

}  // namespace

// Takes a used group again where there is one, so that its vectors keep their memory. The
// reference holds only until the next group is added.
MeshDrawing::Group& MeshDrawing::Batch::AddGroup(const DrawList::LampSet& lamps) {
  if (groupCount == groups.size()) groups.emplace_back();
  groups[groupCount].lamps = lamps;
  return groups[groupCount++];
}

MeshDrawing::Group& MeshDrawing::Batch::FindGroup(const DrawList::LampSet& lamps, int32_t room) {
  for (Group& group : std::span(groups.data(), groupCount)) {
    // A group with further passes belongs to one mesh, as their areas are cut to its box. Lit and
    // unlit meshes stay apart, or the unlit ones would be worked out for lamps that don't reach
    // them. Merge comes last because it changes the lamps of the group: with room for 4, lamps 1
    // and 2 joined by 2 and 3 become 1, 2 and 3.
    if (group.passes.empty() && (group.lamps.count == 0) == (lamps.count == 0) &&
        group.lamps.Merge(lamps, room))
      return group;
  }
  return AddGroup(lamps);
}

// Empties the groups but doesn't remove them. AddGroup relies on finding those beyond groupCount
// empty.
void MeshDrawing::Batch::Clear() {
  for (Group& group : std::span(groups.data(), groupCount)) {
    group.instances.clear();
    group.passes.clear();
  }
  look = {};
  radius = 0;
  groupCount = 0;
  unseen.clear();
}

// Works out the instance and a sphere that holds the mesh in its present pose. For a skinned mesh
// it also appends the poses to the joints of the list, which AddSolid takes back if nothing of the
// mesh is seen.
MeshDrawing::Placed MeshDrawing::Place(DrawList& list, const MeshRenderer& renderer, const Color& color) {
  const Mesh& mesh = *renderer.mesh;
  const Geometry& geometry = *mesh.Geometry();
  const Matrix& world = renderer.transform->World();
  // The last value is the sign of the volume that the three axes span: a negative scale along one
  // axis mirrors the mesh, while along two it only turns it.
  Placed placed = {{world, color, 0, 0},
                   world.TransformPoint(geometry.center),
                   geometry.radius,
                   false,
                   world.right.Cross(world.up).Dot(world.forward) < 0};
  if (const Material::Clip* clip = ClipOf(renderer)) {
    // Counted in double, as a float would lose the fraction once the clock has run for long. At
    // 7.5 with a length of 2 and an offset of 0.5 this is 4.25 rounds, so the phase is 0.25.
    // Without a length only the offset of the mesh counts.
    const double rounds = (clip->length > 0 ? Client::Current().clock.NowExact() / clip->length : 0) +
                          (mesh.uv2.empty() ? 0 : mesh.uv2[0].y);
    placed.instance.phase = static_cast<float>(rounds - std::floor(rounds));
    // Leaves room for the largest shift along all three axes at once: a range from -0.5 to 1 adds
    // about 1.73.
    placed.radius += std::numbers::sqrt3_v<float> * std::max(std::abs(clip->min), std::abs(clip->max));
  }
  // The radius before scaling is needed again below, as each pose brings a scale of its own.
  const float radius = placed.radius;
  placed.radius *= LargestScale(world);

  auto* skinned =
      geometry.jointCount > 1 ? As<SkinnedRenderer>(const_cast<MeshRenderer*>(&renderer)) : nullptr;
  if (!skinned) return placed;
  placed.isSkinned = true;
  placed.instance.firstJoint = static_cast<int32_t>(list.joints.size());
  for (int32_t joint = 0; joint < geometry.jointCount; joint++) {
    // The first entry is Pose(-1), so a joint stands one place later here than Pose counts it.
    const Matrix& pose = list.joints.emplace_back(skinned->Pose(joint - 1));
    const float away = placed.center.DistanceTo(pose.TransformPoint(geometry.center));
    // Each pose is taken as if it moved the whole mesh. A corner blended from several poses lies
    // between the places they would give it, so a sphere around all of these holds it as well.
    placed.radius = std::max(placed.radius, away + radius * LargestScale(pose));
  }
  return placed;
}

// The box along the world's axes that the lamps are tested against. The half size of the geometry
// knows nothing of poses, so a skinned mesh gets the cube around its sphere. Otherwise the turned
// axes are added up without their signs: a square with half sides of 1, turned by 45 degrees,
// reaches 1.41 along both axes.
Lamps::Box MeshDrawing::BoxOf(const Geometry& geometry, const Placed& placed) {
  if (placed.isSkinned) return {placed.center, Vector3::One() * placed.radius};
  const Matrix& world = placed.instance.world;
  const Vector3& half = geometry.halfSize;
  return {placed.center,
          Absolute(world.right) * half.x + Absolute(world.up) * half.y + Absolute(world.forward) * half.z};
}

// From 0, closed, to 1, fully open. The subject holds a place and, in w, a radius.
float MeshDrawing::OpeningOf(const DrawList::View& view, const Geometry& geometry, const Placed& placed) {
  constexpr float body = 0.2f;  // metres, less than to the middle of whoever stands right behind it
  const Vector4& subject = view.subject;
  const Vector3 place = {subject.x, subject.y, subject.z}, eye = {view.eye.x, view.eye.y, view.eye.z};
  // With 1 in its w the eye is a point, and this is the way from the subject to it; with 0 it is a
  // direction and is taken as it is.
  const Vector3 sight = (eye - place * view.eye.w).Normalized(), away = placed.center - place;
  // The distance of the wall from the line of sight through the subject. Beyond both radii it
  // can't cover the subject.
  if ((away - sight * away.Dot(sight)).Length() > placed.radius + subject.w) return 0;
  // It lies along the longer side of its ground plan.
  const Matrix& world = placed.instance.world;
  const Vector3 right = world.right * geometry.halfSize.x, forward = world.forward * geometry.halfSize.z;
  const Vector3& across = right.LengthSquared() < forward.LengthSquared() ? right : forward;
  // The side is that of the wall on which the eye is, so that it doesn't matter which way the wall
  // faces.
  const float half = across.Length(), side = (eye - placed.center * view.eye.w).Dot(across) > 0 ? 1 : -1;
  const float behind = side * across.Normalized().Dot(away);
  // It begins to open when the subject is level with the near face and is fully open when it is
  // 0.2 beyond the far one. For a wall 0.2 thick, a subject 0.1 behind its middle gives (0.1 +
  // 0.1) / 0.4 = 0.5.
  return Maths::Clamp((behind + half) / (2 * half + body), 0.0f, 1.0f);
}

// All that instances must have in common to be drawn in one step. The opening must be set before,
// as isOpen is read from it. Whether the texture has holes is left to the callers, so that
// DrawSolids looks it up once for each batch and not for each mesh.
DrawList::Look MeshDrawing::LookOf(const MeshRenderer& renderer, const Placed& placed) {
  DrawList::Look look;
  look.geometry = renderer.mesh->Geometry();
  look.isSkinned = placed.isSkinned;
  look.isMirrored = placed.isMirrored;
  look.isOpen = placed.instance.opening > 0;
  const Material* material = renderer.SharedMaterial();
  if (!material) return look;
  look.finish = {material->glow, material->highlight, material->GetFloat(Material::dissolved), material->rim,
                 material->additive};
  if (const float width = material->GetFloat(outlineWidth); width > 0) {
    look.outline = material->GetColor(outlineColor);
    look.outlineWidth = width;
  }
  if (const Texture* texture = look.geometry->hasUv ? material->Texture() : nullptr) {
    // Taken as a sheet of its own that repeats, since tiles and offset may lead beyond its edges.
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

// Looks only through the batches of the same geometry before comparing whole looks. They are kept
// by index because batches_ may move as it grows, and for the same reason the reference holds only
// until the next call. The looks compared here don't have hasHoles set yet; DrawSolids does that
// later.
MeshDrawing::Batch& MeshDrawing::FindBatch(const DrawList::Look& look) {
  for (auto [at, end] = batchesOf_.equal_range(look.geometry.get()); at != end; ++at) {
    if (batches_[at->second].look == look) return batches_[at->second];
  }
  if (batchCount_ == batches_.size()) batches_.emplace_back();
  batchesOf_.emplace(look.geometry.get(), batchCount_);
  batches_[batchCount_].look = look;
  return batches_[batchCount_++];
}

bool MeshDrawing::HasHoles(const DrawList::Sheet& sheet) {
  const Texture* texture = sheet.texture;
  if (!texture) return false;
  // An answer counts only for the very sheet it was found for. As the sheet carries the version of
  // the texture, changed pixels are looked through again.
  if (auto known = opacities_.find(texture); known != opacities_.end() && known->second.sheet == sheet) {
    return known->second.hasHoles;
  }
  std::erase_if(opacities_, [](const auto& entry) { return !entry.second.sheet.texture; });
  bool hasHoles = false;
  // Every fourth byte is an alpha. From 250 upwards it passes for opaque, and the first one below
  // ends the search.
  for (size_t i = 3; i < texture->pixels.size() && !hasHoles; i += 4) hasHoles = texture->pixels[i] < 250;
  opacities_[texture] = {sheet, hasHoles};
  return hasHoles;
}

bool MeshDrawing::AddSolid(DrawList& list, const Viewpoint& viewpoint, const MeshRenderer& renderer) {
  // Nothing is left to draw, so the caller needn't keep it for Draw either.
  if (!renderer.mesh) return true;
  const Color color = ColorOf(renderer);
  if (!IsSolid(renderer, color)) return false;
  // Place may add joints, and this is where to cut them off again.
  const size_t jointCount = list.joints.size();
  Placed placed = Place(list, renderer, color);
  if (viewpoint.Sees(placed.center, placed.radius)) {
    // Comes before LookOf, so that open walls get a batch of their own. An opening of 1 with a
    // givesWay of 0.5 ends up as 0.5.
    if (renderer.givesWay > 0 && viewpoint.view.subject.w > 0)
      placed.instance.opening =
          renderer.givesWay * OpeningOf(viewpoint.view, *renderer.mesh->Geometry(), placed);
    AddSeen(list, viewpoint, FindBatch(LookOf(renderer, placed)), placed);
  } else if (viewpoint.SeesShadowOf(placed.center, placed.radius)) {
    FindBatch(LookOf(renderer, placed)).unseen.push_back(placed.instance);
  } else {
    list.joints.resize(jointCount);
  }
  return true;
}

// Chooses the lamps for one instance and files it in a group of the batch. A small or skinned mesh
// makes do with the strongest lamps, while a large one that more lamps reach than fit gets a group
// to itself with further passes.
void MeshDrawing::AddSeen(const DrawList& list, const Viewpoint& viewpoint, Batch& batch,
                          const Placed& placed) {
  constexpr size_t room = DrawList::lampsPerStep;
  if (placed.radius > batch.radius) batch.radius = placed.radius;
  if (lamps.All().empty()) return batch.FindGroup({}, 0).instances.push_back(placed.instance);

  const Geometry& geometry = *batch.look.geometry;
  const Lamps::Box box = BoxOf(geometry, placed);
  std::span<Lamps::Reach> reaching = lamps.Reaching(box);
  const bool isLarge = placed.radius > largeRadius && !placed.isSkinned;
  if (!isLarge || reaching.size() <= room) {
    // Each lamp of a group is worked out for each of its pixels: a large mesh takes none that it can spare.
    const size_t wanted = isLarge && reaching.size() <= room / 2 ? room / 2 : room;
    return batch.FindGroup(Lamps::Strongest(reaching), static_cast<int32_t>(wanted))
        .instances.push_back(placed.instance);
  }

  // Takes the lamps in their order, the nearest first, and not by strength, so that those left out
  // at the end are the farthest.
  Group& group = batch.AddGroup(Lamps::First(reaching));
  group.instances.push_back(placed.instance);
  // At least one further pass is allowed: 50,000 corners allow 1 + 3 = 4, and 200,000 allow 1. The
  // lower bound of 1 guards the division against a mesh without triangles.
  const size_t passCount = 1 + passBudget / std::max<size_t>(geometry.triangles.size(), 1);
  // With room for 8 and 20 lamps, the first step takes 8 and two passes take 8 and 4.
  while (reaching.size() > room && group.passes.size() < passCount) {
    reaching = reaching.subspan(room);
    const DrawList::LampSet further = Lamps::First(reaching);
    group.passes.push_back({further, Lamps::AreaLit(list, viewpoint, further, box)});
  }
}

// Writes the instances of a batch in one run, group after group and the unseen last. AddSteps
// counts along in the same order, and shadows use the whole run.
void MeshDrawing::AddInstances(DrawList& list, Batch& batch) {
  std::vector<DrawList::Instance>& all = list.instances;
  batch.first = static_cast<uint32_t>(all.size());
  for (const Group& group : std::span(batch.groups.data(), batch.groupCount)) {
    all.insert(all.end(), group.instances.begin(), group.instances.end());
  }
  all.insert(all.end(), batch.unseen.begin(), batch.unseen.end());
  batch.count = static_cast<uint32_t>(all.size()) - batch.first;
}

void MeshDrawing::AddSteps(Painter& painter, const Batch& batch) {
  uint32_t first = batch.first;
  for (const Group& group : std::span(batch.groups.data(), batch.groupCount)) {
    const auto count = static_cast<uint32_t>(group.instances.size());
    auto add = [&](DrawList::Action action, const DrawList::LampSet& lamps) {
      DrawList::Step& step = painter.Add(action);
      step.look = batch.look;
      step.first = first;
      step.count = count;
      step.lamps = lamps;
    };
    add(DrawList::Action::Solids, group.lamps);
    // The passes narrow the clip to what their lamps light, so it has to be put back for the steps
    // that follow.
    const Rect clip = painter.Clip();
    for (const Pass& pass : group.passes) {
      painter.SetClip(pass.area);
      // An area outside the screen leaves an empty clip, and the pass is saved.
      if (painter.Clip().width > 0 && painter.Clip().height > 0) add(DrawList::Action::MoreLight, pass.lamps);
    }
    if (!group.passes.empty()) painter.SetClip(clip);
    first += count;
  }
  // By now first stands behind the last seen instance, so one step covers all groups but not the
  // unseen. A batch of shadows only gets none.
  if (batch.look.outlineWidth > 0 && first > batch.first) {
    DrawList::Step& step = painter.Add(DrawList::Action::Outlines);
    step.look = batch.look;
    step.first = batch.first;
    step.count = first - batch.first;
  }
}

void MeshDrawing::DrawSolids(Painter& painter, const Viewpoint& viewpoint) {
  // Small things come first, so that the ground isn't lit where they cover it. Textures with holes come late,
  // as their soft edges are blended with what is behind, and open walls last: what is left of them would hide
  // whoever is behind and is drawn after them.
  order_.clear();
  for (size_t i = 0; i < batchCount_; i++) {
    Batch& batch = batches_[i];
    batch.look.hasHoles = HasHoles(batch.look.sheet);
    AddInstances(painter.list, batch);
    // Radii of 1.5 and 5 give ranks 0 and 2. Infinity sorts behind the largest float, which puts
    // open walls after textures with holes.
    const float order = batch.look.isOpen     ? INFINITY
                        : batch.look.hasHoles ? std::numeric_limits<float>::max()
                                              : std::floor(batch.radius / largeRadius);
    order_.emplace_back(order, i);
  }
  // Equal ranks are sorted by index, which keeps the batches in the order they were first met.
  std::ranges::sort(order_);

  const std::span<Batch> batches(batches_.data(), batchCount_);
  if (viewpoint.view.shadowTexel > 0) {
    painter.Add(DrawList::Action::ClearShadows);
    for (const Batch& batch : batches) {
      if (batch.look.finish.glow >= 1) continue;  // what shines casts no shadow
      DrawList::Step& step = painter.Add(DrawList::Action::Shadows);
      step.look = batch.look;
      step.first = batch.first;
      step.count = batch.count;
    }
  }
  for (const auto& [rank, place] : order_) AddSteps(painter, batches[place]);

  // The steps have their own copies of the looks by now. The map goes together with the count, as
  // its indices would lead to emptied batches.
  for (Batch& batch : batches) batch.Clear();
  batchCount_ = 0;
  batchesOf_.clear();
}

// Adds a mesh right after what has been drawn so far, which keeps the order of see-through things.
// The fading by alpha can turn a solid mesh into glass.
void MeshDrawing::Draw(Painter& painter, const Viewpoint& viewpoint, const MeshRenderer& renderer,
                       float alpha) {
  Color color = ColorOf(renderer);
  color.a *= alpha;
  if (!renderer.mesh || !(color.a > 0)) return;
  const Placed placed = Place(painter.list, renderer, color);
  if (!viewpoint.Sees(placed.center, placed.radius)) return;

  const auto action = IsSolid(renderer, color) ? DrawList::Action::Solids : DrawList::Action::Glass;
  const auto next = static_cast<uint32_t>(painter.list.instances.size());
  DrawList::Look look = LookOf(renderer, placed);
  look.hasHoles = HasHoles(look.sheet);
  const Material* material = renderer.SharedMaterial();
  look.isShell = action == DrawList::Action::Glass && material && material->GetFloat(fading) > 0;
  const DrawList::LampSet near = Lamps::Strongest(lamps.Reaching(BoxOf(*look.geometry, placed)));
  DrawList::Step* step = painter.Last(action);
  // An instance can join only if its look is the same and it directly follows those of the step.
  // Merge is tried last, since it adds the lamps to the step when they fit.
  if (!step || step->look != look || step->first + step->count != next ||
      !step->lamps.Merge(near, DrawList::lampsPerStep)) {
    step = &painter.Add(action);
    step->look = std::move(look);
    step->first = next;
    step->lamps = near;
  }
  step->count++;
  painter.list.instances.push_back(placed.instance);
}

}  // namespace engine
