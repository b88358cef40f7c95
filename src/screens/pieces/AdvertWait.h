#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferencePriceAds;

// Counts the time until the next advert may be watched, on the button that asks for it or in its place.
class AdvertWait : public BehaviourBase {
 public:
  Ref<engine::SceneObject> cover;  // seen during the wait
  Ref<engine::SceneObject> offer;  // seen otherwise
  Ref<engine::TextGraphic> text;
  bool needsAdvert = false;  // it waits also while there is none to be watched
  // Its text during the wait. {0} is the time, {1} the text of the offer. Without a key there is only the
  // time.
  std::string waitKey;
  std::string offerKey;  // its text otherwise; without a key it stays as it is
  engine::Event<> ended;

  // The advert whose cooldown counts.
  void Follow(ReferencePriceAds* price);
  ReferencePriceAds* Price() const { return price_; }
  bool IsOn() const;
  // After a change of the language or of a key.
  void Update();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Update(); }

 private:
  void Show(bool isOn);
  Routine CountDown();

  Ref<ReferencePriceAds> price_;
  bool wasOn_ = false;  // as it was shown
  Routine countDown_;
};

}  // namespace Morvik
