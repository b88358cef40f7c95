/*
 * Runs a helicopter with an offer from its appearance on a board slot to its removal in the air.
 * Timer waits for a free slot and calls Spawn; later the item on the board sends a message with
 * the helicopter, and Reaction either flies it off or moves it into the air to hover. There
 * Update1S shows the time left, and a change of the bonus or the end of that time calls FlyAway.
 * The active flag of randomBonuses_ ties this together: Spawn sets it, Timer holds back while it
 * is set, and FlyAway clears it.
 */
#include "projects/merge/helicopter/PanelRandomBonus.h"

#include <algorithm>
#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/helicopter/ItemUnitHelicopter.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

namespace {

constexpr const char* helicopterId = "units.helicopter";

}  // namespace

void PanelRandomBonus::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionMethods::SafeSetGOstate(root, false);
  dataSlots_ = ExtensionsBase::GetDatas<DataSlots>(ReferenceType::Slots);
  randomBonuses_ = ExtensionsBase::GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
  // Both routines use these two links unchecked, so neither may start without them.
  if (!dataSlots_ || !randomBonuses_) return;
  // What hovered when the game was closed is gone. What had not taken off yet stays, and so does its offer.
  if (randomBonuses_->IsExpiring()) {
    randomBonuses_->SetExpiring(false);
    // Inactive lets Timer send a new one. With the unit still in a slot the offer stays active and
    // Timer keeps waiting.
    randomBonuses_->SetActive(IsOnBoard());
  }
  Start(Timer());
  Start(Update1S());
}

void PanelRandomBonus::WhenDestroyed() {
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  Watch(false);
}

Routine PanelRandomBonus::Timer() {
  constexpr int64_t firstStep = 24, lastStep = 26;  // of the guide that are about it
  while (true) {
    auto* tutorial = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
    if (!tutorial || tutorial->Step() < firstStep || randomBonuses_->IsActive()) {
      co_await Seconds(1);
      continue;
    }
    // A drawn 300 becomes 30 in the panel's first round, and at guide steps 24 to 26 the wait is 1
    // whatever was drawn.
    float wait = randomBonuses_->Reference()->period->RandomValue();
    if (first_) wait /= 10;
    if (tutorial->Step() <= lastStep) wait = 1;
    co_await Seconds(wait);
    // The guide needs this one, so it takes the next free berth before a crate does.
    while (tutorial->Step() <= lastStep && !dataSlots_->GetFree()) co_await NextFrame();
    // Cleared even if no slot is free, so after the guide the next round waits a full drawn period
    // on top of the extra second.
    first_ = false;
    if (DataSlot* slot = dataSlots_->GetFree()) {
      Spawn(slot);
    } else {
      co_await Seconds(1);
    }
  }
}

bool PanelRandomBonus::IsOnBoard() const {
  return std::ranges::any_of(dataSlots_->ItemsOf<DataSlot>(),
                             [](const auto& slot) { return slot->UnitId == helicopterId; });
}

void PanelRandomBonus::Spawn(DataSlot* slot) {
  // Comes before TakeBonuses replaces the two links; afterwards the handlers on the old bonuses
  // could no longer be reached.
  Watch(false);
  ExtensionMethods::SafeSetValue(slider, 0);
  randomBonuses_->GetBonus();
  randomBonuses_->SetExpiring(false);
  randomBonuses_->SetActive(true);
  TakeBonuses();
  // Lets FlyAway work again, which it does once for each spawned helicopter.
  hideIsDone_ = false;
  // The slot is filled last, because the item that appears there reads the current bonus and the
  // flags set above.
  slot->SetUnit(helicopterId, UnitAction::Generated);
}

void PanelRandomBonus::TakeBonuses() {
  randomBonus_ = randomBonuses_->GetItem<DataRandomBonus>(randomBonuses_->CurrentBonusID());
  randomBonus1_ = randomBonuses_->GetItem<DataRandomBonus>("randomBonuses.goldboxes4");
}

void PanelRandomBonus::Reaction(Message message, const Params& parameters) {
  // Both messages come from ItemRandomBonus::DestroySelf and carry the helicopter's transform and
  // its ItemUnitHelicopter.
  if (message != Message::RandomBonusRelocate && message != Message::RandomBonusBought) return;
  helicopter_ = parameters.Get<engine::Transform>();
  heli_ = parameters.Get<ItemUnitHelicopter>();
  if (!randomBonuses_ || !helicopter_ || !heli_) return;
  if (!randomBonus_) TakeBonuses();  // it landed before a restart
  if (message == Message::RandomBonusBought) return FlyAway(true);
  RelocateHelicopter();
}

// In the air

void PanelRandomBonus::FlyTo(const engine::Vector3& target, const engine::Event<>& arrived) {
  // The landing or an earlier flight may still be running, and two tweens would fight over the
  // same position.
  TweenExtensions::StopAllTweens(helicopter_);
  TweenExtensions::TweenPosition(helicopter_, arrived, helicopter_->LocalPosition(), target, 3,
                                 TweenMode::OneWay, 1, 0);
}

void PanelRandomBonus::RelocateHelicopter() {
  UIBase::PlaySound(soundFlyAway);
  heli_->SetState(HeliState::Relocating);
  ExtensionMethods::SafeSetGOstate(root, true);
  ExtensionMethods::SafeSetGOstate(slider, false);
  // Must precede FlyTo, which starts from the local position and so needs the one relative to the
  // new parent.
  helicopter_->SetParent(root);
  FlyTo({0, -30, 0}, {this, &PanelRandomBonus::OnRelocated});
}

void PanelRandomBonus::OnRelocated() {
  heli_->SetState(HeliState::WaitOnAir);
  if (heliButton) heliButton->interactable = true;
  // The slider and the button wait for the arrival, so during the ascent the slider stays hidden.
  ExtensionMethods::SafeSetGOstate(slider, true);
  Watch(true);
}

void PanelRandomBonus::Watch(bool isOn) {
  for (DataRandomBonus* bonus : {randomBonus_.Get(), randomBonus1_.Get()}) {
    if (!bonus) continue;
    // Removing first keeps the handler single when Watch(true) is repeated. It also helps when
    // both links hold the same bonus: the second round takes off what the first added and adds it
    // once more.
    bonus->OnChangedItem.Remove(this, &PanelRandomBonus::HideHelicopter);
    if (isOn) bonus->OnChangedItem.Add(this, &PanelRandomBonus::HideHelicopter);
  }
}

Routine PanelRandomBonus::Update1S() {
  constexpr double rotorTime = 60;
  while (true) {
    co_await Seconds(1);
    // Time counts just for an expiring offer whose helicopter has been handed over; one still on
    // the board is left to its item.
    if (!randomBonuses_->IsActive() || !randomBonuses_->IsExpiring() || !helicopter_) continue;
    RequirementTimeResource* time = randomBonuses_->Reference()->timeBonus;
    const double left = time->Left();
    // At 60 seconds left the rotor is switched on, at 61 it is left as it is, and from 0 on
    // FlyAway takes over.
    if (left > 0 && left <= rotorTime) heli_->ActivateProp(true);
    if (left <= 0) FlyAway(false);
    // With 30 of 120 seconds left the slider stands at 0.25.
    ExtensionMethods::SafeSetValue(slider, static_cast<float>(left / static_cast<double>(time->Seconds())));
  }
}

void PanelRandomBonus::OnHeliClick() {
  DebugTools::Log(this, DebugSubject::PROG, "CLICK");
  UIBase::PlaySound(soundButtonClick);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::RandomBonus, randomBonus_.Get()});
}

void PanelRandomBonus::FlyAway(bool direct) {
  // The end of the time and a change of the bonus can both call this, and the first one wins until
  // the next Spawn. The null checks stand before the exchange so that a call without a helicopter
  // does not use up the flag.
  if (!helicopter_ || !heli_ || std::exchange(hideIsDone_, true)) return;
  heli_->SetState(HeliState::NoMove);
  UIBase::PlaySound(soundFlyAway);
  ExtensionMethods::SafeSetGOstate(root, true);
  // A bought helicopter comes straight from the board, so it needs this parent here; one that
  // hovered has it already.
  helicopter_->SetParent(root);
  DebugTools::Log(this, DebugSubject::PROG, "HideHeli");
  randomBonuses_->SetActive(false);
  if (heliButton) heliButton->interactable = false;
  ExtensionMethods::SafeSetGOstate(slider, false);
  // Read after the change of parent, since it is relative to it: (100, -200, 0) leads to (100,
  // 2200, 0).
  const engine::Vector3 up = helicopter_->LocalPosition() + engine::Vector3{0, 2400, 0};
  const engine::Vector3 anywhere = {static_cast<float>(ExtensionMethods::GetRandom(1000, true)),
                                    static_cast<float>(500 + ExtensionMethods::GetRandom(300)), 0};
  Watch(false);
  // By then the next one may be on its way.
  FlyTo(direct ? up : anywhere,
        {this, [this, leaving = Ref<engine::Transform>(helicopter_)] { KillHelicopter(leaving); }});
}

// Works on the helicopter it is given, not on helicopter_, which Reaction may have replaced during
// the flight.
void PanelRandomBonus::KillHelicopter(engine::Transform* helicopter) {
  UIBase::PlaySound(soundFlyAway);
  DebugTools::Log(this, DebugSubject::PROG, "KillHeli");
  ExtensionMethods::SafeSetGOstate(root, false);
  ExtensionMethods::SafeSetValue(slider, 0);
  if (helicopter) engine::Scenes::Destroy(helicopter->object);
}

void PanelRandomBonus::Describe(engine::Type& type) {
  type.Field("root", &PanelRandomBonus::root);
  type.Field("slider", &PanelRandomBonus::slider);
  type.Field("heliButton", &PanelRandomBonus::heliButton);
  type.Field("soundButtonClick", &PanelRandomBonus::soundButtonClick);
  type.Field("soundFlyAway", &PanelRandomBonus::soundFlyAway);
  type.Method("OnHeliClick", &PanelRandomBonus::OnHeliClick);
}
ENGINE_TYPE(PanelRandomBonus)

}  // namespace Morvik
