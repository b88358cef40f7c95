/*
 * Holds the caption and pictures of a buff together with its active state, and offers events to
 * whatever displays it. Activate raises the first event; the class doesn't raise the update and
 * destroy events itself, but hands them out by reference, so that the buff's holder can.
 */
#pragma once

#include <string>

#include "combat/impacts/IBuffInfo.h"
#include "core/messages/IDestroyObject.h"
#include "core/messages/IUpdateObject.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

class SimpleBuff : public engine::Object,
                   public virtual IBuffInfo,
                   public virtual IUpdateObject,
                   public virtual IDestroyObject {
 public:
  SimpleBuff(std::string caption, std::string icon, std::string iconBG);

  std::string Caption() override { return caption_; }
  std::string Icon() override { return icon_; }
  std::string IconBG() override { return iconBG_; }
  engine::Event<bool, bool>& OnActivate() override { return onActivate_; }
  bool Active() override { return active_; }
  void Activate(bool activate, bool negative) override;
  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

 private:
  std::string caption_;
  std::string icon_;
  std::string iconBG_;
  // Starts false, so a first Activate with false raises nothing.
  bool active_ = false;
  // Passes on `negative`, which isn't stored: a late subscriber can ask only whether the buff is
  // active.
  engine::Event<bool, bool> onActivate_;
  engine::Event<float> onUpdate_;
  engine::Event<> onDestroyObject_;
};

}  // namespace Morvik
