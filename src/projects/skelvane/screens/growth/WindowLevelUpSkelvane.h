#pragma once

#include <optional>

#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLong;
class IRank;

// Congratulates the player on a new rank, and pays its rewards when he confirms. Of several new ranks, each
// has its turn.
class WindowLevelUpSkelvane : public WindowSkelvane {
 public:
  Ref<engine::Button> okButton;
  Ref<engine::TextGraphic> levelText;
  Ref<engine::Image> rewardImage;
  Ref<engine::TextGraphic> rewardAmount;  // of the reward that the image shows
  // A long record. With it, ranks that were passed over or never confirmed are shown and paid too.
  ReferenceGetter lastPaidRank;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void ShowNextRank();
  void ShowReward();
  DataLong* PaidRank();
  void OnOkClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
  void PayAndClose();
  void Pay(IRank* rank);
  void Check(engine::Faults& faults);

  Link<IRank> reachedRank_;
  Link<IRank> rank_;               // that is shown; null once it is paid
  std::optional<float> turnedAt_;  // when the last press has brought up another rank
};

}  // namespace Morvik
