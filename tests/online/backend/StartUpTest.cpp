/*
 * Runs the start of a client against its backend and checks which calls are made, what progress is
 * reported and what happens when something fails. The tests shape the backend first, through title
 * data, server functions or the client's trouble hook, which decides the fate of each call, and
 * then let time pass. Afterwards they compare the calls taken from the client with the messages
 * recorded on the way. The last test leaves the start behind and follows the answer of a server
 * function to its caller.
 */
#include "engine/device/Device.h"
#include "engine/outside/backend/store/FunctionCall.h"
#include "engine/outside/remote/RemoteSettings.h"
#include "online/backend/data/PlayfabStartRequestData.h"
#include "tests/online/backend/OnlineRecords.h"

namespace Morvik::OnlineRecords {
namespace {

// What the backend has reported, without what the device's own loading has.
std::vector<float> ServerProgress(const MessageRecorder& messages) {
  std::vector<float> progress;
  for (const MessageRecorder::Entry& entry : messages.Entries()) {
    // The bool among the parameters tells the two sources of progress apart.
    if (entry.message == Message::LoadingProgress && entry.parameters.Get<bool>())
      progress.push_back(entry.parameters.Get<float>());
  }
  return progress;
}

// Cuts each call at its first space, so a Periodic with its arguments becomes just Periodic. A
// call without arguments stays whole, since substr takes everything when find has no hit.
std::vector<std::string> NamesOf(std::vector<std::string> calls) {
  for (std::string& call : calls) call = call.substr(0, call.find(' '));
  return calls;
}

// Changes a copy of the title and sets it back whole, which keeps the other entries. A client sees
// the new text only when it asks again.
void SetTitleData(BackendClient& client, const std::string& key, const std::string& text) {
  engine::TitleSettings title = client.Backend().Title();
  title.data.set(key, text);
  client.Backend().SetTitle(title);
}

void SetStartData(BackendClient& client, const std::string& text) { SetTitleData(client, "startData", text); }

TEST(StartUp, ASmallOneReadsTheAccountAndRepeatsNothing) {
  BackendClient client;
  client.Server()->fullRequest = false;
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  std::vector<std::string> calls = NamesOf(client.TakeCalls());
  // Only the first five calls matter here. Fewer would be filled up with empty names and fail the
  // comparison.
  calls.resize(5);
  EXPECT_THAT(calls,
              ElementsAre("LogIn", "GetTitleData", "GetMultiplayerToken", "GetAccountInfo", "GetUserData"));
  // Progress may stand still but must not run backwards, and it has to end at 1.
  EXPECT_TRUE(std::ranges::is_sorted(ServerProgress(messages)));
  EXPECT_EQ(ServerProgress(messages).back(), 1);
  EXPECT_EQ(messages.Count(Message::ProfileLoaded), 1);
  client.Skip(130);
  EXPECT_THAT(client.TakeCalls("Periodic"), IsEmpty());
}

TEST(StartUp, TheLoginBringsTheNumbersByWhichTheTitleTunesTheGame) {
  // A text among the numbers doesn't spoil its neighbour, 1e99 is held at the largest int32_t, and
  // data that can't be read leave the caller's default of -1.
  for (const auto& [text, expected] : {std::pair(R"({"longs.battles": 7, "longs.other": "much"})", 7),
                                       {R"({"longs.battles": 1e99})", 2'147'483'647},
                                       {"rubbish", -1}}) {
    // A new client for each text, because the settings come with the login.
    BackendClient client;
    SetTitleData(client, "remoteSettings", text);
    client.StartUp();
    EXPECT_EQ(client.Of<engine::RemoteSettings>().GetInt("longs.battles", -1), expected) << text;
  }
}

TEST(StartUp, AFullOneGoesOnWithPeriodsUnlessTheyAreOff) {
  BackendClient client;
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  const std::vector<std::string> calls = NamesOf(client.TakeCalls());
  // Skips the first three calls and compares the next five, from StartRequest to GetInventory.
  EXPECT_THAT(std::vector(calls.begin() + 3, calls.begin() + 8),
              ElementsAre("StartRequest", "GetCatalog", "GetAccountInfo", "GetUserData", "GetInventory"));
  EXPECT_THAT(calls, Contains("Periodic").Times(1));
  EXPECT_EQ(ServerProgress(messages).back(), 1);

  client.Skip(41);
  const std::string periodic = R"(Periodic {"GM":40.0,"NewAPI":true,"squad":null})";
  // Two periods fall into 41 seconds, which fits one about every 20.
  EXPECT_THAT(client.TakeCalls("Periodic"), ElementsAre(periodic, periodic));
  client.Server()->SetSendPeriodic(false);
  client.Skip(41);
  EXPECT_THAT(client.TakeCalls("Periodic"), IsEmpty());

  // None is sent while the last one is under way.
  client.Server()->SetSendPeriodic(true);
  // The call gets no answer from here on. In 61 seconds there would be time for three periods, but
  // the first stays open and holds back the others.
  client.trouble = [](const Call&) { return Trouble{.isSilent = true}; };
  client.Skip(61);
  EXPECT_EQ(client.TakeCalls("Periodic").size(), 1u);
}

TEST(StartUp, AProfileThatDoesNotWaitIsAnnouncedOnce) {
  // The saved file already has a BackendProfile, so the profile can be announced early; the
  // backend's answer must not announce it again.
  BackendClient client({.files = {{"System/Profile.json", R"({"BackendProfile": {}})"}}});
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  EXPECT_EQ(messages.Count(Message::ProfileLoaded), 1);
}

TEST(StartUp, AfterElevenFailuresThePlayerIsToldAndItGoesOnSlowly) {
  BackendClient client;
  // Twelve of each: eleven quick attempts, then one after the longer pause.
  ExpectedError failures("StartRequestData Failure!", 12), repeats("try to repeat!", 12);
  client.trouble = Failing("GetTitleData", 12);
  MessageRecorder messages(StaticType::UI);
  // Run is used here because the start can't finish while the title data fail.
  client.Run(10);
  EXPECT_EQ(messages.Count(Message::ShowWarning), 0);
  client.Run(2);
  EXPECT_EQ(messages.Count(Message::ShowWarning), 1);
  client.Skip(7);
  // After 19 seconds there have been eleven calls, all within the first twelve or so. The twelfth
  // comes in the ten seconds that follow, which shows the longer pause.
  EXPECT_EQ(client.TakeCalls("GetTitleData").size(), 11u);
  client.Skip(10);
  EXPECT_EQ(client.TakeCalls("GetTitleData").size(), 1u);
  EXPECT_EQ(messages.Count(Message::ProfileLoaded), 0);
  client.Skip(4);
  client.StartUp();
  // The twelfth failure has brought no second warning.
  EXPECT_EQ(messages.Count(Message::ShowWarning), 1);
}

TEST(StartUp, NeitherAFailedParallelRequestNorAFailedFunctionNorTheTokenHoldsIt) {
  BackendClient client;
  ExpectedError inventory("GetUserInventory Failure!", 3), function("(StartRequest) Failure! ===>>>Broken"),
      token("OnFailurePhoton");
  client.Backend().AddFunction("StartRequest", [](engine::store::FunctionCall&) -> std::string {
    throw std::runtime_error("Broken");
  });
  // Each kind of failure shares the one hook, so the counter for the inventory is kept in the
  // capture and joined with the token, which fails each time.
  client.trouble = [inventories = Failing("GetInventory", 3)](const Call& call) {
    return Trouble{.fails = inventories(call).fails || call.name == "GetMultiplayerToken"};
  };
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  // One login shows that the start wasn't begun anew, and a single 1.0 that it ended once.
  EXPECT_EQ(client.TakeCalls("LogIn").size(), 1u);
  EXPECT_EQ(std::ranges::count(ServerProgress(messages), 1.0f), 1);
}

TEST(StartUp, ACallThatIsUnderWayIsWaitedForWithoutAWord) {
  BackendClient client;
  // Starts a script at the moment the inventory is first asked for, so the two calls collide. The
  // exchange comes after the name check and is spent by GetInventory alone; the repeated request
  // then meets no new script.
  client.trouble = [&, isFirst = true](const Call& call) mutable {
    if (call.name == "GetInventory" && std::exchange(isFirst, false))
      client.Server()->RunScript("UseAction", {});
    return Trouble();
  };
  MessageRecorder messages(StaticType::UI);
  client.StartUp();
  EXPECT_EQ(client.TakeCalls("GetInventory").size(), 2u);
  EXPECT_EQ(Amount("keys")->Value(), 3);
  EXPECT_FALSE(std::ranges::any_of(messages.Entries(), [](const MessageRecorder::Entry& entry) {
    return entry.message == Message::LoadingProgress && !entry.parameters.Get<std::string>().empty();
  })) << "that the server doesn't answer";
}

TEST(StartUp, OnlyAVersionThatTheTitleNamesPasses) {
  BackendClient client;
  client.StartUp();
  // Each row holds the start data, the platform and the version asked for. Android has its own
  // list, while Linux and Windows go by the one for ios. One fitting version anywhere in the list
  // is enough, an empty list still refuses, and the number 2 is read as text.
  const std::tuple<std::string, engine::Platform, std::string> cases[] = {
      {"", engine::Platform::Linux, ""},
      {"[1]", engine::Platform::Linux, ""},
      {R"({"ios": 5})", engine::Platform::Linux, ""},
      {R"({"android": {"versions": ["9"]}})", engine::Platform::Linux, ""},
      {R"({"android": {"versions": ["9"]}})", engine::Platform::Android, "9"},
      {R"({"ios": {"versions": ["9", "0.01.00221"]}})", engine::Platform::IOS, ""},
      {R"({"ios": {"versions": []}})", engine::Platform::Linux, "NULL"},
      {R"({"ios": {"versions": [2, {}]}})", engine::Platform::Windows, "2"}};
  for (const auto& [text, platform, required] : cases) {
    SCOPED_TRACE(text);
    ExpectedError error("NEW REQUIRED VERSION AVAILABLE: " + required, !required.empty());
    // Goes back to the settings each time, since a refused row leaves the update page open.
    Tell(Message::RequestPage, {Page::Settings});
    SetStartData(client, text);
    client.Of<engine::Device>().platform = platform;
    const Ref<PlayfabStartRequestData> request = New<PlayfabStartRequestData>();
    request->Do();
    client.driver.Frame();
    EXPECT_FALSE(request->InProcess);
    EXPECT_EQ(request->IsError, !required.empty());
    EXPECT_EQ(CurrentPage(), required.empty() ? Page::Settings : Page::NewUpdate);
  }
}

TEST(CloudScripts, TheCallerHearsHowItWentAndOnlyObjects) {
  BackendClient client;
  client.StartUp();
  client.Backend().AddFunction("Echo", [](engine::store::FunctionCall& call) {
    if (call.Flag("fail")) throw std::runtime_error("Broken");
    return call.Text("answer");
  });
  const auto heard = [&](const Params& parameters) {
    std::string text;
    const auto hear = [&](bool result, Dictionary* data) {
      // Appends instead of assigning, so a caller who is told twice would show up as a doubled
      // text.
      text += engine::ToText(result) + (data ? " " + data->Get<std::string>("a") : "");
    };
    client.Server()->RunScript("Echo", {client.Server(), hear}, parameters);
    client.Run(3);
    return text;
  };
  const auto answering = [](const std::string& json) {
    return New<Dictionary>(Dictionary{{"answer", json}});
  };
  // The arguments are found by their type: the 5 is passed over and the first dictionary is the
  // one that counts.
  EXPECT_EQ(heard({5, answering(R"({"a": "first"})"), answering(R"({"a": "second"})")}), "True first");
  EXPECT_EQ(heard({answering("[1]")}), "True");
  EXPECT_EQ(heard({}), "True");
  ExpectedError error("RunScript (Echo) Failure!");
  EXPECT_EQ(heard({New<Dictionary>(Dictionary{{"fail", true}})}), "False");
  // A call that fails on its way is tried again within the three seconds, so the caller hears only
  // the final True. A function that throws is reported as False instead.
  client.trouble = Failing("Echo", 1);
  EXPECT_EQ(heard({}), "True");
}

}  // namespace
}  // namespace Morvik::OnlineRecords
