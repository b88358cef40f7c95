#pragma once

#include "projects/skelvane/hints/conditions/HintProperty.h"

namespace Morvik {

// For one team, while a flag of some component has a value.
class HintProvisoByTeam : public HintProperty {
 public:
  Ref<engine::Component> target;
  std::string targetValueName;
  bool targetMeaning = true;
  int32_t team = 0;  // below 0: both

  int32_t GetPriority() override { return 1; }
  bool Check(IActor* actor) override;
  bool IsLastOne() override { return true; }

  static void Describe(engine::Type& type);
};

// For a survivor, once an object has gone from the map.
class HintWithoutObject : public HintProperty {
 public:
  Ref<engine::SceneObject> target;

  int32_t GetPriority() override { return 1; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// Base of the conditions that combine such a flag with another test.
class HintProvisoProperty : public HintProperty {
 public:
  Ref<engine::Component> target;
  std::string targetValueName;
  bool targetMeaning = true;

  int32_t GetPriority() override { return 1; }
  // Whether the flag has its value. A missing one is logged.
  bool ProvisoCheck();

  static void Describe(engine::Type& type);
};

// With the flag, while the actor has an ability or item, or lacks it.
class HintProvisoAbility : public HintProvisoProperty {
 public:
  std::string abilityName;
  bool targetAbilityMeaning = true;
  int32_t team = -1;  // below 0: both

  int32_t GetPriority() override { return 6; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// With the flag, while an ally has an item that the actor lacks: he needn't fetch one himself.
class HintProvisoAllyItem : public HintProvisoProperty {
 public:
  std::string item;

  int32_t GetPriority() override { return 7; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// With the flag, once several objects are completed.
class HintProvisoCompleteInteractives : public HintProvisoProperty {
 public:
  Interactives Interactables;

  int32_t GetPriority() override { return 6; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
