#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/maths/Vector3.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/bots/AIDispatcherSingle.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/PlayerCrowdSimple.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/match/GameManagerCrowd.h"
#include "tests/projects/crowd/CrowdTraces.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

// A client of the crowd game in its hub, with small numbers of people. The match tells much of what goes on
// as errors.
class CrowdMatch {
 public:
  // `bots` are fields of the bot dispatcher, and `files` lie over the game's.
  explicit CrowdMatch(
      const std::string& bots = R"("maxNeutralsCount": [12, 12, 12], "maxNeutralsOnScene": [10, 10, 10])",
      std::map<std::string, std::string> files = {}, bool carriesBags = false)
      : client({.project = "crowd", .files = Files(bots, std::move(files), carriesBags)}) {
    RunUntil(client, "the crowd stands in the hub", [&] {
      return BehaviourBase::UI()->CurrentPage() == Page::Base && !Game()->CurrentObjects().empty();
    });
    client.Run(0.2);
  }

  static GameManagerCrowd* Game() { return BehaviourBase::GameManager<GameManagerCrowd>(); }
  static AIDispatcherSingle* Bots() { return BehaviourBase::AIDispacther<AIDispatcherSingle>(); }
  static DataUnitCrowd* Neutral() {
    return ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units)->Neutral();
  }
  static DataLong* Counter(const std::string& id) {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
  }

  void Start() {
    BehaviourBase::UI()->Reaction(Message::ToBattle, {});
    RunUntil(client, "the match runs", [&] { return Game()->GetPlayer(0) && Mine()->Inited(); });
  }
  static PlayerCrowd* Mine() { return As<PlayerCrowd>(Game()->GetPlayer(0)); }

  // A crowd of one leader, made apart from a match. Its shield is over.
  PlayerCrowd* Lead(int32_t team, const engine::Vector3& place) {
    ColliderInfo* leader = Bots()->InstantiateBotToPool(-1, Neutral());
    leader->transform->SetPosition(place);
    if (team == 0) {
      Game()->PrepareToBattle(leader->object, "units.casual", true, 0);
    } else {
      Bots()->SetBot(leader, team, Neutral());
      leader->AI()->SetEnabled(false);
    }
    client.Run(3.5);
    return leader->Player();
  }
  static ColliderInfo* Person(const engine::Vector3& place) {
    ColliderInfo* person = Bots()->InstantiateBotToPool(-1, Neutral());
    person->transform->SetPosition(place);
    Bots()->SetBot(person, -1, Neutral());
    return person;
  }
  // New members, who stay where they are put.
  std::vector<ColliderInfo*> Join(PlayerCrowd* crowd, int32_t count) {
    std::vector<ColliderInfo*> members;
    for (int32_t i = 0; i < count; i++) {
      members.push_back(Person(crowd->transform->Position() + engine::Vector3{3, 0, 0}));
      crowd->Recruiter()->SetMine(members.back(), false);
      members.back()->AI()->SetEnabled(false);
    }
    client.Run(1.2);  // they can't be hurt at first
    return members;
  }

 private:
  static std::map<std::string, std::string> Files(const std::string& bots,
                                                  std::map<std::string, std::string> files,
                                                  bool carriesBags) {
    // So few bonuses that nobody comes upon one by chance.
    files.try_emplace("System/Match.json",
                      R"({"template": "crowd:System/Match", "children": {
                          "Bonuses": {"BonusesController": {"bonusesTimer": 10, "bonusesRandom": [0, 1, 3]}},
                          "Bots": {"AIDispatcherSingle": {)" +
                          bots + "}}}}");
    // The daily present would open over the hub.
    files.try_emplace("System/Game.json",
                      R"({"template": "crowd:System/Game", "children": {"DailyBonus": {"active": false}}})");
    // Somebody joins each leader to carry his bag.
    if (!carriesBags) {
      files.try_emplace("Prefabs/Units/unit_model.json", R"({"template": "crowd:Prefabs/Units/unit_model",
          "children": {"Hips": {"children": {"Chest": {"children": {"Bag": {"active": false}}}}}}})");
    }
    return files;
  }

  engine::ExpectedTraces traces_{crowdTraces};

 public:
  TestClient client;
};

// The player of a result page. He has killed two crowds.
inline PlayerCrowdSimple* Winner() {
  auto* winner = New<PlayerCrowdSimple>();
  winner->SetIsMine(true);
  winner->SetPosition(1);
  auto* money =
      ExtensionsBase::GetRef<ReferenceRewardStats>(ReferenceType::Rewards, "rewards.result")->Clone();
  money->SetDictionary({{"kills", 2}, {"place", 9}, {"mult", 1}});
  winner->SetReward(money);
  winner->SetRewardPlace(ExtensionsBase::GetRef<ReferenceRewardPlaceContainer>(ReferenceType::RewardsPlace,
                                                                               "rewards.place.session")
                             ->Rewards()
                             ->GetByPlace(1));
  return winner;
}

}  // namespace Morvik
