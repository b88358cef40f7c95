#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::ZINTHAR {

// The pause menu of a launch.
class WindowFastMenuZinthar : public UTWindow {
 public:
  Ref<engine::Button> buttonResume;
  Ref<engine::Button> buttonReload;
  Ref<engine::Button> buttonSettings;
  Ref<engine::Button> buttonToHangar;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnResumeClick();
  // Both give the launch up.
  void OnReloadClick() { OnToHangarClick(); }
  void OnToHangarClick();
  void OnSettingsClick();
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
