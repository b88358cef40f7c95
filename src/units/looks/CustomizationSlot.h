#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "units/looks/CustomizeType.h"
#include "units/looks/ICustomizationItem.h"
#include "units/looks/ICustomizationSlot.h"

namespace Morvik {

// The choice of the player's own character is kept by the shooter's profile, where there is one.
class CustomizationSlot : public engine::Object, public virtual ICustomizationSlot {
 public:
  CustomizationSlot(CustomizeType parameter, bool isMine) : parameter_(parameter), isMine_(isMine) {}

  std::string Name() const { return engine::ToText(parameter_); }
  ICustomizationItem* CurrentItem() override;
  CustomizeType Parameter() override { return parameter_; }
  std::vector<Ref<ICustomizationItem>>& Items() override { return items_; }

  // `current`: it is the one that shows.
  void Add(ICustomizationItem* item, bool current);
  // Behind the last comes the first, and before the first the last.
  void Set(int32_t index);
  void Next(int32_t direction) override { Set(currentIndex_ + direction); }
  void Randomize() override;
  void Load() override;

 private:
  int32_t Count() const { return static_cast<int32_t>(items_.size()); }

  CustomizeType parameter_;
  std::vector<Ref<ICustomizationItem>> items_;
  int32_t currentIndex_ = -1;
  bool isMine_;
};

}  // namespace Morvik
