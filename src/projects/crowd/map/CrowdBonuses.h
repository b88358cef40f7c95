#pragma once

#include "projects/crowd/map/BonusCrowd.h"

namespace Morvik {

class ReferenceRewardUniversal;

// What the bonuses on the map do for the crowd that takes them.

// Another medal for everybody, until the match ends.
class BonusLevelUp : public BonusCrowd {
 public:
  void Get(ColliderInfo* leader) override;
};

// The two recruit from farther away for a while.
class BonusRadius : public BonusCrowd {
 public:
  float radius = 16;
  float defaultRadius = 8;

  void Get(ColliderInfo* leader) override;
  static void Describe(engine::Type& type);
};

class BonusMagnet : public BonusRadius {
 public:
  BonusMagnet() { radius = 24; }
};

class BonusSpeed : public BonusCrowd {
 public:
  float speed = 20;
  float defaultSpeed = 10;

  void Get(ColliderInfo* leader) override;
  static void Describe(engine::Type& type);
};

// Starts a bonus that needs no numbers: "x2" or "shield".
class BonusUniversal : public BonusCrowd {
 public:
  void Get(ColliderInfo* leader) override;
};

// Neutral people, who are soon recruited.
class BonusPlus10 : public BonusCrowd {
 public:
  int32_t count = 10;

  void Get(ColliderInfo* leader) override;
  static void Describe(engine::Type& type);
};

// Pays the player. The crowds of bots get nothing.
class BonusReward : public BonusCrowd {
 public:
  Ref<ReferenceRewardUniversal> reward;

  void Get(ColliderInfo* leader) override;
  static void Describe(engine::Type& type);
};

}  // namespace Morvik
