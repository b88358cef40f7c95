#include "projects/minor/wendrake/screens/WindowFailRescue.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/Data.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/wendrake/farm/LevelBuilder.h"
#include "projects/minor/wendrake/farm/ReferenceFarmResque.h"
#include "projects/minor/wendrake/road/GameControllerResque.h"
#include "projects/minor/wendrake/screens/Pulse.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::RESQUE {

namespace {

std::string AmountOf(Data* record) { return std::to_string(static_cast<int64_t>(record->AmountValue())); }

}  // namespace

void WindowFailRescue::Init() {
  Window::Init();
  ExtensionMethods::SafeSubscribe(bestPointsData, this, &WindowFailRescue::UpdateBest);
  // Those who were on the road too still take coins while they run across.
  ExtensionMethods::SafeSubscribe(money, this, &WindowFailRescue::ShowLoss);
  UTExtensions::SafeSetPress(buttonRestart, this, &WindowFailRescue::OnRestartClick);
  UTExtensions::SafeSetPress(buttonRevive, this, &WindowFailRescue::OnReviveClick);
}

void WindowFailRescue::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateData();
  if (const auto* game = OptionalServices::GameManager<WENDRAKE::GameControllerResque>())
    Explain(game->accident);
  ExtensionMethods::SafeSetGOstate(reviveButtonPlacer, parameters.Get<bool>());
  countDown_.Stop();
  Start(CountDown(), &countDown_);
}

void WindowFailRescue::Explain(const WENDRAKE::Accident& accident) {
  if (!accident.animal.empty()) ExtensionMethods::SafeSetSprite(picture, "UI/Animals/" + accident.animal);
  const std::string vehicle = accident.vehicle.empty() ? "Car" : accident.vehicle;
  ExtensionMethods::SafeSetSprite(vehiclePicture, "UI/Vehicles/" + vehicle);
  const std::string advice = accident.isFromBehind ? "tail" : vehicle;
  ExtensionMethods::SafeSetText(textAdvice, ExtensionMethods::Translate("wendrake_hit_" + advice));
  herd_ = accident.herd;
  ShowLoss();
}

void WindowFailRescue::ShowLoss() {
  auto* yard = engine::Client::Current().scenes.First<WENDRAKE::LevelBuilder>();
  const bool isSaving = yard && yard->Next();
  const double price = farm.GetRef<ReferenceFarmResque>()->Price()->GetAmount(Payer(), 1);
  const double saved = std::min(money.GetData<DataResource>()->Value(), price);
  const auto shown = [](double coins) { return ExtensionMethods::ToFormatNumber(coins, 6); };
  const std::string text =
      ExtensionMethods::Translate(isSaving ? "wendrake_lost_farm" : "wendrake_lost_text");
  ExtensionMethods::SafeSetText(textLost, engine::Text::Format(text, herd_, shown(saved), shown(price)));
}

Routine WindowFailRescue::CountDown() {
  for (float left = timeForRevive; left >= 0; left--) {
    ExtensionMethods::SafeSetText(reviveTimeText, std::to_string(static_cast<int32_t>(left)));
    co_await Seconds(1);
  }
  ExtensionMethods::SafeSetGOstate(reviveButtonPlacer, false);
}

void WindowFailRescue::UpdateData() {
  UpdateCurrent();
  UpdateBest();
}

// Only when the page opens: right after that the score begins anew.
void WindowFailRescue::UpdateCurrent() {
  Data *record = pointsData.Data(), *best = bestPointsData.Data();
  if (!record) return;
  ShowWithPulse(curPoints, AmountOf(record));
  const bool isRecord = best && record->AmountValue() > 0 && record->AmountValue() >= best->AmountValue();
  ExtensionMethods::SafeSetText(textScore,
                                ExtensionMethods::Translate(isRecord ? "wendrake_record" : "wendrake_score"));
}

void WindowFailRescue::UpdateBest() {
  if (Data* record = bestPointsData.Data())
    ShowWithPulse(bestPoints, ExtensionMethods::Translate(bestWordKey) + " " + AmountOf(record));
}

void WindowFailRescue::OnRestartClick() {
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base, Page::Base});
}

void WindowFailRescue::Describe(engine::Type& type) {
  type.Field("curPoints", &WindowFailRescue::curPoints);
  type.Field("bestPoints", &WindowFailRescue::bestPoints);
  type.Field("textScore", &WindowFailRescue::textScore);
  type.Field("picture", &WindowFailRescue::picture);
  type.Field("vehiclePicture", &WindowFailRescue::vehiclePicture);
  type.Field("textAdvice", &WindowFailRescue::textAdvice);
  type.Field("textLost", &WindowFailRescue::textLost);
  type.Field("bestWordKey", &WindowFailRescue::bestWordKey);
  type.Field("reviveTimeText", &WindowFailRescue::reviveTimeText);
  type.Field("reviveButtonPlacer", &WindowFailRescue::reviveButtonPlacer);
  type.Field("timeForRevive", &WindowFailRescue::timeForRevive);
  type.Field("buttonRestart", &WindowFailRescue::buttonRestart);
  type.Field("buttonRevive", &WindowFailRescue::buttonRevive);
  type.Field("pointsData", &WindowFailRescue::pointsData);
  type.Field("bestPointsData", &WindowFailRescue::bestPointsData);
  type.Field("money", &WindowFailRescue::money);
  type.Field("farm", &WindowFailRescue::farm);
}
ENGINE_TYPE(WindowFailRescue)

}  // namespace Morvik::UI::RESQUE
