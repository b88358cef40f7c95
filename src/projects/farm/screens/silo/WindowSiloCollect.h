#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataFarm;

// The gold that the silo has kept: once, or twice for an advert.
class WindowSiloCollect : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnCollect;
  Ref<engine::Button> btnDouble;
  Ref<engine::TextGraphic> val;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // Takes the silo's button, from which the coins fly.
  void AfterShow(const Params& parameters) override;

 private:
  DataFarm* Farm();
  void Collect();
  void Double();
  void AdsResult(bool result);
  void Pay(double times);

  Ref<engine::Rectangle> siloObject_;
  Link<DataFarm> farm_;
};

}  // namespace Morvik
