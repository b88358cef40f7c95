#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

class DataLong;
class DataRewardCounter;
class ItemDailyBonus;

// A week of presents, one for each day of the calendar; a day that is missed begins the week anew. The
// present is paid to the profile. CheckAddMoney and one AddMoney for each unit announce it to displays, which
// must not credit it again.
class WindowsDailyBonus : public Window {
 public:
  // V is for a screen that stands upright, H for one that lies.
  Ref<engine::Button> collectButtonV;
  Ref<engine::Button> collectButtonH;
  std::vector<Ref<engine::Transform>> verticalItemsPlacer;  // a slot for each day
  std::vector<Ref<engine::Transform>> horizontalItemPlacer;
  Ref<engine::Transform> portraitViewPort;
  Ref<engine::Transform> landscapeViewPort;
  int32_t dailyCount = 7;
  std::string dailyLongsId = "longs.daily";  // the next day to collect; it must be the counter of the chain
  std::string dailyDatesBeforeId = "longs.daily.days";  // the day of the year of the last present
  std::string dailyDataId = "rewards.daily";            // the chain

  void Reaction(Message message, const Params& parameters) override;
  // Days of the calendar since a stored day of the year, across New Year too. The day 0 is long ago.
  static int64_t DaysSince(int64_t dayOfYear);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  using Cells = std::vector<Ref<ItemDailyBonus>>;

  void UpdateData();
  void MakeCells(Cells& cells, const std::vector<Ref<engine::Transform>>& slots);
  void FitScreen();
  void SetOrientation(bool landscape);
  void AllowCollect(bool allow);
  void Collect();
  static Routine AnnounceMoney(double amount);

  Link<DataRewardCounter> dataDaily_;
  Link<DataLong> dailyCurrent_;
  Link<DataLong> dailyDaysBefore_;
  Cells itemsV_;
  Cells itemsH_;
};

}  // namespace Morvik
