#include "projects/minor/plimsk/screens/WindowGameModePlimsk.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/minor/plimsk/board/FieldPlimsk.h"
#include "projects/minor/plimsk/board/GameControllerPlimsk.h"
#include "projects/minor/plimsk/board/UnitPlimsk.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::PLIMSK {

void WindowGameModePlimsk::Init() {
  Window::Init();
  UTExtensions::SafeSetPress(buttonRestart, this, &WindowGameModePlimsk::Restart);
  auto* moves = GetData<DataLong>(ReferenceType::Longs, "longs.moves.session");
  moves->OnChangedItem.Add(this, &WindowGameModePlimsk::ShowMoves);
}

void WindowGameModePlimsk::ShowMoves() {
  auto* moves = GetData<DataLong>(ReferenceType::Longs, "longs.moves.session");
  const auto* board = engine::Client::Current().scenes.First<FieldPlimsk>();
  if (!board) return;
  ExtensionMethods::SafeSetText(textMoves, engine::Text::Format(ExtensionMethods::Translate("plimsk_count"),
                                                                moves->Value(), board->fewestMoves));
}

void WindowGameModePlimsk::Restart() {
  if (auto* game = engine::Client::Current().scenes.First<GameControllerPlimsk>()) game->Restart();
}

void WindowGameModePlimsk::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* levels = GetDatas<DataLevels>(ReferenceType::Scenes);
  ExtensionMethods::SafeSetText(textLevel,
                                ExtensionMethods::Translate("main_level") + " " + levels->CurrentLevelName());
  const auto* board = engine::Client::Current().scenes.First<FieldPlimsk>();
  const bool hasHint = board && !board->hint.empty();
  ExtensionMethods::SafeSetGOstate(hint, hasHint);
  if (hasHint) ExtensionMethods::SafeSetText(hint, ExtensionMethods::Translate(board->hint));
  ShowMoves();
  TweenExtensions::StopAllTweens(buttonSkip->transform);
  buttonSkip->transform->SetLocalPosition(startPosition->LocalPosition());
  timer_.Stop();
  Start(Timer(), &timer_);
}

Routine WindowGameModePlimsk::Timer() {
  co_await Seconds(timeToSkip);
  TweenExtensions::TweenPosition(buttonSkip->transform,
                                 engine::Event<>(this, &WindowGameModePlimsk::OnEndTween),
                                 targetPosition->LocalPosition(), 0.5f, TweenMode::OneWay);
}

void WindowGameModePlimsk::OnEndTween() {
  buttonSkip->interactable = true;
  if (!std::exchange(isArmed_, true)) buttonSkip->clicked.Add(this, &WindowGameModePlimsk::OnSkipClick);
}

void WindowGameModePlimsk::OnSkipClick() {
  TweenExtensions::TweenScale(buttonSkip->transform, {this, &WindowGameModePlimsk::OnEndTweenClick});
}

void WindowGameModePlimsk::OnEndTweenClick() {
  board_ = engine::Client::Current().scenes.First<FieldPlimsk>();
  priceSkipAds->Pay(Payer(), {this, &WindowGameModePlimsk::OnPay}, 1);
}

void WindowGameModePlimsk::OnPay(bool result) {
  // By now the player may have finished the board, or have another one.
  if (!result || !board_ || board_->IsOver()) return;
  board_->EndGame();
  if (Unit()) Unit()->PlayEffectsCompete();
}

UnitPlimsk* WindowGameModePlimsk::Unit() {
  if (!unit_) unit_ = engine::Client::Current().scenes.First<UnitPlimsk>();
  return unit_;
}

void WindowGameModePlimsk::Describe(engine::Type& type) {
  type.Field("buttonSkip", &WindowGameModePlimsk::buttonSkip);
  type.Field("startPosition", &WindowGameModePlimsk::startPosition);
  type.Field("targetPosition", &WindowGameModePlimsk::targetPosition);
  type.Field("timeToSkip", &WindowGameModePlimsk::timeToSkip);
  type.Field("textLevel", &WindowGameModePlimsk::textLevel);
  type.Field("textMoves", &WindowGameModePlimsk::textMoves);
  type.Field("buttonRestart", &WindowGameModePlimsk::buttonRestart);
  type.Field("hint", &WindowGameModePlimsk::hint);
  type.Field("priceSkipAds", &WindowGameModePlimsk::priceSkipAds);
}
ENGINE_TYPE(WindowGameModePlimsk)

}  // namespace Morvik::UI::PLIMSK
