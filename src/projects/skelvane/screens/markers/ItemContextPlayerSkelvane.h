#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector3.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"
#include "units/controllers/PlayerState.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class Foliage;
class IPlayerContext;

// The label over a unit: its name, a number for each change of its hit points, and for the player's own unit
// a bar while it gets up.
class ItemContextPlayerSkelvane : public ListItem {
 public:
  Ref<engine::TextGraphic> userName;
  Ref<engine::Image> nameBgr;  // hidden over the player's own unit
  Ref<engine::TextGraphic> value;
  Ref<engine::Image> valueBgr;
  Ref<UTView> view;  // the third step of its Open moves the number
  Ref<ColorGetter> colorUp, colorDown;
  Ref<engine::Rectangle> getUp;                // the frame of the bar
  Ref<engine::Image> getUpBar, getUpGradient;  // the bar, and the soft edge beyond its end
  Ref<engine::Button> activateButton;          // without an action
  Ref<engine::SceneObject> hiddenMark;         // shown while a wall or a tree hides the player's own unit

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemContextPlayer; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override { StartWatch(); }
  void EachFrame() override;
  void WhenDestroyed() override { Unsubscribe(); }

 private:
  void Unsubscribe();
  void UpdateState(PlayerState state);
  void OnValueChange(int32_t delta);
  void ShowRecovery();
  // When something of it begins to show.
  void FollowAtOnce();
  bool IsEmpty() const;
  // Only the player's own unit has a mark while it is hidden.
  void StartWatch();
  Routine WatchHiding();
  bool IsHidden();

  // A tree of the map. It stays where it is.
  struct Tree {
    Link<Foliage> crown;
    engine::Vector3 place;
    float reach;  // of its crown from there
  };

  Link<IPlayerContext> unit_;
  std::vector<Tree> trees_;  // found when the player's own unit gets its label
  Routine watch_;
  PlayerState state_ = PlayerState::Normal;
  float nameHeight_ = 0;  // over the place that the label follows
  float nextLook_ = 0;    // when it follows that place again
};

}  // namespace Morvik
