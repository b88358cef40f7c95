/*
 * Holds one participant as lobby, squad and match see him: his character, level, network state and
 * group. He is built from a dictionary, and Serialize writes one for other clients. GetInfo and
 * SetInfo exchange the changing part, such as readiness, between members. The character is kept as
 * a pointer to its data, found by SetRefId, and team and icon are derived from it. Several methods
 * of the interface have no meaning here and raise NotImplemented.
 */
#include "projects/skelvane/match/PlayerSkelvane.h"

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/NotImplemented.h"
#include "online/connector/IConnector.h"
#include "online/connector/TeamSettings.h"
#include "online/friends/IInvite.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/IResult.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"

namespace Morvik {

namespace {

// A level is an int64_t between clients, and any kind of number in what the backend passes on.
int64_t WholeNumberAt(const Dictionary& data, std::string_view key) {
  // A missing key and a value that is no number both give 0; a fraction goes through ToInt64.
  const Value* value = data.Find(key);
  if (!value) return 0;
  return value->Integer().value_or(engine::Maths::ToInt64(value->Number().value_or(0)));
}

}  // namespace

PlayerSkelvane::PlayerSkelvane(const Dictionary& data)
    : PlayerBase(data), level_(WholeNumberAt(data, "level")), ai_(data.Get<bool>("ai")) {
  networkState_ = PlayerNetworkState::Offline;
  if (data.Contains("unit")) PlayerSkelvane::SetRefId(data.Get<std::string>("unit"));
  const int64_t network = WholeNumberAt(data, "network");
  // The range is checked before the cast, with InSquad taken as the highest state. A number
  // outside it leaves the player Offline, while a missing one reads as 0 and is cast.
  if (network >= 0 && network <= static_cast<int64_t>(PlayerNetworkState::InSquad))
    networkState_ = static_cast<PlayerNetworkState>(network);
}

Dictionary* PlayerSkelvane::Serialize() {
  // The level here is the one from the constructor, while GetInfo sends the account's level under
  // the same key. The network state isn't written.
  return New<Dictionary>(
      Dictionary{{"id", Id()}, {"name", Name()}, {"unit", RefId()}, {"level", level_}, {"ai", ai_}});
}

bool PlayerSkelvane::IsValid() {
  constexpr int64_t notOwned = -1, highestLevel = 1000;
  // An id that SetRefId couldn't find leaves no character, which makes the player invalid. Levels
  // from -1 to 1000 pass, -1 being a character that isn't owned.
  return !Id().empty() && dataUnit_ && level_ >= notOwned && level_ <= highestLevel;
}

// The character

DataUnitSkelvane* PlayerSkelvane::DataUnit() { return dataUnit_; }

void PlayerSkelvane::SetDataUnit(DataUnitSkelvane* unit) { dataUnit_ = unit; }

std::string PlayerSkelvane::RefId() { return dataUnit_ ? dataUnit_->ReferenceId() : ""; }

// Not GetItem: an unknown id is for the caller to report.
void PlayerSkelvane::SetRefId(const std::string& id) {
  // Cleared first, so that an unknown id doesn't leave the former character in place.
  dataUnit_ = nullptr;
  for (Data* unit : ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->Items()) {
    if (unit->ReferenceId() == id) dataUnit_ = As<DataUnitSkelvane>(unit);
  }
}

// Without a character it is -1, which is neither side of a hunt.
int32_t PlayerSkelvane::Team() { return dataUnit_ ? static_cast<int32_t>(dataUnit_->Reference()->team) : -1; }

std::string PlayerSkelvane::Icon() { return dataUnit_ ? dataUnit_->Reference()->Icon() : ""; }

// The match

float PlayerSkelvane::Progress() { return engine::Client::Current().random.Float(0, 0.99f); }

IResult* PlayerSkelvane::Result() { return result_; }

void PlayerSkelvane::SetResult(IResult* result) { result_ = result; }

// Friends and the squad

bool PlayerSkelvane::Master() { return !group_ || group_->Id().empty() || group_->Id() == Id(); }

// Who is master follows from the group's id, so nothing is stored here. The call refreshes the UI
// and sends the player's info to the others.
void PlayerSkelvane::SetMaster(bool) {
  OnUpdateUI()(0);
  SendInfo();
}

IPlayersGroup* PlayerSkelvane::Group() { return group_; }

void PlayerSkelvane::SetGroup(IPlayersGroup* group) { group_ = group; }

int64_t PlayerSkelvane::GetSpaceCount(int32_t team) {
  // The teams are keyed by their number as text. One without settings has no places.
  const Ref<TeamSettings>* settings = BehaviourBase::Connector()->Teams().find(std::to_string(team));
  return settings ? (*settings)->count : 0;
}

int64_t PlayerSkelvane::GetFreeSpaceCount(int32_t team) {
  int64_t free = GetSpaceCount(team);
  if (!group_) return free;
  // The comparison counts as 1 or 0, so each member on this side takes one place: of 4 places, 2
  // such members leave 2.
  for (auto [id, member] : group_->Players()) free -= member->Team() == team;
  return free;
}

Dictionary* PlayerSkelvane::GetInfo() {
  // Without a current rank the last known level is sent.
  if (IRank* rank = BehaviourBase::RankSystem()->Current()) accountLevel_ = rank->Level();
  return New<Dictionary>(Dictionary{{"name", Name()},
                                    {"unit", RefId()},
                                    {"state", engine::ToText(networkState_)},
                                    {"ready", ready_},
                                    {"master", Master()},
                                    {"connected", connected_},
                                    {"level", accountLevel_}});
}

void PlayerSkelvane::SetInfo(Dictionary* info) {
  // The only way to the name of a squad's member who is no friend.
  if (const auto name = info->Get<std::string>("name"); !name.empty()) SetName(PlayerNames::OneLine(name));
  // An unknown character in the message clears the one held so far.
  SetRefId(info->Get<std::string>("unit"));
  // Being in the squad outranks what the message says. For anyone else, each state but InGame is
  // read as being in the menu.
  if (networkState_ != PlayerNetworkState::InSquad) {
    const bool isPlaying = info->Get<std::string>("state") == "InGame";
    networkState_ = isPlaying ? PlayerNetworkState::InGame : PlayerNetworkState::InMenu;
  }
  ready_ = info->Get<bool>("ready");
  connected_ = info->Get<bool>("connected");
  accountLevel_ = WholeNumberAt(*info, "level");
  // Comes last, so that listeners find all the new values in place.
  OnUpdateNetworkState()(networkState_);
}

int32_t PlayerSkelvane::Position() { throw engine::NotImplemented("PlayerSkelvane::Position"); }

ReferenceRewardStats* PlayerSkelvane::Reward() { throw engine::NotImplemented("PlayerSkelvane::Reward"); }

ReferenceRewardPlace* PlayerSkelvane::RewardPlace() {
  throw engine::NotImplemented("PlayerSkelvane::RewardPlace");
}

int32_t PlayerSkelvane::Power() { throw engine::NotImplemented("PlayerSkelvane::Power"); }

bool PlayerSkelvane::IsDead() { throw engine::NotImplemented("PlayerSkelvane::IsDead"); }

engine::Color PlayerSkelvane::Color() { throw engine::NotImplemented("PlayerSkelvane::Color"); }

}  // namespace Morvik
