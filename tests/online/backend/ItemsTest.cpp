/*
 * Checks how an account's currencies, items and characters get from a test backend into the
 * client's records, and what that backend pays for boxes, matches and followed pages. A test
 * starts a BackendClient, lets time pass with Skip, Run or Frame, and compares the records with
 * the sums that the backend should have left there. What must outlast a client is tested by two
 * clients in turn on one BackendSetup, with a scope that ends the first. Prepared answers and
 * failures have to be in place before the time in which they should act.
 */
#include "engine/outside/backend/store/FunctionCall.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/items/PlayfabGetPlayerCombinedInfoRequest.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"
#include "tests/online/backend/OnlineRecords.h"

namespace Morvik::OnlineRecords {
namespace {

ToldRecord* Character(const std::string& name) {
  return ExtensionsBase::GetData<ToldRecord>(ReferenceType::Units, "units." + name);
}

// The record is dereferenced unchecked, so the ability must exist. Its item can still be null for
// an ability that has no terms.
Dictionary* TermsOf(const std::string& ability) {
  return ExtensionsBase::GetData<ToldRecord>(ReferenceType::Abilities, "abilities." + ability)->item;
}

DataSocialNetwork* SocialPage(const std::string& name) {
  return ExtensionsBase::GetData<DataSocialNetwork>(ReferenceType::SocialNetworks, "social." + name);
}

// What the caller hears: "True resources.keys=5".
std::string OpenBox(BackendClient& client, const std::string& itemId, double seconds = 0.1) {
  // The callback writes into this local, so seconds must be long enough for the answer to arrive
  // before the function returns. Without an answer the text stays empty, which differs from
  // "False".
  std::string heard;
  const auto hear = [&](bool result, const std::vector<Ref<IPrice>>& rewards) {
    heard += engine::ToText(result);
    for (IPrice* reward : rewards)
      heard += engine::Text::Format(" {0}={1}", reward->ResourceId(), reward->Amount());
  };
  client.Server()->OpenContainer({client.Server(), hear}, {itemId});
  client.Run(seconds);
  return heard;
}

TEST(BackendItems, TheRecordsBecomeWhatTheAccountOwns) {
  BackendClient client;
  client.StartUp();
  EXPECT_EQ(Amount("keys")->Value(), 3);
  EXPECT_NE(Amount("keys")->InstanceId, "");
  EXPECT_EQ(Amount("maps")->Value(), 0);
  EXPECT_EQ(Amount("gems")->Value(), 40);
  EXPECT_EQ(Amount("soft")->Value(), 5);  // the backend knows nothing of it
  EXPECT_EQ(Character("scout")->level, 2);
  EXPECT_EQ(Character("giant")->level, -1);
  EXPECT_THAT(Character("giant")->grades, ElementsAre(0, 1, 2));
  EXPECT_EQ(TermsOf("rope")->Get<std::string>("priceResource"), "GM");
  EXPECT_EQ(TermsOf("rope")->Get<int64_t>("priceAmount"), 8);
  EXPECT_FALSE(TermsOf("net")->Contains("priceResource"));

  // The grant is made in the store itself, so the client learns of it by asking. The first request
  // leaves RemainingUses at 0 though two are there by then; the combined one brings the 2, the
  // reach and the custom data.
  client.OnServer([](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, "abilities.net", 2);
    engine::store::Inventories::SetCustomData(call, call.caller, "abilities.net", "level", "4");
  });
  New<PlayfabGetUserInventoryRequest>(false)->Do();
  client.driver.Frame();
  EXPECT_EQ(TermsOf("net")->Get<double>("RemainingUses"), 0);
  New<PlayfabGetPlayerCombinedInfoRequest>()->Do();
  client.driver.Frame();
  EXPECT_EQ(TermsOf("net")->Get<double>("RemainingUses"), 2);
  EXPECT_EQ(TermsOf("net")->Get<int64_t>("reach"), 3);
  EXPECT_EQ(TermsOf("net")->Get<Dictionary>("inventoryData")->Get<std::string>("level"), "4");
}

// Local values are overwritten on purpose. As long as the gems agree with the backend, the other
// changes stay; once they differ, keys, maps and levels go back to 3, 0, 2 and -1. The soft amount
// keeps its 90 in both cases, since the backend has no value to put there.
TEST(BackendItems, AControlValueThatIsWrongBringsBackAllThatTheBackendKeeps) {
  BackendClient client;
  client.StartUp();
  Amount("keys")->Set(70);
  Amount("maps")->Set(80);
  Amount("soft")->Set(90);
  Character("scout")->level = Character("giant")->level = 9;
  const auto values = [] {
    return engine::Text::Format("{0} {1} {2} {3} {4} {5}", Amount("gems")->Value(), Amount("keys")->Value(),
                                Amount("maps")->Value(), Amount("soft")->Value(), Character("scout")->level,
                                Character("giant")->level);
  };
  client.Skip(21);
  EXPECT_EQ(values(), "40 70 80 90 9 9");  // only the gems are reported
  Amount("gems")->Set(999);
  client.Skip(20);
  EXPECT_EQ(values(), "40 3 0 90 2 -1");

  // Verdicts of the wrong shape must change nothing: a number in place of the object, lists and
  // text in place of maps, unknown ids, a negative amount, and a level of 1e30 that fits no
  // integer.
  for (std::string verdict : {"5", R"({"Currencies": [], "Cards": "x", "Characters": {"units.none": 1}})",
                              R"({"Currencies": {"GM": -1, "??": 1}, "Cards": {"resources.keys": {}},
                                  "Characters": {"units.scout": 1e30}})"}) {
    client.Backend().AddFunction(
        "Periodic", [verdict](engine::store::FunctionCall&) { return R"({"Verdict": )" + verdict + "}"; });
    client.Skip(20);
    EXPECT_EQ(values(), "40 3 0 90 2 -1") << verdict;
  }
}

// The box adds 5 keys to the first 3, and the second client finds 8. Opening it again gives
// "False" without rewards, so the box was used up in the store and not just in the first client.
TEST(BackendItems, ABoxTellsWhatHasGrownAndIsGoneForGood) {
  const BackendSetup setup;
  {
    BackendClient client(setup);
    client.StartUp();
    EXPECT_EQ(OpenBox(client, "box"), "True resources.keys=5");
  }
  BackendClient client(setup);
  client.StartUp();
  EXPECT_EQ(Amount("keys")->Value(), 8);
  // The number is how often the text has to appear. The two lost inventory calls belong to the
  // last box below, which fails twice in GetInventory.
  ExpectedError none("too few"), lost("GetInventory: The backend can't be reached", 2);
  EXPECT_EQ(OpenBox(client, "box"), "False");
  EXPECT_EQ(OpenBox(client, "a box of the device"), "True");
  // Two failures are followed by a success within the 5 seconds, so the caller hears a single
  // "True" and nothing of the attempts before it. The default of 0.1 seconds would leave less time
  // for repeats.
  client.trouble = Failing("OpenLootBox", 2);
  EXPECT_EQ(OpenBox(client, "social.photos", 5), "True");
  client.trouble = Failing("GetInventory", 2);
  EXPECT_EQ(OpenBox(client, "another box of the device", 5), "True");
}

TEST(BackendItems, ACharacterThatTheBackendCannotGiveKeepsItsLevel) {
  // Each answer is paired with the error it causes, once for each of the two characters. The first
  // four yield no usable Id, among them a million open brackets, which must not exhaust the
  // parser. The last has a readable Id that belongs to no character, so it gets one step further
  // and fails at the character's inventory.
  const std::pair<std::string, std::string> cases[] = {{"{}", "Can't find unit"},
                                                       {"[1]", "Can't find unit"},
                                                       {R"({"Id": 5, "energyTimer": []})", "Can't find unit"},
                                                       {std::string(1'000'000, '['), "Can't find unit"},
                                                       {R"({"Id": "x"})", "x=>GetCharacterInventory"}};
  for (const auto& [answer, line] : cases) {
    BackendClient client;
    ExpectedError errors(line, 2);
    client.Backend().AddFunction("CheckAccount", [answer](engine::store::FunctionCall&) { return answer; });
    client.StartUp();
    EXPECT_EQ(Character("scout")->level, 7);
  }
}

TEST(BackendItems, AnEmptyAnswerForACharacterIsAskedForAgain) {
  BackendClient client;
  client.Backend().AddFunction("CheckAccount", [](engine::store::FunctionCall& call) -> std::string {
    // Empty answers go on for the first 2.5 seconds of the backend's time. Two characters asked in
    // three rounds make the 6 calls counted below.
    if (call.now < BackendClient::startTime + 2.5) return "";
    // The Id has to be the real one from the store, as the character's inventory is asked for with
    // it. The timer is sent as text and must still arrive as the number 1.5.
    return R"({"energyTimer": "1.5", "Id": ")" +
           engine::store::Inventories::Character(call, call.Text("CharacterId")).first + "\"}";
  });
  client.StartUp();
  EXPECT_EQ(client.TakeCalls("CheckAccount").size(), 6u);
  EXPECT_EQ(Character("giant")->timeRest, 1.5);
}

TEST(BackendItems, ACallForOneCharacterThatFailsIsRepeatedAlone) {
  BackendClient client;
  ExpectedError error("GetUserCharactersInfo Failure!");
  // The name is tested before the exchange, and && stops there for other calls. The other way
  // round, the scout's call could use up isFirst and the giant's would not fail. Two calls and one
  // repeat make 3; repeating both would make 4.
  client.trouble = [isFirst = true](const Call& call) mutable {
    return Trouble{.fails = call.details.ends_with("units.giant\"}") && std::exchange(isFirst, false)};
  };
  client.StartUp();
  EXPECT_EQ(client.TakeCalls("CheckAccount").size(), 3u);
  EXPECT_EQ(Character("giant")->level, -1);
}

TEST(BackendItems, CatalogueEntriesThatFitNothingAreSkipped) {
  BackendClient client;
  // This is a copy, so the changes count from SetTitle on, which has to come before the start-up.
  // The indices depend on the order of the test catalogue.
  engine::TitleSettings title = client.Backend().Title();
  title.catalog[1].customData = "[3]";
  title.catalog[8].customData = R"({"grade": 1e300})";
  title.catalog[9].customData = "";
  client.Backend().SetTitle(title);
  ExpectedError list("holds no object"), missing("Item custom data is null: grade.2");
  client.StartUp();
  // Maps would be 0 and the scout's level 2 with an intact catalogue, as in the first test. Here
  // the entries give nothing usable, and the start-up still completes.
  EXPECT_EQ(Amount("maps")->Value(), 9);
  EXPECT_EQ(Character("scout")->level, 0);
}

TEST(BackendItems, AMatchPaysOnTheBackend) {
  const BackendSetup setup;
  {
    BackendClient client(setup);
    client.StartUp();
    // One dictionary serves two matches, the second with ExtraResources added. The third match has
    // values far outside any integer.
    Dictionary result{{"Scores", 200.0},
                      {"Team", int64_t{1}},
                      {"CharacterId", "units.scout"},
                      {"AddCard", true},
                      {"ResourcesRewards", true}};
    PlayFabRunScriptRequest::Run("BattleResult", result);
    result.Set("ExtraResources", true);
    PlayFabRunScriptRequest::Run("BattleResult", result);
    PlayFabRunScriptRequest::Run("BattleResult",
                                 {{"Scores", -1e300}, {"Team", 1e300}, {"ResourcesRewards", true}});
    PlayFabRunScriptRequest::Run("BattleExit", {{"CharacterId", "units.scout"}});
    client.OnServer([](engine::store::Transaction& call) {
      // Twice 200 makes 400, so the score of -1e300 has taken nothing away.
      EXPECT_EQ(engine::store::Leaderboards::StatisticsOf(call, call.caller)["tops.hunters"], 400);
    });
  }
  BackendClient client(setup);
  client.StartUp();
  EXPECT_EQ(Amount("gems")->Value(), 40 + 20 + 30);
  EXPECT_EQ(Amount("maps")->Value(), 1 + 2);
  // The scout has left a battle, so his timer stands near the backend's start time, with 5 seconds
  // of room for the calls. The giant took no part and stays at 0.
  EXPECT_NEAR(Character("scout")->timeRest, BackendClient::startTime, 5);
  EXPECT_EQ(Character("giant")->timeRest, 0);
}

TEST(BackendItems, FollowingAPageIsRewardedOnce) {
  const BackendSetup setup;
  {
    BackendClient client(setup);
    client.StartUp();
    client.TakeCalls();
    // A page can count as followed without paying: this one returns false and is still Got, and no
    // call for it appears below.
    EXPECT_FALSE(SocialPage("news")->Pay(BehaviourBase::Profile(), {}));
    EXPECT_TRUE(SocialPage("news")->Got);
    EXPECT_FALSE(SocialPage("photos")->Got);
    EXPECT_TRUE(SocialPage("photos")->Pay(BehaviourBase::Profile(), {}));
    // The 20 are added to the first 5 at once, before a frame has run and the backend has been
    // asked.
    EXPECT_EQ(Amount("soft")->Value(), 25);
    client.driver.Frame();
    EXPECT_THAT(client.TakeCalls(), ElementsAre(R"(OpenLootBox {"ItemId":"social.photos"})"));
  }
  BackendClient client(setup);
  client.StartUp();
  EXPECT_TRUE(SocialPage("photos")->Got);
}

}  // namespace
}  // namespace Morvik::OnlineRecords
