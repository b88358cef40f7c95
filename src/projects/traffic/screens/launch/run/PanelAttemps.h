#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "ui/controls/ObjectState.h"
#include "ui/lists/UTItem.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace Morvik {

// The mark of one attempt: not made yet, won or lost.
class ItemAttempt : public UTItem {
 public:
  Ref<engine::Image> imageState;
  Ref<engine::Sprite> spriteAttemptNone, spriteAttemptComplete, spriteAttemptFail;
  engine::Color colorAttemptNone{1, 1, 1, 0};
  engine::Color colorAttemptComplete{0, 1, 0, 1};
  engine::Color colorAttemptFail{1, 0, 0, 1};

  UIItemType ItemType() override { return UIItemType::ItemAttempt; }
  void SetState(ObjectState state);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

// The marks of all attempts at a stage.
class PanelAttemps : public UIBase {
 public:
  Ref<engine::Rectangle> rectAttemptsItems;
  int32_t attemptsCount = 3;

  // None is an error; then they are drawn at random.
  void UpdateAttempts(const std::vector<ObjectState>* states);

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<ItemAttempt>> attemptsItems_;
};

}  // namespace Morvik
