/*
 * Lets the hunter pick a corner of the map while the Open animation of view runs. AfterShow opens
 * the choice and turns the arrows towards the corners. A click, the end of Open, a survivor within
 * the ability's Radius or the end of the match closes it, and receiveInput lets just the first of
 * them count. Only a click sends a message. AfterHide then looks at chosen_ to decide whether the
 * ability gets its cooldown reset.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameTeleport.h"

#include <utility>

#include "combat/quests/ISpecialDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/IBonusActor.h"
#include "economy/bonuses/TimeBonusSettings.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/map/spawners/ISpecialPointsManager.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void WindowMiniGameTeleport::WhenStarted() {
  MiniGameWindow::WhenStarted();
  UTExtensions::SafeSetComplete(buttonTL, this, [this] { OnClick(Corner::TL); });
  UTExtensions::SafeSetComplete(buttonTR, this, [this] { OnClick(Corner::TR); });
  UTExtensions::SafeSetComplete(buttonBL, this, [this] { OnClick(Corner::BL); });
  UTExtensions::SafeSetComplete(buttonBR, this, [this] { OnClick(Corner::BR); });
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    // The animation is the timer: when Open runs to its end, the time to choose is over. The ends
    // of Close and Kill are ignored.
    if (event == UIAnimationEvent::Open) Cancel();
  });
}

void WindowMiniGameTeleport::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::EndGame) Cancel();
}

void WindowMiniGameTeleport::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  receiveInput = true;
  chosen_ = false;
  logic = parameters.Get<TimeBonusSettings>();
  bonusActor = parameters.Get<IBonusActor>();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(views, UIAnimationEvent::Open);
  AimMarks();
}

// The corner in which he stands gets no arrow.
void WindowMiniGameTeleport::AimMarks() {
  ISpecialPointsManager* points = SpecialDispatcher()->GetSpecialPointsManager();
  engine::Transform* hunter = GameManager()->CurrentTransform();
  for (size_t i = 0; i < std::min(views.size(), corners.size()); i++) {
    // Without the points manager or a hunter there is no point to measure from, so every arrow is
    // hidden.
    engine::Transform* point = points && hunter ? points->GetCornerPoint(corners[i]) : nullptr;
    // Closer than 40 to the hunter counts as standing in that corner. Only its arrow is hidden;
    // the corner's button is left as it is.
    const bool isFar = point && point->Position().DistanceTo(hunter->Position()) >= 40;
    ExtensionMethods::SafeSetGOstate(views[i], isFar);
    if (isFar)
      views[i]->transform->SetLocalEulerAngles(
          {0, 0, ExtensionMethods::GetAngle(point->Position(), hunter) + 135});
  }
}

void WindowMiniGameTeleport::EachFrame() {
  MiniGameWindow::EachFrame();
  // receiveInput is tested first, so the search for the closest survivor runs only while a choice
  // is open.
  if (receiveInput && IsSurvivorNear()) Cancel();
}

bool WindowMiniGameTeleport::IsSurvivorNear() {
  // With no ability or actor there is no radius or position to compare, and the choice then stays
  // open until a click, the end of the time or of the match.
  if (!logic || !bonusActor) return false;
  const float distance =
      SpecialDispatcher()->GetClosestUnitDist(bonusActor->Transform()->Position(), HuntTeams::survivors);
  return distance < logic->Settings()->Get(SettingName::Radius)->current;
}

void WindowMiniGameTeleport::OnClick(Corner corner) {
  // Reads the flag and clears it in one step, so a second click, or a Cancel in the same frame,
  // finds it false and returns.
  if (!std::exchange(receiveInput, false)) return;
  // Set before the page hides, since AfterHide resets the cooldown of an ability that wasn't used.
  chosen_ = true;
  Play(soundSuccess);
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameTeleport, {corner, true});
  HideAfter(view, UIAnimationEvent::Close);
}

void WindowMiniGameTeleport::Cancel() {
  if (!std::exchange(receiveInput, false)) return;
  Play(soundFailure);
  // The cooldown isn't reset here but in AfterHide, which also covers a page that is hidden in
  // some other way.
  HideAfter(view, UIAnimationEvent::Kill);
}

void WindowMiniGameTeleport::AfterHide(const Params&) {
  receiveInput = false;
  // Stops an Open that is still running, as its length belongs to this choice and not to the next
  // one.
  UTExtensions::SafeKillAnimations(view);
  UTExtensions::SafeAnimate(views, UIAnimationEvent::Close);
  // Taking logic out as it is read means one showing resets the cooldown once at most.
  if (TimeBonusSettings* ability = std::exchange(logic, nullptr); ability && !chosen_)
    ability->ResetCooldown();
}

void WindowMiniGameTeleport::Describe(engine::Type& type) {
  type.Field("view", &WindowMiniGameTeleport::view);
  type.Field("buttonTL", &WindowMiniGameTeleport::buttonTL);
  type.Field("buttonTR", &WindowMiniGameTeleport::buttonTR);
  type.Field("buttonBL", &WindowMiniGameTeleport::buttonBL);
  type.Field("buttonBR", &WindowMiniGameTeleport::buttonBR);
  // views and corners are matched by index, so both need the same order. AimMarks stops at the end
  // of the shorter one.
  type.Field("views", &WindowMiniGameTeleport::views);
  type.Field("corners", &WindowMiniGameTeleport::corners);
}
ENGINE_TYPE(WindowMiniGameTeleport)

}  // namespace Morvik
