#pragma once

#include <optional>

#include "core/messages/Subscriber.h"
#include "engine/maths/Color.h"
#include "screens/plates/WorldItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IHighlightable;

// The name plate of a unit. It is seen while the unit is highlighted, or always, and ends with the unit.
class LoginContext : public WorldItem, public Subscriber {
 public:
  Ref<engine::TextGraphic> label;
  Ref<engine::TextGraphic> level;     // only authored
  Ref<engine::Group> invisibleGroup;  // the same

  // [IHighlightable, its IDamageHandler, whether it is always shown]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLoginContext; }

  using ItemContext::SetTarget;
  void SetTarget(IHighlightable* unit);
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { JumpToTarget(); }
  void WhenDisabled() override { EndFlash(); }

 private:
  Routine EndWithUnit();
  Routine Flash(float duration);
  void EndFlash();

  Link<IHighlightable> highlightable_;
  bool alwaysShow_ = false;
  Routine animationHit_;
  std::optional<engine::Color> ownColor_;  // of the label, while it flashes
};

}  // namespace Morvik
