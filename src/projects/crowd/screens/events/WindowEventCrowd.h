#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataGameEvent;
class TransformMapper;

// Tells of the timed event: what it changes, how long it lasts, its leaderboards and what a place there
// earns. It gets the event.
class WindowEventCrowd : public Window {
 public:
  Ref<engine::TextGraphic> eventCaption;
  Ref<engine::TextGraphic> eventDescription;
  Ref<engine::TextGraphic> eventTimeLeft;
  Ref<engine::Image> eventIcon;
  std::vector<Ref<TransformMapper>> placers;
  Ref<engine::Rectangle> rootRewards;
  std::string dataRewardsId;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateInfo();
  void UpdateData();
  Routine CountDown();

  std::vector<Ref<IUIItem>> items_;
  Link<DataGameEvent> eventData_;
  Routine timeUpdate_;
  bool hasRewards_ = false;
};

}  // namespace Morvik
