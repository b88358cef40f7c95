/*
 * Declares the page on which skins are chosen. Its item views are fields filled from outside, and
 * the window only hands them their records when it is shown.
 */
#pragma once

#include <vector>

#include "projects/minor/plimsk/screens/ItemSkinPlimsk.h"
#include "ui/windows/Window.h"

namespace Morvik {
class DataUnitsPlimsk;
}

namespace Morvik::UI {

// Shows the first six skins.
class WindowSkinSelection : public Window {
 public:
  Ref<engine::Rectangle> itemsParent;
  std::vector<Ref<ItemSkinPlimsk>> items;
  Ref<ItemSkinPlimsk> selected;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  DataUnitsPlimsk* Units();

  // Filled by the first call of Units().
  Link<DataUnitsPlimsk> units_;
};

}  // namespace Morvik::UI
