#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <set>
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
#include "projects/skelvane/match/MatchNews.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilityPassiveSkelvane.h"
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/hud/ObjectiveText.h"
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"
#include "projects/skelvane/screens/markers/HintPanel.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ItemHintInfo.h"
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/PanelMap.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "projects/skelvane/screens/markers/WayTrail.h"
#include "projects/skelvane/screens/messages/ItemMessage.h"
#include "projects/skelvane/screens/messages/ItemMessageAlert.h"
#include "projects/skelvane/screens/messages/PanelMessages.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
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

PanelBattleSkelvane* Hud(HuntMatch& match) {
  return match.Client(0).driver.Get<PanelBattleSkelvane>("Hud(Clone)");
}

void PickUp(HuntMatch& match, const std::string& id) {
  ReferenceGetter item{ReferenceType::Abilities, id};
  As<UnitInventory>(match.Unit(0)->Inventory())->PickUp(item);
}

TEST(HuntHud, AnAbilityIsUsedByATapOrItsKeyButNotByALongPress) {
  HuntMatch match({.characters = {"units.irons"}});
  engine::Driver& driver = match.Client(0).driver;
  MessageRecorder messages(StaticType::UI);
  driver.Press("Slot1/ItemAbility(Clone)/Button");
  match.Run(2.6);
  EXPECT_TRUE(driver.IsActive("Slot1/ItemAbility(Clone)/NameTag"));
  driver.Release();
  match.Run(0.3);
  EXPECT_EQ(messages.Count(Message::Use), 0);

  for (int32_t press = 0; press < 2; press++) {  // the second meets the cooldown
    driver.Press(engine::Key::Digit1);
    match.Run(0.3);
    EXPECT_EQ(messages.Count(Message::Use), 1);
  }
  EXPECT_EQ(messages.Last(Message::Use).Get<std::string>(), AbilityId::sprint);

  match.RunUntil(
      "he stands again", [&] { return !match.Unit(0)->HasCondition({UnitCondition::ActionFull}); }, 8);
  PickUp(match, ItemId::sedative);
  match.Run(0.3);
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

TEST(HuntHud, AButtonThatCantWorkNowSaysWhy) {
  HuntMatch match({.characters = {"units.agatha"}});
  engine::Driver& driver = match.Client(0).driver;
  for (int32_t survivor = 1; survivor < 5; survivor++) match.Move(survivor, {30, 0, 2.0f * survivor});
  match.Move(0, {-15, 0, 0});
  match.Run(0.5);
  MessageRecorder messages(StaticType::UI);
  const auto answer = [&] {
    match.Run(0.3);
    return messages.Last(Message::InformerShow).Get<std::string>();
  };
  driver.Press(engine::Key::Digit2);
  EXPECT_EQ(answer(), "ability.maniac.frighten.locked");
  messages.Clear();
  driver.Click("Slot2/ItemAbility(Clone)/Button");
  EXPECT_EQ(answer(), "ability.maniac.frighten.locked");
  EXPECT_EQ(messages.Count(Message::Use), 0);
  messages.Clear();
  match.Move(1, {-15, 0, 8});
  match.Run(0.5);
  driver.Press(engine::Key::Digit2);
  match.Move(1, {30, 0, 2});  // before the button has sprung back
  EXPECT_EQ(answer(), "ability.maniac.frighten.locked");
  EXPECT_EQ(messages.Count(Message::Use), 0);
  messages.Clear();
  driver.frameTime = 0.1;  // in slow frames, a press works before the key is released
  driver.Press(engine::Key::Digit1);
  match.Run(0.3);
  EXPECT_EQ(messages.Count(Message::Use), 1);
  EXPECT_EQ(messages.Last(Message::InformerShow).Get<std::string>(), "wail_heard");
  driver.Press(engine::Key::Digit1);
  EXPECT_EQ(answer(), "ability_cooling");
}

TEST(HuntHud, TheHunterReadsAtOnceThatAWayOutCanBeOpenedAndThatItIs) {
  HuntMatch match({.characters = {"units.garik"}});
  match.Run(3);
  for (const auto& [done, news] : {std::pair{"quests.fixMain", "They have power: the gates can be opened!"},
                                   {"quests.gates.open", "They can leave through the gates!"}}) {
    BehaviourBase::QuestDispatcher()->GetQuestByID(done)->ForceComplete();
    match.Run(1.5);
    EXPECT_EQ(match.Client(0).driver.Text("ItemMessage(Clone)/Line"), news);
    match.Run(5);
  }
}

TEST(HuntHud, AnAbilityWithoutAPlaceHasNoButtonAndLeavesItsKeyToTheItems) {
  HuntMatch match({.characters = {"units.agatha"}, .starts = false});
  PanelBattleSkelvane* hud = Hud(match);
  ASSERT_EQ(hud->abilityPlacers.size(), 3u);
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
  match.Wound(1, 12.3f);
  match.Run(0.1);
  EXPECT_EQ(label->value->Text(), "12");
  const float nameHeight = label->nameBgr->transform->LocalPosition().y;
  match.Unit(1)->OnUpdateState()(PlayerState::Imprisoned);
  EXPECT_LT(label->nameBgr->transform->LocalPosition().y, nameHeight - 100)
      << "his rescuer's button is there";
  match.Unit(1)->OnUpdateState()(PlayerState::Dead);
  EXPECT_TRUE(!label->nameBgr->object->IsActive() && label->deadMark->IsActive())
      << "nobody can free him any more";
  EXPECT_FALSE(row->playerIcon->IsEnabled());
  row->UpdateState(PlayerState::Imprisoned);
  row->UpdateHealth(0.25f);
  EXPECT_TRUE(row->ImprisonedImage->object->IsActive());
  EXPECT_EQ(row->lifeFillBG->FillAmount(), 0.75f);
  row->UpdateState(PlayerState::Injured);
  EXPECT_TRUE(row->lifeBar->object->IsActive()) << "what he has lost is lost";

  for (const auto& [name, shown] : {std::pair{"Player_1798333934.692", "Player_692"},
                                    {"Player_1798333935.1(AI)", "Player_351(AI)"},
                                    {"Player_17983339 Jr.", "Player_17983339 Jr."}}) {
    PlayerNames::Show(label->userName, name);
    EXPECT_EQ(label->userName->Text(), shown);
  }
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  EXPECT_EQ(PlayerNames::Shown("(AI)Lark"), "(бот)Lark");

  auto* ability = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, AbilityId::alert);
  auto* settings = New<Settings>();
  settings->Set(SettingName::Coefficient, New<Clamper>(0.25f));
  auto* passive = ExtensionMethods::Create<ItemAbilityPassiveSkelvane>(UIItemType::ItemAbilityPassive,
                                                                       hud->rootContext, {ability, settings});
  match.Unit(0)->OnAbilityCounterChangedCallback()(AbilityId::alert, 2);
  EXPECT_EQ(passive->textCounter->Text(), "50%");
}

TEST(HuntHud, ATapOnAnIconTellsWhatItDoes) {
  HuntMatch match;
  auto& driver = match.Client(0).driver;
  match.Unit(0)->buffs.ActivateBuff("buffs.stockholm", 60, false, true);
  match.Run(0.1);
  EXPECT_EQ(driver.Text("ItemBuffInfo(Clone)/Seconds/Number"), "60");
  driver.Click("ItemBuffInfo(Clone)/Plate");
  match.Run(0.5);
  EXPECT_TRUE(driver.IsActive("ItemBuffInfo(Clone)/Tip"));
  EXPECT_THAT(driver.Text("ItemBuffInfo(Clone)/Tip/Text"), testing::HasSubstr("drains more slowly"));
  driver.Click("ItemAbilityPassive(Clone)/Plate");
  match.Run(0.5);
  EXPECT_FALSE(driver.IsActive("ItemBuffInfo(Clone)/Tip"));
  EXPECT_THAT(driver.Text("ItemAbilityPassive(Clone)/Tip/Text"), testing::HasSubstr("restores 10 health"));
}

TEST(HuntHud, AnItemSaysWhatItIsForWhenItIsPickedUp) {
  HuntMatch match({.battles = 2});
  auto& driver = match.Client(0).driver;
  match.Run(10);  // until the first hints are gone
  PickUp(match, ItemId::bodyArmor);
  match.Run(0.5);
  const auto icons = match.Client(0).scenes.All<ItemAbilityPassiveSkelvane>();
  EXPECT_EQ(std::ranges::count_if(icons, &ItemAbilityPassiveSkelvane::IsExplained), 1);
  match.Client(0).Picture("hunt-item");
  match.Run(7);
  PickUp(match, ItemId::headphones);
  match.Run(0.5);
  const std::string about = ExtensionMethods::Translate("items.headphones.description.team.0");
  EXPECT_TRUE(std::ranges::any_of(match.Client(0).scenes.All<engine::TextGraphic>(),
                                  [&](auto* text) { return text->Text() == about; }));
  match.Run(7);
  PickUp(match, ItemId::sedative);  // has a button
  match.Run(0.5);
  EXPECT_THAT(driver.Text("Hud(Clone)/Hint/Bubble/Words"), testing::HasSubstr("sedative"));
}

TEST(HuntHud, AHunterReadsWhatTheTrapIsForThatHeHasFound) {
  HuntMatch match({.characters = {"units.garik"}, .battles = 2});
  match.Run(10);
  PickUp(match, ItemId::trap);
  match.RunUntil("he has read the first hints, and reads that one", [&] {
    return match.Client(0).driver.Text("Hud(Clone)/Hint/Bubble/Words").find("A trap!") != std::string::npos;
  });
  match.Client(0).Picture("hunt-trap");
}

TEST(HuntHud, NobodysNameShowsThroughTheFloor) {
  HuntMatch match({.map = "scenes.battle.mansion", .files = HuntMatch::WithoutFigures()});
  constexpr int32_t hunter = 4;
  const auto isNamed = [&] {
    match.Run(1.5);  // until the camera is there
    return std::ranges::any_of(
        match.Client(0).scenes.All<ItemContextPlayerSkelvane>(), [&](ItemContextPlayerSkelvane* label) {
          return label->nameBgr->object->IsActive() &&
                 label->userName->Text().find(match.Unit(hunter)->Name()) != std::string::npos;
        });
  };
  const auto upstairs = engine::Navigation::NearestPoint({0, 4, 8}, 3);
  ASSERT_TRUE(upstairs && upstairs->y > 2);
  match.Move(0, *upstairs);
  match.Move(hunter, *upstairs + engine::Vector3{1, 0, 0});
  EXPECT_TRUE(isNamed());
  match.Move(hunter, {upstairs->x + 1, 0, upstairs->z});
  EXPECT_FALSE(isNamed());
}

TEST(HuntHud, TheNamesOfThoseWhoStandTogetherFormAColumn) {
  HuntMatch match;
  match.Move(0, {0, 0, 0});
  for (const int32_t ally : {1, 2, 3}) match.Move(ally, {2, 0, 0.1f * static_cast<float>(ally)});
  match.Run(0.5);
  std::vector<float> heights;
  for (auto* label : match.Client(0).scenes.All<ItemContextPlayerSkelvane>()) {
    const auto* unit = label->nameBgr->object->IsActive() ? label->nameBgr->transform : nullptr;
    if (unit)
      heights.push_back(As<engine::Rectangle>(unit)->AnchoredPosition().y +
                        As<engine::Rectangle>(label->transform)->AnchoredPosition().y);
  }
  std::ranges::sort(heights);
  ASSERT_GE(heights.size(), 3u);
  for (size_t i = 1; i < heights.size(); i++) EXPECT_GT(heights[i] - heights[i - 1], 30);
  match.Client(0).Picture("hunt-names");
}

TEST(HuntHud, TheAdviceForTheFallenHasAPlateOfItsSizeThatNothingCovers) {
  HuntMatch match;
  match.Wound(0, 200);
  match.Run(0.1);
  const auto labels = match.Client(0).scenes.All<ItemContextPlayerSkelvane>();
  const auto own = std::ranges::find_if(
      labels, [](const ItemContextPlayerSkelvane* label) { return label->getUp->object->IsActive(); });
  ASSERT_NE(own, labels.end());
  auto* advice = As<engine::Rectangle>((*own)->getUp->Find("Advice"));
  const auto* lostHealth = As<engine::Rectangle>((*own)->value->transform);
  for (int32_t step = 0; step < 8; step++) {
    EXPECT_LT(lostHealth->WorldCorners()[2].y, advice->WorldCorners()[0].y);
    match.Run(0.1);
  }
  EXPECT_FLOAT_EQ(advice->Width(), advice->object->Get<engine::TextGraphic>()->PreferredWidth());
}

TEST(HuntHud, APlayerBehindAWallSeesWhereHeIs) {
  HuntMatch match;
  // Those that are over his head.
  const auto marks = [&] {
    match.Run(0.1);
    return std::ranges::count_if(Hud(match)->rootContext->Children(), [&](engine::Transform* item) {
      auto* label = item->object->Get<ItemContextPlayerSkelvane>();
      if (!label || !label->hiddenMark->IsActive()) return false;
      const engine::Vector2 place = As<engine::Rectangle>(item)->AnchoredPosition();
      MatchScreens::Follow(item, match.Unit(0)->UIPoint(), -128);
      return place.DistanceTo(As<engine::Rectangle>(item)->AnchoredPosition()) < 1;
    });
  };
  match.Move(0, {0, 0, 0});
  match.Run(2);  // the camera follows
  EXPECT_EQ(marks(), 0);
  engine::SceneObject* wall = match.Client(0).Make(R"({"BoxCollider": {"size": [0.5, 9, 0.5]}})");
  const engine::Vector3 camera = BehaviourBase::MainCamera()->Camera()->transform->Position();
  wall->transform->SetPosition(camera.Scaled({1, 0, 1}).Normalized() * 1.2f);
  EXPECT_EQ(marks(), 1);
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
  auto* crown = match.Client(0)
                    .Make(R"({"Transform": {"position": [0, 0, 5], "scale": [2, 2, 2]},
                              "Foliage": {"center": [0, 3, 0], "radii": [1, 2, 1]}})")
                    ->Get<Foliage>();
  EXPECT_TRUE(crown->Hides({0, 12, -5}, {0, 1, 9}));
  EXPECT_FALSE(crown->Hides({0, 12, -5}, {0, 1, 2}));
  EXPECT_FALSE(crown->Hides({5, 12, -5}, {5, 1, 9}));
}

TEST(HuntHud, AThingInReachShowsItsChanceAndItsUsers) {
  UnitMatch match;
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + engine::Vector3{0, 0, 15});
  match.Run(0.2);
  auto* button = ExtensionMethods::Create<ItemContextSkelvane>(UIItemType::ItemContext,
                                                               Hud(match)->rootContext, {lever});
  EXPECT_FALSE(button->object->IsActive());
  IInteractiveProcessor* work = lever->Processors().front();
  work->OnUpdate()(0.6f);
  lever->OnSetVisible()(true);
  EXPECT_EQ(button->fillingImage->FillAmount(), 0.6f);
  work->OnUpdate()(0.5f);
  EXPECT_EQ(button->fillingImage->FillAmount(), 0.5f);
  match.Run(0.3);
  EXPECT_EQ(button->alpha->alpha, 1);

  lever->textKey = "use_open_gates";
  lever->OnChanceChange()(0.456f);
  EXPECT_EQ(button->caption->Text(), "46%");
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

  button->Initialize({});
  lever->OnChanceChange()(0.1f);
  EXPECT_EQ(button->caption->Text(), "45.6%");
}

TEST(HuntHud, WhoeverRepairsSeesHimselfFromAllSidesAlsoInConcentration) {
  UnitMatch match;
  IInterestPointAI* generator =
      BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects().front()->InterestPoint();
  auto* thing = As<InteractiveSimpleBehaviour>(generator);
  const auto onScreen = [](const engine::Rectangle* button, const engine::Vector3& place) {
    return ExtensionsSkelvane::ToUIOnScreen(place, button->Outer()->Area(), 0) - button->AnchoredPosition();
  };
  for (const engine::Vector3& side :
       {engine::Vector3{0.7f, 0, 1}, {0, 0, 1.3f}, {1.3f, 0, 0}, {-1.3f, 0, 0}, {0, 0, -1.3f}, {1, 0, 1}}) {
    match.Move(0, thing->transform->Position() + side);
    match.Run(0.6);
    match.Client(0).driver.Press(engine::Key::E);
    match.Run(0.6);
    ASSERT_TRUE(match.Unit(0)->CurrentInteractive()) << engine::ToText(side);
    match.Client(0).driver.Press(engine::Key::Digit1);
    match.Run(1.5);
    for (ItemContextSkelvane* each : match.Client(0).scenes.All<ItemContextSkelvane>()) {
      if (each->Context() != As<IContextObject>(thing)) continue;
      const auto* button = As<engine::Rectangle>(each->transform);
      for (const float height : {0.9f, 1.6f}) {
        const engine::Vector2 body = onScreen(button, match.PlaceOf(0) + engine::Vector3{0, height, 0});
        // The ring, and above it the words and the sign for a tap.
        EXPECT_FALSE(std::abs(body.x) < 60 && body.y > -60 && body.y < 240) << engine::ToText(side);
      }
    }
    match.Move(0, {0, 0, -20});
    match.Run(25);  // until she can concentrate again
  }
}

TEST(HuntHud, TheUseButtonShowsWhatTheThingInReachDoesNow) {
  UnitMatch match;
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + engine::Vector3{0, 0, 1});
  match.RunUntil("the lever is in reach", [&] { return Hud(match)->buttonUse->interactable; });
  const engine::Sprite* before = Hud(match)->nearObjectIcon->Sprite();
  lever->icon = "UI/Icons/Actions/icon_action_lever_off";
  lever->OnInteractable()(true);
  EXPECT_NE(Hud(match)->nearObjectIcon->Sprite(), before);
}

TEST(HuntHud, TheUseButtonStaysWithWhatThePlayerDoesAlready) {
  UnitMatch match;
  const engine::Vector3 place = match.PlaceOf(0);
  engine::SceneObject* cabinet = match.Client(0).Make(R"({"template": "Things/FirstAid"})");
  cabinet->transform->SetPosition(place + engine::Vector3{0, 0, 1});
  match.Wound(0, 30);
  match.RunUntil("first aid is in reach", [&] { return Hud(match)->buttonUse->interactable; });
  match.PutLever(place + engine::Vector3{0, 0, 1.2f});
  const engine::Sprite* firstAid = Hud(match)->nearObjectIcon->Sprite();
  match.Client(0).driver.Press(engine::Key::E);
  match.Run(0.5);
  ASSERT_TRUE(cabinet->Get<IInteractive>()->IsBeingUsed(nullptr));
  EXPECT_EQ(Hud(match)->nearObjectIcon->Sprite(), firstAid);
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
    for (IQuestObject* each : std::vector(BehaviourBase::QuestDispatcher()->GetQuestByID(quest)->Objects())) {
      if (each) each->ForceCompletion(nullptr, true);
    }
    match.Run(0.5);
  }
  IQuest* exit = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.exit");
  ItemQuestView* row = nullptr;
  for (engine::Transform* each : Hud(match)->questsViewPlacer->Children()) {
    auto* view = each->object->Get<ItemQuestView>();
    if (view && view->caption->Text() == ExtensionMethods::Translate("quests.exit")) row = view;
  }
  ASSERT_TRUE(row);
  IQuestObject* gate = *std::ranges::find_if(exit->Objects(), [](IQuestObject* each) { return each; });
  As<QuestObjectExit>(gate)->OnProcessorCompleteActors({match.Unit(1)->Actor()});
  match.Run(0.5);
  ASSERT_TRUE(exit->Complete());
  EXPECT_FALSE(row->readyIcon->object->IsActive());
  EXPECT_TRUE(row->pointsParent->object->IsActive());
  EXPECT_EQ(row->pointsParent->Child(0)->Child(0)->object->Get<engine::Image>()->color.a, 0) << "not done";
}

TEST(HuntHud, TheHuntersGoalLooksDoneOnlyIfNobodyHasEscaped) {
  for (const PlayerState fate : {PlayerState::Dead, PlayerState::Escaped}) {
    HuntMatch match({.characters = {"units.garik"}});
    match.Run(1);
    for (int32_t survivor = 1; survivor < 4; survivor++) match.Unit(survivor)->SetState(PlayerState::Dead);
    const auto* row = match.Client(0).scenes.First<ItemQuestView>();
    match.Unit(4)->SetState(fate);
    BehaviourBase::QuestDispatcher()->GetQuestByID("quests.massacre")->ForceComplete();
    match.Run(0.1);
    ASSERT_EQ(row->Objective()->ID(), "quests.massacre");
    EXPECT_EQ(row->readyIcon->object->IsActive(), fate == PlayerState::Dead);
    EXPECT_EQ(row->missedIcon->object->IsActive(), fate == PlayerState::Escaped);
    match.Client(0).Picture(fate == PlayerState::Dead ? "hunt-won" : "hunt-lost");
  }
}

TEST(HuntHud, TheListShowsOneStepOfEachWayOutAtItsPlaceAndNeverReachesTheStick) {
  HuntMatch match({.characters = {"units.garik"}, .map = "scenes.battle.mansion"});
  const auto shown = [&] {
    std::vector<std::string> steps;
    for (engine::Transform* child : Hud(match)->questsViewPlacer->Children()) {
      auto* row = child->object->Get<ItemQuestView>();
      if (row && row->body->IsActive()) steps.push_back(row->Objective()->ID());
    }
    return steps;
  };
  const auto finish = [&](std::initializer_list<const char*> quests) {
    for (const char* quest : quests) {
      BehaviourBase::QuestDispatcher()->GetQuestByID(quest)->ForceComplete();
      match.Run(1);
    }
  };
  finish({"quests.collect.boatParts"});
  EXPECT_THAT(shown(), testing::ElementsAre("quests.massacre", "quests.fixMain", "quests.boat.pump",
                                            "quests.collect.sheets", "quests.find.handset"));
  finish({"quests.boat.pump"});
  EXPECT_THAT(shown(), testing::Contains("quests.boat.propeller"));
  finish({"quests.boat.propeller", "quests.collect.sheets", "quests.rope.tie", "quests.find.handset",
          "quests.antenna", "quests.call", "quests.fixMain"});
  EXPECT_THAT(shown(), testing::ElementsAre("quests.massacre", "quests.gates.open", "quests.boat.exit",
                                            "quests.rope.exit", "quests.heli.wait"));
  match.Client(0).Picture("many-objectives");
  const engine::Rectangle* list = Hud(match)->questsViewPlacer;
  for (engine::Transform* row : list->Children())
    EXPECT_GE(As<engine::Rectangle>(row)->WorldCorners()[0].y, list->WorldCorners()[0].y);
}

TEST(HuntHud, TheListHasRoomForTheWordsOfEachObjectiveInBothLanguages) {
  HuntMatch match;
  const auto* row = match.Client(0).scenes.First<ItemQuestView>();
  auto* localization = As<Localization>(ExtensionMethods::Localization());
  const auto isNews = [](const std::string& key) {
    return std::ranges::any_of(std::array{".hunter", ".ready", ".objectComplete", "massacre"},
                               [&](const char* part) { return engine::Text::Contains(key, part); });
  };
  for (const DeviceLanguage language : {DeviceLanguage::Russian, DeviceLanguage::English}) {
    localization->SetSystemLanguage(language);
    const std::string hours = engine::Text::Format(ExtensionMethods::Translate("kiosk.closes"), "00:00");
    for (const auto& [key, item] : localization->LocalizedItems()) {
      if (!key.starts_with("quests.") || isNews(key)) continue;
      engine::TextGraphic* label = engine::Text::Contains(key, ".value") ? row->value : row->caption;
      const bool isTime = engine::Text::Contains(key, ".exit") || engine::Text::Contains(key, ".wait");
      label->SetText(
          engine::Text::Format(ExtensionMethods::Translate(key), isTime ? "00:00" : "0", 4, hours));
      EXPECT_LE(label->PreferredWidth() * label->LeastFontSize() / label->FontSize(),
                As<engine::Rectangle>(label->transform)->Width())
          << key << ": " << label->Text();
    }
  }
}

TEST(HuntHud, EachPassiveAbilityAndBuffShowsItsNameForAMomentWhenItAppears) {
  HuntMatch match({.characters = {"units.garik"}});
  match.Unit(0)->buffs.ActivateBuff("buffs.sedative", true, false);
  std::vector<std::string> names;
  for (int32_t step = 0; step < 60; step++) {
    std::vector<std::string> now;
    for (auto* icon : match.Client(0).scenes.All<ItemWithDescriptor>()) {
      if (icon->nameTagSize && icon->nameTagSize->object->IsActive()) now.push_back(icon->nameTag->Text());
    }
    ASSERT_LE(now.size(), 1) << "they would lie over each other";
    if (!now.empty() && (names.empty() || names.back() != now[0])) names.push_back(now[0]);
    if (step == 5) match.Client(0).Picture("passive-name");
    match.Run(0.25);
  }
  EXPECT_EQ(names.size(), match.Client(0).scenes.All<ItemAbilityPassiveSkelvane>().size() + 1);
}

TEST(HuntHud, TheHuntersOwnGoalStandsOnTopOfWhatHeHasToPrevent) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}});
  const auto firstRows = [&](int32_t client) {
    const auto on = match.On(client);
    std::vector<std::string> rows;
    const auto* hud = match.Client(client).driver.Get<PanelBattleSkelvane>("Hud(Clone)");
    for (engine::Transform* each : hud->questsViewPlacer->Children()) {
      if (each->object->IsActive() && rows.size() < 2)
        rows.push_back(each->object->GetBelow<engine::TextGraphic>()->Text());
    }
    return rows;
  };
  const auto text = [](const char* key) { return ExtensionMethods::Translate(key); };
  EXPECT_THAT(firstRows(0), testing::ElementsAre(text("quests.massacre"), text("match_rivals")));
  EXPECT_THAT(firstRows(1), testing::Contains(text("quests.fixMain")));
  const auto on = match.On(0);
  match.Client(0).Picture("hunter-objectives");
  const std::string english = text("quests.massacre");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  match.Run(0.1);
  ASSERT_NE(text("quests.massacre"), english);
  EXPECT_THAT(firstRows(0), testing::ElementsAre(text("quests.massacre"), text("match_rivals")));
}

// Somewhere near the middle of the field, by a place on the screen: from 0 to 1 across it.
engine::Vector3 PlaceSeenAt(const engine::Vector2& wanted) {
  engine::Vector3 best;
  float least = 1;
  for (float x = -15; x <= 15; x++) {
    for (float z = -15; z <= 15; z++) {
      const auto seen = ExtensionMethods::From3DToUI({x, 1, z}, BehaviourBase::MainCamera());
      if (seen.DistanceTo(wanted) >= least) continue;
      least = seen.DistanceTo(wanted);
      best = {x, 0, z};
    }
  }
  return best;
}

TEST(HuntHud, ObjectivesAndHintsFadeWhileTheyLieOverTheHunter) {
  HuntMatch match;
  match.Move(0, {});
  match.Run(3);  // until the camera has followed
  const auto* list = Hud(match)->questsViewPlacer->object->Get<engine::Group>();
  const auto* hint = Hud(match)->hintPlace->object->Get<engine::Group>();
  hint->transform->Children()[0]->object->SetActive(true);
  struct Case {
    engine::Vector2 place;
    float list, hint;
  };
  for (const Case& each :
       {Case{{0.13f, 0.75f}, 0.2f, 1}, Case{{0.85f, 0.57f}, 1, 0.2f}, Case{{0.6f, 0.2f}, 1, 1}}) {
    match.Move(4, PlaceSeenAt(each.place));
    match.Run(1);
    EXPECT_NEAR(list->alpha, each.list, 0.01f);
    EXPECT_NEAR(hint->alpha, each.hint, 0.01f);
  }
}

TEST(HuntHud, WhoeverIsStillRepairingReadsOnceThatItIsEnough) {
  HuntMatch match;
  MessageRecorder messages(StaticType::UI);
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(0.5);
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  match.Run(0.5);
  const auto lines = messages.Texts();
  EXPECT_EQ(std::ranges::count_if(lines,
                                  [](const std::string& line) {
                                    return line.find("quests.fixMain.ready") != std::string::npos;
                                  }),
            1);
}

bool ShowsTrail(const ObjectivePointer& way) {
  return std::ranges::any_of(way.trail->transform->Children(),
                             [](engine::Transform* dot) { return dot->object->IsActive(); });
}

TEST(HuntHud, APointerLeadsABeginnerToTheNearestGenerator) {
  for (const int64_t battles : {1, 12}) {
    HuntMatch match({.battles = battles});
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    match.Move(0, {0, 0, 0});
    match.Run(0.6);
    EXPECT_EQ(way->pointer->object->IsActive(), battles == 1);
    EXPECT_EQ(ShowsTrail(*way), battles == 1);
    if (battles > 1) break;
    match.Client(0).Picture("way-to-generator");

    IInterestPointAI* nearest = nullptr;
    for (IQuestObject* each : BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects()) {
      IInterestPointAI* generator = each->InterestPoint();
      if (!nearest || generator->PointInterest().Length() < nearest->PointInterest().Length())
        nearest = generator;
    }
    // The camera looks north-east.
    const engine::Vector3 place = nearest->PointInterest();
    const float angle = std::atan2(place.z, place.x) * engine::Maths::radiansToDegrees + 45;
    EXPECT_LT(std::abs(engine::Maths::DeltaAngle(way->pointer->LocalEulerAngles().z, angle)), 20);
    match.Move(0, place + engine::Vector3{0, 0, 4});
    match.Run(0.6);
    EXPECT_TRUE(way->pointer->object->IsActive()) << "several things are as near";
    match.Move(0, place);
    match.Run(0.6);
    EXPECT_FALSE(way->pointer->object->IsActive()) << "he sees it himself";
    EXPECT_FALSE(ShowsTrail(*way));
  }
}

// When the last of these messages came.
bool IsHintShown(const MessageRecorder& messages, const std::string& id) {
  bool isShown = false;
  for (const MessageRecorder::Entry& entry : messages.Entries()) {
    const bool begins = entry.message == Message::HintBegin, ends = entry.message == Message::HintEnd;
    if ((begins || ends) && entry.parameters.Get<ReferenceHint>()->Id() == id) isShown = begins;
  }
  return isShown;
}

std::string SignOf(const ObjectivePointer& way) {
  return way.icon->object->Get<engine::Image>()->Sprite()->name;
}

// What it shows once the player and the hunter have been kept where they are for so long.
std::string SignAfter(HuntMatch& match, const engine::Vector3& here, const engine::Vector3& threat,
                      double seconds) {
  for (double passed = 0; passed < seconds; passed += 0.5) {
    match.Move(0, here);
    match.Move(4, threat);
    match.Run(0.5);
  }
  return SignOf(*match.Client(0).scenes.First<ObjectivePointer>());
}

// Or he would go on where he has begun to run, which may still be good enough.
void ForgetFlight(const ObjectivePointer& way) {
  way.object->SetActive(false);
  way.object->SetActive(true);
}

TEST(HuntHud, WhatConcentrationDoesIsSaidOnlyWhileItLasts) {
  UnitMatch match({.battles = 1});
  auto* generator = As<InteractiveSimpleBehaviour>(
      BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects().front()->InterestPoint());
  match.Move(0, generator->transform->Position() + engine::Vector3{0, 0, 1.3f});
  match.Run(0.6);
  MessageRecorder messages(StaticType::UI);
  match.Client(0).driver.Press(engine::Key::E);
  match.Run(0.6);
  for (const bool lasts : {true, false}) {
    ExtensionsBase::Reaction(StaticType::UI, lasts ? Message::AbilityBegin : Message::AbilityEnd,
                             {std::string(LogicId::concentration)});
    match.Run(0.5);
    EXPECT_EQ(IsHintShown(messages, "hints.concentrating"), lasts);
  }
}

TEST(HuntHud, ThePointerLeadsASurvivorAwayFromTheHunterUntilHeIsFar) {
  HuntMatch match({.battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  constexpr int32_t hunter = 4;
  for (const engine::Vector3& threat : {engine::Vector3{8, 0, 0}, {0, 0, -8}, {-6, 0, 6}}) {
    SCOPED_TRACE(engine::ToText(threat));
    ForgetFlight(*way);
    match.Move(0, {0, 0, 0});
    match.Move(hunter, threat);
    match.Run(0.6);
    ASSERT_TRUE(way->pointer->object->IsActive());
    EXPECT_EQ(SignOf(*way), "Run");
    EXPECT_GT(engine::Maths::Angle(ArrowOnGround(*way, {0, 0, 0}), threat), 70);
  }
  match.Client(0).Picture("way-from-hunter");
  match.Move(hunter, {0, 0, 24});
  match.Run(1);
  EXPECT_EQ(SignOf(*way), "Run") << "or he would be sent back at once";
  match.Run(1.5);
  EXPECT_EQ(SignOf(*way), "Repair");
}

// The hunter stands still, and would have to take but a few steps to meet whoever comes so near.
TEST(HuntHud, ThePointerLeadsNobodyWhoFleesPastTheHunter) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::NavigationPath path;
  const auto lengthBetween = [&](const engine::Vector3& from, const engine::Vector3& to) {
    float length = 0;
    engine::Navigation::FindPath(from, to, path);
    for (size_t i = 1; i < path.corners.size(); i++)
      length += path.corners[i].DistanceTo(path.corners[i - 1]);
    return length;
  };
  const std::vector<engine::Vector3> places = {{0, 0, -40}, {-3, 0, -20}, {25, 0, -20}, {30, 0, 5},
                                               {0, 0, 0},   {-25, 0, 0},  {-20, 0, 30}, {12, 0, 25}};
  int32_t shown = 0;
  for (const engine::Vector3& place : places) {
    for (const engine::Vector3& step : {engine::Vector3{9, 0, 0}, {0, 0, 9}, {-16, 0, 3}, {4, 0, -20}}) {
      const auto threat = engine::Navigation::NearestPoint(place + step, 3);
      if (!threat) continue;
      ForgetFlight(*way);
      match.Move(0, place);
      match.Move(4, *threat);
      match.Run(0.6);
      if (!way->Goal() || SignOf(*way) != "Run") continue;
      shown++;
      const engine::Vector3 here = match.Unit(0)->Transform()->Position();
      const float least =
          0.7f * std::min(lengthBetween(here, *threat), way->object->Get<SurvivorObjectives>()->danger);
      ASSERT_TRUE(engine::Navigation::FindPath(here, *way->Goal(), path));
      const std::vector<engine::Vector3> corners = path.corners;
      for (size_t i = 1; i < corners.size(); i++) {
        for (float share = 0; share <= 1; share += 0.1f) {
          const engine::Vector3 later = corners[i - 1] + (corners[i] - corners[i - 1]) * share;
          ASSERT_GT(lengthBetween(later, *threat), least)
              << "from " << engine::ToText(place) << " past " << engine::ToText(*threat) << " at "
              << engine::ToText(later);
        }
      }
    }
  }
  EXPECT_GT(shown, 10);
}

// At the edge of the map, all places that the pointer knows may lie behind the hunter.
TEST(HuntHud, ThePointerLeadsNobodyIntoTheHuntersArms) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  const std::vector<std::pair<engine::Vector3, engine::Vector3>> places = {{{-35, 0, 1}, {-26, 0, 1}},
                                                                           {{-40, 0, -26}, {-30, 0, -26}},
                                                                           {{-24, 0, -40}, {-24, 0, -30}},
                                                                           {{39, 0, -24}, {34, 0, -19}}};
  for (const auto& [place, threat] : places) {
    match.Move(0, place);
    match.Move(4, threat);
    match.Run(0.6);
    ASSERT_TRUE(way->Goal());
    EXPECT_EQ(SignOf(*way), "Run");
    const engine::Vector3 here = match.Unit(0)->Transform()->Position();
    EXPECT_GT(engine::Maths::Angle(ArrowOnGround(*way, here), threat - here), 70) << engine::ToText(place);
  }
}

// Whether somebody who runs there is everywhere on his way before the hunter, by some metres.
bool StaysAhead(const engine::Vector3& from, const engine::Vector3& to, const engine::Vector3& threat) {
  constexpr float lead = 2;
  const float length = WayAhead::LengthBetween(from, to);
  for (float run = 0; run < length; run++) {
    if (WayAhead::LengthBetween(threat, WayAhead::PlaceBetween(from, to, run)) < run + lead) return false;
  }
  return true;
}

// All over the three maps. In a dead end there is no arrow, but advice. Behind a wall, whoever stays well
// ahead of the hunter may start towards him, such as round a table to the other door.
TEST(HuntHud, ThePointerSendsNobodyWhoFleesAtTheHunter) {
  constexpr int32_t hunter = 4;
  int32_t flights = 0, deadEnds = 0;
  for (const char* map : {"scenes.battle.mansion", PlaceMatch::mountain, PlaceMatch::hospital}) {
    // The other maps open later.
    const int64_t battles = map == std::string("scenes.battle.mansion") ? 1 : 5;
    HuntMatch match({.map = map, .battles = battles, .files = PlaceMatch::WithoutScenery()});
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    auto* finder = way->object->Get<SurvivorObjectives>();
    MessageRecorder messages(StaticType::UI);
    const auto isAdvised = [&] {
      return std::ranges::any_of(messages.Entries(), [](const auto& entry) {
        return entry.message == Message::HintBegin &&
               entry.parameters.template Get<ReferenceHint>()->Id() == "hints.unit.cornered";
      });
    };
    const float step = static_cast<float>(engine::RunLength(9, 2));
    for (float x = -45; x <= 45; x += step) {
      for (float z = -45; z <= 45; z += step) {
        const auto here = engine::Navigation::NearestPoint({x, 0, z}, 1);
        if (!here) continue;
        for (float angle = 0; angle < 360; angle += 60) {
          const engine::Vector3 aside = engine::Quaternion::Euler(0, angle, 0) * engine::Vector3{0, 0, 6};
          const auto threat = engine::Navigation::NearestPoint(*here + aside, 1);
          if (!threat || WayAhead::LengthBetween(*here, *threat) > finder->danger) continue;
          match.Move(0, *here);
          match.Move(hunter, *threat);
          const auto next = finder->Next(match.Unit(0));
          if (next) {
            flights++;
            const engine::Vector3 first = WayAhead().FirstStep(next->place) - *here;
            EXPECT_TRUE(next->isFlight);
            const float turn = engine::Maths::Angle(first, *threat - *here);
            const bool isHidden = engine::Navigation::CastRay(*here, *threat).has_value();
            EXPECT_TRUE(turn > (isHidden ? 29 : 44) || (isHidden && StaysAhead(*here, next->place, *threat)))
                << turn << ' ' << map << " from " << engine::ToText(*here) << " past "
                << engine::ToText(*threat);
          } else if (deadEnds++ == 0) {
            match.Run(0.3);
            EXPECT_FALSE(way->pointer->object->IsActive());
            EXPECT_TRUE(isAdvised());
          }
        }
      }
    }
  }
  EXPECT_GT(flights, 20 * deadEnds);
  EXPECT_GT(deadEnds, 0);
}

// Where somebody is after so many metres of his way.
engine::Vector3 Walk(const engine::Vector3& from, const engine::Vector3& to, float metres) {
  engine::NavigationPath path;
  if (!engine::Navigation::FindPath(from, to, path)) return from;
  engine::Vector3 place = from;
  for (const engine::Vector3& corner : path.corners) {
    const float distance = place.DistanceTo(corner);
    if (distance > metres) return place + (corner - place) * (metres / distance);
    metres -= distance;
    place = corner;
  }
  return place;
}

// The hunter comes after a survivor who follows the arrow through the house and its garden.
TEST(HuntHud, WhoeverFleesAlongThePointerNeitherTurnsToAndFroNorRunsIntoADeadEnd) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1, .files = HuntMatch::WithoutFigures()});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  constexpr int32_t hunter = 4, looks = 30, soon = 20;  // four a second
  constexpr float atArm = 1.5f;                         // metres
  int32_t turnsBack = 0, chases = 0, caught = 0;
  for (float x = -15; x <= 21; x += 6) {
    for (const float z : {-1.0f, 5.0f, 11.0f, 17.0f}) {
      for (const engine::Vector3& from : {engine::Vector3{0, 0, 40}, {-40, 0, 0}, {40, 0, 0}}) {
        const auto start = engine::Navigation::NearestPoint({x, 0, z}, 1);
        if (!start) continue;
        engine::Vector3 here = *start, threat = Walk(here, from, 12);
        std::optional<float> last;
        int32_t turnedAt = -soon;
        ForgetFlight(*way);
        chases++;
        for (int32_t look = 0; look < looks && here.DistanceTo(threat) > atArm; look++) {
          match.Move(0, here);
          match.Move(hunter, threat);
          match.Run(0.25);
          const bool isShown = way->pointer->object->IsActive();
          const float angle = way->pointer->LocalEulerAngles().z;
          if (isShown && last && std::abs(engine::Maths::DeltaAngle(*last, angle)) > 100)
            turnsBack += look - std::exchange(turnedAt, look) < soon;
          last = isShown ? std::optional(angle) : std::nullopt;
          if (isShown) here = Walk(here, *way->Goal(), 1);
          threat = Walk(threat, here, 0.9f);
        }
        caught += here.DistanceTo(threat) <= atArm;
      }
    }
  }
  EXPECT_GT(chases, 80);
  EXPECT_LT(turnsBack, 4);
  EXPECT_LT(caught, 4);
}

// In rooms and corridors of the hospital with a way out on which he hardly catches up, and others on which he
// does.
TEST(HuntHud, ThePointerLeadsNobodyWhoFleesIntoTheHuntersWay) {
  HuntMatch match(
      {.map = PlaceMatch::hospital, .battles = 5, .files = PlaceMatch::WithoutScenery(), .seed = 2});
  auto* finder = match.Client(0).scenes.First<ObjectivePointer>()->object->Get<SurvivorObjectives>();
  constexpr int32_t hunter = 4;
  constexpr float survivorsStep = 0.9f, huntersStep = 1.05f;  // metres in a quarter of a second
  struct Case {
    engine::Vector3 here, threat;
    float least;  // metres that are left of ten; fewer where all the long ways lead across the hunter's
  };
  for (auto [here, threat, least] : {Case{{36, 0, 36}, {26.1f, 0, 37.1f}, 6},
                                     {{24, 0, -12}, {20.8f, 0, -2.5f}, 6},
                                     {{24, 0, -36}, {27.2f, 0, -27}, 5}}) {
    SCOPED_TRACE(engine::ToText(here));
    ForgetFlight(*finder->object->Get<ObjectivePointer>());
    for (int32_t look = 0; look < 8; look++) {
      match.Move(0, here);
      match.Move(hunter, threat);
      match.Run(0.25);
      const auto next = finder->Next(match.Unit(0));
      ASSERT_TRUE(next && next->isFlight);
      here = Walk(here, next->place, survivorsStep);
      threat = Walk(threat, here, huntersStep);
    }
    EXPECT_GT(here.DistanceTo(threat), least);
  }
}

// Paths lead through one, but nobody can pull it down in time.
TEST(HuntHud, ThePointerLeadsNobodyWhoFleesThroughABarricade) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::NavigationPath path;
  int32_t tempting = 0;
  for (BarricadeManager* barricade : match.Client(0).scenes.All<BarricadeManager>()) {
    const engine::Vector3 doorway = barricade->transform->Position(), through = barricade->transform->Right();
    const auto leadsThrough = [&] {
      ForgetFlight(*way);
      match.Move(0, doorway - through);
      match.Move(4, doorway - through * 6);
      match.Run(0.6);
      if (!way->Goal() || SignOf(*way) != "Run") return false;
      if (!engine::Navigation::FindPath(match.Unit(0)->Transform()->Position(), *way->Goal(), path))
        return false;
      const auto side = [&](const engine::Vector3& place) { return through.Dot(place - doorway) > 0; };
      for (size_t i = 1; i < path.corners.size(); i++) {
        const engine::Vector3 start = path.corners[i - 1], step = path.corners[i] - start;
        if (side(start) == side(path.corners[i])) continue;
        const float share = through.Dot(doorway - start) / through.Dot(step);
        if ((start + step * share).DistanceTo(doorway) < 1) return true;
      }
      return false;
    };
    if (!leadsThrough()) continue;
    tempting++;
    engine::SceneObject* built = barricade->transform->FindBelow("Built")->object;
    built->SetActive(true);
    EXPECT_FALSE(leadsThrough()) << engine::ToText(doorway);
    built->SetActive(false);
  }
  EXPECT_GT(tempting, 2);
}

TEST(HuntHud, ThePointerLeadsWhoeverFleesBehindADoor) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  for (const float aside : {-6.0f, 6.0f}) {
    ForgetFlight(*way);
    match.Move(0, {aside, 0, -8});
    match.Move(4, {aside, 0, -17});
    match.Run(0.6);
    ASSERT_TRUE(way->Goal());
    EXPECT_EQ(SignOf(*way), "Run");
    EXPECT_TRUE(WayAhead().LeadsThroughDoor(*way->Goal())) << aside;
  }
}

// The hunter frightens him too, and the hint about that is as urgent.
TEST(HuntHud, WhoeverIsCorneredReadsWhatHelpsAsLongAsHeIs) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  MessageRecorder messages(StaticType::UI);
  match.Move(0, {7.6f, 0, 2.3f});
  match.Move(4, {10.4f, 0, 0.9f});
  match.Run(1);
  ExtensionsSkelvane::SendHint("hints.heart", match.Unit(0)->transform);
  match.Run(1);
  std::string shown;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::HintBegin) shown = entry.parameters.Get<ReferenceHint>()->Id();
    if (entry.message == Message::HintEnd && entry.parameters.Get<ReferenceHint>()->Id() == shown) shown = "";
  }
  EXPECT_EQ(shown, "hints.unit.cornered");
}

// Returns where they are.
engine::Vector3 OpenGates(HuntMatch& match) {
  IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
  IQuest* gates = quests->GetQuestByID("quests.gates.open");
  quests->GetQuestByID("quests.fixMain")->ForceComplete();
  match.RunUntil(
      "the gates have power", [&] { return gates->Active(); }, 2);
  const auto controls =
      std::ranges::find_if(gates->Objects(), [](IQuestObject* each) { return each != nullptr; });
  engine::Transform* gate =
      (*controls)->Transform()->object->GetAbove<InteractiveSimpleBehaviour>()->transform->Parent();
  gates->ForceComplete();
  gate->FindBelow("Shut")->object->SetActive(false);
  gate->FindBelow("Open")->object->SetActive(true);
  return gate->Position();
}

TEST(HuntHud, ThePointerLeadsToAnOpenExitAlsoWhileTheHunterGuardsIt) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const engine::Vector3 exit = OpenGates(match);
  for (const float share : {0.1f, 0.5f}) EXPECT_EQ(SignAfter(match, exit * share, exit, 5), "Escape");
  EXPECT_EQ(SignAfter(match, exit * 0.85f, exit, 1), "Run");
  EXPECT_EQ(SignAfter(match, exit * 0.85f, exit * -0.8f, 5), "Escape");
}

TEST(HuntHud, ThePointerKeepsToOneWayOutBesidePartsOfOthers) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
  for (const char* other : {"quests.collect.sheets", "quests.collect.boatParts", "quests.find.handset"}) {
    for (IQuestObject* each : quests->GetQuestByID(other)->Objects()) {
      match.Move(0, each->InterestPoint()->PointInterest());
      match.Run(0.6);
      EXPECT_EQ(SignOf(*way), "Repair") << other;
    }
  }
}

TEST(HuntHud, ThePointerLeadsToAGeneratorAtWhichNobodyWorksYet) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.Move(0, {0, 0, 0});
  match.Run(0.6);
  ASSERT_TRUE(way->Goal());
  const engine::Vector3 nearest = *way->Goal();
  InteractiveSimpleBehaviour* generator = nullptr;
  for (IQuestObject* each : BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects()) {
    if (each->InterestPoint()->PointInterest() == nearest)
      generator = As<InteractiveSimpleBehaviour>(each->InterestPoint());
  }
  ASSERT_TRUE(generator);
  match.Begin(1, generator->Id());
  match.Run(0.6);
  EXPECT_EQ(*way->Goal(), nearest) << "he is on his way there";
  for (const int32_t ally : {2, 3}) match.Begin(ally, generator->Id());
  match.Run(0.6);
  EXPECT_NE(*way->Goal(), nearest) << "there is no room for a fourth";
}

TEST(HuntHud, ThePointerDoesntLeadPastAGeneratorAtHand) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::Vector3 followed, other;  // the two that are nearest to each other
  float length = 1000;
  const auto& generators = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects();
  for (IQuestObject* each : generators) {
    for (IQuestObject* next : generators) {
      const engine::Vector3 from = each->InterestPoint()->PointInterest();
      const engine::Vector3 to = next->InterestPoint()->PointInterest();
      if (each == next || WayAhead::LengthBetween(from, to) >= length) continue;
      length = WayAhead::LengthBetween(from, to);
      followed = from;
      other = to;
    }
  }
  const auto goalAt = [&](float metresFromOther) {
    match.Move(0, WayAhead::PlaceBetween(followed, other, 2));
    match.Run(0.6);
    match.Move(0, WayAhead::PlaceBetween(other, followed, metresFromOther));
    match.Run(0.6);
    return way->Goal().value_or(engine::Vector3());
  };
  EXPECT_EQ(goalAt(length * 0.45f), followed) << "or a few steps aside would turn him round";
  EXPECT_EQ(goalAt(length * 0.33f), other);
}

// By his work he has chosen another way out than the one of the generators.
TEST(HuntHud, WhoeverFindsAPartOfTheBoatIsLedOnForTheBoat) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  std::vector<std::string> parts;
  for (IQuestObject* each :
       BehaviourBase::QuestDispatcher()->GetQuestByID("quests.collect.boatParts")->Objects())
    parts.push_back(As<InteractiveSimpleBehaviour>(each->InterestPoint())->Id());
  ASSERT_EQ(parts.size(), 2u);
  EXPECT_EQ(SignOf(*way), "Repair");
  for (const std::string& part : parts) {
    match.Move(4, {0, 0, 45});
    match.Begin(0, part);
    match.RunUntil(
        "he has it", [&] { return !MapUnits::IsAtWork(match.Unit(0)); }, 10);
    match.Run(0.6);
    EXPECT_EQ(SignOf(*way), "Boat");
  }
}

TEST(HuntHud, ATapOnASignOfTheMapLetsThePointerLeadThere) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 2});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, -20});
  match.Move(4, {0, 0, 45});
  match.Run(0.6);
  ASSERT_EQ(SignOf(*way), "Repair");
  // What opens the gates needs power first.
  for (const auto& [sign, shown] : {std::pair{"Boat", "Boat"}, {"Open", "Repair"}}) {
    driver.Click("Corner/Map");
    match.Run(0.6);
    for (auto* marker : match.Client(0).scenes.All<ItemMapInteractive>()) {
      marker->object->name = marker->MapObject()->MapIcon().ends_with(sign) ? "Chosen" : "Other";
    }
    if (sign == std::string("Boat")) match.Client(0).Picture("map-signs");
    auto& input = match.Client(0).Of<engine::Input>();
    input.BeginTouch(0, driver.Position("Chosen"));  // the marker itself lets it through
    driver.Frame();
    driver.Release();
    match.Run(0.6);
    EXPECT_FALSE(driver.IsActive("Map(Clone)"));
    EXPECT_EQ(SignOf(*way), shown);
  }
}

// Also if it is far from him, as long as it has to be repaired.
TEST(HuntHud, ATapOnAGeneratorOnTheMapLetsThePointerLeadToThatOne) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 2});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, -20});
  match.Move(4, {0, 0, 45});
  match.Run(0.6);
  ASSERT_EQ(SignOf(*way), "Repair");
  const engine::Vector3 nearest = way->Goal().value();
  driver.Click("Corner/Map");
  match.Run(0.6);
  InteractiveSimpleBehaviour* chosen = nullptr;
  for (auto* marker : match.Client(0).scenes.All<ItemMapInteractive>()) {
    auto* thing = As<engine::Component>(marker->MapObject())->object->GetAbove<InteractiveSimpleBehaviour>();
    const bool isOther = !chosen && marker->object->IsActive() &&
                         marker->MapObject()->MapIcon().ends_with("Repair") &&
                         thing->PointInterest().DistanceTo(nearest) > 15;
    marker->object->name = isOther ? "Chosen" : "Other";
    if (isOther) chosen = thing;
  }
  ASSERT_TRUE(chosen);
  match.Client(0).Of<engine::Input>().BeginTouch(0, driver.Position("Chosen"));
  driver.Frame();
  driver.Release();
  match.Run(0.6);
  EXPECT_EQ(way->Goal(), chosen->PointInterest());
  match.Move(0, nearest + engine::Vector3{0, 0, 0.3f});
  match.Run(0.6);
  EXPECT_EQ(way->Goal(), chosen->PointInterest()) << "also where he stands at another one";
  match.Finish(0, chosen->Id());
  match.Run(0.6);
  EXPECT_NE(way->Goal(), chosen->PointInterest());
}

TEST(HuntHud, ATapOnAPrisonerInTheListOfTheMapLetsThePointerLeadThere) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 2});
  auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, -40});
  match.Imprison(1);
  match.Run(0.6);
  ASSERT_TRUE(way->Follow("quests.collect.boatParts"));
  match.Run(0.8);
  ASSERT_EQ(SignOf(*way), "Boat");
  driver.Click("Corner/Map");
  match.Run(0.6);
  for (engine::Transform* row : driver.Find("Map(Clone)/Signs")->transform->Children()) {
    const auto* name = row->Child(0)->object->Get<engine::TextGraphic>();
    row->object->name = name->Text() == "A prisoner" ? "Prisoner" : "Other";
  }
  match.Client(0).Of<engine::Input>().BeginTouch(0, driver.Position("Prisoner/Name"));  // it lets it through
  driver.Frame();
  driver.Release();
  match.Run(0.6);
  EXPECT_FALSE(driver.IsActive("Map(Clone)"));
  EXPECT_EQ(SignOf(*way), "Rescue");
  match.OnAll([&](int32_t) { match.CageOf(1)->ForceFreeUnit(); });
  match.Run(0.6);
  EXPECT_EQ(SignOf(*way), "Boat") << "as he had chosen before";
}

TEST(HuntHud, ATapOnTheSliderOfTheMapChoosesNoSignBehindIt) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 2});
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, -20});
  match.Move(4, {0, 0, 45});
  match.Run(0.6);
  driver.Click("Corner/Map");
  match.Run(0.6);
  const engine::Transform* slider = driver.Find("Map(Clone)/Zoom")->transform;
  for (auto* marker : match.Client(0).scenes.All<ItemMapInteractive>()) {
    if (marker->MapObject()->MapIcon().ends_with("Boat")) marker->transform->SetPosition(slider->Position());
  }
  driver.Click("Map(Clone)/Zoom");
  match.Run(0.6);
  EXPECT_TRUE(driver.IsActive("Map(Clone)"));
}

TEST(HuntHud, ThePointerLeadsToTheLandingPlaceWhileTheHelicopterComes) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::SceneObject* hud = Hud(match)->object;
  hud->SetActive(false);
  std::erase_if(way->object->Get<SurvivorObjectives>()->waysOut,
                [](const auto& each) { return each.back() != "quests.heli.exit"; });
  hud->SetActive(true);
  IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
  for (const char* done : {"quests.find.handset", "quests.antenna", "quests.call"})
    quests->GetQuestByID(done)->ForceComplete();
  match.Move(0, {0, 0, 0});
  match.Run(1);
  EXPECT_EQ(SignOf(*way), "Wait");
  EXPECT_THAT(ObjectiveText::Remark(quests->GetQuestByID("quests.heli.wait")), testing::HasSubstr("00:2"));
  ASSERT_TRUE(way->Goal());
  EXPECT_LT(way->Goal()->DistanceTo({34, 0, 34}), 4);
}

// Else he would stand just before it, and nothing would show him what is meant.
TEST(HuntHud, ThePointerStaysUntilThePlayerCanUseTheThing) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  const auto* actor = As<InteractiveActor>(match.Unit(0)->Actor());
  std::set<bool> offered;
  for (IQuestObject* each : BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects()) {
    for (const float distance : {0.8f, 1.6f, 2.2f, 2.8f}) {
      match.Move(0, each->InterestPoint()->PointInterest() + engine::Vector3{distance, 0, 0});
      match.Run(0.6);
      offered.insert(actor->Near() != nullptr);
      EXPECT_TRUE(actor->Near() || way->pointer->object->IsActive()) << distance;
    }
  }
  EXPECT_EQ(offered.size(), 2u);
}

TEST(HuntHud, AStepAsideDoesntTurnThePointerRound) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  std::vector<IInterestPointAI*> generators;
  for (IQuestObject* each : BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects())
    generators.push_back(each->InterestPoint());
  generators.resize(2);
  const engine::Vector3 first = generators[0]->PointInterest(), way = generators[1]->PointInterest() - first;
  WayAhead undecided, decided;
  decided.favourite = generators[0];
  int32_t kept = 0;
  for (float share = 0; share <= 1; share += 0.02f) {
    match.Move(0, first + way * share);
    kept += undecided.NearestOf(generators) != decided.NearestOf(generators);
  }
  EXPECT_GT(kept, 0);
  EXPECT_EQ(decided.NearestOf(generators), generators[1]);  // beside which he stands now
}

TEST(HuntHud, WhoeverFollowsThePointerWalksIntoNoHedge) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  int32_t shown = 0;
  for (float x = 21.5f; x < 40; x += 3) {
    for (float z = -34.5f; z < -16; z += 3) {
      match.Move(0, {x, 0, z});
      match.Run(0.6);
      const engine::Vector3 place = match.Unit(0)->Transform()->Position();
      // Beside the thing itself, that is what he would walk into.
      if (!way->pointer->object->IsActive() || way->Goal()->DistanceTo(place) < 3) continue;
      shown++;
      const engine::Vector3 breast = place + engine::Vector3{0, 1, 0}, ahead = ArrowOnGround(*way, place);
      EXPECT_FALSE(engine::Physics::CastLine(breast + ahead * 0.5f, breast + ahead * 1.5f)) << x << ' ' << z;
    }
  }
  EXPECT_GT(shown, 20);
}

TEST(HuntHud, ThePointerLeadsOnToTheGatesAlsoInTheSecondMatchOfARun) {
  HuntMatch match({.battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  engine::SceneObject* hud = Hud(match)->object;
  hud->SetActive(false);  // as between two matches
  match.Run(0.1);
  hud->SetActive(true);

  IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
  quests->GetQuestByID("quests.fixMain")->ForceComplete();
  IQuest* gates = quests->GetQuestByID("quests.gates.open");
  match.RunUntil(
      "the gates have power", [&] { return gates->Active(); }, 2);
  // One of the two sets of controls has been removed.
  const auto gate =
      std::ranges::find_if(gates->Objects(), [](IQuestObject* each) { return each != nullptr; });
  ASSERT_NE(gate, gates->Objects().end());
  const engine::Vector3 place = (*gate)->InterestPoint()->PointInterest();
  match.Move(4, place * -0.8f);  // the hunter
  match.Move(0, place * 0.2f);
  match.Run(0.6);
  EXPECT_TRUE(way->pointer->object->IsActive());
  match.Move(0, place);
  match.Run(0.6);
  EXPECT_FALSE(way->pointer->object->IsActive());
}

// The player taps the portrait of another one.
ItemPlayerInfoSkelvane* TapFace(HuntMatch& match, int32_t player) {
  const auto faces = match.Client(0).scenes.All<ItemPlayerInfoSkelvane>();
  const auto isHis = [&](ItemPlayerInfoSkelvane* face) { return face->Player()->Id() == match.Id(player); };
  ItemPlayerInfoSkelvane* face = *std::ranges::find_if(faces, isHis);
  const auto corners = As<engine::Rectangle>(face->playerIcon->transform)->WorldCorners();
  auto& input = match.Client(0).Of<engine::Input>();
  input.MoveMouse(((corners[0] + corners[2]) * 0.5f).XY());
  input.Press(engine::Key::Primary);
  match.Run(0.1);
  input.Release(engine::Key::Primary);
  match.Run(0.1);
  return face;
}

TEST(HuntHud, ATapOnThePortraitOfAPrisonerLeadsANewSurvivorToHisCage) {
  HuntMatch match({.battles = 1});
  match.Move(4, {-29, 0, -29});  // the hunter
  ICage* cage = CagesContainer::Find()->GetFreeCage();
  match.Wound(1, 1000);
  match.Run(0.5);
  cage->SetUnit(match.Unit(1)->DamageProcessor(), 0, 0);
  match.Unit(1)->DamageProcessor()->OnImprisonedCallback()();
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.Move(0, cage->Transform()->Position() * -0.5f);
  match.Run(0.5);
  ASSERT_TRUE(match.Client(0).scenes.First<ObjectivePointer>()->Follow("quests.fixMain"));
  match.Run(0.5);
  const engine::Vector3 place = As<IInterestPointAI>(cage->Interactive())->PointInterest();
  ASSERT_FALSE(way->Goal() && way->Goal()->DistanceTo(place) < 1);
  TapFace(match, 2);
  EXPECT_FALSE(way->Goal() && way->Goal()->DistanceTo(place) < 1) << "she is free";
  TapFace(match, 1);
  EXPECT_TRUE(way->Goal() && way->Goal()->DistanceTo(place) < 1);
}

// Somebody's third hunt. The survivors stand together, out of his sight.
class NewHuntersArrow : public testing::Test {
 protected:
  NewHuntersArrow() {
    HuntMatch::Game()->hunts.GetData<DataLong>()->Set(2);
    match.Unit(0)->ChangeAbilitySettings(SettingName::Perception,
                                         UnitMatch::MakeStats({{SettingName::Perception, 20}}), true);
    for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
    match.Move(0, {0, 0, 0});
    for (int32_t survivor = 1; survivor < 5; survivor++) match.Move(survivor, {20, 0, 1.5f * survivor});
  }

  bool Leads() {
    match.Run(0.6);
    return way->pointer->object->IsActive();
  }
  bool LeadsTo(int32_t survivor) { return Leads() && way->Goal()->DistanceTo(match.PlaceOf(survivor)) < 1; }

  // Where they are.
  engine::Vector3 OpenGates() {
    IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
    for (const char* quest : {"quests.fixMain", "quests.gates.open"}) {
      for (IQuestObject* each : std::vector(quests->GetQuestByID(quest)->Objects())) {
        if (each) each->ForceCompletion(nullptr, true);
      }
      match.Run(0.5);
    }
    for (IQuestObject* each : quests->GetQuestByID("quests.exit")->Objects())
      if (each) return each->InterestPoint()->PointInterest();
    ADD_FAILURE() << "they are shut";
    return {};
  }

  UnitMatch match{{.characters = {"units.garik"}, .battles = 12}};
  ObjectivePointer* way = match.Client(0).scenes.First<ObjectivePointer>();
};

TEST_F(NewHuntersArrow, LeadsToASurvivorUntilHeSeesSomebody) {
  EXPECT_TRUE(Leads()) << "he is new to this side only";
  match.Move(1, {-8, 0, -8});
  EXPECT_TRUE(LeadsTo(1)) << "she is below his screen";
  match.Move(1, {8, 0, 8});
  EXPECT_TRUE(LeadsTo(1)) << "she is behind the messages at the top";
  match.Move(1, {4, 0, 4});
  EXPECT_FALSE(Leads());
  match.Wound(1, 200);
  match.Move(1, {3, 0, 0});
  EXPECT_TRUE(LeadsTo(1)) << "she is out of his reach";
  match.Move(1, {1, 0, 0});
  EXPECT_FALSE(Leads()) << "she waits to be caged";
  match.Move(1, {10, 0, 0});
  EXPECT_TRUE(LeadsTo(1));
  EXPECT_EQ(SignOf(*way), "Carry") << "he has turned his back on her";
  match.Move(1, {20, 0, 0});
  HuntMatch::Game()->hunts.GetData<DataLong>()->Set(12);
  EXPECT_FALSE(Leads()) << "he knows his trade";
}

TEST_F(NewHuntersArrow, StaysWithOneOfThemWhereverSheGoes) {
  match.Move(1, {3, 0, 0});
  EXPECT_FALSE(Leads()) << "he sees her";
  match.Move(1, {-20, 0, 0});
  EXPECT_TRUE(LeadsTo(1)) << "she has run out of his sight";
  match.Move(2, {0, 0, 16});
  EXPECT_TRUE(LeadsTo(1)) << "the other is nearer, but he is on his way";
  match.Move(1, {-20, 0, -20});
  match.Run(10);
  EXPECT_TRUE(LeadsTo(1));
  match.Move(1, {-24, 0, -24});
  match.Move(2, {8, 0, 8});
  EXPECT_TRUE(LeadsTo(1)) << "the other is much nearer, but he doesn't see her";
  MessageRecorder messages(StaticType::UI);
  match.Imprison(1);
  EXPECT_TRUE(LeadsTo(2));
  EXPECT_EQ(messages.Last(Message::InformerShow).Get<std::string>(), "match_next_prey");
}

TEST_F(NewHuntersArrow, TurnsToANearerOneOnceHeHasSeenNobodyForLong) {
  match.Move(1, {3, 0, 0});
  ASSERT_FALSE(Leads());
  match.Move(1, {-20, 0, -20});
  match.Move(2, {-8, 0, -8});
  match.Run(15);
  EXPECT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  match.Run(15);
  EXPECT_TRUE(LeadsTo(2));
  EXPECT_EQ(messages.Last(Message::InformerShow).Get<std::string>(), "match_prey_nearer");
}

TEST_F(NewHuntersArrow, StaysWithHerWhileHeCanAnswerHerCry) {
  match.Teach(0, "ability.maniac.miniGame.alertMan");
  match.Move(1, {3, 0, 0});
  ASSERT_FALSE(Leads());
  match.Move(1, {-20, 0, -20});
  match.Move(2, {-8, 0, -8});
  match.Run(23);
  ASSERT_TRUE(LeadsTo(1));
  match.Unit(1)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
  match.Run(4);
  EXPECT_TRUE(LeadsTo(1));
  match.Run(5);
  EXPECT_TRUE(LeadsTo(2)) << "he has sought her in vain";
}

TEST_F(NewHuntersArrow, StaysWithWhomHeHasWounded) {
  const auto strike = [&](int32_t survivor) {
    match.Unit(0)->DamageActor()->DamageReceive(match.Unit(survivor)->DamageProcessor(), 20, true);
  };
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(2, {3, 0, 0});
  strike(2);
  EXPECT_FALSE(Leads()) << "he sees her";
  match.Move(2, {0, 0, -16});
  match.Move(3, {9, 0, 0});
  EXPECT_TRUE(LeadsTo(2)) << "the other is unhurt";
  EXPECT_EQ(SignOf(*way), "Paw");
  match.Run(3);
  EXPECT_TRUE(LeadsTo(2));
  match.Move(3, {4, 0, 4});
  EXPECT_FALSE(Leads()) << "the arrow would lead past the other one";
  match.Move(3, {20, 0, 0});
  EXPECT_TRUE(LeadsTo(2));
  match.Move(2, {0, 0, -29});
  match.Move(0, {0, 0, 10});
  EXPECT_TRUE(LeadsTo(2)) << "she is far ahead, but she limps";
  match.Move(3, {4, 0, 14});
  EXPECT_FALSE(Leads()) << "the other is right before him";
}

TEST_F(NewHuntersArrow, LeavesWhomHeHasStruckForAWoundedOneBeforeHim) {
  match.Wound(2, 20);
  match.Move(1, {3, 0, 0});
  match.Unit(0)->DamageActor()->DamageReceive(match.Unit(1)->DamageProcessor(), 20, true);
  match.Move(1, {-9, 0, -9});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(2, {7.5f, 0, 0});
  EXPECT_FALSE(Leads()) << "the arrow would lead him past her";
  match.Move(2, {8, 0, 8});
  EXPECT_TRUE(LeadsTo(2)) << "she has only run out of his sight";
  match.Move(2, {20, 0, 0});
  EXPECT_TRUE(LeadsTo(2));
}

TEST_F(NewHuntersArrow, TurnsToWhoeverIsInHisTrap) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  const auto spring = [&](int32_t survivor) {
    MapUnits::Hurt(match.Unit(survivor)->DamageProcessor(), 30, match.Unit(0));
  };
  MessageRecorder messages(StaticType::UI);
  spring(3);
  EXPECT_TRUE(LeadsTo(3));
  const Params news = messages.Last(Message::InformerShow);
  EXPECT_EQ(news.Get<std::string>(), "match_prey_wounded");
  EXPECT_THAT(match.Unit(3)->Player()->Name(), testing::HasSubstr(news.Get<std::string>(1)));
  EXPECT_FALSE(news.Get<std::string>(1).empty());
  spring(2);
  EXPECT_TRUE(LeadsTo(3)) << "he is after a wounded one already";
}

TEST_F(NewHuntersArrow, TurnsAtOnceToWhoeverIsDownAsLongAsHeCanBeThereInTime) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(2, {26, 0, 0});
  match.Wound(2, 200);
  EXPECT_TRUE(LeadsTo(2));
  EXPECT_EQ(SignOf(*way), "Carry");
  match.Run(13);
  EXPECT_TRUE(LeadsTo(2)) << "she is about to get up, but he is on his way";
}

TEST_F(NewHuntersArrow, LeadsToWhomHeChoosesWhoeverCrossesHisWay) {
  ASSERT_TRUE(Leads());
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(way->FollowSurvivor(match.Id(1)) && LeadsTo(1));
  const auto* face = TapFace(match, 3);
  EXPECT_TRUE(face->followedMark->IsActive());
  match.Run(0.5);
  EXPECT_THAT(match.Client(0).driver.Text("ItemMessage(Clone)/Line"),
              testing::HasSubstr(MatchNews::NameOf(match.Unit(3))));
  match.Run(30);
  EXPECT_TRUE(LeadsTo(3)) << "though another is nearer";
  match.Move(2, {3, 0, 0});
  match.Run(1.5);
  EXPECT_TRUE(face->followedMark->IsActive()) << "another is before him";
  match.Unit(0)->DamageActor()->DamageReceive(match.Unit(2)->DamageProcessor(), 20, true);
  match.Run(0.5);
  match.Move(2, {0, 0, -16});
  EXPECT_TRUE(LeadsTo(3)) << "he only struck her in passing";
  EXPECT_TRUE(face->followedMark->IsActive());
}

TEST_F(NewHuntersArrow, StaysWithHerWhenAnotherCrossesHisWay) {
  match.Move(1, {-12, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(2, {7, 0, 0});
  match.Run(1.5);
  match.Move(2, {20, 0, 0});
  EXPECT_TRUE(LeadsTo(1));
  match.Move(2, {7, 0, 0});
  match.Run(4.5);
  match.Move(2, {20, 0, 0});
  EXPECT_TRUE(LeadsTo(2)) << "he has chased her";
}

TEST_F(NewHuntersArrow, AndHeReadsNothingAboutABlowOfLongAgo) {
  match.Move(1, {3, 0, 0});
  match.Unit(0)->DamageActor()->DamageReceive(match.Unit(1)->DamageProcessor(), 80, true);
  match.Move(1, {40, 0, 0});
  match.Run(6);
  As<HintsDispatcher>(BehaviourBase::HintDispatcher())->Clear();
  MessageRecorder messages(StaticType::UI);
  match.Move(1, {3, 0, 0});
  match.Run(2);
  EXPECT_TRUE(std::ranges::none_of(messages.Entries(), [](const MessageRecorder::Entry& entry) {
    const auto& [message, parameters] = entry;
    return message == Message::HintBegin && parameters.Get<ReferenceHint>()->Id() == "hints.hunter.blow";
  }));
}

TEST_F(NewHuntersArrow, DoesntTurnBackToWhomHeHasGivenUp) {
  ASSERT_TRUE(Leads());
  match.Move(2, {3, 0, 0});
  match.Unit(0)->DamageActor()->DamageReceive(match.Unit(2)->DamageProcessor(), 20, true);
  ASSERT_FALSE(Leads());
  match.Move(0, {24, 0, 24});
  match.Move(2, {-28, 0, -28});
  match.Move(3, {14, 0, 24});
  match.Run(30);
  ASSERT_TRUE(LeadsTo(3));
  ASSERT_TRUE(match.Unit(2)->PlayerHasState(PlayerState::Injured));
  match.Move(2, {0, 0, 0});
  EXPECT_TRUE(LeadsTo(3)) << "the wounded one is near enough for a chase again";
}

TEST_F(NewHuntersArrow, LeadsPastNobodyOnHisScreen) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(1, {-20, 0, 0});
  match.Client(0).Make(R"({"Transform": {"position": [3, 0, -3], "rotation": [0, 135, 0]},
                           "BoxCollider": {"center": [0, 0.7, 0], "size": [4, 1.4, 0.2]}})");
  match.Move(2, {6, 0, -6});
  EXPECT_TRUE(LeadsTo(2)) << "he sees her over the hedge";
  match.Move(2, {20, 0, -16});
  EXPECT_TRUE(LeadsTo(2)) << "now he sees neither";
}

TEST_F(NewHuntersArrow, LeadsToASurvivorWhomAWallHides) {
  match.Move(1, {3, 0, 3});
  EXPECT_FALSE(Leads());
  match.Client(0).Make(R"({"Transform": {"position": [2, 0, 2], "rotation": [0, 45, 0]},
                           "BoxCollider": {"center": [0, 2, 0], "size": [4, 4, 0.2]}})");
  EXPECT_TRUE(LeadsTo(1));
}

TEST_F(NewHuntersArrow, LeadsToASurvivorUnderTheListOfTasks) {
  match.Run(3);  // until the camera has followed
  match.Move(1, PlaceSeenAt({0.16f, 0.65f}));
  EXPECT_TRUE(LeadsTo(1)) << "she is hard to see there";
  EXPECT_LT(match.PlaceOf(1).DistanceTo(match.PlaceOf(0)), 12) << "that far he sees";
  match.Move(1, PlaceSeenAt({0.35f, 0.65f}));
  EXPECT_FALSE(Leads());
}

TEST_F(NewHuntersArrow, KeepsToTheWayAroundAWallThatHeHasBegun) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Client(0).Make(R"({"Transform": {"position": [0, 0, 4]},
                           "BoxCollider": {"center": [0, 2, 0], "size": [24, 4, 0.4]}})");
  const auto leadsEast = [&](float x) {
    match.Move(1, {x, 0, 15});
    EXPECT_TRUE(LeadsTo(1));
    return ArrowOnGround(*way, match.PlaceOf(0)).x > 0;
  };
  EXPECT_FALSE(leadsEast(-2));
  EXPECT_FALSE(leadsEast(2)) << "the other way is hardly shorter";
  EXPECT_TRUE(leadsEast(10));
  EXPECT_TRUE(leadsEast(-2));
  match.Move(0, {5, 0, 1});
  EXPECT_TRUE(leadsEast(-9)) << "a part of the way is behind him";
}

// The way back along its other side is nearer to him than where it begins.
TEST_F(NewHuntersArrow, NeverPointsThroughAWallAlongWhichHeRuns) {
  match.Client(0).Make(R"({"Transform": {"position": [0, 0, 4]},
                           "BoxCollider": {"center": [-8, 2, 0], "size": [24, 4, 0.2]}})");
  match.Move(0, {1, 0, 3.4f});
  match.Move(1, {-8, 0, 5});
  ASSERT_TRUE(Leads() && way->FollowSurvivor(match.Id(1)) && LeadsTo(1));
  match.Run(1);
  for (float x = 1; x > -3; x -= 0.15f) {
    match.Move(0, {x, 0, 3.4f});
    match.Run(0.034);
    EXPECT_LT(ArrowOnGround(*way, match.PlaceOf(0)).z, 0.5f) << x;
  }
}

TEST_F(NewHuntersArrow, KeepsToItsWayWhenADoorOpensElsewhere) {
  match.Client(0).Make(R"({"Transform": {"position": [0, 0, 4]},
                           "BoxCollider": {"center": [0, 2, 0], "size": [24, 4, 0.4]}})");
  match.Move(0, {0, 0, -12});
  match.Move(1, {1, 0, 15});
  ASSERT_TRUE(Leads() && way->FollowSurvivor(match.Id(1)) && LeadsTo(1));
  ASSERT_GT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0);
  match.Client(0).Make(R"({"Transform": {"position": [-20, 0, -20]}, "BoxCollider": {"size": [1, 4, 1]}})");
  match.Move(0, {-3, 0, -12});
  EXPECT_TRUE(LeadsTo(1));
  EXPECT_GT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0);
}

TEST_F(NewHuntersArrow, LeadsRoundAClosedDoorUnlessThatIsFar) {
  match.Client(0).Make(R"({"Transform": {"position": [0, 0, 4]}, "children": {
      "West": {"BoxCollider": {"center": [-10.75, 2, 0], "size": [20, 4, 0.4]}},
      "East": {"BoxCollider": {"center": [2.75, 2, 0], "size": [4, 4, 0.4]}},
      "Door": {"template": "Props/Door", "Transform": {"rotation": [0, 90, 0]}, "DoorInitializer": {"id": "door"}}}})");
  match.Move(1, {-3, 0, 16});
  ASSERT_TRUE(Leads() && way->FollowSurvivor(match.Id(1)) && LeadsTo(1));
  EXPECT_GT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0.5f);
  match.Client(0).Make(R"({"Transform": {"position": [10, 0, 4]},
                           "BoxCollider": {"center": [2, 2, 0], "size": [16, 4, 0.4]}})");
  EXPECT_TRUE(LeadsTo(1));
  EXPECT_LT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0.3f);
}

TEST_F(NewHuntersArrow, StaysWithWhomHeChasesThoughAWoundedOneIsFarOff) {
  match.Move(1, {3, 0, 0});
  match.Unit(0)->DamageActor()->DamageReceive(match.Unit(1)->DamageProcessor(), 20, true);
  match.Move(1, {0, 0, -26});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(2, {4, 0, 4});
  match.Run(1.5);
  ASSERT_FALSE(Leads());
  match.Move(2, {10, 0, 10});
  EXPECT_TRUE(LeadsTo(2));
  MapUnits::Hurt(match.Unit(3)->DamageProcessor(), 30, match.Unit(0));
  EXPECT_TRUE(LeadsTo(2)) << "another is in a trap, but he is after her";
}

TEST_F(NewHuntersArrow, SendsNobodyBackOnceSheIsOutOfSight) {
  match.Client(0).Make(R"({"Transform": {"position": [0, 0, 4]},
                           "BoxCollider": {"center": [0, 2, 0], "size": [24, 4, 0.4]}})");
  match.Move(0, {-2, 0, 3});
  match.Move(1, {-9, 0, 1});
  EXPECT_FALSE(Leads()) << "he runs after her";
  match.Run(1);
  match.Move(1, {6, 0, 15});
  EXPECT_TRUE(LeadsTo(1));
  EXPECT_LT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0);
}

TEST_F(NewHuntersArrow, SaysSoWhenItLeadsBackToWhomHeHasFollowedBefore) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(2, {7.5f, 0, 0});
  EXPECT_FALSE(Leads());
  match.Run(1);
  MessageRecorder messages(StaticType::UI);
  match.Move(2, {20, 0, 3});
  EXPECT_TRUE(LeadsTo(1));
  EXPECT_EQ(messages.Last(Message::InformerShow).Get<std::string>(), "match_next_prey");
}

TEST_F(NewHuntersArrow, KeepsToTheWayThatLeadsBackBehindTheWallBesideHim) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Client(0).Make(R"({"Transform": {"position": [4, 0, 4]},
                           "BoxCollider": {"center": [0, 2, 0], "size": [12, 4, 0.4]}})");
  match.Move(0, {-1.5f, 0, 3});
  for (const float x : {6.0f, 9.8f}) {
    match.Move(1, {x, 0, 5.5f});
    EXPECT_TRUE(LeadsTo(1));
    EXPECT_LT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0) << x;
  }
}

// He squeezes through between a box and a wall, so the way to her turns round.
TEST_F(NewHuntersArrow, AndTheSignOfHerCryTurnTogether) {
  match.Teach(0, "ability.maniac.miniGame.alertMan");
  match.Client(0).Make(R"({"BoxCollider": [{"center": [0, 1, 0], "size": [1.2, 2, 1]},
                                           {"center": [0, 1, 1.4], "size": [6, 2, 0.4]}]})");
  match.Move(0, {0.3f, 0, 0.85f});
  match.Move(1, {-20, 0, 0});
  ASSERT_TRUE(Leads() && way->FollowSurvivor(match.Id(1)));
  match.Unit(1)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
  match.Run(1);
  const auto signs = match.Client(0).scenes.All<ItemAlert>();
  const auto sign = std::ranges::find_if(signs, &ItemAlert::IsButton);
  ASSERT_NE(sign, signs.end());
  EXPECT_FALSE(way->icon->object->IsActive()) << "the sign of the cry is in its place";
  const auto* room = match.Client(0).scenes.First<SignRoom>();
  const engine::Vector2 middle = As<engine::Rectangle>(room->transform)->Size() / 2;
  const float before = way->pointer->LocalEulerAngles().z;
  match.Move(0, {-0.3f, 0, 0.85f});
  int32_t apart = 0;
  for (int32_t step = 0; step < 12; step++) {
    match.Run(0.05);
    const engine::Vector2 aside = room->AreaOf((*sign)->alertIcon->transform).Center() - middle;
    if (!way->StandsAt(WayAhead::AngleOf(aside))) apart++;
  }
  EXPECT_FALSE(way->StandsAt(before)) << "it has turned";
  EXPECT_LE(apart, 1);
}

TEST_F(NewHuntersArrow, ForgetsTheWayOnWhichHeHasLeftTheLastMatch) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  engine::SceneObject* hud = Hud(match)->object;
  hud->SetActive(false);
  match.Run(0.1);
  // The gate is closed again.
  match.Client(0).Make(R"({"Transform": {"position": [-7, 0, 0]},
                           "BoxCollider": [{"center": [-4, 1, 0], "size": [0.4, 2, 8]},
                                           {"center": [4, 1, 0], "size": [0.4, 2, 8]},
                                           {"center": [0, 1, -4], "size": [8, 2, 0.4]},
                                           {"center": [0, 1, 4], "size": [8, 2, 0.4]}]})");
  match.Move(1, {14, 0, 0});
  hud->SetActive(true);
  ASSERT_TRUE(LeadsTo(1));
  EXPECT_GT(ArrowOnGround(*way, match.PlaceOf(0)).x, 0);
}

TEST_F(NewHuntersArrow, TakesTheSignOfACryAlongOnALongWay) {
  match.Move(1, {-20, 0, -25});
  match.Move(0, {30, 0, -25});
  ASSERT_TRUE(Leads() && way->FollowSurvivor(match.Id(1)));
  for (float x = 30; x > 0; x -= 3) {
    match.Move(0, {x, 0, -25});
    ASSERT_TRUE(LeadsTo(1));
    EXPECT_LT(way->NextPlaceTo(match.PlaceOf(1)).x, x);
  }
}

TEST_F(NewHuntersArrow, TurnsToWhoeverIsAboutToOpenACage) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Imprison(2);
  const engine::Vector3 cage = match.CageOf(2)->Transform()->Position();
  match.Move(0, cage + engine::Vector3{-18, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  match.Move(3, cage + engine::Vector3{0, 0, -1.7f});
  EXPECT_TRUE(LeadsTo(3));
  EXPECT_EQ(messages.Last(Message::InformerShow).Get<std::string>(), "match_rescuer");
  ASSERT_TRUE(match.Unit(3)->StartUse(match.CageOf(2)->Interactive(), 1));
  EXPECT_TRUE(LeadsTo(3));
}

TEST_F(NewHuntersArrow, AndHeReadsOnlyOfACageToWhichItLeads) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  const auto newsOfRescue = [&](int32_t prisoner, int32_t rescuer, float distance) {
    match.Imprison(prisoner);
    const engine::Vector3 cage = match.CageOf(prisoner)->Transform()->Position();
    match.Move(0, cage + engine::Vector3{-distance, 0, 0});
    match.Run(0.6);
    MessageRecorder messages(StaticType::UI);
    match.Move(rescuer, cage + engine::Vector3{0, 0, -1.7f});
    EXPECT_TRUE(match.Unit(rescuer)->StartUse(match.CageOf(prisoner)->Interactive(), 1));
    match.Run(0.6);
    std::string news;
    for (const auto& entry : messages.Entries()) {
      if (entry.message != Message::InformerShow) continue;
      const auto line = entry.parameters.template Get<std::string>();
      if (line.starts_with("match_")) news = line;  // somebody may cry meanwhile
    }
    return news;
  };
  EXPECT_EQ(newsOfRescue(2, 3, 40), "");
  EXPECT_TRUE(LeadsTo(1));
  match.Move(3, {20, 0, -25});
  EXPECT_EQ(newsOfRescue(4, 3, 18), "match_opener");
}

TEST_F(NewHuntersArrow, IsNoNewsOnceHeHasAnotherOneBeforeHim) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  match.Imprison(1);
  ASSERT_TRUE(Leads());
  const InformerLine news = InformerLine::Read(messages.Last(Message::InformerShow));
  ASSERT_EQ(news.textKey, "match_next_prey");
  EXPECT_FALSE(news.isOver());
  match.Move(4, match.PlaceOf(0) + engine::Vector3{3, 0, 0});
  ASSERT_FALSE(Leads());
  EXPECT_TRUE(news.isOver());
}

TEST_F(NewHuntersArrow, TurnsToACryFromMuchNearerAndHeHearsNoOther) {
  match.Teach(0, "ability.maniac.miniGame.alertMan");
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  match.Move(1, {-26, 0, 0});
  match.Move(2, {0, 0, 19});
  match.Move(3, {-8, 0, -8});
  const auto isCryShown = [&] {
    const auto markers = match.Client(0).scenes.All<ItemAlert>();
    return std::ranges::any_of(markers, [](ItemAlert* marker) { return marker->ShownNoise() != nullptr; });
  };
  const auto hears = [&](int32_t survivor) {
    match.Unit(survivor)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
    return isCryShown();
  };
  EXPECT_FALSE(hears(2));
  EXPECT_TRUE(LeadsTo(1));
  EXPECT_FALSE(hears(3)) << "the arrow has only just turned";
  match.Run(10);
  EXPECT_TRUE(hears(3));
  EXPECT_TRUE(LeadsTo(3));
  EXPECT_TRUE(isCryShown());
  match.Move(2, {3, 0, 0});
  EXPECT_FALSE(Leads());
  match.Run(2);
  EXPECT_FALSE(isCryShown()) << "he has somebody else before him";
}

TEST_F(NewHuntersArrow, DoesntHideTheCriesAfterHisWail) {
  match.Teach(0, "ability.maniac.fear");
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  ExtensionsBase::Reaction(StaticType::UI, Message::Use, {std::string("ability.maniac.fear")});
  EXPECT_EQ(messages.Last(Message::InformerShow).Get<std::string>(), "wail_heard");
  std::set<ItemAlert*> cries;
  const engine::Transform* lines = Hud(match)->messagePlace;
  int32_t aimless = 0;  // steps in which there were words without a direction
  for (int32_t step = 0; step < 40; step++) {
    match.Run(0.2);
    bool isShown = false;
    for (ItemAlert* sign : match.Client(0).scenes.All<ItemAlert>()) {
      if (sign->ShownNoise()) cries.insert(sign), isShown = true;
    }
    const bool isCry =
        lines->ChildCount() && match.Client(0).driver.Text("ItemMessage(Clone)/Line") == "A scream";
    aimless = isCry && !isShown ? aimless + 1 : 0;
    EXPECT_LE(aimless, 1) << "they take a moment to close";
  }
  EXPECT_EQ(cries.size(), 4);
}

TEST_F(NewHuntersArrow, AndTheHintAboutAScreamComeAndGoWithItsSign) {
  match.Teach(0, "ability.maniac.miniGame.alertMan");
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  match.Unit(1)->object->GetBelow<SimpleFear>(true)->OnAlert()(true);
  ASSERT_EQ(messages.Count(Message::HintBegin), 1) << "though he is still reading another one";
  EXPECT_EQ(messages.Last(Message::HintBegin).Get<ReferenceHint>()->Id(), "hints.hunter.charge");
  messages.Clear();
  match.Run(4);
  EXPECT_EQ(messages.Count(Message::HintEnd), 0);
  match.Run(2.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST_F(NewHuntersArrow, TurnsToWhoeverOpensTheGates) {
  match.Move(1, {-14, 0, 0});
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(2);
  IQuest* gates = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.gates.open");
  const auto gate =
      std::ranges::find_if(gates->Objects(), [](IQuestObject* each) { return each != nullptr; });
  ASSERT_NE(gate, gates->Objects().end());
  IInterestPointAI* controls = (*gate)->InterestPoint();
  match.Move(4, controls->PointInterest());
  match.Run(0.2);
  match.Move(2, {3, 0, 0});
  match.Unit(0)->DamageActor()->DamageReceive(match.Unit(2)->DamageProcessor(), 20, true);
  match.Move(2, {0, 0, -16});
  ASSERT_TRUE(LeadsTo(2)) << "he has wounded her";
  ASSERT_TRUE(match.Unit(4)->StartUse(As<IInteractive>(controls), 1));
  EXPECT_TRUE(LeadsTo(4));
}

TEST_F(NewHuntersArrow, LeadsBetweenHerAndTheOpenWayOut) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  const engine::Vector3 exit = OpenGates();
  for (int32_t survivor = 2; survivor < 5; survivor++) match.Move(survivor, {20, 0, -24 - 1.5f * survivor});
  match.Move(0, {14, 0, 14});
  match.Move(1, {-14, 0, -4});
  ASSERT_TRUE(Leads());
  EXPECT_EQ(SignOf(*way), "Escape");
  EXPECT_GT(way->Goal()->DistanceTo(match.PlaceOf(1)), 10);
  EXPECT_LT(way->Goal()->DistanceTo(exit), match.PlaceOf(1).DistanceTo(exit) - 10);
  EXPECT_FALSE(way->LeadsElsewhere(match.PlaceOf(1)))
      << "or the sign of her cry would go while he reaches for it";
  EXPECT_EQ(way->NextPlaceTo(match.PlaceOf(1)), match.PlaceOf(1)) << "he charges at her, not at the way out";
  match.Move(0, {-14, 0, -29});
  EXPECT_TRUE(LeadsTo(1)) << "she would be there before him";
}

TEST_F(NewHuntersArrow, SendsHimFromAnOpenWayOutOnlyOnceHeHasGuardedItInVain) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  const engine::Vector3 exit = OpenGates();
  match.Move(0, exit * 0.6f);
  match.Move(1, exit * -0.2f);
  for (int32_t survivor = 2; survivor < 5; survivor++) match.Move(survivor, exit * -0.1f * survivor);
  ASSERT_TRUE(Leads());
  EXPECT_EQ(SignOf(*way), "Escape");
  EXPECT_LT(way->Goal()->DistanceTo(exit), 1);
  match.Move(0, exit);
  EXPECT_FALSE(Leads());
  match.Run(25);
  EXPECT_TRUE(Leads());
  EXPECT_GT(way->Goal()->DistanceTo(exit), 5);
}

TEST_F(NewHuntersArrow, AndTheWordsAboutANoiseMeanTheSameSurvivor) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  const auto reads = [&](int32_t survivor) {
    messages.Clear();
    match.Unit(survivor)->object->GetBelow<SimplePain>(true)->OnAlert()(false);
    match.Run(0.5);
    return messages.Count(Message::InformerShow) == 1;
  };
  EXPECT_FALSE(reads(2));
  EXPECT_TRUE(reads(1));
  match.Run(5);
  match.Move(1, {4, 0, 0});
  ASSERT_FALSE(Leads());
  EXPECT_FALSE(reads(2)) << "he would look for her at the one whom he sees";
  EXPECT_TRUE(reads(1));
  for (ItemAlert* alert : match.Client(0).scenes.All<ItemAlert>()) {
    EXPECT_FALSE(alert->ShownNoise() && alert->directionalArrows.front()->object->IsActive());
  }
  match.Client(0).Picture("way-to-noise");
}

TEST_F(NewHuntersArrow, AndHeReadsThatTheyAreAboutToGetOut) {
  match.Move(1, {-14, 0, 0});
  ASSERT_TRUE(LeadsTo(1));
  MessageRecorder messages(StaticType::UI);
  const auto reads = [&](const std::string& text) {
    return std::ranges::any_of(messages.Entries(), [&](const MessageRecorder::Entry& entry) {
      return entry.message == Message::InformerShow && entry.parameters.Get<std::string>() == text;
    });
  };
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(2);
  EXPECT_TRUE(reads("match_way_out"));
  match.Run(3);  // after the news that there is power
  match.Client(0).Picture("way-out-news");
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) {
    if (each->text == "alert.gates.text") each->OnAlert()(false);
  }
  match.Run(0.5);
  EXPECT_TRUE(reads("alert.gates.text")) << "though his arrow leads elsewhere";
}

TEST(HuntHud, ANewHunterReadsOfNoWayOutBeforeThereIsOne) {
  for (const char* map : {"scenes.battle.mansion", "scenes.battle.mountain", "scenes.battle.hospital"}) {
    SCOPED_TRACE(map);
    HuntMatch match({.characters = {"units.garik"}, .map = map, .battles = 12});
    HuntMatch::Game()->hunts.GetData<DataLong>()->Set(2);
    MessageRecorder messages(StaticType::UI);
    match.Run(3);
    EXPECT_TRUE(match.Client(0).scenes.First<ObjectivePointer>()->Goal());
    EXPECT_THAT(messages.Texts(), testing::Not(testing::Contains(testing::HasSubstr("match_way_out"))));
  }
}

TEST(HuntHud, ThePointerLeadsOnWhenThePowerIsBackOnTheOtherMapsToo) {
  for (const char* map : {"scenes.battle.mountain", "scenes.battle.hospital"}) {
    SCOPED_TRACE(map);
    HuntMatch match({.map = map, .battles = 4});
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    match.Run(1);
    EXPECT_TRUE(way->pointer->object->IsActive());
    BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
    match.Run(1);
    EXPECT_TRUE(way->pointer->object->IsActive());
    match.Client(0).Picture("way-on");
  }
}

TEST(HuntHud, ThePointerStaysWithTheElevatorWhileTheHunterPassesIt) {
  PlaceMatch match({.map = PlaceMatch::hospital, .battles = 4, .files = PlaceMatch::WithoutScenery()});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.Move(0, {0, 0, -20});
  match.Run(1);
  match.Move(4, PlaceMatch::Thing("elevator.call")->PointInterest());
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(1);
  EXPECT_EQ(SignOf(*way), "Elevator") << "not with the helicopter, which nobody has begun";
}

constexpr int32_t strongLock = 4;  // at which a prisoner alone works for more than a minute

TEST(HuntHud, ThePointerLeadsToAPrisonerAndWhoeverIsWoundedToFirstAid) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  const auto sign = [&] {
    match.Run(0.6);
    return SignOf(*way);
  };
  match.Move(0, {0, 0, -40});
  for (const int32_t ally : {2, 3}) match.Move(ally, {4.0f * ally, 0, -44});  // farther from all cages
  const std::string repair = sign();
  match.Imprison(1, strongLock);
  EXPECT_EQ(sign(), "Rescue");
  match.Client(0).Picture("way-to-prisoner");
  match.OnAll([&](int32_t) { match.CageOf(1)->ForceFreeUnit(); });
  EXPECT_EQ(sign(), repair);

  match.Wound(0, 10);
  match.Unit(0)->Player()->SetState(PlayerState::Injured);
  EXPECT_EQ(sign(), "Heal");
  match.Client(0).Picture("way-to-first-aid");
  match.Teach(0, AbilityId::healing);
  EXPECT_EQ(sign(), repair) << "he has a bandage";
  match.Unit(0)->ForceUseAbilityLocal(AbilityId::healing);
  EXPECT_EQ(sign(), repair) << "he dresses his wounds on the way";
}

TEST(HuntHud, ThePointerLeavesAPrisonerToWhoeverIsNearestUnlessNobodyGoes) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  way->object->Get<SurvivorObjectives>()->patience = 3;
  match.Move(0, {0, 0, -40});
  match.Imprison(1, strongLock);
  match.Run(2.5);
  EXPECT_EQ(SignOf(*way), "Repair");
  match.Run(1);
  EXPECT_EQ(SignOf(*way), "Rescue");
}

TEST(HuntHud, ThePointerLeavesAPrisonerToAnAllyWhoIsThereSooner) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  way->object->Get<SurvivorObjectives>()->patience = 5;  // the prisoner is at work on his lock
  MessageRecorder messages(StaticType::UI);
  const auto news = [&] {
    std::vector<std::string> lines;
    for (const auto& entry : messages.Entries()) {
      if (entry.message == Message::HintBegin)
        lines.push_back(entry.parameters.template Get<ReferenceHint>()->Id());
      if (entry.message == Message::InformerShow)
        lines.push_back(entry.parameters.template Get<std::string>());
    }
    std::erase_if(lines, [](const std::string& line) {
      return line != "hints.rescue" && !line.starts_with("match_rescue_");
    });
    return lines;
  };
  match.Move(0, {0, 0, -40});
  for (const int32_t ally : {2, 3}) match.Move(ally, {4.0f * ally, 0, -44});
  match.Imprison(1, strongLock);
  match.Run(0.6);
  EXPECT_EQ(SignOf(*way), "Rescue");
  auto* cage = As<IInterestPointAI>(match.CageOf(1)->Interactive());
  const engine::Vector3 place = cage->PointInterest();
  const auto awayFromIt = [&](float metres) {
    return *engine::Navigation::NearestPoint(place * (1 - metres / place.Length()), 3);
  };
  AISkelvane* brain = AISkelvane::Install(match.Unit(2));
  match.Run(0.1);
  for (const bool isNearer : {false, true}) {
    match.Move(0, awayFromIt(isNearer ? 14 : 6));
    match.Move(2, awayFromIt(isNearer ? 6 : 14));
    brain->ExecuteInterest(cage);
    match.Run(0.3);
    EXPECT_EQ(SignOf(*way), isNearer ? "Repair" : "Rescue");
  }
  EXPECT_THAT(news(), testing::ElementsAre("hints.rescue", "match_rescue_left"));
  const auto signWithoutAlly = [&](int32_t seconds) {
    for (int32_t passed = 0; passed < seconds; passed++) {
      match.Move(2, awayFromIt(35));
      match.Run(1);
    }
    return SignOf(*way);
  };
  EXPECT_EQ(signWithoutAlly(3), "Repair") << "or it would turn to and fro with his steps";
  EXPECT_EQ(signWithoutAlly(4), "Rescue");
  EXPECT_THAT(news(), testing::ElementsAre("hints.rescue", "match_rescue_left", "hints.rescue"));
}

// And the list says the same as the arrow.
TEST(HuntHud, WhoeverIsCalledToAPrisonerReadsItOnlyWhileThePointerLeadsThere) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  const engine::Driver& driver = match.Client(0).driver;
  MessageRecorder messages(StaticType::UI);
  const auto isAsked = [&] { return IsHintShown(messages, "hints.rescue"); };
  const auto isMarked = [&] {
    const auto rows = match.Client(0).scenes.All<ItemQuestView>();
    return std::ranges::any_of(rows, [](auto* row) { return row->followedMark->IsActive(); });
  };
  match.Move(0, {0, 0, -40});
  for (const int32_t ally : {2, 3}) match.Move(ally, {4.0f * ally, 0, -44});  // farther from all cages
  match.Run(0.6);
  EXPECT_TRUE(isMarked() && !driver.IsActive("Ways/Rescue"));
  match.Imprison(1, strongLock);
  match.Run(0.6);
  ASSERT_EQ(SignOf(*way), "Rescue");
  EXPECT_TRUE(isAsked() && driver.IsActive("Ways/Rescue") && !isMarked());
  match.Client(0).Picture("way-to-prisoner-listed");
  auto* game = New<Settings>();
  game->Set(SettingName::Duration, New<Clamper>(2));
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::MiniGameNumbers, game, 4});
  match.Run(0.6);
  EXPECT_FALSE(isAsked() || way->pointer->object->IsActive()) << "he plays";
  match.Run(8);  // until the hint may come again
  EXPECT_TRUE(isAsked());
  const engine::Vector3 hunter = match.PlaceOf(4);
  match.Move(4, match.PlaceOf(0) + engine::Vector3{6, 0, 0});
  match.Run(0.6);
  ASSERT_EQ(SignOf(*way), "Run");
  EXPECT_FALSE(isAsked() || driver.IsActive("Ways/Rescue") || isMarked()) << "he has to run elsewhere";
  match.Move(4, hunter);
  match.Run(6);
  ASSERT_EQ(SignOf(*way), "Rescue");
  match.OnAll([&](int32_t) { match.CageOf(1)->ForceFreeUnit(); });
  match.Run(0.6);
  EXPECT_TRUE(!driver.IsActive("Ways/Rescue") && isMarked());
}

TEST(HuntHud, WhoeverIsCalledToAPrisonerGoesToTheHelicopterOnceItIsAboutToLeave) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  for (const char* done : {"quests.find.handset", "quests.antenna", "quests.call", "quests.heli.wait"}) {
    BehaviourBase::QuestDispatcher()->GetQuestByID(done)->ForceComplete();
    match.Run(0.5);
  }
  InteractiveSimpleBehaviour* craft = PlaceMatch::Thing("helicopter");
  const engine::Vector3 board = craft->PointInterest();
  const auto signAt = [&](float away) {
    match.Move(0, *engine::Navigation::NearestPoint(board * (1 - away / board.Length()), 3));
    match.Run(0.6);
    return SignOf(*way);
  };
  const std::string escape = signAt(10);
  match.Imprison(1, strongLock);
  EXPECT_EQ(signAt(10), "Rescue") << "it waits";
  match.Move(2, board);
  match.Run(0.1);
  ASSERT_TRUE(match.Unit(2)->StartUse(craft, 1));
  EXPECT_EQ(signAt(40), "Rescue") << "he would come too late";
  EXPECT_EQ(signAt(10), escape);
}

// It leaves eight seconds after he has begun to board it.
TEST(HuntHud, WhoeverBoardsTheHelicopterIsToldEitherToRunOrToStay) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  for (const char* done : {"quests.find.handset", "quests.antenna", "quests.call", "quests.heli.wait"}) {
    BehaviourBase::QuestDispatcher()->GetQuestByID(done)->ForceComplete();
    match.Run(0.5);
  }
  InteractiveSimpleBehaviour* craft = PlaceMatch::Thing("helicopter");
  const engine::Vector3 board = craft->PointInterest();
  const auto awayFromIt = [&](float metres) {
    return *engine::Navigation::NearestPoint(board * (1 - metres / board.Length()), 3);
  };
  match.Move(0, board);
  match.Move(4, awayFromIt(40));
  match.Run(3);
  ASSERT_TRUE(match.Unit(0)->StartUse(craft, 1));
  match.Run(4.5);
  MessageRecorder messages(StaticType::UI);
  for (const float hunterAway : {11, 8, 11, 7, 10}) {
    match.Move(4, awayFromIt(hunterAway));
    match.Run(0.3);
    EXPECT_TRUE(IsHintShown(messages, "hints.exit.leaving")) << hunterAway;
  }
  EXPECT_THAT(messages.Texts(), testing::Not(testing::Contains("HintBegin hints.unit.hunter")));
}

TEST(HuntHud, ThePointerLeadsNobodyWhoFleesToACraftThatWouldLeaveTooLate) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  auto* finder = match.Client(0).scenes.First<ObjectivePointer>()->object->Get<SurvivorObjectives>();
  for (const char* done : {"quests.find.handset", "quests.antenna", "quests.call", "quests.heli.wait"}) {
    BehaviourBase::QuestDispatcher()->GetQuestByID(done)->ForceComplete();
    match.Run(0.5);
  }
  const engine::Vector3 board = PlaceMatch::Thing("helicopter")->PointInterest();
  match.Move(0, board);
  match.Move(4, *engine::Navigation::NearestPoint(board * (1 - 8 / board.Length()), 3));
  const auto next = finder->Next(match.Unit(0));
  EXPECT_TRUE(finder->IsFleeing());
  EXPECT_TRUE(!next || next->quest.empty());
}

TEST(HuntHud, WhoeverCanStillReachTheElevatorIsCalledToNoPrisoner) {
  UnitMatch match({.map = PlaceMatch::hospital, .battles = 4, .files = PlaceMatch::WithoutScenery()});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  InteractiveSimpleBehaviour* call = PlaceMatch::Thing("elevator.call");
  const engine::Vector3 door = call->PointInterest();
  way->object->Get<SurvivorObjectives>()->patience = 0.1f;  // with allies who are nearer
  match.Move(4, {45, 0, 45});
  match.Move(0, door);
  match.Run(0.1);
  ASSERT_TRUE(match.Unit(0)->StartUse(call, 1));
  call->ForceTime(0.999f);
  match.Run(0.5);
  match.Imprison(1, strongLock);
  const auto signAt = [&](float away) {
    match.Move(0, door - engine::Vector3{0, 0, away});
    match.Run(0.6);
    return SignOf(*way);
  };
  MessageRecorder messages(StaticType::UI);
  EXPECT_EQ(signAt(8), "Elevator");
  match.Run(3);  // until he has read it
  EXPECT_EQ(signAt(85), "Rescue");
  EXPECT_THAT(messages.Texts(), testing::Contains(testing::HasSubstr("match_way_late")));
}

TEST(HuntHud, NobodyIsCalledToAPrisonerWhoWillHaveFreedHimselfByThen) {
  for (const int32_t cageLevel : {0, strongLock}) {
    UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    way->object->Get<SurvivorObjectives>()->patience = 1;  // with allies who are nearer
    match.Imprison(1, cageLevel);
    const engine::Vector3 cage = As<IInterestPointAI>(match.CageOf(1)->Interactive())->PointInterest();
    match.Move(0, *engine::Navigation::NearestPoint(cage * (1 - 60 / cage.Length()), 5));
    match.Run(1.5);
    EXPECT_EQ(SignOf(*way), cageLevel == 0 ? "Repair" : "Rescue");
  }
}

TEST(HuntHud, WhoeverChoosesAWayOutIsCalledOnlyToWhoeverIsCagedLater) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.Move(0, {0, 0, -40});
  for (const int32_t ally : {2, 3}) match.Move(ally, {4.0f * ally, 0, -44});
  match.Imprison(1, strongLock);
  match.Run(0.6);
  ASSERT_EQ(SignOf(*way), "Rescue");
  MessageRecorder messages(StaticType::UI);
  EXPECT_TRUE(way->Follow("quests.collect.boatParts"));
  match.Run(0.6);
  EXPECT_EQ(SignOf(*way), "Boat");
  EXPECT_THAT(messages.Texts(), testing::Not(testing::Contains(testing::HasSubstr("match_work_"))));
  match.CageOf(1)->ForceFreeUnit();
  match.Run(1);
  EXPECT_EQ(SignOf(*way), "Boat");
  match.Imprison(1, strongLock);
  const engine::Vector3 cage = As<IInterestPointAI>(match.CageOf(1)->Interactive())->PointInterest();
  match.Move(0,
             *engine::Navigation::NearestPoint(cage * (1 - 6 / cage.Length()), 3));  // nearer than the others
  match.Run(0.6);
  EXPECT_EQ(SignOf(*way), "Boat") << "he has only just chosen it";
  match.Run(20);
  EXPECT_EQ(SignOf(*way), "Rescue");
}

TEST(HuntHud, ThePointerLeadsToNoFirstAidThatIsUsedUp) {
  UnitMatch match({.map = "scenes.battle.mansion", .battles = 1});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.Move(0, {0, 0, -40});
  match.Wound(0, 10);
  match.Unit(0)->Player()->SetState(PlayerState::Injured);
  match.Run(0.6);
  ASSERT_EQ(SignOf(*way), "Heal");
  for (SimpleHealSystem* cabinet : match.Client(0).scenes.All<SimpleHealSystem>())
    cabinet->object->Get<IInteractive>()->CompleteNet();
  match.Run(0.6);
  EXPECT_EQ(SignOf(*way), "Repair");
}

TEST(HuntHud, ThePointerLeadsEvenAWoundedOneThroughOpenGates) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 1});
  match.Move(4, {42, 0, 0});  // the hunter, far from both gates
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  const auto leadsFrom = [&](const engine::Vector3& place) {
    match.Move(0, place);
    match.Run(0.6);
    return way->pointer->object->IsActive();
  };
  IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
  quests->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(1);
  for (IQuestObject* each : std::vector(quests->GetQuestByID("quests.gates.open")->Objects()))
    if (each) match.Finish(0, As<IInteractive>(each->InterestPoint())->Id());
  // The hunter is on the other side of the house.
  match.Move(4, {40, 0, std::copysign(40.0f, -match.Unit(0)->Transform()->Position().z)});
  match.Run(1);
  match.Wound(0, 10);
  match.Unit(0)->Player()->SetState(PlayerState::Injured);
  EXPECT_TRUE(leadsFrom({0, 0, 0}));
  EXPECT_EQ(SignOf(*way), "Escape");
  IInterestPointAI* exit = nullptr;
  for (IQuestObject* each : quests->GetQuestByID("quests.exit")->Objects())
    if (each && each->Available()) exit = each->InterestPoint();
  ASSERT_TRUE(exit);
  const engine::Vector3 place = exit->PointInterest();
  EXPECT_TRUE(leadsFrom(place * (1 - 4 / place.Length()))) << "he stands in the gateway";
  EXPECT_TRUE(leadsFrom(place * (1 - 2.5f / place.Length())));
  EXPECT_FALSE(way->icon->object->IsActive()) << "the button of the exit has the same sign";
  for (float x = -4; x <= 4; x += 0.5f)
    EXPECT_TRUE(leadsFrom({x, 0, std::copysign(47.2f, place.z)})) << x << " beside its posts and controls";
}

TEST(HuntHud, ThePointerLeadsToTheDynamiteUnlessAnAllyBringsIt) {
  PlaceMatch match({.map = PlaceMatch::mountain, .battles = 4});
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  // It is hidden beside the thing to which it leads.
  const auto leadsToStore = [&] {
    match.Move(0, PlaceMatch::Thing("dynamite")->PointInterest());
    match.Run(0.6);
    return !way->pointer->object->IsActive();
  };
  BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
  match.Run(1);
  EXPECT_TRUE(leadsToStore());
  MessageRecorder messages(StaticType::UI);
  match.Finish(1, "dynamite");
  match.Run(1.5);
  EXPECT_FALSE(leadsToStore());
  match.Client(0).Picture("way-with-ally");
  EXPECT_THAT(messages.Texts(), testing::Contains(testing::HasSubstr("match_way_ally")).Times(1));
  match.Move(0, PlaceMatch::Thing("pass.detonator")->PointInterest());
  match.Run(0.6);
  EXPECT_FALSE(way->pointer->object->IsActive()) << "there he waits for his ally";
  match.Wound(1, 1000);
  EXPECT_TRUE(leadsToStore()) << "he may not get up again";
  match.Finish(2, "dynamite");
  match.Finish(2, "pass.detonator");
  match.Run(3);
  EXPECT_FALSE(leadsToStore()) << "the pass is open";
}

TEST(HuntHud, EachMessageIsALineOfTheLogForThreeSeconds) {
  UnitMatch match;
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  const engine::Transform* lines = Hud(match)->messagePlace;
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

TEST(HuntHud, TheHeartBeatsAboveTheButtonOfTheThingAtWhichASurvivorWorks) {
  HuntMatch match;
  constexpr int32_t hunter = 4;
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "repair") match.Move(0, thing->TransformInterest()->Position());
  }
  match.Move(hunter, match.Unit(0)->Transform()->Position() + engine::Vector3{0, 0, 10});
  match.Run(0.3);
  match.Client(0).driver.Press(engine::Key::E);
  const ItemAlert* heart = nullptr;
  for (ItemAlert* each : match.Client(0).scenes.All<ItemAlert>()) {
    if (each->IsHeart()) heart = each;
  }
  ASSERT_TRUE(heart);
  match.RunUntil("the heart beats", [&] { return heart->senseGO->IsActive(); });
  EXPECT_EQ(heart->transform->SiblingIndex(), heart->transform->Parent()->ChildCount() - 1);
}

TEST(HuntHud, TheHintAboutTheHeartComesWithItsFirstBeatUnlessHeStillReadsWhatToDo) {
  HuntMatch match({.map = "scenes.battle.mansion", .battles = 2});
  MessageRecorder messages(StaticType::UI);
  const auto isExplained = [&](float hunterAway) {
    match.Move(0, {0, 0, -40});
    match.Move(4, {0, 0, -40 + hunterAway});
    match.Run(6);
    return IsHintShown(messages, "hints.heart");
  };
  EXPECT_FALSE(isExplained(45));
  EXPECT_FALSE(isExplained(70));
  match.Run(7);
  EXPECT_FALSE(isExplained(70));
  EXPECT_TRUE(isExplained(45));
  EXPECT_FALSE(isExplained(70));
}

// A new one follows his arrow, and would take the sign of their work for a second one.
void SurvivorIsToldOfRepairs(bool isNew) {
  SCOPED_TRACE(isNew);
  HuntMatch match({.battles = isNew ? 1 : 12});
  InteractiveSimpleBehaviour* generator = nullptr;
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "repair") generator = thing;
  }
  auto* noise = generator->object->GetBelow<SimpleAlert>();
  // As for somebody with the ability to hear his allies.
  ExtensionsBase::Reaction(StaticType::UI, Message::AlertCreated, {noise, noise->Type()});
  match.Move(0, generator->PointInterest());
  match.Run(0.3);
  MessageRecorder messages(StaticType::UI);
  const auto reads = [&] {
    messages.Clear();
    noise->AlertReceive(false);
    return messages.Count(Message::MiniGameAlert) > 0;
  };
  EXPECT_EQ(reads(), !isNew);
  match.Run(5);  // the marker has gone
  match.Client(0).driver.Press(engine::Key::E);
  match.RunUntil("he is at work", [&] { return match.Unit(0)->CurrentInteractive() == generator; });
  EXPECT_FALSE(reads());
}

TEST(HuntHud, ASurvivorIsToldOfTheRepairsOfOthersOnly) {
  for (const bool isNew : {false, true}) SurvivorIsToldOfRepairs(isNew);
}

TEST(HuntHud, NewsStandBetweenTheStrengthAndTheFaces) {
  HuntMatch match;
  PanelBattleSkelvane* hud = Hud(match);
  BehaviourBase::UI()->Reaction(Message::InformerShow,
                                InformerLine{"alert.repair.text", engine::Color::White()}.Payload());
  match.Run(1);
  ASSERT_GT(hud->messagePlace->ChildCount(), 0);
  const auto corners = [](engine::Transform* part) { return As<engine::Rectangle>(part)->WorldCorners(); };
  const auto line = corners(hud->messagePlace->Child(0));
  EXPECT_GT(line[0].x, corners(hud->penaltyParent->transform)[2].x);
  for (engine::Transform* face : hud->characterSurvivalsViewsPlace->Children())
    EXPECT_LT(line[2].x, corners(face)[0].x);
}

TEST(HuntHud, TheHunterHearsAScreamWithinTwiceHisPerception) {
  UnitMatch match({.characters = {"units.garik"}});
  match.Unit(0)->ChangeAbilitySettings(SettingName::Perception,
                                       match.MakeStats({{SettingName::Perception, 10}}), true);
  ASSERT_EQ(match.Unit(0)->GetSettingValue(SettingName::Perception), 10);
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  auto* scream = match.Unit(1)->object->GetBelow<SimplePain>(true);
  match.Move(0, {-15, 0, 0});
  MessageRecorder messages(StaticType::UI);
  const auto hears = [&](float distance) {
    messages.Clear();
    match.Move(1, {distance - 15, 0, 0});
    scream->OnAlert()(false);
    return messages.Count(Message::MiniGameAlert) == 1;
  };
  EXPECT_FALSE(hears(21));
  EXPECT_TRUE(hears(19.8f));
  EXPECT_EQ(InformerLine::Read(messages.Last(Message::InformerShow)).textKey, "alert.pain.text");
  match.Run(2.8);
  EXPECT_EQ(Hud(match)->messagePlace->ChildCount(), 1);
  match.Run(0.7);
  EXPECT_EQ(Hud(match)->messagePlace->ChildCount(), 0) << "its sign has gone";

  match.Run(3);  // the last arrow has gone
  PickUp(match, ItemId::headphones);
  match.Run(0.2);
  EXPECT_FALSE(hears(41));
  EXPECT_TRUE(hears(39.8f));
}

TEST(HuntHud, OnlyTheMarkerOfACryIsRedAndTakesTheHunterThere) {
  MapMatch match({.characters = {"units.garik"}});
  match.Give(0, "ability.maniac.miniGame.alertMan",
             {{SettingName::LifeTime, 6}, {SettingName::Spending, 2}, {SettingName::Accelerate, 1.5f}});
  match.Place("repair", R"({"SimpleAlert": {"id": "repair", "probability": [0, -1, 1]}})");
  match.Move(0, {-15, 0, 0});
  match.Run(0.5);
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  match.Run(5);
  const auto tap = [&](SimpleAlert* noise) {
    noise->OnAlert()(true);
    for (ItemAlert* marker : match.Client(0).scenes.All<ItemAlert>()) {
      if (!marker->ShownNoise()) continue;
      const bool isWhite = marker->alertIcon->color == engine::Color::White();
      EXPECT_EQ(marker->alpha->blocksPointer, !isWhite);
      marker->button->clicked();
      EXPECT_EQ(marker->alpha->alpha, isWhite ? 1 : 0);
      return isWhite;
    }
    ADD_FAILURE() << "nothing is shown";
    return false;
  };
  const auto charges = [&] { return match.Unit(0)->HasCondition({UnitCondition::Autopilot}); };
  EXPECT_TRUE(tap(match.Get<SimpleAlert>("repair")));
  EXPECT_FALSE(charges());
  match.Run(7);
  EXPECT_FALSE(tap(match.Unit(1)->object->GetBelow<SimplePain>(true)));
  EXPECT_TRUE(charges());
}

// The survivor runs round him, so the sign turns away from the finger that is about to tap it.
TEST(HuntHud, ACryIsAnsweredWhereItsSignWasAMomentAgoOrByAKey) {
  MapMatch match({.characters = {"units.garik"}});
  match.Give(0, "ability.maniac.miniGame.alertMan",
             {{SettingName::LifeTime, 6}, {SettingName::Spending, 2}, {SettingName::Accelerate, 1.5f}});
  match.Move(0, {-15, 0, 0});
  match.Run(0.5);
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  match.Run(5);
  const auto charges = [&] { return match.Unit(0)->HasCondition({UnitCondition::Autopilot}); };
  const auto cry = [&]() -> ItemAlert* {
    match.Move(1, {-5, 0, 0});
    match.Unit(1)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
    match.Run(0.2);
    const auto signs = match.Client(0).scenes.All<ItemAlert>();
    const auto shown = std::ranges::find_if(signs, [](ItemAlert* sign) { return sign->IsButton(); });
    return shown == signs.end() ? nullptr : *shown;
  };
  ItemAlert* sign = cry();
  ASSERT_TRUE(sign);
  match.Client(0).Picture("cry");
  const auto corners = As<engine::Rectangle>(sign->button->transform)->WorldCorners();
  const engine::Vector2 place = ((corners[0] + corners[2]) * 0.5f).XY();
  match.Move(1, {-15, 0, 10});
  match.Run(0.35);
  auto& input = match.Client(0).Of<engine::Input>();
  input.MoveMouse(place);
  input.Press(engine::Key::Primary);
  match.Run(0.1);
  EXPECT_TRUE(charges());
  input.Release(engine::Key::Primary);

  match.Run(8);
  ASSERT_FALSE(charges());
  match.Move(0, {-15, 0, 0});
  sign = cry();
  ASSERT_TRUE(sign);
  match.Unit(0)->Stun(1);
  match.Run(0.1);
  EXPECT_FALSE(sign->IsButton() || sign->key->IsActive()) << "it would do nothing";
  match.Run(1);
  EXPECT_TRUE(sign->IsButton() && sign->key->IsActive());
  match.Move(2, {-9, 0, 0});
  match.Unit(2)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
  match.Run(0.1);
  EXPECT_TRUE(sign->IsButton());
  EXPECT_FALSE(sign->key->IsActive()) << "it answers the nearer one";
  input.Press(engine::Key::F);
  match.Run(0.1);
  EXPECT_TRUE(charges());
}

TEST(HuntHud, TheMapZoomsAndIsDraggedAndEscapeClosesOneThingAtATime) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  match.Move(0, {0, 0, 0});
  driver.Click("Corner/Map");
  match.Run(0.3);
  auto* map = driver.Get<PanelMap>("Map(Clone)");
  EXPECT_EQ(driver.Text("Signs/Sign(Clone)/Name"), "Opens the gates");
  match.Client(0).Picture("map");
  engine::Client::Current().Of<engine::Input>().TurnWheel({0, 2});
  match.Run(1);
  EXPECT_NEAR(map->interactsParent->LocalScale().x, 0.91f, 0.05f);
  const auto* me = As<engine::Rectangle>(map->interactsParent->Children().back());
  EXPECT_NEAR(me->AnchoredPosition().x, 600, 1);
  EXPECT_NEAR(me->AnchoredPosition().y, -600, 1);
  driver.Drag("Map(Clone)/Plan", engine::Vector2{0, 100});
  EXPECT_GT(map->interactsParent->AnchoredPosition().y, 50);
  driver.Click("Map(Clone)/Follow");
  match.Run(0.3);
  EXPECT_NEAR(map->interactsParent->AnchoredPosition().y, 0, 2);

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
  driver.Press(engine::Key::Escape);
  match.Run(0.4);
  EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));
  EXPECT_EQ(match.CurrentPage(), Page::GameMode);
}

TEST(HuntHud, AThingAtWhichAnAllyLeavesNoRoomSaysSo) {
  PlaceMatch match({.map = PlaceMatch::hospital, .battles = 4, .files = PlaceMatch::WithoutScenery()});
  match.Complete(1, "quests.find.handset");
  match.Complete(1, "quests.antenna");
  match.Run(0.5);
  match.Begin(1, "telephone");
  match.Move(0, PlaceMatch::Thing("telephone")->PointInterest() + engine::Vector3{1.5f, 0, 0});
  match.Run(0.5);
  const auto says = [&] {
    return std::ranges::any_of(match.Client(0).scenes.All<ItemContextSkelvane>(), [](auto* sign) {
      return sign->alpha->alpha > 0 && sign->captionSize->object->IsActive() &&
             sign->caption->Text() == "An ally is at it";
    });
  };
  EXPECT_TRUE(says());
  match.Client(0).Picture("thing-taken");
  match.Unit(1)->Actor()->StopUseCurrentObject();
  match.Run(0.5);
  EXPECT_FALSE(says());
}

TEST(HuntHud, ACageThatTakesLongerToOpenSaysSo) {
  UnitMatch match;
  match.Imprison(1, 2);
  match.Move(0, As<IInterestPointAI>(match.CageOf(1)->Interactive())->TransformInterest()->Position());
  match.Run(1);
  const auto badges = [&] {
    std::vector<std::string> texts;
    for (auto* button : match.Client(0).scenes.All<ItemContextSkelvane>()) {
      if (!button->cagelevel->object->IsActive()) continue;
      for (auto* label : button->cagelevel->object->GetAllBelow<engine::TextGraphic>())
        texts.push_back(label->Text());
    }
    return texts;
  };
  EXPECT_THAT(badges(), testing::ElementsAre("Lock level", "II"));
  match.Client(0).Picture("cage-lock");
  match.CageOf(1)->ForceFreeUnit();
  match.Run(0.5);
  EXPECT_THAT(badges(), testing::IsEmpty()) << "an open cage has no lock";
}

TEST(HuntHud, TheMapGivesWayToTheHunterAndToASecondTapOnItsPlace) {
  HuntMatch match;
  constexpr int32_t hunter = 4;
  match.Move(0, {0, 0, -15});
  match.Move(hunter, {0, 0, 15});
  engine::Driver& driver = match.Client(0).driver;
  const auto* map = driver.Get<PanelMap>("Map(Clone)");
  driver.Click("Corner/Map");
  match.Run(1);
  EXPECT_TRUE(map->object->IsActive());
  match.Move(hunter, {0, 0, -5});
  match.Run(1);
  EXPECT_FALSE(map->object->IsActive());

  driver.Click("Corner/Map");
  match.Run(1);
  EXPECT_TRUE(map->object->IsActive()) << "he looks where to run";
  EXPECT_EQ(As<engine::Rectangle>(driver.Find("Map(Clone)/Open")->transform)->WorldCorners()[0],
            As<engine::Rectangle>(driver.Find("Corner/Map")->transform)->WorldCorners()[0]);
  driver.Click("Map(Clone)/Open");
  match.Run(0.5);
  EXPECT_FALSE(map->object->IsActive());
}

TEST(HuntHud, TheMapShowsTheCagesInWhichSomebodyWaits) {
  UnitMatch match({.map = "scenes.battle.mansion"});
  match.Client(0).driver.Click("Corner/Map");
  match.Run(0.3);
  const auto* plan = match.Client(0).driver.Get<PanelMap>("Map(Clone)")->interactsParent.Get();
  const auto marks = [&] {
    match.Run(0.3);
    return plan->Children().size();
  };
  const size_t before = marks();
  for (int32_t time = 0; time < 2; time++) {
    match.Imprison(1);
    EXPECT_EQ(marks(), before + 1);
    if (time == 0) match.Client(0).Picture("map-prisoner");
    match.OnAll([&](int32_t) { match.CageOf(1)->ForceFreeUnit(); });
    EXPECT_EQ(marks(), before);
  }
}

TEST(HuntHud, AMiniGameClosesTheMapThatWouldCoverIt) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  driver.Click("Corner/Map");
  match.Run(0.3);
  ASSERT_TRUE(driver.IsActive("Map(Clone)"));
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::MGCloud});
  match.Run(0.3);
  EXPECT_FALSE(driver.IsActive("Map(Clone)"));
}

TEST(HuntHud, NobodyLeavesBetweenTheEndOfAMatchAndItsPay) {
  HuntMatch match;
  ExtensionsBase::Reaction(StaticType::UI, Message::EndGame);
  match.Run(0.3);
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
  client.Of<engine::Device>().platform = engine::Platform::Android;
  auto& input = client.Of<engine::Input>();
  input.BeginTouch(0, {800, 500});
  input.BeginTouch(1, {1000, 500});
  match.Run(0.1);
  // Less than 15 pixels a frame are no pinch.
  for (int32_t step = 1; step <= 4; step++) {
    input.MoveTouch(1, {1000.0f + 10 * step, 500});
    match.Client(0).driver.Frame();
  }
  match.Run(1);
  EXPECT_EQ(plan->LocalScale().x, before);
  for (int32_t step = 1; step <= 8; step++) {
    input.MoveTouch(1, {1040.0f + 60 * step, 500});
    match.Client(0).driver.Frame();
  }
  match.Run(1);
  EXPECT_GT(plan->LocalScale().x, before + 0.1f);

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
  for (int32_t round = 0; round < 2; round++) {
    if (round > 0) {
      match.EnterLobby();
      match.FillLobby();
      match.LoadMap();
      match.Spawn();
    }
    const int32_t passives = hud->passiveAbilityPlace->ChildCount();
    PickUp(match, ItemId::ticket);
    PickUp(match, ItemId::headphones);  // and kept to the end
    ExtensionsBase::Reaction(
        StaticType::UI, Message::LoseItem,
        {ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ItemId::ticket)});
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

    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ExitMenu});
    match.Run(0.3);
    match.Client(0).driver.Click("Menu(Clone)/Window/Answers/Leave");
    match.Run(0.3);
    match.RunUntil(
        "the hub is back",
        [&] { return match.CurrentPage() == Page::Base && !BehaviourBase::ScenesManager()->InBattle(); }, 5);
    match.Run(1);
    for (engine::Transform* left : hud->rootContext->Children())
      ADD_FAILURE() << left->object->name << " has outlived the match";
  }
  EXPECT_EQ(sizes[0], sizes[1]);
}

TEST(HuntHud, HintsShareTheirBubblesAndAnyEndHidesThePanel) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  const auto begin = [&](const std::string& id, HintPositioningType kind) {
    const Ref<ReferenceHint> hint = New<ReferenceHint>();
    hint->id = id;
    hint->textKey = "match_tip_1";
    hint->positioningType = kind;
    ExtensionsBase::Reaction(StaticType::UI, Message::HintBegin, {match.Unit(0)->Transform(), hint.Get()});
    return hint;
  };
  begin("panel", HintPositioningType::Panel);
  match.Unit(0)->buffs.ActivateBuff("buffs.stockholm", 60, false, true);
  match.Run(0.1);
  driver.Click("ItemBuffInfo(Clone)/Plate");
  match.Run(0.5);
  EXPECT_FALSE(driver.IsActive("Hud(Clone)/Hint/Bubble")) << "under the pop-up of a buff";
  match.RunUntil("the pop-up has closed", [&] { return !driver.IsActive("ItemBuffInfo(Clone)/Tip"); });
  match.Run(0.1);
  const Ref<ReferenceHint> first = begin("first", HintPositioningType::Context);
  begin("second", HintPositioningType::Context);
  begin("second", HintPositioningType::Context);
  EXPECT_TRUE(driver.IsActive("Hud(Clone)/Hint/Bubble"));
  ExtensionsBase::Reaction(StaticType::UI, Message::HintEnd, {first.Get()});
  EXPECT_FALSE(driver.IsActive("Hud(Clone)/Hint/Bubble"));
  begin("third", HintPositioningType::Context);
  match.Run(0.5);
  const std::vector<engine::Transform*>& bubbles = driver.Find("Hud(Clone)/Hints")->transform->Children();
  ASSERT_EQ(bubbles.size(), 2u);
  EXPECT_TRUE(bubbles[0]->object->IsActive() && bubbles[1]->object->IsActive());
}

// Three things in a cluster, wherever it is on the screen.
TEST(HuntHud, NoHintCoversAnotherOrAnAllyOrTheHud) {
  HuntMatch match;
  match.Move(0, {0, 0, 0});
  match.Move(1, {-3, 0, 4});
  match.Run(2);
  std::vector<Ref<ReferenceHint>> hints;
  std::vector<engine::Transform*> things;
  for (int32_t i = 0; i < 3; i++) {
    auto* hint = hints.emplace_back(New<ReferenceHint>()).Get();
    hint->id = "hint" + std::to_string(i);
    hint->textKey = "match_tip_1";
    hint->positioningType = HintPositioningType::Context;
    things.push_back(engine::SceneObject::Create("Thing")->transform);
    ExtensionsBase::Reaction(StaticType::UI, Message::HintBegin, {things.back(), hint});
  }
  auto* layer = match.Client(0).driver.Get<HintPanel>("Hud(Clone)/Hints");
  const engine::Vector2 screen = As<engine::Rectangle>(layer->transform)->Size();
  for (const engine::Vector3& place :
       {engine::Vector3{0, 0, 0}, {-7, 0, 0}, {7, 0, 0}, {0, 0, 7}, {0, 0, -7}}) {
    for (int32_t i = 0; i < 3; i++) things[i]->SetPosition(place + engine::Vector3{0.7f * i, 0, 0});
    match.Run(1.5);
    for (engine::Transform* child : layer->transform->Children()) {
      auto* bubble = child->object->Get<ItemHintInfo>();
      const engine::Rect area = bubble->Area();
      EXPECT_TRUE(area.x >= -1 && area.y >= -1 && area.Max().x <= screen.x + 1 &&
                  area.Max().y <= screen.y + 1);
      if (bubble->arrow->object->IsActive()) {
        EXPECT_LT(bubble->arrow->AnchoredPosition().DistanceTo({0, 148}), 201) << "it points at its thing";
        const engine::Vector2 thing =
            As<engine::Rectangle>(bubble->transform)->AnchoredPosition() + engine::Vector2{0, 148};
        EXPECT_FALSE(layer->AreaOf(match.Unit(0)).Contains(thing)) << "it would point at the player";
      }
      const engine::Vector2 hidden = area.Overlap(layer->AreaOf(match.Unit(1))).Size();
      EXPECT_LT(hidden.x * hidden.y, 300) << "of the ally";
      for (const engine::Rect& closed : layer->AreasClosedTo(bubble)) {
        const engine::Vector2 covered = area.Overlap(closed).Size();
        EXPECT_LT(covered.x * covered.y, 300)
            << place.x << ", " << place.z << ": " << closed.x << ", " << closed.y;
      }
    }
  }
  for (engine::Transform* thing : things) thing->SetPosition({60, 0, 0});
  match.Run(0.1);
  for (engine::Transform* child : layer->transform->Children())
    EXPECT_FALSE(child->object->Get<ItemHintInfo>()->captionSize->object->IsActive())
        << "its thing isn't seen";
}

TEST(HuntHud, NoHintCoversAPlayerWhoRunsPastItsThing) {
  HuntMatch match({.battles = 2});
  const Ref<ReferenceHint> hint = New<ReferenceHint>();
  hint->id = "hint";
  hint->textKey = "match_tip_1";
  hint->positioningType = HintPositioningType::Context;
  engine::Transform* thing = engine::SceneObject::Create("Thing")->transform;
  ExtensionsBase::Reaction(StaticType::UI, Message::HintBegin, {thing, hint.Get()});
  auto* layer = match.Client(0).driver.Get<HintPanel>("Hud(Clone)/Hints");
  const auto* bubble = layer->transform->Child(0)->object->Get<ItemHintInfo>();
  constexpr float aside = 1.5f, pace = 5;  // metres, and metres a second
  for (const engine::Vector3& way : {engine::Vector3{1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, 0, -1}}) {
    const engine::Vector3 start = way * -7 + engine::Vector3{way.z, 0, way.x} * aside;
    match.Move(0, start);
    match.Run(1);
    float most = 0;
    for (float time = 0; time < 2.8f; time += 0.02f) {
      match.Move(0, start + way * (pace * time));
      match.network.Run(0.02);
      if (!bubble->captionSize->object->IsActive()) continue;
      const engine::Vector2 hidden = bubble->Area().Overlap(layer->AreaOf(match.Unit(0))).Size();
      most = std::max(most, hidden.x * hidden.y);
    }
    EXPECT_LT(most, 600) << way.x << ", " << way.z;
  }
}

TEST(HuntHud, HintsKeepClearOfPopUpsOfTheCaptionOfAButtonAndOfTheArrowsThatLead) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "repair") match.Move(0, thing->TransformInterest()->Position());
  }
  match.Run(0.3);
  driver.Press(engine::Key::E);
  match.Run(0.5);
  match.Unit(0)->buffs.ActivateBuff("buffs.stockholm", 60, false, true);
  match.Run(0.1);
  driver.Click("ItemBuffInfo(Clone)/Plate");
  match.Run(0.5);
  std::vector<engine::SceneObject*> parts = {driver.Find("Tutorial(Clone)/Marker/Right"),
                                             driver.Find("ItemBuffInfo(Clone)/Tip")};
  driver.Find("Tutorial(Clone)")->SetActive(true);
  parts[0]->SetActive(true);
  driver.Find("Controls/Way/Turn")->SetActive(true);
  parts.push_back(driver.Find("Controls/Way/Turn/Arrow"));
  for (auto* button : match.Client(0).scenes.All<ItemContextSkelvane>()) {
    if (button->captionSize->object->IsActive()) parts.push_back(button->captionSize->object);
  }
  ASSERT_EQ(parts.size(), 4u);

  auto* layer = driver.Get<HintPanel>("Hud(Clone)/Hints");
  const auto corners = [](engine::Component* part) {
    return As<engine::Rectangle>(part->transform)->WorldCorners();
  };
  const float unit =
      (corners(layer)[2].x - corners(layer)[0].x) / As<engine::Rectangle>(layer->transform)->Width();
  const auto isClosed = [&](const engine::Vector3& place) {
    return std::ranges::any_of(layer->AreasClosedTo(nullptr), [&](const engine::Rect& closed) {
      return closed.Contains((place - corners(layer)[0]).XY() / unit);
    });
  };
  for (engine::SceneObject* part : parts) {
    const auto area = corners(part->transform);
    EXPECT_TRUE(isClosed((area[0] + area[2]) / 2)) << part->name;
  }
  // It stands out over the edge of its button.
  const auto key = corners(driver.Find("Bottom/Slot1/ItemAbility(Clone)/Key")->transform);
  EXPECT_TRUE(isClosed(key[1] + (key[3] - key[1]) * 0.05f));
}

TEST(HuntHud, QuickMessagesLieNeitherOverEachOtherNorOverAButton) {
  HuntMatch match;
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "repair") match.Move(0, thing->TransformInterest()->Position());
  }
  for (const int32_t ally : {1, 2}) match.Move(ally, match.Unit(0)->transform->Position());
  match.Run(0.5);
  for (const int32_t ally : {1, 2}) {
    HuntMatch::Connector()->SendNetEvent(NetEvent::QuickMessage,
                                         {match.Unit(ally)->ViewID(), std::string("messages.coming")});
  }
  match.Run(0.5);
  std::vector<engine::Vector2> places;
  const auto add = [&](const auto& parts) {
    for (auto* part : parts) places.push_back(As<engine::Rectangle>(part->transform)->AnchoredPosition());
  };
  add(match.Client(0).scenes.All<ItemMessageAlert>());
  ASSERT_EQ(places.size(), 2u);
  add(match.Client(0).scenes.All<ItemContextSkelvane>());
  ASSERT_GT(places.size(), 2u);
  for (size_t i = 0; i < 2; i++) {
    for (size_t other = i + 1; other < places.size(); other++)
      EXPECT_GT(places[i].DistanceTo(places[other]), 140) << i << " and " << other;
  }
}

// On a slow device the second tap comes before the player has seen what the first one did.
TEST(HuntHud, AHastySecondTapNeitherSendsAMessageNorClosesTheMap) {
  HuntMatch match;
  engine::Driver& driver = match.Client(0).driver;
  MessageRecorder messages(StaticType::UI);
  const auto placeOf = [&](const char* path) {
    return As<engine::Rectangle>(driver.Find(path)->transform)->WorldCorners()[0];
  };
  for (const double frame : {0.02, 0.2}) {
    driver.frameTime = frame;
    driver.Click("Talk/Buttons/Open");
    driver.Wait(0.15);
    EXPECT_LT(placeOf("Row/Fold").DistanceTo(placeOf("Talk/Buttons/Open")), 1);
    driver.Click("Row/Fold");
    driver.Wait(1);
    EXPECT_TRUE(driver.IsActive("Talk/Buttons/Row"));
    driver.Click("Row/Fold");
    driver.Wait(1);
    EXPECT_FALSE(driver.IsActive("Talk/Buttons/Row"));

    driver.Click("Corner/Map");
    driver.Wait(0.15);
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

  const auto send = [&](int32_t client, int32_t unit, const std::string& id) {
    auto on = match.On(client);
    HuntMatch::Connector()->SendNetEvent(NetEvent::QuickMessage, {match.Unit(unit)->ViewID(), id});
  };
  match.Run(0.5);
  send(1, 1, "messages.thanks");
  send(1, 1, "messages.quiet");  // too soon after it
  match.Run(0.3);
  EXPECT_EQ(shown(2), "Thanks");
  EXPECT_EQ(match.Client(2).scenes.All<ItemMessageAlert>().size(), 1u);
  match.Run(2.5);
  EXPECT_EQ(shown(2), "");
  send(1, 2, "messages.quiet");  // in another player's name
  send(1, 1, "messages.unknown");
  match.Run(0.3);
  EXPECT_EQ(shown(2), "");
  send(1, 1, "messages.quiet");
  match.Run(0.3);
  EXPECT_EQ(shown(2), "Quiet");

  match.Move(2, {-20, 0, -20});
  match.Move(1, {10, 0, 10});
  match.Run(0.3);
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
  for (engine::Component* part : client.scenes.All<engine::Component>(true)) {
    if (As<engine::Transform>(part) || part->transform->Root() == Hud(match)->transform->Root()) continue;
    client.routines.StopAll(part);
    part->SetEnabled(false);
  }
  for (int32_t frame = 0; frame < 50; frame++) client.Frame(0.02);
  const int64_t before = engine::Allocations();
  for (int32_t frame = 0; frame < 10; frame++) client.Frame(0.02);
  EXPECT_EQ(engine::Allocations(), before);
}

}  // namespace
}  // namespace Morvik
