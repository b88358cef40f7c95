/*
 * Shows the car's aim angle as a fill, a number and a turned arrow, and passes presses of the
 * launch button on as the Space button. Visibility is worked out in UpdateState from the phase,
 * the manual aim setting, the guide's step and whether aiming has begun. The angle arrives through
 * a subscription to the statistics given to UpdateData, and is drawn while the object is active.
 */
#include "projects/traffic/screens/launch/run/PanelAimAngle.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/values/DataBool.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/traffic/launch/vehicle/ICarStatistics.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

void PanelAimAngle::WhenCreated() {
  phase_ = GamePhase::Moving;
  // The setting can change while the panel is hidden, so this lasts from creation to destruction
  // and not from enabling to disabling.
  ExtensionMethods::SafeSubscribe(boolManualAim, this, &PanelAimAngle::UpdateState);
}

void PanelAimAngle::WhenDestroyed() {
  ExtensionMethods::SafeUnsubscribe(boolManualAim, this, &PanelAimAngle::UpdateState);
}

void PanelAimAngle::WhenEnabled() {
  if (rectAimArrowRotator) rectAimArrowRotator->SetLocalEulerAngles({});
  ExtensionMethods::SafeSetFill(imageAimAngleFiller, 0);
  // Changes of the angle are skipped while the panel is hidden, so the present one is fetched
  // here. The reset above remains if there are no statistics yet.
  UpdateAimAngle();
}

void PanelAimAngle::UpdateState() {
  // With no reference, or no data behind it, manual aim counts as off.
  const auto* manual = boolManualAim.referenceId.empty() ? nullptr : boolManualAim.GetData<DataBool>();
  const auto* tutorial = dataTutorial.GetData<DataTutorial>();
  // Whoever has begun to aim must be able to launch, even if the setting was changed during a pause.
  const bool isAllowed = isAiming_ || (manual && manual->Value());
  // Aiming needs the button whatever the setting says; Moving needs it if manual aim is on or a
  // press has already begun.
  const bool isNeeded = phase_ == GamePhase::Aiming || (phase_ == GamePhase::Moving && isAllowed);
  // The guide has the last word: with an unlock step of 3, step 2 hides the panel even during
  // Aiming. Without guide data nothing is held back.
  const bool isShown = isNeeded && (!tutorial || tutorial->Step() >= tutorialUnlockStep);
  ExtensionMethods::SafeSetGOstate(rectShootBtn, isShown);
  object->SetActive(isShown);
}

void PanelAimAngle::UpdateAimAngle() {
  if (!object->IsActive() || !statistics_ || !statistics_->AimAngle()) return;
  const Clamper* angle = statistics_->AimAngle();
  ExtensionMethods::SafeSetFill(imageAimAngleFiller, angle->Percent());
  // The text is rounded but the arrow isn't: 12.6 reads 13° and turns the arrow by 12.6.
  const auto degrees = static_cast<int32_t>(engine::Maths::Round(angle->current));
  ExtensionMethods::SafeSetText(textCurrentAimAngle, std::to_string(degrees) + "°");
  if (rectAimArrowRotator) rectAimArrowRotator->SetLocalEulerAngles({0, 0, angle->current});
  // Sets the whole rotation and not the local one, which undoes the turn taken over from the
  // arrow.
  if (rectTextCurAngle) rectTextCurAngle->SetRotation(engine::Quaternion::Identity());
}

void PanelAimAngle::OnShoot(bool isDown) {
  if (rectShootBtn) TweenExtensions::TweenScale(rectShootBtn, {});
  // Letting go doesn't clear it; that is left to the next change of phase.
  isAiming_ |= isDown;
  const ButtonMode mode = isDown ? ButtonMode::Down : ButtonMode::Up;
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Space, mode});
}

void PanelAimAngle::UpdateData(ICarStatistics* statistics) {
  // The former car's handler goes before the pointer is replaced, or that car would go on
  // redrawing this panel.
  if (statistics_) statistics_->AimAngle()->OnChangeCurrent.RemoveAll(this);
  statistics_ = statistics;
  if (statistics_) statistics_->AimAngle()->OnChangeCurrent.Add(this, [this](float) { UpdateAimAngle(); });
  UpdateAimAngle();
}

void PanelAimAngle::UpdateGamePhase(GamePhase phase) {
  // The same phase reported again keeps isAiming_, so a press that has begun isn't forgotten.
  if (std::exchange(phase_, phase) != phase) isAiming_ = false;
  UpdateState();
}

void PanelAimAngle::Describe(engine::Type& type) {
  type.Field("textCurrentAimAngle", &PanelAimAngle::textCurrentAimAngle);
  type.Field("rectTextCurAngle", &PanelAimAngle::rectTextCurAngle);
  type.Field("rectAimArrowRotator", &PanelAimAngle::rectAimArrowRotator);
  type.Field("imageAimAngleFiller", &PanelAimAngle::imageAimAngleFiller);
  type.Field("rectShootBtn", &PanelAimAngle::rectShootBtn);
  type.Field("boolManualAim", &PanelAimAngle::boolManualAim);
  type.Field("dataTutorial", &PanelAimAngle::dataTutorial);
  type.Field("tutorialUnlockStep", &PanelAimAngle::tutorialUnlockStep);
  type.Method("OnShoot", &PanelAimAngle::OnShoot);
}
ENGINE_TYPE(PanelAimAngle)

}  // namespace Morvik
