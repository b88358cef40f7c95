#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class ICustomizationSlot;
class IItemCustomizationSlot;
class SkinSelector;

// Dresses the hero: a row for each region that he has announced with ItemsInited.
class WindowEquipment : public Window {
 public:
  Ref<engine::Transform> rowsParent;
  Ref<engine::Button> randomButton;
  Ref<SkinSelector> skinSelector;

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;
  void OnRandomClick();

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<ICustomizationSlot>> slots_;
  std::vector<Ref<IItemCustomizationSlot>> rows_;  // one for each slot
};

}  // namespace Morvik
