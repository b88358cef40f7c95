#include "projects/minor/pellock/screens/RoadHint.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"

namespace Morvik::UI::PELLOCK {

using Morvik::PELLOCK::GameControllerPellock;

void RoadHint::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Show();
}

void RoadHint::Reaction(Message message, const Params&) {
  if (message == Message::SetPage || message == Message::TranslateAll) Show();
}

void RoadHint::Show() {
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  DataLevel* road = levels ? levels->CurrentLevel() : nullptr;
  if (!road) return;
  const std::string hint = road->Reference()->Name();
  ExtensionMethods::SafeSetText(text, IsKnown(hint) ? "" : ExtensionMethods::Translate(hint));
}

bool RoadHint::IsKnown(const std::string& hint) const {
  const auto* game = OptionalServices::GameManager<GameControllerPellock>();
  if (enough == 0 || (game && game->HasCrashedHere())) return false;
  const auto roads = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->ItemsOf<DataLevel>();
  return std::ranges::count_if(roads, [&](DataLevel* road) {
           return road->Completed() && road->Reference()->Name() == hint;
         }) >= enough;
}

void RoadHint::Describe(engine::Type& type) {
  type.Field("text", &RoadHint::text);
  type.Field("enough", &RoadHint::enough);
}
ENGINE_TYPE(RoadHint)

}  // namespace Morvik::UI::PELLOCK
