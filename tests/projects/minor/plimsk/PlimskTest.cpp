/*
 * Plays the Plimsk game through simulated touches, clicks and passing time, and checks its boards,
 * pages, stored data and adverts. Launch builds a client on the test's data folder and waits for a
 * board and a piece; calling it again restarts the game on what was stored. Play has to open the
 * board's page before swipes count, Swipe sends one drag and waits until the roll ends, and Paint
 * feeds it the swipes found by Solve. Board, Piece and Levels ask the running client anew at each
 * call, because boards and clients are replaced during a test.
 */
#include <algorithm>
#include <array>
#include <bitset>
#include <optional>
#include <unordered_set>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/plimsk/board/CellPlimsk.h"
#include "projects/minor/plimsk/board/FieldPlimsk.h"
#include "projects/minor/plimsk/board/GameControllerPlimsk.h"
#include "projects/minor/plimsk/board/UnitPlimsk.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/Stock.h"
#include "tests/support/TestClient.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

using engine::Vector2;

// Swipes that paint the whole board, found by trying all of them.
std::vector<std::string> Solve(const FieldPlimsk& board) {
  using Cells = std::bitset<128>;
  // A state of the search: where the piece rests together with what is painted by then. The same
  // cell with another painting is another state.
  struct Stand {
    size_t cell;
    Cells painted;
    size_t from;  // the stand before it
    // Index into directions of the swipe that led here. The first stand has none, and its value is
    // never read.
    size_t direction;
  };
  const std::array<std::string, 4> directions{"up", "down", "right", "left"};
  const auto& cells = board.Cells();
  const auto numberOf = [&](CellPlimsk* cell) -> size_t {
    return std::find(cells.begin(), cells.end(), cell) - cells.begin();
  };
  // One bit for each index in Cells(). A bitset throws std::out_of_range when a bit beyond its 128
  // is set, so a larger board ends the test there.
  Cells all;
  // Where each ends, and what it paints.
  std::vector<std::array<std::pair<size_t, Cells>, 4>> paths(cells.size());
  // Where a roll ends is taken to depend only on the cell and the direction, not on the paint, so
  // GetPath is asked once for each pair and the search just looks the answer up.
  for (size_t i = 0; i < cells.size(); i++) {
    all.set(i);
    for (size_t d = 0; d < directions.size(); d++) {
      auto& [end, painted] = paths[i][d];
      // With a wall right beside the cell the path is empty: the piece stays where it is and
      // nothing is painted.
      end = i;
      // The assignment inside the call leaves end at the last cell of the path, so GetPath has to
      // list the cells in rolling order.
      for (CellPlimsk* cell : board.GetPath(cells[i], directions[d])) painted.set(end = numberOf(cell));
    }
  }
  Stand start{numberOf(board.GetStart()), {}, 0, 0};
  // Cells of type None need no paint and marked ones have it already. Setting their bits
  // beforehand keeps the goal reachable and lets the search go on from a half painted board.
  for (size_t i = 0; i < cells.size(); i++)
    start.painted[i] = i == start.cell || cells[i]->Type() == CellPlimskType::None || cells[i]->Marked();

  // Serves as queue and as history. Stands are examined in the order they were added, so those
  // reached by fewer swipes come first and the way returned is a shortest one.
  std::vector<Stand> stands{start};
  // The paintings already met at each cell. Without them a piece rolling to and fro between two
  // walls would fill the queue for ever.
  std::vector<std::unordered_set<Cells>> seen(cells.size());
  for (size_t i = 0; i < stands.size(); i++) {
    // A copy, because push_back below may move the vector's elements.
    const Stand stand = stands[i];
    if (stand.painted == all) {
      std::vector<std::string> way;
      // Follows the links back to stand 0, which gives the swipes last to first. A board that is
      // painted from the start gives an empty way.
      for (size_t at = i; at != 0; at = stands[at].from) way.push_back(directions[stands[at].direction]);
      std::ranges::reverse(way);
      return way;
    }
    for (size_t d = 0; d < directions.size(); d++) {
      const auto& [end, painted] = paths[stand.cell][d];
      const Stand next{end, stand.painted | painted, i, d};
      if (seen[end].insert(next.painted).second) stands.push_back(next);
    }
  }
  // An unsolvable board gives an empty way too; Paint notices it because the board isn't over
  // afterwards.
  return {};
}

class Plimsk : public testing::Test {
 protected:
  // The given files count for this start only. A later Launch() without them brings back the
  // game's own boards, while the data folder keeps what was stored. The clock is set to the same
  // moment at each start.
  void Launch(std::map<std::string, std::string> files = {}) {
    client.reset();
    client.emplace(TestSetup{.project = "plimsk",
                             .files = std::move(files),
                             .dataFolder = folder.Path(),
                             .prepare = [](engine::Client& fresh) { fresh.clock.SetUtc(1861876800); }});
    // Both lookups give null until the objects exist, so they can serve as the condition.
    RunUntil(*client, "the menu has its board", [&] { return Board() && Piece(); });
    client->Run(0.1);
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->Run(0.4);
  }
  // A failed ASSERT leaves only this method; the calling test goes on.
  void Play() {
    Tap("Play");
    ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
  }
  // A short one, with a finger that isn't quite steady.
  void Swipe(const std::string& direction) {
    // Screen y grows upwards. Three steps make 42 pixels along the way and 3 across it: "right"
    // leads from (540, 960) to (582, 957), so the game has to go by the longer side. Any other
    // word than the three tested here counts as right.
    const Vector2 way = direction == "up"     ? Vector2{1, 14}
                        : direction == "down" ? Vector2{-1, -14}
                        : direction == "left" ? Vector2{-14, 1}
                                              : Vector2{14, -1};
    auto& input = client->Of<engine::Input>();
    Vector2 place{540, 960};
    input.BeginTouch(0, place);
    client->driver.Frame();
    for (int step = 0; step < 3; step++) {
      input.MoveTouch(0, place += way);
      client->driver.Frame();
    }
    input.EndTouch(0, place);
    // Lets the game take in the release before the wait looks at the piece.
    client->driver.Frame();
    RunUntil(*client, "the piece rests", [&] { return !Piece()->IsRolling(); });
  }
  // The way is worked out once, before the first swipe, so the swipes must run in this order and
  // none may be lost.
  void Paint() {
    for (const std::string& direction : Solve(*Board())) Swipe(direction);
    ASSERT_TRUE(Board()->IsOver());
  }

  FieldPlimsk* Board() { return client->scenes.First<FieldPlimsk>(); }
  UnitPlimsk* Piece() { return client->scenes.First<UnitPlimsk>(); }
  static DataLevels* Levels() { return ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes); }
  static int64_t Moves() {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.moves.session")->Value();
  }
  // Includes the start cell, so a fresh corner board gives 1.
  int64_t Painted() {
    return std::ranges::count_if(Board()->Cells(), [](CellPlimsk* cell) { return cell->Marked(); });
  }

  // Stands before client, so it is destroyed after it and outlives everything the client does with
  // the folder.
  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
  // These lines tell developers of each start.
  engine::ExpectedError start{"StartGame", engine::ExpectedError::anyNumber};
  engine::ExpectedError placed{"start game! Field:", engine::ExpectedError::anyNumber};
};

// Rolling right leads towards smaller x and rolling up towards smaller z. From the start, "right"
// passes -1 and rests at -2, then "up" reaches the cell at z -1. The painted cells therefore count
// 1, 3, 4 over two moves.
constexpr const char* cornerBoard = R"({
  "template": "Board/Board",
  "FieldPlimsk": {"keyMaterial": "Board/Paints/Sea"},
  "children": {
    "Start": {"template": "Board/Cell", "CellPlimsk": {"isStart": true}},
    "Cell": [
      {"template": "Board/Cell", "Transform": {"position": [-1, 0, 0]}},
      {"template": "Board/Cell", "Transform": {"position": [-2, 0, 0]}},
      {"template": "Board/Cell", "Transform": {"position": [-2, 0, -1]}}
    ]
  }
})";

// Two swipes round a corner end the level.
class PlimskCorner : public Plimsk {
 protected:
  // The recorders join after the start, so they hold nothing of what the game reports while it
  // launches.
  void SetUp() override {
    Launch({{"Prefabs/Stages/stages.0.json", cornerBoard}});
    ads = ServiceRecorder::Add<AdsRecorder>();
    analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  }

  AdsRecorder* ads = nullptr;
  AnalyticsRecorder* analytics = nullptr;
};

// A finger shakes when it comes down.
TEST_F(PlimskCorner, AFingerThatStillMovesAfterARollStartsTheNextOne) {
  Play();
  auto& input = client->Of<engine::Input>();
  Vector2 place{540, 960};
  const auto move = [&](const Vector2& way, int32_t frames) {
    for (int32_t i = 0; i < frames; i++) {
      input.MoveTouch(0, place += way);
      client->driver.Frame();
    }
  };
  input.BeginTouch(0, place);
  client->driver.Frame();
  // One pixel upwards is a tremble and must not settle the direction.
  move({0, 1}, 1);
  // 480 pixels without a pause are still a single move, since the piece already lies at the wall.
  move({12, 0}, 40);
  EXPECT_EQ(Painted(), 3);
  EXPECT_EQ(Moves(), 1);
  // The finger was never lifted: turning it is enough for a second roll.
  move({0, 12}, 20);  // where the last cell is
  EXPECT_EQ(Painted(), 4);
  EXPECT_EQ(Moves(), 2);
}

TEST_F(PlimskCorner, TheListOfLevelsScrollsAfterABoardToo) {
  Play();
  Tap("GameMode(Clone)/Home");
  Tap("Tiles/Levels");
  const auto* item = client->driver.Find("Levels(Clone)/Window/Levels/Rows")->transform->Child(6);
  const auto corners = As<engine::Rectangle>(item)->WorldCorners();
  // Corners 0 and 2 lie opposite each other, so this is the middle of the row.
  const Vector2 place{(corners[0].x + corners[2].x) / 2, (corners[0].y + corners[2].y) / 2};
  auto& input = client->Of<engine::Input>();
  input.BeginTouch(0, place);
  client->driver.Frame();
  // A drag of 20 pixels that begins on a row has to scroll the list. Taken for a click, it would
  // open that row's level and leave the page.
  input.MoveTouch(0, place + Vector2{0, 20});
  client->driver.Frame();
  input.EndTouch(0, place + Vector2{0, 20});
  client->Run(0.4);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Levels);
  EXPECT_EQ(Levels()->Current(), 0);
}

TEST_F(PlimskCorner, ASwipeBeginsWhereTheMouseIsPressed) {
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::GameMode});
  client->Run(0.1);
  auto& input = client->Of<engine::Input>();
  input.MoveMouse({540, 300});
  client->driver.Frame();
  // The pointer jumps 660 pixels up and is pressed within the same frame. Measured from the old
  // place, the swipe would go up, where the start has a wall; measured from the press, it goes 60
  // pixels right.
  input.MoveMouse({540, 960});
  input.Press(engine::Key::Primary);
  client->driver.Frame();
  input.MoveMouse({600, 960});
  client->driver.Frame();
  input.Release(engine::Key::Primary);
  client->driver.Frame();
  RunUntil(*client, "the piece rests", [&] { return !Piece()->IsRolling(); });
  EXPECT_EQ(Painted(), 3);
}

TEST_F(PlimskCorner, TheLastCellEndsTheLevel) {
  EXPECT_EQ(Painted(), 1);
  Swipe("right");
  EXPECT_EQ(Painted(), 1);  // the menu lies over the board
  Play();
  client->Run(1);
  Swipe("left");  // against the wall
  EXPECT_EQ(Moves(), 0);
  Swipe("right");
  EXPECT_EQ(Painted(), 3);
  EXPECT_EQ(Moves(), 1);
  Swipe("up");
  EXPECT_EQ(Painted(), 4);
  EXPECT_EQ(Moves(), 2);
  EXPECT_EQ(Board()->Cells()[3]->Renderer()->SharedMaterial(), Board()->KeyMaterial());
  // Progress moves on together with the last cell, while the result page and its report come only
  // after a delay.
  EXPECT_EQ(Levels()->Current(), 1);
  // The board is over, so this swipe must not be counted although the way down is free.
  Swipe("down");
  EXPECT_EQ(Moves(), 2);

  EXPECT_THAT(analytics->Take(), testing::IsEmpty());
  client->Run(1.5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Result);
  EXPECT_THAT(analytics->Take(),
              testing::ElementsAre(testing::AllOf(testing::HasSubstr("level_finish level=levels.0"),
                                                  testing::HasSubstr("skin=units.Bison"))));
  // The result names the level just finished, index 0, though the current one is already 1.
  EXPECT_EQ(client->driver.Text("Result(Clone)/Window/Title"), "Level 1");
  EXPECT_EQ(client->driver.Text("Moves/Amount"), "2");
  EXPECT_NE(client->driver.Text("Time/Amount"), "00:00");
  client->Picture("plimsk-result");

  Tap("Next");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  EXPECT_EQ(Board()->object->name, "stages.1(Clone)");
  EXPECT_THAT(ads->Take(), testing::IsEmpty());
}

TEST_F(PlimskCorner, AKillTakesNeitherAPaintedBoardNorAChosenSkinBack) {
  // The game gets 0.1 seconds between the change and the kill, so the change has to be stored by
  // then. The restart uses the game's own boards.
  const auto killAndStart = [&] {
    client->Run(0.1);
    client->Kill();
    Launch();
  };
  Play();
  Paint();
  killAndStart();
  EXPECT_EQ(Levels()->Current(), 1);

  // Asks again at each call, because a restart replaces the data of the client before it.
  const auto skins = [] { return ExtensionsBase::GetDatas<DataUnitsPlimsk>(ReferenceType::Units); };
  skins()->SetCurrent(skins()->ItemsOf<DataUnitPlimsk>()[1]);
  killAndStart();
  EXPECT_EQ(skins()->Current()->ReferenceId(), "units.Piglet");
}

// The 30 seconds in the menu must not count, but the 5 seconds between the swipes must. With the
// taps and the rolls this stays well below 15, while counting the menu would pass 30.
TEST_F(PlimskCorner, TheTimeOfALevelBeginsWithItsPlay) {
  client->Run(30);  // in the menu
  Play();
  Swipe("right");
  client->Run(5);
  Tap("Home");
  Play();
  Swipe("up");
  // The last swipe has already made the next level current.
  const double duration = Levels()->PreviousLevel()->Duration();
  EXPECT_GT(duration, 5);
  EXPECT_LT(duration, 15);
}

// An advert that was watched may skip only the board it was asked for, and only if that board
// isn't finished yet. The four rounds end it unwatched, after the level was won, after the board
// was replaced, and during a roll.
TEST_F(PlimskCorner, ASkipEndsItsOwnBoardOnce) {
  Play();
  client->Run(46);
  client->Picture("plimsk-skip");
  const auto watch = [&](bool watched) {
    ads->Finish(watched);
    client->Run(1.5);
  };
  Tap("Skip");
  EXPECT_THAT(ads->Take(), testing::ElementsAre("skip"));
  watch(false);
  EXPECT_EQ(Levels()->Current(), 0);

  client->Run(6);  // the cooldown
  Tap("Skip");
  // Wins level 0 while the advert is still open. The reward then must not finish level 1 as well,
  // so the current level stays 1.
  Swipe("right");
  Swipe("up");
  watch(true);  // too late
  EXPECT_EQ(Levels()->Current(), 1);

  Tap("Next");
  Play();
  client->Run(46);
  Tap("Skip");
  Tap("Home");
  // StartGame puts another board in place of the one the advert was asked for.
  Levels()->SetLevel(4);
  client->driver.Get<GameControllerPlimsk>("Game")->StartGame();
  client->Run(0.2);
  watch(true);  // for a board that is gone
  EXPECT_EQ(Levels()->Current(), 4);

  Play();
  client->Run(46);
  Tap("Skip");
  const std::string way = Solve(*Board()).front();
  // Moves the piece without a touch and lets a single frame pass, so the reward arrives in the
  // middle of the roll.
  Piece()->Move(way);
  client->driver.Frame();
  watch(true);  // while the piece rolls
  EXPECT_EQ(Levels()->Current(), 5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Result);
}

// Results are counted from the sixth: 6, 7, 8 brings the first advert with 8, and 9, 10, 11 the
// second with 11.
TEST_F(PlimskCorner, AnAdvertComesWithEveryThirdResultFromTheSixthLevelOn) {
  std::vector<int64_t> withAdvert;
  for (int64_t level = 0; level < 12; level++) {
    ASSERT_EQ(Levels()->Current(), level);
    Board()->EndGame();
    client->Run(1.4);
    Tap("Next");
    // The list holds the numbers shown to players, one above the index.
    if (!ads->Take().empty()) withAdvert.push_back(level + 1);
    if (ads->IsShowing()) ads->Finish(true);
    client->Run(5.5);
  }
  EXPECT_THAT(withAdvert, testing::ElementsAre(8, 11));
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.cheat")->Set(true);
  // The next advert would be due with result 14. Results 13 to 15 cover a full round, and the
  // cheat keeps them free of adverts.
  for (int32_t i = 0; i < 3; i++) {
    Board()->EndGame();
    client->Run(1.4);
    Tap("Next");
  }
  EXPECT_THAT(ads->Take(), testing::IsEmpty());
}

// Also when the window changes while the game runs.
TEST_F(Plimsk, NothingCoversTheBoardInAWindowOfAnyShape) {
  Launch();
  auto& screen = client->Of<engine::Screen>();
  for (const Vector2& size : {Vector2{1080, 1920}, Vector2{1920, 1080}, Vector2{1024, 768},
                              Vector2{2400, 1080}, Vector2{1080, 2400}}) {
    SCOPED_TRACE(size.x);
    // Changes the window of the running client, without a new launch.
    screen.width = static_cast<int32_t>(size.x);
    screen.height = static_cast<int32_t>(size.y);
    client->Run(0.2);
    const auto* camera = client->scenes.First<engine::Camera>();
    // The box around the cells' centres. It starts inside out, with least at the far corner, so
    // the first cell sets it.
    Vector2 least = size, most;
    for (const auto& cell : Board()->Cells()) {
      const engine::Vector3 place = camera->WorldToScreen(cell->transform->Position());
      least = {std::min(least.x, place.x), std::min(least.y, place.y)};
      most = {std::max(most.x, place.x), std::max(most.y, place.y)};
    }
    EXPECT_TRUE(least.x > 0 && most.x < size.x) << least.x << " to " << most.x;
    for (const char* path : {"Name", "Level", "Play", "Tiles"}) {
      const auto corners = As<engine::Rectangle>(client->driver.Find(path)->transform)->WorldCorners();
      // Corner 0 is the lower left and corner 2 the upper right one. A widget passes if it lies
      // wholly left, right, above or below the box.
      const bool isBeside = corners[2].x < least.x || corners[0].x > most.x;
      EXPECT_TRUE(isBeside || corners[0].y > most.y || corners[2].y < least.y) << path;
    }
  }
}

TEST_F(Plimsk, PathsEndAtWallsAndNeverRunInCircles) {
  Launch();
  // Names each cell by its x and z, so that a path can be compared as a list of names. Doubled
  // braces stand for single ones in the format.
  const auto cell = [](float x, float z) {
    return engine::Text::Format(
        R"("{0} {1}": {{"Transform": {{"position": [{0}, 0, {1}]}}, "CellPlimsk": {{}}}})", x, z);
  };
  auto* board =
      client
          ->Make(R"({"FieldPlimsk": {}, "children": {)" + cell(0, 0) + "," + cell(1, 0) + "," + cell(2, 0) +
                 "," + cell(2, 1) + "," + cell(3.5f, 0) + "," + cell(5, 0) + "," + cell(5.05f, 0) + "}}")
          ->Get<FieldPlimsk>();
  const auto names = [&](const engine::Vector3& from, const std::string& direction) {
    std::vector<std::string> result;
    for (CellPlimsk* next : board->GetPath(from, direction)) result.push_back(next->object->name);
    return result;
  };
  EXPECT_THAT(names({2, 0, 0}, "right"), testing::ElementsAre("1 0", "0 0"));
  // Stops at 2 because the next cell, at 3.5, is 1.5 away.
  EXPECT_THAT(names({0, 0, 0}, "left"), testing::ElementsAre("1 0", "2 0"));
  EXPECT_THAT(names({2, 0, 0}, "down"), testing::ElementsAre("2 1"));
  EXPECT_THAT(names({2, 0, 1}, "up"), testing::ElementsAre("2 0"));
  EXPECT_THAT(names({1, 0, 0}, "down"), testing::IsEmpty());  // no diagonals
  // The cell at 3.5 lies 0.1 away on the other side, and the one at 2 is too far off.
  EXPECT_THAT(names({3.4f, 0, 0}, "right"), testing::IsEmpty());
  // The twin is entered once and the path ends there, instead of leading back to the first cell
  // without end.
  EXPECT_THAT(names({5, 0, 0}, "down"), testing::ElementsAre("5.05 0"));  // two cells on one spot
}

TEST_F(Plimsk, EachBoardCanBeSolvedAndThenTheHardOnesComeAgain) {
  Launch();
  const auto count = static_cast<int32_t>(Levels()->Items().size());
  // Even the short run goes one board beyond the last, so that the first repeated board is seen.
  const int32_t boards = engine::RunLength(count + 1, 2 * count);
  std::vector<int32_t> skins;  // after which boards one came
  for (int32_t i = 0; i < boards; i++) {
    ASSERT_EQ(Levels()->Current(), i);
    // The current level keeps counting past the end, while the board shown is one of the earlier
    // ones.
    if (i == count) {
      EXPECT_EQ(Board()->object->name, "stages.25(Clone)");
    }
    if (i % 16 == 3) client->Picture("plimsk-board-" + std::to_string(i));
    Play();
    Paint();
    client->Run(1.5);
    Tap("Next");
    if (BehaviourBase::UI()->CurrentPage() == Page::SkinUnlocked) {
      skins.push_back(i + 1);
      Tap("SkinUnlocked(Clone)/Window/Close");
    }
  }
  EXPECT_THAT(skins, testing::ElementsAre(5, 12, 24, 40, 64));
}

// One long walk in which each step builds on what the steps before left behind: the skin unlocked,
// the level chosen and the cells painted are needed further down, so the order matters.
TEST_F(Plimsk, TheMenuLeadsEverywhereAndBack) {
  Launch();
  client->Picture("plimsk-menu");
  Tap("Tiles/Skins");
  EXPECT_EQ(client->driver.Text("First/Title"), "Bison");
  EXPECT_EQ(client->driver.Text("Second/Title"), "Piglet");
  EXPECT_TRUE(client->driver.IsActive("First/Check"));
  EXPECT_FALSE(client->driver.IsActive("Second/Check"));
  EXPECT_EQ(client->driver.Text("Second/Lock/Condition"), "0/5 levels");
  Tap("Skins/Second");
  EXPECT_TRUE(client->driver.IsActive("First/Check"));
  client->Picture("plimsk-skins-locked");
  Tap("Skins(Clone)/Window/Close");
  // Enough finished levels for two skins at once, which come after 5 and after 12. Their notices
  // have to follow one another, and only then does the menu return.
  for (DataLevel* level : Levels()->ItemsOf<DataLevel>()) {
    if (level->Reference()->Order() < 12) level->End(false, 1);
  }
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
  client->Run(0.5);
  EXPECT_EQ(client->driver.Text("SkinUnlocked(Clone)/Window/Skin/Title"), "Piglet");
  client->Picture("plimsk-skin-unlocked");
  Tap("SkinUnlocked(Clone)/Window/Close");
  client->Run(0.5);
  EXPECT_EQ(client->driver.Text("SkinUnlocked(Clone)/Window/Skin/Title"), "Frog");
  Tap("SkinUnlocked(Clone)/Window/Close");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  Tap("Tiles/Skins");
  EXPECT_TRUE(client->driver.IsActive("First/Check"));
  Tap("Skins/Second");
  EXPECT_FALSE(client->driver.IsActive("First/Check"));
  EXPECT_TRUE(client->driver.IsActive("Second/Check"));
  client->Picture("plimsk-skins");
  Tap("Skins(Clone)/Window/Close");
  EXPECT_NE(client->scenes.Find("units.Piglet(Clone)"), nullptr);
  EXPECT_EQ(client->scenes.Find("units.Bison(Clone)"), nullptr);

  Tap("Tiles/Settings");
  client->Picture("plimsk-settings");
  Tap("Window/RateUs");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::RateUs);
  client->Picture("plimsk-rate");
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.rateUs")->Set(true);
  client->driver.Press(engine::Key::Escape);
  client->Run(0.4);
  Tap("Tiles/Settings");
  EXPECT_FALSE(client->driver.IsActive("Settings(Clone)/Window/RateUs"));
  client->Picture("plimsk-settings-rated");
  Tap("Settings(Clone)/Window/Close");

  Tap("Tiles/Levels");
  client->Picture("plimsk-levels");
  auto items = client->driver.Find("Levels(Clone)/Window/Levels/Rows")->transform->Children();
  ASSERT_EQ(std::ssize(items), std::ssize(Levels()->Items()));
  // The index is valid only because the row count was compared with the levels before. Row 6
  // stands for "Level 7" and the board stages.6.
  items[6]->object->Get<engine::Button>()->clicked();
  client->Run(0.4);
  EXPECT_EQ(client->driver.Text("Base(Clone)/Level"), "Level 7");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  // No frame passes after the change of language, so the texts on show have to change at once.
  EXPECT_EQ(client->driver.Text("Base(Clone)/Level"), "Уровень 7");
  Tap("Tiles/Skins");
  EXPECT_EQ(client->driver.Text("First/Title"), "Бизон");
  Tap("Skins(Clone)/Window/Close");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::English);
  EXPECT_EQ(Board()->object->name, "stages.6(Clone)");
  Play();
  Swipe(Solve(*Board()).front());
  FieldPlimsk* board = Board();
  Tap("Home");
  EXPECT_EQ(Board(), board);  // as it was left
  EXPECT_GT(Painted(), 1);

  // All that was reached is there after a restart.
  Play();
  // The board is already partly painted; Solve counts the marked cells as done.
  Paint();
  client->Run(1.5);
  Tap("Next");
  Launch();
  EXPECT_EQ(client->driver.Text("Base(Clone)/Level"), "Level 8");
  EXPECT_NE(client->scenes.Find("units.Piglet(Clone)"), nullptr);
}

TEST_F(Plimsk, NoResultComesAfterTheWayHome) {
  Launch();
  Play();
  Board()->EndGame();
  // Leaves during the delay between the end of a board and its result. The result must not open
  // over the menu later, yet the level counts as finished.
  Tap("Home");
  client->Run(1.5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  EXPECT_EQ(client->driver.Text("Base(Clone)/Level"), "Level 2");
}

TEST_F(Plimsk, NothingPilesUpOverManyBoards) {
  Launch();
  // None is announced on the way.
  for (DataUnitPlimsk* skin :
       ExtensionsBase::GetDatas<DataUnitsPlimsk>(ReferenceType::Units)->ItemsOf<DataUnitPlimsk>())
    skin->SetOwn();
  Stock stock;
  const auto play = [&](int32_t boards) {
    for (int32_t i = 0; i < boards; i++) {
      Play();
      // Odd rounds leave in the middle of a roll and replace the board, even ones finish it and
      // pass through the result, so two boards cover both ways.
      if (i % 2) {
        Piece()->Move(Solve(*Board()).front());
        client->driver.Frame();
        Tap("Home");
        Levels()->SetLevel(Levels()->Current() + 1);
        client->driver.Get<GameControllerPlimsk>("Game")->StartGame();
        client->Run(0.2);
      } else {
        Board()->EndGame();
        client->Run(1.5);
        Tap("Next");
      }
    }
    // Back to the board the stock was taken on, with time for leftovers to go; otherwise two
    // different boards would be compared.
    Levels()->SetLevel(0);
    client->driver.Get<GameControllerPlimsk>("Game")->StartGame();
    client->Run(4);
    stock.ExpectSame();
  };
  play(2);
  play(engine::RunLength(6, 100));
}

// A stored skin that is current but not owned has to be owned once it is loaded.
TEST_F(Plimsk, WhoeverWoreASkinWhenAllWereFreeKeepsIt) {
  Launch();
  auto* stored = New<engine::Dictionary>();
  stored->Set("refId", std::string("units.Piglet"));
  stored->Set("isCurrent", true);
  stored->Set("isOwn", false);
  EXPECT_TRUE(New<DataUnitPlimsk>(stored)->IsOwn());
}

// What the game's own content has no use for.
TEST_F(Plimsk, NoticeOfANewSkin) {
  client.emplace(TestSetup{.project = "plimsk", .content = "plimsk-more", .dataFolder = folder.Path()});
  RunUntil(*client, "the menu has its board", [&] { return Board() && Piece(); });
  EXPECT_FALSE(client->driver.IsActive("Cheat"));
  auto* day = ExtensionMethods::Create<IUIItem>(UIItemType::ItemDailyBonus, BehaviourBase::UI()->Root());
  ASSERT_NE(day, nullptr);
  day->DestroySelf();
  MessageRecorder messages(StaticType::UI);
  Tap("Chest");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Daily);
  // The page asked for along with the notice is where "Thanks" leads; with None it falls back to
  // the base page.
  for (const auto& [back, expected] : {std::pair{Page::Levels, Page::Levels}, {Page::None, Page::Base}}) {
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::SkinUnlocked, back});
    client->Run(0.4);
    Tap("Thanks");
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), expected);
  }
}

}  // namespace
}  // namespace Morvik
