#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"
#include "online/sync/ISync.h"

namespace Morvik {
class HitPointsSystem;
}

namespace Morvik::Samples {

// Who a unit is in the match: the player or a figure, beside a SimpleNetPlayer and his hit points. He joins
// the match at his start, and rises where he began.
class Fighter : public engine::Component, public SenderAndSubscriber, public virtual ISync {
 public:
  std::string nickName;  // the key of a text
  int32_t team = 0;
  int32_t frags = 0;
  int32_t deaths = 0;

  bool IsLocal() override { return true; }
  bool IsMine() override;
  int32_t ViewID() override { return id_; }
  std::string NickName() override;
  int32_t Team() override { return team; }

  HitPointsSystem* HitPoints() const;
  bool IsAlive() const;
  // What others aim at.
  engine::Vector3 Chest() const;
  bool IsInRoom() const { return isInRoom_; }
  // Tells the room that he has gone, once.
  void Exit();

  std::string Description() override { return Subscriber::Description(); }
  void SetDescription(const std::string& description) override { Subscriber::SetDescription(description); }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override { Exit(); }

 private:
  int32_t id_ = -1;
  bool isInRoom_ = false;
  Link<HitPointsSystem> hitPoints_;
  engine::Vector3 home_;
  engine::Quaternion facing_ = engine::Quaternion::Identity();
};

}  // namespace Morvik::Samples
