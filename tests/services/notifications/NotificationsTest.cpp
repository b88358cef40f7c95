/*
 * Checks which reminders wait while their option, the profile and the client itself change. Each
 * test makes a NotificationSystem from the same JSON, which names the option and gives one text
 * two delays in hours. The waiting list is then read as minutes left.
 */
#include "engine/outside/notices/Notice.h"
#include "engine/outside/notices/Notifications.h"
#include "engine/ui/canvas/Label.h"
#include "services/notifications/NotificationSystem.h"
#include "tests/services/PhoneGame.h"

namespace Morvik {

namespace {

// Minutes until each one that waits.
std::vector<int64_t> MinutesLeft() {
  std::vector<int64_t> minutes;
  for (const auto& entry : engine::Notifications::Current().Waiting()) {
    minutes.push_back(std::llround((entry.due - engine::Client::Current().clock.Utc()) / 60));
  }
  return minutes;
}

// In a release build 1.5 hours are 90 minutes. The 0.01 would be 0.6 minutes and round to 1, but
// the 0 expected below shows that it is set without a delay.
constexpr const char* reminders = R"({"NotificationSystem": {"notifications": ["Bools", "bools.reminders"],
    "startNotifications": [["rate_title", "Come back", [["daily", 1.5], ["soon", 0.01]]]]}})";

using RemindersTest = PhoneGame;

TEST_F(RemindersTest, FollowTheOptionOnce) {
  client.Make(reminders);
  client.Run(1);
  EXPECT_THAT(events->names, testing::SizeIs(3)) << "two are set, and the one without a delay has arrived";
  EXPECT_EQ(events->last->Get<std::string>("status"), "receive");
  EXPECT_EQ(client.scenes.First<engine::Notice>()->title->Text(), "Rate the game");
  client.Picture("notification");

  Publish(Message::ProfileLoaded);
  Publish(Message::ProfileLoaded);
  // Neither the repeated load nor this Set may add a second copy of the reminder.
  Bool("bools.reminders")->Set(true);
  EXPECT_THAT(MinutesLeft(), testing::ElementsAre(90));
  Bool("bools.reminders")->Set(false);
  EXPECT_THAT(MinutesLeft(), testing::IsEmpty());
  Bool("bools.reminders")->Set(true);
  // No frame has run since the option came back, so the one without a delay still waits.
  EXPECT_THAT(MinutesLeft(), testing::ElementsAre(0, 90));
}

TEST(Reminders, OutlastARestartUntilTheServiceStarts) {
  engine::TemporaryFolder data;
  for (int start = 0; start < 2; start++) {
    TestClient client({.content = "services", .dataFolder = data.Path(), .phone = true});
    // The second client finds the reminder in the shared folder before it has a
    // NotificationSystem. Making one must not double it.
    EXPECT_EQ(MinutesLeft().size(), start);
    client.Make(reminders);
    client.Run(1);
    EXPECT_THAT(MinutesLeft(), testing::ElementsAre(1)) << "an hour is a minute in a development build";
  }
}

}  // namespace

}  // namespace Morvik
