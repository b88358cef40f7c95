/*
 * Fills a parent with items made from one collection, of references or of records, as
 * collectionType says. The first UpdateAll that finds its collection makes the items, and later
 * calls initialise the existing ones again. UpdateAll doesn't check the fields itself, so a caller
 * runs CheckSetUp first.
 */
#include "ui/lists/WithCollection.h"

#include "data/records/DataCollection.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Type.h"
#include "ui/windows/Window.h"

namespace Morvik {

template <class Base>
void WithCollection<Base>::UpdateAll() {
  // drawn_ covers a collection that was found but gave no items; by the items alone it would be
  // drawn anew at each call.
  if (drawn_ || !items.empty()) {
    for (size_t i = 0; i < items.size(); i++) {
      // No parameters come with a refresh, so an item must work from what it already holds.
      if (IUIItem* item = items[i]) item->Initialize({});
    }
    return;
  }
  LogDrawing();
  // Without its collection it tries again the next time.
  if (collectionType == CollectionType::Refs) {
    ReferenceCollection* references = Base::GetRefs(referenceType);
    items = this->DrawItems(itemsParent, references, itemType);
    drawn_ = references;
  } else if (collectionType == CollectionType::Datas) {
    DataCollection* records = Base::GetDatas(referenceType);
    items = this->DrawItems(records, itemType);
    drawn_ = records;
  }
}

template <class Base>
bool WithCollection<Base>::CheckSetUp() {
  const auto refuse = [this](const char* problem) {
    engine::Log::Error(problem, this);
    return false;
  };
  if (!itemsParent) return refuse("Items Parent is NULL");
  if (referenceType == ReferenceType::None) return refuse("referenceType == ReferenceType.None");
  if (collectionType == CollectionType::None) return refuse("collectionType == CollectionType.None");
  if (itemType == UIItemType::None) return refuse("itemType == UIItemType.None");
  return true;
}

template <class Base>
void WithCollection<Base>::Describe(engine::Type& type) {
  type.Field("itemsParent", &WithCollection::itemsParent);
  type.Field("referenceType", &WithCollection::referenceType);
  type.Field("collectionType", &WithCollection::collectionType);
  type.Field("itemType", &WithCollection::itemType);
}

// The bodies are in this file and not in the header, so a further base needs its own instantiation
// here.
template class WithCollection<UIBase>;
template class WithCollection<Window>;
ENGINE_TYPE(WithCollection<UIBase>)
ENGINE_TYPE(WithCollection<Window>)

}  // namespace Morvik
