#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/displays/TeamState.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Group;
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class IMapObject;
class ImageColorSwitcher;

// The marker of an object on the map. Its anchors are in the upper left corner of the plan.
class ItemMapInteractive : public ListItem {
 public:
  Ref<engine::Image> alertIcon;
  Ref<engine::Rectangle> rotator;  // turns with the player's unit
  Ref<engine::Rectangle> directionalArrow;
  Ref<engine::Rectangle> arrowBGPlace, staticBGPlace;  // behind a marker that moves, and one that doesn't
  Ref<engine::Group> alpha;
  std::vector<Ref<ImageColorSwitcher>> colorSwitches;  // they show the state of the object's team
  std::vector<TeamState> teamStates;
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMapInteractive; }
  std::string Description() { return "[ItemMapInteractive] " + object->name; }

  IMapObject* MapObject() const { return mapObject_; }
  // It is active only on its object's floor, and not once that has nothing more to show.
  void ShowLevel(int32_t level);
  // Takes its place on the plan, in its own size whatever the zoom.
  void UpdatePosition();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { UpdatePosition(); }
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  Link<IMapObject> mapObject_;
};

}  // namespace Morvik
