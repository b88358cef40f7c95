/*
 * Holds the settings of one mini-game entry and answers the IManagedAction interface straight from
 * its fields.
 */
#pragma once

#include "combat/interaction/ActionType.h"
#include "projects/skelvane/map/processors/IManagedAction.h"
#include "ui/pages/Page.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// An entry of the registry of mini-games.
class ManagedAction : public engine::Object, public virtual IManagedAction {
 public:
  ActionType type = ActionType::None;
  // The type is written in full because the method Page hides its name inside the class.
  Morvik::Page page = Morvik::Page::None;
  float completionPercent = 1;
  std::string ability;
  std::vector<ActionType> affectsChance;

  ActionType Type() override { return type; }
  Morvik::Page Page() override { return page; }
  // Callers get the entry's own list, so whatever they change stays changed.
  std::vector<ActionType>& AffectsChance() override { return affectsChance; }
  float CompletionPercent() override { return completionPercent; }
  bool Triggered() override { return triggered_; }
  void SetTriggered(bool triggered) override { triggered_ = triggered; }
  std::string Ability() override { return ability; }

  static void Describe(engine::Type& type);

 private:
  // This is not among the described fields, and it starts as false.
  bool triggered_ = false;
};

}  // namespace Morvik
