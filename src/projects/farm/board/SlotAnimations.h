#pragma once

#include <cstdint>
#include <vector>

#include "projects/farm/board/PlantPair.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

class DataPlant;
class DataPlants;
enum class SeedsImageAnimation : int32_t;

// Fills a plot with pictures of its plant, each of which moves for as long as it exists, and fences it in.
class SlotAnimations : public UIBase {
 public:
  Ref<PlantPair> plantRect;  // the template of the pictures
  Ref<engine::Transform> plantsParent;
  // Behind and in front, left and right.
  Ref<engine::Image> fenceBL, fenceBR, fenceFL, fenceFR;
  // Inside of those. They only get their sprites.
  Ref<engine::Image> fenceBLI, fenceBRI, fenceFLI, fenceFRI;

  // Adds the pictures of a plant to those that are there.
  void PlantImages(DataPlant* plant);
  void PlantFences(DataPlant* plant);
  // The plot is empty again.
  void Clear();
  // Those that can be harvested. Whoever takes one out has to destroy it.
  std::vector<Ref<PlantPair>>& Items() { return items_; }

  // A new picture, or with `plantReady` one more animation for that one.
  PlantPair* CloneImage(SeedsImageAnimation anim, int32_t index, const engine::Vector2& pos,
                        const engine::Vector2& scale, bool animate, PlantPair* plantReady, bool addToItems);

  static void Describe(engine::Type& type);

 private:
  DataPlants* Plants();
  std::vector<engine::Image*> OuterFences() const { return {fenceBL, fenceBR, fenceFL, fenceFR}; }
  PlantPair* Create(const engine::Vector2& position, const engine::Vector2& scale);
  void Animate(PlantPair* pair, SeedsImageAnimation anim, int32_t index, bool isSecond);
  // One that consists of others.
  void AnimateAgain(PlantPair* pair, SeedsImageAnimation anim, int32_t index = 0);

  Link<DataPlants> plants_;
  Link<DataPlant> plant_;
  std::vector<Ref<PlantPair>> items_;
};

}  // namespace Morvik
