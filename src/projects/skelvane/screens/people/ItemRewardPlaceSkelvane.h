#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceRewardPlace;

// A row of a leaderboard's rewards: a place or a range of places, and what it wins.
class ItemRewardPlaceSkelvane : public ListItem {
 public:
  Ref<engine::TextGraphic> place, reward;
  Ref<engine::Image> rewardIcon;
  Ref<UTView> view;
  std::string stringPlaceKey = "label_place";  // its text has the place as {0}
  engine::Color defaultColor = engine::Color::White();

  // Takes the ReferenceRewardPlace.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRewardPlace; }
  // Without a reward the row destroys itself.
  void UpdateData(ReferenceRewardPlace* prize);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
};

}  // namespace Morvik
