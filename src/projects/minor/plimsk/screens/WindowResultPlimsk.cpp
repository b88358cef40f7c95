#include "projects/minor/plimsk/screens/WindowResultPlimsk.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/plimsk/board/FieldPlimsk.h"
#include "projects/minor/plimsk/board/GameControllerPlimsk.h"
#include "projects/minor/plimsk/data/DataLevelPlimsk.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::PLIMSK {

void WindowResultPlimsk::Init() {
  Window::Init();
  UTExtensions::SafeSetPress(buttonNext, this, &WindowResultPlimsk::OnNextClick);
  UTExtensions::SafeSetPress(buttonAgain, this, &WindowResultPlimsk::OnAgainClick);
}

DataLevelsPlimsk* WindowResultPlimsk::Levels() { return GetDatas<DataLevelsPlimsk>(ReferenceType::Scenes); }

void WindowResultPlimsk::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  dataResourceResultCloseCount_ =
      GetData<DataResource>(ReferenceType::Resources, dataResourceResultCloseCountId);
  dataLongAdsOnEndBattle_ = GetData<DataLong>(ReferenceType::Longs, dataLongAdsOnEndBattleId);
  level_ = Levels()->Current() - 1;
  ExtensionMethods::SafeSetText(title1,
                                ExtensionMethods::Translate("main_level") + " " + std::to_string(level_ + 1));
  const auto* board = engine::Client::Current().scenes.First<FieldPlimsk>();
  const bool isPerfect = !board || board->IsPerfect();
  ExtensionMethods::SafeSetText(textTop, Praise(parameters.Get<bool>(), isPerfect));
  ExtensionMethods::SafeSetGOstate(star, isPerfect);
  ExtensionMethods::SafeSetGOstate(buttonAgain, !isPerfect);
  auto* moves = GetData<DataLong>(ReferenceType::Longs, "longs.moves.session");
  ExtensionMethods::SafeSetText(valueMoves, std::to_string(moves->Value()));
  if (DataLevel* level = Levels()->PreviousLevel())
    ExtensionMethods::SafeSetText(valueTime, ExtensionMethods::ToTime(level->Duration()));
}

std::string WindowResultPlimsk::Praise(bool isSkipped, bool isPerfect) {
  if (isSkipped) return ExtensionMethods::Translate("plimsk_skipped");
  // Any level can be chosen, so the last one may come before others.
  if (Levels()->Current() == std::ssize(Levels()->Items()) &&
      std::ranges::all_of(Levels()->ItemsOf<DataLevel>(), &DataLevel::Completed)) {
    return ExtensionMethods::Translate("plimsk_last");
  }
  if (isPerfect) return ExtensionMethods::Translate("plimsk_perfect");
  return engine::Text::Format(ExtensionMethods::Translate("plimsk_solved"),
                              engine::Client::Current().scenes.First<FieldPlimsk>()->fewestMoves);
}

void WindowResultPlimsk::OnAgainClick() {
  Levels()->SetLevel(level_);
  if (auto* game = engine::Client::Current().scenes.First<GameControllerPlimsk>()) game->StartGame();
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::GameMode});
}

void WindowResultPlimsk::OnNextClick() {
  constexpr int64_t levelsWithoutAdverts = 5;
  auto* cheat = dataCheat.GetData<DataBool>();
  if (Levels()->Current() > levelsWithoutAdverts && !(cheat && cheat->Value())) ShowADS();
  // Nothing comes again while there is an unpainted board: neither those behind one that was painted anew,
  // nor the hard ones after the last.
  DataLevel* next = Levels()->CurrentLevel();
  DataLevel* unpainted = Levels()->FirstUnpainted();
  const bool isAgain = Levels()->Current() >= std::ssize(Levels()->Items()) || (next && next->Completed());
  if (isAgain && unpainted) Levels()->SetLevel(unpainted->Reference()->Order());
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
}

void WindowResultPlimsk::ShowADS() {
  dataResourceResultCloseCount_->Increment(1);
  const auto interval = static_cast<double>(dataLongAdsOnEndBattle_->Value());
  // With an interval of 0 this is no number, and no advert comes.
  if (std::fmod(dataResourceResultCloseCount_->Value(), interval) == 0) priceNext->Pay(Payer(), {}, 1);
}

void WindowResultPlimsk::Describe(engine::Type& type) {
  type.Field("title1", &WindowResultPlimsk::title1);
  type.Field("textTop", &WindowResultPlimsk::textTop);
  type.Field("star", &WindowResultPlimsk::star);
  type.Field("valueTime", &WindowResultPlimsk::valueTime);
  type.Field("valueMoves", &WindowResultPlimsk::valueMoves);
  type.Field("buttonNext", &WindowResultPlimsk::buttonNext);
  type.Field("buttonAgain", &WindowResultPlimsk::buttonAgain);
  type.Field("buttonDouble", &WindowResultPlimsk::buttonDouble);
  type.Field("priceNext", &WindowResultPlimsk::priceNext);
  type.Field("dataResourceResultCloseCountId", &WindowResultPlimsk::dataResourceResultCloseCountId);
  type.Field("dataLongAdsOnEndBattleId", &WindowResultPlimsk::dataLongAdsOnEndBattleId);
  type.Field("dataCheat", &WindowResultPlimsk::dataCheat);
}
ENGINE_TYPE(WindowResultPlimsk)

}  // namespace Morvik::UI::PLIMSK
