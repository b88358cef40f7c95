/*
 * Checks the backend from the client's calls down to its SQLite store: accounts, player data,
 * groups, tokens, leaderboards, limits and crashes. Most tests go through Ask, which sends a call,
 * runs frames until the line is idle and returns the result or leaves a report in error. Where a
 * client has no call for something, a test works on the store directly in a transaction. UseFile
 * switches to a store on disk, which a second store or process can open too; the last tests use
 * this for lost power, a leaving client and killed writers.
 */
#include "engine/outside/backend/Backend.h"

#include <fcntl.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <filesystem>
#include <random>
#include <thread>

#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/FunctionCall.h"
#include "engine/outside/backend/store/Groups.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/outside/backend/store/Tickets.h"
#include "engine/scene/Client.h"
#include "tests/support/RunLength.h"
#include "tests/support/TemporaryFolder.h"

static std::atomic<int32_t> flushesToDisk = 0;

// In the place of the one that SQLite calls.
extern "C" int fdatasync(int file) {
  flushesToDisk++;
  // Goes to the kernel directly, since a call of fdatasync would end up in this function again.
  // The flush still takes place.
  return static_cast<int>(syscall(SYS_fdatasync, file));
}

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class BackendCalls : public testing::Test {
 protected:
  // Without this the title would list no gold, and Score would be refused.
  BackendCalls() { backend.AddStatistics({"gold"}); }

  // Sends a call and waits for its end. After an error the result is empty, and `error` has the report.
  template <class Result, class... Taken, class... Given>
  Result Ask(void (Backend::*call)(Taken...), const Given&... arguments) {
    // Starts out empty, and stays so when onError is called instead of onResult.
    Result answer{};
    int32_t ends = 0;
    error.clear();
    const auto onResult = [&](const Result& result) { answer = result, ends++; };
    const auto onError = [&](const BackendError& failure) { error = failure.Report(), ends++; };
    (backend.*call)(arguments..., {listener.Get(), onResult}, {listener.Get(), onError});
    // The call itself must not run a callback. They come in later frames, and exactly one of the
    // two comes, once.
    EXPECT_EQ(ends, 0);
    while (!backend.line.IsIdle()) client.Frame(0.02);
    EXPECT_EQ(ends, 1);
    return answer;
  }
  BackendSession LogIn(const std::string& device) {
    return Ask<LoginResult>(&Backend::LogIn, LoginKind::CustomId, device).session;
  }
  void Write(const BackendSession& session, const TextMap& data,
             DataPermission permission = DataPermission::Private) {
    Ask<Done>(&Backend::UpdateUserData, session, data, Backend::Keys(), permission);
  }
  // Its entries as "key=value".
  std::vector<std::string> Read(const BackendSession& session, const std::string& player,
                                const Backend::Keys& keys) {
    std::vector<std::string> entries;
    for (const auto& [key, value] : Ask<TextMap>(&Backend::GetUserData, session, player, keys))
      entries.push_back(key + "=" + value);
    return entries;
  }
  void Score(const BackendSession& session, int32_t value) {
    Ask<Done>(&Backend::UpdateStatistics, session, Map<std::string, int32_t>{{"gold", value}});
  }
  // Its rows as "position:value".
  std::vector<std::string> Board(const BackendSession& session, int32_t count,
                                 std::optional<int64_t> version = {}) {
    // Kept in the fixture, so that a test can read the version, the next reset and the statistics
    // after comparing the rows.
    board = Ask<LeaderboardResult>(&Backend::GetLeaderboardAroundPlayer, session, "gold", count, version);
    std::vector<std::string> rows;
    for (const LeaderboardEntry& entry : board.entries)
      rows.push_back(Text::Format("{0}:{1}", entry.position, entry.value));
    return rows;
  }
  // Connects a newly opened store. Called again it opens the same file afresh, so what follows is
  // read from what the file holds.
  void UseFile() { backend.line.Connect(std::make_shared<BackendStore>(File())); }
  std::string File() const { return folder.Path() + "/store/backend.db"; }

  // Stands before the client and is therefore destroyed after it, when the store in the folder is
  // no longer in use.
  TemporaryFolder folder;
  Client client;
  Backend& backend = client.Of<Backend>();
  // The callbacks are bound to this object, and the Ref carries it through the frames that Ask
  // runs.
  Ref<Object> listener = New<Object>();
  std::string error;
  LeaderboardResult board;
};

TEST_F(BackendCalls, ADeviceFindsItsAccountAgainInItsOwnTitle) {
  const auto first = Ask<LoginResult>(&Backend::LogIn, LoginKind::CustomId, "phone");
  const auto second = Ask<LoginResult>(&Backend::LogIn, LoginKind::CustomId, "phone");
  EXPECT_TRUE(first.newlyCreated);
  EXPECT_FALSE(second.newlyCreated);
  EXPECT_EQ(first.session.playerId, second.session.playerId);
  // Each login gives out a new ticket for the same player.
  EXPECT_NE(first.session.ticket, second.session.ticket);

  // Accounts belong to a title: the same device gets another player here, the old session isn't
  // known, and players of the first title can't be found.
  backend.SetTitle({.id = "another", .data = {}, .catalog = {}, .resetPeriods = {}});
  const BackendSession elsewhere = LogIn("phone");
  EXPECT_NE(elsewhere.playerId, first.session.playerId);
  Ask<AccountInfo>(&Backend::GetAccountInfo, first.session);
  EXPECT_EQ(error, "GetAccountInfo: Not logged in");
  Ask<bool>(&Backend::AddFriend, elsewhere, first.session.playerId);
  EXPECT_THAT(error, HasSubstr("no such player"));
}

TEST_F(BackendCalls, APlayerReachesOnlyWhatIsHisOrPublic) {
  // The store's clock is set by hand, so that the times below can be compared exactly.
  backend.line.Store()->SetTime(1000);
  const BackendSession anna = LogIn("a"), ben = LogIn("b");
  // As SQL the quote would end a text and the rest would be a command. It has to pass as a plain
  // key and as a plain value.
  const std::string odd = "'); DROP TABLE data; --";
  Write(anna, {{odd, "mine"}});
  backend.line.Store()->SetTime(1500);
  Write(anna, {{"Info", odd}}, DataPermission::Public);
  // Ben asks for three keys and gets two: the private one is left out without an error. The store
  // itself keeps lastActive, and 1500 is the time of Anna's last write, not of her login at 1000.
  EXPECT_THAT(Read(ben, anna.playerId, {odd, "Info", "lastActive"}),
              ElementsAre("Info=" + odd, "lastActive=1500"));
  Ask<bool>(&Backend::AddFriend, ben, anna.playerId);
  EXPECT_EQ(Ask<std::vector<FriendInfo>>(&Backend::GetFriends, ben).at(0).lastLogin, 1500);
  EXPECT_THAT(Read(anna, anna.playerId, {odd}), ElementsAre(odd + "=mine"));

  // A real ticket together with another player's id is no login.
  Write({anna.playerId, ben.ticket}, {{"Info", "forged"}});
  EXPECT_THAT(error, HasSubstr("Not logged in"));
  Write({}, {{"Info", "forged"}});
  EXPECT_THAT(error, HasSubstr("Not logged in"));
  // Players may not write lastActive, and the refusal covers the whole call: Info keeps its old
  // value instead of "half".
  Write(anna, {{"Info", "half"}, {"lastActive", "9"}});
  EXPECT_THAT(Read(anna, anna.playerId, {"Info"}), ElementsAre("Info=" + odd));

  // The group is filled through the store. The client calls that follow just read it, and Ben, who
  // isn't a member, learns neither its members nor Anna's groups.
  backend.line.Store()->Transact(backend.Title(), 0, [&](store::Transaction& call) {
    store::Groups::Add(call, "squad", anna.playerId);
  });
  EXPECT_THAT(Ask<Backend::Keys>(&Backend::GetGroupMembers, anna, "squad"), ElementsAre(anna.playerId));
  EXPECT_THAT(Ask<Backend::Keys>(&Backend::GetGroupMembers, ben, "squad"), IsEmpty());
  EXPECT_THAT(error, HasSubstr("not in this group"));
  EXPECT_THAT(Ask<Backend::Keys>(&Backend::GetMembership, anna, anna.playerId, "title_player_account"),
              ElementsAre("squad"));
  EXPECT_THAT(Ask<Backend::Keys>(&Backend::GetMembership, ben, anna.playerId, "title_player_account"),
              IsEmpty());
}

TEST_F(BackendCalls, TokensAreGoodForOnePlayerAndApplicationAndNotInTheFile) {
  UseFile();
  const BackendSession anna = LogIn("the id of a device"), ben = LogIn("b");
  const auto token = Ask<std::string>(&Backend::GetMultiplayerToken, anna, "hunt");
  // A second store on the same file, which knows the token from there alone.
  BackendStore roomServer(File());
  EXPECT_TRUE(roomServer.CheckToken("hunt", anna.playerId, token));
  EXPECT_FALSE(roomServer.CheckToken("hunt", ben.playerId, token));
  EXPECT_FALSE(roomServer.CheckToken("race", anna.playerId, token));
  // The ticket of a login isn't taken for a token, even from the right player.
  EXPECT_FALSE(roomServer.CheckToken("hunt", anna.playerId, anna.ticket));
  EXPECT_FALSE(roomServer.CheckToken("hunt", "", ""));

  std::string main, journal;
  FileSystem::Read(File(), main);
  // SQLite may still have recent writes in the journal beside the main file, so both are searched.
  FileSystem::Read(File() + "-wal", journal);
  // Shows that the search does see the data; with two empty texts the checks below would pass for
  // nothing.
  EXPECT_THAT(main + journal, HasSubstr(anna.playerId));
  for (const std::string& secret : {token, anna.ticket, std::string("the id of a device")})
    EXPECT_THAT(main + journal, Not(HasSubstr(secret)));
  using std::filesystem::perms;
  EXPECT_EQ(std::filesystem::status(File()).permissions(), perms::owner_read | perms::owner_write);
}

TEST_F(BackendCalls, ASignInNeedsItsProofAndBelongsToOneAccount) {
  const BackendSession anna = LogIn("a"), ben = LogIn("b");
  // A proof has to be issued first; a made-up one links nothing.
  Ask<Done>(&Backend::Link, anna, LoginKind::Google, "guessed", false);
  EXPECT_THAT(error, HasSubstr("not confirmed"));
  const auto code = Ask<std::string>(&Backend::IssueSignInProof, LoginKind::Google, "user");
  Ask<Done>(&Backend::Link, anna, LoginKind::Google, code, false);
  // The same proof is taken more than once, but the Google account already belongs to Anna.
  Ask<Done>(&Backend::Link, ben, LoginKind::Google, code, false);
  EXPECT_THAT(error, HasSubstr("another account"));
  EXPECT_EQ(Ask<LoginResult>(&Backend::LogIn, LoginKind::Google, code).session.playerId, anna.playerId);
  // Anna still has Google, so the device may go. After that Google is her last login and can't be
  // unlinked.
  Ask<Done>(&Backend::Unlink, anna, LoginKind::CustomId);
  Ask<Done>(&Backend::Unlink, anna, LoginKind::Google);
  EXPECT_THAT(error, HasSubstr("only way"));
  EXPECT_TRUE(Ask<AccountInfo>(&Backend::GetAccountInfo, anna).hasGoogle);
}

TEST_F(BackendCalls, ADeviceKeepsAWayIntoEachOfItsAccounts) {
  UseFile();
  const std::string anna = LogIn("phone").playerId;
  const BackendSession ben = LogIn("tablet");
  const auto accounts = [&](const std::string& device) {
    std::vector<std::string> ids;
    for (const BackendSession& session :
         Ask<std::vector<BackendSession>>(&Backend::FindAccounts, LoginKind::AndroidDevice, device)) {
      // A session that was found must work at once, so each one is used for a call.
      EXPECT_EQ(Ask<AccountInfo>(&Backend::GetAccountInfo, session).playerId, session.playerId);
      ids.push_back(session.playerId);
    }
    return ids;
  };
  // Ben takes over the phone. A login there now gives his account, and Anna's comes second in the
  // list instead of being lost.
  Ask<Done>(&Backend::Link, ben, LoginKind::CustomId, "phone", false);
  EXPECT_EQ(LogIn("phone").playerId, ben.playerId);
  EXPECT_THAT(accounts("phone"), ElementsAre(ben.playerId, anna));
  EXPECT_THAT(accounts("tablet"), ElementsAre(ben.playerId));
  EXPECT_THAT(accounts("unknown"), IsEmpty());

  // As a store was before devices had several.
  backend.line.Store()->Transact(backend.Title(), 0, [&](store::Transaction& call) {
    // Puts Anna's device back into the logins table and empties devices, so the store opened next
    // has to find her from the old row.
    call.db.Run("INSERT INTO logins SELECT title, 0, identity, player FROM devices WHERE player = ?", {anna});
    call.db.Run("DELETE FROM devices");
  });
  UseFile();
  EXPECT_EQ(LogIn("phone").playerId, anna);
}

TEST_F(BackendCalls, AFunctionThatFailsLeavesNothingBehind) {
  backend.AddFunction("Half", [](store::FunctionCall& call) {
    store::PlayerData::Write(call, call.caller, "note", call.Text("note"), DataPermission::Private);
    call.Log("written");
    // Comes after the write, so the note "second" has to be undone with the rest of the
    // transaction.
    if (call.Flag("fail")) throw store::Refusal("No");
    return "[1]";
  });
  const BackendSession anna = LogIn("a");
  EXPECT_EQ(Ask<FunctionResult>(&Backend::RunFunction, anna, "Half", R"({"note": "first"})").json, "[1]");
  const auto failed =
      Ask<FunctionResult>(&Backend::RunFunction, anna, "Half", R"({"note": "second", "fail": true})");
  // The refusal arrives as a result with its error filled in, not through onError. That is how the
  // log lines get out although the data was rolled back.
  EXPECT_EQ(failed.error, "No");
  EXPECT_THAT(failed.logs, ElementsAre("written"));
  EXPECT_THAT(Read(anna, anna.playerId, {"note"}), ElementsAre("note=first"));
  EXPECT_EQ(Ask<FunctionResult>(&Backend::RunFunction, anna, "Other", "").error, "There is no such function");
}

TEST_F(BackendCalls, ALeaderboardShowsTheRowsAroundThePlayerAndKeepsOldVersions) {
  // With a period of 100, time 750 lies in version 750 / 100 = 7, which ends at 800.
  backend.SetTitle({.id = "game", .data = {}, .catalog = {}, .resetPeriods = {{"gold", 100}}});
  backend.line.Store()->SetTime(750);
  std::vector<BackendSession> players;
  for (int32_t value : {50, 40, 30, 30, 20, 10}) {
    players.push_back(LogIn(ToText(players.size())));
    Score(players.back(), value);
  }
  Score(players[2], 30);  // the same value again doesn't put him behind
  // The window holds three rows with the player in the middle, and shifts at both ends to stay
  // full: the first player sees 0 to 2, the last 3 to 5.
  EXPECT_THAT(Board(players[0], 3), ElementsAre("0:50", "1:40", "2:30"));
  EXPECT_THAT(Board(players[5], 3), ElementsAre("3:30", "4:20", "5:10"));
  EXPECT_THAT(Board(players[2], 3), ElementsAre("1:40", "2:30", "3:30"));
  // Two players have 30, and the one who reached it first stays ahead.
  EXPECT_EQ(board.entries[1].playerId, players[2].playerId);
  EXPECT_EQ(board.entries[1].statistics["gold"], 30);
  EXPECT_EQ(board.version, 7);
  EXPECT_EQ(board.nextReset, 800);

  const BackendSession late = LogIn("late");
  // Without a score there is no row to centre on, so the top of the board is shown.
  EXPECT_THAT(Board(late, 2), ElementsAre("0:50", "1:40"));
  backend.line.Store()->SetTime(800);
  // At 800 the next version begins and is empty, while version 7 can still be asked for by its
  // number.
  EXPECT_THAT(Board(players[3], 3), IsEmpty());
  EXPECT_EQ(board.version, 8);
  EXPECT_THAT(Board(players[3], 1, 7), ElementsAre("3:30"));
  // In an old version a player without a row gets nothing, unlike in the running one above.
  EXPECT_THAT(Board(late, 1, 7), IsEmpty());
}

TEST_F(BackendCalls, StatisticsThatTheTitleDoesNotListAreRefusedAndNotReadFromAnOldStore) {
  const BackendSession anna = LogIn("a");
  Score(anna, 5);
  // One unknown name refuses the whole update: gold stays at 5.
  Ask<Done>(&Backend::UpdateStatistics, anna, Map<std::string, int32_t>{{"gold", 6}, {"silver", 1}});
  EXPECT_THAT(error, HasSubstr("no such statistic"));
  // Puts a row for silver past the check, as an older store may have one. The answer must leave it
  // out and hold gold alone.
  backend.line.Store()->Transact(backend.Title(), 0, [&](store::Transaction& call) {
    call.db.Run("INSERT INTO scores (title, statistic, version, player, value) VALUES (?, 'silver', 0, ?, 1)",
                {call.title.id, anna.playerId});
  });
  EXPECT_THAT(Board(anna, 1), ElementsAre("0:5"));
  EXPECT_EQ(board.entries[0].statistics.size(), 1u);
}

TEST_F(BackendCalls, ADeviceReplacesOnlyTheChangesThatItKnows) {
  const BackendSession anna = LogIn("a");
  // An update tells how many changes of each device it knows. After phone:2 is stored, one that
  // knows just phone:1 is refused, and phone:2 tablet:1 is taken. The last is refused although it
  // knows both of these, because the uncounted update with 7 came in between.
  const std::pair<TextMap, bool> updates[] = {{{{"money", "5"}, {"changes", "phone:2"}}, true},
                                              {{{"money", "1"}, {"changes", "phone:1 tablet:9"}}, false},
                                              {{{"money", "6"}, {"changes", "phone:2 tablet:1"}}, true},
                                              {{{"money", "7"}}, true},  // by a client that doesn't count
                                              {{{"money", "8"}, {"changes", "phone:3 tablet:1"}}, false}};
  for (const auto& [data, isTaken] : updates) {
    Write(anna, data);
    EXPECT_EQ(error.empty(), isTaken) << error;
  }
  EXPECT_EQ(Ask<TextMap>(&Backend::GetUserData, anna, anna.playerId, Backend::Keys{"money"})["money"], "7");
}

TEST_F(BackendCalls, NobodyFillsTheStore) {
  const BackendSession anna = LogIn("a");
  // One value near the limit for a player's data, and a key that is too long.
  const std::string longKey(300, 'k'), megabyte(1'000'000, 'x');
  Write(anna, {{"one", megabyte}});
  EXPECT_EQ(error, "");
  Write(anna, {{"one", megabyte}});
  EXPECT_EQ(error, "") << "what is replaced doesn't count";
  TextMap many;
  // The values are empty, so it is the number of entries that is refused and not their size.
  for (int32_t i = 0; i < 301; i++) many.set(ToText(i), "");
  for (const TextMap& data : {TextMap{{"two", megabyte}}, TextMap{{longKey, ""}}, many}) {
    Write(anna, data);
    EXPECT_NE(error, "");
  }
  // With the time of her last call, and the count of her changes.
  EXPECT_EQ(Ask<TextMap>(&Backend::GetUserData, anna, anna.playerId, Backend::Keys()).size(), 3u);

  Ask<std::string>(&Backend::IssueSignInProof, LoginKind::Google, longKey);
  EXPECT_NE(error, "");
  Ask<LoginResult>(&Backend::LogIn, LoginKind::CustomId, std::string(5000, 'd'));
  EXPECT_NE(error, "");
  backend.line.Store()->Transact(backend.Title(), 0, [&](store::Transaction& call) {
    // Issues 4000 tickets of two kinds, one kind for a new application each time. Issuing has to
    // drop older ones, or the table would grow with each call.
    for (int32_t i = 0; i < 2000; i++) {
      store::Tickets::Issue(call.db, store::Tickets::ForSignIn(LoginKind::Google), ToText(i));
      store::Tickets::Issue(call.db, store::Tickets::ForRooms(ToText(i)), anna.playerId);
    }
    EXPECT_LE(call.db.Texts("SELECT hash FROM tickets").size(), 1100u);
  });
}

TEST_F(BackendCalls, WhatIsAnsweredOutlastsAPowerFailure) {
  UseFile();
  const BackendSession anna = LogIn("a");
  // Read after the login, whose own flushes must not count.
  const int32_t before = flushesToDisk;
  Write(anna, {{"gift", "taken"}});
  EXPECT_GT(flushesToDisk, before);
}

TEST_F(BackendCalls, AStoreThatCannotBeOpenedAnswersWithErrorsUntilItCan) {
  // A file with the folder's name keeps the store from making its folder. UseFile still succeeds,
  // and the failure shows in the calls.
  folder.Write("store", "a file where its folder belongs");
  UseFile();
  LogIn("a");
  EXPECT_THAT(error, HasSubstr("The store has failed"));
  EXPECT_TRUE(client.Of<Mishaps>().Has(Mishap::BackendFailed));
  // Called directly and not through the line, the store throws.
  EXPECT_THROW(backend.line.Store()->CheckToken("hunt", "a", "token"), std::runtime_error);
  // The same store object is used again without a new UseFile, so it must try once more to open
  // its file.
  FileSystem::Delete(folder.Path() + "/store");
  EXPECT_THAT(LogIn("a").playerId, Not(IsEmpty()));
}

TEST_F(BackendCalls, WhatAClientSendsLastStillArrives) {
  UseFile();
  const BackendSession anna = LogIn("a");
  {
    Client leaving;
    leaving.Of<Backend>().line.Connect(std::make_shared<BackendStore>(File()));
    // No frame runs after these calls, and the client ends with the block. Its end must wait until
    // they are written, in order, so that 20 is the last.
    for (int32_t i = 1; i <= 20; i++)
      leaving.Of<Backend>().UpdateUserData(anna, {{"last", ToText(i)}}, {}, DataPermission::Private, {}, {});
  }
  EXPECT_THAT(Read(anna, anna.playerId, {"last"}), ElementsAre("last=20"));
}

// Writes two large entries that are always alike, until it is killed.
[[noreturn]] void WriteForEver(const std::string& file, const TitleSettings& title, int started) {
  try {
    BackendStore store(file);
    for (int32_t i = 0;; i++) {
      store.Transact(title, 0, [&](store::Transaction& call) {
        // Each transaction logs in anew, which makes the victim its caller.
        store::Accounts::LogIn(call, LoginKind::CustomId, "victim");
        // Differs from round to round, so entries from two transactions can't be taken for alike.
        const std::string value = ToText(getpid() + i) + std::string(20'000, '.');
        store::PlayerData::Write(call, call.caller, "one", value, DataPermission::Public);
        // Reports in the middle of the second transaction: the first is complete by then, so both
        // entries exist, and one of the new pair is written without the other.
        if (i == 1 && write(started, "!", 1) != 1) _exit(1);
        store::PlayerData::Write(call, call.caller, "two", value, DataPermission::Public);
      });
    }
  } catch (...) {
    // Leaves without unwinding into the test program, of which this process is a copy. The killer
    // then sees an exit instead of a signal.
    _exit(1);
  }
}

TEST_F(BackendCalls, AProgramThatIsKilledWhileItWritesHarmsNobody) {
  // A connection must not cross a fork: the writers come from a parent that is made before the store is
  // opened.
  int orders[2], reports[2];
  // The single | makes sure that both pipes are created.
  ASSERT_EQ(pipe(orders) | pipe(reports), 0);
  const pid_t killer = fork();
  if (killer == 0) {
    // While this copy of the writing end is open, the read below would never see the end of the
    // pipe, and the killer would never finish.
    close(orders[1]);
    std::minstd_rand random(1);
    int started[2];
    for (char sign; read(orders[0], &sign, 1) == 1;) {
      if (pipe(started) != 0) _exit(1);
      const pid_t writer = fork();
      if (writer == 0) WriteForEver(File(), backend.Title(), started[1]);
      // Without its own copy, the killer's read returns when the writer fails before its sign,
      // instead of waiting for ever.
      close(started[1]);
      // Waits up to 5 milliseconds more, so that the kill falls on different moments of the
      // writer's work.
      if (read(started[0], &sign, 1) == 1) usleep(random() % 5000);
      close(started[0]);
      kill(writer, SIGKILL);
      int status = 0;
      // The writer is gone before the report is sent. "k" means that the signal ended it, "e" that
      // it left by itself after an error.
      waitpid(writer, &status, 0);
      if (write(reports[1], WIFSIGNALED(status) ? "k" : "e", 1) != 1) _exit(1);
    }
    _exit(0);
  }
  // If the killer dies, the read below can then see the end of the pipe.
  close(reports[1]);

  UseFile();
  const BackendSession victim = LogIn("victim"), other = LogIn("other");
  Ask<bool>(&Backend::AddFriend, victim, other.playerId);
  Score(victim, 5);
  // Lets the test go on with its own calls while it looks for the report.
  fcntl(reports[0], F_SETFL, O_NONBLOCK);
  for (int32_t round = 0; round < RunLength(8, 100) && !HasFailure(); round++) {
    EXPECT_EQ(write(orders[1], "!", 1), 1);
    char end = 0;
    for (bool isOver = false; !isOver;) {
      // -1 means that no report is there yet. A closed pipe gives 0 and ends the loop too, but
      // leaves end at 0, which fails the check for 'k'.
      isOver = read(reports[0], &end, 1) >= 0;
      // Writes to the same file while the other process does; neither side may hear an error from
      // that.
      Score(other, round + 10);
      EXPECT_EQ(error, "");
      TextMap entries =
          Ask<TextMap>(&Backend::GetUserData, other, victim.playerId, Backend::Keys{"one", "two"});
      EXPECT_EQ(error, "");
      const std::string one = entries["one"];
      // A reader must see both entries of a transaction or neither. EXPECT_TRUE doesn't print the
      // values, which have over 20,000 characters each.
      EXPECT_TRUE(one == entries["two"]);
      // isOver is set before the entries are read, so the last pass looks at the file after the
      // kill. By then at least one transaction was complete.
      EXPECT_TRUE(!isOver || !one.empty());
    }
    EXPECT_EQ(end, 'k') << "The writer has heard an error";
    // Opens the file again after the kill, to check that earlier data has come through: both
    // scores and the friend.
    UseFile();
    const BackendSession again = LogIn("victim");  // the writer's many logins have ended the first session
    // The other player's score starts at 10 and grows with each round, so it stays ahead of the
    // victim's 5.
    EXPECT_THAT(Board(again, 2), ElementsAre(Text::Format("0:{0}", round + 10), "1:5"));
    EXPECT_EQ(Ask<std::vector<FriendInfo>>(&Backend::GetFriends, again).size(), 1u);
  }
  // Closing the orders ends the killer's loop, so this has to come before the wait for it.
  for (int end : {orders[0], orders[1], reports[0]}) close(end);
  waitpid(killer, nullptr, 0);
}

}  // namespace
}  // namespace engine
