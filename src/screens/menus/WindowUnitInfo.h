#pragma once

#include <vector>

#include "data/saves/SaveKey.h"
#include "data/stats/SettingName.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IUnitEntity;

// The stats of the hero that was chosen, or of his primary weapon.
class WindowUnitInfo : public Window {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Transform> itemsParent;
  SaveKey key = SaveKey::Unit;  // any other: his weapon
  std::vector<SettingName> skippedSettings;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void Refill(IUnitEntity* unit);
  // The row gets its number before these.
  void AddRow(const Value& name, const Value& value);

  std::vector<Ref<IUIItem>> items_;
};

}  // namespace Morvik
