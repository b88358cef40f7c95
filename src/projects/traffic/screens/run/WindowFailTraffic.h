#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// After a crash: how far the taxi came. Who got past the half may go on for an advert, for a few seconds.
class WindowFailTraffic : public Window {
 public:
  Ref<engine::TextGraphic> completedText;
  Ref<engine::Button> okButton;
  Ref<engine::Button> reviveButton;
  Ref<engine::Image> reviveProgress;
  Ref<engine::SceneObject> reviveParent;
  float reviveTime = 5;  // seconds
  Ref<ReferencePriceAds> reviveAds = New<ReferencePriceAds>();
  Ref<engine::SceneObject> tapText;
  ReferenceGetter endBattleCount;  // starts again with each revive

  void Reaction(Message message, const Params& parameters) override;
  // Tries again, like the OK button.
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnOkClick();
  void OnReviveClick();
  void OnPay(bool result);
  void SetInteractable(bool state);
  Routine OfferRevive(float time);

  Ref<engine::Dictionary> data_;
  Routine offer_;
};

// A page of its own, for games that ask before they revive.
class WindowReviveTraffic : public Window {};

}  // namespace Morvik
