#pragma once

#include <string>

#include "data/references/RecordKeys.h"
#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "economy/rewards/ReferenceRewardPlace.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

class Data;

// A leaderboard. Its id is the name of a statistic on the backend.
class ReferenceTop : public ReferenceBase {
 public:
  ReferenceGetter score{ReferenceType::Longs, "longs.recruits"};
  // For scores beyond 32 bits: the statistic holds the power of ten, and another one four digits.
  bool splitByPow = true;
  bool entered = false;         // a new player takes part without being asked
  bool updateOnChange = false;  // it is read again after every score that was sent
  bool sendManually = true;     // the client sends the score, not a cloud function
  ReferenceGetter rewards{ReferenceType::RewardsPlace, "rewards.tops.survivors"};

  bool SendManually() const { return sendManually; }
  bool UpdateOnChange() const { return updateOnChange; }
  bool Entered() const { return entered; }
  bool SplitByPow() const { return splitByPow; }
  static std::string MantissaOf(const std::string& id) { return id + "_number"; }
  // Both may be none.
  Morvik::Data* DataScore();
  ReferenceRewardsPlace* Rewards();

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceTops : public ReferenceCollectionOf<ReferenceTop, ReferenceType::Tops> {};

// What every row of a leaderboard refers to: a catalogue with leaderboards needs "members.usual".
class ReferenceMember : public ReferenceBase {};

class ReferenceMembers : public ReferenceCollectionOf<ReferenceMember, ReferenceType::Members> {};

}  // namespace Morvik
