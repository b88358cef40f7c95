#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IStatisticData;
class SoundGetter;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

// While the driver lies still, his score is counted up towards the target, and then judged.
class PanelTally : public BehaviourBase {
 public:
  Ref<engine::TextGraphic> textScore;
  Ref<engine::Image> imageProgress;
  Ref<engine::TextGraphic> textVerdict;
  std::string stringReachedKey, stringMissingKey;
  std::string stringMissedKey;  // for a flight in which he touched nothing that scores
  engine::Color colorReached, colorMissing;
  Ref<SoundGetter> soundReached;
  float countTime = 1.5f;  // seconds

  // Begins to count when the driver comes to rest, and follows him if he slides on.
  void Follow(IStatisticData* statistics);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  bool HasFlown() const;  // in the attempt that goes on
  void ShowVerdict(float score);

  Ref<IStatisticData> statistics_;
  float time_ = 0;
};

}  // namespace Morvik::UI::ZINTHAR
