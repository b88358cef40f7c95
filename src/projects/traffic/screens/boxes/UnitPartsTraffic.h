#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {
class ItemImage;
class SliderAnimator;
}  // namespace Morvik

namespace Morvik::TRAFFIC::UI {

// The board of one car: a picture for each of its parts, or a single one with a bar. It fills as the player
// finds them.
class UnitPartsTraffic : public BehaviourBase {
 public:
  std::vector<Ref<ItemImage>> parts;
  bool isSinglePart = false;  // it then counts in shares, from 0 to 1
  Ref<ItemImage> singlePart;
  Ref<SliderAnimator> progressFiller;

  bool IsSinglePart() const { return isSinglePart; }
  float EnabledPartsCount() const;

  void InitState(float count);
  // A part flies in from a place in the world, so that there are `number` now.
  void SetNewDetail(float number, const engine::Vector3& fromPosition, const std::string& label,
                    const engine::Event<>& OnEndAnimation);
  void EndFlights();  // at once
  void OnEndAnimationAdditional();
  void DestroySelf();

  static void Describe(engine::Type& type);

 private:
  engine::Event<> OnAnimateComplete_;
};

}  // namespace Morvik::TRAFFIC::UI
