#pragma once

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

class IRank;

// Congratulates the player on a new rank, and pays its rewards when he confirms.
class WindowLevelUpSkelvane : public WindowSkelvane {
 public:
  Ref<engine::Button> okButton;
  Ref<engine::TextGraphic> levelText;
  Ref<engine::Image> rewardImage;
  Ref<engine::TextGraphic> rewardAmount;  // of the reward that the image shows
  // A long record. With it, ranks that were passed over or never confirmed are paid too.
  ReferenceGetter lastPaidRank;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void ShowReward();
  void OnOkClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
  void PayAndClose();
  void Pay(IRank* rank);
  void Check(engine::Faults& faults);

  Link<IRank> rank_;  // null once it is paid
};

}  // namespace Morvik
