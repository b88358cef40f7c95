#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

enum class DeviceLanguage : int32_t;

// A button for each language on offer. It leads back to the settings.
class WindowLanguage : public Window {
 public:
  Ref<engine::Button> button;  // that of the first language; the others are copies beside it
  Ref<engine::Button> btnClose;

  static void Describe(engine::Type& type);

 protected:
  void Initialize() override;
  void AfterShow(const Params& parameters) override;

 private:
  void Pick(size_t index);
  void ToSettings();

  std::vector<Ref<engine::Button>> buttons_;
  std::vector<DeviceLanguage> langs_;
};

}  // namespace Morvik
