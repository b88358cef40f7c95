#pragma once

#include <string>
#include <vector>

#include "screens/start/WindowPreLoadingScreen.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class IUIItem;

// The loading screen of a match: the map, its tips among the general ones, and who has loaded it. Before his
// first match, a player reads only what helps him there. Its request has the map's record and the room's
// players.
class WindowPreLoadingScreenSkelvane : public WindowPreLoadingScreen {
 public:
  Ref<engine::Rectangle> playerListPlace;
  Ref<UTView> view;
  // The tips before a match that a guide explains, in place of all others.
  std::vector<std::string> lessonKeys;

  // The bar creeps to a little beyond the reported progress.
  void LoadingProgress(float progress) override { currentPercent_ = progress + 0.15f; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  Routine ShowHelpers() override;

 private:
  Routine MoveBar();
  bool IsBeforeLesson() const;
  const std::vector<std::string>& GeneralKeys() const;

  float currentPercent_ = 0;           // where the bar is going
  std::vector<std::string> fullKeys_;  // the tips that this round has yet to show
  std::vector<Ref<IUIItem>> items_;
  Routine bar_;
};

}  // namespace Morvik
