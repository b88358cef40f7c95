#pragma once

#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "media/colors/ColorSet.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceRewardUniversal;

// What the rewards of the daily bonus and those of quests have in common: a number, the reward, which is a
// picture or a price view, and a mark for one that was taken.
class ItemRewardCrowd : public ListItem {
 public:
  Ref<engine::Image> image;
  Ref<engine::TextGraphic> day;
  Ref<engine::Rectangle> rewardPlace;
  // In the colours of the kind of the reward, else in the first ones.
  Ref<engine::Image> back;
  Ref<engine::Image> gradient;
  std::vector<Ref<ColorSet>> colors;
  Ref<engine::Image> imageApply;  // taken
  Ref<engine::Image> imageDark;   // not yet
  Ref<engine::SceneObject> effect;

  // Marks it as taken.
  void Get();

  static void Describe(engine::Type& type);

 protected:
  // `isPicture`: it has a kind and is shown whole, not as an amount.
  void ShowReward(ReferenceRewardUniversal* reward, bool isPicture, UIItemType priceView);
  void ShowNumber(int64_t number);

 private:
  void Colorize(const std::string& kind);

  Ref<IUIItem> priceItem_;
};

}  // namespace Morvik
