#pragma once

#include <string>

#include "projects/crowd/match/RateUsHelperBrasklin.h"
#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::CORVANDEL {

// The hub of Corvandel: the way into a match, and who the player is.
class WindowMainCorvandel : public UTWindow {
 public:
  Ref<engine::Button> startGame;
  Ref<engine::Button> buttonEditUsername;
  Ref<engine::Image> imageFillRank;
  Ref<engine::TextGraphic> textLevel;
  std::string stringLevelKey = "label_lvl";           // with the level to which the bar leads
  std::string stringLastLevelKey = "label_lvl_last";  // with the last level, after which there is none
  Ref<engine::TextGraphic> textUsername;
  ReferenceGetter getterUsername;
  Ref<RateUsHelperBrasklin> rateUsHelper = New<RateUsHelperBrasklin>();

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void UpdateRank();
  void UpdateUsername();
  void OnStartGame();
  void OnEditUsername();
};

}  // namespace Morvik::UI::CORVANDEL
