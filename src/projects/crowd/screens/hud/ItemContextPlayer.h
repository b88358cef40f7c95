#pragma once

#include <string>

#include "projects/crowd/screens/hud/ScreenPointer.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class PlayerCrowd;
class SoundGetter;

// The label over a crowd: its name, its strength and its rank. It gets the crowd.
class ItemContextPlayer : public ScreenPointer {
 public:
  Ref<engine::TextGraphic> nick;  // only while the crowd is in sight
  Ref<engine::TextGraphic> count;
  // In the colour of the crowd.
  Ref<engine::Image> pointsBG;
  Ref<engine::Image> directionalArrow;
  Ref<engine::Image> rankIcon;
  std::string softResId = "resources.soft";  // the coin that a crowd drops when the player kills it
  Ref<engine::Rectangle> maxUnitsPlace;      // marks a full crowd
  Ref<SoundGetter> maxUnitsSound;            // when the player's is
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemContextPlayer; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  void OnChange();
  void ShowFull();
  void OnViewComplete(UTView* completed, UIAnimationEvent event);

  Ref<PlayerCrowd> player_;
  bool wasFull_ = false;
};

}  // namespace Morvik
