#pragma once

#include <string>

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataTimeBonus;

// Offers rain for an advert, or more of it while it rains.
class WindowBonusCloud : public WindowFarm {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnAction;
  Ref<engine::TextGraphic> period;
  Ref<engine::TextGraphic> description;
  Ref<engine::TextGraphic> title;
  Ref<engine::TextGraphic> buttonText;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void EachFrame() override;

 private:
  enum class Sky { Dry, Rainy, Expiring };  // it rains not much longer

  Sky CurrentSky();
  void UpdateCloudBonus();
  void ShowTexts(const std::string& state);
  void Action();
  void OnAdsComplete(bool complete);

  Link<DataTimeBonus> bonus_;
  Sky sky_ = Sky::Dry;
};

}  // namespace Morvik
