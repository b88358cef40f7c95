#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class IItemStackElement;
class StackItem;

// The bar of the weapons that the player has with him in a battle, the one in his hands first.
class WindowBattleStack : public Window {
 public:
  Ref<engine::Transform> elementsParent;

  void Reaction(Message message, const Params& parameters) override;
  IItemStackElement* Current() const { return current_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  // Up to the first empty slot.
  void Fill(const std::vector<Ref<StackItem>>& items, bool showsCharge);

  std::vector<Ref<IItemStackElement>> elements_;
  bool wasFilled_ = false;
  Ref<IItemStackElement> current_;
};

}  // namespace Morvik
