#pragma once

#include <string>

#include "engine/objects/Params.h"
#include "engine/scene/Routine.h"

namespace engine {
class Group;
}

namespace Morvik {

class DataStagesHero;
class DataUnitsHero;
class IGameController;
class IPlayerHero;

// What the screens of the jumping hero share.
class HeroScreens {
 public:
  // None in a scene without them.
  static IGameController* GameController();
  static IPlayerHero* Player();
  static DataStagesHero* Stages();
  static DataUnitsHero* Units();

  static bool IsLandscape();
  static void Vibrate(int64_t milliseconds);
  // The place of a sound that is heard at the hero.
  static Params AtHero();
  // Lets a part of the page appear or vanish.
  static Routine Fade(Ref<engine::Group> group, bool show, float seconds);
  // Tells analytics how the present stage has ended.
  static void ReportFinish(const std::string& result, const Value& progress, bool x4);
};

}  // namespace Morvik
