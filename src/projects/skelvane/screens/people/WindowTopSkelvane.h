#pragma once

#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/pages/Page.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Rectangle;
}  // namespace engine

namespace Morvik {

class TabNavigator;

// The leaderboards, one PanelTop on each tab, and a reminder for a player who has not chosen a name yet.
class WindowTopSkelvane : public ClosingThroughView<WindowSkelvane> {
 public:
  Ref<TabNavigator> tabNavigator;
  ReferenceGetter nickNameData;
  Ref<engine::Rectangle> defaultNickWarningPlace;
  Ref<engine::Button> buttonToEditNickName;
  Page toEditNamePage = Page::Stat;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override {
    CloseAfter(view, UIAnimationEvent::Actuate, parameters);
  }

 private:
  void OnEditNickName();
};

}  // namespace Morvik
