#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Sender.h"
#include "data/options/OptionType.h"
#include "engine/scene/Component.h"
#include "screens/options/IItemOptionElement.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// What the controls of options share. Each stands on the object of its widget, and has a variant of the
// template ItemOptionElement.
class ItemOptionElement : public engine::Component, public Sender, public virtual IItemOptionElement {
 public:
  OptionType type = OptionType::None;
  int32_t id = -1;  // for its owner

  void OnValueChange() override;
  OptionType Type() override { return type; }
  void SetType(OptionType option) override { type = option; }
  int32_t ID() const { return id; }
  void SetID(int32_t number) { id = number; }

  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemOptionElement; }
  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void AddSubscriber(ISubscriber* subscriber) override;

  static void Describe(engine::Type& type);

 protected:
  // The last step of Init, so that the first value is no change.
  void Connect(OptionType option);
  // Logs that the widget is missing, and gives 0.
  float NoValue(const char* widget);
};

}  // namespace Morvik
