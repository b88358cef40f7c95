/*
 * Supplies a match with bots: it makes up their players, creates units for players who have none,
 * and gives each such unit a brain. GetPlayer fills players_ beforehand; when a battle map has
 * loaded, SpawnBotsCoroutine walks that list on the master and creates what is missing. Another
 * map or the return to the hangar stops the walk and empties the list.
 */
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/files/JsonHelper.h"
#include "data/levels/MapType.h"
#include "data/levels/ReferenceSceneBase.h"
#include "data/values/DataLong.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/connector/TeamSettings.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/GameControllerSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "units/controllers/IUnitController.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

namespace {

const std::string botMark = "(AI)";

GameControllerSkelvane* Game() { return OptionalServices::GameManager<GameControllerSkelvane>(); }

// The teams are keyed by their number written as text. A team without settings has no places.
int64_t PlacesOf(int32_t team) {
  const Ref<TeamSettings>* settings = BehaviourBase::Connector()->Teams().find(std::to_string(team));
  return settings ? (*settings)->count : 0;
}

// The end itself is not drawn: Draw(0, 3) gives 0, 1 or 2.
int32_t Draw(int32_t min, int32_t end) { return engine::Client::Current().random.Int(min, end); }

}  // namespace

void AIDispatcherSkelvane::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void AIDispatcherSkelvane::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  // Stays null for other messages, so the tests below tell a battle map, another map and the
  // hangar apart.
  auto* map = message == Message::LevelLoaded ? parameters.Get<DataSceneBase>() : nullptr;
  if (map && map->Reference()->mapType == MapType::Battle) {
    // The page of the loading still hides the wait for the mesh, which a bot's first path would show.
    engine::Navigation::Version();
    return SpawnBots();
  }
  if (!map && message != Message::ToHangar) return;
  spawnCoroutine_.Stop();
  players_.list.clear();
  if (map) bots_.clear();
}

// Players

void AIDispatcherSkelvane::AddBot(IPlayer* player) {
  if (players_.Add(player))
    return DebugTools::Warning(this, DebugSubject::DEV1, "Add bot: {0}", player->Name());
  // Reached when the list did not take the player; it logs the known bot that has the same id.
  for (IPlayer* known : players_.list) {
    if (player && known->Id() == player->Id())
      DebugTools::Error(this, DebugSubject::DEV1, "Same bot: {0}", known->Name());
  }
}

PlayerSkelvane* AIDispatcherSkelvane::GetPlayer() {
  auto* bot = New<PlayerSkelvane>();
  bot->SetId(GetUniqueID());
  bot->SetDataUnit(DrawCharacter(TeamWithRoom()));
  bot->SetIsMine(false);
  bot->SetName(botMark + DrawNick());
  bot->SetAI(true);
  bot->SetLevel(DrawLevel());
  AddBot(bot);
  return bot;
}

int32_t AIDispatcherSkelvane::TeamWithRoom() {
  int64_t survivors = 0;
  // The count comes from the connector's players, not from players_, so a new bot counts only once
  // the connector lists it. With 4 places, 3 survivors bring another survivor and 4 bring a
  // hunter.
  for (auto [id, player] : Connector()->Players()) survivors += player->Team() == HuntTeams::survivors;
  return survivors < PlacesOf(HuntTeams::survivors) ? HuntTeams::survivors : HuntTeams::hunter;
}

DataUnitsSkelvane* AIDispatcherSkelvane::DataUnits() {
  if (!dataUnits_) dataUnits_ = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return dataUnits_;
}

DataUnitSkelvane* AIDispatcherSkelvane::DrawCharacter(int32_t team) {
  const DataUnitsSkelvane::Characters characters = DataUnits()->GetByTeam(team);
  // An index of -1 leaves the character to chance; another value picks that one from the team's
  // list.
  const int32_t forced = team == HuntTeams::hunter ? forceMan : forceSur;
  return forced != -1 ? characters.at(forced) : ExtensionMethods::RandomElement(characters);
}

std::string AIDispatcherSkelvane::DrawNick() {
  // The nicks are parsed on first use and kept for later draws.
  if (nicks_.empty()) {
    if (auto* nicks = ExtensionsBase::Extract<engine::List>(JsonHelper::FromJSON(nicksJson), "nicks")) {
      for (const Value& nick : nicks->values) nicks_.push_back(nick.ToText());
    }
  }
  std::vector<std::string> unused = nicks_;
  for (IPlayer* bot : players_.list)
    std::erase_if(unused, [&](const std::string& nick) { return bot->Name() == botMark + nick; });
  // When each nick is taken, the full list is used again and names may repeat.
  return ExtensionMethods::RandomElement(unused.empty() ? nicks_ : unused);
}

// At most one level from the local player's.
int64_t AIDispatcherSkelvane::DrawLevel() {
  DataUnitSkelvane* own = DataUnits()->GetCurrent(DataUnits()->Team());
  // A missing character or a negative level counts as 0, which draws 0 or 1, so the result can't
  // fall below zero. Level 5 draws 4, 5 or 6.
  const int64_t level = std::max<int64_t>(0, own ? own->Level : 0);
  return level + Draw(level == 0 ? 0 : -1, 2);
}

// Units

void AIDispatcherSkelvane::SpawnBots() {
  // A second walk beside the first could create units for the same players.
  if (!spawnCoroutine_.IsRunning()) Start(SpawnBotsCoroutine(), &spawnCoroutine_);
}

Routine AIDispatcherSkelvane::SpawnBotsCoroutine() {
  // Only the master creates units. The walk tests this again before each player, since the role
  // can pass to another client during the waits.
  if (!Connector()->IsMaster()) co_return;
  do {
    co_await FrameEnd();
  } while (!Connector()->Ready());

  // By place, so that whoever leaves during the walk has a turn too.
  for (size_t i = 0; i < players_.list.size() && Connector()->IsMaster(); i++) {
    SpawnIfMissing(As<PlayerSkelvane>(players_.list[i].Get()));
    // A unit joins its team's list at its start.
    co_await FrameEnd();
    co_await FrameEnd();
  }
  // The things that were placed meanwhile have changed the mesh. The countdown hides this wait too.
  engine::Navigation::Version();
}

// Relies on the caller's waits between players: the count comes from the team's list, and a unit
// that hasn't joined it yet would be missed, which could overfill the team. If the team has no
// list yet, the count is 0 and the places aren't compared.
void AIDispatcherSkelvane::SpawnIfMissing(PlayerSkelvane* player) {
  if (!player || !Game()->NeedsUnit(player)) return;
  const auto* units = Game()->GetByTeam(player->Team());
  const int64_t count = units ? std::ssize(*units) : 0;
  if (units && count >= PlacesOf(player->Team())) return;
  DebugTools::Warning(this, DebugSubject::DEV1, "Team count: {0}, Create bot:{1}", count, player->Name());
  CreateUnit(player, DrawItems(player->Team()));
}

// Creates the unit without items. The given position and rotation are not used.
void AIDispatcherSkelvane::SpawnBot(IPlayer* player, const engine::Vector3&, const engine::Quaternion&) {
  auto* hunter = As<PlayerSkelvane>(player);
  if (hunter && Connector()->IsMaster()) CreateUnit(hunter, nullptr);
}

// Also serves players who were human: the mark is appended to their names, while DrawNick puts it
// in front. The search covers the whole name, so neither kind is marked twice.
void AIDispatcherSkelvane::CreateUnit(PlayerSkelvane* player, engine::Dictionary* items) {
  // Of somebody who has left.
  if (player->Name().find(botMark) == std::string::npos) player->SetName(player->Name() + botMark);
  // Numbers start at 1 and follow the units created so far. A failed creation adds nothing to
  // bots_, so the next attempt gets the same number.
  const auto index = static_cast<int32_t>(bots_.size()) + 1;
  IUnitController* unit = Game()->CreateUser(player, index, false, items, skinProbability);
  if (!unit) return;
  InitAI(unit);
  bots_.emplace_back(unit);
}

const std::vector<Ref<ReferenceAbility>>& AIDispatcherSkelvane::PossibleItems() {
  // The abilities are fetched only while the list is empty; if they aren't available, it stays
  // empty and the next call tries again.
  auto* abilities = possibleItems_.empty()
                        ? ExtensionsBase::GetRefs<ReferenceAbilities>(ReferenceType::Abilities)
                        : nullptr;
  if (!abilities) return possibleItems_;
  for (ReferenceAbility* ability : abilities->items) {
    if (ability->abilityType == AbilityType::Item) possibleItems_.emplace_back(ability);
  }
  return possibleItems_;
}

// Up to two, each of a lower grade than the local player's own.
engine::Dictionary* AIDispatcherSkelvane::DrawItems(int32_t team) {
  // A copy, so that removing items here leaves the shared list whole.
  std::vector<Ref<ReferenceAbility>> choice = PossibleItems();
  std::erase_if(choice, [&](ReferenceAbility* item) { return item->team != team; });
  auto* grades = New<engine::Dictionary>();
  for (int32_t left = Draw(0, 3); left > 0 && !choice.empty(); left--) {
    const Ref<ReferenceAbility> item = ExtensionMethods::RandomElement(choice);
    // Taking the drawn item out keeps it from being drawn twice.
    std::erase(choice, item);
    const int64_t owned = item->Record() ? std::max<int64_t>(0, item->Record()->Grade) : 0;
    // An owned grade of 3 gives 0, 1 or 2.
    grades->Set(item->Id(), int64_t{Draw(0, static_cast<int32_t>(owned))});
  }
  return grades;
}

// Brains

void AIDispatcherSkelvane::InitAI(IUnitController* unit) {
  AISkelvane::Install(unit)->SetDifficult(DrawDifficulty(unit->Team()));
}

// The local player's experience sets the level. Above 10 battles both teams get 2 or 3. Up to 10,
// his own team's bots get 3, while opponents get 1 or 2 above 5 battles and 1 otherwise: after 7
// battles an ally has 3 and an opponent 1 or 2. A missing record counts as 0 battles.
int32_t AIDispatcherSkelvane::DrawDifficulty(int32_t team) {
  DataLong* record = battles.GetData<DataLong>();
  const double played = record ? record->AmountValue() : 0;
  if (played > 10) return Draw(2, 4);
  if (team == Game()->MyPlayer()->Team()) return 3;
  return played > 5 ? Draw(1, 3) : 1;
}

void AIDispatcherSkelvane::Describe(engine::Type& type) {
  type.Field("nicksJson", &AIDispatcherSkelvane::nicksJson);
  type.Field("forceMan", &AIDispatcherSkelvane::forceMan);
  type.Field("forceSur", &AIDispatcherSkelvane::forceSur);
  type.Field("battles", &AIDispatcherSkelvane::battles);
  type.Field("skinProbability", &AIDispatcherSkelvane::skinProbability);
}
ENGINE_TYPE(AIDispatcherSkelvane)

}  // namespace Morvik
