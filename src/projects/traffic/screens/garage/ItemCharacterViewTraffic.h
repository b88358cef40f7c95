#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "projects/traffic/screens/pieces/FillOption.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::TRAFFIC {

// A stat of a car in three cells, and what it has gained. A click tells its name.
class ItemCharacterViewTraffic : public ListItem, public Subscriber {
 public:
  Ref<FillOption> defaultOption = New<FillOption>();
  std::vector<Ref<FillOption>> fillOptions;
  Ref<engine::Image> image;
  std::vector<Ref<engine::Image>> valueThings;
  std::vector<Ref<engine::Image>> valueDeltaThings;
  engine::Color prefilledColor{1, 0.92f, 0.016f, 1};
  Ref<engine::Button> itemButton;
  Ref<engine::Rectangle> hintPlace;
  Ref<engine::TextGraphic> hintCharacterName;
  Ref<engine::TextGraphic> deltaAmountText;
  Ref<UTView> view;

  // Takes the path of its icon, its value, the key of its name and the stat; and for a gain true and the
  // value before.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemCharacterView; }
  std::string Description() override { return "[ItemCharacterView] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

  // The one with the highest threshold that the value reaches.
  FillOption* GetFillOption(SettingName paramName, float value);
  static void SetFillCount(const std::vector<Ref<engine::Image>>& images, const FillOption* option);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  void OnItemClick();
  Routine ShowHint();
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  Routine hint_;
  float showTime_ = 2;  // seconds
  bool isDelta_ = false;
};

}  // namespace Morvik::UI::TRAFFIC
