#pragma once

#include <vector>

#include "projects/skelvane/match/Corner.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

class IBonusActor;
class TimeBonusSettings;

// Offers the hunter the corners of the map, and sends his choice as Message::MiniGameTeleport. If he doesn't
// choose in time or a survivor comes near, the ability is given back.
class WindowMiniGameTeleport : public MiniGameWindow {
 public:
  Ref<UTView> view;  // its Open lasts as long as he may choose
  Ref<engine::Button> buttonTL, buttonTR, buttonBL, buttonBR;
  std::vector<Ref<UTView>> views;  // arrows that are authored pointing right
  std::vector<Corner> corners;     // at which each of them points

  void Reaction(Message message, const Params& parameters) override;
  void OnClick(Corner corner);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  // Takes the ability's TimeBonusSettings and the hunter's IBonusActor.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  bool UsesKeys() const override { return false; }  // played by clicks

 private:
  void AimMarks();
  bool IsSurvivorNear();
  void Cancel();

  Link<TimeBonusSettings> logic;
  Link<IBonusActor> bonusActor;
  bool receiveInput = false;
  bool chosen_ = false;
};

}  // namespace Morvik
