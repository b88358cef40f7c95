#pragma once

#include <vector>

#include "projects/farm/board/WindowFarm.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ItemQuest;

// The three quests, and the rainbow: each collected quest lights one of nine marks, and all together call it.
class WindowQuestsFarm : public WindowFarm {
 public:
  Ref<UTView> cat;
  Ref<UTView> dog;
  Ref<engine::Rectangle> itemsParent;
  Ref<engine::TextGraphic> rainbowText;
  Ref<engine::TextGraphic> rainbowTitle;
  std::vector<Ref<engine::Image>> checkers;  // each with its tick as first child
  Ref<engine::Image> rainbowBgr;
  ReferenceGetter longRainbow{ReferenceType::Longs, "longs.rainbow"};
  ReferenceGetter bonusRainbow{ReferenceType::TimeBonuses, "timeBonuses.rainbow"};
  Ref<engine::Button> rainbowButton;
  Ref<UTView> rainbowButtonView;

  void Update1s();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  int64_t Marks();
  void OnCollected();
  void StartRainbow();
  void DrawMarks();
  void DrawTexts();

  std::vector<Ref<ItemQuest>> items_;
};

}  // namespace Morvik
