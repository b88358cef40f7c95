#pragma once

#include <optional>
#include <string>
#include <vector>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/ExpectedError.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

struct DuelSetup {
  std::string hunter = "units.garik";
  std::string survivor = "units.mona";
  int32_t level = 0;                    // of both
  std::vector<std::string> slots = {};  // the survivor's items
  std::function<void()> prepare = {};   // on each client, before the match
};

// A hunter and a survivor, each on his own client, alone on a wide floor high above the map and its bots. The
// survivor starts at the origin, the hunter 20 metres behind him.
//
// Whatever answers for a client also makes that the current one; unless it is named, it is the unit's own.
class Duel {
 public:
  enum Side { hunter, survivor };
  static constexpr Side both[] = {hunter, survivor};
  static constexpr engine::Vector3 origin{0, 40, 0};  // positions count from here
  static constexpr int32_t stock = 5;                 // of each item in a slot

  explicit Duel(const DuelSetup& setup = {});

  HuntClient& Client(Side side);
  UnitControllerSkelvane* Unit(Side who, std::optional<Side> client = {});
  AbilitiesController* Abilities(Side who, std::optional<Side> client = {});
  TimeBonusLogic* Logic(Side who, const std::string& id, std::optional<Side> client = {});
  bool Has(Side who, UnitCondition condition) { return Unit(who)->HasCondition({condition}); }
  bool IsAvailable(Side who, const std::string& id) { return Abilities(who)->CheckAbilityAvailability(id); }
  // The clouds, puddles and traps; and the cage that holds the survivor.
  std::vector<ObjectController*> Objects(Side client);
  ICage* Cage(Side client);

  // Of the catalogue. Setting one changes it on both clients, for what is given afterwards too.
  static ReferenceAbility* Record(const std::string& id);
  float Stat(const std::string& id, SettingName stat) { return Record(id)->Settings()->Get(stat)->current; }
  void SetStat(const std::string& id, SettingName stat, float value, int32_t grade = 0);

  // These act on both clients.
  void Give(Side who, const std::string& id, int32_t grade = 0);
  void SetHP(Side who, float hp);
  void Imprison(int32_t cageLevel);
  // Three metres wide along x.
  void BuildWall(const engine::Vector3& position);
  void Move(Side who, const engine::Vector3& position) { match.Move(who, origin + position); }
  // The same, and half a second passes.
  void Place(Side who, const engine::Vector3& position);
  // As the button does; the other unit is the target. Fails the test if it isn't available.
  void Use(Side who, const std::string& id);

  void Run(double seconds) { match.Run(seconds); }
  void RunUntil(std::string_view what, const std::function<bool()>& holds, double seconds) {
    match.RunUntil(what, holds, seconds);
  }

  HuntMatch match;

 private:
  // Tests repeat a use sooner than a player can.
  engine::ExpectedError repeatedCameraMove_{"is already playing", engine::ExpectedError::anyNumber};
  std::optional<engine::Client::Scope> current_;
};

}  // namespace Morvik
