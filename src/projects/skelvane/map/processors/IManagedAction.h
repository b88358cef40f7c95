#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace Morvik {

enum class ActionType : int32_t;
enum class Page : int32_t;

// How one kind of mini-game is played, and what depends on it.
class IManagedAction : public virtual engine::Interface {
 public:
  virtual ActionType Type() = 0;
  // Of its window. With none there is no window, and bots don't play it.
  virtual Morvik::Page Page() = 0;
  // The actions whose chance of success follows its progress.
  virtual std::vector<ActionType>& AffectsChance() = 0;
  // The progress at which its quest objects complete, and whether that has happened in this match.
  virtual float CompletionPercent() = 0;
  virtual bool Triggered() = 0;
  virtual void SetTriggered(bool triggered) = 0;
  // The id of the ability that its player is expected to have; may be empty.
  virtual std::string Ability() = 0;
};

}  // namespace Morvik
