/*
 * Takes the hub from the first start to everyday use: the way from loading to the main page or a
 * first match, the bar, the pages and their closing, settings, gifts and the guide. A HubClient
 * stands for one run of the game, while a HuntDevice can be restarted and so shows what is kept
 * between runs. The tests send messages or tap, let time run, and look at the current page, the
 * records and what the message recorder has counted. A recorder counts from its creation on, so
 * its place in a test is part of what is tested. Two tests leave the hub alone and check that it
 * does no needless work.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/claims/DataRewardMessage.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/ITutorial.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/outside/notices/Notice.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

int32_t RequestsFor(const MessageRecorder& messages, Page page) {
  return static_cast<int32_t>(
      std::ranges::count_if(messages.Entries(), [&](const MessageRecorder::Entry& entry) {
        // The message is compared first, because the parameters of other messages need not hold a
        // page.
        return entry.message == Message::RequestPage && entry.parameters.Get<Page>() == page;
      }));
}

TEST(HuntStart, TheLoadingPageLeadsOnOnceAndANewPlayerGoesStraightToAMatch) {
  // The login is held back, so the loading page stays and its progress can be checked first.
  HubClient client({.startsFirstMatch = true, .logsIn = false});
  client.Run(0.1);
  // The same 0.5 reads as 15 here and as 65 with the second parameter set, so the label puts two
  // kinds of progress on one scale.
  ExtensionsBase::Reaction(StaticType::UI, Message::LoadingProgress, {0.5f});
  EXPECT_EQ(client.driver.Text("Status/Percent"), "15");
  ExtensionsBase::Reaction(StaticType::UI, Message::LoadingProgress, {0.5f, true});
  EXPECT_EQ(client.driver.Text("Status/Percent"), "65");

  // Created after the progress messages and before the consent page, so the counts below cover the
  // way from there into the match. A count of 2 where 1 is expected would mean that a page was
  // requested again by a second path.
  MessageRecorder messages(StaticType::UI);
  client.Run(0.7);
  client.Picture("hunt-loading");
  RunUntil(
      client, "consent is asked for", [&] { return client.CurrentPage() == Page::PrivacyPolicy; }, 30);
  client.Run(0.5);
  client.Tap("Agree");
  client.Run(1);
  EXPECT_EQ(RequestsFor(messages, Page::PrivacyPolicy), 1);
  EXPECT_EQ(RequestsFor(messages, Page::LoadingScreen), 2) << "at the login, and while the hub loads";
  EXPECT_EQ(RequestsFor(messages, Page::Base), 1);
  EXPECT_EQ(messages.Count(Message::ToBattle), 1);
  EXPECT_EQ(client.Profile()->units->Team(), 0);
}

TEST(HuntStart, WhoClosesTheGameInHisFirstMatchBeginsItAnewWithTheGuide) {
  HuntDevice device({.startsFirstMatch = true});
  // Goes through one fresh start and two after a restart. The guide is still incomplete each time
  // the game is closed, so each start has to lead to the lobby again.
  for (int32_t start = 0; start < 3; start++) {
    SCOPED_TRACE(start);
    RunUntil(
        *device.operator->(), "the lobby opens",
        [] { return BehaviourBase::UI()->CurrentPage() == Page::Connection; }, 30);
    device->Run(1);
    EXPECT_FALSE(
        ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->IsCompleted());
    device.Restart();
  }
}

TEST(HuntStart, WhoLeavesHisFirstMatchStaysOnTheMainPageFromThenOnAndMayHunt) {
  HuntDevice device({.startsFirstMatch = true});
  // The inner lambda copies the page, as the parameter of the outer one is gone by the time
  // RunUntil calls it.
  const auto isOn = [](Page page) { return [page] { return BehaviourBase::UI()->CurrentPage() == page; }; };
  RunUntil(*device.operator->(), "the lobby opens", isOn(Page::Connection), 30);
  device->Run(1);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  RunUntil(*device.operator->(), "the main page opens", isOn(Page::Base), 30);
  device->Run(1);
  device.Restart();
  // Five seconds give a first match the time to start by itself if leaving the last one had not
  // been remembered.
  device->Run(5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  // Side 1 is the hunter. The guide still counts as incomplete until a battle is asked for from
  // the main page, and must not hold this player back.
  device->Profile()->units->SetTeam(1);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
  EXPECT_TRUE(BehaviourBase::Tutorial()->IsComplete());
}

TEST(HuntStart, APlayerWithMoneyStaysOnTheMainPage) {
  HubClient client({.startsFirstMatch = true, .logsIn = false});
  MessageRecorder messages(StaticType::UI);
  // The profile has to be loaded before the coin is given, and the coin has to be there before the
  // login, which is when the first match would start. A single coin is enough to count as a player
  // with money.
  RunUntil(
      client, "the profile is loaded", [&] { return messages.Count(Message::ProfileLoaded); }, 30);
  client.Give("resources.soft", 1);
  client.LogIn();
  client.Run(0.5);
  EXPECT_EQ(messages.Count(Message::ToBattle), 0);
}

TEST(HuntStart, TellsOfTheRestoredProgressInThePlayersLanguageAndNotOverTheQuestionForConsent) {
  const engine::TemporaryFolder data;
  HuntSetup setup{.client = {.dataFolder = data.Path()}};
  {
    HubClient before(setup);
    ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
    // Consent is withdrawn in the record, so that the next start asks for it again and the notice
    // has something to wait for.
    ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.privacyPolicy")->Set(false);
    // 120 frames of 0.25 s make 30 s of play.
    for (int32_t i = 0; i < 120; i++) before.Frame(0.25);  // the account gets its copy
  }
  // Only the player's own folder goes, as if the local progress were lost; the rest of the data
  // folder stays, and the second client starts on it.
  std::filesystem::remove_all(data.Path() + "/player");
  setup.logsIn = false;
  HubClient client(setup);
  RunUntil(
      client, "consent is asked for", [&] { return client.CurrentPage() == Page::PrivacyPolicy; }, 30);
  // Two seconds are time enough for a notice to appear too early, over the question. It may come
  // only after the tap on Agree.
  client.Run(2);
  EXPECT_EQ(client.scenes.First<engine::Notice>(), nullptr);
  client.Tap("Agree");
  client.Run(1);
  EXPECT_EQ(client.driver.Text("Mishap/Headline"), "Прогресс восстановлен");
}

TEST(HuntBar, ShowsThePlayerTheSeasonAndWhatHeCanAfford) {
  constexpr double ninthOfMarch = 1'804'600'000, tenthOfJanuary = 1'799'580'000;
  // This client is a temporary and ends with the statement, before the one for March is made.
  EXPECT_TRUE(HubClient({.utc = tenthOfJanuary}).driver.IsActive("Bar(Clone)/Snow"));
  HubClient client({.utc = ninthOfMarch});
  EXPECT_TRUE(client.driver.IsActive("Bar(Clone)/Flowers"));
  EXPECT_FALSE(client.driver.IsActive("Bar(Clone)/Snow"));
  EXPECT_EQ(client.driver.Text("Player/Level/Number"), "1");

  client.Choose("units.mona", 5);
  // She has cards and coins in plenty, but no grade is left to buy, so the mark stays off. Ten
  // cards for another character, with the same coins, turn it on.
  client.Give("resources.cards.units.mona", 99);
  client.Give("resources.soft", 99'999);
  EXPECT_FALSE(client.driver.IsActive("ToUnits/Mark")) << "She is at her highest level";
  client.Give("resources.cards.units.tessa", 10);
  EXPECT_TRUE(client.driver.IsActive("ToUnits/Mark"));

  // Amounts are written out up to 99,999, and the one coin more makes it the short form, 100k.
  EXPECT_EQ(client.driver.Text("ItemResource [resources.soft]/Amount"), "99,999");
  client.Give("resources.soft", 1);
  EXPECT_EQ(client.driver.Text("ItemResource [resources.soft]/Amount"), "100k");
}

TEST(HuntBar, EveryPageOpensByItsButtonAndClosesByItsOwnByTheBarsAndByEscape) {
  HubClient client;
  client.Give("resources.soft", 2400);
  client.Give("resources.hard", 130);
  client.FillMainPage();
  client.Picture("hunt-main");

  const std::tuple<const char*, Page, std::string> pages[] = {{"ToShop", Page::Shop, "Shop"},
                                                              {"ToSettings", Page::Settings, "Settings"},
                                                              {"ToTop", Page::Tournament, "Top"},
                                                              {"ToFriends", Page::Friends, "Friends"},
                                                              {"ToSocial", Page::Instagram, "Social"}};
  for (const auto& [button, page, window] : pages) {
    // Way 0 closes the page by its own button, way 1 by the bar's Back and way 2 by Escape. Each
    // must lead back to the main page, from which the next round taps the button again.
    for (int32_t way = 0; way < 3; way++) {
      client.Tap(button);
      ASSERT_EQ(client.CurrentPage(), page);
      if (way == 0) client.Picture("hunt-" + engine::Text::ToLower(window));
      if (way == 2) client.driver.Press(engine::Key::Escape);
      way == 2 ? client.Run(0.4) : client.Tap(way == 0 ? window + "(Clone)/Window/Close" : "Bar(Clone)/Back");
      EXPECT_EQ(client.CurrentPage(), Page::Base) << window << ", way " << way;
      EXPECT_FALSE(client.driver.IsActive(window + "(Clone)"));
    }
  }
  // On the main page there is nothing left to go back to, so the same button asks whether to quit.
  client.Tap("Bar(Clone)/Back");
  EXPECT_EQ(client.CurrentPage(), Page::ApplyExit);
  client.Tap("Exit(Clone)/Window/Answers/Quit");
  EXPECT_TRUE(client.IsQuitRequested());
}

TEST(HuntHub, ATapBesideADialogClosesIt) {
  HubClient client;
  auto* character = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->GetCurrent(-1);
  const std::pair<Page, Value> dialogs[] = {{Page::LootBoxInfo, client.GiveBoxes("lootboxes.0", 1)},
                                            {Page::UnitUpgrade, character}};
  for (const auto& [page, content] : dialogs) {
    client.Open(page, content);
    ASSERT_EQ(client.CurrentPage(), page);
    // The point lies near a corner of the screen, beside the dialog. A frame passes between touch
    // and release, so that the press is seen before it ends.
    client.Of<engine::Input>().BeginTouch(0, {20, 20});
    client.driver.Frame();
    client.driver.Release();
    client.Run(0.6);
    EXPECT_NE(client.CurrentPage(), page);
  }
}

TEST(HuntMainPage, APlayButtonChoosesItsSide) {
  HubClient client;
  // One tap does two things: it chooses the side and opens the characters, rather than a match.
  client.Tap("Sides/Hunter");
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
  EXPECT_EQ(client.Profile()->units->Team(), 1);
}

TEST(HuntSettings, EditsTheRecordsAndKeepsAWeakDeviceFromPostEffects) {
  // The phone gets 2000 MB of memory while the client is being prepared, and this is what makes it
  // a weak device for the settings below.
  HubClient client({.client = {.phone = true, .prepare = [](engine::Client& fresh) {
                                 fresh.Of<engine::Device>().memoryMegabytes = 2000;
                               }}});
  const auto flag = [](const char* id) {
    return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, id);
  };
  MessageRecorder messages(StaticType::UI);
  // The effects are turned on first, so that opening the settings finds something to reset. The
  // error expected around that tap ends with its block, before the next one is set up.
  flag("bools.settings.effects")->SetValue(true);
  {
    engine::ExpectedError reset("Resetting settings to low tier");
    client.Tap("ToSettings");
  }
  // Turning the effects on by hand is refused as well, so both the flag and the quality must stay
  // low.
  engine::ExpectedError refused("Can't set high tier settings");
  client.Tap("Right/Effects");
  EXPECT_FALSE(flag("bools.settings.effects")->Value());
  client.Tap("Right/Shadows");
  EXPECT_EQ(client.Of<engine::Device>().Quality(), 0);
  client.driver.Get<engine::Slider>("Music/Level")->SetValue(0.25f);
  // 0.25 has an exact form both as float and as double, so a plain comparison holds here.
  EXPECT_EQ(client.Resource("resources.settings.music.volume")->Value(), 0.25);

  // Opening the page must not count as choosing a language. Only the change to index 1, which is
  // Russian, may translate the texts, and the open window's title has to follow at once.
  EXPECT_EQ(messages.Count(Message::TranslateAll), 0);
  client.driver.Get<engine::Dropdown>("Language/Choice")->SetIndex(1);
  EXPECT_EQ(client.driver.Text("Settings(Clone)/Window/Title"), "Настройки");
  client.Run(0.2);
  client.Picture("hunt-settings-russian");

  client.Tap("Left/More/Rate");
  client.Tap("Stars/5");
  client.Tap("RateUs(Clone)/Window/Ok");
  EXPECT_EQ(client.CurrentPage(), Page::Settings);
  // Whoever has rated is not asked again, so the button is gone on return.
  EXPECT_FALSE(client.driver.IsActive("Left/More/Rate"));
}

TEST(HuntSettings, ShowsTheCurrentLanguageAmongFiveWithoutChoosingIt) {
  const std::string languages = R"({"Localization": {
    "availableLanguages": ["English", "Russian", "French", "German", "Italian"], "dataLanguage": ["Longs", "longs.language"]
  }})";
  const auto speakGerman = [](engine::Client& fresh) {
    fresh.Of<engine::Device>().language = static_cast<int32_t>(DeviceLanguage::German);
  };
  HubClient client({.client = {.files = {{"System/Localization.json", languages}}, .prepare = speakGerman}});
  MessageRecorder messages(StaticType::UI);
  client.Tap("ToSettings");
  // German is the fourth of the five languages in the file above, so its index is 3. Setting the
  // list to it must not be taken for a choice, which would translate everything again.
  EXPECT_EQ(client.driver.Get<engine::Dropdown>("Language/Choice")->Index(), 3);
  EXPECT_EQ(messages.Count(Message::TranslateAll), 0);
}

TEST(HuntUpdates, ShowsTheTextsOfItsRequestAndCloses) {
  HubClient client;
  // The two strings are keys of texts: the title shows "What's new", the translation of the first,
  // and not the key.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::UpdateInfo, "label_version_caption", "label_version_text"});
  client.Run(0.4);
  EXPECT_EQ(client.driver.Text("Updates(Clone)/Window/Title"), "What's new");
  client.Tap("Updates(Clone)/Window/Ok");
  EXPECT_EQ(client.CurrentPage(), Page::Base);
}

TEST(HuntHub, LaysNothingOutWhileNobodyTouchesIt) {
  HubClient client;
  client.GiveBoxes("lootboxes.1", 1);
  // The first seconds are left out of the count, as windows may still be settling; after them the
  // counter must not move at all.
  client.Run(3);
  auto& layout = client.Of<engine::Layout>();
  const int64_t work = layout.Work();
  client.Run(5);
  EXPECT_EQ(layout.Work(), work);

  // Only the label of a box that unlocks counts down.
  client.GiveBoxes("lootboxes.1", 1)->TryStartAction(client.Profile());
  client.Run(3);
  const int64_t counting = layout.Work();
  client.Run(5);
  // A label that changes once a second makes at most five layouts in 5 s. More would mean that
  // something else is laid out too, or the label in every frame.
  EXPECT_LE(layout.Work() - counting, 5);
}

TEST(HuntHub, WritesNoFileWhileNobodyTouchesIt) {
  HubClient client;
  // The box is already unlocking, so the countdown runs during the wait and still mustn't cause a
  // save.
  client.GiveBoxes("lootboxes.1", 1)->TryStartAction(client.Profile());
  client.Run(3);
  // Maps each file in the data folder to its time of writing, so a comparison of two such maps
  // finds files that were added, removed or written again.
  const auto stamps = [&] {
    std::map<std::string, std::filesystem::file_time_type> all;
    for (const auto& file : std::filesystem::recursive_directory_iterator(client.settings.dataFolder))
      all[file.path()] = file.last_write_time();
    return all;
  };
  const auto before = stamps();
  // 100 frames of 0.25 s, so 25 s without a touch.
  for (int32_t i = 0; i < 100; i++) client.Frame(0.25);
  EXPECT_EQ(stamps(), before);
}

TEST(HuntGift, IsOfferedAfterTheGuideAndGivenOnceOnBothSides) {
  HuntDevice device;
  // Looks the record up at each call instead of keeping it, since the test goes on after a
  // restart.
  const auto gift = [] {
    return ExtensionsBase::GetData<DataRewardMessage>(ReferenceType::RewardMessages,
                                                      "rewardMessages.release");
  };
  // Leaves for the shop and comes back, because the gift is offered on the return to the main
  // page. The result is the page on which the player ends up.
  const auto visit = [&] {
    for (const Page page : {Page::Shop, Page::Base}) {
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
      device->Run(0.5);
    }
    return BehaviourBase::UI()->CurrentPage();
  };
  const auto chests = [] {
    return ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.0")->Amount();
  };
  EXPECT_EQ(chests(), 0);
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main");
  gift()->SetShowed(false);
  // While the guide is at a step, the visit ends on the main page even though the gift is marked
  // as not yet shown. Only when the guide is completed may the gift come up.
  guide->SetStep(0);
  EXPECT_EQ(visit(), Page::Base);
  guide->SetCompleted();
  EXPECT_EQ(visit(), Page::Congratulation);
  device->Run(0.2);
  device->Picture("hunt-gift");
  device->driver.Click("Gift(Clone)/Window/Accept");
  device->Run(1);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  EXPECT_EQ(chests(), 1);

  device.Restart();
  EXPECT_EQ(chests(), 1);
  // Clearing the mark after the gift was taken must not bring it back, so the mark alone can't be
  // what decides.
  gift()->SetShowed(false);
  EXPECT_EQ(visit(), Page::Base);
}

TEST(HuntGuide, FollowsTheStepsAndPutsItsLastTargetBack) {
  HubClient client;
  auto* tutorial = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main");
  // Two steps made here take the place of the guide's own. Only the second has a target and tags,
  // so whatever the guide shows comes from that one.
  std::vector<Ref<ReferenceTutorialStep>> steps = {New<ReferenceTutorialStep>(),
                                                   New<ReferenceTutorialStep>()};
  steps[1]->id = "tutorials.main.box";
  steps[1]->item = "tutorials.main.box.item";
  steps[1]->tags = {"ShowDirection", "ShowChar", "ShowSpeech"};
  for (int32_t i = 0; i < 2; i++) steps[i]->order = i;
  tutorial->Reference()->steps->Save({steps.begin(), steps.end()});
  // The guide lifts its target over the rest by a canvas with sorting of its own. The target need
  // not have a canvas, and then it counts as not raised.
  const auto isRaised = [&] {
    auto* canvas = client.driver.Find("Main(Clone)/Boxes")->Get<engine::Canvas>();
    return canvas && canvas->overrideSorting;
  };

  engine::LogRecorder log;
  // Both steps are set before a frame runs, and only one start may be logged: a step that is
  // replaced at once must not begin.
  tutorial->SetStep(0);
  tutorial->SetStep(1);
  client.Run(0.1);
  EXPECT_EQ(log.Count("Start New Tutorial Step"), 1);
  EXPECT_TRUE(isRaised());
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  EXPECT_EQ(client.driver.Text("Tutorial(Clone)/Speech"),
            ExtensionMethods::Translate("tutorials.main.box.speech"));

  auto* pointer = client.driver.Get<engine::Rectangle>("Tutorial(Clone)/Pointer");
  // Puts the pointer 250 and then 350 to the right of the marker. At 250 it is too close and
  // hides, and the marker's own arrow takes over; at 350 it's the other way round. The limit of
  // 300 lies between the two.
  for (const float distance : {250.0f, 350.0f}) {
    pointer->SetAnchoredPosition(
        client.driver.Get<engine::Rectangle>("Tutorial(Clone)/Marker")->AnchoredPosition() +
        engine::Vector2(distance, 0));
    client.driver.Frame();
    EXPECT_EQ(pointer->object->IsActive(), distance > 300);
    EXPECT_EQ(client.driver.IsActive("Marker/Right"), distance <= 300) << "Two arrows at once";
  }
  // On another page the guide turns transparent but stays in place, so it can show again on
  // return.
  client.Open(Page::UnitInfo);
  EXPECT_EQ(client.driver.Get<engine::Group>("Tutorial(Clone)")->alpha, 0);
  client.Open(Page::Base);
  EXPECT_EQ(client.driver.Get<engine::Group>("Tutorial(Clone)")->alpha, 1);
  tutorial->SetCompleted();
  client.Run(0.1);
  EXPECT_FALSE(client.driver.IsActive("Tutorial(Clone)"));
  // Once the guide is completed, the boxes must have lost the sorting that lifted them, or they
  // would go on lying over other windows.
  EXPECT_FALSE(isRaised());
}

}  // namespace

}  // namespace Morvik
