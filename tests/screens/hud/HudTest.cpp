/*
 * Drives the battle interface through messages and checks what the player would then see: texts,
 * bar fills, transparency and which objects are active. A test builds widgets from templates or
 * inline JSON, sends messages to the UI root or raises events, lets simulated time pass through
 * the driver, and reads the result back from the scene or from the recorded messages. Small
 * service classes supply rules, player data and bonuses, and must exist before the widget
 * behaviour that reads them. Times in the checks add up within a test, so changing one wait shifts
 * the later ones.
 */
#include <algorithm>

#include "combat/crashing/IPlayerData.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "combat/weapons/storage/WeaponSettings.h"
#include "core/services/PlainService.h"
#include "core/values/Clamper.h"
#include "data/statistics/StatisticItem.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataBonusInfo.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/TeamNet.h"
#include "screens/hud/BattleInfo.h"
#include "screens/hud/ButtonToBattle.h"
#include "screens/hud/ItemBattleChat.h"
#include "screens/hud/ItemTeamPlayer.h"
#include "screens/hud/ItemWeaponBattle.h"
#include "screens/hud/PanelCrosshair.h"
#include "screens/hud/WindowCountDown.h"
#include "screens/hud/WindowResult.h"
#include "tests/ui/UiTest.h"
#include "world/flow/ResultContext.h"
#include "world/input/AxisValues.h"
#include "world/input/IDraggableObject.h"
#include "world/rules/GamePhase.h"
#include "world/rules/IGameRules.h"

namespace Morvik {

// Serves as the game rules with a map that tests fill directly. Teams() returns the address of the
// member, so teams added or replaced after the window was made are seen the next time the map is
// read.
class ListedTeams : public PlainService, public virtual IGameRules {
 public:
  Morvik::StaticType StaticType() override { return StaticType::GameRules; }
  engine::Map<int32_t, Ref<TeamNet>>* Teams() override { return &teams; }

  engine::Map<int32_t, Ref<TeamNet>> teams;
};
ENGINE_TYPE(ListedTeams)

class RifleCarrier : public PlainService, public virtual IPlayerData {
 public:
  Morvik::StaticType StaticType() override { return StaticType::PlayerData; }
  // This number is what the Weapon row in FillsItsStatistics shows as RIFLE, so the two must
  // change together.
  int32_t Weapon() override { return 1; }
  void Suicide() override {}
};
ENGINE_TYPE(RifleCarrier)

class SpeedSummary : public PlainService, public virtual ISummaryInfo {
 public:
  Morvik::StaticType StaticType() override { return StaticType::SummaryInfo; }
  // Only Speed has a summary; any other setting gets null. ABadgeFollowsTheBonusesOfItsStat needs
  // both answers, one for the badge that changes and one for the badge that stays as it was.
  DataBonusSummary* GetSummary(SettingName setting) override {
    return setting == SettingName::Speed ? summary.Get() : nullptr;
  }

  Ref<DataBonusSummary> summary = New<DataBonusSummary>();
};
ENGINE_TYPE(SpeedSummary)

namespace {

using testing::ElementsAre;
using Lines = std::vector<std::string>;

// A player of whom only the name matters. Both name getters return the same text, and TeamID() is
// 0 for everyone, so the team a player is listed under comes only from the TeamNet that holds it.
class NamedPlayer : public engine::Object, public Sender, public virtual INetPlayer {
 public:
  explicit NamedPlayer(std::string name) : name_(std::move(name)) {}

  std::string NickName() override { return name_; }
  std::string Description() override { return name_; }
  void SetDescription(const std::string&) override {}
  bool IsMine() override { return false; }
  bool IsLocal() override { return false; }
  int32_t PlayerID() override { return 0; }
  int32_t TeamID() override { return 0; }
  void SetTeamID(int32_t) override {}
  int32_t WeaponId() override { return 0; }
  engine::Vector3 LookPoint() override { return {}; }
  engine::Transform* Transform() override { return nullptr; }
  ISync* Sync() override { return nullptr; }
  void SetStats(StatisticParameter, float) override {}

 private:
  std::string name_;
};

// A draggable object that carries just a sprite, which may be null; the drag test uses both kinds.
class DraggedThing : public engine::Object, public virtual IDraggableObject {
 public:
  explicit DraggedThing(engine::Sprite* sprite) : sprite_(sprite) {}

  engine::Sprite* Sprite() override { return sprite_; }
  std::string Icon() override { return ""; }
  DraggableObjectType Type() override { return {}; }
  void OnStartDragObject() override {}
  void OnEndDragObject() override {}

 private:
  Ref<engine::Sprite> sprite_;
};

// As the player reads it.
std::string Shown(const engine::TextGraphic* label) {
  // Tags are removed only where the label interprets them. With markup off, a name like
  // <size=400>Bo is displayed as typed, so it has to be compared unchanged.
  return label->HasMarkup() ? engine::TextLayout::WithoutMarkup(label->Text()) : label->Text();
}

class Hud : public UiTest {
 protected:
  // A piece of UI/Hud/ under its own name; `changes` are members that differ.
  engine::SceneObject* Place(const std::string& name, const std::string& changes = "") {
    // The raw string stops after the folder, so the quote that closes the template path is added
    // behind the name. The comma before `changes` is added here too; callers pass bare members
    // without a leading comma.
    return Make(name, R"("Rectangle": {}, "template": "UI/Hud/)" + name + "\"" +
                          (changes.empty() ? "" : ", " + changes));
  }
  void Send(Message message, const Params& parameters = {}) { ui->Reaction(message, parameters); }
  // The victim is always Bo. The parameters go in the order killer, victim, action, icon path,
  // killer's team; a sixth, the head shot flag, is left out here, and lines made this way show no
  // head shot icon.
  void Kill(const std::string& killer, int32_t team = 0, const std::string& action = "label_kill") {
    Send(Message::BattleMessageRequest,
         {killer, "Bo", action, "/Textures/BattleIcons/AssaultRifle01_Icon", team});
  }
  std::vector<ItemBattleChat*> Feed() {
    std::vector<ItemBattleChat*> lines;
    // The `true` also takes in inactive objects. Without it the lines could not be counted after
    // OfFiveKillsFourAreLeftEachForSixSeconds has switched the feed off.
    for (ItemBattleChat* line : driver.Find("Feed")->GetAllBelow<ItemBattleChat>(true)) lines.push_back(line);
    return lines;
  }
  // Names come in hierarchy order, which puts the newest kill first, and with the colour tags
  // stripped by Shown().
  Lines Killers() {
    Lines names;
    for (ItemBattleChat* line : Feed()) names.push_back(Shown(line->performerText));
    return names;
  }
};

// Aim and weapon

TEST_F(Hud, FiveQuickShotsDoubleTheCrosshair) {
  const engine::Transform* crosshair = Place("Crosshair")->transform;
  // Five shots reach scale 2 and nine go no further, so the second round tests the cap. It can
  // reuse the same object because the first round ends with the crosshair back at rest.
  for (int32_t shots : {5, 9}) {
    for (int32_t i = 0; i < shots; i++) Send(Message::Shot);
    driver.Frame();
    EXPECT_NEAR(crosshair->LocalScale().x, 2, 0.011);
    // The extra size shrinks by about 0.5 a second: from 2 to 1.5 after roughly one second, and to
    // exactly 1 by 2.08 s. The tolerance of 0.011 allows for the frame in which the time is
    // counted.
    driver.Wait(0.98);
    EXPECT_NEAR(crosshair->LocalScale().y, 1.5, 0.011);
    driver.Wait(1.1);
    EXPECT_EQ(crosshair->LocalScale(), engine::Vector3(1, 1, 0));
  }
}

TEST_F(Hud, TheScopeTakesThePlaceOfTheCrosshairAndCountsToTheShot) {
  Place("Crosshair");
  Place("Scope");
  auto* seconds = Make<engine::TextGraphic>("Seconds", R"("Label": {})");
  // The label lies outside the Scope template and is assigned by hand, so its text can be read
  // through a pointer even while the scope is hidden.
  driver.Get<PanelCrosshair>("Scope")->timerText = seconds;
  EXPECT_FALSE(driver.IsActive("Scope"));
  Send(Message::Zoom, {true});
  EXPECT_TRUE(driver.IsActive("Scope"));
  EXPECT_FALSE(driver.IsActive("Crosshair/Marks"));
  // The timer is visible only strictly between empty and full: 2 of 2 and 0 of 2 both hide it.
  // 1.499 has to come last, because the checks after the loop read what it left: the text rounds
  // to 1.50 and the slider stands at 1.499 / 2 = 0.7495.
  for (float left : {2.0f, 0.0f, 1.499f}) {
    Send(Message::AutoShotTimer, {New<Clamper>(left, 2)});
    EXPECT_EQ(driver.IsActive("Scope/Timer"), left == 1.499f) << left;
  }
  EXPECT_EQ(seconds->Text(), "{1.50}");
  EXPECT_NEAR(driver.Get<engine::Slider>("Scope/Timer")->Value(), 0.75, 0.001);
  Send(Message::Zoom, {false});
  EXPECT_FALSE(driver.IsActive("Scope"));
  EXPECT_TRUE(driver.IsActive("Crosshair/Marks"));
}

TEST_F(Hud, HealthIsShownInWholeNumbers) {
  Place("Health");
  Place("Damage");
  struct Case {
    float hp, most;
    std::string text;
    float fill, wound;
    std::string color;
  };
  // Health is cut to a whole number before it is divided: 57.9 of 100 gives a fill of 57 / 100.
  // The damage overlay uses the uncut value, 1 - 0.579 = 0.421. 1 of 250 fills only 0.004, yet the
  // text says 1%, so a living player never reads 0%. 75 of 75 shows that the text is a share of
  // the maximum, and -15 that values below zero count as zero.
  for (const Case& one : {Case{57.9f, 100, "57%", 0.57f, 0.421f, "Yellow"},
                          Case{100, 100, "100%", 1, 0, "Green"}, Case{75, 75, "100%", 1, 0, "Green"},
                          Case{1, 250, "1%", 0.004f, 0.996f, "Red"}, Case{-15, 100, "0%", 0, 1, "Red"}}) {
    Send(Message::ParameterChanged, {SettingName::HP, one.hp, one.most});
    // A change of another setting follows each time. A widget that didn't filter by setting would
    // now show 3 of 10 and fail the checks below.
    Send(Message::ParameterChanged, {SettingName::Cage, 3.0f, 10.0f});
    EXPECT_EQ(driver.Text("Health/Value"), one.text);
    EXPECT_FLOAT_EQ(driver.Fill("Health/Bar/Fill"), one.fill);
    EXPECT_EQ(driver.Get<engine::Image>("Health/Bar/Fill")->Sprite(),
              engine::Resources::Load<engine::Sprite>("UI/Widgets/Pill" + one.color));
    EXPECT_NEAR(driver.Alpha("Damage"), one.wound, 0.001);
  }
}

TEST_F(Hud, AnEmptyWeaponHasAnEmptyBar) {
  Place("Magazine", R"("PlayerParameter": {"filler": "Stroke"})");
  // The bar is cage divided by reserve, with the division by zero settled by hand: 0 and 0 give an
  // empty bar, 5 and 0 a full one. The last case also leaves the "5 0" that is read after the
  // loop.
  for (auto [cage, reserve, fill] : {std::tuple{30.0f, 90.0f, 1 / 3.0f}, {0, 0, 0}, {5, 0, 1}}) {
    Send(Message::ParameterChanged, {SettingName::Cage, cage, reserve});
    EXPECT_FLOAT_EQ(driver.Fill("Magazine/Stroke"), fill);
  }
  EXPECT_EQ(driver.Text("Magazine/Cage") + " " + driver.Text("Magazine/Reserve"), "5 0");
  Send(Message::ToBattle);
  EXPECT_EQ(driver.Text("Magazine/Weapon"), "Weapon");
}

TEST_F(Hud, ACardShowsItsWeapon) {
  // Each `value` lists minimum, current and maximum. Ammunition has 90 of 120, so the expected
  // "90" proves that the card shows the current number and not the limit.
  auto* weapon = client
                     .Make(R"({"WeaponBehavior": {}, "SettingsContainer": {"settings": {"list": [
      {"settingName": "Cage", "value": [0, 30, 30]}, {"settingName": "Ammunition", "value": [0, 90, 120]}]}}})")
                     ->Get<WeaponBehavior>();
  // The name is a translation key, and the card's title is its translation: iHit reads Hit. The
  // data is set before Initialize() so that the card finds name and icon when it fills itself.
  auto* data = New<WeaponSettings>("iHit");
  data->icon = "UI/Icons/Gem";
  weapon->SetWeaponData(data);
  auto* card = Make<ItemWeaponBattle>("Card", R"("Image": {},
      "ItemWeaponBattle": {"icon": ".", "title": "Title", "cage": "Cage", "ammunition": "Reserve"},
      "children": {"Title": {"Label": {}}, "Cage": {"Label": {}}, "Reserve": {"Label": {}}})");
  card->Initialize({weapon});
  EXPECT_THAT((Lines{card->title->Text(), card->cage->Text(), card->ammunition->Text()}),
              ElementsAre("Hit", "30", "90"));
  EXPECT_EQ(card->icon->Sprite(), engine::Resources::Load<engine::Sprite>("UI/Icons/Gem"));
}

TEST_F(Hud, ABadgeFollowsTheBonusesOfItsStat) {
  // The service is made before the badges, which show their first text without any message being
  // sent.
  DataBonusSummary* summary = client.Make(R"({"SpeedSummary": {}})")->Get<SpeedSummary>()->summary;
  // No settingName is given, and the badge still follows Speed, so that is its default. With no
  // bonuses it replaces the "?" by x1.
  Make("Speed", R"("Label": {"text": "?"}, "PanelBuff": {"value": "."})");
  Make("Armour", R"("Label": {"text": "?"}, "PanelBuff": {"value": ".", "settingName": "HP"})");
  EXPECT_EQ(driver.Text("Speed"), "x1");
  summary->bonuses.push_back(New<DataBonusInfo>());
  // Two decimals are kept, so 1.254 reads x1.25. OnChanged() comes after both fields are set, so
  // that listeners read finished values.
  summary->addition = 1.254f;
  summary->OnChanged();
  EXPECT_EQ(driver.Text("Speed"), "x1.25");
  // The service returns null for HP, and a badge without a summary leaves its label untouched.
  EXPECT_EQ(driver.Text("Armour"), "?");
}

// Time, scores and helpers

TEST_F(Hud, ClocksAndScoresFollowTheMatch) {
  auto* info = Place("Scores", R"("BattleInfo": {"teamScores": [[1, "Team0/Score"], [1, "Team1/Score"]]})")
                   ->Get<BattleInfo>();
  Make("Alone", R"("Label": {}, "PanelTimer": {"timer": "."})");
  // Records what BattleInfo sends on to its own listeners. It has to be there before the first
  // Timer message, as each round looks at the latest entry.
  MessageRecorder passedOn(info);
  // 3725 s is 1 h, 2 min and 5 s, hence 01:02:05. Below an hour the hours are left out, and a
  // negative time is shown as 00:00. The same text must reach the clock, the separate timer and
  // the message passed on.
  for (auto [seconds, text] : {std::pair{3725, "01:02:05"}, {59, "00:59"}, {-4, "00:00"}}) {
    Send(Message::Timer, {seconds, GamePhase::Game});
    EXPECT_EQ(driver.Text("Scores/Clock"), text);
    EXPECT_EQ(driver.Text("Alone"), text);
    EXPECT_EQ(passedOn.Texts().back(), std::string("BattleTime ") + text + ", Game");
  }
  Send(Message::SetTeamScore, {1, 7});
  // There is no score label for team 9, so this must change neither score nor fail.
  Send(Message::SetTeamScore, {9, 3});
  EXPECT_EQ(driver.Text("Scores/Team0") + ":" + driver.Text("Scores/Team1"), "0:7");
  for (bool hide : {true, false}) {
    Send(Message::HidePanels, {hide});
    EXPECT_EQ(driver.IsActive("Alone"), !hide);
  }
}

TEST_F(Hud, TheHintGoesWhenThePlayerMoves) {
  client.Make(
      R"({"InputController": {"axisAsDictionary": true, "axisesEnums": ["Horizontal", "Vertical", "Mouse_X"]}})");
  // Held as a Ref so that it can be tested at the end: it turns false once the object has been
  // destroyed.
  const Ref<engine::SceneObject> hint = Place("Controls");
  auto* axes = New<AxisValues>();
  // Looking around is not moving. The wait of 1.2 s is longer than the whole fade, so a fade
  // started by mistake would be plainly visible.
  axes->set(static_cast<int32_t>(Axis::Mouse_X), 1);
  ExtensionsBase::Event(StaticType::Input, Message::Axis, {axes});
  driver.Wait(1.2);
  EXPECT_EQ(driver.Alpha("Controls/Keys"), 1);

  axes = New<AxisValues>();
  // A small backward push is enough, so neither the sign nor the size of the value may matter.
  axes->set(static_cast<int32_t>(Axis::Vertical), -0.1f);
  ExtensionsBase::Event(StaticType::Input, Message::Axis, {axes});
  driver.Wait(0.5);
  EXPECT_NEAR(driver.Alpha("Controls/Keys"), 0.5, 0.05);
  // Letting go of the keys must not stop a fade that has begun. Together with the first half
  // second this makes 1.04 s, just past the one second after which the hint is destroyed.
  ExtensionsBase::Event(StaticType::Input, Message::Axis, {New<AxisValues>()});
  driver.Wait(0.54);
  EXPECT_FALSE(hint);
}

TEST_F(Hud, WhatIsDraggedIsSeenUnderThePointer) {
  // The icon starts inactive, and its image lets the pointer through, so it can't block whatever
  // lies beneath it during a drag.
  engine::SceneObject* panel =
      Make("Drag", R"("Rectangle": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
      "PanelDrag": {"rect": "Icon", "icon": "Icon"}, "children": {"Icon": {"active": false,
      "Rectangle": {"anchorMin": [0, 0], "anchorMax": [0, 0]}, "Image": {"catchesPointer": false}}})");
  // Made after the panel and so drawn above it at first. The sibling check further down therefore
  // proves that the panel moved to the front when the drag began.
  const engine::SceneObject* thing = Make("Thing", R"("Rectangle": {"position": [100, -200]}, "Image": {})");
  auto* gem = engine::Resources::Load<engine::Sprite>("UI/Icons/Gem");
  driver.Press("Thing");
  Send(Message::DragEvent, {New<DraggedThing>(gem)});
  // An object without a sprite must not blank the icon: the gem from the message before is still
  // expected.
  Send(Message::DragEvent, {New<DraggedThing>(nullptr)});
  driver.Frame();
  EXPECT_LT(driver.Position("Drag/Icon").DistanceTo(driver.Position("Thing")), 1);
  EXPECT_EQ(driver.Get<engine::Image>("Drag/Icon")->Sprite(), gem);
  EXPECT_GT(panel->transform->SiblingIndex(), thing->transform->SiblingIndex());
  // A DragEvent without parameters means that the drag is over.
  Send(Message::DragEvent);
  EXPECT_FALSE(driver.IsActive("Drag/Icon"));
}

// The kill feed

TEST_F(Hud, OfFiveKillsFourAreLeftEachForSixSeconds) {
  Place("Feed");
  // Kills come at 0, 1, 2, 3 and 4 s, and the loop ends at 5 s. A is missing by then although its
  // six seconds aren't over: the fifth line pushed it out.
  for (const char* killer : {"A", "B", "C", "D", "E"}) {
    Kill(killer);
    driver.Wait(1);
  }
  EXPECT_THAT(Killers(), ElementsAre("E", "D", "C", "B"));
  // The newest line is also the highest on the screen, not just the first in the hierarchy.
  EXPECT_GT(Feed().front()->transform->Position().y, Feed().back()->transform->Position().y);
  // B was added at 1 s and lives until 7 s. The two waits look at 6.9 s, when it is still there,
  // and at 7.1 s, when it is gone.
  driver.Wait(1.9);
  EXPECT_THAT(Killers(), ElementsAre("E", "D", "C", "B"));
  driver.Wait(0.2);
  EXPECT_THAT(Killers(), ElementsAre("E", "D", "C"));

  // D is destroyed from outside and the feed is hidden; neither may upset the remaining timers. At
  // 9.9 s C, due at 8 s, has gone and E, due at 10 s, is left; at 10.1 s the feed is empty.
  engine::Scenes::Destroy(Feed()[1]->object);
  driver.Find("Feed")->SetActive(false);
  driver.Wait(2.8);
  EXPECT_THAT(Killers(), ElementsAre("E"));
  driver.Wait(0.2);
  EXPECT_THAT(Killers(), ElementsAre());
}

TEST_F(Hud, ALineHasTheColoursOfTheTeams) {
  Place("Feed");
  struct Case {
    int32_t team;
    std::string killer, victim;
  };
  // The victim takes the colour of the side opposite the killer's. A team other than 0 or 1 makes
  // the killer white, and the victim then gets the same colour as a victim of team 1.
  for (const Case& one : {Case{0, "#7CC0FF", "#FFAB5C"}, Case{1, "#FFAB5C", "#7CC0FF"},
                          Case{2, "#FFFFFF", "#7CC0FF"}, Case{-1, "#FFFFFF", "#7CC0FF"}}) {
    Kill("Al", one.team);
    const ItemBattleChat* line = Feed().front();
    EXPECT_EQ(line->performerText->Text(), "<color=" + one.killer + ">Al</color>");
    EXPECT_EQ(line->victimText->Text(), "<color=" + one.victim + ">Bo</color>");
    EXPECT_TRUE(line->weaponIcon->object->IsActive());
    // For a kill the weapon icon stands in place of the action text, so only one of the two is
    // active.
    EXPECT_FALSE(line->actionText->object->IsActive() || line->headShotIcon->object->IsActive());
  }
  // Tags in a player's name must not take effect: once the label's own colour tags are removed,
  // the name has to come out exactly as typed. This action also shows its text, in white and with
  // a space on either side.
  Kill("</color><size=400>Al", 0, "label_connected");
  EXPECT_EQ(Killers().front(), "</color><size=400>Al");
  EXPECT_EQ(Feed().front()->actionText->Text(), " <color=#FFFFFF>joined</color> ");
  EXPECT_TRUE(Feed().front()->actionText->object->IsActive());

  // The icon can't be loaded, so its object is hidden instead of showing an empty image. The final
  // `true` marks a head shot.
  Send(Message::BattleMessageRequest, {"Al", "Bo", "label_kill", "No/Such/Icon", 0, true});
  EXPECT_FALSE(Feed().front()->weaponIcon->object->IsActive());
  EXPECT_TRUE(Feed().front()->headShotIcon->object->IsActive());
}

// Around a match

TEST_F(Hud, TheStartButtonWorksOnceForEachVisitOfTheHub) {
  auto* start = Make<ButtonToBattle>("Go", R"("Image": {}, "Button": {"clicked": "ButtonToBattle.ToBattle"},
      "ButtonToBattle": {"button": ".", "gameMode": "Duet"})");
  Send(Message::SetPage, {Page::Battle});
  EXPECT_FALSE(driver.IsActive("Go"));
  // The first visit arrives by SetPage and the second by SignIn, and both must make the button
  // usable again. The messages are never cleared, so the total after two taps per visit equals the
  // number of visits.
  for (int32_t visit = 1; visit <= 2; visit++) {
    Send(visit == 1 ? Message::SetPage : Message::SignIn, {Page::Base});
    Tap("Go");
    Tap("Go");
    EXPECT_EQ(std::ranges::count(messages.Texts(), "ToBattle Duet, True"), visit);
  }
  // A number passed to ToBattle() goes in front of the game mode in the message.
  start->ToBattle(4);
  EXPECT_EQ(messages.Texts().back(), "ToBattle 4, Duet, True");
}

TEST_F(Hud, ACountdownEndsWithItsMessage) {
  auto* window = Place("CountDown", R"("WindowCountDown": {"time": 2.5})")->Get<WindowCountDown>();
  window->Show(true);
  // The field passed by address holds the running countdown. It is empty again once the countdown
  // has ended, which the last check relies on.
  window->Start(window->StartCountdown(window->time), &window->countdownPlay);
  driver.Wait(0.1);
  // The readings fall at 0.1, 1.1 and 2.1 s, away from the moments when the number changes, and
  // the loop ends at 3.1 s. The Start message is then expected between 3.46 and 3.58 s.
  for (const char* text : {"2.5", "1.5", "0.5"}) {
    EXPECT_EQ(driver.Text("CountDown/Count"), text);
    driver.Wait(1);
  }
  EXPECT_EQ(driver.Text("CountDown/Count"), "Go!");
  driver.Wait(0.36);
  EXPECT_EQ(messages.Count(Message::Start), 0);
  driver.Wait(0.12);
  EXPECT_EQ(messages.Texts().back(), "Start None, ");
  EXPECT_FALSE(window->countdownPlay);
}

TEST_F(Hud, TheInformationLineShowsNoStaleText) {
  Place("Information");
  Send(Message::BattleInformation, {"Hold the flag"});
  EXPECT_TRUE(driver.IsActive("Information/Line"));
  EXPECT_EQ(driver.Text("Information/Line"), "Hold the flag");
  // A number where text is expected hides the line, so the earlier message can't stay on the
  // screen.
  Send(Message::BattleInformation, {5});
  EXPECT_FALSE(driver.IsActive("Information/Line"));
}

TEST_F(Hud, AnAchievementFadesInAndOut) {
  const auto* place = As<engine::Rectangle>(Place("Achievements")->transform);
  // Remembered because an interrupted display must put the panel back exactly here.
  const engine::Vector2 corner = place->AnchoredPosition();
  Send(Message::BattleAchieveRequest, {"iHit", 25});
  EXPECT_EQ(driver.Text("Body/Action") + " " + driver.Text("Body/Points"), "Hit +25");
  // Waits add up, so the readings are at 0.5, 1.1, 3.9, 5.5 and 7.1 s: half faded in, fully
  // visible twice, half faded out, gone.
  for (auto [seconds, alpha] : {std::pair{0.5, 0.5}, {0.6, 1}, {2.8, 1}, {1.6, 0.5}, {1.6, 0}}) {
    driver.Wait(seconds);
    EXPECT_NEAR(driver.Alpha("Body/Points"), alpha, 0.04);
  }
  // A menu in between doesn't leave it on the screen for good.
  Send(Message::BattleAchieveRequest, {"iHit", 25});
  driver.Wait(2);
  // The first display is cut off after 2 s, and a second request arrives while the menu is open.
  // After the return to battle, 8 s is longer than a complete display, so nothing may be visible
  // any more.
  Send(Message::SetPage, {Page::ExitMenu});
  Send(Message::BattleAchieveRequest, {"iHit", 30});
  Send(Message::SetPage, {Page::Battle});
  EXPECT_EQ(place->AnchoredPosition(), corner);
  driver.Wait(8);
  EXPECT_EQ(driver.Alpha("Body/Points"), 0);
}

TEST_F(Hud, TheRankBarLightsAMarkForEachKill) {
  // Two marks have to be filled for the first level and five for the second.
  client.Make(R"({"BattleRankSystem": {"levels": [2, 5]}})");
  Place("RankBar");
  // Draws the bar as text: the level, then a star for each lit mark and a dot for each unlit one.
  const auto bar = [&] {
    std::string text = driver.Text("RankBar/Level") + " ";
    for (engine::Toggle* mark : driver.Find("RankBar")->GetAllBelow<engine::Toggle>())
      text += mark->Value() ? '*' : '.';
    return text;
  };
  for (const char* expected : {"Level 0 ..", "Level 0 *.", "Level 1 .....", "Level 1 *...."}) {
    EXPECT_EQ(bar(), expected);
    // Sent after the check, so the first round sees the untouched bar. The second frag fills both
    // marks and moves on to an empty row of five; the fourth leaves the two stars expected at the
    // end.
    ExtensionsBase::Reaction(StaticType::BattleRankSystem, Message::StatisticUpdate,
                             {StatisticParameter::Frags});
    driver.Frame();
  }
  // Has to be alive while the events are sent, since it is what expects the error. Neither 0 nor 6
  // is a mark on a bar of five, and the lit marks must stay as they are.
  engine::ExpectedError error("RankBar to more frags! 5/5");
  for (int32_t kills : {0, 6}) ExtensionsBase::Event(StaticType::BattleRankSystem, Message::FragUp, {kills});
  EXPECT_EQ(bar(), "Level 1 **...");
}

// The result window

class ResultWindow : public Hud {
 protected:
  void AddTeam(int32_t number, int32_t score, const Lines& names) {
    auto* team = New<TeamNet>(number);
    team->SetScore(score);
    for (const std::string& name : names) team->Players().push_back(New<NamedPlayer>(name));
    // An existing team with this number is replaced as a whole, players and score included.
    rules->teams.set(number, team);
  }
  // The wait gives the window time to finish opening or closing before anything is checked.
  void Ask(const Params& parameters) {
    Send(Message::Result, parameters);
    driver.Wait(0.3);
  }
  Lines Names(const std::string& team) {
    Lines names;
    for (auto* row : driver.Find("Result/Window/Teams/" + team)->GetAllBelow<ItemTeamPlayer>())
      names.push_back(Shown(row->login));
    return names;
  }

  // Members are initialised in the order of declaration, so the rules exist before the window is
  // made. Keep this one first.
  ListedTeams* rules = client.Make(R"({"ListedTeams": {}})")->Get<ListedTeams>();
  WindowResult* window =
      Make<WindowResult>("Result", R"("Rectangle": {}, "template": "UI/Windows/BattleResult")");
};

TEST_F(ResultWindow, OnlyTheScoreboardIsClosedByItsKey) {
  // The requests come in different shapes: a flag before the context, the context before the flag,
  // or a bare flag. The window has to understand them all.
  const Params press{true, ResultContext::TabPressed}, release{false, ResultContext::TabPressed};
  const Params death{ResultContext::PlayerDead, true}, end{ResultContext::CalculatedResult, true};
  const Params close{false}, nothing{true, ResultContext::None};
  struct Case {
    std::vector<Params> requests;
    bool isOpen, offersRespawn;
    Lines cursor;
  };
  const std::string locked = "LockCursor True", freed = "LockCursor False";
  // The rule behind the table is that releasing the key closes only what the key opened. Once
  // death or the final result has been shown, even over an open scoreboard, release changes
  // nothing. The scoreboard alone doesn't free the cursor, but each death or result does, and
  // closing locks it. Respawn is offered after a death until an end result replaces it or the
  // window is closed.
  for (const Case& one : std::vector<Case>{{{press}, true, false, {}},
                                           {{press, release}, false, false, {locked}},
                                           {{death, release}, true, true, {freed}},
                                           {{death, press, release}, true, true, {freed}},
                                           {{end, press, release}, true, false, {freed}},
                                           {{death, nothing, press, release}, true, true, {freed}},
                                           {{press, death, release}, true, true, {freed}},
                                           {{death, end}, true, false, {freed, freed}},
                                           {{death, close, press}, true, false, {freed, locked}},
                                           {{end, close}, false, false, {freed, locked}},
                                           {{nothing}, false, false, {}}}) {
    // Each case starts from a closed window. The messages are cleared afterwards, so a LockCursor
    // sent by this closing isn't counted.
    Ask(close);
    messages.Clear();
    for (const Params& request : one.requests) Ask(request);
    SCOPED_TRACE(testing::PrintToString(messages.Texts()));
    EXPECT_EQ(driver.IsActive("Result"), one.isOpen);
    EXPECT_EQ(driver.IsActive("Result/Window/Respawn"), one.offersRespawn);
    Lines cursor = messages.Texts();
    // Other messages may be sent as well; only the order and number of the cursor messages are
    // compared.
    std::erase_if(cursor, [](const std::string& text) { return !text.starts_with("LockCursor"); });
    EXPECT_EQ(cursor, one.cursor);
  }
}

TEST_F(ResultWindow, TheKeyLeavesAResultThatAGameHasShownItself) {
  Ask({true, ResultContext::TabPressed});
  // Called directly, without a Result message. It must still count as a result, so the release
  // that follows can't close it.
  window->Show(BattleResult::Victory);
  Ask({false, ResultContext::TabPressed});
  EXPECT_TRUE(driver.IsActive("Result"));
}

TEST_F(ResultWindow, NeedsRulesAndIgnoresPages) {
  Ask({ResultContext::CalculatedResult, true});
  Request({Page::Shop});
  driver.Wait(0.3);
  EXPECT_TRUE(driver.IsActive("Result"));
  // Closed first, as otherwise the last check couldn't tell a refused request from a window that
  // had stayed open.
  Ask({false});
  engine::Scenes::DestroyNow(rules->object);
  Ask({ResultContext::CalculatedResult, true});
  EXPECT_FALSE(driver.IsActive("Result"));
}

TEST_F(ResultWindow, DrawsTheTeamsAnewAtEachOpening) {
  // Teams 7 and -1 have no place in the window and must be passed over. Team 1 is added before
  // team 0 to show that the number, not the order of adding, decides the column.
  AddTeam(7, 1, {"Stranger"});
  AddTeam(-1, 1, {"Nobody"});
  AddTeam(1, 4, {"Cy"});
  AddTeam(0, 12, {"Al", "<size=400>Bo"});
  Ask({true, ResultContext::TabPressed});
  EXPECT_THAT(Names("Team1"), ElementsAre("Cy"));
  // Replaces team 1 by one without players, and the window is asked again without being closed.
  // Cy's row must go, while the score label is expected to keep its 4.
  AddTeam(1, 5, {});
  Ask({true, ResultContext::TabPressed});
  EXPECT_THAT(Names("Team0"), ElementsAre("Al", "<size=400>Bo"));
  EXPECT_THAT(Names("Team1"), ElementsAre());
  EXPECT_EQ(window->teamScores[0]->Text() + ":" + window->teamScores[1]->Text(), "12:4");
  // The second row of team 0. Rows are stacked downwards by their own height, so the first lies at
  // 0 and this one at minus one height.
  const auto* second = driver.Find("Result")->GetAllBelow<ItemTeamPlayer>().at(1);
  EXPECT_EQ(second->rectTransform->AnchoredPosition(), engine::Vector2(0, -second->Height()));
}

TEST_F(ResultWindow, FillsItsStatistics) {
  client.Make(R"({"RifleCarrier": {}})");
  std::string rows;
  for (const std::string name : {"Accuracy", "Weapon", "Frags", "Deaths"}) {
    // One child per statistic, with the label on the object itself and the value on a child below
    // it. The texts are later read in hierarchy order, so each name is followed directly by its
    // value.
    rows += ", \"" + name + R"(": {"Label": {}, "ItemResult": {"parameter": ")" + name +
            R"(", "label": ".", "value": "Value"}, "children": {"Value": {"Label": {}}}})";
  }
  auto* table = Make<WindowResult>("Table", R"("WindowResult": {"titleText": "Title",
      "stats": ["Accuracy", "Weapon", "Frags", "Deaths"]}, "children": {"Title": {"Label": {}})" +
                                                rows + "}");
  // 2 / 3 becomes 66.67%. Deaths gets no item and shows a dash, Time has no row and is dropped,
  // and Weapon is filled from the player data and not from this list.
  table->InitStats(BattleResult::Victory, {New<StatisticItem>(StatisticParameter::Accuracy, 2 / 3.0f),
                                           New<StatisticItem>(StatisticParameter::Frags, 3),
                                           New<StatisticItem>(StatisticParameter::Time, 9)});
  Lines texts;
  for (auto* label : table->object->GetAllBelow<engine::TextGraphic>(true)) texts.push_back(label->Text());
  EXPECT_THAT(texts,
              ElementsAre("Victory!", "ACCURACY", "66.67%", "WEAPON", "RIFLE", "FRAGS", "3", "DEATHS", "-"));
}

}  // namespace
}  // namespace Morvik
