#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Color.h"
#include "online/leaderboards/DataMember.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class Rectangle;
class SceneObject;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class ReferenceRewardsPlace;

// A row of a leaderboard. It takes the member and the table of rewards, and may take the places that the
// player has gained (int64_t) and whether to hide the reward.
class ItemTop : public ListItem {
 public:
  Ref<engine::SceneObject> deltaGO;
  Ref<engine::TextGraphic> deltaText, place, level, nick, score, reward;
  Ref<engine::Rectangle> rewardPlacer;
  Link<ReferenceRewardsPlace> rewards;
  // How the player's own row differs. The ids are paths of sprites.
  engine::Color playerTextColor = engine::Color::White();
  Ref<engine::Image> back_1, back_2, back_3;
  std::string playerBackId_1, playerBackId_2, playerBackId_3;
  engine::Color playerColor1 = engine::Color::White();
  engine::Color playerColor2 = engine::Color::White();
  engine::Color playerColor3 = engine::Color::White();

  Ref<Morvik::DataMember> DataMember;
  int32_t ID = 0;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTop; }
  void UpdateInfo();
  void SetPosition(int64_t position);

  static void Describe(engine::Type& type);

 private:
  void MarkAsOwn(int64_t delta);
};

}  // namespace Morvik
