/*
 * Tests what depends on the calendar and the clock: the daily present, cooldowns, seasons and,
 * next to them, stored achievement progress. The daily tests share a fixture that moves the clock,
 * lets the player come to the hub and looks at the page shown last. Other tests set the clock to a
 * chosen date or start a second client on the same folder to see what was kept. Time zones are set
 * explicitly, because the results depend on the local date.
 */
#include "data/features/DataFeature.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/values/DataLong.h"
#include "economy/calendar/AchievementsSystem.h"
#include "economy/calendar/DailyBonusController.h"
#include "economy/calendar/EventsDispatcher.h"
#include "engine/outside/achievements/Achievements.h"
#include "screens/hub/WindowsDailyBonus.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

constexpr double day = 86400;

class DailyBonus : public testing::Test {
 protected:
  DailyBonus() {
    // Ties the controller to the first reward counter of the profile. The zone of 0 makes the
    // player's date equal to the date in UTC.
    service->dataCounterId = daily->ReferenceId();
    client.clock.SetTimeZone(0);
  }

  // Whether the page of the present opens when the player comes to the hub so much later.
  bool ComeBack(double seconds) {
    client.Wait(seconds);
    // Drops the messages of earlier visits, so that only a page opened by this one counts. The
    // four frames that follow give the controller time to react without moving the clock.
    messages.Clear();
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    for (int32_t frame = 0; frame < 4; frame++) client.Wait(0);
    return messages.Last(Message::SetPage).Get<Page>() == Page::DailyBonus;
  }

  EconomyClient client;
  DailyBonusController* service = ServiceRecorder::Add<DailyBonusController>();
  DataRewardCounter* daily = As<DataRewardCounter>(client.profile->rewardsCounter->Items()[0].Get());
  MessageRecorder messages{StaticType::UI};
};

TEST_F(DailyBonus, ComesOnceADayUntilADayIsMissed) {
  EXPECT_TRUE(ComeBack(0));
  // Takes the present, which starts the count of days. Exactly one day later is too early, a
  // second short of two days is in time, and one second after that visit the page does not open
  // again.
  daily->Get();
  EXPECT_FALSE(ComeBack(day));
  EXPECT_TRUE(ComeBack(day - 1));
  EXPECT_EQ(daily->Counter(), 1);
  EXPECT_FALSE(ComeBack(1));

  // After a missed day the present is due in both cases. The setting decides whether the counter
  // keeps its 1 or falls to 0.
  service->resetOnMiss = false;
  EXPECT_TRUE(ComeBack(5 * day));
  EXPECT_EQ(daily->Counter(), 1);
  service->resetOnMiss = true;
  EXPECT_TRUE(ComeBack(2 * day));
  EXPECT_EQ(daily->Counter(), 0);

  // The wait of 1.5 days lies between too early and missed, so it is the counter of 7 that keeps
  // the page closed.
  daily->SetCounter(7);
  EXPECT_FALSE(ComeBack(1.5 * day));
}

TEST_F(DailyBonus, MayOnlyNotifyAndThenStaysDue) {
  ComeBack(0);
  service->autoClaim = false;
  service->notification = true;
  // The second visit comes one second after the first and is notified again, since a notice alone
  // does not use up the present. The count is 1 both times because ComeBack clears the messages.
  for (double later : {day + 1, 1.0}) {
    EXPECT_FALSE(ComeBack(later));
    EXPECT_EQ(messages.Count(Message::DailyNotification), 1);
  }
}

TEST_F(DailyBonus, MayBeginAnewEachMonth) {
  service->byMonth = true;
  service->resetOnMiss = false;
  MessageRecorder own(service);
  // From the 14th of November.
  for (auto [days, counter, months] : {std::tuple{0, 0, 1}, {16, 3, 1}, {1, 0, 2}, {31, 0, 3}, {370, 0, 4}}) {
    daily->SetCounter(3);
    ComeBack(days * day);
    EXPECT_EQ(daily->Counter(), counter) << days;
    EXPECT_EQ(own.Count(Message::DailyNewMonth), months) << days;
  }
}

TEST_F(DailyBonus, KeepsTheMonthOfAnOlderSave) {
  service->byMonth = true;
  service->resetOnMiss = false;
  auto* month = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, service->dataMonths);
  // A bare month number, without a year. It is accepted as the current November, so the counter
  // stays at 3; 365 days later it is November again and the counter must still be reset.
  month->Set(11);
  for (auto [days, counter] : {std::pair{0, 3}, {365, 0}}) {
    daily->SetCounter(3);
    ComeBack(days * day);
    EXPECT_EQ(daily->Counter(), counter) << days;
  }
}

TEST_F(DailyBonus, IsSilentWithoutItsRecordOrItsFeature) {
  service->dataCounterId = "nothing";
  EXPECT_FALSE(ComeBack(0));
  service->dataCounterId = daily->ReferenceId();
  service->dataFeature = {ReferenceType::Features, "features.daily"};
  EXPECT_FALSE(ComeBack(0));
  // The silent visits before must not use up the present: as soon as the feature is available it
  // is due, with no time passed.
  service->dataFeature.GetData<DataFeature>()->SetAvailable(true);
  EXPECT_TRUE(ComeBack(0));
}

TEST(Presents, AreDueAfterHalfAYearButNotAfterAClockWasSetBack) {
  TestClient client;
  client.clock.SetTimeZone(0);
  // On the 10th of April, the 100th day of a year after one of 365 days.
  client.clock.SetUtc(ExtensionsBase::GetTimestamp({2031, 4, 10, 12, 0, 0, 0, 0}));
  // A last day slightly ahead of today, such as 102 on day 100, gives -2 and means that the clock
  // went back. One far ahead belongs to the year before: 100 - 274 + 365 = 191.
  for (auto [last, days] : {std::pair{99, 1}, {100, 0}, {102, -2}, {110, 355}, {274, 191}, {365, 100}})
    EXPECT_EQ(WindowsDailyBonus::DaysSince(last), days) << last;
}

TEST(Cooldowns, AreNotProlongedByAClockThatIsSetBack) {
  engine::TemporaryFolder saved;
  const auto makeCooldown = [] {
    Ref<RequirementTimeResource> cooldown = New<RequirementTimeResource>(60);
    cooldown->SetTimeResource("resources.time.action");
    return cooldown;
  };
  {
    // The first client lives a day later than the second, so the saved start of the cooldown lies
    // in the future for the second one.
    EconomyClient client({.dataFolder = saved.Path()}, EconomyClient::firstStart + day);
    makeCooldown()->Update(client.profile);
    client.profile->SaveImmediate();
  }
  EconomyClient client({.dataFolder = saved.Path()});
  const Ref<RequirementTimeResource> cooldown = makeCooldown();
  // Without a limit about 86460 seconds would be left. The limit must not cut a deliberate
  // extension, though: 100 more seconds may lead beyond the length of 60.
  EXPECT_LE(cooldown->Left(), 60);
  cooldown->Increment(client.profile, 100);
  EXPECT_GT(cooldown->Left(), 150);
}

TEST(Seasons, FollowTheLocalDate) {
  using enum DateEvents;
  TestClient client;
  auto* seasons = ServiceRecorder::Add<EventsDispatcher>();
  client.clock.SetTimeZone(3600);
  struct Case {
    int32_t month, day;
    std::vector<DateEvents> active;
  };
  // The dates stand at both edges of the seasons, on the last day outside and the first inside or
  // the reverse. Two seasons may overlap, as in February.
  const Case cases[] = {{2, 22, {NewYear}},
                        {2, 23, {NewYear, Feb23}},
                        {2, 25, {NewYear, Feb23}},
                        {2, 28, {NewYear}},
                        {3, 1, {}},
                        {3, 8, {March8}},
                        {3, 11, {}},
                        {4, 1, {April1}},
                        {4, 4, {}},
                        {10, 28, {}},
                        {10, 29, {Halloween}},
                        {11, 4, {Halloween}},
                        {11, 5, {}},
                        {11, 30, {}},
                        {12, 1, {NewYear}}};
  for (const Case& c : cases) {
    // In Greenwich it is still the day before.
    client.clock.SetUtc(ExtensionsBase::GetTimestamp({2031, c.month, c.day, 0, 0, 0, 0, 0}) - 1800);
    std::vector<DateEvents> active;
    for (DateEvents event : {None, NewYear, Feb23, March8, April1, Halloween}) {
      if (seasons->EventIsActive(event)) active.push_back(event);
    }
    EXPECT_EQ(active, c.active) << c.month << "/" << c.day;
  }
}

TEST(Achievements, TheBestReportOutlivesTheClient) {
  engine::TemporaryFolder folder;
  {
    TestClient client({.dataFolder = folder.Path()});
    auto* service = ServiceRecorder::Add<AchievementsSystem>();
    service->SendProgress("miner", 40);
    service->SendProgress("miner", 10);
    service->SendProgress("hero", 250);

    std::vector<bool> results;
    const engine::Event<bool> done(service, [&](bool result) { results.push_back(result); });
    // A value that is not a number is refused, while one below the best succeeds without lowering
    // it. Both answers arrive with the next frame and not during the call.
    client.Of<engine::Achievements>().Report("miner", NAN, done);
    client.Of<engine::Achievements>().Report("miner", 5, done);
    EXPECT_THAT(results, IsEmpty());
    client.Frame(0.02);
    EXPECT_THAT(results, ElementsAre(false, true));
  }
  TestClient client({.dataFolder = folder.Path()});
  // Of 40, 10 and 5 the highest is kept, and 250 was limited to 100.
  EXPECT_EQ(client.Of<engine::Achievements>().Progress("miner"), 40);
  EXPECT_EQ(client.Of<engine::Achievements>().Progress("hero"), 100);
}

}  // namespace
}  // namespace Morvik
