/*
 * Looks up the game controller, the hero and the data of stages and units for the pages, and
 * builds small shared jobs on top of them. Nothing is kept between calls: each lookup is made
 * anew, so a page never holds on to a service of an earlier scene. The jobs check what they look
 * up before they use it.
 */
#include "projects/hero/screens/HeroScreens.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Screen.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Group.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/world/IGameController.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

IGameController* HeroScreens::GameController() {
  return OptionalServices::ByKey<IGameController>(StaticType::GameManager);
}

IPlayerHero* HeroScreens::Player() { return OptionalServices::ByKey<IPlayerHero>(StaticType::PlayerData); }

DataStagesHero* HeroScreens::Stages() {
  return ExtensionsBase::GetDatas<DataStagesHero>(ReferenceType::Stages);
}

DataUnitsHero* HeroScreens::Units() { return ExtensionsBase::GetDatas<DataUnitsHero>(ReferenceType::Units); }

bool HeroScreens::IsLandscape() {
  const engine::Vector2 screen = engine::Client::Current().Of<engine::Screen>().Size();
  return screen.x > screen.y;
}

void HeroScreens::Vibrate(int64_t milliseconds) {
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(milliseconds);
}

// Without a hero the parameters are empty, so a caller can pass them on either way.
Params HeroScreens::AtHero() {
  IPlayerHero* player = Player();
  return player ? Params{player->TransformPlayer()->Position()} : Params{};
}

// Goes by the time passed and not by frames: 0.2 seconds into a fade of 0.5 the share is 0.4,
// which gives an alpha of 0.4 when showing and 0.6 when vanishing.
Routine HeroScreens::Fade(Ref<engine::Group> group, bool show, float seconds) {
  const double start = engine::Client::Current().clock.NowExact();
  for (double share = 0; share < 1;) {
    const double passed = engine::Client::Current().clock.NowExact() - start;
    // The cap at 1 makes the last alpha exactly 1 or 0. With no duration the share is 1 at once,
    // which avoids a division by zero and ends the fade without waiting for a frame.
    share = seconds > 0 ? std::min(passed / seconds, 1.0) : 1;
    // Tested on each pass, because the group may have gone during the wait for the frame.
    if (!group) co_return;
    group->alpha = static_cast<float>(show ? share : 1 - share);
    if (share < 1) co_await NextFrame();
  }
}

// Sends nothing if analytics, the controller or the stages are missing, whereas a missing skin
// just leaves its name empty. A current stage of 0 is reported as level 1.
void HeroScreens::ReportFinish(const std::string& result, const Value& progress, bool x4) {
  auto* analytics = OptionalServices::Analytics();
  IGameController* game = GameController();
  DataStagesHero* stages = Stages();
  DataUnitHero* skin = Units() ? Units()->Current() : nullptr;
  if (!analytics || !game || !stages) return;
  analytics->SendEvent("level_finish", New<engine::Dictionary>(engine::Dictionary{
                                           {"level", stages->CurrentStage() + 1},
                                           {"result", result},
                                           {"time", game->BattleTime()},
                                           {"skin_name", skin ? skin->ReferenceId() : std::string()},
                                           {"progress", progress},
                                           {"x4", x4},
                                       }));
}

}  // namespace Morvik
