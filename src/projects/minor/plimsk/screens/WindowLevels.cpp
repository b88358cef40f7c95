#include "projects/minor/plimsk/screens/WindowLevels.h"

#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"

namespace Morvik::UI::PLIMSK {

void WindowLevels::AfterShow(const Params& parameters) {
  WindowCollection::AfterShow(parameters);
  UpdateAll();
  Start(RevealCurrent());
}

// Once the list is laid out.
Routine WindowLevels::RevealCurrent() {
  co_await FrameEnd();
  DataLevel* level = GetDatas<DataLevels>(ReferenceType::Scenes)->CurrentLevel();
  const auto items = itemsParent->Children();
  const auto place = static_cast<size_t>(level ? level->Reference()->Order() : 0);
  if (place < items.size()) scroll->Reveal(As<engine::Rectangle>(items[place]));
}

void WindowLevels::Describe(engine::Type& type) { type.Field("scroll", &WindowLevels::scroll); }

ENGINE_TYPE(WindowLevels)

}  // namespace Morvik::UI::PLIMSK
