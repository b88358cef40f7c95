/*
 * Lets a helicopter come down on a board slot, opens its offer on a tap and hands the helicopter
 * on when the offer ends. Initialize binds the slot and the bonus data, then starts one routine
 * for the landing and one that looks each second for an expiring offer. A change of the bonus and
 * a second UpdateInfo both lead to DestroySelf, which sends the helicopter off by message, empties
 * the slot and destroys this item. Leaving counts as bought unless Update1S has cleared bought_
 * first.
 */
#include "projects/merge/helicopter/ItemRandomBonus.h"

#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/data/board/DataSlot.h"
#include "projects/merge/helicopter/ItemUnitHelicopter.h"
#include "ui/pages/Page.h"

namespace Morvik {

void ItemRandomBonus::Initialize(const Params& parameters) {
  dataSlot_ = parameters.Get<Morvik::DataSlot>();
  object->name = "ItemRandomBonus";
  // Needs dataSlot_ from above. This call uses up the first state, so the next UpdateInfo makes
  // the item leave.
  UpdateInfo();
  randomBonuses_ = GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
  if (randomBonuses_) {
    randomBonus_ = randomBonuses_->GetItem<DataRandomBonus>(randomBonuses_->CurrentBonusID());
    randomBonus1_ = randomBonuses_->GetItem<DataRandomBonus>("randomBonuses.goldboxes4");
  }
  if (randomBonus_) {
    randomBonus_->OnChangedItem.Add(this, &ItemRandomBonus::DestroySelf);
    // If the current bonus is goldboxes4 itself, one bonus gets the handler twice; isDestroying_
    // makes the second call end early.
    if (randomBonus1_) randomBonus1_->OnChangedItem.Add(this, &ItemRandomBonus::DestroySelf);
    object->name = "ItemRandomBonus [" + randomBonus_->ReferenceId() + "]";
  }
  if (button) button->clicked.Add(this, &ItemRandomBonus::OnClick);
  if (helic) helic->SetState(HeliState::NoMove);
  Start(HideProp());
  PlaySound(soundRandomBonus);
  Start(Update1S());
}

void ItemRandomBonus::UpdateInfo() {
  constexpr engine::Vector3 place = {0, 10, 0};
  unitId_ = dataSlot_->UnitId;
  if (std::exchange(secondState_, true)) return DestroySelf();
  if (!helicopter) return;
  helicopter->SetLocalPosition(place + fall);
  TweenExtensions::TweenPosition(helicopter, {this, &ItemRandomBonus::OnArrived}, place + fall, place, 3,
                                 TweenMode::OneWay, 1, 0.5f);
}

void ItemRandomBonus::OnArrived() {
  ExtensionMethods::SafeSetGOstate(call, true);
  ExtensionsBase::Reaction(StaticType::UI, Message::RandomBonusSpawn, {});
}

Routine ItemRandomBonus::HideProp() {
  // Equals the 3 and the 0.5 that UpdateInfo passes to the tween, so change them together.
  co_await Seconds(3.5f);
  PlaySound(soundLand);
  if (helic) helic->SetState(HeliState::OnLand);
}

// The window was closed without taking the offer.
Routine ItemRandomBonus::Update1S() {
  while (true) {
    co_await Seconds(1);
    if (!randomBonuses_ || !randomBonuses_->IsActive() || !randomBonuses_->IsExpiring()) continue;
    // Must be cleared before DestroySelf, which picks its message by it: Relocate instead of
    // Bought.
    bought_ = false;
    DestroySelf();
  }
}

void ItemRandomBonus::OnClick() {
  auto* tutorials = GetDatas<DataTutorials>(ReferenceType::Tutorials);
  // Taps are ignored while the id of the current tutorial contains "delete".
  if (tutorials && tutorials->CurrentTutorialID().find("delete") != std::string::npos) return;
  if (dataSlot_->IsEmpty()) return;
  PlaySound(soundButtonClick);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::RandomBonus, randomBonus_.Get()});
}

void ItemRandomBonus::DestroySelf() {
  DebugTools::Log(this, DebugSubject::PROG, "DestroySelf!");
  // The slot's view asks for it once more while the slot empties.
  if (std::exchange(isDestroying_, true)) return;
  // Sent before the object is destroyed, because PanelRandomBonus moves the helicopter under its
  // own root in answer. In the other order the helicopter would go down with this item.
  ExtensionsBase::Reaction(StaticType::UI,
                           bought_ ? Message::RandomBonusBought : Message::RandomBonusRelocate,
                           {helicopter.Get(), helic.Get()});
  dataSlot_->SetUnit("", UnitAction::Removed);
  engine::Scenes::Destroy(object);
}

// Once the panel has taken the helicopter, its tweens are the panel's flight, and stopping them
// here would leave it hanging.
void ItemRandomBonus::StopTweens() {
  // Unless the air has taken it over.
  if (helicopter && helicopter->IsBelow(transform)) TweenExtensions::StopAllTweens(helicopter);
  ItemUnitDunmarrows::StopTweens();
}

void ItemRandomBonus::WhenDestroyed() {
  for (DataRandomBonus* bonus : {randomBonus_.Get(), randomBonus1_.Get()}) {
    if (bonus) bonus->OnChangedItem.RemoveAll(this);
  }
  ItemUnitDunmarrows::WhenDestroyed();
}

void ItemRandomBonus::Describe(engine::Type& type) {
  type.Field("button", &ItemRandomBonus::button);
  type.Field("helic", &ItemRandomBonus::helic);
  type.Field("helicopter", &ItemRandomBonus::helicopter);
  type.Field("call", &ItemRandomBonus::call);
  type.Field("soundRandomBonus", &ItemRandomBonus::soundRandomBonus);
  type.Field("soundButtonClick", &ItemRandomBonus::soundButtonClick);
  type.Field("soundLand", &ItemRandomBonus::soundLand);
}
ENGINE_TYPE(ItemRandomBonus)

}  // namespace Morvik
