/*
 * Tests how advert requests reach a network and how its answers come back as payments, warnings
 * and events. The AdsContainer stands between the test and a ScriptedNetwork, whose Load makes a
 * unit ready, whose Show uses it up and whose End answers for the player. Connect is for tests
 * that need a network which has reported in and had ten seconds to load. Waits are pinned down by
 * one request just before their end and one just after it.
 */
#include "engine/outside/adverts/Adverts.h"
#include "engine/outside/notices/Notice.h"
#include "screens/messages/GameInformer.h"
#include "services/ads/AdsContainer.h"
#include "services/ads/AdsMediationSettings.h"
#include "services/ads/UIButtonADS.h"
#include "services/ads/interstitials/InterstitialCheckerBase.h"
#include "tests/services/PhoneGame.h"
#include "tests/support/Census.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "ui/pages/Page.h"
#include "world/events/DataGameEvent.h"
#include "world/flow/GameManager.h"

namespace Morvik {

namespace {

using engine::AdvertEvent;
using engine::AdvertKind;
using testing::ElementsAre;

// A network that does what the test says.
class ScriptedNetwork : public engine::Adverts {
 public:
  bool hasAdverts = true;
  // Noted before the outcome is decided, so requests that bring no advert count too.
  std::vector<double> loads;  // when rewarded videos were asked for
  int32_t interstitials = 0;
  std::optional<std::string> playing;  // the unit of a video
  bool isBannerShown = false;

  using Adverts::Report;
  using Adverts::ReportInitialised;

  void Initialise(const std::string&) override {}
  void SetConsent(bool) override {}
  void ShowDebugger() override {}
  // Without adverts it stays silent, while the failing unit reports LoadFailed from inside the
  // call, so the two ways of getting nothing can be tested apart.
  void Load(AdvertKind kind, const std::string& unit) override {
    if (kind == AdvertKind::Rewarded && unit.empty())
      loads.push_back(engine::Client::Current().clock.NowExact());
    if (hasAdverts && unit != failingUnit) loaded_.insert({kind, unit});
    if (unit == failingUnit) Report(kind, AdvertEvent::LoadFailed, unit);
  }
  bool IsReady(AdvertKind kind, const std::string& unit) override { return loaded_.contains({kind, unit}); }
  // One load serves one show: afterwards the unit isn't ready until it is loaded again.
  void Show(AdvertKind kind, const std::string& unit) override {
    loaded_.erase({kind, unit});
    Report(kind, AdvertEvent::Displayed, unit);
    if (kind == AdvertKind::Interstitial) interstitials++;
    if (kind == AdvertKind::Rewarded) playing = unit;
  }
  void CreateBanner(const std::string&, const std::string&, const engine::Color&) override {}
  void ShowBanner(const std::string&, bool shown) override { isBannerShown = shown; }

  // Rewarded comes before Hidden, and a video that is broken off sends Hidden alone. A count above
  // 1 repeats the whole answer. A video must be playing, since each report reads its unit.
  void End(bool watched, int32_t times = 1) {
    for (int32_t i = 0; i < times; i++) {
      if (watched) Report(AdvertKind::Rewarded, AdvertEvent::Rewarded, *playing);
      Report(AdvertKind::Rewarded, AdvertEvent::Hidden, *playing);
    }
    playing.reset();
  }

  std::string failingUnit = "none";

 private:
  std::set<std::pair<AdvertKind, std::string>> loaded_;
};

class AllowingManager : public GameManager {
 public:
  IInterstitialChecker* InterstitialChecker() override { return New<InterstitialCheckerBase>(); }
};

// The key makes distinct provider types from one template. Each show adds a letter to the scene
// object's tag, so two providers on one object write their order into one string.
template <StaticType key>
class CountingProvider : public StaticBehaviour, public virtual IADS {
 public:
  bool hasAdvert = true;

  Morvik::StaticType StaticType() override { return key; }
  void Init() override {}
  void ShowAds(const std::string&, const engine::Event<bool>&) override {
    object->tag += key == StaticType::AdsEngine ? 'B' : 'A';
  }
  bool AdAvailable(const std::string&) override { return hasAdvert; }
  void StopAds(const std::string&) override {}
};

class AdvertsTest : public PhoneGame {
 protected:
  // The network is in place before the container exists, so the container meets the script from
  // its start. The half second here counts towards waits that begin with the client.
  AdvertsTest() {
    engine::Adverts::Use(network);
    ads = Instantiate(engine::Resources::Load<AdsContainer>("System/Adverts"));
    engine::SceneObject::Create("Manager")->Add<AllowingManager>();
    client.Run(0.5);
  }
  void Connect() {
    network->ReportInitialised(true);
    client.Run(10);
  }
  // Whether it was shown.
  bool RequestInterstitial(double secondsBefore) {
    client.Run(secondsBefore);
    // No frame runs between the two readings, so an interstitial must be shown during Publish to
    // count.
    const int32_t before = network->interstitials;
    Publish(Message::RequestADS, {"shop", RequestADSType::Interstitial});
    return network->interstitials > before;
  }
  // The fields are pasted into a JSON object, so they must be whole members without the outer
  // braces.
  UIButtonADS* MakeButton(const std::string& fields = "") {
    auto* button = client.Make(R"({"Rectangle": {}, "Button": {}, "UIButtonADS": {)" + fields + "}}")
                       ->Get<UIButtonADS>();
    client.driver.Frame();
    return button;
  }
  static double Prize() {
    return ExtensionsBase::GetData<Data>(ReferenceType::Resources, "resources.prize")->AmountValue();
  }

  Ref<ScriptedNetwork> network = New<ScriptedNetwork>();
  AdsContainer* ads;
};

TEST_F(AdvertsTest, ProvidersTakeTurns) {
  auto* both = engine::SceneObject::Create("Providers");
  auto* a = both->Add<CountingProvider<StaticType::AdsAppLovin>>();
  auto* b = both->Add<CountingProvider<StaticType::AdsEngine>>();
  const auto show = [&](int32_t times) {
    for (int32_t i = 0; i < times; i++) ads->ShowAds("reward", {});
    return std::exchange(both->tag, "");
  };
  EXPECT_EQ(show(6), "AABAAB");
  a->hasAdvert = false;
  // One provider with an advert is enough, and the turn skips the empty one.
  EXPECT_TRUE(ads->AdAvailable("reward"));
  EXPECT_EQ(show(1), "B");
  b->hasAdvert = false;
  EXPECT_FALSE(ads->AdAvailable("reward"));
  a->hasAdvert = b->hasAdvert = true;
  Long("longs.adsmediation")->Set(3);
  EXPECT_EQ(show(2), "AA");
  // With 5, five shows go to A before B has one.
  Long("longs.adsmediation")->Set(5);
  EXPECT_EQ(show(6), "AAAAAB");
  Long("longs.adsengine.order")->Set(-1);
  EXPECT_EQ(show(2), "BA");

  ads->advertisements.pop_back();
  EXPECT_EQ(show(3), "BBB");
  EXPECT_EQ(ads->advertisements[0]->Current, 1);
}

TEST_F(AdvertsTest, WhatIsMissingAnswersFalse) {
  Connect();
  std::vector<bool> answers;
  const engine::Event<bool> note(ads, [&](bool watched) { answers.push_back(watched); });
  // Three ways to find no provider: a placement that isn't listed, entries of a type that nothing
  // here provides, and no entries at all. Each request must still be answered, once and with
  // false, or its caller would be left waiting.
  ads->ShowAds("unknown", note);
  for (AdsMediationSettings* entry : ads->advertisements) entry->staticType = StaticType::AdsAdmob;
  ads->ShowAds("reward", note);
  ads->advertisements.clear();
  ads->ShowAds("reward", note);
  ads->StopAds("banner");
  EXPECT_THAT(answers, ElementsAre(false, false, false));

  engine::SceneObject::Create("Plain")->Add<GameManager>();
  EXPECT_FALSE(RequestInterstitial(0));
}

TEST_F(AdvertsTest, InterstitialsKeepTheirFrequencyAndDelay) {
  client.clock.SetStepLength(0.25f);
  Connect();
  Long("longs.ads.minrequestnumber")->Set(3);
  Long("longs.ads.freq")->Set(2);
  // The first three requests fall under the minimum. After them every second one shows: the fourth
  // and the sixth.
  for (bool isShown : {false, false, false, true, false, true}) EXPECT_EQ(RequestInterstitial(60), isShown);

  Long("longs.ads.freq")->Set(1);
  // A refused request counts as well: six before and this one make 7. The last interstitial is 30
  // seconds old here, which is too soon; at 30 + 16 = 46 the next may come.
  EXPECT_FALSE(RequestInterstitial(30));
  EXPECT_EQ(Long("longs.ads.currentrequestnumber")->Value(), 7);
  EXPECT_TRUE(RequestInterstitial(16));

  // A rewarded video starts a longer wait of its own. At the refused request 20 + 84 = 104 seconds
  // have passed since the interstitial, far more than the 46 that were enough above, but only 84
  // since the video; 86 will do.
  client.Run(20);
  ads->ShowAds("reward", {ads, [](bool) {}});
  network->End(true);
  EXPECT_FALSE(RequestInterstitial(84));
  EXPECT_TRUE(RequestInterstitial(2));
}

TEST_F(AdvertsTest, ANetworkThatIsReadyInTimeIsAnnouncedOnce) {
  client.Run(1.5);
  network->ReportInitialised(false);
  // Runs past the time at which a silent network is given up, so a second announcement would be
  // counted.
  client.Run(10);
  EXPECT_EQ(messages.Count(Message::GDPRInited), 1);
  EXPECT_TRUE(Bool("bools.consent")->Value());
  EXPECT_TRUE(ads->AdAvailable("reward") && ads->AdAvailable("second"));
}

TEST_F(AdvertsTest, ASilentNetworkIsGivenUp) {
  {
    engine::ExpectedError error("ADS NOT INITIALIZED!!! FORCE LOADING WITHOUT ADS!");
    client.Run(5);
  }
  network->hasAdverts = false;
  const double begin = client.clock.NowExact();
  Connect();
  client.Run(65);
  EXPECT_EQ(messages.Count(Message::GDPRInited), 1);
  // Loads come about 3, 9 and 15 seconds after the late connection and so on, the tenth at 3 + 6 *
  // 9 = 57. The 10 + 65 = 75 seconds had room for more, at 63 and 69, so ten is the limit.
  ASSERT_EQ(network->loads.size(), 10u);
  for (size_t i = 0; i < 10; i++) EXPECT_NEAR(network->loads[i] - begin, 3 + 6.0 * i, 0.5);
}

TEST_F(AdvertsTest, AUnitThatAlwaysFailsLeavesTheOtherItsTurn) {
  network->failingUnit = "";
  Connect();
  EXPECT_TRUE(ads->AdAvailable("second"));
}

TEST_F(AdvertsTest, ABannerStopsWhateverTheTurn) {
  Connect();
  const Params request = {"banner", RequestADSType::Banner, true};
  Publish(Message::RequestADS, request);
  client.Run(0.5);
  ads->StopAds("banner");
  client.Run(1);
  EXPECT_FALSE(network->isBannerShown);

  Publish(Message::RequestADS, request);  // the second show: the turn passes on
  client.Run(1.1);
  EXPECT_TRUE(network->isBannerShown);
  Long("longs.ads.banner.enabled")->Set(0);
  // A request while banners are disabled takes down the one that is up, within the call itself.
  Publish(Message::RequestADS, request);
  EXPECT_FALSE(network->isBannerShown);
}

TEST_F(AdvertsTest, AVideoPaysItsRewardAlsoWhenItsButtonIsGone) {
  Connect();
  if (!ExtensionsBase::Exists(StaticType::GameInformer))
    engine::SceneObject::Create("Informer")->Add<GameInformer>();
  for (const char* id : {"events.double", "events.half"}) {
    ExtensionsBase::GetData<DataGameEvent>(ReferenceType::GameEvents, id)->Start();
  }
  UIButtonADS* button = MakeButton(
      R"("additionalBonus": [[["GameEvents", "events.double"]], [["GameEvents", "events.half"]]])");
  button->OnClick();
  network->End(false);
  client.driver.Frame();
  EXPECT_EQ(Prize(), 0);
  EXPECT_EQ(messages.Count(Message::ShowWarning), 1);
  EXPECT_EQ(messages.Last(Message::ShowWarning).Get<std::string>(), "caption_ads_no_available");

  button->OnClick();
  EXPECT_EQ(messages.Count(Message::ShowWarning), 3) << "no advert: the key, then its text";

  // Gives the next video time to load, as the press above found none.
  client.Run(4);
  events->names.clear();
  button->OnClick();
  client.Run(0.3);
  // The button goes 0.3 seconds after the press and the video ends a second later, so the payment
  // can't depend on a living button.
  engine::Scenes::Destroy(button->object);
  client.Run(1);
  network->End(true);
  client.driver.Frame();
  // Without events a video pays 10, as in the next test; with both of them running it is 30.
  EXPECT_EQ(Prize(), 30);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::CongratulationUniversal);
  EXPECT_EQ(messages.Count(Message::GameNotificationAdded), 1);
  EXPECT_THAT(events->names, ElementsAre("video_ads_available", "video_ads_started", "video_ads_watch"));
  EXPECT_EQ(events->last->Get<std::string>("result"), "watched");
  EXPECT_TRUE(events->last->Contains("life_time") && events->last->Contains("client_version"));
}

TEST_F(AdvertsTest, ABadNetworkPaysOnlyWhatWasWatched) {
  Connect();
  client.driver.frameTime = 0.7;
  client.clock.SetStepLength(1);
  // A fixed seed repeats the same requests in each run. The upper bound of Int is left out: Int(0,
  // 3) gives 0, 1 or 2.
  engine::Random random(7);
  const auto makeButton = [&] {
    return MakeButton(R"("showWindow": false, "showNotification": false, "soundOnButtonClick": -1)");
  };
  UIButtonADS* original = makeButton();
  Ref<UIButtonADS> button = Instantiate(original);
  int32_t watched = 0, watchedSecond = 0, paidSecond = 0;
  // Brings the game to a rest that can be compared: adverts are back, a video for each placement
  // is broken off, and 70 seconds outlast a row of ten loads, which ends at about 57. The recorder
  // is emptied so that its list can't differ between the two readings.
  const auto settle = [&] {
    network->hasAdverts = true;
    for (const char* placement : {"reward", "second"}) {  // forgets the requests that were never answered
      ads->ShowAds(placement, {});
      if (network->playing) network->End(false);
    }
    client.Run(70);
    messages.Clear();
    client.driver.Frame();
    return engine::Census::Take();
  };
  const engine::Census before = settle();
  engine::ExpectedError cutShort("transform is null!", engine::ExpectedError::anyNumber);  // presses

  for (int32_t requests = engine::RunLength(150, 10'000); requests > 0; requests--) {
    network->hasAdverts = random.Int(0, 10) > 0;
    client.driver.Frame();
    const bool isButton = random.Int(0, 2);
    if (isButton) {
      button->OnClick();
    } else if (ads->AdAvailable("second")) {
      // Each request has a counter of its own inside the lambda, so a repeated answer fails the
      // test at once.
      ads->ShowAds("second", {ads, [&, answers = 0](bool result) mutable {
                                EXPECT_EQ(++answers, 1);
                                paidSecond += result;
                              }});
    }
    // One time in four the button goes while its video may still be running, and a fresh copy
    // takes the next presses.
    if (random.Int(0, 4) == 0) {
      engine::Scenes::Destroy(button->object);
      button = Instantiate(original);
    }
    for (int32_t late = random.Int(0, 5); late > 0; late--) client.driver.Frame();
    const int32_t outcome = random.Int(0, 3);  // never, broken off, watched
    if (network->playing && outcome > 0) {
      (isButton ? watched : watchedSecond) += outcome == 2;
      // The answer may be sent twice, but a watched video is counted once, so paying for the
      // repeat would break the sums below.
      network->End(outcome == 2, random.Int(1, 3));
    }
    network->playing.reset();
  }
  client.driver.Frame();  // the last answer
  EXPECT_EQ(settle(), before);
  EXPECT_GT(watched, 3);
  EXPECT_EQ(Prize(), 10 * watched);
  EXPECT_EQ(paidSecond, watchedSecond);
}

}  // namespace

}  // namespace Morvik
