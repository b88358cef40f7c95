#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::RESQUE {

// The settings, with the player's id and the version. They remember the page that has opened them while a
// window of their own is open.
class WindowSettingsRescue : public Window {
 public:
  Ref<engine::TextGraphic> userIdText, appVersionText;
  Ref<engine::Rectangle> rateUsButtonPlace;  // shown until the game is rated
  std::string dataUserIdRefId = "strings.playerId";
  std::string rateUsIdDataId = "bools.rateUs";

  void ApdateData();

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  Page savedPage_ = Page::None;
};

}  // namespace Morvik::UI::RESQUE
