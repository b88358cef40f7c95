#pragma once

#include "projects/farm/board/WindowFarm.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataTimeBonus;

// The cloud over the farm. While it rains, it shows how much more that earns, and how long.
class WindowCloud : public WindowFarm {
 public:
  Ref<UTView> view;
  Ref<UTView> btnCloudView;
  Ref<engine::Button> btnCloud;
  Ref<engine::TextGraphic> cloudValue;
  Ref<engine::TextGraphic> cloudTime;
  Ref<engine::Image> cloudTimeIcon;

  void Reaction(Message message, const Params& parameters) override;
  void UpdateCloudBonus();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // The tutorial has come to it.
  bool NormalMode();
  void ShowCloud();
  void HideCloud();

  Link<DataTimeBonus> bonusRain_;
};

}  // namespace Morvik
