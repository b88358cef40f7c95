#pragma once

#include "engine/Control.h"
#include "engine/Event.h"
#include "engine/Pointer.h"
#include "engine/Ref.h"

namespace engine {

class Graphic;
class ToggleGroup;

class Toggle : public Control, public HandlesClick {
 public:
  Ref<Graphic> mark;            // seen while it is on
  engine::Event<bool> changed;  // inside the write that changed it

  // Whether it is switched on.
  bool Value() const { return value_; }
  void SetValue(bool on);
  ToggleGroup* Group() const { return group_; }
  // Joining turns nothing on; one that is on turns the others off.
  void SetGroup(ToggleGroup* group);

  void OnClick(const Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  void ShowMark();

  bool value_ = false;
  Ref<ToggleGroup> group_;
};

}  // namespace engine
