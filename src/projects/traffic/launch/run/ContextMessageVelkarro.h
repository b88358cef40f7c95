/*
 * Carries the data of the score label between the game controller, which moves and rewrites it,
 * and the interface, which sees it as an IContextMessage. Changes are told through onUpdate_, and
 * the controller raises OnDestroyObject when the label goes.
 */
#pragma once

#include "combat/interaction/IContextMessage.h"

namespace Morvik {

// The label at the place where the driver has touched down.
class ContextMessageVelkarro : public engine::Object, public virtual IContextMessage {
 public:
  ContextMessageVelkarro(engine::Transform* anchor, const std::string& message);

  void Set(const engine::Vector3& position, const std::string& message);
  void SetPosition(const engine::Vector3& position);

  std::string Message() override { return message_; }
  void SetMessage(const std::string& message) override;
  float DestroyTime() override { return destroyTime_; }
  void SetDestroyTime(float seconds) override { destroyTime_ = seconds; }
  engine::Vector3 Pos3D() override { return position_; }
  engine::Transform* Point() override { return anchor_; }
  // The label gives its place through Point() and Pos3D(); this one is null, so callers must not
  // count on it.
  engine::Transform* Transform() override { return nullptr; }
  // Its item has its own colours.
  engine::Color FillColor() override;
  engine::Color OwnerColor() override;
  engine::Event<bool>& OnSetVisible() override { return onSetVisible_; }
  engine::Event<float>& OnSetProgressLabel() override { return onSetProgressLabel_; }
  engine::Event<int32_t, const std::string&>& OnTriggered() override { return onTriggered_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }
  engine::Event<float>& OnUpdate() override { return onUpdate_; }

 private:
  // Moved along with position_, but tested before use; Pos3D() reads the copy and works without
  // it.
  Ref<engine::Transform> anchor_;
  engine::Vector3 position_;
  std::string message_;
  // Stays at -1 until SetDestroyTime is called.
  float destroyTime_ = -1;
  engine::Event<bool> onSetVisible_;
  engine::Event<float> onSetProgressLabel_;
  engine::Event<int32_t, const std::string&> onTriggered_;
  engine::Event<> onDestroyObject_;
  engine::Event<float> onUpdate_;
};

}  // namespace Morvik
