/*
 * Fills a plot with cloned pictures of its plant and puts sprites and positions on the fences
 * around it. PlantImages walks the layout for the plant's density and sends each place through
 * CloneImage, which creates the picture, records it in items_ and animates it. It stores the plant
 * in plant_ first, because Create reads the scale from there. PlantFences works on its own from
 * the plant's group and fence type. Clear destroys what items_ still holds and hides the outer
 * fences.
 */
#include "projects/farm/board/SlotAnimations.h"

#include <algorithm>
#include <string>

#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "projects/farm/board/PlantLayout.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

// Where an outer fence of a plot stands.
struct FencePlace {
  // A pointer to member names the fence without an instance, so PlantFences can look a place up by
  // field.
  Ref<engine::Image> SlotAnimations::*fence;
  engine::Vector2 position;
};

// The corner types use two fences and Centered4 uses all four. None gives an empty list, which
// makes PlantFences hide all the outer ones.
std::vector<FencePlace> PlacesOfFences(FenceType type) {
  using S = SlotAnimations;
  switch (type) {
    case FenceType::CornerBot:
      return {{&S::fenceFL, {-70, -30}}, {&S::fenceFR, {110, -30}}};
    case FenceType::CornerLeft:
      return {{&S::fenceBL, {-100, 64}}, {&S::fenceFL, {-100, 0}}};
    case FenceType::CornerTop:
      return {{&S::fenceBL, {-60, 80}}, {&S::fenceBR, {100, 60}}};
    case FenceType::CornerRight:
      return {{&S::fenceBR, {145, 54}}, {&S::fenceFR, {145, 0}}};
    case FenceType::Centered4:
      return {{&S::fenceBL, {-66, 70}},
              {&S::fenceBR, {100, 60}},
              {&S::fenceFL, {-70, -30}},
              {&S::fenceFR, {110, -30}}};
    case FenceType::None:
      break;
  }
  return {};
}

// The rarer the plants of a group, the finer its fences.
size_t RowOfFences(int64_t group) { return group <= 2 ? 0 : group <= 5 ? 1 : group <= 7 ? 2 : 3; }

// A fence without an image is skipped.
void ShowSprite(engine::Image* image, const std::string& path) {
  if (image) image->SetOverrideSprite(SlotAnimations::ResourcesLoader()->Load<engine::Sprite>(path));
}

}  // namespace

DataPlants* SlotAnimations::Plants() {
  if (!plants_) plants_ = GetDatas<DataPlants>(ReferenceType::Plants);
  return plants_;
}

// A companion hangs under the plant image of the last place that is not one, so a layout must not
// begin with a companion: last would still be null. Companions are neither animated nor put into
// items_.
void SlotAnimations::PlantImages(DataPlant* plant) {
  plant_ = plant;
  const SeedsImageAnimation animation = plant->Reference()->seedsAnimation;
  PlantPair* last = nullptr;
  for (const PlantPlace& place : PlantLayout::Of(plant->Reference()->seedsDensity)) {
    PlantPair* pair = CloneImage(animation, place.index, place.position, place.scale, !place.isCompanion,
                                 nullptr, !place.isCompanion);
    if (place.isCompanion) {
      pair->transform->SetParent(last->plant->transform);
      // Whatever turn the companion had is dropped, so it stands just as the plant it hangs on.
      pair->transform->SetLocalRotation(engine::Quaternion::Identity());
    } else {
      last = pair;
    }
  }
}

// With plantReady, pos, scale and addToItems have no effect: the picture exists already, and
// Animate is told that this is a further animation.
PlantPair* SlotAnimations::CloneImage(SeedsImageAnimation anim, int32_t index, const engine::Vector2& pos,
                                      const engine::Vector2& scale, bool animate, PlantPair* plantReady,
                                      bool addToItems) {
  PlantPair* pair = plantReady ? plantReady : Create(pos, scale);
  if (!plantReady && addToItems) items_.push_back(pair);
  if (animate) Animate(pair, anim, index, plantReady);
  return pair;
}

PlantPair* SlotAnimations::Create(const engine::Vector2& position, const engine::Vector2& scale) {
  PlantPair* pair = engine::Instantiate(plantRect, plantsParent.Get());
  pair->Rect()->SetAnchoredPosition(position);
  // The size goes to the plant and its shadow alike and not to the pair itself. A place scaled 0.5
  // with a seedsScale of 2 ends up at 1.
  const auto size = static_cast<float>(plant_->Reference()->seedsScale);
  for (engine::Image* image : {pair->plant.Get(), pair->shadow.Get()})
    image->transform->SetLocalScale({scale.x * size, scale.y * size, 1});
  pair->object->SetActive(true);
  return pair;
}

// The group picks the sprite row, so fencesSprites needs an entry for each row up to 3. Groups 3
// to 5, for example, take row 1.
void SlotAnimations::PlantFences(DataPlant* plant) {
  const ReferencePlant* reference = plant->Reference();
  const std::string left = Plants()->Reference()->fencesSprites.at(RowOfFences(reference->group));
  std::string right = left;
  // The last "left" in the path is swapped, so a folder of that name further up stays as it is. A
  // path without "left" makes replace throw.
  right.replace(right.rfind("left"), 4, "right");
  ShowSprite(fenceFL, left + "_shadow");
  ShowSprite(fenceFR, right + "_shadow");
  // The back fences mirror the front ones: back left uses the right sprite, back right the left
  // one.
  ShowSprite(fenceBL, right + "_shadow");
  ShowSprite(fenceBR, left + "_shadow");
  ShowSprite(fenceFLI, left);
  ShowSprite(fenceFRI, right);
  ShowSprite(fenceBLI, right);
  ShowSprite(fenceBRI, left);

  // Four centered fences are drawn at 120 instead of 150, except for groups 0, 2, 6 and 8. Group 3
  // with Centered4 gets 120, group 6 gets 150.
  const bool isSmall = reference->fenceType == FenceType::Centered4 && reference->group != 0 &&
                       reference->group != 2 && reference->group != 6 && reference->group != 8;
  const float size = isSmall ? 120 : 150;
  const std::vector<FencePlace> places = PlacesOfFences(reference->fenceType);
  for (auto fence : {&SlotAnimations::fenceBL, &SlotAnimations::fenceBR, &SlotAnimations::fenceFL,
                     &SlotAnimations::fenceFR}) {
    engine::Rectangle* rectangle = (this->*fence)->rectangle;
    const auto place = std::ranges::find(places, fence, &FencePlace::fence);
    // Fences without a place are switched off here, so those of an earlier plant don't linger.
    rectangle->object->SetActive(place != places.end());
    rectangle->SetSizeDelta({size, size});
    if (place != places.end()) rectangle->SetAnchoredPosition(place->position);
  }
}

void SlotAnimations::Clear() {
  // The list is emptied before the first picture is destroyed. Entries that are null by now are
  // skipped.
  for (PlantPair* pair : std::exchange(items_, {})) {
    if (pair) engine::Scenes::Destroy(pair->object);
  }
  for (engine::Image* fence : OuterFences()) fence->object->SetActive(false);
}

void SlotAnimations::Describe(engine::Type& type) {
  type.Field("plantRect", &SlotAnimations::plantRect);
  type.Field("plantsParent", &SlotAnimations::plantsParent);
  type.Field("fenceBL", &SlotAnimations::fenceBL);
  type.Field("fenceBR", &SlotAnimations::fenceBR);
  type.Field("fenceFL", &SlotAnimations::fenceFL);
  type.Field("fenceFR", &SlotAnimations::fenceFR);
  type.Field("fenceBLI", &SlotAnimations::fenceBLI);
  type.Field("fenceBRI", &SlotAnimations::fenceBRI);
  type.Field("fenceFLI", &SlotAnimations::fenceFLI);
  type.Field("fenceFRI", &SlotAnimations::fenceFRI);
}
ENGINE_TYPE(SlotAnimations)

}  // namespace Morvik
