#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataFarm;

// All that the player has done so far, a row for each of the keys.
class WindowStat : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::TextGraphic> subtitle;
  std::vector<Ref<engine::TextGraphic>> labels;
  std::vector<Ref<engine::TextGraphic>> values;
  std::vector<Ref<engine::Image>> icons;
  std::vector<std::string> keys;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void ShowRow(DataFarm* farm, int32_t row);
  void ShowPlayTime(int32_t row);
};

}  // namespace Morvik
