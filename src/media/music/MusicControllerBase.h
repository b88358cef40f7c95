#pragma once

#include <string>

#include "media/music/MusicController.h"

namespace Morvik {

class DataTimeBonus;

// Music from clips that is "fast" while a boost runs, and else "slow".
class MusicControllerBase : public MusicController {
 public:
  std::string bonusId = "timeBonuses.speedboost";

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  void Switch();
  void Fast();
  Routine SlowDown();
  float Left();

  Link<DataTimeBonus> bonus_;
};

}  // namespace Morvik
