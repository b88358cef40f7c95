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

// While the driver lies still, the length or height of his flight is counted up towards the target, and then
// judged. What he knocks over is counted as it falls, and a flight that doesn't count is judged at once.
class PanelTally : public BehaviourBase {
 public:
  Ref<engine::TextGraphic> textScore;
  Ref<engine::Image> imageProgress;
  Ref<engine::TextGraphic> textVerdict;
  std::string stringReachedKey, stringMissingKey;
  engine::Color colorReached, colorMissing;
  Ref<SoundGetter> soundReached;
  float countTime = 1.5f;  // seconds

  // Begins to count when the driver comes to rest, and follows him if he slides on.
  void Follow(IStatisticData* statistics);
  // Whoever has read the verdict needn't wait for the result.
  void OnPress(bool isDown);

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
