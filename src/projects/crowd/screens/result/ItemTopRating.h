/*
 * Declares the list row that the result page creates for each player, passing the player and a
 * place counted from 1. The widgets are public references, the colours and flags carry defaults,
 * and the player sits in a private reference, where the two private methods, which take no
 * parameters, can reach it.
 */
#pragma once

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPlayerBase;

// A row of the result: a crowd, its place and what that earns. It gets the player.
class ItemTopRating : public ListItem {
 public:
  Ref<engine::Rectangle> rewardPlacer;
  Ref<engine::TextGraphic> rewardAmountText;
  Ref<engine::TextGraphic> moneyAmountText;
  Ref<engine::Image> skinsIcon;
  Ref<engine::Rectangle> skinsAmountPlace;
  Ref<engine::TextGraphic> skinsAmountText;
  Ref<engine::TextGraphic> nicknameText;
  Ref<engine::TextGraphic> positionTopText;
  Ref<engine::Rectangle> positionTopPlacer;
  Ref<engine::Rectangle> deathIconPlacer;
  Ref<engine::Rectangle> ownSelectionBG;
  Ref<engine::Image> teamColoredImage;
  Ref<engine::Rectangle> iconWinner;
  engine::Color firstPlaceColor = engine::Color::Yellow();
  engine::Color secondPlaceColor = engine::Color::Gray();
  engine::Color thirdPlaceColor = engine::Color::Red();
  bool skinsCountColorize = true;  // but for the local player's
  bool hidePositionOnDeath = true;
  bool hideSkinAmountOnDeath = false;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTopRating; }
  // The ID is that of the row object, not one taken from the player it shows.
  int32_t ID() override { return InstanceId(); }

  static void Describe(engine::Type& type);

 private:
  void ShowRewards();
  void ShowPlace();

  Ref<IPlayerBase> player_;
};

}  // namespace Morvik
