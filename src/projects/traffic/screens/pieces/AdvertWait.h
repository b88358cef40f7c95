#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferencePriceAds;

// Covers a button for an advert until the next one may be watched, and counts the time.
class AdvertWait : public BehaviourBase {
 public:
  Ref<ReferencePriceAds> price;  // set by code; otherwise it is that of a car or a grade
  Ref<engine::SceneObject> cover;
  Ref<engine::SceneObject> offer;  // seen when none is awaited
  Ref<engine::TextGraphic> time;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  int64_t shown_ = 0;  // seconds
};

}  // namespace Morvik
