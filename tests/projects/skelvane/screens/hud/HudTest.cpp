/*
 * Checks what a player sees and can press during a match. The tests start a match, press keys,
 * click, or call the callbacks and send the messages that the game itself would send; then they
 * let some time pass and read the widgets. Client 0 is the usual viewer, and unit 0 is his. A
 * MessageRecorder is made only after the setup, so that it counts what the test has caused. The
 * waits matter: they let signs fade, cooldowns run and labels find their place before the next
 * step relies on it.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "combat/health/IDamageActor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/QuestObjectExit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Text.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/IColorScheme.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/alerts/SimpleFear.h"
#include "projects/skelvane/alerts/SimplePain.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/hints/HintsDispatcher.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/Foliage.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "projects/skelvane/map/processors/SimpleHealSystem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilityPassiveSkelvane.h"
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"
#include "projects/skelvane/screens/markers/PanelMap.h"
#include "projects/skelvane/screens/messages/ItemMessage.h"
#include "projects/skelvane/screens/messages/ItemMessageAlert.h"
#include "projects/skelvane/screens/messages/PanelMessages.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "tests/support/Allocations.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "ui/displays/InformerLine.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/texts/Localization.h"
#include "ui/texts/LocalizedItem.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/UnitCondition.h"
#include "world/cameras/IMainCamera.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {
namespace {

// The battle panel of client 0. It belongs to that client and stays the same through a second
// round of the same match, so a test may keep the pointer as long as the match lives.
PanelBattleSkelvane* Hud(HuntMatch& match) {
  return match.Client(0).driver.Get<PanelBattleSkelvane>("Hud(Clone)");
}

// Puts an item straight into unit 0's inventory, without one lying on the map. The panel shows it
// only after some time has passed, so a test runs the match before it looks for the button.
void PickUp(HuntMatch& match, const std::string& id) {
  ReferenceGetter item{ReferenceType::Abilities, id};
  As<UnitInventory>(match.Unit(0)->Inventory())->PickUp(item);
}

TEST(HuntHud, AnAbilityIsUsedByATapOrItsKeyButNotByALongPress) {
  HuntMatch match({.characters = {"units.irons"}});
  engine::Driver& driver = match.Client(0).driver;
  MessageRecorder messages(StaticType::UI);
  // The button is held here and let go only after 2.6 seconds. By then the name is shown, and the
  // release must not count as a tap.
  driver.Press("Slot1/ItemAbility(Clone)/Button");
  match.Run(2.6);
  EXPECT_TRUE(driver.IsActive("Slot1/ItemAbility(Clone)/NameTag"));
  driver.Release();
  match.Run(0.3);
  EXPECT_EQ(messages.Count(Message::Use), 0);

  // The count must be 1 after both rounds: the first press sends Use, the second finds the ability
  // cooling down and sends nothing.
  for (int32_t press = 0; press < 2; press++) {  // the second meets the cooldown
    driver.Press(engine::Key::Digit1);
    match.Run(0.3);
    EXPECT_EQ(messages.Count(Message::Use), 1);
  }
  EXPECT_EQ(messages.Last(Message::Use).Get<std::string>(), AbilityId::sprint);

  // While the first ability still binds him he couldn't use the item, so the test waits up to
  // eight seconds for that condition to end.
  match.RunUntil(
      "he stands again", [&] { return !match.Unit(0)->HasCondition({UnitCondition::ActionFull}); }, 8);
  PickUp(match, ItemId::sedative);
  match.Run(0.3);
  // The panel has three places for abilities with the keys 1 to 3, so the first item answers to 4.
  EXPECT_EQ(driver.Text("Items/ItemAbility(Clone)/Key"), "4");
  driver.Click("Items/ItemAbility(Clone)/Button");
  match.Run(0.3);
  EXPECT_EQ(messages.Last(Message::Use).Get<std::string>(), ItemId::sedative);
}

TEST(HuntHud, AnAbilityThatWorkedOnNobodyCanBeUsedAgain) {
  HuntMatch match({.characters = {"units.agatha"}});
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, 0});
  match.Move(1, {0, 0, 5});
  // Under the sedative the other unit can't be frightened, so the first press works on nobody. If
  // that press had started the cooldown, the second one half a second later would do nothing
  // either.
  match.Unit(1)->SetAbilityEffectLocal(ItemId::sedative, {});
  match.Run(0.5);
  MessageRecorder messages(StaticType::UI);
  driver.Press(engine::Key::Digit2);
  match.Run(0.5);
  EXPECT_FALSE(match.Unit(1)->IsPanicking());
  match.Unit(1)->RemoveAbilityEffectLocal(ItemId::sedative, {});
  driver.Press(engine::Key::Digit2);
  match.Run(0.5);
  EXPECT_TRUE(match.Unit(1)->IsPanicking());
}

TEST(HuntHud, TheHunterReadsAtOnceThatAWayOutCanBeOpenedAndThatItIs) {
  HuntMatch match({.characters = {"units.garik"}});
  match.Run(3);
  // The order counts: the gates become an objective once the generators are done. After each, five
  // seconds pass so that the old line is gone before the next is looked for.
  for (const auto& [done, news] : {std::pair{"quests.fixMain", "They have power! Wait for them at the gates"},
                                   {"quests.gates.open", "They can leave through the gates!"}}) {
    BehaviourBase::QuestDispatcher()->GetQuestByID(done)->ForceComplete();
    match.Run(1.5);
    std::vector<std::string> lines;  // with those of screams
    for (const ItemMessage* each : match.Client(0).scenes.All<ItemMessage>())
      lines.push_back(each->textMessage->Text());
    EXPECT_THAT(lines, testing::Contains(news));
    match.Run(5);
  }
}

TEST(HuntHud, AnAbilityWithoutAPlaceHasNoButtonAndLeavesItsKeyToTheItems) {
  // The match doesn't start by itself, because the places have to be taken away before the
  // abilities are handed out at the spawn.
  HuntMatch match({.characters = {"units.agatha"}, .starts = false});
  PanelBattleSkelvane* hud = Hud(match);
  ASSERT_EQ(hud->abilityPlacers.size(), 3u);
  // One place is left for two abilities, so the second gets no button. Its own button is then
  // handed to the items, and key 2 must reach the sedative instead of the ability.
  hud->abilityPlacers.resize(1);  // she has two active abilities
  hud->itemsButtons = {hud->abilitiesButtons[1]};
  match.EnterLobby();
  match.FillLobby();
  match.LoadMap();
  match.Spawn();
  EXPECT_EQ(hud->abilityPlacers[0]->ChildCount(), 1);
  PickUp(match, ItemId::sedative);
  match.Run(0.3);
  MessageRecorder messages(StaticType::UI);
  match.Client(0).driver.Press(engine::Key::Digit2);
  match.Run(0.3);
  EXPECT_EQ(messages.Last(Message::Use).Get<std::string>(), ItemId::sedative);
}

TEST(HuntHud, ShowsFatigueWoundsAndCountersInTheirUnits) {
  HuntMatch match;
  PanelBattleSkelvane* hud = Hud(match);
  // The callback is called as the unit would call it. A penalty of 0 is shown as -30% in a colour,
  // one of -0.3 as +0% in white.
  for (const auto& [penalty, text] : {std::pair{0.0f, "-30%"}, {-0.3f, "+0%"}}) {
    match.Unit(0)->OnPenaltyChanged()(penalty);
    EXPECT_EQ(hud->penaltyText->Text(), text);
    EXPECT_EQ(hud->penaltyText->color == engine::Color::White(), penalty < 0);
  }
  EXPECT_TRUE(hud->penaltyParent->IsActive());
  hud->Reaction(Message::ToBattle, {});
  EXPECT_FALSE(hud->penaltyParent->IsActive()) << "the next match begins without fatigue";

  auto* label = ExtensionMethods::Create<ItemContextPlayerSkelvane>(UIItemType::ItemContextPlayer,
                                                                    hud->rootContext, {match.Unit(1)});
  auto* row = ExtensionMethods::Create<ItemPlayerInfoSkelvane>(UIItemType::ItemPlayerInfo, hud->rootContext,
                                                               {match.Unit(1)->Player()});
  // A wound of 12.3 is shown as the whole number 12.
  match.Wound(1, 12.3f);
  match.Run(0.1);
  EXPECT_EQ(label->value->Text(), "12");
  // The height is kept before the state changes, since a prisoner's name moves down by more than
  // 100 to leave room.
  const float nameHeight = label->nameBgr->transform->LocalPosition().y;
  match.Unit(1)->OnUpdateState()(PlayerState::Imprisoned);
  EXPECT_LT(label->nameBgr->transform->LocalPosition().y, nameHeight - 100)
      << "his rescuer's button is there";
  match.Unit(1)->OnUpdateState()(PlayerState::Dead);
  EXPECT_FALSE(row->playerIcon->IsEnabled());
  row->UpdateState(PlayerState::Imprisoned);
  // The bar fills with what is missing: a quarter of his health leaves 1 − 0.25 = 0.75 filled.
  row->UpdateHealth(0.25f);
  EXPECT_TRUE(row->ImprisonedImage->object->IsActive());
  EXPECT_EQ(row->lifeFillBG->FillAmount(), 0.75f);

  // From a generated name the last three digits stay, counted without the dot: 1798333935.1 ends
  // in 351, and the mark of a bot is kept behind it. The third name goes on after its digits in
  // another way and is shown unchanged.
  for (const auto& [name, shown] : {std::pair{"Player_1798333934.692", "Player_692"},
                                    {"Player_1798333935.1(AI)", "Player_351(AI)"},
                                    {"Player_17983339 Jr.", "Player_17983339 Jr."}}) {
    PlayerNames::Show(label->userName, name);
    EXPECT_EQ(label->userName->Text(), shown);
  }
  // The language changes for the whole client, so what follows here is read in Russian; the mark
  // of a bot is translated even when it stands in front of the name.
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  EXPECT_EQ(PlayerNames::Shown("(AI)Lark"), "(бот)Lark");

  auto* ability = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, AbilityId::alert);
  auto* settings = New<Settings>();
  settings->Set(SettingName::Coefficient, New<Clamper>(0.25f));
  auto* passive = ExtensionMethods::Create<ItemAbilityPassiveSkelvane>(UIItemType::ItemAbilityPassive,
                                                                       hud->rootContext, {ability, settings});
  // The shown share is the counter times the coefficient: 2 · 0.25 = 50%. The callback must come
  // after the icon has been made, as the icon has to hear it.
  match.Unit(0)->OnAbilityCounterChangedCallback()(AbilityId::alert, 2);
  EXPECT_EQ(passive->textCounter->Text(), "50%");
}

TEST(HuntHud, ANameGlidesAlongWithItsUnitBetweenTheStepsOfThePhysics) {
  HuntMatch match;
  auto* label = ExtensionMethods::Create<ItemContextPlayerSkelvane>(UIItemType::ItemContextPlayer,
                                                                    Hud(match)->rootContext, {match.Unit(1)});
  match.Move(0, {0, 0, -3});
  match.Move(1, {0, 0, 0});
  // With a moving camera the label would shift on the screen even if it didn't follow its unit.
  match.Run(3);  // until the camera stands still
  match.Unit(1)->SetAxis(1, 0);
  match.Run(0.5);
  const auto place = [&] { return As<engine::Rectangle>(label->transform)->AnchoredPosition(); };
  for (int32_t frame = 0; frame < 4; frame++) {
    const engine::Vector2 before = place();
    // The physics goes in steps of 0.02, so every other one of these frames has no step. A label
    // that followed only the steps would stand still there; it must move by more than 1 in each of
    // the four.
    match.Client(0).Frame(0.01);  // half a step
    EXPECT_GT((place() - before).Length(), 1);
  }
}

TEST(HuntHud, ATapOnAnIconTellsWhatItDoes) {
  HuntMatch match;
  auto& driver = match.Client(0).driver;
  // The buff lasts 60 seconds, so that its icon can't vanish while the test reads the tip.
  match.Unit(0)->buffs.ActivateBuff("buffs.stockholm", 60, false, true);
  match.Run(0.1);
  driver.Click("ItemBuffInfo(Clone)/Plate");
  match.Run(0.5);
  EXPECT_TRUE(driver.IsActive("ItemBuffInfo(Clone)/Tip"));
  EXPECT_THAT(driver.Text("ItemBuffInfo(Clone)/Tip/Text"), testing::HasSubstr("drains more slowly"));
  // A click on another icon opens that one's tip and closes the first, so at most one of the two
  // is open.
  driver.Click("ItemAbilityPassive(Clone)/Plate");
  match.Run(0.5);
  EXPECT_FALSE(driver.IsActive("ItemBuffInfo(Clone)/Tip"));
  EXPECT_THAT(driver.Text("ItemAbilityPassive(Clone)/Tip/Text"), testing::HasSubstr("restores 10 health"));
}

TEST(HuntHud, APlayerBehindAWallSeesWhereHeIs) {
  HuntMatch match;
  // Those that are over his head.
  const auto marks = [&] {
    // A little time has to pass first, so that labels and marks have reacted to what the test has
    // just changed.
    match.Run(0.1);
    return std::ranges::count_if(Hud(match)->rootContext->Children(), [&](engine::Transform* item) {
      auto* label = item->object->Get<ItemContextPlayerSkelvane>();
      if (!label || !label->hiddenMark->IsActive()) return false;
      const engine::Vector2 place = As<engine::Rectangle>(item)->AnchoredPosition();
      // Moves the label to where it would stand over unit 0 and compares that with where it was.
      // Less than 1 apart means that it was over his head already. The label is really moved by
      // this; the next frames set it right again.
      MatchScreens::Follow(item, match.Unit(0)->UIPoint(), -128);
      return place.DistanceTo(As<engine::Rectangle>(item)->AnchoredPosition()) < 1;
    });
  };
  match.Move(0, {0, 0, 0});
  match.Run(2);  // the camera follows
  EXPECT_EQ(marks(), 0);
  engine::SceneObject* wall = match.Client(0).Make(R"({"BoxCollider": {"size": [0.5, 9, 0.5]}})");
  const engine::Vector3 camera = BehaviourBase::MainCamera()->Camera()->transform->Position();
  // The camera's direction is flattened to the ground and given the length 1.2, so the wall stands
  // just before the player on the line to the camera. It is 9 high around its middle and so
  // reaches 4.5 above the ground.
  wall->transform->SetPosition(camera.Scaled({1, 0, 1}).Normalized() * 1.2f);
  EXPECT_EQ(marks(), 1);
  // The collider stays the same from here on; only what the wall looks like to the camera changes.
  // A wall that gives way, one with the SeeThrough tag and one that is switched off need no mark.
  wall->Add<engine::MeshRenderer>()->givesWay = 1;
  EXPECT_EQ(marks(), 0);
  wall->Get<engine::MeshRenderer>()->givesWay = 0;
  EXPECT_EQ(marks(), 1);
  wall->tag = "SeeThrough";
  EXPECT_EQ(marks(), 0);
  wall->SetActive(false);
  EXPECT_EQ(marks(), 0);
}

TEST(HuntHud, ATreesCrownHidesWhatIsBehindIt) {
  HuntMatch match;
  // Scaled by 2 and moved to z = 5, the crown has its centre at (0, 6, 5) and reaches 2 to the
  // sides and 4 up and down.
  auto* crown = match.Client(0)
                    .Make(R"({"Transform": {"position": [0, 0, 5], "scale": [2, 2, 2]},
                              "Foliage": {"center": [0, 3, 0], "radii": [1, 2, 1]}})")
                    ->Get<Foliage>();
  // The first line passes z = 5 at a height of about 4.1, inside the crown. The second ends at z =
  // 2, before the crown begins at z = 3. The third runs at x = 5, beside it.
  EXPECT_TRUE(crown->Hides({0, 12, -5}, {0, 1, 9}));
  EXPECT_FALSE(crown->Hides({0, 12, -5}, {0, 1, 2}));
  EXPECT_FALSE(crown->Hides({5, 12, -5}, {5, 1, 9}));
}

TEST(HuntHud, AThingInReachShowsItsChanceAndItsUsers) {
  UnitMatch match;
  // The lever is 15 away, out of reach, so the button that is made for it begins hidden and the
  // test itself decides when it is shown.
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + engine::Vector3{0, 0, 15});
  match.Run(0.2);
  auto* button = ExtensionMethods::Create<ItemContextSkelvane>(UIItemType::ItemContext,
                                                               Hud(match)->rootContext, {lever});
  EXPECT_FALSE(button->object->IsActive());
  IInteractiveProcessor* work = lever->Processors().front();
  // The progress arrives while the button is still hidden and must be there when it appears. The
  // second value is lower, because progress can also be lost.
  work->OnUpdate()(0.6f);
  lever->OnSetVisible()(true);
  EXPECT_EQ(button->fillingImage->FillAmount(), 0.6f);
  work->OnUpdate()(0.5f);
  EXPECT_EQ(button->fillingImage->FillAmount(), 0.5f);
  // The button fades in and must be fully visible within 0.3 seconds.
  match.Run(0.3);
  EXPECT_EQ(button->alpha->alpha, 1);

  lever->textKey = "use_open_gates";
  // The same chance of 0.456 is written in three ways: 46% when it changes with nobody at work,
  // 45% behind the action's word while somebody is, and 45.6% when he has stopped.
  lever->OnChanceChange()(0.456f);
  EXPECT_EQ(button->caption->Text(), "46%");
  // Three may use it at once, so three marks are shown and the others stay hidden. With one user
  // only the first of them is white.
  lever->maxActors = 3;
  match.Move(0, lever->transform->Position() - engine::Vector3{0, 0, 1});
  match.Run(0.1);
  match.Unit(0)->StartUse(lever, 1);
  ASSERT_EQ(lever->ActorsCount(), 1);
  EXPECT_EQ(button->caption->Text(), "Open   45%");
  for (int32_t place = 0; place < std::ssize(button->actors); place++) {
    engine::Image* user = button->actors[place];
    EXPECT_EQ(user->object->IsActive(), place < 3);
    const auto* fill = user->transform->Child(0)->object->Get<engine::Image>();
    EXPECT_TRUE(place > 2 || (fill->color == engine::Color::White()) == (place == 0));
  }
  lever->OnStopInteract()(match.Unit(0)->Actor());
  EXPECT_EQ(button->caption->Text(), "45.6%");

  // Without a thing the button has to let go of the lever. A later change to 10% must not reach
  // its caption.
  button->Initialize({});
  lever->OnChanceChange()(0.1f);
  EXPECT_EQ(button->caption->Text(), "45.6%");
}

TEST(HuntHud, TheUseButtonShowsWhatTheThingInReachDoesNow) {
  UnitMatch match;
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + engine::Vector3{0, 0, 1});
  match.RunUntil("the lever is in reach", [&] { return Hud(match)->buttonUse->interactable; });
  // The sprites are compared as pointers, so another picture counts as a change, whatever it
  // shows.
  const engine::Sprite* before = Hud(match)->nearObjectIcon->Sprite();
  lever->icon = "UI/Icons/Actions/icon_action_lever_off";
  // A new icon name alone doesn't repaint the button; it is read again when the thing reports that
  // it can be used.
  lever->OnInteractable()(true);
  EXPECT_NE(Hud(match)->nearObjectIcon->Sprite(), before);
}

TEST(HuntHud, TheUseButtonStaysWithWhatThePlayerDoesAlready) {
  UnitMatch match;
  const engine::Vector3 place = match.PlaceOf(0);
  engine::SceneObject* cabinet = match.Client(0).Make(R"({"template": "Things/FirstAid"})");
  cabinet->transform->SetPosition(place + engine::Vector3{0, 0, 1});
  // First aid is of use only to somebody who is hurt, so the wound comes before the wait.
  match.Wound(0, 30);
  match.RunUntil("first aid is in reach", [&] { return Hud(match)->buttonUse->interactable; });
  // The lever comes after first aid is already chosen, and nearly at the same place, so that both
  // are in reach when E is pressed.
  match.PutLever(place + engine::Vector3{0, 0, 1.2f});
  const engine::Sprite* firstAid = Hud(match)->nearObjectIcon->Sprite();
  match.Client(0).driver.Press(engine::Key::E);
  match.Run(0.5);
  ASSERT_TRUE(cabinet->Get<IInteractive>()->IsBeingUsed(nullptr));
  EXPECT_EQ(Hud(match)->nearObjectIcon->Sprite(), firstAid);
  // The second press comes while he is being healed. It must not start the lever beside him.
  match.Client(0).driver.Press(engine::Key::E);
  match.Run(0.5);
  EXPECT_TRUE(cabinet->Get<IInteractive>()->IsBeingUsed(nullptr)) << "he left it for the lever";
}

TEST(HuntHud, TheUseButtonForgetsTheProgressOfTheLastThing) {
  UnitMatch match;
  const engine::Vector3 place = match.PlaceOf(0) + engine::Vector3{0, 0, 1};
  InteractiveSimpleBehaviour* lever = match.PutLever(place);
  match.RunUntil("the lever is in reach", [&] { return Hud(match)->buttonUse->interactable; });
  match.Client(0).driver.Press(engine::Key::E);
  match.RunUntil("it is pulled", [&] { return lever->Completed(); });
  // The pulled lever is removed and a fresh one put on the same spot, so the player has something
  // in reach both times. The border must be full again, at 1, without the progress of the first.
  engine::Scenes::Destroy(lever->object);
  match.PutLever(place);
  match.Run(0.5);
  EXPECT_EQ(Hud(match)->nearObjectBorder->FillAmount(), 1);
}

TEST(HuntHud, AnObjectiveThatIsGivenTwiceIsAnnouncedOnce) {
  HuntMatch match;
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(0.5);
  IQuest* gates = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.gates.open");
  // The gates have already become an objective through the generators. Announcing them again must
  // not make the panel follow them twice, or each of the two messages below would come twice.
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestStarted, {gates});
  MessageRecorder messages(StaticType::UI);
  gates->ForceComplete();
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::QuestCompletedFinal), 1);
  EXPECT_EQ(messages.Count(Message::QuestCompletedLast), 1);
}

TEST(HuntHud, AWayOutThatAnAllyHasTakenStaysAnObjective) {
  HuntMatch match;
  for (const char* quest : {"quests.fixMain", "quests.gates.open"}) {
    // The loop goes over a copy, since completing an object may change the objective's own list.
    // The list can also hold null, hence the check.
    for (IQuestObject* each : std::vector(BehaviourBase::QuestDispatcher()->GetQuestByID(quest)->Objects())) {
      if (each) each->ForceCompletion(nullptr, true);
    }
    match.Run(0.5);
  }
  IQuest* exit = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.exit");
  ItemQuestView* row = nullptr;
  // The panel has no lookup by objective, so the row is found by its translated caption.
  for (engine::Transform* each : Hud(match)->questsViewPlacer->Children()) {
    auto* view = each->object->Get<ItemQuestView>();
    if (view && view->caption->Text() == ExtensionMethods::Translate("quests.exit")) row = view;
  }
  ASSERT_TRUE(row);
  IQuestObject* gate = *std::ranges::find_if(exit->Objects(), [](IQuestObject* each) { return each; });
  // Reports unit 1 as the one who has left. The objective is complete then, but for this player
  // the row must stay open: no tick, its points still shown and the mark of the first one
  // transparent.
  As<QuestObjectExit>(gate)->OnProcessorCompleteActors({match.Unit(1)->Actor()});
  match.Run(0.5);
  ASSERT_TRUE(exit->Complete());
  EXPECT_FALSE(row->readyIcon->object->IsActive());
  EXPECT_TRUE(row->pointsParent->object->IsActive());
  EXPECT_EQ(row->pointsParent->Child(0)->Child(0)->object->Get<engine::Image>()->color.a, 0) << "not done";
}

TEST(HuntHud, TheListHasOneRowForEachWayOutAndNeverReachesTheStick) {
  HuntMatch match({.map = "scenes.battle.mansion"});
  const engine::Rectangle* list = Hud(match)->questsViewPlacer;
  // Looks for a row by the caption in the current language and returns null if there is none,
  // which the callers must expect.
  const auto row = [&](const std::string& quest) -> ItemQuestView* {
    for (engine::Transform* each : list->Children()) {
      auto* view = each->object->Get<ItemQuestView>();
      if (view && view->caption->Text() == ExtensionMethods::Translate(quest)) return view;
    }
    return nullptr;
  };
  // Completes the objectives in the order given, with half a second after each. That time is
  // needed: the next objective begins only when the one before it is done, and it must exist
  // before its objects are completed.
  const auto finish = [&](std::initializer_list<const char*> quests) {
    for (const char* quest : quests) {
      for (IQuestObject* each :
           std::vector(BehaviourBase::QuestDispatcher()->GetQuestByID(quest)->Objects())) {
        if (each) each->ForceCompletion(nullptr, true);
      }
      match.Run(0.5);
    }
  };
  // One row stands for the whole way by boat and has a mark for each of its four stages. Two are
  // finished here, so two marks are opaque and two are transparent.
  finish({"quests.collect.boatParts", "quests.boat.pump"});
  ItemQuestView* boat = row("quests.boat.ui");
  ASSERT_TRUE(boat);
  std::vector<float> marks;
  for (engine::Transform* point : boat->pointsParent->Children())
    marks.push_back(point->Child(0)->object->Get<engine::Image>()->color.a);
  EXPECT_THAT(marks, testing::ElementsAre(1, 1, 0, 0));

  finish({"quests.boat.propeller", "quests.collect.sheets", "quests.rope.tie", "quests.find.handset",
          "quests.antenna", "quests.call", "quests.fixMain", "quests.gates.open"});
  EXPECT_EQ(list->ChildCount(), 6) << "three of them for the gates";
  match.Client(0).Picture("many-objectives");
  // Corner 1 is the upper left one, so this is the top of the stick. The lower edge of each row
  // has to stay above it, even with the longest list.
  const float stick =
      match.Client(0).driver.Get<engine::Rectangle>("Controls/Stick/Base")->WorldCorners()[1].y;
  for (engine::Transform* each : list->Children())
    EXPECT_GT(As<engine::Rectangle>(each)->WorldCorners()[0].y, stick);

  // The first who climbs down has used up the way for nobody.
  IQuest* exit = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.rope.exit");
  // Takes the first entry that isn't null; find_if gives a valid place only because the objective
  // has at least one.
  IQuestObject* rope = *std::ranges::find_if(exit->Objects(), [](IQuestObject* each) { return each; });
  As<QuestObjectExit>(rope)->OnProcessorCompleteActors({match.Unit(1)->Actor()});
  match.Run(0.5);
  ASSERT_TRUE(exit->Complete());
  EXPECT_FALSE(row("quests.rope.ui")->readyIcon->object->IsActive());

  // Rows are found by their caption, so this one is found only if the list has written its
  // captions anew.
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  match.Run(0.1);
  EXPECT_TRUE(row("quests.boat.ui")) << "its name has changed with the language";
}

TEST(HuntHud, TheListHasRoomForTheWordsOfEachObjectiveInBothLanguages) {
  HuntMatch match;
  // A single row is used as the measure: each text is put into its label in turn and never needs
  // to be part of the match.
  const auto* row = match.Client(0).scenes.First<ItemQuestView>();
  auto* localization = As<Localization>(ExtensionMethods::Localization());
  // Keys with these parts belong to messages and not to rows of the list, so they have no width to
  // keep.
  const auto isNews = [](const std::string& key) {
    return std::ranges::any_of(std::array{".hunter", ".objectComplete"},
                               [&](const char* part) { return engine::Text::Contains(key, part); });
  };
  for (const DeviceLanguage language : {DeviceLanguage::Russian, DeviceLanguage::English}) {
    localization->SetSystemLanguage(language);
    for (const auto& [key, item] : localization->LocalizedItems()) {
      if (!key.starts_with("quests.") || isNews(key)) continue;
      engine::TextGraphic* label = row->caption;
      label->SetText(ExtensionMethods::Translate(key));
      // The label may shrink its letters to a least size, so the width is scaled down to that.
      // Words that need 400 at size 40 need 200 at size 20, and that must fit into the row.
      EXPECT_LE(label->PreferredWidth() * label->LeastFontSize() / label->FontSize(),
                As<engine::Rectangle>(label->transform)->Width())
          << key << ": " << label->Text();
    }
  }
}

TEST(HuntHud, EachMessageIsALineOfTheLogForThreeSeconds) {
  UnitMatch match;
  // Alerts of the match would add lines of their own and spoil the counts.
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  const engine::Transform* lines = Hud(match)->messagePlace;
  // The lines come at 0 and at 2 seconds, and the loop ends at 4. The limits that follow are
  // counted from there: the first must have gone by 5.5, the second at most 2.5 seconds after
  // that.
  for (const int32_t count : {1, 2}) {
    BehaviourBase::UI()->Reaction(Message::InformerShow,
                                  InformerLine{"alert.repair.text", engine::Color::White()}.Payload());
    EXPECT_EQ(lines->ChildCount(), count);
    match.Run(2);
  }
  match.RunUntil(
      "the first is gone", [&] { return lines->ChildCount() == 1; }, 1.5);
  match.RunUntil(
      "so is the second", [&] { return lines->ChildCount() == 0; }, 2.5);
}

TEST(HuntHud, NewsStandBetweenTheStrengthAndTheFaces) {
  HuntMatch match;
  PanelBattleSkelvane* hud = Hud(match);
  BehaviourBase::UI()->Reaction(Message::InformerShow,
                                InformerLine{"alert.repair.text", engine::Color::White()}.Payload());
  match.Run(1);
  // Without a line the corners below would be read from a child that doesn't exist, so the test
  // stops here.
  ASSERT_GT(hud->messagePlace->ChildCount(), 0);
  const auto corners = [](engine::Transform* part) { return As<engine::Rectangle>(part)->WorldCorners(); };
  const auto line = corners(hud->messagePlace->Child(0));
  // Corner 0 gives the left edge and corner 2 the right one. The line has to begin to the right of
  // the strength and end to the left of each face.
  EXPECT_GT(line[0].x, corners(hud->penaltyParent->transform)[2].x);
  for (engine::Transform* face : hud->characterSurvivalsViewsPlace->Children())
    EXPECT_LT(line[2].x, corners(face)[0].x);
}

TEST(HuntHud, TheHunterHearsAScreamWithinTwiceHisPerception) {
  UnitMatch match({.characters = {"units.garik"}});
  // The perception is fixed at 10 so that the range can be reckoned: twice that is 20, and 21 is
  // too far while 19.8 is near enough.
  match.Unit(0)->ChangeAbilitySettings(SettingName::Perception,
                                       match.MakeStats({{SettingName::Perception, 10}}), true);
  ASSERT_EQ(match.Unit(0)->GetSettingValue(SettingName::Perception), 10);
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  auto* scream = match.Unit(1)->object->GetBelow<SimplePain>(true);
  match.Move(0, {-15, 0, 0});
  MessageRecorder messages(StaticType::UI);
  // The hunter stands at x = −15, so the other is placed at the distance minus 15: for 19.8 at x =
  // 4.8. The records are cleared first, so that one scream can be told from the one before.
  const auto hears = [&](float distance) {
    messages.Clear();
    match.Move(1, {distance - 15, 0, 0});
    scream->OnAlert()(false);
    return messages.Count(Message::MiniGameAlert) == 1;
  };
  EXPECT_FALSE(hears(21));
  EXPECT_TRUE(hears(19.8f));
  EXPECT_EQ(InformerLine::Read(messages.Last(Message::InformerShow)).textKey, "alert.pain.text");
  // Counted from the scream, the line is still there after 2.8 seconds and has gone after 3.5.
  match.Run(2.8);
  EXPECT_EQ(Hud(match)->messagePlace->ChildCount(), 1);
  match.Run(0.7);
  EXPECT_EQ(Hud(match)->messagePlace->ChildCount(), 0) << "its sign has gone";

  match.Run(3);  // the last arrow has gone
  PickUp(match, ItemId::headphones);
  match.Run(0.2);
  // The headphones double the range to 40, so the limits move to between 39.8 and 41.
  EXPECT_FALSE(hears(41));
  EXPECT_TRUE(hears(39.8f));
}

TEST(HuntHud, ASurvivorIsToldOfTheRepairsOfOthersOnly) {
  HuntMatch match;
  InteractiveSimpleBehaviour* generator = nullptr;
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    // If several fit, the last one found is used. Which of them it is doesn't matter, as the noise
    // and the place are both taken from it.
    if (thing->TypePoint() == "repair") generator = thing;
  }
  auto* noise = generator->object->GetBelow<SimpleAlert>();
  // As for somebody with the ability to hear his allies.
  ExtensionsBase::Reaction(StaticType::UI, Message::AlertCreated, {noise, noise->Type()});
  match.Move(0, generator->PointInterest());
  match.Run(0.3);
  MessageRecorder messages(StaticType::UI);
  // Lets the generator sound and tells whether this player was told of it. Clearing first keeps an
  // earlier message from counting.
  const auto reads = [&] {
    messages.Clear();
    noise->AlertReceive(false);
    return messages.Count(Message::MiniGameAlert) > 0;
  };
  EXPECT_TRUE(reads());
  match.Run(5);  // the marker has gone
  // Now he repairs the same generator himself. The wait is needed because pressing E only begins
  // the use; its own noise must then go unreported.
  match.Client(0).driver.Press(engine::Key::E);
  match.RunUntil("he is at work", [&] { return match.Unit(0)->CurrentInteractive() == generator; });
  EXPECT_FALSE(reads());
}

// It turns away from the finger with a survivor who runs round him.
TEST(HuntHud, TheSignOfACryTakesTheHunterThereAsSoonAsItIsPressed) {
  MapMatch match({.characters = {"units.garik"}});
  match.Give(0, "ability.maniac.miniGame.alertMan",
             {{SettingName::LifeTime, 6}, {SettingName::Spending, 2}, {SettingName::Accelerate, 1.5f}});
  match.Move(0, {-15, 0, 0});
  match.Move(1, {-5, 0, 0});
  match.Run(0.5);
  // Signs from before would be found below in place of the new one. The routines that make them
  // are stopped, and five seconds let those already shown disappear.
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  match.Run(5);
  match.Unit(1)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
  match.Run(0.1);
  const auto signs = match.Client(0).scenes.All<ItemAlert>();
  // Heartbeats use the same kind of sign, so the first one that isn't a heart is taken.
  const auto sign = std::ranges::find_if(signs, [](ItemAlert* each) { return !each->IsHeart(); });
  ASSERT_NE(sign, signs.end());
  const auto corners = As<engine::Rectangle>((*sign)->button->transform)->WorldCorners();
  auto& input = match.Client(0).Of<engine::Input>();
  // Half the sum of two opposite corners is the middle of the button, in the pixels that the mouse
  // uses.
  input.MoveMouse(((corners[0] + corners[2]) * 0.5f).XY());
  // The button is pressed and not let go. The walk must have begun a tenth of a second later,
  // without waiting for the release.
  input.Press(engine::Key::Primary);
  match.Run(0.1);
  EXPECT_TRUE(match.Unit(0)->HasCondition({UnitCondition::Autopilot}));
}

TEST(HuntHud, TheMapZoomsAndIsDraggedAndEscapeClosesOneThingAtATime) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, 0});
  driver.Click("Corner/Map");
  match.Run(0.3);
  auto* map = driver.Get<PanelMap>("Map(Clone)");
  match.Client(0).Picture("map");
  engine::Client::Current().Of<engine::Input>().TurnWheel({0, 2});
  match.Run(1);
  // Two notches of the wheel bring the map to a scale of about 0.91, once the zoom has had a
  // second to glide there.
  EXPECT_NEAR(map->interactsParent->LocalScale().x, 0.91f, 0.05f);
  // The last child is drawn above the others and is the player's own mark. He stands at the origin
  // of the world, which lies at (600, −600) on the plan, and the zoom must not change that.
  const auto* me = As<engine::Rectangle>(map->interactsParent->Children().back());
  EXPECT_NEAR(me->AnchoredPosition().x, 600, 1);
  EXPECT_NEAR(me->AnchoredPosition().y, -600, 1);
  // Dragging moves the plan away from the player. Follow must bring it back to him, within 2 of
  // the middle.
  driver.Drag("Map(Clone)/Plan", engine::Vector2{0, 100});
  EXPECT_GT(map->interactsParent->AnchoredPosition().y, 50);
  driver.Click("Map(Clone)/Follow");
  match.Run(0.3);
  EXPECT_NEAR(map->interactsParent->AnchoredPosition().y, 0, 2);

  // The first Escape only closes the map and leaves the page alone. The next opens the menu, the
  // third closes it and the fourth opens it again, which leaves it open for the click on Stay.
  for (const Page page : {Page::GameMode, Page::ExitMenu, Page::GameMode, Page::ExitMenu}) {
    driver.Press(engine::Key::Escape);
    match.Run(0.4);
    EXPECT_FALSE(map->object->IsActive());
    EXPECT_EQ(match.CurrentPage(), page);
  }
  driver.Click("Menu(Clone)/Window/Answers/Stay");
  match.Run(0.4);
  EXPECT_EQ(match.CurrentPage(), Page::GameMode);
  driver.Click("Talk/Buttons/Open");
  match.Run(0.4);
  // With the quick messages unfolded, Escape folds them and must not open the menu as well.
  driver.Press(engine::Key::Escape);
  match.Run(0.4);
  EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));
  EXPECT_EQ(match.CurrentPage(), Page::GameMode);
}

TEST(HuntHud, AMiniGameClosesTheMapThatWouldCoverIt) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  driver.Click("Corner/Map");
  match.Run(0.3);
  ASSERT_TRUE(driver.IsActive("Map(Clone)"));
  // The page is asked for as the game does when a mini-game begins, while the map is still open.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::MGCloud});
  match.Run(0.3);
  EXPECT_FALSE(driver.IsActive("Map(Clone)"));
}

TEST(HuntHud, NobodyLeavesBetweenTheEndOfAMatchAndItsPay) {
  HuntMatch match;
  ExtensionsBase::Reaction(StaticType::UI, Message::EndGame);
  match.Run(0.3);
  // Escape would normally open the menu with its way out of the match. After EndGame the page must
  // stay as it is until the result comes, within twelve seconds.
  match.Client(0).driver.Press(engine::Key::Escape);
  match.Run(0.3);
  EXPECT_EQ(match.CurrentPage(), Page::GameMode);
  match.RunUntil(
      "the result is there", [&] { return match.CurrentPage() == Page::Result; }, 12);
}

TEST(HuntHud, TwoFingersZoomTheMapAndOneMovesIt) {
  HuntMatch match;
  match.Move(0, {0, 0, 0});
  match.Client(0).driver.Click("Corner/Map");
  match.Run(1);
  auto* plan = match.Client(0).driver.Get<PanelMap>("Map(Clone)")->interactsParent.Get();
  const float before = plan->LocalScale().x;
  engine::Client& client = engine::Client::Current();
  // Touches are played here on a device that says it is a phone. The platform has to be set before
  // the fingers come down.
  client.Of<engine::Device>().platform = engine::Platform::Android;
  auto& input = client.Of<engine::Input>();
  input.BeginTouch(0, {800, 500});
  input.BeginTouch(1, {1000, 500});
  match.Run(0.1);
  // Less than 15 pixels a frame are no pinch.
  for (int32_t step = 1; step <= 4; step++) {
    // The second finger goes 10 pixels a frame, 40 in all, up to 1040. The whole way would be
    // enough, yet no single frame reaches the limit, so the scale must stay exactly the same.
    input.MoveTouch(1, {1000.0f + 10 * step, 500});
    match.Client(0).driver.Frame();
  }
  match.Run(1);
  EXPECT_EQ(plan->LocalScale().x, before);
  for (int32_t step = 1; step <= 8; step++) {
    // The finger goes on from 1040 by 60 pixels a frame and ends at 1520. Now each frame is above
    // the limit and the map grows.
    input.MoveTouch(1, {1040.0f + 60 * step, 500});
    match.Client(0).driver.Frame();
  }
  match.Run(1);
  EXPECT_GT(plan->LocalScale().x, before + 0.1f);

  // With one finger lifted the other drags. It goes up by 60 pixels, and the plan has to follow by
  // more than 30.
  input.EndTouch(1, {1520, 500});
  match.Run(0.1);
  const float height = plan->AnchoredPosition().y;
  input.MoveTouch(0, {800, 560});
  match.Run(0.1);
  EXPECT_GT(plan->AnchoredPosition().y, height + 30);
  input.EndTouch(0, {800, 560});
}

TEST(HuntHud, TheSecondMatchLooksLikeTheFirst) {
  HuntMatch match;
  PanelBattleSkelvane* hud = Hud(match);
  std::vector<int32_t> sizes;
  // Both rounds do the same things and add up the children of the panel's places. Whatever the
  // first round left behind would make the second sum larger.
  for (int32_t round = 0; round < 2; round++) {
    if (round > 0) {
      match.EnterLobby();
      match.FillLobby();
      match.LoadMap();
      match.Spawn();
    }
    // Counted before any item is picked up. Of the two items that follow one is lost again, so
    // exactly one more icon must remain.
    const int32_t passives = hud->passiveAbilityPlace->ChildCount();
    PickUp(match, ItemId::ticket);
    PickUp(match, ItemId::headphones);  // and kept to the end
    ExtensionsBase::Reaction(
        StaticType::UI, Message::LoseItem,
        {ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ItemId::ticket)});
    // One buff runs out within the round and the other is still active when the player leaves, so
    // both ways for an icon to end are covered.
    match.Unit(0)->buffs.ActivateBuff("buffs.beer", 0.5f, false, true);
    match.Unit(0)->buffs.ActivateBuff("buffs.stun", 60, true, true);
    ExtensionsBase::Reaction(StaticType::UI, Message::DrugEffect, {false});
    match.Run(0.2);
    ExtensionsBase::Reaction(StaticType::UI, Message::DrugEffect, {true});
    ExtensionsBase::Reaction(StaticType::UI, Message::SpiderEffect);
    match.Run(3);
    EXPECT_EQ(hud->passiveAbilityPlace->ChildCount(), passives + 1);
    EXPECT_TRUE(hud->buffsPlace->object->IsActive());
    EXPECT_TRUE(hud->drugEffect->object->IsActive());
    sizes.push_back(passives + hud->buffsPlace->ChildCount() + hud->rootContext->ChildCount() +
                    hud->questsViewPlacer->ChildCount() + hud->characterSurvivalsViewsPlace->ChildCount());

    // He leaves through the menu in the middle of the match, with effects, buffs and an item still
    // on the panel.
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ExitMenu});
    match.Run(0.3);
    match.Client(0).driver.Click("Menu(Clone)/Window/Answers/Leave");
    match.Run(0.3);
    match.RunUntil(
        "the hub is back",
        [&] { return match.CurrentPage() == Page::Base && !BehaviourBase::ScenesManager()->InBattle(); }, 5);
    match.Run(1);
    // Labels over units and things belong to the match, so none may be left in the hub.
    for (engine::Transform* left : hud->rootContext->Children())
      ADD_FAILURE() << left->object->name << " has outlived the match";
  }
  EXPECT_EQ(sizes[0], sizes[1]);
}

TEST(HuntHud, HintsShareTheirBubblesAndAnyEndHidesThePanel) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  // Makes a new hint at each call, so two calls with the same name give different objects and only
  // the id says that they are the same hint.
  const auto begin = [&](const std::string& id, HintPositioningType kind) {
    const Ref<ReferenceHint> hint = New<ReferenceHint>();
    hint->id = id;
    hint->textKey = "match_tip_1";
    hint->positioningType = kind;
    ExtensionsBase::Reaction(StaticType::UI, Message::HintBegin, {match.Unit(0)->Transform(), hint.Get()});
    return hint;
  };
  begin("panel", HintPositioningType::Panel);
  const Ref<ReferenceHint> first = begin("first", HintPositioningType::Context);
  begin("second", HintPositioningType::Context);
  begin("second", HintPositioningType::Context);
  EXPECT_TRUE(driver.IsActive("Hud(Clone)/Hint/Bubble"));
  // Ends a hint of the other kind than the panel's own, and the panel must disappear all the same.
  ExtensionsBase::Reaction(StaticType::UI, Message::HintEnd, {first.Get()});
  EXPECT_FALSE(driver.IsActive("Hud(Clone)/Hint/Bubble"));
  begin("third", HintPositioningType::Context);
  match.Run(0.5);
  // The second hint was begun twice but has one bubble, and the third takes over the bubble that
  // the first has left. That makes two, both in use.
  const std::vector<engine::Transform*>& bubbles = driver.Find("Hud(Clone)/Hints")->transform->Children();
  ASSERT_EQ(bubbles.size(), 2u);
  EXPECT_TRUE(bubbles[0]->object->IsActive() && bubbles[1]->object->IsActive());
}

// On a slow device the second tap comes before the player has seen what the first one did.
TEST(HuntHud, AHastySecondTapNeitherSendsAMessageNorClosesTheMap) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  MessageRecorder messages(StaticType::UI);
  const auto placeOf = [&](const char* path) {
    return As<engine::Rectangle>(driver.Find(path)->transform)->WorldCorners()[0];
  };
  // Both a quick and a slow device are tried: at 0.2 seconds a frame the 0.15 seconds between the
  // taps are less than a single frame.
  for (const double frame : {0.02, 0.2}) {
    driver.frameTime = frame;
    driver.Click("Talk/Buttons/Open");
    driver.Wait(0.15);
    // The button that folds the row appears where the one that opened it was, less than 1 away.
    // That is why a hasty second tap lands on it.
    EXPECT_LT(placeOf("Row/Fold").DistanceTo(placeOf("Talk/Buttons/Open")), 1);
    driver.Click("Row/Fold");
    driver.Wait(1);
    EXPECT_TRUE(driver.IsActive("Talk/Buttons/Row"));
    // After a second he has seen the row, so the same tap must now be obeyed.
    driver.Click("Row/Fold");
    driver.Wait(1);
    EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));

    driver.Click("Corner/Map");
    driver.Wait(0.15);
    // The map has its own button under the same finger: too early it must do nothing, a second
    // later it closes the map.
    driver.Click("Map(Clone)/Open");
    driver.Wait(1);
    EXPECT_TRUE(driver.IsActive("Map(Clone)"));
    driver.Click("Map(Clone)/Open");
    driver.Wait(1);
    EXPECT_FALSE(driver.IsActive("Map(Clone)"));
  }
  EXPECT_EQ(messages.Count(Message::BattleMessage), 0);
}

TEST(HuntHud, TheMapOpensAtTheFirstTapWhileTheQuickMessagesAreUnfolded) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  driver.Click("Talk/Buttons/Open");
  match.Run(0.5);
  // One click has to do both things, fold the messages and open the map. It must not be used up by
  // the folding.
  driver.Click("Corner/Map");
  match.Run(0.5);
  EXPECT_TRUE(driver.IsActive("Map(Clone)"));
  EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));
}

TEST(HuntHud, QuickMessagesThatWereLeftUnfoldedEndWithTheMatch) {
  for (const Message end : {Message::EndGame, Message::ToHangar}) {
    HuntMatch match;
    engine::Driver& driver = match.Client(0).driver;
    driver.Click("Talk/Buttons/Open");
    match.Run(0.5);
    // The panel is told of the end and switched off at once, before any frame could play the
    // folding. When it comes back the row must be folded nevertheless.
    driver.Get<PanelMessages>("Talk")->Reaction(end, {});
    driver.Find("Hud(Clone)")->SetActive(false);
    match.Run(0.5);
    driver.Find("Hud(Clone)")->SetActive(true);
    EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));
  }
}

TEST(HuntHud, QuickMessagesReachOnlyTheSendersSide) {
  HuntMatch match({.characters = {"units.garik", "units.mona", "units.irons"}, .prepare = [](HuntClient&) {
                     auto* records = ExtensionsBase::GetRefs<ReferenceMessages>(ReferenceType::Messages);
                     records->items[1]->hasButtonCaption = true;  // leaves its place empty
                   }});
  // The picture of the first message that this client sees, or an empty text if there is none.
  const auto shown = [&](int32_t client) {
    const auto alerts = match.Client(client).scenes.All<ItemMessageAlert>();
    return alerts.empty() ? std::string() : alerts.front()->messageIcon->Sprite()->name;
  };
  match.Move(0, {0, 0, 10});
  match.Move(1, {0, 0, 0});
  match.Move(2, {4, 0, 0});
  EXPECT_FALSE(match.Client(0).driver.IsActive("Talk/Buttons/Open"));  // he is alone on his side

  engine::Driver& driver = match.Client(1).driver;
  driver.Click("Talk/Buttons/Open");
  match.Run(0.5);
  EXPECT_EQ(driver.Find("Talk/Buttons/Row/Place1")->transform->ChildCount(), 0);
  match.Client(1).Picture("hunt-messages");
  driver.Click("Place0/ItemMessageButton(Clone)");
  match.Run(0.5);
  EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));
  EXPECT_EQ(shown(0), "");
  EXPECT_EQ(shown(1), "Danger");
  EXPECT_EQ(shown(2), "Danger");
  match.Client(2).Picture("hunt-message");

  // Sends the event itself as the given client, for a unit that may be another player's. That way
  // a test can send what the buttons don't offer. The client stays the current one only while the
  // object from On lives.
  const auto send = [&](int32_t client, int32_t unit, const std::string& id) {
    auto on = match.On(client);
    HuntMatch::Connector()->SendNetEvent(NetEvent::QuickMessage, {match.Unit(unit)->ViewID(), id});
  };
  match.Run(0.5);
  send(1, 1, "messages.thanks");
  send(1, 1, "messages.quiet");  // too soon after it
  match.Run(0.3);
  EXPECT_EQ(shown(2), "Thanks");
  // Of the two messages sent in one moment the first is shown, and the second must neither replace
  // it nor appear beside it.
  EXPECT_EQ(match.Client(2).scenes.All<ItemMessageAlert>().size(), 1u);
  // Time for the sign to go and for the sender to be allowed another message.
  match.Run(2.5);
  EXPECT_EQ(shown(2), "");
  send(1, 2, "messages.quiet");  // in another player's name
  send(1, 1, "messages.unknown");
  match.Run(0.3);
  EXPECT_EQ(shown(2), "");
  send(1, 1, "messages.quiet");
  match.Run(0.3);
  EXPECT_EQ(shown(2), "Quiet");

  match.Run(2.5);
  {
    auto on = match.On(1);
    match.Unit(1)->SetAbilityEffectLocal(ItemId::muzzle, {});
    // This goes the way of the buttons, through the interface of client 1, where the muzzle has to
    // stop it.
    ExtensionsBase::Reaction(StaticType::UI, Message::BattleMessage, {std::string("messages.quiet")});
  }
  match.Run(0.3);
  EXPECT_EQ(shown(2), "") << "he wears a muzzle";

  send(1, 1, "messages.quiet");
  match.Move(2, {-20, 0, -20});
  match.Move(1, {10, 0, 10});
  match.Run(0.3);
  // The sender now stands far outside the picture. His sign must be held at the edge, offsetDown.y
  // below the full height of its parent, instead of following him out of sight.
  auto* place = match.Client(2).driver.Get<engine::Rectangle>("Talk/ItemMessageAlert(Clone)");
  EXPECT_EQ(place->AnchoredPosition().y,
            place->Outer()->Height() - place->object->Get<ItemMessageAlert>()->offsetDown.y)
      << "the sender is far beyond the edge";

  match.Run(2);
  send(1, 1, "messages.quiet");
  match.Run(0.3);
  EXPECT_EQ(shown(2), "Quiet");
  engine::SceneObject* hud = match.Client(2).driver.Find("Hud(Clone)");
  hud->SetActive(false);  // as at the end of a match
  // The sign shown before the panel was switched off gets its time, and another message arrives
  // while the panel is off. Neither may be visible when the panel returns.
  match.Run(2);
  send(1, 1, "messages.quiet");
  match.Run(0.3);
  hud->SetActive(true);
  match.Run(0.3);
  EXPECT_EQ(shown(2), "") << "the next match begins without it";
}

TEST(HuntHud, AFrameInWhichNothingHappensAllocatesNothing) {
  HuntMatch match;
  match.Run(3);
  // The match goes on: units breathe, and the room server is told where they are.
  HuntClient& client = match.Client(0);
  // Switches off whatever is not under the panel's own root, inactive objects included. Both the
  // routines and the component itself have to be stopped, as either could allocate. What is left
  // to measure is the panel alone.
  for (engine::Component* part : client.scenes.All<engine::Component>(true)) {
    if (As<engine::Transform>(part) || part->transform->Root() == Hud(match)->transform->Root()) continue;
    client.routines.StopAll(part);
    part->SetEnabled(false);
  }
  // Fifty frames let the panel settle, so that buffers have their size and what the changes above
  // set off has passed. Only the ten frames after them are counted.
  for (int32_t frame = 0; frame < 50; frame++) client.Frame(0.02);
  const int64_t before = engine::Allocations();
  for (int32_t frame = 0; frame < 10; frame++) client.Frame(0.02);
  EXPECT_EQ(engine::Allocations(), before);
}

}  // namespace
}  // namespace Morvik
