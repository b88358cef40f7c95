#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class Button;
class Slider;
}  // namespace engine

namespace Morvik {

class DataRandomBonus;
class DataRandomBonuses;
class DataSlot;
class DataSlots;
class ItemUnitHelicopter;

// Sends a helicopter with an offer now and then, and has it in the air after it has left the board.
class PanelRandomBonus : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Transform> root;  // the air, seen while something flies there
  Ref<engine::Slider> slider;   // the time that the offer still stands
  Ref<engine::Button> heliButton;
  int32_t soundButtonClick = 12;
  int32_t soundFlyAway = 12;

  std::string Description() override { return "PanelRandomBonus"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;
  // For the button of the hovering helicopter.
  void OnHeliClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Routine Timer();
  Routine Update1S();
  bool IsOnBoard() const;
  void Spawn(DataSlot* slot);
  void TakeBonuses();
  void RelocateHelicopter();
  void OnRelocated();
  void HideHelicopter() { FlyAway(false); }
  // Straight up, or anywhere.
  void FlyAway(bool direct);
  void KillHelicopter(engine::Transform* helicopter);
  void FlyTo(const engine::Vector3& target, const engine::Event<>& arrived);
  void Watch(bool isOn);

  Link<DataRandomBonus> randomBonus_;
  Link<DataRandomBonus> randomBonus1_;
  Link<DataRandomBonuses> randomBonuses_;
  Link<DataSlots> dataSlots_;
  Ref<ItemUnitHelicopter> heli_;
  Ref<engine::Transform> helicopter_;
  bool hideIsDone_ = false;
  bool first_ = true;
};

}  // namespace Morvik
