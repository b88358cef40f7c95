#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

class ItemUnitInfo;
class ItemUnitListInfo;

// The list of skins beside the one that was pressed last.
class LayoutInventory : public UIBase, public Subscriber {
 public:
  Ref<ItemUnitInfo> unitInfo;
  Ref<ItemUnitListInfo> unitListInfo;

  std::string Description() override { return "[LayoutInventory] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

class LayoutLandscapeInventory : public LayoutInventory {};

class LayoutPortraitInventory : public LayoutInventory {};

}  // namespace Morvik
