#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/outside/rooms/NetworkView.h"
#include "online/sync/HistoryTransformSystem.h"
#include "online/sync/ISyncLogic.h"
#include "units/controllers/PlayerState.h"

namespace engine {
class Body;
}

namespace Morvik {

class AnimatorSystemBase;
class Clamper;
class IUnitController;
class UnitModelLoader;

// A unit on the network, beside its NetworkView. The owner streams its motion and state; each copy follows
// that path and takes the state as it comes. A game's subclass sets `unitController` when it is created.
//
// Of the instantiation data, the first vector is where the unit starts, and the first dictionary of int64_t
// values are the grades of its items by their ids.
class SyncPUN2 : public BehaviourBase, public virtual engine::Streamed, public virtual ISyncLogic {
 public:
  Ref<UnitModelLoader> loader;
  Ref<engine::Body> rigidbody;  // tells the owner whether the unit moves
  // Shows a marker at the last position that has come.
  bool debugRealPosition = false;
  Ref<engine::SceneObject> realPosition;

  virtual const Params& InstantiationData() { return instantiationData_; }
  virtual void SetInstantiationData(const Params& data) { instantiationData_ = data; }
  int32_t ViewID() override { return viewID_; }
  virtual void SetViewID(int32_t id) { viewID_ = id; }
  bool IsMe() override { return isMe_; }
  bool IsLocal() override { return isLocal_; }
  engine::Vector3 Position() override { return state_.position; }
  engine::Quaternion Rotation() override { return state_.rotation; }
  const HistoryTransformSystem& History() const { return history_; }
  // Asks its view again whose it is: a new master takes over the units of the room.
  virtual void CheckIsMe() { ReadOwner(); }

  void WriteStream(Params& sample) override;
  void ReadStream(const Params& sample) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;
  void OnModelLoaded();

  Link<IUnitController> unitController;

 private:
  // What is streamed, in this order.
  struct State {
    float speed = 0;
    engine::Vector3 dir;  // what the unit is steered to, while it moves
    engine::Vector3 position;
    engine::Quaternion rotation = engine::Quaternion::Identity();
    float animationSpeed = 0;
    float speedMultiplier = 0;
    float patience = 0;  // its life
    PlayerState playerState = PlayerState::Normal;

    bool IsValid() const;
  };

  void ReadOwner();
  Clamper* Life();
  void Sample();
  void ApplyState();
  void Follow();

  Params instantiationData_;
  int32_t viewID_ = 0;
  bool isMe_ = false;
  bool isLocal_ = false;
  State state_;
  bool hasState_ = false;  // it can be sampled, or has come: before that its zeros must reach no unit
  bool isNew_ = false;     // it has come since the last frame
  bool hasRefused_ = false;
  HistoryTransformSystem history_;
  Link<AnimatorSystemBase> animator_;
};

}  // namespace Morvik
