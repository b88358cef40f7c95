#pragma once

#include "core/messages/Sender.h"
#include "engine/scene/Component.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

class IUnitController;

// What the net players share: they know no weapon and no aim, and keep no statistics.
class NetPlayerBase : public engine::Component, public Sender, public virtual INetPlayer {
 public:
  // That of its object; may be none.
  IUnitController* Controller();

  int32_t WeaponId() override { return 0; }
  engine::Vector3 LookPoint() override { return {}; }
  engine::Transform* Transform() override { return transform; }
  void SetStats(StatisticParameter, float) override {}
  std::string Description() override { return "[StaticPattern] "; }
  void SetDescription(const std::string&) override {}
  // None is ignored without a word.
  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message, const Params&) {}

 private:
  Link<IUnitController> controller_;
};

}  // namespace Morvik
