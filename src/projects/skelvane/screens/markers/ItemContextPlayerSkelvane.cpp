#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>
#include <utility>
#include <vector>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/map/Foliage.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/markers/CageGauge.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IPlayerContext.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

// So far that it can't be back within a few frames.
bool IsFarOffScreen(const engine::Vector2& place) {
  return std::max(std::abs(place.x - 0.5f), std::abs(place.y - 0.5f)) > 0.8f;
}

// Whether the player could help him now.
bool IsInReach(IUnitController* unit) {
  IUnitController* player = LocalUnit::Current();
  auto* hands = player ? As<InteractiveActor>(player->Actor()) : nullptr;
  return hands && hands->Near() && hands->Near()->Transform()->IsBelow(unit->Transform());
}

// Where a name would lie under the messages and the portraits.
bool IsAtTop(const engine::Vector2& place) { return place.y > 0.79f; }

bool IsOnOtherFloor(IUnitController* unit) {
  IUnitController* player = LocalUnit::Current();
  return player && unit &&
         MapUnits::AreOnDifferentFloors(unit->Transform()->Position(), player->Transform()->Position());
}

// Of all units in the match.
struct UnitLabels {
  std::vector<Link<ItemContextPlayerSkelvane>> all;
};

}  // namespace

void ItemContextPlayerSkelvane::WhenCreated() {
  ListItem::WhenCreated();
  if (nameBgr) nameHeight_ = As<engine::Rectangle>(nameBgr->transform)->AnchoredPosition().y;
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Open) ExtensionMethods::SafeSetGOstate(valueBgr, false);
  });
}

void ItemContextPlayerSkelvane::Initialize(const Params& parameters) {
  Unsubscribe();
  auto& labels = engine::Client::Current().Of<UnitLabels>().all;
  std::erase_if(labels, [this](ItemContextPlayerSkelvane* known) { return !known || known == this; });
  labels.emplace_back(this);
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
  if (unit_->IsMine()) {
    auto* unit = As<IUnitController>(unit_.Get());
    auto* character = unit ? As<DataUnitSkelvane>(unit->Data()) : nullptr;
    if (character) ExtensionMethods::SafeSetSprite(portrait, character->Reference()->GetIcon());
    for (Foliage* crown : engine::Client::Current().scenes.All<Foliage>())
      trees_.push_back({crown, crown->transform->Position(), crown->Reach()});
  }
  ExtensionMethods::SafeSetGOstate(hiddenMark, false);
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
  const bool isDown = state == PlayerState::Knocked && unit_->IsMine();
  ExtensionMethods::SafeSetGOstate(getUp, isDown);
  if (isDown) transform->SetSiblingIndex(INT32_MAX);  // or the hunter's name would cover the advice
  auto* unit = As<IUnitController>(unit_.Get());
  if (cage) cage->Watch(unit && state == PlayerState::Imprisoned ? unit->Player() : nullptr);
  FollowAtOnce();
}

// The button that carries him to a cage, frees him from one or gives him pills is over his head, and so is
// that of the thing at which he works.
void ItemContextPlayerSkelvane::PlaceName() {
  constexpr float underButton = -130;
  if (!nameBgr) return;
  auto* unit = As<IUnitController>(unit_.Get());
  const bool works = unit && unit->Actor() && unit->Actor()->CurrentInteractive();
  const bool hasButton = works || state_ == PlayerState::Knocked || state_ == PlayerState::Imprisoned ||
                         (state_ == PlayerState::Injured && unit && IsInReach(unit));
  const engine::Vector2 place{0, BesideOthers(nameHeight_ + (hasButton ? underButton : 0))};
  auto* plate = As<engine::Rectangle>(nameBgr->transform);
  if (plate->AnchoredPosition() != place) plate->SetAnchoredPosition(place);
}

// There it would make both unreadable.
bool ItemContextPlayerSkelvane::IsNameCovered() const {
  auto* room = object->GetAbove<SignRoom>();
  if (!room || !nameBgr) return false;
  return room->CoversName(room->AreaOf(userName)) ||
         (ShowsCage() && room->IsCovered(room->AreaOf(cage->transform)));
}

bool ItemContextPlayerSkelvane::IsDeadMarkCovered() const {
  auto* room = object->GetAbove<SignRoom>();
  if (!room || !deadMark) return false;
  const std::vector<engine::TextGraphic*> words = deadMark->GetAllBelow<engine::TextGraphic>(true);
  return room->CoversName(room->AreaOf(deadMark->transform)) ||
         std::ranges::any_of(words, [&](auto* word) { return room->CoversName(room->AreaOf(word)); });
}

bool ItemContextPlayerSkelvane::ShowsCage() const { return cage && cage->object->IsActiveSelf(); }

// The names of those who stand together form a column: each gives way to those of the earlier units. At a
// cage that is below the prisoner's name, since his bars and the button that frees him are above it.
float ItemContextPlayerSkelvane::BesideOthers(float height) const {
  constexpr float line = 32;
  const auto placeOf = [](const ItemContextPlayerSkelvane* label) {
    return As<engine::Rectangle>(label->transform)->AnchoredPosition();
  };
  const auto& labels = engine::Client::Current().Of<UnitLabels>().all;
  const engine::Vector2 own = placeOf(this);
  const size_t number = std::ranges::find(labels, this) - labels.begin();
  float step = line;
  for (size_t i = 0; i < labels.size();) {
    const ItemContextPlayerSkelvane* other = labels[i++];
    if (!other || other == this || !other->nameBgr || !other->nameBgr->object->IsActive()) continue;
    const bool isCaged = other->ShowsCage();
    if (isCaged == ShowsCage() ? i > number : !isCaged) continue;  // that one gives way
    const engine::Vector2 taken =
        placeOf(other) + As<engine::Rectangle>(other->nameBgr->transform)->AnchoredPosition() - own;
    const auto* bars = isCaged ? As<engine::Rectangle>(other->cage->transform) : nullptr;
    const float above = bars ? bars->AnchoredPosition().y + (bars->Height() + line) / 2 : line;
    const float width = std::max(other->userName->PreferredWidth(), bars ? bars->Width() : 0);
    if (std::abs(taken.x) > (userName->PreferredWidth() + width) / 2 || height <= taken.y - line + 1 ||
        height >= taken.y + above - 1)
      continue;
    if (isCaged) step = -line;
    height = taken.y + step;
    i = 0;  // there may be another one at that place
  }
  return height;
}

void ItemContextPlayerSkelvane::OnValueChange(int32_t delta) {
  if (delta == 0) return;
  const bool isLoss = delta < 0;
  for (engine::TextGraphic* text : {value.Get(), sign.Get()})
    ExtensionMethods::SafeSetColor(text, isLoss ? colorDown : colorUp);
  ExtensionMethods::SafeSetText(value, std::to_string(std::abs(delta)));
  ExtensionMethods::SafeSetText(sign, isLoss ? "−" : "+");
  if (UTAnimation* flight = view->GetSet(UIAnimationEvent::Open); flight && flight->Count() > 2)
    flight->SetValueForItem(
        2, {static_cast<float>(ExtensionMethods::GetRnd(100, true)), isLoss ? -400.0f : 0.0f, 0, 0});
  ExtensionMethods::SafeSetGOstate(valueBgr, true);
  // Or it would fall over names and buttons. Whoever lies on the ground reads how to get up.
  if (!unit_->IsMine() || state_ != PlayerState::Knocked) transform->SetSiblingIndex(0);
  FollowAtOnce();
  view->PlayAnimation(UIAnimationEvent::Open);
}

void ItemContextPlayerSkelvane::EachFrame() {
  const float now = engine::Client::Current().clock.Now();
  if (now < nextLook_ || !unit_) return;
  const std::optional<engine::Vector2> place = MatchScreens::Follow(transform, unit_->UIPoint(), -128);
  nextLook_ = IsEmpty()                         ? std::numeric_limits<float>::infinity()
              : place && IsFarOffScreen(*place) ? now + 0.1f
                                                : now;
  if (!unit_->IsMine()) {
    const bool isDead = state_ == PlayerState::Dead,
               isHere = !IsOnOtherFloor(As<IUnitController>(unit_.Get()));
    ExtensionMethods::SafeSetGOstate(deadMark, isDead && isHere && !IsDeadMarkCovered());
    const bool isNamed = !isDead && isHere && (!place || !IsAtTop(*place)) && !IsNameCovered();
    ExtensionMethods::SafeSetGOstate(nameBgr, isNamed);
    PlaceName();
  }
  if (state_ == PlayerState::Knocked && unit_->IsMine()) ShowRecovery();
}

void ItemContextPlayerSkelvane::FollowAtOnce() {
  nextLook_ = 0;
  EachFrame();
}

// Like that of the player's own unit, most of the time.
bool ItemContextPlayerSkelvane::IsEmpty() const {
  return unit_->IsMine() && std::ranges::none_of(transform->Children(), [](engine::Transform* part) {
           return part->object->IsActiveSelf();
         });
}

void ItemContextPlayerSkelvane::StartWatch() {
  watch_.Stop();
  if (unit_ && unit_->IsMine()) Start(WatchHiding(), &watch_);
}

Routine ItemContextPlayerSkelvane::WatchHiding() {
  while (hiddenMark) {
    hiddenMark->SetActive(unit_ && IsHidden());
    if (hiddenMark->IsActiveSelf()) FollowAtOnce();
    co_await Seconds(0.1f);
  }
}

bool ItemContextPlayerSkelvane::IsHidden() {
  constexpr float chestHeight = 1.1f;
  IMainCamera* camera = OptionalServices::MainCamera();
  auto* unit = As<IUnitController>(unit_.Get());
  if (!camera || !camera->Camera() || !unit) return false;
  const engine::Vector3 eye = camera->Camera()->transform->Position();
  const engine::Vector3 chest = unit->Transform()->Position() + engine::Vector3::Up() * chestHeight;
  const float sight = eye.DistanceTo(chest);
  const bool isBehindTree = std::ranges::any_of(trees_, [&](const Tree& tree) {
    return tree.place.DistanceTo(chest) < sight + tree.reach && tree.crown && tree.crown->Hides(eye, chest);
  });
  return isBehindTree || MatchScreens::IsBehindWall(chest, true);
}

void ItemContextPlayerSkelvane::ShowRecovery() {
  constexpr float softEdge = 28;
  const float width =
      unit_->SettingsContainer()->GetSetting(SettingName::Reduction)->Percent() * getUp->Width();
  As<engine::Rectangle>(getUpBar->transform)->SetWidth(width);
  As<engine::Rectangle>(getUpGradient->transform)->SetWidth(width > 0 ? width + softEdge : 0);
}

void ItemContextPlayerSkelvane::Describe(engine::Type& type) {
  using Self = ItemContextPlayerSkelvane;
  type.Field("userName", &Self::userName);
  type.Field("nameBgr", &Self::nameBgr);
  type.Field("value", &Self::value);
  type.Field("sign", &Self::sign);
  type.Field("valueBgr", &Self::valueBgr);
  type.Field("view", &Self::view);
  type.Field("colorUp", &Self::colorUp);
  type.Field("colorDown", &Self::colorDown);
  type.Field("getUp", &Self::getUp);
  type.Field("getUpBar", &Self::getUpBar);
  type.Field("getUpGradient", &Self::getUpGradient);
  type.Field("activateButton", &Self::activateButton);
  type.Field("cage", &Self::cage);
  type.Field("deadMark", &Self::deadMark);
  type.Field("hiddenMark", &Self::hiddenMark);
  type.Field("portrait", &Self::portrait);
}
ENGINE_TYPE(ItemContextPlayerSkelvane)

}  // namespace Morvik
