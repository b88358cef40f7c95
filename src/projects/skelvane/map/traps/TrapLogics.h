#pragma once

#include "projects/skelvane/map/traps/TrapLogicBase.h"

namespace Morvik {

// The logic of one type.
template <TrapLogicType kind>
class TrapLogicOf : public TrapLogicBase {
 public:
  TrapLogicType Type() final { return kind; }
};

// These only switch their effect.
class TrapDebuff : public TrapLogicOf<TrapLogicType::Debuff> {};
class TrapStagger : public TrapLogicOf<TrapLogicType::Stagger> {};
class TrapSlow : public TrapLogicOf<TrapLogicType::Slow> {};
class TrapSmell : public TrapLogicOf<TrapLogicType::Smell> {};
class TrapFullScreenEffect : public TrapLogicOf<TrapLogicType::FullScreenEffect> {};
class TrapCough : public TrapLogicOf<TrapLogicType::Cough> {};

// Makes the victim cry out, which betrays him.
class TrapForceAlert : public TrapLogicOf<TrapLogicType::ForceAlert> {
 public:
  void OnEnter(const TrapContact& contact) override;
};

// Deals the trap's Damage through armour, also to its owner. The victim's client decides.
class TrapDamage : public TrapLogicOf<TrapLogicType::Damage> {
 public:
  void OnEnter(const TrapContact& contact) override;
};

// Weakens the victim's abilities by the trap's Penalty, in percent, for the rest of the match.
class TrapCharactersPenalty : public TrapLogicOf<TrapLogicType::CharactersPenalty> {
 public:
  void OnEnter(const TrapContact& contact) override;
};

// Counts each living victim for the owner.
class TrapMGStack : public TrapLogicOf<TrapLogicType::MGStack> {
 public:
  void OnEnter(const TrapContact& contact) override;
  void OnExit(const TrapContact&) override {}
};

// Counts the daily task of putting out a fire.
class TrapQuest : public TrapLogicOf<TrapLogicType::Quest> {
 public:
  void OnEnter(const TrapContact& contact) override;
};

}  // namespace Morvik
