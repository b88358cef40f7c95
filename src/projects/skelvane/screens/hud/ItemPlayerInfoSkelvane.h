#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "units/controllers/PlayerState.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class PlayerSkelvane;
class SoundGetter;
class StateOptions;

// One player in the HUD's list: his portrait, his name and his state. It is initialised with the player and
// its place among the rows, and goes with the player's unit.
class ItemPlayerInfoSkelvane : public ListItem {
 public:
  std::vector<Ref<StateOptions>> statesOptions;          // of two for one state the later counts
  std::vector<Ref<engine::Image>> situateColoredImages;  // they take the colour of his side
  Ref<engine::Image> playerIcon;
  Ref<engine::Image> lifeFillBG;  // the portrait in any state but Normal
  Ref<engine::Image> ImprisonedImage, disconnectedImage;
  Ref<engine::Image> ownSelectionBG;  // marks the local player
  Ref<engine::TextGraphic> textName;
  Ref<ColorGetter> colorMine, colorOnGroup, colorCommon;  // of the name
  Ref<ColorGetter> maniacColor, survivorColor;
  Ref<SoundGetter> soundOnShow;
  int32_t maxSymbolCount = 11;         // of a bot's name
  bool showAIPostfixOverflow = false;  // longer names are cut, and end in "..AI"
  Ref<UTView> viewMain, viewPanel;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemPlayerInfo; }
  int32_t ID() override { return InstanceId(); }

  // Plays its entry.
  void Open();
  void UpdateData();
  void UpdateState(PlayerState state);
  // What is left of a prisoner's life, from 1 to 0.
  void UpdateHealth(float value);

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  std::string FilterName(const std::string& name);
  engine::Color StateColorOf(PlayerState state);
  void ShowLayers(PlayerState state);
  void AnimateState(PlayerState state);
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);

  Ref<PlayerSkelvane> player_;
};

}  // namespace Morvik
