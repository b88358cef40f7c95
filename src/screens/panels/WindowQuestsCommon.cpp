/*
 * Draws the quest items once and keeps them in items_; later showings initialize the same items
 * again, with no parameters. While items_ is empty, as when the quest data were not there, each
 * showing tries to draw them anew.
 */
#include "screens/panels/WindowQuestsCommon.h"

#include "economy/quests/DataQuests.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void WindowQuestsCommon::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  for (IUIItem* item : items_) {
    if (item) item->Initialize({});
  }
  if (!items_.empty()) return;
  if (auto* dataQuests = GetDatas<DataQuests>(ReferenceType::Quests))
    items_ = DrawItems(root, dataQuests, UIItemType::ItemQuest);
}

void WindowQuestsCommon::Describe(engine::Type& type) { type.Field("root", &WindowQuestsCommon::root); }
ENGINE_TYPE(WindowQuestsCommon)

}  // namespace Morvik
