#pragma once

#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/objects/Ref.h"
#include "ui/controls/ObjectState.h"

namespace engine {
class Button;
class SceneObject;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ImageColorSwitcher;
class IUI;
class TabNavigator;

// One tab of a TabNavigator. Every part of it may be left out.
class TabItem : public engine::Object {
 public:
  std::string id;  // among its siblings
  Ref<engine::Button> buttonSelector;
  Ref<engine::SceneObject> pagePlace;     // there while it is selected
  Ref<engine::SceneObject> selectorView;  // likewise
  Ref<engine::SceneObject> disabler;      // there while it isn't
  bool changeTextColor = false;
  Ref<engine::TextGraphic> buttonCaption;
  engine::Color selectedTextColor = engine::Color::White();
  engine::Color unselectedTextColor = engine::Color::Gray();
  std::vector<Ref<ImageColorSwitcher>> colorSwitches;
  ObjectState onState = ObjectState::Selected;
  ObjectState offState = ObjectState::Unselected;
  bool sendEvent = false;  // ShowTab to everybody; twice for a click
  std::string tabItemID;   // which that carries

  void Init(TabNavigator* parent, IUI* ui);
  void OnPageClick();
  // Shows whether it is the one that was selected.
  void OnSelectOwn(const std::string& selected);

  static void Describe(engine::Type& type);

 private:
  void Announce();

  Link<TabNavigator> parent_;
  Link<IUI> ui_;
};

}  // namespace Morvik
