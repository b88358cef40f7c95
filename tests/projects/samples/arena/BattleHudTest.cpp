/*
 * Plays matches of the arena sample with simulated keys, clicks and wounds, and compares what the
 * battle display shows with what has just happened. HudReader starts a match in its constructor,
 * so a test begins in the arena or in the countdown before the fight. Its helpers act on the game
 * and read texts back through the driver. The display follows as frames run, so an act is as a
 * rule followed by Run before the next check. Tests that depend on the length of the match or its
 * countdown set it through MatchTimes.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/inventory/WeaponSwitcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/TextLayout.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "screens/hud/ItemBattleChat.h"
#include "screens/hud/ItemTeamPlayer.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/RunUntil.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "world/cameras/ICameraEffecter.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

// Plays a real match and reads nothing but the screen.
class HudReader : public ArenaClient {
 public:
  explicit HudReader(MatchTimes times = {}) : ArenaClient({.content = "arena-range"}, times) {
    Turn(false);
    StartMatch();
  }

  // Wounds through the match itself and not through a shot, so no rounds are spent and the
  // accuracy stays as it was. The 0.3 seconds let the display catch up; tests that count time from
  // a wound must add them.
  void Hurt(const char* performer, const char* target, float damage) {
    Samples::MatchArena::Current()->Wound(Fighter(performer)->ViewID(), Fighter(target)->ViewID(), damage,
                                          ColliderType::Body);
    Run(0.3);
  }
  void Hold(engine::Key key, double seconds) {
    input.Press(key);
    Run(seconds);
    input.Release(key);
  }
  std::string NewestLine() {
    const auto* line = driver.Get<ItemBattleChat>("Feed");
    return engine::TextLayout::WithoutMarkup(line->performerText->Text() + ">" + line->victimText->Text());
  }
  std::string Scores() { return driver.Text("Scores/Team0") + ":" + driver.Text("Scores/Team1"); }
  // Gives the level's text, a space and one sign for each toggle, a star if it is on: "Rank 0 *."
  // begins a bar whose first mark is on and whose second is off.
  std::string RankBar() {
    std::string text = driver.Text("Ranks/Level") + " ";
    for (engine::Toggle* mark : driver.Find("Ranks")->GetAllBelow<engine::Toggle>())
      text += mark->Value() ? '*' : '.';
    return text;
  }
  bool HasCursor() { return input.isCursorVisible; }
  // Lying and upright.
  void Pictures(const std::string& name) {
    // Upright comes first so that the screen is left lying, as the constructor set it, for the
    // steps that follow. The frame between turn and picture lets the layout take the new size.
    for (bool upright : {true, false}) {
      Turn(upright);
      driver.Frame();
      Picture(upright ? name + "-upright" : name);
    }
  }

  engine::Input& input = Of<engine::Input>();

 private:
  void Turn(bool upright) {
    Of<engine::Screen>().width = upright ? 540 : 960;
    Of<engine::Screen>().height = upright ? 960 : 540;
  }
};

TEST(BattleHud, CountsDownToTheMatch) {
  HudReader player({.countdown = 3});
  EXPECT_EQ(player.driver.Text("CountDown/Count"), "3");
  EXPECT_EQ(player.driver.Text("Scores/Clock"), "00:03");
  EXPECT_EQ(player.driver.Alpha("CountDown/Count"), 1);
  EXPECT_EQ(player.driver.Text("Announcement"), "Get ready!");
  EXPECT_TRUE(player.driver.IsActive("Information/Line"));
  EXPECT_TRUE(player.driver.Get<ItemBattleChat>("Feed")->actionText->object->IsActive());
  player.Pictures("hud-countdown");
  player.Run(2);
  EXPECT_EQ(player.driver.Text("CountDown/Count"), "1");
  player.Run(1);
  EXPECT_EQ(player.driver.Text("CountDown/Count"), "Go!");
  // A second after "Go!" the countdown is gone and the clock, which began by showing the
  // countdown, reads 02:59, one second into three minutes.
  player.Run(1);
  EXPECT_FALSE(player.driver.IsActive("CountDown"));
  EXPECT_EQ(player.driver.Text("Scores/Clock"), "02:59");

  player.Hold(engine::Key::S, 0.5);
  EXPECT_THROW(player.driver.Find("Controls/Keys"), std::runtime_error);
}

TEST(BattleHud, TheMatchStandsStillBehindTheMenu) {
  HudReader player;
  player.driver.Press(engine::Key::Escape);
  player.Run(0.5);
  EXPECT_TRUE(player.HasCursor());
  player.Pictures("hud-menu");
  // The clock shows whole seconds. Six of them pass below, half behind the menu and half behind
  // its options, and the text must not move.
  const std::string time = player.driver.Text("Scores/Clock");
  player.Run(3);
  player.driver.Click("Menu(Clone)/Window/Options");
  player.Run(3);
  EXPECT_EQ(player.driver.Text("Scores/Clock"), time);
  player.driver.Press(engine::Key::Escape);
  player.Run(0.5);
  player.driver.Press(engine::Key::Escape);
  player.Run(2);
  EXPECT_NE(player.driver.Text("Scores/Clock"), time);
  EXPECT_FALSE(player.HasCursor());
}

TEST(BattleHud, ShowsShotsWoundsAndKills) {
  HudReader player;
  EXPECT_EQ(player.driver.Text("Magazine/Weapon"), "Pistol");
  EXPECT_NE(player.driver.Text("Magazine/Cage"), "0");
  player.TakeTheRifle();
  EXPECT_THAT(player.driver.Text("Magazine/Weapon"), testing::HasSubstr("ifle"));
  EXPECT_EQ(player.driver.Text("Health/Value"), "100%");
  const int32_t rounds = std::stoi(player.driver.Text("Magazine/Cage"));
  player.LookAt(player.Fighter("Boris")->Chest());
  player.Hold(engine::Key::Primary, 0.4);
  EXPECT_LT(std::stoi(player.driver.Text("Magazine/Cage")), rounds);
  EXPECT_GT(player.driver.Find("Crosshair")->transform->LocalScale().x, 1.1);
  EXPECT_GT(player.driver.Alpha("Body/Points"), 0);

  player.Hurt("Player", "Boris", 1000);
  EXPECT_EQ(player.NewestLine(), "Player>Boris");
  EXPECT_TRUE(player.driver.Get<ItemBattleChat>("Feed")->weaponIcon->object->IsActive());
  EXPECT_EQ(player.Scores(), "1:0");
  EXPECT_THAT(player.RankBar(), testing::StartsWith("Rank 0 *."));
  // 100 less 42.1 is 57.9, shown as 57%: the display cuts the fraction off, where rounding would
  // give 58%.
  player.Hurt("Hugo", "Player", 42.1f);
  EXPECT_EQ(player.driver.Text("Health/Value"), "57%");
  player.Run(0.5);
  player.Pictures("hud-fight");

  player.driver.Press(engine::Key::Secondary);
  player.Run(0.1);
  EXPECT_TRUE(player.driver.IsActive("Scope"));
  player.Pictures("hud-scope");
}

TEST(BattleHud, ABonusSaysWhatItDoes) {
  HudReader player;
  player.Fighter("Player")->transform->SetPosition({-3, 0, -17});
  player.Run(0.4);
  EXPECT_EQ(player.driver.Text("Announcement"), "Faster until the match ends");

  const auto speed = [&] {
    return player.Fighter("Player")
        ->object->Get<ISettingsContainer>()
        ->GetSetting(SettingName::Speed)
        ->current;
  };
  player.Run(3);
  const float fast = speed();
  player.Hurt("Boris", "Player", 200);
  // A fighter rises by himself seven seconds after his death, so eight are enough without a click.
  player.Run(8);
  EXPECT_TRUE(player.Fighter("Player")->IsAlive());
  EXPECT_EQ(speed(), fast) << "it outlasts a death";
}

TEST(BattleHud, AnAnnouncementFitsIntoItsStrip) {
  HudReader player;
  const auto* line = player.driver.Get<engine::TextGraphic>("Announcement/Strip/Message");
  for (const DeviceLanguage language : {DeviceLanguage::English, DeviceLanguage::Russian}) {
    ExtensionMethods::Localization()->SetSystemLanguage(language);
    for (const char* key : {"label_WaitingForStart", "label_Game", "label_Result", "iSpawn", "bonus_Haste",
                            "bonus_QuickHands", "bonus_Ammunition"}) {
      // The key is sent after the language is set, and the strip gets a tenth of a second to take
      // the new text. A text that wraps onto more lines than the strip holds has a preferred
      // height above that of its rectangle.
      ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {key});
      player.Run(0.1);
      EXPECT_LE(line->PreferredHeight(), As<engine::Rectangle>(line->transform)->Height()) << line->Text();
    }
  }
}

TEST(BattleHud, FollowsAChangeOfLanguage) {
  HudReader player;
  player.TakeTheRifle();
  // The rifle's name and the rank are on the screen already, so they have to be translated again
  // without a new event from the match.
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  player.Run(0.1);
  EXPECT_EQ(player.driver.Text("Magazine/Weapon"), "Винтовка");
  EXPECT_EQ(player.driver.Text("Ranks/Level"), "Ранг 0");
}

TEST(BattleHud, AClubShowsNoRoundsAndEachOtherWeaponItsOwn) {
  HudReader player;
  auto* hands = player.Fighter("Player")->object->Get<WeaponSwitcher>();
  player.Fighter("Player")->transform->SetPosition({-1, 0, -17});
  player.Run(0.4);
  EXPECT_FALSE(player.driver.IsActive("Magazine/Cage"));
  player.TakeTheRifle();
  EXPECT_EQ(player.driver.Text("Magazine/Cage"), "20");

  // No Run follows: the counter must change with the switch itself, from the rifle's 20 to 12, and
  // not wait for the next frame.
  hands->SetCurrent(0);
  EXPECT_EQ(player.driver.Text("Magazine/Cage"), "12") << "in the same frame";
}

// Two pieces that the arena itself does without.
TEST(BattleHud, ACounterAndAZoomSliderFindTheWeaponAndTheCamera) {
  HudReader player;
  engine::SceneObject* extras =
      player.Make(R"({"Rectangle": {}, "Label": {}, "Ammunition": {"shells": "."}, "children": {
      "Lens": {"Slider": {"value": 0.123}, "PanelCrosshair": {"zoomValue": "."}}}})",
                  player.driver.Find("Health")->transform);
  player.driver.Frame();
  player.TakeTheRifle();
  player.Hold(engine::Key::Primary, 0.05);
  EXPECT_EQ(extras->Get<engine::TextGraphic>()->Text(),
            player.driver.Text("Magazine/Cage") + "/" + player.driver.Text("Magazine/Reserve"));

  auto* zoom = extras->GetBelow<engine::Slider>(true);
  player.driver.Press(engine::Key::Secondary);
  EXPECT_EQ(zoom->Value(), BehaviourBase::MainCamera()->Effecter()->ZoomFOV()->Percent());
  zoom->SetValue(0.321f);
  // The first press closes the scope and the second opens it again; the value chosen by hand must
  // survive that.
  for (int32_t i = 0; i < 2; i++) player.driver.Press(engine::Key::Secondary);
  EXPECT_TRUE(zoom->object->IsActive());
  EXPECT_EQ(zoom->Value(), 0.321f);
}

TEST(BattleHud, TheResultWindowLeadsBackToTheFightAndAtLastToTheLobby) {
  // The steps up to the third kill take about 3.4 seconds of Run, so they fit into a match of
  // four; the Run(2) after them carries it past its end.
  HudReader player({.game = 4});
  const std::string freshBar = player.RankBar();
  player.Hold(engine::Key::Tab, 0.3);
  EXPECT_EQ(player.driver.Text("Result/Window/Title"), "Scores");
  const auto* own = player.driver.Get<ItemTeamPlayer>("Teams/Team0");
  EXPECT_EQ(own->login->Text(), "Player");
  EXPECT_FALSE(player.driver.IsActive("Slots/Cards")) << "he has only his pistol";
  player.Picture("hud-scores");
  EXPECT_TRUE(own->higlighterBlue->object->IsActive());
  player.Run(0.3);
  EXPECT_FALSE(player.driver.IsActive("Result"));

  player.Hurt("Hugo", "Player", 1000);
  player.input.Press(engine::Key::Tab);
  player.Run(0.1);
  EXPECT_FALSE(player.driver.IsActive("Slots/Cards"));
  player.input.Release(engine::Key::Tab);
  player.Run(0.3);
  EXPECT_EQ(player.driver.Text("Result/Window/Title"), "You are down");
  EXPECT_EQ(player.driver.Text("Result/Window/Respawn/Caption"), "Back to the fight (7)");
  EXPECT_EQ(player.driver.Text("Result/Window/Clock"), player.driver.Text("Scores/Clock"));
  EXPECT_FALSE(player.driver.IsActive("Result/Window/Leave"));
  EXPECT_TRUE(player.HasCursor());
  EXPECT_EQ(player.driver.Text("Teams/Team1/Head/Score"), "1");
  player.Pictures("hud-down");
  // Some 0.7 seconds of Run after the wound, a click on the button still does nothing, since it
  // may be a shot meant for the fight. The one after a further 0.8 seconds brings him back, long
  // before the seven seconds are over.
  player.driver.Click("Result/Window/Respawn");
  player.Run(0.1);
  EXPECT_TRUE(player.driver.IsActive("Result")) << "a shot that came too late";
  player.Run(0.7);
  player.driver.Click("Result/Window/Respawn");
  player.Run(0.4);
  EXPECT_FALSE(player.driver.IsActive("Result") || player.HasCursor());
  EXPECT_EQ(player.driver.Text("Health/Value"), "100%");

  for (const char* name : {"Boris", "Dario", "Hugo"}) player.Hurt("Player", name, 1000);
  EXPECT_THAT(player.RankBar(), testing::StartsWith("Rank 1"));
  player.Run(2);
  EXPECT_EQ(player.driver.Text("Result/Window/Title"), "Victory!");
  EXPECT_THAT(player.driver.Text("Result/Window/Leave/Caption"), testing::StartsWith("To the lobby (1"));
  EXPECT_EQ(player.driver.Text("Teams/Team0/Head/Score") + ":" + player.driver.Text("Teams/Team1/Head/Score"),
            "3:1");
  player.Pictures("hud-result");
  player.driver.Click("Result/Window/Leave");
  player.RunUntilLoaded();

  player.StartMatch();
  EXPECT_EQ(player.Scores(), "0:0");
  EXPECT_EQ(player.RankBar(), freshBar);
}

// He rises by himself after seven seconds, with or without the click.
TEST(BattleHud, AClickOnTheWayBackToTheFightIsNoShot) {
  HudReader player({.game = 1000});
  const auto click = [&] {
    player.input.Press(engine::Key::Primary);
    player.Run(0.1);
    player.input.Release(engine::Key::Primary);
    player.Run(0.5);
  };
  const std::string full = player.driver.Text("Magazine/Cage");
  // Hurt adds 0.3 seconds to each wait. With 6.55 the key goes down at 6.85 and up at 6.95, just
  // before he rises by himself at seven; with 6.65 it spans that moment, from 6.95 to 7.05; with
  // 6.8 it goes down after it, at 7.1. The wait of 3 is the plain case, in which the click brings
  // him back.
  for (const double wait : {3.0, 6.55, 6.6, 6.65, 6.7, 6.75, 6.8}) {
    player.Hurt("Hugo", "Player", 1000);
    player.input.MoveMouse(player.driver.Position("Result/Window/Respawn"));
    player.Run(wait);
    click();
    EXPECT_FALSE(player.HasCursor());
    EXPECT_EQ(player.driver.Text("Magazine/Cage"), full) << "after " << wait << " seconds";
  }
  // The counter-check: away from a respawn the same click does fire, so a full magazine above
  // means something.
  click();
  EXPECT_NE(player.driver.Text("Magazine/Cage"), full);
}

TEST(BattleHud, TheResultSaysWhatAMatchHasPaidAndForWhat) {
  HudReader player({.game = 6});
  // Joins value and earnings with a space. A row whose Earned is empty keeps the space at the end,
  // as in "300 ".
  const auto row = [&](const std::string& name) {
    const std::string path = "Result/Window/Teams/Team0/Statistics/" + name + "/";
    return player.driver.Text(path + "Value") + " " + player.driver.Text(path + "Earned");
  };
  player.TakeTheRifle();
  player.LookAt(player.Fighter("Boris")->Chest());
  player.Hold(engine::Key::Primary, 0.04);
  // One shot at Boris and one into the sky: one hit of two gives the 50% accuracy below.
  player.LookAt({3, 30, 0});
  player.Run(0.5);
  player.Hold(engine::Key::Primary, 0.04);
  for (const char* name : {"Boris", "Dario", "Hugo"}) player.Hurt("Player", name, 1000);
  RunUntil(
      player, "the match ends", [&] { return player.driver.IsActive("Result"); }, 10);
  player.Run(0.5);
  EXPECT_EQ(row("Frags"), "3 +30");
  // The wounds of 1000 count only for the 100 that a fighter has, so three kills make 300, with
  // the earlier shot at Boris included.
  EXPECT_EQ(row("Damage"), "300 ");
  EXPECT_EQ(row("Accuracy"), "50% ");
  EXPECT_EQ(player.driver.Text("Statistics/Victories/Earned"), "+50");
  // 30 for the kills and 50 for the victory make 80, as experience and as credits alike. In the
  // lobby the credits then stand at 230, which is 150 and these 80.
  EXPECT_EQ(row("Experience"), "80 ");
  EXPECT_EQ(player.driver.Text("Statistics/Credits/Earned"), "+80");
  player.Pictures("hud-earnings");
  player.driver.Click("Result/Window/Leave");
  player.RunUntilLoaded();
  EXPECT_EQ(player.driver.Text("Credits/Amount"), "230");
  EXPECT_EQ(player.driver.Text("Experience/Amount"), "Level 1: 80/100 XP");
  player.Pictures("lobby-paid");

  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  player.StartMatch("outpost");
  player.Run(0.5);
  player.Pictures("hud-snow");
  // He stands at 80 of 100, so 20 more bring level 2 during this match, which the result then
  // announces.
  Samples::ProfileArena::Current()->AddExpa(20);
  player.Hurt("Hugo", "Player", 1000);
  // Waits for Leave and not for Result, because his death opens the result window too, without
  // that button, before the match is over.
  RunUntil(
      player, "the match ends", [&] { return player.driver.IsActive("Result/Window/Leave"); }, 10);
  player.Run(0.5);
  EXPECT_EQ(row("Frags"), "0 +0");
  EXPECT_EQ(player.driver.Text("Statistics/Credits/Earned"), "+0");
  EXPECT_EQ(player.driver.Text("Statistics/Experience/Earned"), "Ур. 2!");
  player.Pictures("hud-earnings-Russian");
}

}  // namespace
}  // namespace Morvik
