#pragma once

#include "engine/maths/Color.h"
#include "media/sound/SoundGetter.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IPrice;
}

namespace Morvik::UI::TRAFFIC {

// A prize on the strip of a box. It lights up while it passes below the arrow.
class ItemRewardInfoTraffic : public ListItem {
 public:
  engine::Color activeColor = engine::Color::White();
  engine::Color disabledColor{0.5f, 0.5f, 0.5f, 1};
  Ref<engine::Image> icon;
  Ref<engine::Image> bg;
  Ref<engine::TextGraphic> type;
  Ref<engine::Transform> separatorStartTrs;  // its edges
  Ref<engine::Transform> separatorEndTrs;
  Ref<SoundGetter> arrowCrossSound;
  Ref<UTView> view;

  // Takes the prize, the arrow and its place on the strip.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRewardInfo; }
  std::string Description() const { return "[ItemRewardInfoTraffic] " + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void UpdateData(IPrice* reward, engine::Transform* arrow, int32_t index);
  void Light(bool isLit);
  bool IsArrowBefore(const engine::Transform* edge) const;
  Routine CheckArrowPosition();

  Ref<IPrice> reward_;
  Ref<engine::Transform> arrowTrs_;
  Ref<UTView> arrowAnimation_;
  Routine highlight_;
};

}  // namespace Morvik::UI::TRAFFIC
