#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::ZINTHAR {

// The pause menu of a launch. The world stands still until that goes on or is given up.
class WindowFastMenuZinthar : public UTWindow {
 public:
  Ref<engine::Button> buttonResume;
  Ref<engine::Button> buttonReload;
  Ref<engine::Button> buttonSettings;
  Ref<engine::Button> buttonToHangar;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override { Release(1); }
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void Hold();
  void Release(float scale);
  void OnResumeClick();
  void GiveUp();
  void OnReloadClick();
  void OnToHangarClick();
  void OnSettingsClick();

  bool isHolding_ = false;
  bool isLeaving_ = false;  // for good, not to the settings
  float scale_ = 1;         // of the clock, when the world goes on
};

// The task in detail, and how to play. Its texts are authored.
class WindowTaskInfoZinthar : public UTWindow {
 public:
  Ref<engine::Button> buttonOptions;
  Ref<engine::Button> buttonToHangar;
  Ref<engine::TextGraphic> textTaskNumber, textTaskCaption, textTaskDescription, textAttempt, textResult,
      textTaskTarget;
  Ref<engine::Rectangle> rectOptions;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnToHangar();
  void OnOptionsClick();
};

// Offers for money and for adverts.
class WindowShopZinthar : public UTWindow {
 public:
  Ref<engine::Rectangle> rectItemsContainer;
  std::vector<ReferenceGetter> actions;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::UI::ZINTHAR
