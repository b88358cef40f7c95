#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class BattleInfo;
class IWeaponBehaviour;
class StatisticItem;
class WindowCountDown;
class WindowResult;
enum class BattleResult : int32_t;
enum class GamePhase : int32_t;
enum class Page : int32_t;
enum class ResultContext : int32_t;
}  // namespace Morvik

namespace Morvik::Samples {

// What the common pieces of the HUD leave to a game: it starts the countdown, names the weapon that is drawn,
// and gives the result window its time, its headline, the player's statistics and a way out. While the menu
// is open, the match stands still.
class BattleHud : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> weaponName;
  Ref<engine::Image> weaponIcon;
  std::vector<Ref<engine::SceneObject>> rounds;  // not seen with a melee weapon
  Ref<BattleInfo> clock;
  Ref<WindowCountDown> countdown;
  Ref<WindowResult> result;
  Ref<engine::TextGraphic> headline;
  std::vector<Ref<engine::TextGraphic>> earnings;  // the credits for each row of the result's statistics
  Ref<engine::SceneObject> leaveButton;            // seen at the end of the match
  // With the seconds until they are pressed by themselves.
  Ref<engine::TextGraphic> leaveCaption, respawnCaption;
  Ref<engine::SceneObject> slots;  // seen with the scores; the result's buttons need their place

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void StandStill(Page page);
  bool ShowsButtons();
  void ShowWeapon(IWeaponBehaviour* weapon);
  void OnPhase(GamePhase phase, float seconds);
  void CountDown(float seconds);
  void ShowTimeToLeave(int32_t seconds);
  Routine CountDownToRespawn();
  void OnResult(ResultContext context);
  void ShowStatistics(BattleResult outcome, const std::vector<Ref<StatisticItem>>& rows);

  Routine respawn_;
  int32_t level_ = 1;  // the player's, when the match began
  std::string weaponKey_;
};

}  // namespace Morvik::Samples
