#pragma once

#include <string>
#include <vector>

#include "projects/farm/board/WindowFarm.h"
#include "ui/views/UTView.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataRewardCounter;
class ItemDaily;

// The calendar: a gift for each day of the month.
class WindowDaily : public WindowFarm {
 public:
  Ref<UTView> view;
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnClaim;
  Ref<engine::Rectangle> itemsParent;
  Ref<engine::TextGraphic> title2;  // the month
  Ref<engine::TextGraphic> textButton;
  std::string dataCounterId = "rewards.counter.daily";
  int32_t soundGet = -1;

  DataRewardCounter* CurrentDaily();
  // A gift of this month is left.
  bool NextDayExists();
  void UpdateUI();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  bool IsDue();
  void Claim();

  std::vector<Ref<ItemDaily>> items_;
  Link<DataRewardCounter> currentDaily_;
};

}  // namespace Morvik
