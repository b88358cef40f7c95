/*
 * Runs the HUD during a launch, driven by messages. StatisticUpdate brings the statistics of the
 * run and of the car, GamePhase brings the phase, and the window passes the car and the phase on
 * to the IUICarControl objects below it. Follow subscribes to the score and the attempts, so that
 * later changes are drawn without another message. phase_ keeps the last known phase, from which
 * AfterShow brings the stick and the controls up to date.
 */
#include "projects/traffic/screens/launch/run/WindowBattleZinthar.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "data/values/DataLong.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/run/IStatisticData.h"
#include "projects/traffic/launch/vehicle/ICarStatistics.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"
#include "world/rules/GamePhase.h"

namespace Morvik::UI::ZINTHAR {

void WindowBattleZinthar::VariantPair::Describe(engine::Type& type) {
  type.Field("id", &VariantPair::id);
  type.Field("rect", &VariantPair::rect);
}

void WindowBattleZinthar::WhenCreated() {
  UTWindow::WhenCreated();
  // The header gives phase_ no initial value, so it has to be set before a message or AfterShow
  // reads it.
  phase_ = GamePhase::Moving;
}

void WindowBattleZinthar::WhenStarted() {
  UTWindow::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
}

void WindowBattleZinthar::WhenEnabled() {
  UTWindow::WhenEnabled();
  // The chosen variant is read anew whenever the window is enabled, so a choice made while it was
  // off takes effect then.
  UpdateVariant();
}

void WindowBattleZinthar::WhenDestroyed() {
  UTWindow::WhenDestroyed();
  // The statistics may outlive the window, and their events would then call into a destroyed
  // object.
  Unfollow();
}

const std::vector<IUICarControl*>& WindowBattleZinthar::Controls() {
  // The search is done once and its raw pointers are kept, so a control that is added later isn't
  // found, and one that is destroyed earlier must not stay in the list. An empty result is
  // searched for again at the next call.
  if (controls_.empty()) controls_ = object->GetAllBelow<IUICarControl>(true);
  return controls_;
}

void WindowBattleZinthar::Close(float, const Params&) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::FastMenu, UI()->CurrentPage()});
}

void WindowBattleZinthar::Reaction(Message message, const Params& parameters) {
  // Handled before the base class and not passed on to it, even when the window isn't on screen.
  if (message == Message::Back) {
    if (OnScreen()) Close();
    return;
  }
  UTWindow::Reaction(message, parameters);
  if (message == Message::GamePhase) {
    UpdateState(parameters.Get<GamePhase>());
  } else if (message == Message::StatisticUpdate) {
    // Must come before UpdateData, which draws from the statistics that are stored here.
    Follow(parameters.Get<IStatisticData>());
    carStatistics_ = parameters.Get<ICarStatistics>();
    UpdateData();
    for (IUICarControl* control : Controls()) control->UpdateData(carStatistics_);
  } else if (message == Message::SetPage && parameters.Get<Page>() == Page::BattleStartCounter) {
    // The phase is only noted here; the controls hear of it at the next UpdateState, for example
    // from AfterShow.
    phase_ = GamePhase::WaitingForStart;
  }
}

void WindowBattleZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateData();
  for (IUICarControl* control : Controls()) {
    control->UpdateGamePhase(phase_);
    control->UpdateData(carStatistics_);
  }
  // The phase is given again because a control's UpdateData may change what is shown: PanelSpeed
  // ends its own by making itself visible, even in the Fly phase.
  UpdateState(phase_);
}

void WindowBattleZinthar::Follow(IStatisticData* statistics) {
  // Letting go first keeps a second message with the same statistics from subscribing twice.
  Unfollow();
  statistics_ = statistics;
  if (!statistics_) return;
  statistics_->Result()->OnChangeCurrent.Add(this, &WindowBattleZinthar::UpdateScore);
  statistics_->OnChangeResultComplete().Add(this, &WindowBattleZinthar::UpdateScore);
  statistics_->OnChangeSubResultComplete().Add(this, &WindowBattleZinthar::UpdateScore);
  statistics_->Attempts()->OnChangeCurrent.Add(this, &WindowBattleZinthar::UpdateAttempts);
}

// Has to mirror Follow: an event that is added there needs its RemoveAll here. statistics_ itself
// stays set, and Follow replaces it.
void WindowBattleZinthar::Unfollow() {
  if (!statistics_) return;
  statistics_->Result()->OnChangeCurrent.RemoveAll(this);
  statistics_->OnChangeResultComplete().RemoveAll(this);
  statistics_->OnChangeSubResultComplete().RemoveAll(this);
  statistics_->Attempts()->OnChangeCurrent.RemoveAll(this);
}

void WindowBattleZinthar::UpdateData() {
  if (statistics_) {
    UpdateAttempts(statistics_->Attempts()->current);
    // The argument means nothing to UpdateScore, so any number would do.
    UpdateScore(0);
    ExtensionMethods::SafeSetText(textScoreCaption, ExtensionMethods::Translate(statistics_->Caption()));
  }
  UpdateTarget();
  UpdateState(phase_);
}

void WindowBattleZinthar::UpdateAttempts(float value) {
  const auto whole = [](float number) { return std::to_string(static_cast<int32_t>(number)); };
  // Whole numbers without the fraction, so an attempt of 2 out of 3 reads "2/3".
  ExtensionMethods::SafeSetText(textTryCounter, whole(value) + "/" + whole(statistics_->Attempts()->max));
}

// Serves three events and ignores what they pass: the score is read from ResultCurrent(), and both
// icons are refreshed each time. It needs statistics_, which holds for the events and for
// UpdateData.
void WindowBattleZinthar::UpdateScore(float) {
  const auto score = static_cast<int32_t>(engine::Maths::Round(statistics_->ResultCurrent()));
  ExtensionMethods::SafeSetText(textScore, std::to_string(score));
  ExtensionMethods::SafeSetGOstate(rectTaskCompleteIcon, statistics_->ResultComplete());
  ExtensionMethods::SafeSetGOstate(rectSubTaskCompleteIcon, statistics_->SubResultComplete());
}

void WindowBattleZinthar::UpdateTarget() {
  // Looked up once and then kept; while it isn't found, the next update tries again and the texts
  // stay empty.
  if (!dataLevels_) dataLevels_ = GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
  DataChallengeVelkarro* challenge = dataLevels_ ? dataLevels_->CurrentLevel() : nullptr;
  ExtensionMethods::SafeSetText(textTaskDescription, challenge ? challenge->GetTaskDescription() : "");
  ExtensionMethods::SafeSetText(textSubTaskDescription,
                                challenge ? challenge->GetSubTaskLine(stringAdditionalTaskKey) : "");
}

bool WindowBattleZinthar::CheckStick() {
  // With no reference or no data there is no chosen mode, and the stick is left to the Fly phase.
  const auto* chosen = longUIVariant.referenceId.empty() ? nullptr : longUIVariant.GetData<DataLong>();
  return chosen && std::ranges::find(stickModes, chosen->Value()) != stickModes.end();
}

void WindowBattleZinthar::UpdateState(GamePhase phase) {
  phase_ = phase;
  // With stickModes holding 2 and 2 chosen, the stick is there in all phases; with 1 chosen, only
  // in Fly.
  ExtensionMethods::SafeSetGOstate(rectFlyStick, phase == GamePhase::Fly || CheckStick());
  for (IUICarControl* control : Controls()) control->UpdateGamePhase(phase);
}

void WindowBattleZinthar::UpdateVariant() {
  if (variants.empty()) return;
  const auto* chosen =
      longsControlVariant.referenceId.empty() ? nullptr : longsControlVariant.GetData<DataLong>();
  // No choice counts as 0, which differs from the -1 of a variant whose id was never set.
  const int64_t id = chosen ? chosen->Value() : 0;
  bool isKnown = false;
  for (const VariantPair& variant : variants) {
    ExtensionMethods::SafeSetGOstate(variant.rect, variant.id == id);
    isKnown |= variant.id == id;
  }
  // Comes after the loop, so that it also wins if the default is one of the variants just switched
  // off. With ids 1 and 2 and a choice of 5, both go off and the default comes on.
  if (!isKnown) ExtensionMethods::SafeSetGOstate(defaultVariant, true);
}

void WindowBattleZinthar::Describe(engine::Type& type) {
  type.Field("rectFlyStick", &WindowBattleZinthar::rectFlyStick);
  type.Field("stickModes", &WindowBattleZinthar::stickModes);
  type.Field("textTryCounter", &WindowBattleZinthar::textTryCounter);
  type.Field("textScore", &WindowBattleZinthar::textScore);
  type.Field("textScoreCaption", &WindowBattleZinthar::textScoreCaption);
  type.Field("textTaskDescription", &WindowBattleZinthar::textTaskDescription);
  type.Field("rectTaskCompleteIcon", &WindowBattleZinthar::rectTaskCompleteIcon);
  type.Field("textSubTaskDescription", &WindowBattleZinthar::textSubTaskDescription);
  type.Field("rectSubTaskCompleteIcon", &WindowBattleZinthar::rectSubTaskCompleteIcon);
  type.Field("stringAdditionalTaskKey", &WindowBattleZinthar::stringAdditionalTaskKey);
  type.Field("longsControlVariant", &WindowBattleZinthar::longsControlVariant);
  type.Field("variants", &WindowBattleZinthar::variants);
  type.Field("defaultVariant", &WindowBattleZinthar::defaultVariant);
  type.Field("longUIVariant", &WindowBattleZinthar::longUIVariant);
}
ENGINE_TYPE(WindowBattleZinthar)

}  // namespace Morvik::UI::ZINTHAR
