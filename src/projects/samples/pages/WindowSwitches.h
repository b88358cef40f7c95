#pragma once

#include "ui/texts/DeviceLanguage.h"
#include "ui/windows/UTWindowCollection.h"

namespace Morvik::Samples {

// Lists the player's switches and lets him choose a language.
class WindowSwitches : public UTWindowCollection {
 public:
  void ChooseLanguage(DeviceLanguage language);

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::Samples
