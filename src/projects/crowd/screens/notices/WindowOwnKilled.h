#pragma once

#include "ui/windows/Window.h"
#include "world/events/GameEventProcessor.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class PlayerCrowd;
}

namespace Morvik::CROWD {

// The end of a match for a player whose crowd was killed: his place, who it was, and the rewards. However it
// closes, it pays them and leaves the match. It gets the player's crowd and its killer.
class WindowOwnKilled : public Window {
 public:
  Ref<engine::TextGraphic> topPositionText;
  Ref<engine::TextGraphic> killerNickNameText;
  Ref<engine::TextGraphic> rewardAmountText;
  Ref<engine::TextGraphic> moneyAmountText;
  Ref<engine::Image> coloredImage;  // in the colour of the killer
  Ref<engine::Button> okButton;
  // Their setting Count is how often the reward in money and that for the place are paid.
  GameEventProcessor rewardEventProcessor;
  GameEventProcessor expEventProcessor;
  ReferenceGetter dataWinsContinuous;  // wins in a row
  ReferenceGetter battlesCountData;

  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void Reward(float count);

  Ref<PlayerCrowd> ownDataUnit_;
  Ref<PlayerCrowd> killerDataMember_;
};

}  // namespace Morvik::CROWD
