#pragma once

#include <cstdint>
#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceRewardUniversal;

// Rewards a visit to the maker's social page, each time: a game hides the way here once the record is true.
class WindowInstagram : public Window {
 public:
  Ref<engine::Button> okButton;
  Ref<engine::TextGraphic> text;
  Ref<ReferenceRewardUniversal> reward;
  int32_t soundOnButtonClick = 12;
  std::string instagramOpenId = "bools.instagramOpen";
  std::string companyInstagramUrl;  // an empty one opens nothing

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  double Amount();
  void OnOk();
};

}  // namespace Morvik
