#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class ToggleContainer;

// The list of heroes, in the order of their files in Entities/Units. It opens when the catalogue is there.
class WindowHero : public Window {
 public:
  bool dynamic = false;  // it makes the items; else they are authored
  Ref<engine::Transform> itemsParent;
  Ref<ToggleContainer> toggleContainer;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void CreateItems();

  std::vector<Ref<IUIItem>> items_;
};

}  // namespace Morvik
