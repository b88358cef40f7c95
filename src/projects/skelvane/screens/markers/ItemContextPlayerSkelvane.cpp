/*
 * Keeps a label over one unit, with its name, the changes of its hit points and, for the player's
 * own unit, a recovery bar and a mark while it is out of sight. Events of the unit switch parts on
 * and off, and the frame update moves the label along. It rests while nothing shows, so whatever
 * switches a part on must then call FollowAtOnce, or that part would stay where the label stopped.
 * A separate routine looks from the camera to the unit for walls and trees.
 */
#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/map/Foliage.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IPlayerContext.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

// Railings have a closed collider too, and most walls open around the player.
bool Hides(engine::SceneObject* wall) {
  // Something without a mesh hides him as well, since it can't give way.
  auto* shape = wall->Get<engine::MeshRenderer>();
  return wall->tag != "SeeThrough" && !(shape && shape->givesWay > 0);
}

bool IsBehindWall(engine::Vector3 eye, const engine::Vector3& point) {
  constexpr int32_t mostRailings = 8;
  // The direction stays the same from hit to hit, so one small step serves for all of them. The
  // eye is a copy that moves on past each thing that does not hide him.
  const engine::Vector3 step = (point - eye).Normalized() * 0.01f;
  for (int32_t i = 0; i < mostRailings; i++) {
    const auto hit = engine::Physics::CastLine(eye, point, engine::Layers::Mask({"Default"}), false);
    if (!hit) return false;
    if (Hides(hit->collider->object)) return true;
    eye = hit->point + step;  // a line that begins inside a collider passes it
  }
  // After eight such things he counts as seen, which bounds the work behind a long row of
  // railings.
  return false;
}

// So far that it can't be back within a few frames.
bool IsFarOffScreen(const engine::Vector2& place) {
  // The middle is at 0.5, so 1.4 is 0.9 away and far off, while 1.2 is 0.7 away and still followed
  // in each frame.
  return std::max(std::abs(place.x - 0.5f), std::abs(place.y - 0.5f)) > 0.8f;
}

}  // namespace

void ItemContextPlayerSkelvane::WhenCreated() {
  ListItem::WhenCreated();
  // Read once, before any state moves the name. Later places are counted from it, so they don't
  // add up.
  if (nameBgr) nameHeight_ = As<engine::Rectangle>(nameBgr->transform)->AnchoredPosition().y;
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    // The number goes when its flight is over, which lets the label of the player's own unit rest
    // again.
    if (event == UIAnimationEvent::Open) ExtensionMethods::SafeSetGOstate(valueBgr, false);
  });
}

void ItemContextPlayerSkelvane::Initialize(const Params& parameters) {
  // The label can be given another unit, and the handlers must go from the old one while unit_
  // still leads to it.
  Unsubscribe();
  UTExtensions::SafeSetInteractable(activateButton, false);
  unit_ = parameters.Get<IPlayerContext>();
  if (!unit_) return;
  unit_->OnDestroyObject().Add(this, &ItemContextPlayerSkelvane::DestroySelf);
  unit_->OnUpdateState().Add(this, &ItemContextPlayerSkelvane::UpdateState);
  unit_->OnValueChange().Add(this, &ItemContextPlayerSkelvane::OnValueChange);
  PlayerNames::Show(userName, unit_->Name());
  ExtensionMethods::SafeSetGOstate(nameBgr, !unit_->IsMine());
  UpdateState(PlayerState::Normal);
  trees_.clear();
  // Only the player's own unit is watched, so other labels spare themselves the search. Trees that
  // appear later are not in the list.
  if (unit_->IsMine()) {
    for (Foliage* crown : engine::Client::Current().scenes.All<Foliage>())
      trees_.push_back({crown, crown->transform->Position(), crown->Reach()});
  }
  ExtensionMethods::SafeSetGOstate(hiddenMark, false);
  // After the trees are listed, since the watch reads them.
  StartWatch();
  FollowAtOnce();
}

void ItemContextPlayerSkelvane::Unsubscribe() {
  if (!unit_) return;
  unit_->OnDestroyObject().RemoveAll(this);
  unit_->OnUpdateState().RemoveAll(this);
  unit_->OnValueChange().RemoveAll(this);
}

void ItemContextPlayerSkelvane::UpdateState(PlayerState state) {
  state_ = state;
  // The bar is switched before the label follows, so that the label does not take itself for
  // empty.
  ExtensionMethods::SafeSetGOstate(getUp, state == PlayerState::Knocked && unit_->IsMine());
  FollowAtOnce();
  if (!nameBgr) return;
  // The button that carries him to a cage, or frees him from one, is over his head.
  constexpr float underButton = -130;
  const bool hasButton = state == PlayerState::Knocked || state == PlayerState::Imprisoned;
  // Always from the first height: at 40 the name goes to -90 under a button and back to 40 without
  // one.
  As<engine::Rectangle>(nameBgr->transform)
      ->SetAnchoredPosition({0, nameHeight_ + (hasButton ? underButton : 0)});
}

void ItemContextPlayerSkelvane::OnValueChange(int32_t delta) {
  if (delta == 0) return;
  const bool isLoss = delta < 0;
  ExtensionMethods::SafeSetColor(value, isLoss ? colorDown : colorUp);
  ExtensionMethods::SafeSetText(value, std::to_string(std::abs(delta)));
  // The random value spreads the numbers, and a loss gets -400 where a gain gets 0. An animation
  // with fewer than three steps is left as it is.
  if (UTAnimation* flight = view->GetSet(UIAnimationEvent::Open); flight && flight->Count() > 2)
    flight->SetValueForItem(
        2, {static_cast<float>(ExtensionMethods::GetRnd(100, true)), isLoss ? -400.0f : 0.0f, 0, 0});
  // On before FollowAtOnce, which would otherwise find the label empty and put it to rest.
  ExtensionMethods::SafeSetGOstate(valueBgr, true);
  FollowAtOnce();
  view->PlayAnimation(UIAnimationEvent::Open);
}

void ItemContextPlayerSkelvane::EachFrame() {
  const float now = engine::Client::Current().clock.Now();
  if (now < nextLook_ || !unit_) return;
  const std::optional<engine::Vector2> place = MatchScreens::Follow(transform, unit_->UIPoint(), -128);
  // An empty label waits without end, until FollowAtOnce wakes it. One far off the screen is
  // placed ten times a second, and the others in each frame, as is one whose place is unknown.
  nextLook_ = IsEmpty()                         ? std::numeric_limits<float>::infinity()
              : place && IsFarOffScreen(*place) ? now + 0.1f
                                                : now;
  if (state_ == PlayerState::Knocked && unit_->IsMine()) ShowRecovery();
}

void ItemContextPlayerSkelvane::FollowAtOnce() {
  // Zero is earlier than any time of the clock, so the update below does not turn back.
  nextLook_ = 0;
  EachFrame();
}

// Like that of the player's own unit, most of the time.
bool ItemContextPlayerSkelvane::IsEmpty() const {
  // The labels of others never count as empty, even when all their parts are off.
  return unit_->IsMine() && std::ranges::none_of(transform->Children(), [](engine::Transform* part) {
           return part->object->IsActiveSelf();
         });
}

void ItemContextPlayerSkelvane::StartWatch() {
  // Both enabling and a new unit lead here, so the old routine ends first and two never run side
  // by side. When enabled before it has a unit, the label starts none.
  watch_.Stop();
  if (unit_ && unit_->IsMine()) Start(WatchHiding(), &watch_);
}

Routine ItemContextPlayerSkelvane::WatchHiding() {
  while (hiddenMark) {
    hiddenMark->SetActive(unit_ && IsHidden());
    // The mark may be the only part that shows, so the label must be woken for it.
    if (hiddenMark->IsActiveSelf()) FollowAtOnce();
    co_await Seconds(0.1f);
  }
}

// Looks at the chest, not at the feet, which low things would cover. Without a camera he counts as
// seen.
bool ItemContextPlayerSkelvane::IsHidden() {
  constexpr float chestHeight = 1.1f;
  IMainCamera* camera = OptionalServices::MainCamera();
  auto* unit = As<IUnitController>(unit_.Get());
  if (!camera || !camera->Camera() || !unit) return false;
  const engine::Vector3 eye = camera->Camera()->transform->Position();
  const engine::Vector3 chest = unit->Transform()->Position() + engine::Vector3::Up() * chestHeight;
  const float sight = eye.DistanceTo(chest);
  const bool isBehindTree = std::ranges::any_of(trees_, [&](const Tree& tree) {
    // A crown can touch the line only if its tree is nearer to the chest than the line's length
    // plus its reach. With a sight of 6 and a reach of 3, a tree 10 away is skipped without the
    // dearer test.
    return tree.place.DistanceTo(chest) < sight + tree.reach && tree.crown && tree.crown->Hides(eye, chest);
  });
  return isBehindTree || IsBehindWall(eye, chest);
}

void ItemContextPlayerSkelvane::ShowRecovery() {
  constexpr float softEdge = 28;
  const float width =
      unit_->SettingsContainer()->GetSetting(SettingName::Reduction)->Percent() * getUp->Width();
  As<engine::Rectangle>(getUpBar->transform)->SetWidth(width);
  // The soft edge reaches 28 beyond the bar: a quarter of a frame 200 wide gives 50 and 78. At
  // zero it goes too, or it would show with no bar.
  As<engine::Rectangle>(getUpGradient->transform)->SetWidth(width > 0 ? width + softEdge : 0);
}

void ItemContextPlayerSkelvane::Describe(engine::Type& type) {
  using Self = ItemContextPlayerSkelvane;
  type.Field("userName", &Self::userName);
  type.Field("nameBgr", &Self::nameBgr);
  type.Field("value", &Self::value);
  type.Field("valueBgr", &Self::valueBgr);
  type.Field("view", &Self::view);
  type.Field("colorUp", &Self::colorUp);
  type.Field("colorDown", &Self::colorDown);
  type.Field("getUp", &Self::getUp);
  type.Field("getUpBar", &Self::getUpBar);
  type.Field("getUpGradient", &Self::getUpGradient);
  type.Field("activateButton", &Self::activateButton);
  type.Field("hiddenMark", &Self::hiddenMark);
}
ENGINE_TYPE(ItemContextPlayerSkelvane)

}  // namespace Morvik
