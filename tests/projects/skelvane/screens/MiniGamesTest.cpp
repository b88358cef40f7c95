/*
 * The windows of the small games are played here as a player would, with keys, taps and waiting,
 * and then checked by the results they send and by what changes in the match. PlayedMatch opens
 * windows through page requests or through things on the map, and records the messages to the
 * interface. Results are read kind by kind, and reading them empties the recorder, so each check
 * sees what came since the last. Several games share one window, whose state carries over from one
 * opening to the next.
 */
#include "combat/interaction/IActor.h"
#include "combat/interaction/IManagedActionObject.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/levels/MapType.h"
#include "data/references/ReferenceType.h"
#include "data/stats/SettingName.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/match/Corner.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameBoat.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameCage.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameCageDamage.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameCageEscapeTool.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameCageUpgrade.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameCloud.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameInspiration.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameLockpicks.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameNumbers.h"
#include "projects/skelvane/screens/minigames/WindowMiniGameTeleport.h"
#include "projects/skelvane/units/UseKeyLock.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "units/controllers/IAbilitiesController.h"

namespace Morvik {
namespace {

using testing::Contains;
using testing::ElementsAre;

// A match of one player, who plays through the windows.
class PlayedMatch : public MapMatch {
 public:
  explicit PlayedMatch(const std::string& character = "units.mona") : MapMatch({.characters = {character}}) {}

  engine::Driver& Player() { return Client(0).driver; }
  template <class T>
  T* WindowOf(const std::string& name) {
    return Player().Get<T>("MiniGame" + name + "(Clone)");
  }
  void Request(const Params& page) { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, page); }
  // Of an item, which has no name of its own.
  void Tap(engine::Transform* list, int32_t index) {
    // The driver clicks by name and the items of a list have none of their own. The counter gives
    // a fresh name to each tap, so a name from an earlier tap can't be hit by mistake.
    list->Child(index)->object->name = "Tapped" + std::to_string(++taps_);
    Player().Click("Tapped" + std::to_string(taps_));
  }
  void KnockDown(int32_t player) {
    Wound(player, 100);
    Run(0.1);
  }
  // Puts the player into a cage without a hunter: he is knocked down, set into cage.1 at the given
  // level, and then told of it through his callback. The level decides how hard the games around
  // the cage are.
  ICage* Lock(int32_t player, int32_t level) {
    KnockDown(player);
    ICage* cage = CagesContainer::Find()->GetByID("cage.1");
    cage->SetUnit(HitPoints(player), level, 0);
    HitPoints(player)->onImprisonedCallback();
    Run(0.1);
    return cage;
  }
  void UseAbility(const std::string& id) {
    Unit(0)->Actor()->Abilities()->UseAbilityHost(
        ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, id), AbilityMode{});
  }
  // The results of one kind that were sent since the last call.
  std::vector<bool> Results(Message message) {
    std::vector<bool> results;
    for (const auto& entry : messages.Entries()) {
      if (entry.message == message) results.push_back(entry.parameters.Get<bool>());
    }
    messages.Clear();
    return results;
  }

  MessageRecorder messages{StaticType::UI};

 private:
  int32_t taps_ = 0;
};

// Makes settings from plain numbers. A test that uses the same ones for several requests holds
// them in a Ref.
Settings* Stats(const std::map<SettingName, float>& values) {
  auto* settings = New<Settings>();
  for (auto [name, value] : values) settings->Set(name, New<Clamper>(value));
  return settings;
}

class Pump : public testing::Test {
 protected:
  // The thing is made from its JSON under the given id and used at once. The short run gives the
  // window time to open.
  IManagedActionObject* Begin(const std::string& id) {
    match.Place(id, R"({"InteractiveSimpleBehaviour": {"id": ")" + id +
                        R"("}, "InteractiveProcessorMGBoat": {"type": "Pump"}})");
    match.Use(0, id);
    match.Run(0.2);
    return match.Get<IManagedActionObject>(id);
  }
  // Button 0 is Q and the other is E. With button 1 wanted and a wrong press asked for, both sides
  // of the comparison are false, hence equal, and Q is pressed. The wanted button is read anew
  // before each press, since it may change.
  void Press(bool right, int32_t times = 1) {
    while (times-- > 0)
      match.Player().Press((window->CurrentButton() == 0) == right ? engine::Key::Q : engine::Key::E);
  }

  // Has to stand before the window, which is looked up in this match while the fixture is built.
  PlayedMatch match;
  WindowMiniGameBoat* window = match.WindowOf<WindowMiniGameBoat>("Boat");
};

TEST_F(Pump, IsFullAfterTwentyPressesAndCompletesOnce) {
  TaskRecorder* tasks = MapMatch::RecordTasks();
  IManagedActionObject* pump = Begin("pump");
  Press(true, 11);
  EXPECT_EQ(window->Chance(), 48);
  match.Client(0).Picture("hunt-pump");
  // These make 19 presses, one short of a full pump. The next one fills it.
  Press(true, 8);
  EXPECT_LT(pump->Progress(), 1);
  Press(true);
  // Presses after the end, wrong or right, neither lower the progress nor complete the tasks a
  // second time.
  Press(false, 2);
  Press(true, 2);
  EXPECT_EQ(pump->Progress(), 1);
  EXPECT_THAT(tasks->Take(), ElementsAre("tasks.boatNoError 1", "tasks.boatFast 1", "tasks.boatVeryFast 1"));
  match.Run(0.3);
  EXPECT_FALSE(window->OnScreen());

  // With concentration 17 right presses are enough instead of 20.
  ExtensionsBase::Reaction(StaticType::UI, Message::AbilityBegin, {LogicId::concentration});
  pump = Begin("second");
  Press(true, 16);
  EXPECT_LT(pump->Progress(), 1);
  Press(true);
  EXPECT_EQ(pump->Progress(), 1);
}

TEST_F(Pump, AMistakeCostsTheOthersOneStepAndClosingIsNoObstacleToTheNextUse) {
  IManagedActionObject* pump = Begin("pump");
  Press(true, 11);
  Press(false);
  EXPECT_EQ(match.Player().Text("MiniGameBoat(Clone)/Panel/Bar"), "40%");
  // The progress is kept by the pump and not by the window: after closing, the next use goes on
  // from 44.
  EXPECT_FLOAT_EQ(pump->Progress(), 0.44f);

  match.Player().Click("MiniGameBoat(Clone)/Panel/Close");
  EXPECT_FALSE(match.Unit(0)->Actor()->CurrentInteractive());
  match.Use(0, "pump");
  match.Run(0.5);
  EXPECT_TRUE(window->OnScreen());
  EXPECT_EQ(window->Chance(), 44);
  // While the window is open the use key belongs to it. A lock left behind after closing would
  // keep the player from using anything else.
  EXPECT_TRUE(UseKeyLock::IsHeld());
  // The end of the match has to close the window, give back the key and let go of the pump, all
  // three.
  window->Reaction(Message::EndGame, {});
  match.Run(0.3);
  EXPECT_FALSE(window->OnScreen() || UseKeyLock::IsHeld() || match.Unit(0)->Actor()->CurrentInteractive());
}

TEST(MiniGames, ThePrisonerPlaysHimselfFreeWithTheRhythmStrip) {
  PlayedMatch match;
  ICage* cage = match.Lock(0, 0);
  match.Use(0, "cage.1_escapeTool");
  auto* window = match.WindowOf<WindowMiniGameCageEscapeTool>("EscapeTool");
  const float seconds = cage->InteractiveProcessor()->BaseTime();
  // One lock stands for two seconds of work, rounded up: 9 seconds would make 5 locks.
  EXPECT_EQ(window->LockCount(), std::ceil(seconds / 2));
  // Waits until a mark of either colour is in the zone and presses the button of that colour. The
  // wait fails the test if no mark comes.
  const auto hit = [&] {
    match.RunUntil("a mark is in the zone",
                   [&] { return window->MarkInZone(window->color1) || window->MarkInZone(window->color2); });
    window->MarkInZone(window->color1) ? window->OnClick1() : window->OnClick2();
  };
  window->OnClick1();  // nothing has reached the zone yet
  const float start = window->itemsParent->AnchoredPosition().x;
  match.Run(1);
  EXPECT_NEAR(start - window->itemsParent->AnchoredPosition().x, 200, 10) << "1000 units in 5 s at level 0";
  const int32_t marks = window->itemsParent->ChildCount();
  // Marks that leave are replaced one for one, so the number of children stays the same however
  // long the strip runs.
  match.Run(8);  // the first marks leave the strip, and new ones follow
  EXPECT_EQ(window->itemsParent->ChildCount(), marks);
  int32_t hits = 0;
  for (; window->Successes() == 0; hits++) hit();
  // A lock takes 7 hits, less one for each full 25 of fortitude: with 60 it would be 7 - 2 = 5.
  EXPECT_EQ(hits, 7 - static_cast<int32_t>(match.Unit(0)->GetSettingValue(SettingName::Fortitude)) / 25);
  // The open lock takes its two seconds off the work that is left at the cage.
  EXPECT_EQ(cage->EscapeToolProcessor()->CurrentTime(), seconds - 2);
  // Two hits on the next lock don't open it, so one open lock is what the window must remember
  // when it is stopped and used again.
  hit();
  hit();
  match.Client(0).Picture("hunt-escape-tool");

  window->ForceStop();
  match.Use(0, "cage.1_escapeTool");
  EXPECT_EQ(window->Successes(), 1) << "the open lock is remembered";
  while (window->Successes() < window->LockCount() && !testing::Test::HasFailure()) hit();
  match.Run(0.5);
  EXPECT_FALSE(match.HitPoints(0)->Imprisoned() || window->OnScreen());
  EXPECT_EQ(window->itemsParent->ChildCount(), 1) << "only the template stays";
  EXPECT_EQ(window->itemsRoot->ChildCount(), 1);
}

TEST(MiniGames, TheHunterLocksACageAndUpgradesIt) {
  PlayedMatch match("units.garik");
  match.Give(0, "ability.maniac.miniGame.cageDamage");
  match.Give(0, "ability.maniac.miniGame.cageUpgrade",
             {{SettingName::DeltaTime, 0.5f}, {SettingName::Duration, 6}});
  auto* ring = match.WindowOf<WindowMiniGameCageDamage>("CageDamage");
  // Brings a victim beside the hunter, knocks him down and starts to carry him to a cage, then
  // answers on the ring. It returns the cage he ends up in, whose level shows how the answers
  // counted.
  const auto carry = [&](int32_t player, const std::vector<bool>& answers) {
    match.Move(player, match.Unit(0)->Transform()->Position() + engine::Vector3{1, 0, 1});
    match.KnockDown(player);
    match.Use(0, "move_to_cage." + std::to_string(match.Unit(player)->ViewID()));
    match.Run(0.2);
    if (player == 1) match.Client(0).Picture("hunt-cage-ring");
    for (bool right : answers) {
      // A wrong answer is the place after the right one, and the remainder wraps it around the
      // five places: with 4 as the right place, 0 is tapped. The right place is asked for again
      // each time, as the ring has turned.
      match.Tap(ring->itemsRoot, (ring->RightPlace() + !right) % 5);
      match.Run(0.16);  // the ring turns
    }
    match.RunUntil("he is caged", [&] { return match.HitPoints(player)->Imprisoned(); });
    return CagesContainer::Find()->GetMyCage(match.HitPoints(player));
  };
  EXPECT_EQ(carry(1, {true, true, true, true})->CageLevel(), 4);
  EXPECT_EQ(ring->textLevel->Text(), "IV");
  EXPECT_EQ(ring->caption->Text(), "16%");
  // The mistake ends the count. The right answer after it adds nothing, so the level is 1 and not
  // 2.
  ICage* cage = carry(2, {true, false, true});
  EXPECT_EQ(cage->CageLevel(), 1);
  match.Run(0.3);
  match.Client(0).Picture("hunt-cage-level");

  const float before = cage->InteractiveProcessor()->BaseTime();
  match.Use(0, cage->ID() + "_upgrade");
  match.Run(0.2);
  auto* strip = match.WindowOf<WindowMiniGameCageUpgrade>("CageUpgrade");
  // True stands for E and false for Q. The check below allows two equal arrows in a row but not
  // three.
  const std::vector<bool> arrows = strip->Arrows();
  ASSERT_EQ(arrows.size(), 15);
  for (size_t i = 2; i < arrows.size(); i++)
    EXPECT_FALSE(arrows[i] == arrows[i - 1] && arrows[i] == arrows[i - 2]);
  for (int32_t i = 0; i < 4; i++) match.Player().Press(arrows[i] ? engine::Key::E : engine::Key::Q);
  match.Run(0.3);
  match.Client(0).Picture("hunt-cage-upgrade");
  // The fifth arrow is answered wrongly and then rightly. The second press comes too late to
  // count.
  match.Player().Press(arrows[4] ? engine::Key::Q : engine::Key::E);
  match.Player().Press(arrows[4] ? engine::Key::E : engine::Key::Q);
  match.Run(1.2);
  // Four right arrows at 0.5 seconds each make the 2 seconds that are added to the cage.
  EXPECT_EQ(cage->InteractiveProcessor()->BaseTime(), before + 2);
  EXPECT_EQ(strip->caption->Text(), "2s");
  EXPECT_FALSE(strip->OnScreen() || ring->OnScreen());
}

TEST(MiniGames, TheRingGoesWhenTheHunterLetsGoAfterAMistake) {
  PlayedMatch match("units.garik");
  match.Give(0, "ability.maniac.miniGame.cageDamage", {{SettingName::Damage, 0.05f}});
  match.Move(1, match.Unit(0)->Transform()->Position() + engine::Vector3{1, 0, 1});
  match.KnockDown(1);
  match.Use(0, "move_to_cage." + std::to_string(match.Unit(1)->ViewID()));
  auto* ring = match.WindowOf<WindowMiniGameCageDamage>("CageDamage");
  // The items are called directly, without waiting for the ring to turn. Three right answers at
  // 0.05 give the 15% below, and the mistake adds nothing to them.
  for (bool right : {true, true, true, false}) ring->OnItemClick((ring->RightPlace() + !right) % 5);
  EXPECT_EQ(ring->caption->Text(), "15%");
  match.Run(0.3);
  // A mistake alone doesn't close the ring. It stays until the victim is caged or, as here, the
  // hunter lets go.
  ASSERT_TRUE(ring->OnScreen());

  match.Unit(0)->Actor()->StopUseCurrentObject();
  match.Run(0.5);
  EXPECT_FALSE(ring->OnScreen() || UseKeyLock::IsHeld() || match.HitPoints(1)->Imprisoned());
}

TEST(MiniGames, TheRingCoversTheButtonOfTheVictimFromAllSides) {
  PlayedMatch match("units.garik");
  match.Give(0, "ability.maniac.miniGame.cageDamage");
  auto* ring = match.WindowOf<WindowMiniGameCageDamage>("CageDamage");
  // The button is placed by where the victim lies, so he is put on all four diagonals around the
  // hunter.
  const std::vector<engine::Vector3> sides = {{1, 0, 1}, {-1, 0, -1}, {-1, 0, 1}, {1, 0, -1}};
  for (int32_t player = 1; player < 5; player++) {
    match.Move(player, match.Unit(0)->Transform()->Position() + sides[player - 1]);
    match.KnockDown(player);
    match.Run(1);  // the button is above the hunter's head
    match.Use(0, "move_to_cage." + std::to_string(match.Unit(player)->ViewID()));
    match.Run(1);
    ASSERT_TRUE(ring->OnScreen());
    for (auto* button : match.Client(0).scenes.All<ItemContextSkelvane>()) {
      // Other things may have buttons too. The one of this victim is found by the transform that
      // his carrying object has.
      if (button->Context()->Transform() != match.Unit(player)->MoveToCage()->transform) continue;
      const auto* place = As<engine::Rectangle>(button->transform);
      // The button lies wholly within the ring if the distance of the centres plus half the button
      // is less than half the ring. With a ring of 400 and a button of 100, the centres may be up
      // to 150 apart.
      EXPECT_LT(place->AnchoredPosition().DistanceTo(ring->panel->AnchoredPosition()) + place->Height() / 2,
                ring->panel->Height() / 2)
          << player;
    }
    match.Unit(0)->Actor()->StopUseCurrentObject();
    match.Run(0.5);
    // The victim is taken out of the way, so that his button doesn't meddle with the next one.
    match.Move(player, {20, 0, 2.0f * player});
  }
}

TEST(MiniGames, TheMemoryGridFreesThePrisonerWhoFindsAllMarks) {
  PlayedMatch match("units.zevezad");
  match.Give(0, AbilityId::cage, {{SettingName::Duration, 1.5f}});
  match.Lock(0, 4);
  AnalyticsRecorder* analytics = MapMatch::RecordAnalytics();
  match.UseAbility(AbilityId::cage);
  auto* window = match.WindowOf<WindowMiniGameCage>("Cage");
  match.Run(0.3);
  // At cage level 4 there are 21 cells, 6 of them marked.
  ASSERT_EQ(window->itemsRoot->ChildCount(), 21);
  const std::vector<int32_t> marked = window->Filled();
  EXPECT_EQ(marked.size(), 6);
  match.Client(0).Picture("hunt-memory");
  // While the marks are shown, neither a tap on the blocker nor a direct call to an item may
  // change them. The direct call goes round the blocker and tests the window itself.
  match.Player().Click("MiniGameCage(Clone)/Panel/Blocker");
  window->OnItemClick(marked[0]);
  EXPECT_EQ(window->Filled(), marked) << "too early";
  // The progress bar becomes active when the marks are hidden, and from then on taps count.
  match.RunUntil("the marks are gone", [&] { return window->progressAction->object->IsActive(); });
  for (int32_t cell : marked) match.Tap(window->itemsRoot, cell);
  match.Run(1);
  EXPECT_THAT(match.Results(Message::MiniGameCage), ElementsAre(true));
  EXPECT_THAT(analytics->Take(), Contains("minigame_zevezad success=True locks=8 counter=0"));
  EXPECT_FALSE(match.HitPoints(0)->Imprisoned());

  // Opened again with a short time and nothing tapped, the game has to end by itself with a
  // failure.
  match.Request({Page::MiniGameCage, Stats({{SettingName::Duration, 0.3f}}), 0});
  match.Run(1.5);
  EXPECT_THAT(match.Results(Message::MiniGameCage), ElementsAre(false)) << "the time ran out";
}

TEST(MiniGames, LockpicksNeedThreeTapsOnASmallRing) {
  PlayedMatch match;
  auto* window = match.WindowOf<WindowMiniGameLockpicks>("Lockpicks");
  // The page is asked for twice, without and with the hit points of the prisoner. The checks below
  // still expect a single result for each opening.
  const auto open = [&] {
    match.Request({Page::MGLockpicks});
    match.Request({Page::MGLockpicks, match.HitPoints(0)});
  };
  // Waits until the ring takes taps and has the wanted size. With false the tap comes while the
  // ring is still large, which is a mistake.
  const auto tap = [&](bool small) {
    match.RunUntil("the ring",
                   [&] { return window->button->interactable && window->IsRingSmall() == small; });
    match.Player().Press(engine::Key::E);
  };
  match.Lock(0, 4);
  open();
  tap(false);
  EXPECT_THAT(match.Results(Message::MiniGameLockpicks), ElementsAre(false)) << "too early";
  open();
  match.RunUntil("the ring", [&] { return window->button->interactable; });
  match.Run(0.5);
  match.Client(0).Picture("hunt-lockpicks");
  // The two don't overlap if their centres are further apart than half the sum of their heights:
  // for 100 and 300 that is more than 200.
  const float away = std::abs(window->hint->AnchoredPosition().y - window->panel->AnchoredPosition().y);
  EXPECT_GT(away, (window->hint->Height() + window->panel->Height()) / 2)
      << "the ring covers its instruction";
  match.Run(1.2);
  EXPECT_THAT(match.Results(Message::MiniGameLockpicks), ElementsAre(false)) << "too late";
  open();
  // Another page takes the place of the game, which counts as a failure and must not leave it
  // without a result.
  match.Request({Page::GameMode});
  EXPECT_THAT(match.Results(Message::MiniGameLockpicks), ElementsAre(false)) << "another page";
  open();
  for (int32_t pin = 0; pin < 3; pin++) tap(true);
  // A death reported after the success must not send a second result.
  match.HitPoints(0)->OnDeathCallback()();
  EXPECT_THAT(match.Results(Message::MiniGameLockpicks), ElementsAre(true));
  EXPECT_FALSE(match.HitPoints(0)->Imprisoned());

  AnalyticsRecorder* analytics = MapMatch::RecordAnalytics();
  // The level is loaded twice but reported once, so the counts are cleared with the first report.
  // One success in four games gives 0.25.
  for (int32_t i = 0; i < 2; i++) window->Reaction(Message::LevelLoaded, {MapType::Hangar});
  EXPECT_THAT(analytics->Take(), ElementsAre("minigame_lockpicks successes=1 count=4 percent=0.25"));
}

TEST(MiniGames, SkillChecksGiveOneResultEach) {
  PlayedMatch match;
  const Ref<Settings> stats = Stats({{SettingName::Duration, 1.5f}, {SettingName::Radius, 0.2f}});
  auto* sweep = match.WindowOf<WindowMiniGameInspiration>("Inspiration");
  // Opens the sweep in the middle of the screen and waits until it moves. The use key is free
  // during the wait and is held once the sweep has begun, when a press would decide the game.
  const auto open = [&](int32_t counter) {
    match.Request({Page::MiniGameInspiration, stats, counter, match.HitPoints(0)});
    sweep->panel->SetAnchoredPosition({960, 540});
    match.Run(0.1);
    EXPECT_FALSE(UseKeyLock::IsHeld()) << "the player may use the next thing";
    match.Player().Press(engine::Key::E);  // during the wait, where it doesn't count
    match.RunUntil("the sweep", [&] { return sweep->button->interactable; });
    match.Run(0.05);
    EXPECT_TRUE(UseKeyLock::IsHeld());
  };
  open(5);
  EXPECT_FLOAT_EQ(sweep->Speed(), 1.31f);
  ASSERT_EQ(sweep->Positions().size(), 2);
  // The loop goes over a copy, so that a press which changes the window's list can't disturb it.
  // Stopping 0.03 before the middle leaves room for the step of a frame and still falls within the
  // arc.
  for (float middle : std::vector(sweep->Positions())) {
    match.RunUntil("the arc", [&] { return sweep->Sweep() > middle - 0.03f; });
    if (middle < 0.5f) match.Client(0).Picture("hunt-sweep");
    match.Player().Press(engine::Key::E);
  }
  match.HitPoints(0)->OnDeathCallback()();
  EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre(true));
  open(0);
  // Moves the panel, lets one frame pass so that the window can place its ring anew, and returns
  // the centre of the ring on the canvas. The ring's own position is relative to the panel, hence
  // the sum.
  const auto ringAt = [&](const engine::Vector2& place) {
    sweep->panel->SetAnchoredPosition(place);
    match.Player().Frame();
    return place + sweep->ring->AnchoredPosition();
  };
  // One place is near the middle and one near the upper right corner. In both cases the upper edge
  // of the ring has to stay below 450.
  for (const engine::Vector2 thing : {engine::Vector2(900, 500), engine::Vector2(1900, 1060)})
    EXPECT_LT(ringAt(thing).y + sweep->ring->Height() / 2, 450) << "the player's unit stands above";
  match.Player().Click("MiniGameInspiration(Clone)/Panel/Ring");
  match.Run(2);
  EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre(false));

  auto* numbers = match.WindowOf<WindowMiniGameNumbers>("Numbers");
  for (const bool ascending : {true, false}) {
    match.Request({Page::MiniGameNumbers, stats, ascending ? 4 : 1});
    match.Run(0.2);
    std::map<int32_t, int32_t> cells;
    // The map sorts by number and keeps the cell of each: 7, 3, 9 are tapped as cells 1, 0, 2.
    // With the sign turned the order is 2, 0, 1, which is wrong for the game. Equal numbers would
    // fall together, so the size checked next also shows that they differ.
    for (int32_t number : numbers->Numbers()) cells.emplace(ascending ? number : -number, cells.size());
    EXPECT_EQ(cells.size(), ascending ? 5 : 3);
    if (!ascending) match.Client(0).Picture("hunt-numbers");
    for (auto [number, cell] : cells) match.Tap(numbers->itemsRoot, cell);
    match.Run(2);
    // The numbers answer with the same message as the sweep, so a listener can't tell the two
    // games apart by its kind.
    EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre(ascending));
  }
  match.Request({Page::MiniGameNumbers, stats, 12});
  match.Run(0.3);
  match.Client(0).Picture("hunt-many-numbers");
  const auto side = [&](std::string_view path, size_t corner) {
    return match.Player().Get<engine::Rectangle>(path)->WorldCorners()[corner].x;
  };
  // Even with many numbers the panel has to begin to the right of the movement stick, or the thumb
  // would cover it.
  EXPECT_GT(side("MiniGameNumbers(Clone)/Panel", 0), side("Controls/Stick/Base", 2));
}

TEST(MiniGames, FinishedWorkInspiresBySweepsAndNumbersInTurn) {
  PlayedMatch match;
  match.Give(0, AbilityId::inspiration);
  // Places a thing that takes half a second of work and uses it. The run of one second covers the
  // work and the opening of the game that follows.
  const auto work = [&](const std::string& id) {
    match.Place(id, R"({"InteractiveSimpleBehaviour": {"id": ")" + id +
                        R"("}, "InteractiveSimpleProcessorTimer": {"fullTime": 0.5}})");
    match.Use(0, id);
    match.Run(1);
  };
  work("first");
  EXPECT_TRUE(match.WindowOf<WindowMiniGameInspiration>("Inspiration")->OnScreen());
  // The sweep is left alone until its time is over, which gives a failure. The next work must
  // bring the other game all the same.
  match.Run(5);
  EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre(false));

  work("second");
  auto* numbers = match.WindowOf<WindowMiniGameNumbers>("Numbers");
  ASSERT_TRUE(numbers->OnScreen());
  EXPECT_FALSE(UseKeyLock::IsHeld()) << "the player may use the next thing";
  match.Run(2);  // to read them
  match.Client(0).Picture("hunt-numbers-played");
  std::map<int32_t, int32_t> cells;
  for (int32_t number : numbers->Numbers()) cells.emplace(number, cells.size());
  auto& input = match.Client(0).Of<engine::Input>();
  // The clicks go straight into the input, as no frame may pass between them. All of them have to
  // be handled in order when the next frame comes, and none may be lost.
  for (auto [number, cell] : cells) {  // all within one slow frame
    const std::string name = "Number" + std::to_string(number);
    numbers->itemsRoot->Child(cell)->object->name = name;
    input.MoveMouse(match.Player().Position(name));
    input.Press(engine::Key::Primary);
    input.Release(engine::Key::Primary);
  }
  match.Run(1);
  EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre(true));
  EXPECT_FALSE(numbers->OnScreen());

  work("third");
  EXPECT_TRUE(match.WindowOf<WindowMiniGameInspiration>("Inspiration")->OnScreen());
}

TEST(MiniGames, NobodyGoesOnWithNumbersWhenHeIsStruckDownOrTheMatchIsOver) {
  PlayedMatch match;
  // Nine seconds are far more than the test waits, so a window that closes does so because of the
  // blow or the end of the match and not for lack of time.
  const Ref<Settings> stats = Stats({{SettingName::Duration, 9}});
  auto* numbers = match.WindowOf<WindowMiniGameNumbers>("Numbers");
  const auto open = [&] {
    match.Request({Page::MiniGameNumbers, stats, 0, match.HitPoints(0)});
    match.Run(0.3);
    ASSERT_TRUE(numbers->OnScreen());
  };
  open();
  match.KnockDown(0);
  match.Run(1);
  EXPECT_FALSE(numbers->OnScreen());
  EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre(false));
  open();
  // The end of the match closes the window without any result, whereas the blow above counted as a
  // failure.
  numbers->Reaction(Message::EndGame, {});
  match.Run(1);
  EXPECT_FALSE(numbers->OnScreen());
  EXPECT_THAT(match.Results(Message::MiniGameInspiration), ElementsAre());
}

TEST(MiniGames, TheHunterBurstsCloudsAndTapsFootprints) {
  PlayedMatch match("units.lucky");
  auto* clouds = match.WindowOf<WindowMiniGameCloud>("Cloud");
  // The clouds have to be tapped from the last to the first. Starting with 1 is a mistake at once
  // and gives 0; 2 and then 0 gives 1; 2 alone gives 1 when the time is up.
  const std::pair<std::vector<int32_t>, int32_t> cases[] = {
      {{2, 1, 0}, 3}, {{1, 2}, 0}, {{2, 0}, 1}, {{2}, 1}};
  for (const auto& [taps, right] : cases) {
    // Emptied for each case, so that the count below shows one message per game.
    match.messages.Clear();
    match.Request({Page::MGCloud, Stats({{SettingName::Spending, 2}, {SettingName::Duration, 0.5f}}), 2});
    match.Run(0.2);
    if (right == 3) match.Client(0).Picture("hunt-clouds");
    for (int32_t cloud : taps) match.Tap(clouds->itemsRoot, cloud);
    match.Run(1);
    EXPECT_EQ(match.messages.Count(Message::MiniGameCloud), 1);
    EXPECT_EQ(match.messages.Last(Message::MiniGameCloud).Get<int32_t>(), right);
  }

  // The footprint lies under the hunter, where its panel can be tapped. Without a tap the half
  // second runs out and the result is false.
  for (const bool taps : {true, false}) {
    engine::Transform* footprint = engine::SceneObject::Create("Footprint")->transform;
    footprint->SetPosition(match.Unit(0)->Transform()->Position());
    match.Request({Page::MiniGamePursuit, footprint, Stats({{SettingName::Duration, 0.5f}})});
    match.Run(0.2);
    if (taps) match.Client(0).Picture("hunt-pursuit");
    if (taps) match.Player().Click("MiniGamePursuit(Clone)/Panel");
    match.Run(1);
    EXPECT_THAT(match.Results(Message::MiniGamePursuit), ElementsAre(taps));
  }
}

TEST(MiniGames, ATeleportIsGivenBackUnlessACornerWasChosen) {
  PlayedMatch match("units.agatha");
  match.Give(0, AbilityId::teleport, {{SettingName::Radius, 5}});
  auto* window = match.WindowOf<WindowMiniGameTeleport>("Teleport");
  // Puts the hunter far from all survivors, uses the ability if it is available, and tells whether
  // the window came up. While the ability cools down nothing is used, so the answer is false.
  const auto begin = [&] {
    match.Move(0, {25, 0, 25});
    for (int32_t survivor = 1; survivor < HuntMatch::places; survivor++)
      match.Move(survivor, {0, 0, 2.0f * survivor});
    ReferenceAbility* ability = nullptr;
    if (match.Unit(0)->AbilityIsAvailable(AbilityId::teleport, ability))
      match.UseAbility(AbilityId::teleport);
    match.Run(0.3);
    return window->OnScreen();
  };
  ASSERT_TRUE(begin());
  match.Client(0).Picture("hunt-teleport");
  // Two units away is within the radius of 5, so the window closes. That the next begin succeeds
  // shows that the teleport was given back.
  match.Move(1, {23, 0, 25});
  match.Run(0.4);
  EXPECT_FALSE(window->OnScreen()) << "a survivor came near";
  ASSERT_TRUE(begin());
  match.Run(5.2);
  EXPECT_FALSE(window->OnScreen()) << "the time ran out";
  ASSERT_TRUE(begin());
  match.Player().Click("MiniGameTeleport(Clone)/Panel/BL");
  // A survivor who comes near after the choice changes nothing any more.
  match.Move(1, {23, 0, 25});
  match.Run(0.4);
  // The recorder was not emptied in this test, so a count of 1 also shows that the two windows
  // closed without a choice sent nothing.
  EXPECT_EQ(match.messages.Count(Message::MiniGameTeleport), 1);
  EXPECT_EQ(match.messages.Last(Message::MiniGameTeleport).Get<Corner>(), Corner::BL);
  EXPECT_FALSE(begin()) << "it is cooling down";
}

}  // namespace
}  // namespace Morvik
