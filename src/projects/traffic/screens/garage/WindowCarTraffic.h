#pragma once

#include "projects/traffic/screens/pieces/PassingWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataUnitTraffic;
}  // namespace Morvik

namespace Morvik::TRAFFIC {
class UnitPreview;
}  // namespace Morvik::TRAFFIC

namespace Morvik::UI::TRAFFIC {

// Base of the windows about one car, which is in the request and stands behind them.
class WindowCarTraffic : public PassingWindow {
 public:
  Ref<engine::Image> imageCar;
  std::vector<Ref<engine::Image>> imagesEffectsColored;
  std::string legendaryStringKey = "label_legendary_";
  Ref<UTView> view;
  std::vector<Ref<UTView>> subViews;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  virtual void OnViewComplete(UTView* source, UIAnimationEvent event);

  // Puts the car of the request on show. False when there is none, which is logged.
  bool TakeCar(const Params& parameters);
  void OpenViews();
  // Its picture and its name.
  void ShowCar(engine::TextGraphic* name);
  void TintEffects(const engine::Color& color);
  std::string RareKey();
  engine::Color RareColor();
  void Complain(std::string_view missing);
  static Morvik::TRAFFIC::UnitPreview* Preview();

  Ref<DataUnitTraffic> carData;
};

}  // namespace Morvik::UI::TRAFFIC
