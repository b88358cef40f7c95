/*
 * Has players complete the tasks of the catalogue by doing what they ask for, and checks at the
 * end that none was left untried. One TaskTrial lasts through the whole test and collects the ids;
 * a duel, matches and menus come and go around it, and tasks go to the player of whichever client
 * is current. Hunt and Survive share the duel, which restores the survivor and both positions
 * after an act, while abilities and changed stats stay. Where a mini-game or an advert would need
 * a person, the result is handed in directly.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "core/services/ExtensionsBase.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/QuestState.h"
#include "engine/objects/Text.h"
#include "engine/physics/Collider.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/map/doors/BaseRamSystem.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/map/processors/InteractiveProcessorMGBoat.h"
#include "projects/skelvane/map/processors/ManagedAction.h"
#include "projects/skelvane/match/GameResult.h"
#include "tests/projects/skelvane/abilities/Duel.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"

namespace Morvik {

namespace {

using engine::Vector3;
using enum Duel::Side;

// Answers for the current client, so what it returns belongs to the player who was current at the
// call.
DataQuestsSkelvane* Tasks() { return ExtensionsBase::GetDatas<DataQuestsSkelvane>(ReferenceType::Quests); }

// Hands out daily tasks with the highest targets of their easiest kind, and has each completed by what its
// text asks for.
class TaskTrial {
 public:
  // The current client's player gets the tasks, and acts until he has completed them all.
  void Complete(const std::vector<std::string>& ids, const std::function<void()>& act) {
    constexpr int32_t most = 9;  // acts that the easiest target may take
    std::vector<DataQuestWithDifficulties*> tasks;
    // All tasks are out before the first act, so one series of acts can serve them together: with
    // targets of 1 and 3 it takes three acts, if each counts once for both.
    for (const std::string& id : ids) tasks.push_back(HandOut(id));
    const auto isOpen = [](DataQuestWithDifficulties* task) { return task->State() == QuestState::Started; };
    EXPECT_TRUE(std::ranges::all_of(tasks, isOpen)) << ids.front();
    // The bound turns a task that makes no progress into a failed expectation instead of an
    // endless loop.
    for (int32_t acts = 0; acts < most && std::ranges::any_of(tasks, isOpen); acts++) act();
    for (DataQuestWithDifficulties* task : tasks)
      EXPECT_EQ(task->State(), QuestState::Completed) << task->ReferenceId();
    tried.insert(ids.begin(), ids.end());
  }

  std::set<std::string> tried;

 private:
  // Makes the target predictable: a range of 2 to 5 becomes 5 to 5. The change is written to the
  // reference itself, so it outlasts this call. The first entry of difficulties is taken for the
  // easiest.
  static DataQuestWithDifficulties* HandOut(const std::string& id) {
    DataQuestWithDifficulties* task = Tasks()->GetQuest(id);
    std::erase(Tasks()->Quests, task);
    ReferenceQuestDifficulty* easiest = task->Reference()->difficulties.front();
    easiest->minValue = easiest->maxValue;  // chance would choose the target
    Tasks()->ActivateQuest(task, easiest->difficulty, 0, BehaviourBase::Payer(), true);
    return task;
  }
};

class TaskDuel : public Duel {
 public:
  explicit TaskDuel(TaskTrial& trial) : Duel({.hunter = "units.lucky"}), trial_(trial) {}

  // The first switch decides whose tasks are handed out. PutBack goes through both clients after
  // an act, so a later act can't count on a certain client being current and has to name its side.
  void Complete(Side who, const std::vector<std::string>& ids, const std::function<void()>& act) {
    Client(who);
    trial_.Complete(ids, [&] {
      act();
      PutBack();
    });
  }

  // Both clients learn of the hunter's blow.
  void Strike(float damage) {
    for (Side client : both) {
      // Unit switches the client, and match.Unit on the next line then finds the survivor of that
      // same client. In the other order, blow and victim would come from different clients.
      IDamageActor* blows = Unit(hunter, client)->DamageActor();
      match.Unit(survivor)->DamageProcessor()->ProcessDamage(blows, damage, false);
    }
    Run(0.2);
  }

  // The cooldown is only one thing that can forbid a use, so after the reset it still waits for
  // the ability to be available.
  void UseAgain(Side who, const std::string& id) {
    for (Side client : both) Logic(who, Record(id)->logic, client)->ResetCooldown();
    RunUntil(
        "it can be used again", [&] { return IsAvailable(who, id); }, 8);
    Use(who, id);
    Run(0.5);
  }

  // On both clients. The result is that of the one.
  engine::SceneObject* Put(Side who, const std::string& json, const Vector3& place) {
    engine::SceneObject* result = nullptr;
    for (Side client : both) {
      engine::SceneObject* thing = Client(client).Make(json);
      thing->transform->SetPosition(origin + place);
      if (client == who) result = thing;
    }
    Run(0.2);
    // The loop ends on the survivor's client, but the result belongs to who's, and callers go on
    // with it.
    Client(who);
    return result;
  }

  // The counter goes up first, and id and place share it: the first door is door1 at z 3, the
  // second door2 at z 6. An act gets a fresh door and leaves the old one behind.
  engine::SceneObject* PutDoor() {
    const std::string id = "door" + std::to_string(++things_);
    return Put(hunter, R"({"template": "Props/Door", "DoorInitializer": {"id": ")" + id + "\"}}",
               {30, 0, 3.0f * static_cast<float>(things_)});
  }

  // Health is set to hp before the single blow of 999, which is more than the 50 and 500 that
  // callers ask for.
  void BreakDoor(float hp) {
    auto* door = PutDoor()->GetBelow<SimpleHPSystem>(true);
    door->SettingsContainer()->GetSetting(SettingName::HP)->Set(0, hp, hp);
    door->ProcessDamage(Unit(hunter)->DamageActor(), 999, false);
  }

  void RamDoor() {
    auto* door = PutDoor()->GetBelow<BaseRamSystem>(true);
    UnitControllerSkelvane* unit = Unit(hunter);
    unit->SettingsContainer()->GetSetting(SettingName::Speed)->current = 5;
    Logic(hunter, Record("ability.maniac.ram")->logic)->ResetCooldown();
    // The contact is reported by hand in place of a real run, so speed and cooldown have to be set
    // before it.
    door->OnTriggerEnterReceive(unit->transform->FindBelow("Ram")->object->Get<engine::Collider>());
    RunUntil(
        "he has recovered", [&] { return !Unit(hunter)->IsBusy(); }, 8);
  }

  // The hunter carries the survivor into a cage, with all blows of the mini-game.
  void Carry() {
    match.Wound(survivor, 1000);
    Run(0.2);
    UnitControllerSkelvane* unit = Unit(hunter);
    IActor* actor = unit->Actor();
    // The survivor's interactive is found by his view: view 7 gives move_to_cage.7. Unit above has
    // made the hunter's client current, so view and dispatcher are both taken from there.
    const std::string id = "move_to_cage." + engine::ToText(match.Unit(survivor)->ViewID());
    actor->StartUse(BehaviourBase::InteractiveDispatcher()->GetByID(id), unit->UseMultiplier());
    // Asked for after StartUse, which is what gives the actor a current interactive.
    auto* game = actor->CurrentInteractive()->Transform()->object->Get<IManagedActionObject>();
    for (int32_t blow = 0; blow < 4; blow++)
      game->Success({game, Record("ability.maniac.miniGame.cageDamage"), actor});
    Run(0.5);
  }

  void PumpUpTheBoat() {
    const std::string id = "pump" + std::to_string(++things_);
    auto* boat =
        Put(survivor,
            R"({"InteractiveSimpleBehaviour": {"id": ")" + id +
                R"("}, "InteractiveProcessorMGBoat": {"type": "Pump"}, "children": {"Goal": {"QuestObject":
                         {"questID": "quests.massacre", "customSubscriptions": true, "alwaysActive": true}}}})",
            {})
            ->Get<InteractiveProcessorMGBoat>();
    UnitControllerSkelvane* unit = Unit(survivor);
    unit->Actor()->StartUse(BehaviourBase::InteractiveDispatcher()->GetByID(id), unit->UseMultiplier());
    // Progress is set by hand in two steps, 0.4 and then 1, with 13 seconds between them. The
    // three boat tasks are judged together on this one run.
    boat->SetProgress(0.4f, false);
    Run(13);
    Client(survivor);
    boat->SetProgress(1, false);
  }

  void RunRoundTheFire() {
    for (int32_t i = 0; i < 4; i++) {
      const Vector3 place{3.0f * static_cast<float>(i), 0.5f, 20};
      // The four stand at x 0, 3, 6 and 9. Put returns the survivor's copy, so only that one gets
      // the name.
      Put(survivor, R"({"layer": "CameraPoint", "SphereCollider": {"trigger": true}})", place)->name =
          "QuestCollider" + std::to_string(i + 1);
    }
    // step % 4 visits the points in order and starts again: step 5 gives 1, which is x 3. The 41
    // steps make ten rounds and a return to the first point, in 1.64 seconds.
    for (int32_t step = 0; step <= 4 * 10; step++) {
      Move(survivor, {3.0f * static_cast<float>(step % 4), 0, 20});
      Run(0.04);
    }
  }

  void BoardTheFunicularWounded() {
    // Health goes down first and gets 0.2 seconds to settle, since he has to be wounded when he
    // boards.
    SetHP(survivor, 50);
    Run(0.2);
    auto* funicular = Put(survivor, R"({"active": false, "EscapeFunicularManager": {}})", {})
                          ->Get<EscapeFunicularManager>();
    engine::Transform* cabin = Put(survivor, "{}", {})->transform;
    engine::Transform* rider = Unit(survivor)->transform;
    funicular->SetUnitParent(rider, cabin);
    funicular->SetUnitParent(rider, nullptr);
  }

 private:
  // Undoes an act so that the next one starts alike. The cage is opened first, then a dead
  // survivor respawns, and only then is his HP set, as SetHP works from the current value.
  void PutBack() {
    for (Side client : both) {
      if (ICage* cage = Cage(client)) cage->ForceFreeUnit();
    }
    Run(0.2);
    for (Side client : both) {
      IDamageProcessor* health = Unit(survivor, client)->DamageProcessor();
      if (health->IsDead()) health->RespawnLocal(false);
      health->SettingsContainer()->GetSetting(SettingName::Life)->SetByPercent(1);
    }
    SetHP(survivor, 100);
    Move(hunter, {0, 0, -20});
    Place(survivor, {});
  }

  TaskTrial& trial_;
  // Numbers doors and pumps together and never goes back, which keeps their ids unique in the
  // duel.
  int32_t things_ = 0;
};

void Hunt(TaskDuel& duel) {
  const auto complete = [&](const std::vector<std::string>& ids, const std::function<void()>& act) {
    duel.Complete(hunter, ids, act);
  };
  complete({"tasks.imprisonInTime", "tasks.cageLevel4"}, [&] { duel.Carry(); });
  // PutBack restores 100 HP after an act, so blows of 30 don't add up to a knockdown.
  complete({"tasks.wound"}, [&] { duel.Strike(30); });
  complete({"tasks.knockdowns", "tasks.2survivorsInTime"}, [&] { duel.Strike(100); });
  duel.Give(hunter, AbilityId::frighten);
  complete({"tasks.killInfected"}, [&] {
    duel.Place(hunter, {0, 0, -4});
    duel.UseAgain(hunter, AbilityId::frighten);
    // The blow has to fall while he panics. The panic is read on the client of the hunter, whose
    // player has the task.
    duel.RunUntil(
        "he panics", [&] { return duel.Unit(survivor, hunter)->IsPanicking(); }, 5);
    duel.Strike(100);
  });
  complete({"tasks.2doors5seconds"}, [&] { duel.BreakDoor(50); });
  complete({"tasks.sturdyBarricades"}, [&] { duel.BreakDoor(500); });
  duel.Give(hunter, "ability.maniac.ram");
  complete({"tasks.breakDoorWithYourFace"}, [&] { duel.RamDoor(); });
  duel.Give(hunter, AbilityId::headStrike);
  complete({"tasks.headStrike"}, [&] { duel.UseAgain(hunter, AbilityId::headStrike); });
  duel.Give(hunter, AbilityId::ambre);
  complete({"tasks.warts"}, [&] { duel.Abilities(hunter)->MiniGameCloudSuccess(3); });
  duel.Give(hunter, AbilityId::vomit);
  complete({"tasks.vomitFire"}, [&] {
    // The trigger reaches 6 metres around the spot where PutBack leaves the hunter, so what he
    // makes close to himself falls within it.
    duel.Put(
        hunter,
        R"({"tag": "Quest", "Body": {"kinematic": true}, "SphereCollider": {"radius": 6, "trigger": true}})",
        {0, 0, -20});
    duel.UseAgain(hunter, AbilityId::vomit);
    duel.Run(3);
  });
}

void Survive(TaskDuel& duel) {
  const auto complete = [&](const std::vector<std::string>& ids, const std::function<void()>& act) {
    duel.Complete(survivor, ids, act);
  };
  complete({"tasks.getWounded"}, [&] { duel.Strike(30); });
  complete({"tasks.getUpAfterKnockdown"}, [&] {
    UnitControllerSkelvane* unit = duel.Unit(survivor);
    // He has to get up by himself: this is allowed before the wound, and afterwards only time
    // passes.
    unit->DamageProcessor()->SetCanAutoRespawn(true);
    unit->SettingsContainer()->GetSetting(SettingName::Reduction)->max = 2;
    duel.match.Wound(survivor, 1000);
    duel.Run(2.5);
  });
  complete({"tasks.escapeCage"}, [&] {
    duel.Imprison(0);
    duel.Cage(survivor)->ForceFreeUnit();
  });
  duel.Give(survivor, ItemId::lockpicks);
  complete({"tasks.lockpicks"}, [&] {
    duel.Imprison(0);
    duel.Abilities(survivor)->MiniGameLockpicksSuccess(true);
  });
  duel.Give(survivor, AbilityId::cage);
  complete({"tasks.mGSZevezad"}, [&] {
    duel.Imprison(0);
    duel.Abilities(survivor)->MiniGameCageResult(true);
  });
  duel.Give(survivor, AbilityId::inspiration);
  complete({"tasks.mGSMona"}, [&] { duel.Abilities(survivor)->MiniGameInspirationResult(true); });
  duel.SetStat(ItemId::sedative, SettingName::Spending,
               1);  // the next can be taken once the last has worn off
  complete({"tasks.swallow"}, [&] {
    duel.Give(survivor, ItemId::sedative);
    duel.UseAgain(survivor, ItemId::sedative);
  });
  complete({"tasks.jumpDown"}, [&] {
    // JumpDown gets a place in the world, unlike Move, so origin is added here.
    duel.Unit(survivor)->JumpDown(Duel::origin + Vector3{0, 0, 3});
    duel.Run(3);
  });
  duel.Give(survivor, AbilityId::sprint);
  complete({"tasks.sprint50"}, [&] {
    duel.Move(hunter, {-20, 0, 0});
    duel.UseAgain(survivor, AbilityId::sprint);
    duel.RunUntil(
        "he stops", [&] { return !duel.Unit(survivor)->IsBusy(); }, 20);
  });
  complete({"tasks.boatNoError", "tasks.boatFast", "tasks.boatVeryFast"}, [&] { duel.PumpUpTheBoat(); });
  complete({"tasks.fireCircle"}, [&] { duel.RunRoundTheFire(); });
  complete({"tasks.bloodyEscape"}, [&] { duel.BoardTheFunicularWounded(); });
}

void CatchAll(TaskTrial& trial) {
  HuntMatch match({.characters = {"units.garik"}});
  trial.Complete({"tasks.killSession", "tasks.killAllIn3Minutes"}, [&] {
    // Player 0 is the hunter himself, so the loop starts at 1. A free cage is asked for anew in
    // each round, as the last one is now taken.
    for (int32_t player = 1; player <= 4; player++) {
      match.Wound(player, 1000);
      IDamageProcessor* hitPoints = match.Unit(player)->DamageProcessor();
      BehaviourBase::ICagesDispatcher()->GetFreeCage()->SetUnit(hitPoints, 0, 0);
      hitPoints->OnImprisonedCallback()();
    }
    match.RunUntil(
        "the result is shown", [] { return HuntMatch::CurrentPage() == Page::Result; }, 5);
  });
}

void DieFirst(TaskTrial& trial) {
  HuntMatch match;
  trial.Complete({"tasks.dieFirst"}, [&] {
    match.Wound(0, 1000);
    IDamageProcessor* hitPoints = match.Unit(0)->DamageProcessor();
    BehaviourBase::ICagesDispatcher()->GetFreeCage()->SetUnit(hitPoints, 0, 0);
    hitPoints->OnImprisonedCallback()();
    // Leaves him 0.1 of his Life in the cage, so that two seconds are enough to lose it.
    match.Unit(0)->SettingsContainer()->GetSetting(SettingName::Life)->current = 0.1f;
    match.Run(2);
  });
}

void WatchAdverts(TaskTrial& trial, ScreensClient& client) {
  trial.Complete({"tasks.pointsSession", "tasks.adsBattleResult", "tasks.adsAny"}, [&] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::Result, client.ResultOf(810), std::vector<Ref<IPlayer>>()});
    client.Run(10);
    client.Tap("Extra/Watch");
    client.ads->Finish(true);
    client.Run(5);
    client.Tap("Leave/Claim");
  });
  // Lives outside the act, so a repeated act opens the next box: lootboxes.0, then lootboxes.1.
  int32_t kind = 0;
  trial.Complete({"tasks.adsChest"}, [&] {
    client.Open(Page::LootBoxInfo, client.GiveBoxes("lootboxes." + std::to_string(kind++), 1));
    client.Tap("BoxInfo(Clone)/Window/Actions/Unlock");
    client.Tap("BoxInfo(Clone)/Window/Actions/Advert");
    client.ads->Finish(true);
    client.PassTime(20000);
    client.Run(2);
    client.Tap("BoxInfo(Clone)/Window/Close");
  });
  trial.Complete({"tasks.adsCharacter"}, [&] {
    DataUnitSkelvane* mona = client.Character("units.mona");
    // The act sets an hour of rest that begins now, so the window has a wait for the advert to
    // end. It is sent before the page opens.
    mona->Reference()->restPrice->SetSeconds(3600);
    mona->Reference()->restPrice->Requirement()->Set(ExtensionsBase::CurrentTime());
    mona->Send();
    client.Open(Page::GetEnergy, mona);
    client.Tap("Energy(Clone)/Window/Actions/Advert");
    client.ads->Finish(true);
    client.Run(0.5);
  });
}

void Grow(TaskTrial& trial, ScreensClient& client) {
  // Given once, before the acts, so it has to cover all the upgrades that the target takes.
  client.Give("resources.soft", 5000);
  client.Give("resources.cards.units.mona", 50);
  client.Open(Page::UnitInfo, client.Character("units.mona"));
  trial.Complete({"tasks.upgradeCharacter"}, [&] { client.DoubleTap("Offer/Buy"); });
  trial.Complete({"tasks.levelUpAccount"}, [&] {
    client.ReachRank(3);
    client.Run(1);
  });
}

TEST(EveryTask, IsCompletedByWhatItAsksFor) {
  TaskTrial trial;
  {
    // The duel ends with this block, before the matches and the screens bring their own clients,
    // while the trial goes on.
    TaskDuel duel(trial);
    Hunt(duel);
    Survive(duel);
  }
  CatchAll(trial);
  DieFirst(trial);
  ScreensClient client;
  WatchAdverts(trial, client);
  Grow(trial, client);
  // Reads the catalogue while the screens' client is still alive. A new task fails here by its id
  // until one of the functions above tries it.
  for (Data* task : Tasks()->Items())
    EXPECT_TRUE(trial.tried.contains(task->ReferenceId())) << task->ReferenceId();
}

}  // namespace

}  // namespace Morvik
