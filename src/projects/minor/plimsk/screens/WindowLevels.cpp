#include "projects/minor/plimsk/screens/WindowLevels.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"
#include "projects/minor/plimsk/data/DataLevelPlimsk.h"

namespace Morvik::UI::PLIMSK {

void WindowLevels::AfterShow(const Params& parameters) {
  WindowCollection::AfterShow(parameters);
  UpdateAll();
  ShowStars();
  Start(RevealLevelToPlay());
}

void WindowLevels::ShowStars() {
  const auto levels = GetDatas<DataLevels>(ReferenceType::Scenes)->ItemsOf<DataLevelPlimsk>();
  const auto count = std::ranges::count_if(levels, &DataLevelPlimsk::IsPerfect);
  ExtensionMethods::SafeSetText(stars, std::to_string(count) + "/" + std::to_string(levels.size()));
}

// Once the list is laid out.
Routine WindowLevels::RevealLevelToPlay() {
  co_await FrameEnd();
  auto* levels = GetDatas<DataLevelsPlimsk>(ReferenceType::Scenes);
  DataLevel* level = levels->CurrentLevel();
  const DataLevel* before = levels->PreviousLevel();
  // Whoever has only chosen one far ahead finds his way back, but not whoever plays on there.
  const bool playsOn = level && !level->Completed() && before && before->Completed();
  if (DataLevel* unpainted = levels->FirstUnpainted(); unpainted && !playsOn) level = unpainted;
  const auto items = itemsParent->Children();
  const auto place = static_cast<size_t>(level ? level->Reference()->Order() : 0);
  if (place < items.size()) scroll->Reveal(As<engine::Rectangle>(items[place]));
}

void WindowLevels::Describe(engine::Type& type) {
  type.Field("scroll", &WindowLevels::scroll);
  type.Field("stars", &WindowLevels::stars);
}
ENGINE_TYPE(WindowLevels)

}  // namespace Morvik::UI::PLIMSK
