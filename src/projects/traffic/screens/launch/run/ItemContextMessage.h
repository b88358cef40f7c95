#pragma once

#include "engine/maths/Vector2.h"
#include "ui/lists/UTItem.h"

namespace engine {
class Group;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IContextMessage;
}

namespace Morvik::UI::ZINTHAR {

// A text that hangs over a point of the world and follows it.
class ItemContextMessage : public UTItem {
 public:
  Ref<engine::TextGraphic> textMessage;
  float maxShowTime = 3;   // the message itself says how long it is shown
  float posYOffset = 148;  // below the point, in units of the parent
  Ref<engine::Group> alpha;
  Ref<UTView> view;
  bool alwaysVisible = false;

  // Takes the IContextMessage.
  void Initialize(const Params& parameters) override;
  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemContext; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDestroyed() override { Unsubscribe(); }
  void EachFrame() override;

 private:
  void Unsubscribe();
  engine::Vector2 Place();  // over the point
  Routine DestroyTimer(float time);
  void OnSetVisible(bool state);
  void OnUpdate(float);
  void OnViewEnds(UTView* source, UIAnimationEvent event);
  void Apply();

  Ref<IContextMessage> context_;
  engine::Vector2 size_;  // of the parent
  bool visible_ = false;
};

}  // namespace Morvik::UI::ZINTHAR
