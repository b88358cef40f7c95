#pragma once

#include "engine/objects/Enum.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataQuest;
class ReferenceQuestGrade;

// An award for a place in the leaderboard, in colour once it is reached.
class ItemAwardDunmarrows : public ListItem {
 public:
  ENGINE_MEMBER_ENUM(AwardType, int32_t, None = 0, Type1 = 1, Type2 = 2)

  Ref<engine::Image> icon;
  Ref<engine::Image> backImage;
  Ref<engine::TextGraphic> placeText;  // the place that it is for
  AwardType awardType = AwardType::None;

  ItemAwardDunmarrows() { SetID(-1); }

  // Takes the player's record of the quest, the grade and a number.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemAwardIcon; }

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  void UpdateItem();

  Ref<DataQuest> dataQuest_;
  Ref<ReferenceQuestGrade> refQuest_;
};

}  // namespace Morvik
