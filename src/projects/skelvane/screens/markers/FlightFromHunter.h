#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Vector3.h"

namespace Morvik {

class IUnitController;
class WayAhead;

// Where the player runs from the hunter: to a refuge to which he comes first, and to which he keeps as long
// as that holds.
class FlightFromHunter {
 public:
  static constexpr float huntersPace = 4;  // metres a second

  explicit FlightFromHunter(WayAhead& way) : way_(way) {}

  // The hunter is a danger to him. Once that is over, he runs on for a moment while he still notices him, and
  // for longer if his heart beats on and whatever he would do next leads back.
  void Begin();
  bool GoesOn(const std::function<bool()>& leadsBack) const;
  // He can get out there.
  void RunTo(const engine::Vector3& exit);
  // Where else he runs. None at the end of a dead end.
  const std::optional<engine::Vector3>& RunFrom(const engine::Vector3& threat);
  void Stop();
  // Whether the player sees the hunter, or can tell from his own heart that he is near.
  bool Notices(IUnitController* hunter);
  bool HasNoticedLately() const;
  bool IsRunning() const { return isRunning_; }
  // Whether he gets out there before the hunter comes, by more than so many metres.
  bool CanReach(const engine::Vector3& exit, const engine::Vector3& threat, float least = 0);
  // Says where to run, what helps where he can't, or why he is to stay.
  static void Advise(const std::string& hint);

 private:
  static constexpr float never = -std::numeric_limits<float>::infinity();

  bool IsRefugeFrom(const engine::Vector3& threat);
  static float ClearanceOf(const engine::Vector3& threat);
  engine::Vector3 CourseTo(const engine::Vector3& place);
  float LiesAhead(const engine::Vector3& place);
  float HeadStart(const engine::Vector3& place, const engine::Vector3& threat);
  engine::Vector3 BeginningOfWayTo(const engine::Vector3& place);
  bool MeetsHunter(const engine::Vector3& place, const engine::Vector3& threat,
                   const engine::Vector3& towardsHim);
  bool LeadsAside(const engine::Vector3& place, const engine::Vector3& threat, float lead);
  bool LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat);
  void FindPlaces();
  std::optional<engine::Vector3> RefugeFrom(const engine::Vector3& threat);
  std::optional<float> SafetyOf(const engine::Vector3& place, const engine::Vector3& threat, float distance,
                                const engine::Vector3& towardsHim);
  bool LeadsOn(const engine::Vector3& place, const engine::Vector3& threat, float turn);
  // If it `leadsOn`, it is no dead end.
  std::optional<engine::Vector3> RoomAwayFrom(const engine::Vector3& threat, bool leadsOn);

  WayAhead& way_;
  std::vector<engine::Vector3> places_;  // to which he may run, of the last look for a refuge
  bool isRunning_ = false;
  std::optional<engine::Vector3> refuge_;  // none at the end of a dead end
  engine::Vector3 heading_;                // zero before the first one
  float dangerAt_ = 0;                     // when it was there last
  float noticedAt_ = never;                // when he noticed the hunter last
  float heardAt_ = never;                  // when his heart still told that the hunter isn't far
};

}  // namespace Morvik
