/*
 * Fills a harbour with units, merges two of them for a new level, and takes three screens into one
 * picture.
 */
#include "Moments.h"
#include "economy/resources/DataResource.h"
#include "tests/projects/merge/Harbour.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

// A busy harbour, a new level, and the shop.
void ShowMerge(Picture& picture) {
  Harbour harbour;
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Set(48'834);
  harbour.Slots()->IncrementSlots(8);
  const int64_t levels[] = {7, 6, 5, 3, 8, 1, 4, 2, 5, 6, 3, 8};
  for (int32_t i = 0; i < std::ssize(levels); i++)
    harbour.Put(i, levels[i], i < 2 ? UnitState::Busy : UnitState::Normal);
  harbour.CloseWindows();
  harbour.Run(4);
  picture.Take(harbour.Client());
  // Places 4 and 11 both hold a unit of level 8, so the drag joins equals.
  harbour.Drag(4, 11);
  // Other windows may come first, so they are closed one by one until the new level shows.
  for (harbour.Run(1.5); BehaviourBase::UI()->CurrentPage() != Page::LevelUp; harbour.Run(1.5))
    harbour.CloseWindow();
  picture.Take(harbour.Client());
  harbour.CloseWindows();
  harbour.Open({Page::Shop});
  harbour.Run(1);
  picture.Take(harbour.Client());
}

}  // namespace Morvik
