#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Graphic;
class ToggleGroup;

// A switch.
class Toggle : public Control, public HandlesClick {
 public:
  Ref<Graphic> mark;            // seen while it is on
  engine::Event<bool> changed;  // inside the write that changed the value

  // Whether it is on. In a group, turning one on turns the others off before `changed` is called, and the
  // last one may not let itself be turned off.
  bool Value() const { return value_; }
  void SetValue(bool on);
  ToggleGroup* Group() const { return group_; }
  // Joining turns nothing on. One that is on turns off the others.
  void SetGroup(ToggleGroup* group);

  void WhenClicked(const Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void Join();
  bool IsOnlyOne() const;  // that is on in its group
  void TurnOthersOff();

  bool value_ = false;
  Ref<ToggleGroup> group_;
};

}  // namespace engine
