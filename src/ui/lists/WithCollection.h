#pragma once

#include <cstdint>
#include <vector>

#include "data/references/ReferenceType.h"
#include "ui/lists/CollectionType.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

// What WindowCollection and PanelCollection add to their bases: one collection of records, drawn as items.
template <class Base>
class WithCollection : public Base {
 public:
  Ref<engine::Rectangle> itemsParent;
  ReferenceType referenceType = ReferenceType::None;
  CollectionType collectionType = CollectionType::Datas;
  UIItemType itemType = UIItemType::None;
  std::vector<Ref<IUIItem>> items;  // one that couldn't be made has an empty entry

  engine::Transform* GetItemsParent(int32_t) override { return itemsParent; }
  // Draws the items the first time; from then on lets them refresh themselves.
  virtual void UpdateAll();

  static void Describe(engine::Type& type);

 protected:
  // Logs the first of the four fields that is left open.
  bool CheckSetUp();
  virtual void LogDrawing() = 0;

 private:
  bool drawn_ = false;
};

}  // namespace Morvik
