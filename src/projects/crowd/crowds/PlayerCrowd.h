#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "economy/bonuses/BonusApplier.h"
#include "engine/objects/Map.h"
#include "online/players/IPlayer.h"

namespace engine {
class Camera;
class Renderer;
}  // namespace engine

namespace Morvik {

namespace BOTS {
class AIBrask;
}

class ColliderInfo;
class DataUnitsCrowd;
class IPerformer;
class IRank;
class IUnitController;
class Recruiter;
class TopDownPController;

// One crowd of a match, on the object of its leader: its members, strength, bonuses and statistics. A member
// counts once it is approved.
class PlayerCrowd : public BehaviourBase, public virtual IPlayer {
 public:
  static constexpr float leaderSize = 1.6f;  // times that of the others

  engine::Event<> OnChange;            // a member has come or gone, the grade is another, or it has died
  engine::Event<> OnChangeCollection;  // a member counts from now on
  engine::Event<> OnDeadByPlayer;      // the local player's crowd has killed it

  // Who it is.
  int32_t Team() override;
  std::string Name() override { return nick_; }
  void SetName(const std::string& name) override { nick_ = name; }
  engine::Color Color() override { return color_; }
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool isMine) override { isMine_ = isMine; }
  bool IsDead() override { return isDead_; }
  void SetIsDead(bool dead) { isDead_ = dead; }
  // It has started, and can be killed from now on.
  bool Inited() const { return inited_; }
  // Its units can be neither taken nor killed.
  bool Shield() const { return shield_; }
  void SetShield(bool shield) { shield_ = shield; }
  // The player began with a boost of people.
  bool BigStart() const { return bigStart_; }
  bool NeedToApproveByDistance() const { return needToApproveByDistance_; }
  void SetNeedToApproveByDistance(bool need) { needToApproveByDistance_ = need; }

  // Its strength. All members count as members, but only approved ones as strength.
  int32_t Count() const { return static_cast<int32_t>(controllers_.size()); }
  int32_t Power() override;
  int64_t MaxRecruitCount() const { return maxRecruitCount_; }
  void SetMaxRecruitCount(int64_t count) { maxRecruitCount_ = count; }
  const std::vector<Ref<BOTS::AIBrask>>& Controllers() const { return approvedControllers_; }

  // Its parts.
  IUnitController* Controller();
  Morvik::ColliderInfo* ColliderInfo();
  Morvik::Recruiter* Recruiter();
  DataUnitsCrowd* Units();
  // The point above it where its label stands.
  engine::Transform* Root() const { return root_; }
  void SetRoot(engine::Transform* root) { root_ = root; }
  void InitRoot();

  // Members.
  void Add(BOTS::AIBrask* ai, bool steal);
  void AddApproved(BOTS::AIBrask* ai);
  void Remove(BOTS::AIBrask* ai);
  void RemoveAll();
  // All its members become neutral.
  void SetDead(PlayerCrowd* performer);

  // Bonuses.
  void StartBonus(const std::string& bonus, const Params& parameters);
  void EndBonus(const std::string& type);
  void SetSpeed(float speed);
  void SetRadius(float radius);
  void SetCountRecruit(int32_t count) { countRecruit_ = count; }
  void GradeUp(int32_t delta);

  // Statistics and rewards.
  void SetStat(const std::string& key, double value) { stats_[key] = value; }
  void IncrementStat(const std::string& key, double value);
  IRank* Rank();
  // From 1. It floats with the ranking until the end of the match sets it.
  int32_t Position() override;
  void SetPosition(int32_t position) { position_ = position; }
  bool HasFinalPosition() const { return position_ > 0; }
  ReferenceRewardPlace* RewardPlace() override;
  ReferenceRewardStats* Reward() override;
  // Adds the local player's match to his counters, and reports it.
  void Final(bool timeout);

  // As a participant.
  std::string Id() override { return {}; }
  void SetId(const std::string& id) override;
  PlayerState State() override { return state_; }
  std::string Icon() override { return icon_; }
  void SetIcon(const std::string& icon) { icon_ = icon; }
  int64_t Level() override { return level_; }
  void SetLevel(int64_t level) override { level_ = level; }
  bool IsFree() override { return false; }
  bool IsWalking() override { return false; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }
  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  engine::Event<PlayerState>& OnUpdateState() override { return onUpdateState_; }
  engine::Event<float>& OnUpdateUI() override { return onUpdateUI_; }

  // These belong to online matches. They raise NotImplemented.
  bool AI() override;
  void SetAI(bool ai) override;
  bool Connected() override;
  bool Ready() override;
  IResult* Result() override;
  void SetResult(IResult* result) override;
  IPlayersGroup* Group() override;
  engine::Map<std::string, Ref<IInvite>>& Invites() override;
  engine::Map<std::string, Ref<IPlayer>>& Friends() override;
  void SetFriends(const engine::Map<std::string, Ref<IPlayer>>& friends) override;
  PlayerNetworkState NetworkState() override;
  bool IsComplete() override;
  std::string RefId() override;
  void SetRefId(const std::string& id) override;
  int64_t AccountLevel() override;
  void SetAccountLevel(int64_t level) override;
  bool Loaded() override;
  engine::Event<PlayerNetworkState>& OnUpdateNetworkState() override;
  engine::Event<>& OnSendInfoRequest() override;
  float Progress() override;
  bool Master() override;
  bool Invited() override;
  void SetInvited(bool invited) override;
  void SetState(PlayerState state) override;
  void SetNetworkState(PlayerNetworkState state) override;
  void SetLoaded(bool loaded) override;
  void SetReady(bool ready) override;
  void SetConnected(bool connected) override;
  void SetMaster(bool master) override;
  engine::Dictionary* Serialize() override;
  int64_t GetFreeSpaceCount(int32_t team) override;
  int64_t GetSpaceCount(int32_t team) override;
  engine::Dictionary* GetInfo() override;
  void SetInfo(engine::Dictionary* info) override;

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  TopDownPController* Guide();
  void DressLeader();
  void ClearSight(engine::Camera* camera);
  void Outline(engine::Renderer* renderer) const;
  Routine WaitForApprove(Ref<BOTS::AIBrask> ai);
  void SendZoom();
  void RepairRing(float emptied);
  void SetNeutral(BOTS::AIBrask* ai);
  void OnDeath(IUnitController* controller, IPerformer* performer);
  void OnControllerDeath(IUnitController* controller, IPerformer* performer);
  static void AddTo(const std::string& counter, double value);

  std::vector<Ref<BOTS::AIBrask>> controllers_;          // in the order in which they joined
  std::vector<Ref<BOTS::AIBrask>> approvedControllers_;  // likewise
  engine::Map<std::string, double> stats_;
  Ref<Clamper> zoomConstraints_ = New<Clamper>(1.0f, 1.0f, 200.0f);
  Ref<BonusApplier> bonusApplier_ = New<BonusApplier>();
  engine::Map<std::string, Ref<engine::Transform>> bonusEffects_;
  Link<IUnitController> controller_;
  Link<Morvik::ColliderInfo> colliderInfo_;
  Link<Morvik::Recruiter> recruiter_;
  Link<DataUnitsCrowd> units_;
  Link<engine::SceneObject> effectBonus_;
  Link<engine::SceneObject> rootBonusEffect_;
  Ref<engine::Transform> root_;
  Ref<engine::Transform> cameraPoint_;
  engine::Vector3 ahead_;  // from its guide to where the camera looks
  Ref<IRank> rank_;
  Ref<ReferenceRewardStats> reward_;
  std::string nick_;
  std::string icon_;
  engine::Color color_;
  PlayerState state_{};
  int64_t level_ = 0;
  int64_t maxRecruitCount_ = 250;
  int32_t position_ = -1;
  int32_t countRecruit_ = 1;  // people that come with each one who is recruited, himself included
  int32_t grade_ = 0;
  bool isMine_ = false;
  bool isDead_ = false;
  bool inited_ = false;
  bool shield_ = false;
  bool bigStart_ = false;
  bool needToApproveByDistance_ = false;
  engine::Event<> onDestroyObject_;
  engine::Event<float> onUpdate_;
  engine::Event<PlayerState> onUpdateState_;
  engine::Event<float> onUpdateUI_;
};

}  // namespace Morvik
