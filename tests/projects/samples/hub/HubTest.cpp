/*
 * Drives one hub client at a time through its pages and checks pages, money, sound, layout and
 * saved files. The fixture keeps one temporary folder for the whole test, so a second Launch or
 * Enter is a restart on the same saves, at a clock given in days. Launch stops while the program
 * is still loading; Enter goes on to the main page, where the taps of the tests begin. Taps and
 * Escape run some frames afterwards, while a bare driver click doesn't, and some tests rely on
 * that difference. The last test forks a player and kills him in the middle of his trades.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <csignal>
#include <filesystem>
#include <random>
#include <thread>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/Window.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

constexpr double secondsOfADay = 86400;
constexpr double lastDayOf2028 = 1861876800;  // at noon; a leap year

class Hub : public testing::Test {
 protected:
  // Starts the program, again with the same files, so many days after the first time.
  void Launch(double days = 0) {
    // The old client has to be gone before a new one opens the same folder.
    client.reset();
    client.emplace(
        TestSetup{.project = "hub", .dataFolder = folder.Path(), .prepare = [&](engine::Client& fresh) {
                    // A fixed zone keeps the change of day, on which the presents depend, the same
                    // on any machine.
                    fresh.clock.SetTimeZone(0);
                    // Day 0 is noon on 30 December 2028 and day 1 noon on the 31st, so
                    // Launch(2.02) starts about half an hour past noon on New Year's Day.
                    fresh.clock.SetUtc(lastDayOf2028 + (days - 1) * secondsOfADay);
                    fresh.Of<engine::Screen>().width = 405;
                    fresh.Of<engine::Screen>().height = 720;
                  }});
  }
  void LoadTo(Page page) {
    RunUntil(*client, "the loading is over", [&] { return CurrentPage() == page; });
  }
  // Up to the main page, past the question for consent and the present.
  void Enter(double days = 0) {
    Launch(days);
    RunUntil(*client, "the loading is over", [] {
      // The count is 1 on one of these pages and 0 while loading, which serves as the condition.
      return std::ranges::count(std::array{Page::PrivacyPolicy, Page::DailyBonus, Page::Base}, CurrentPage());
    });
    client->Run(0.3);
    if (CurrentPage() == Page::PrivacyPolicy) Tap("Agree");
    client->Run(0.3);
    // Escape closes the page without collecting, so the present is still there for the test.
    if (CurrentPage() == Page::DailyBonus) Escape();
    // A failure here returns from Enter alone; the calling test goes on.
    ASSERT_EQ(CurrentPage(), Page::Base);
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->Run(0.45);
  }
  void Escape() {
    client->driver.Press(engine::Key::Escape);
    client->Run(0.3);
  }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static DataResource* Money(const std::string& name) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources." + name);
  }
  std::string Text(std::string_view path) { return client->driver.Text(path); }
  bool IsOn(std::string_view button) { return client->driver.Get<engine::Button>(button)->interactable; }
  // Looked up afresh at each call, since a pointer into an earlier client dies with the next
  // Launch.
  engine::TextInput* Units() { return client->driver.Get<engine::TextInput>("Get/Units"); }

  // The messages of the way in, as they come during the action.
  std::vector<std::string> WayDuring(const std::function<void()>& action) {
    // Listens from before the action on, so that its first message is in the list too.
    MessageRecorder messages(StaticType::UI);
    action();
    std::vector<std::string> way = messages.Texts();
    // Keeps texts with one of the three beginnings, unless they end in DailyBonus: "RequestPage
    // Base" stays, "RequestPage DailyBonus" goes, as the present isn't part of the way under test.
    std::erase_if(way, [](const std::string& text) {
      return !(text.starts_with("RequestPage") || text.starts_with("LoadingScreen") ||
               text.starts_with("Private")) ||
             text.ends_with("DailyBonus");
    });
    return way;
  }

  // Declared before the client, so it is destroyed after it and the client's last writes still
  // find their folder.
  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
};

TEST_F(Hub, AsksForConsentOnce) {
  Launch();
  EXPECT_THAT(WayDuring([&] { LoadTo(Page::PrivacyPolicy); }),
              ElementsAre("RequestPage LoadingScreen", "LoadingScreenFinalized PrivacyPolicy",
                          "RequestPage PrivacyPolicy"));
  // The question can't be dodged: Escape leaves its page open.
  Escape();
  EXPECT_EQ(CurrentPage(), Page::PrivacyPolicy);
  // The loading page hears of the agreement before the recorder does, and answers at once.
  EXPECT_THAT(WayDuring([&] { Tap("Agree"); }),
              ElementsAre("RequestPage Base", "LoadingScreenFinalized Base, True", "PrivatePolicyAgreed"));
  Launch();
  EXPECT_THAT(
      WayDuring([&] { LoadTo(Page::Base); }),
      ElementsAre("RequestPage LoadingScreen", "RequestPage Base", "LoadingScreenFinalized Base, False"));
}

TEST_F(Hub, ExchangesGoldForPremium) {
  Enter();
  Tap("ToShop");
  Tap("Rate/Max");
  // With 250 gold at 100 for a unit, 2 is the most he can buy in whole units, so Plus must not go
  // beyond it.
  Tap("Choice/Plus");
  EXPECT_EQ(Units()->Text(), "2");
  EXPECT_EQ(Text("Give"), "200");
  Tap("Window/Exchange");
  client->Run(0.3);
  EXPECT_EQ(Text("Gold/Amount"), "50");
  EXPECT_EQ(Text("Premium/Amount"), "2");
  EXPECT_EQ(Units()->Text(), "1");
  // The 50 gold left don't pay for the one unit that the field has gone back to.
  EXPECT_FALSE(IsOn("Window/Exchange"));

  Money("gold")->Set(700);
  // Half of 700 gold is 350, which buys 3.5 units; with the 2 from before that makes 5.5.
  client->driver.Get<engine::Slider>("Share")->SetValue(0.5f);
  EXPECT_EQ(Text("Give"), "350");
  Tap("Window/Exchange");
  EXPECT_EQ(Money("gold")->Value(), 350);
  EXPECT_EQ(Money("premium")->Value(), 5.5);
}

TEST_F(Hub, GrantsWhatWasPaidWhateverIsTyped) {
  Enter();
  Tap("ToShop");
  const std::pair<std::string, double> cases[] = {{"0.5", 50}, {"0.004", 0}, {"0.016", 2}, {"0", 100},
                                                  {"-3", 100}, {"two", 100}, {"3", 0},     {"1e308", 0}};
  // He has 250 gold, and the price is rounded to whole gold: 0.016 units cost 1.6, so he pays 2
  // and gets 0.02. The 0.4 for 0.004 units round to nothing. Zero, negative numbers and words
  // count as one unit, and what he can't afford changes nothing.
  for (const auto& [typed, paid] : cases) {
    Money("gold")->Set(250);
    Money("premium")->Set(0);
    Tap("Rate/Min");
    Units()->SetText(typed);
    Tap("Window/Exchange");
    EXPECT_EQ(Money("gold")->Value(), 250 - paid) << typed;
    EXPECT_DOUBLE_EQ(Money("premium")->Value(), paid / 100) << typed;
  }
}

TEST_F(Hub, GivesOnePresentADayAcrossNewYear) {
  // The third visit is on the last day of the year; then the clock is set back, and a day is missed.
  const std::pair<double, double> visits[] = {{0, 10},    {0.2, 0}, {1.01, 20}, {2.02, 30},
                                              {3.03, 40}, {2, 0},   {5, 10}};
  // Consecutive days raise the present by 10. The same day again and a clock set back to day 2
  // give nothing, and day 5 starts over at 10 because day 4 was missed.
  for (const auto& [day, present] : visits) {
    Enter(day);
    const double before = Money("gold")->Value();
    EXPECT_EQ(client->driver.IsActive("ToPresent/Badge"), present > 0) << day;
    Tap("ToPresent");
    MessageRecorder messages(StaticType::UI);
    // The second click follows with no frame run by the test between them, and must not pay again.
    client->driver.Click("Portrait/Collect");
    Tap("Portrait/Collect");
    EXPECT_EQ(Money("gold")->Value(), before + present) << day;
    client->Run(2);
    // The money arrives as one message for each piece of gold, so a present of 20 gives 20
    // messages; the two seconds before leave time for them.
    EXPECT_EQ(messages.Count(Message::AddMoney), present) << day;
    // Collecting leads back to the main page. With nothing to collect, the click leaves the page
    // as it is.
    EXPECT_EQ(CurrentPage(), present > 0 ? Page::Base : Page::DailyBonus) << day;
  }
}

TEST_F(Hub, APresentThatIsCollectedLateDoesNotDelayTheNextOne) {
  Enter();
  // The first present is collected 0.4 days late, at 21:36. The next start, at 14:24 on the
  // following day, comes less than 24 hours later and must offer a present all the same.
  Enter(0.4);
  Tap("ToPresent");
  Tap("Portrait/Collect");
  // Launch instead of Enter, since Enter would close the very page that is expected.
  Launch(1.1);
  client->Run(1.5);
  EXPECT_EQ(CurrentPage(), Page::DailyBonus);
}

TEST_F(Hub, KeepsSettingsAndLanguage) {
  Enter();
  Tap("Gear");
  Tap("Window/Music");
  Tap("ToLanguage");
  Tap("Choice(Clone)");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  EXPECT_EQ(Text("ToShop"), "Магазин");
  // A restart on the same folder, so the language and the switch can come from nowhere but the
  // files.
  Enter();
  EXPECT_EQ(Text("ToShop"), "Магазин");
  EXPECT_FALSE(ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.music")->Value());
}

TEST_F(Hub, ItsSwitchesAreHeard) {
  const auto isHeard = [&](const std::string& clip) {
    // Playing isn't enough: the source is also measured at its own position, so one that runs on
    // silently counts as not heard.
    return std::ranges::any_of(client->scenes.All<engine::SoundSource>(), [&](engine::SoundSource* source) {
      return source->IsPlaying() && source->Clip()->name.ends_with(clip) &&
             source->HeardFrom(source->transform).left > 0.001f;
    });
  };
  Enter();
  EXPECT_TRUE(isHeard("Menu"));
  // The first round starts with sound and music on and switches both off at its end; the second
  // goes the same way and must be silent.
  for (bool isOn : {true, false}) {
    Tap("ToShop");
    EXPECT_EQ(isHeard("Slow"), isOn);
    Tap("Window/Exchange");
    EXPECT_EQ(isHeard("Purchase"), isOn);
    Tap("Gear");
    Tap("Window/Sound");
    Tap("Window/Music");
    Escape();
  }
}

TEST_F(Hub, EveryPageIsLeftByItsButtonAndByEscapeAndLeavesNothingBehind) {
  const std::pair<std::string, std::string> pages[] = {{"ToShop", "Shop(Clone)/Window/Close"},
                                                       {"ToSettings", "Settings(Clone)/Window/Close"},
                                                       {"ToLanguages", "Language(Clone)/Window/Close"},
                                                       {"ToPresent", "Portrait/Close"}};
  Enter();
  std::vector<size_t> objects;
  // One round closes the pages by their buttons and one by Escape, so both ways start from the
  // same main page.
  for (bool byKey : {false, true}) {
    for (const auto& [way, close] : pages) {
      Tap(way);
      ASSERT_NE(CurrentPage(), Page::Base) << way;
      byKey ? Escape() : Tap(close);
      if (!byKey && way == "ToLanguages") Escape();  // its button leads to the settings
      ASSERT_EQ(CurrentPage(), Page::Base) << way;
    }
    client->Run(3);  // sounds end
    // Two places under which leftovers would pile up. The number itself doesn't matter, but the
    // second round must not raise it.
    objects.push_back(client->driver.Find("Portrait/Day7")->transform->Children().size() +
                      client->driver.Find("Give")->transform->Children().size());
  }
  EXPECT_EQ(objects[0], objects[1]);
}

TEST_F(Hub, RestsWhileNobodyTouchesIt) {
  Enter();
  // Whatever the start still has to lay out or save is done before the measuring begins.
  client->Run(3);
  const auto files = [&] {
    std::map<std::string, int64_t> written;
    // Paths and write times together also give away files that were added or removed.
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder.Path()))
      written[file.path()] = file.last_write_time().time_since_epoch().count();
    return written;
  };
  const auto before = files();
  const int64_t work = client->Of<engine::Layout>().Work();
  client->driver.frameTime = 0.1;
  client->driver.Wait(60);
  EXPECT_EQ(client->Of<engine::Layout>().Work(), work);
  EXPECT_EQ(files(), before);
}

// To be looked at: build/pictures/hub-*.png.
TEST_F(Hub, PicturesOfItsPages) {
  Launch();
  // Short enough to catch the loading screen, which Enter would run past.
  client->Run(0.14);
  client->Picture("hub-loading");
  client->Run(0.7);
  client->Picture("hub-consent");
  // Presents are taken on two days in a row. The picture after the loop shows the second one 0.45
  // seconds after the click, while it is being collected.
  for (int32_t day : {0, 1}) {
    Enter(day);
    Tap("ToPresent");
    client->driver.Click("Portrait/Collect");
    client->Run(0.45);
  }
  client->Picture("hub-collecting");
  Enter(2.1);
  for (std::string shape : {"portrait", "landscape"}) {
    client->Picture("hub-main-" + shape);
    for (std::string way : {"ToPresent", "ToShop", "ToSettings", "ToLanguages"}) {
      Tap(way);
      ASSERT_NE(CurrentPage(), Page::Base) << way;
      if (way == "ToShop") Tap("Rate/Max");
      client->Picture("hub-" + way + "-" + shape);
      // Choosing a language leads to the settings, from where one Escape reaches the main page as
      // on the other ways. It also means that the landscape pictures are in the chosen language.
      if (way == "ToLanguages") Tap("Choice(Clone)");
      Escape();
    }
    std::swap(client->Of<engine::Screen>().width, client->Of<engine::Screen>().height);
    client->Run(0.1);
  }
}

TEST_F(Hub, ItsPagesFitEveryShapeOfScreen) {
  Enter();
  auto& screen = client->Of<engine::Screen>();
  // All pictures below an object, but the one that darkens the whole screen.
  const auto expectInView = [&](const std::string& path) {
    for (engine::Image* image : client->driver.Find(path)->GetAllBelow<engine::Image>()) {
      if (image->object->name == "Dim" || !image->object->IsActive()) continue;
      // Corners may stick out by less than one pixel, which leaves room for rounding.
      for (const engine::Vector3& corner : image->rectangle->WorldCorners()) {
        ASSERT_TRUE(corner.x > -1 && corner.y > -1 && corner.x < screen.Size().x + 1 &&
                    corner.y < screen.Size().y + 1)
            << path << ": " << image->object->name;
      }
    }
  };
  for (auto [width, height] : {std::pair{324, 720}, {720, 405}, {900, 405}}) {
    const std::string shape = std::to_string(width) + "x" + std::to_string(height);
    SCOPED_TRACE(shape);
    screen.width = width, screen.height = height;
    client->Run(0.1);
    expectInView("Tiles");
    expectInView("Counters");
    for (Page page : {Page::Shop, Page::Settings, Page::Language, Page::DailyBonus, Page::RateUs,
                      Page::Tournament, Page::EditUserName}) {
      // Asked for by message, so no path of buttons is needed to reach a page.
      BehaviourBase::UI()->Reaction(Message::RequestPage, {page});
      client->Run(0.4);
      if (page == Page::Shop) client->Picture("hub-shop-" + shape);
      for (Window* window : BehaviourBase::UI()->Root()->object->GetAllBelow<Window>()) {
        // A window that serves several pages is checked with the first of them.
        if (window->OnScreen() && window->pages.front() == page) expectInView(window->object->name);
      }
    }
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
    client->Run(0.3);
  }

  Tap("ToPresent");
  // The loop ends at 900x405, so this turns the screen to 405x900.
  std::swap(screen.width, screen.height);  // turned while it is open
  client->Run(0.1);
  expectInView("DailyBonus");
}

TEST_F(Hub, AKillWhileTradingLosesNoMoney) {
  Enter();
  Money("gold")->Set(100'000);
  std::mt19937 random(1);
  double traded = 0;
  for (int32_t round = 0; round < engine::RunLength(2, 100); round++) {
    // Closed before the fork, so parent and child don't share a running client on the same files.
    client.reset();
    int trading[2];
    ASSERT_EQ(pipe(trading), 0);
    // Drawn in the parent, so each round's child gets a sequence of its own while the parent's
    // goes on.
    const uint32_t seed = random();
    const pid_t player = fork();
    if (player == 0) {
      random.seed(seed);
      Enter();
      Tap("ToShop");
      // Never ends by itself: the child lives until it is killed, or exits if it can't write its
      // sign.
      for (int32_t trade = 0;; trade++) {
        Units()->SetText(std::to_string(1 + random() % 2));
        Tap("Window/Exchange");
        // The sign goes out after the third trade, so the kill falls into steady trading and not
        // into the start.
        if (trade == 2 && write(trading[1], "!", 1) != 1) _exit(1);
      }
    }
    // With the parent's own writing end closed, the read ends with 0 if the child dies early,
    // instead of waiting for ever.
    close(trading[1]);
    char sign;
    const bool hasBegun = read(trading[0], &sign, 1) == 1;
    close(trading[0]);
    // Up to 20 milliseconds more, so that the kill hits a different point of a trade or save.
    std::this_thread::sleep_for(std::chrono::microseconds(random() % 20'000));
    kill(player, SIGKILL);
    waitpid(player, nullptr, 0);
    // Checked after the wait, so a failure leaves no child behind.
    ASSERT_TRUE(hasBegun);

    Launch();
    client->Run(0.5);
    traded = Money("premium")->Value();
    // A unit costs 100 gold, so this sum is the same before and after a whole trade. The folder is
    // kept between rounds, so the sum covers the trades of all rounds so far.
    ASSERT_EQ(Money("gold")->Value() + 100 * traded, 100'000) << "round " << round;
  }
  // Without any trade the sum above would hold trivially.
  EXPECT_GT(traded, 0);
}

}  // namespace
}  // namespace Morvik
