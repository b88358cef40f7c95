/*
 * Tests that calls kept for a player arrive once, in order and with the time at which they were
 * made, whatever happens to the line, the session or the game. Restart plays a killed game: it
 * builds a new client from the saved text and the clock, while the store lives on as the backend's
 * side. A note goes through the kept calls and the line, where trouble may hinder it, to a
 * function that appends it to the player's notes. The tests compare these notes with the answers
 * heard.
 */
#include "engine/outside/backend/KeptCalls.h"

#include <gmock/gmock.h>

#include <optional>
#include <random>

#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/FunctionCall.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/scene/Client.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace engine {
namespace {

using testing::ElementsAre;

// A device on which the game can be killed. What it saves is a text in this process.
class KeptCallsDevice : public testing::Test {
 protected:
  using Trouble = BackendLine::Trouble;

  KeptCallsDevice() { Restart(); }

  // Of the old client only utc and saved are carried over, so a call that was not saved is gone.
  // session and answers stay, which lets a test ask for a player's waiting calls before he logs in
  // again.
  void Restart() {
    listener = nullptr;
    client.reset();
    client.emplace();
    listener = New<Object>();
    client->clock.SetUtc(utc);
    backend = &client->Of<Backend>();
    backend->line.Connect(store);
    // trouble is looked up at each call, so a test may change it at any time. An empty one means
    // no trouble.
    backend->line.trouble = [this](const BackendLine::Call& call) {
      return trouble ? trouble(call) : Trouble();
    };
    backend->AddFunction("Note", [](store::FunctionCall& call) {
      if (call.Flag("refused")) throw store::Refusal("No");
      const std::string notes = store::PlayerData::Note(call, call.caller, "notes").value_or("");
      store::PlayerData::SetNote(call, call.caller, "notes",
                                 Text::Format("{0}{1}@{2} ", notes, call.Text("text"), call.now));
      return "\"" + call.Text("text") + "\"";
    });
    backend->kept.Restore(saved);
    backend->kept.made.Add(listener.Get(), [this] { Save(); });
  }
  // The text is taken before anything is sent, so a call that reaches the backend is already in
  // what a killed game finds.
  void Save() {
    saved = backend->kept.Text();
    backend->kept.Send();
  }
  void LogIn(const std::string& device) {
    session = {};
    backend->LogIn(LoginKind::CustomId, device,
                   {listener.Get(), [this](const LoginResult& result) { session = result.session; }}, {});
    Pass(0.1);
  }
  // The text goes into the JSON as it is, and Notes splits at spaces, so it must hold neither
  // quotes nor spaces.
  void Note(const std::string& text, bool isRefused = false) {
    backend->KeepFunction(
        session, "Note",
        Text::Format(R"({{"text": "{0}", "refused": {1}}})", text, isRefused ? "true" : "false"),
        {listener.Get(),
         [this](const FunctionResult& result) {
           answers.push_back(result.error.empty() ? result.json : result.error);
         }},
        {listener.Get(), [this](const BackendError& error) { answers.push_back(error.Report()); }});
  }
  void EndSessions() {
    store->Transact(backend->Title(), utc,
                    [](store::Transaction& call) { call.db.Run("DELETE FROM tickets"); });
  }
  // Time moves in frames of 0.05 seconds; the 0.1 of LogIn are two of them. utc follows the
  // client's clock, so that Restart goes on from there.
  void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.05) client->Frame(0.05);
    utc = client->clock.Utc();
  }
  // What has reached the account of who is logged in, each as "text@time".
  std::vector<std::string> Notes() {
    // This reads past the line, so trouble has no effect here. Each entry ends with a space, and
    // the empty piece behind the last is dropped.
    std::string notes;
    store->Transact(backend->Title(), utc, [&](store::Transaction& call) {
      notes = store::PlayerData::Note(call, session.playerId, "notes").value_or("");
    });
    std::vector<std::string> all = Text::Split(notes, ' ');
    std::erase(all, "");
    return all;
  }

  const std::shared_ptr<BackendStore> store = std::make_shared<BackendStore>();
  double utc = 1000;
  std::function<Trouble(const BackendLine::Call&)> trouble;
  std::optional<Client> client;
  Ref<Object> listener;
  Backend* backend = nullptr;
  BackendSession session;
  std::string saved;
  std::vector<std::string> answers;
};

TEST_F(KeptCallsDevice, TheyWaitForTheBackendAndCountFromWhenTheyWereMade) {
  LogIn("a");
  trouble = [](const auto&) { return Trouble{.fails = true}; };
  Note("first");
  client->clock.SetUtc(utc = 2000);
  Note("second");
  Pass(10);
  EXPECT_THAT(answers, ElementsAre());
  client->clock.SetUtc(utc = 5000);
  Restart();
  trouble = nullptr;
  EXPECT_TRUE(backend->kept.AreWaiting(session.playerId));
  LogIn("a");
  Note("third");
  Pass(1);
  const std::vector<std::string> notes = Notes();
  ASSERT_EQ(notes.size(), 3u);
  for (const auto& [note, start] : {std::pair(0, "first@1000"), {1, "second@2000"}, {2, "third@5000"}})
    EXPECT_THAT(notes[note], testing::StartsWith(start));
  EXPECT_FALSE(backend->kept.AreWaiting(session.playerId));
}

TEST_F(KeptCallsDevice, TheyReachTheAccountForWhichTheyWereMadeAndNoOther) {
  LogIn("a");
  trouble = [](const auto&) { return Trouble{.fails = true}; };
  Note("hers");
  Pass(0.2);
  Restart();
  trouble = nullptr;
  // The call of a has come back with the saved text. It must wait through the session of b.
  LogIn("b");
  Note("his");
  Pass(3);
  EXPECT_EQ(Notes().size(), 1u);
  LogIn("a");
  Pass(3);
  ASSERT_EQ(Notes().size(), 1u);
  EXPECT_THAT(Notes()[0], testing::StartsWith("hers"));
}

TEST_F(KeptCallsDevice, ARefusalIsToldAndHoldsUpNobody) {
  std::vector<std::string> refusals;
  backend->kept.refused.Add(listener.Get(),
                            [&](const BackendError& error) { refusals.push_back(error.Report()); });
  LogIn("a");
  Note("refused", true);
  Note("second");
  // No callback is given, so only the refused event can tell of this one. The event puts the
  // call's name before the reason, while the callback of Note hears the bare "No".
  backend->SetDisplayName(session, std::string(1000, 'x'), {}, {});
  Pass(0.2);
  EXPECT_THAT(answers, ElementsAre("No", "\"second\""));
  EXPECT_THAT(refusals, ElementsAre("Note: No", testing::StartsWith("SetDisplayName: A name has")));
  EXPECT_EQ(Notes().size(), 1u);
}

TEST_F(KeptCallsDevice, ASessionThatIsOverIsNoRefusal) {
  LogIn("a");
  EndSessions();
  Note("patient");
  Pass(3);
  EXPECT_THAT(answers, ElementsAre());
  LogIn("a");
  Pass(0.2);
  EXPECT_THAT(answers, ElementsAre("\"patient\""));
}

TEST_F(KeptCallsDevice, NoneOvertakesThoseThatAreOnTheirWayWithAnEarlierSession) {
  LogIn("a");
  EndSessions();
  // LogIn lets only 0.1 seconds pass, so the first two are still on their way when the third is
  // made.
  trouble = [](const BackendLine::Call& call) { return Trouble{.delay = call.name == "Note" ? 0.5 : 0}; };
  Note("first");
  Note("second");
  LogIn("a");
  Note("third");
  Pass(3);
  EXPECT_THAT(answers, ElementsAre("\"first\"", "\"second\"", "\"third\""));
  EXPECT_EQ(Notes().size(), 3u);
}

TEST_F(KeptCallsDevice, NoneWasMadeBeforeItsAccount) {
  LogIn("a");
  trouble = [](const auto&) { return Trouble{.fails = true}; };
  // Only the client's clock is set back, to a time before the account was made at 1000. The note
  // has to count from 1000.
  client->clock.SetUtc(5);
  Note("gift");
  client->clock.SetUtc(utc = 2000);
  trouble = nullptr;
  Pass(3);
  EXPECT_THAT(Notes(), ElementsAre("gift@1000"));
}

TEST_F(KeptCallsDevice, OfScoresInAMinuteOnlyTheLastWaits) {
  LogIn("a");
  trouble = [](const auto&) { return Trouble{.fails = true}; };
  const size_t none = saved.size();
  // 500 steps of 0.05 seconds take 25 seconds, less than a minute. If all scores were kept, the
  // bound of 2000 characters would leave four for each.
  for (int32_t score = 1; score <= 500; score++) {
    backend->UpdateStatistics(session, {{"gold", score}}, {}, {});
    Pass(0.05);
  }
  EXPECT_LT(saved.size(), none + 2000);
  trouble = nullptr;
  Pass(3);
  EXPECT_FALSE(backend->kept.AreWaiting(session.playerId));
}

TEST_F(KeptCallsDevice, WhatCannotBeReadIsLeftOut) {
  LogIn("a");
  trouble = [](const auto&) { return Trouble{.fails = true}; };
  Note("whole");
  const size_t whole = saved.size();
  Note("half");
  const ExpectedError error("can't be read");
  // Halfway between both lengths lies within the second call. Lengths of 100 and 160, for example,
  // give 130, which becomes 128 as a multiple of four.
  saved.resize((whole + saved.size()) / 2 / 4 * 4);
  Restart();
  trouble = nullptr;
  LogIn("a");
  Pass(1);
  EXPECT_EQ(Notes().size(), 1u);
}

// Calls fail, their answers get lost or come late, sessions end, and the game is killed at any moment, also
// between an answer and the next save.
TEST_F(KeptCallsDevice, InARandomRunEachArrivesOnceAndInItsOrder) {
  std::mt19937 random(1);
  const auto below = [&](int32_t count) { return static_cast<int32_t>(random() % count); };
  int32_t made = 0;
  for (int32_t life = 0; life < RunLength(40, 3000); life++) {
    const int32_t health = below(4);
    // health is copied since the hook outlives this round of the loop. At 0 a call fails three
    // times in four, at 3 never. LogIn is spared, because the notes need its session.
    trouble = [&, health](const BackendLine::Call& call) {
      if (call.name == "LogIn") return Trouble();
      return Trouble{.delay = below(3) * 0.3, .fails = below(4) > health, .isSilent = below(4) > health};
    };
    LogIn("a");
    for (int32_t step = below(12); step > 0; step--) {
      if (below(4) == 0) EndSessions();
      for (int32_t calls = below(4); calls > 0; calls--) Note(ToText(++made));
      // Only a new call or this line renews the saved text. After a kill it may still hold
      // answered calls, which are then sent again and must not count twice.
      if (below(4) == 0) Save();
      if (below(3) == 0) LogIn("a");
      Pass(below(3) * 1.2 + 0.05);
    }
    Restart();
  }
  trouble = nullptr;
  LogIn("a");
  while (backend->kept.AreWaiting(session.playerId)) Pass(1);
  const std::vector<std::string> notes = Notes();
  ASSERT_EQ(std::ssize(notes), made);
  double last = 0;
  for (int32_t i = 0; i < made; i++) {
    // The @ keeps note 1 from matching 12. Equal times are fine, as several notes can be made in
    // one frame.
    ASSERT_THAT(notes[i], testing::StartsWith(ToText(i + 1) + "@"));
    const double time = Text::ParseDouble(notes[i].substr(notes[i].find('@') + 1)).value_or(0);
    ASSERT_GE(time, last);
    last = time;
  }
}

}  // namespace
}  // namespace engine
