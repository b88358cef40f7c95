#pragma once

#include <cstdint>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPlayer;

// One player on the loading screen, dimmed until he has loaded the map. It is initialised with him and its
// place.
class ItemPlayerLoadInfo : public ListItem {
 public:
  Ref<engine::Image> playerIcon, stateIcon;
  Ref<engine::TextGraphic> textName;
  Ref<engine::Sprite> loadingSprite, readySprite;
  engine::Color loadingTextColor = {0.5f, 0.5f, 0.5f, 1};
  engine::Color readyTextColor = engine::Color::White();
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemPlayerLoadInfo; }
  int32_t ID() override { return InstanceId(); }

  // Plays its entry.
  void Open();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  void UpdateData();
  void UpdateState();

  Ref<IPlayer> player_;
};

}  // namespace Morvik
